/*
 * Checks how VXSceneManager, FocusManager and the game's managers behave when a scene changes,
 * when the player turns away, or when both happen at once. Most tests enter a small Room, ask for
 * a change and tick through Until or Play; two of them visit the real game instead. Events write
 * to the shared list _told, so that their order can be compared as a whole. Rooms have to be added
 * to Scenes before a change can lead to them, and PlaceRoot gives a room the set of managers whose
 * names the tests compare.
 */
using Vorlix;
using Vorlix.InteractionSystem;
using Vorlix.Locomotion;

public sealed class SceneChangeTests : IDisposable
{
    readonly Run _run = new();
    readonly List<string> _told = [];

    public SceneChangeTests() => Log.IsSilent = true;

    public void Dispose() => _run.Dispose();

    [Fact]
    public void A_change_happens_behind_a_closed_curtain_and_is_told_step_by_step()
    {
        Scenes.Add(new Room("Two"));
        Room.Enter("One");
        VXSceneManager.OnLoadStart += () => _told.Add("start");
        VXSceneManager.OnSceneFadeOut.AddCallback(seconds => _told.Add($"fade {seconds}"));
        VXSceneManager.OnLoadingFadedOut += () => _told.Add($"covered {VXFade.screenFade!.Color.A}");
        // Far too long to end within the test. Its text must be missing from _told, which shows
        // that the change drops the tween without completing it, and that this is done by the time
        // OnRightBeforeSceneChange is raised.
        var tween = Tween.Value(0, 1, 100, _ => { }).OnComplete(() => _told.Add("a tween of the old scene"));
        VXSceneManager.OnRightBeforeSceneChange.AddCallback(() => _told.Add(tween.IsPlaying ? "too early" : "now"));
        VXSceneManager.OnEnterNewScene += () => _told.Add($"in {Scenes.Active.Name}");

        // An unusual time scale, so that the last check can tell that the new scene begins at 1
        // and does not inherit 0.25.
        Time.BaseScale = 0.25f;
        VXSceneManager.instance.ChangeScene("Two", 0.5f);
        // Asked for while the first change is still under way, and it must have no effect: "start"
        // is told once and the player ends up in Two.
        VXSceneManager.instance.ChangeScene("One", 0.5f);
        Until(() => Scenes.Active.Name == "Two");
        _run.Tick();

        // The alpha of 1 at "covered" means that the fade hides the scene entirely before anything
        // is replaced. OnEnterNewScene is expected twice, first with One still the active scene
        // and then with Two.
        Assert.Equal(["start", "fade 0.5", "covered 1", "now", "in One", "in Two"], _told);
        Assert.Equal("One", VXSceneManager.instance.GetPreviousSceneName());
        Assert.Equal(1, Time.Scale);
    }

    [Fact]
    public void A_change_waits_for_who_holds_it_and_may_go_by_way_of_the_loading_scene()
    {
        Scenes.Add(new Room("Loading"), new Room("Two"));
        Room.Enter("One");
        VXSceneManager.SetLevelLoadingFrozen(true);
        VXSceneManager.instance.ChangeScene("Two", 0.1f, useLoadingScene: true);
        // Far more ticks than a fade of 0.1 needs, so it is the freeze that keeps the player in
        // One.
        Play(ticks: 100);
        Assert.Equal("One", Scenes.Active.Name);

        VXSceneManager.SetLevelLoadingFrozen(false);
        Until(VXSceneManager.instance.IsLoadingScreen);
        // The test does here what a loading scene has to do: it asks which scene comes next and
        // changes to it, without a fade and asynchronously. GetNextScene must therefore still name
        // Two while Loading is active.
        VXSceneManager.instance.ChangeScene(VXSceneManager.instance.GetNextScene(), 0, asyncLoading: true);
        Until(() => Scenes.Active.Name == "Two");
    }

    [Fact]
    public void A_scene_that_is_not_there_leaves_the_player_where_he_is()
    {
        Room.Enter("One");
        VXSceneManager.instance.ChangeScene("Nowhere", 0.5f);
        // One exists, but this test has added no Loading room to go through, so this change has to
        // be refused as well. Both refusals must come before the state or the fade is touched, or
        // the player would be left behind a closed curtain.
        VXSceneManager.instance.ChangeScene("One", 0.5f, useLoadingScene: true);
        Assert.False(VXSceneManager.instance.IsChangingScene);
        Assert.False(VXFade.IsFading());
    }

    /// <summary>Both want time to stand still, and neither may bring back what the other had found.</summary>
    [Fact]
    public void Turning_away_in_the_very_moment_of_a_change_ends_with_time_and_hands_as_they_should_be()
    {
        var player = new ScriptedPlayer();
        Scenes.Add(new Room("Two"));
        Room.Enter("One", static () => new SceneObject("Game").Add(new VXGameCore { presetManagers = [static () => new FocusManager { isSuperManager = true }] }));
        FocusManager.OnSystemPause.AddCallback(isPaused => _told.Add(isPaused ? "pause" : "resume"));
        // Takes the focus away at the moment the curtain has closed, when the change is already
        // under way. From here on the pause and the change overlap.
        VXSceneManager.OnLoadingFadedOut += () => player.HasFocus = false;
        VXInteractorManager.instance.SetInteractionEnabled(false);

        VXSceneManager.instance.ChangeScene("Two", 0.1f);
        Play(ticks: 100);
        Assert.Equal("One", Scenes.Active.Name);
        Assert.Equal(0, Time.Scale);
        Assert.True(Sound.IsPaused);

        // A wish made during the pause must not take effect at once, but it must not be lost
        // either. Interaction was off before the change, is asked for here, and has to be on after
        // the resume. Putting back the value found at the start of the pause would leave it off.
        VXInteractorManager.instance.SetInteractionEnabled(true);
        Assert.False(VXInteractorManager.instance.InteractionEnabled);

        player.HasFocus = true;
        Play(ticks: 5);
        Assert.Equal("Two", Scenes.Active.Name);
        Assert.Equal(1, Time.Scale);
        Assert.True(VXInteractorManager.instance.InteractionEnabled);
        Assert.False(Sound.IsPaused);
        Assert.Equal(["pause", "resume"], _told);
    }

    [Fact]
    public void Leaving_the_window_stops_the_game_from_the_splash_on_and_coming_back_lets_it_go_on()
    {
        using var visit = Visit.FromTheStart();
        var desk = new Desk();
        Headset.Source = new MouseAndKeyboard(desk);
        // The second round also proves that the first pause has ended properly, since the game has
        // to get from its first known scene to FIRST_SCENE by itself.
        foreach (var scene in (string[])[Scenes.Known[0].Name, Havrel.FIRST_SCENE])
        {
            // Waits for the end of the fade as well, so that the pause meets a scene at rest and
            // not one that is about to change.
            visit.Until(() => Scenes.Active.Name == scene && !VXFade.IsFading(), seconds: 6);
            desk.IsAttended = false;
            visit.Wait(0.1f);
            // Read after the short wait, when the pause has taken hold. Five seconds later the
            // game's clock must show the very same value.
            var then = Time.Now;
            visit.Wait(5);
            Assert.Equal((scene, then, true, false), (Scenes.Active.Name, Time.Now, Sound.IsPaused, VXInteractorManager.instance.InteractionEnabled));

            desk.IsAttended = true;
            visit.Wait(0.1f);
            Assert.Equal((1, false, true), (Time.Scale, Sound.IsPaused, VXInteractorManager.instance.InteractionEnabled));
        }

        Assert.Empty(visit.Errors);
    }

    [Fact]
    public void A_headset_on_a_PC_tells_nobody_that_the_player_has_turned_away_so_the_game_looks_by_itself()
    {
        // With this device the test expects FocusManager to notice the loss of focus by asking for
        // it. One tick has to be enough in both directions.
        Xr.LoadedDevice = "OpenVR";
        var player = new ScriptedPlayer();
        Room.Enter("One", static () => new SceneObject("Game").Add(new VXGameCore { presetManagers = [static () => new FocusManager()] }));
        Play(ticks: 2);
        Assert.Equal(1, Time.Scale);

        player.HasFocus = false;
        _run.Tick();
        Assert.Equal((0, false), (Time.Scale, FocusManager.IsApplicationFocused()));

        player.HasFocus = true;
        _run.Tick();
        Assert.Equal((1, true), (Time.Scale, FocusManager.IsApplicationFocused()));
    }

    [Fact]
    public void Every_scene_has_the_managers_of_its_kind_and_each_of_them_once()
    {
        // The path is what makes this room a menu; Level has none and counts as a scene of the
        // game. Both rooms place the same root, so a manager that outlives the change meets a
        // second copy of itself and must still be there just once.
        Scenes.Add(new Room("Menu", PlaceRoot, "levels/MainMenu"));
        Room.Enter("Level", PlaceRoot);
        Assert.Equal("Super, Always, InGame", Managers());
        var (kept, replaced) = (Named("Super"), Named("Always"));

        VXSceneManager.instance.ChangeScene("Menu", 0);
        Until(() => Scenes.Active.Name == "Menu");
        _run.Tick();

        Assert.Equal("Super, Always, InMenu", Managers());
        // The super manager is the same object after the change, while the ordinary one, though
        // used in both scenes, is a new object.
        Assert.Same(kept, Named("Super"));
        Assert.NotSame(replaced, Named("Always"));
    }

    [Fact]
    public void The_first_scene_of_a_run_counts_as_one_of_the_game_and_later_ones_as_what_they_are()
    {
        Scenes.Add(new Room("Splash-Menu", PlaceRoot, "levels/MainMenu"));
        Room.Enter("Splash-Menu");
        // Path and name both speak for a menu, yet the first scene of the run gets the manager for
        // the game. Only when the room is entered a second time is it judged by what it is.
        Assert.Equal("Super, Always, InGame", Managers());

        Room.Enter("Splash-Menu");
        var scenes = VXSceneManager.instance;
        Assert.Equal((true, true, false), (scenes.IsMenuScene(), scenes.IsSplashScreen(), scenes.IsLoadingScreen()));
    }

    [Fact]
    public void In_the_real_game_only_the_newest_managers_answer_after_a_change_and_ids_are_free_again()
    {
        using var visit = Visit.To<Hub>();
        // The first round changes from Hub to Hub. The name stays the same there, so only the
        // comparison with the old instance shows that the scene was really replaced.
        foreach (var scene in (string[])[nameof(Hub), nameof(Menu)])
        {
            var before = VXTeleportManager.instance;
            VXSceneManager.instance.ChangeScene(scene, 0.1f);
            visit.Wait(0.5f);

            Assert.Equal(scene, Scenes.Active.Name);
            Assert.All(Scenes.FindAll<VXGameManagerBase>().GroupBy(manager => manager.GetType()), copies => Assert.Single(copies));
            Assert.NotSame(before, VXTeleportManager.instance);
            Assert.Same(visit.Find<VXTeleportManager>(), VXTeleportManager.instance);
            Assert.Same(visit.Find<VXHighlightManager>(), VXHighlightManager.instance);
            Assert.Same(visit.Find<ItemRetrievalEffectManager>(), ItemRetrievalEffectManager.instance);
            // Looks at inactive objects too: their ids must also lead to the new objects and not
            // to those of the scene that is gone.
            Assert.All(Scenes.FindAll<VXInstanceID>(includeInactive: true), id => Assert.Same(id, VXInstanceIDManager.GetObject(id.Data)));
        }

        Assert.Empty(visit.Errors);
    }

    [Fact]
    public void A_button_that_is_still_down_after_a_reset_has_to_be_held_for_its_whole_time_again()
    {
        var headset = new Puppet();
        Room.Enter("One", static () => new SceneObject("Reset").Add(new VXResetDemo
        {
            button = VXInput.Button.Action2,
            controller = VXInput.Controller.RHandController,
            buttonHoldTime = 1,
            targetScene = "One",
        }));
        // The reset leads back to a room of the same name, so the scene objects have to be
        // compared and not their names.
        var first = Scenes.Active;
        headset.State.Right.Pressed = HandButtons.Second;
        Until(() => Scenes.Active != first);
        // The button was never let go. At 72 ticks a second this is half of the hold time of 1, so
        // a fade by now would mean that time from before the reset was carried over.
        Play(ticks: 36);
        Assert.False(VXFade.IsFading());
    }

    [Fact]
    public void Holding_a_button_starts_an_exhibition_anew()
    {
        var player = new ScriptedPlayer();
        Scenes.Add(new Room("Start", PlaceRoot));
        Room.Enter("One", static () =>
        {
            PlaceRoot();
            new SceneObject("Reset").Add(new VXResetDemo
            {
                button = VXInput.Button.Action2,
                controller = VXInput.Controller.RHandController,
                buttonHoldTime = 1,
                targetScene = "Start",
            });
        });
        var (core, root) = (VXCore.instance, VXGameCore.instance);

        // 0.9 is below the hold time of 1 and must do nothing, even after a long wait. The 1.2
        // further down is above it.
        player.RightHand.Press(HandButtons.Second, seconds: 0.9f);
        player.Wait(2);
        Assert.Equal("One", Scenes.Active.Name);

        player.RightHand.Press(HandButtons.Second, seconds: 1.2f);
        player.Wait(1.2f);
        Assert.Equal("Start", Scenes.Active.Name);
        // A reset replaces the game's root and its managers but keeps the core, which lives as
        // long as the run.
        Assert.Same(core, VXCore.instance);
        Assert.NotSame(root, VXGameCore.instance);
        Assert.Equal("Super, Always, InGame", Managers());
    }

    [Fact]
    public void Objects_are_found_by_their_ids_again_when_their_scene_comes_back()
    {
        var id = new VXInstanceIDData { Name = "Boat" };
        var errors = 0;
        Log.Written += entry => errors += entry.Level == LogLevel.Error ? 1 : 0;
        // Not static like the other lambdas, because both visits have to register the same id. The
        // second registration must replace the first without an error about a duplicate.
        Room.Enter("One", () => new SceneObject("Boat").Add(new VXInstanceID { _Data = id }));
        var first = VXInstanceIDManager.GetObject(id);
        Room.Enter("One");

        Assert.NotSame(first, VXInstanceIDManager.GetObject("Boat"));
        Assert.Same(Scenes.FindObject("Boat"), VXInstanceIDManager.GetObject(id)!.Object);
        Assert.Equal(0, errors);
    }

    static void PlaceRoot() => new SceneObject("Game").Add(new VXGameCore
    {
        presetManagers =
        [
            static () => new Manager("Super") { isSuperManager = true, scenesToUseIn = VXGameManagerBase.SceneTypes.Menu },
            static () => new Manager("Always"),
            static () => new Manager("InGame") { scenesToUseIn = VXGameManagerBase.SceneTypes.Game },
            static () => new Manager("InMenu") { scenesToUseIn = VXGameManagerBase.SceneTypes.Menu },
        ],
    });

    /// <summary>
    /// Keeps the order in which the scene lists them, so the tests that compare this text check the
    /// order of the managers as well as their number.
    /// </summary>
    static string Managers() => string.Join(", ", Scenes.FindAll<Manager>().Select(static manager => manager.Name));

    /// <summary>
    /// Single throws when there is no such manager and also when there are two, so a duplicate
    /// cannot go unnoticed.
    /// </summary>
    static Manager Named(string name) => Scenes.FindAll<Manager>().Single(manager => manager.Name == name);

    void Until(Func<bool> isSo)
    {
        // The condition is asked before the first tick, so nothing passes if it already holds. The
        // limit turns a scene that never comes into a failed test instead of an endless one.
        for (var ticks = 0; !isSo(); ticks++)
        {
            Assert.True(ticks < 1000, "It never came");
            _run.Tick();
        }
    }

    void Play(int ticks)
    {
        for (var i = 0; i < ticks; i++)
            _run.Tick();
    }

    sealed class Manager(string name) : VXGameManagerBase
    {
        public string Name => name;
    }
}
