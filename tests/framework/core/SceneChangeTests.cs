/// <summary>
/// Checks scene changes through VXSceneManager: the order of fade, events and switch, what holds a
/// change back, which managers exist afterwards, and how focus, held buttons and instance ids
/// behave across it. Most tests enter a TestScene, register the target with Scenes.Add and call
/// ChangeScene. A change takes several ticks, so they then advance the game, often with Until.
/// Others run the real game through a Visit. Event callbacks append to _events where their order
/// matters.
/// </summary>
public sealed class SceneChangeTests : IDisposable
{
    readonly Run _run = new();
    readonly List<string> _events = [];

    public SceneChangeTests() => Log.IsSilent = true;

    public void Dispose() => _run.Dispose();

    [Fact]
    public void A_scene_change_happens_while_faded_out_and_raises_its_events_in_order()
    {
        Scenes.Add(new TestScene("Two"));
        TestScene.Enter("One");
        VXSceneManager.OnLoadStart.Subscribe(() => _events.Add("start"));
        VXSceneManager.OnSceneFadeOut.AddCallback(seconds => _events.Add($"fade {seconds}"));
        VXSceneManager.OnLoadingFadedOut.Subscribe(() => _events.Add($"covered {VXFade.screenFade!.Color.A}"));
        // Runs far longer than the test, so its completion would be recorded only if the scene
        // change completed it instead of stopping it.
        var tween = Tween.Value(0, 1, 100, _ => { }).OnComplete(() => _events.Add("a tween of the old scene"));
        // Old tweens must have stopped by now; one still playing could act on objects that are
        // about to go.
        VXSceneManager.OnRightBeforeSceneChange.AddCallback(() => _events.Add(tween.IsPlaying ? "too early" : "now"));
        VXSceneManager.OnEnterNewScene.Subscribe(() => _events.Add($"in {Scenes.Active.Name}"));

        // Slow motion of the old scene must not carry over: the scale is 1 at the end.
        Time.BaseScale = 0.25f;
        VXSceneManager.instance.ChangeScene("Two", 0.5f);
        // A request during a running change is ignored, so "start" appears once and the target
        // stays "Two".
        VXSceneManager.instance.ChangeScene("One", 0.5f);
        Until(() => Scenes.Active.Name == "Two");
        _run.Tick();

        // OnEnterNewScene is raised twice: first while the old scene is still the active one, then
        // in the new scene. Callbacks that read Scenes.Active have to expect both.
        Assert.Equal(["start", "fade 0.5", "covered 1", "now", "in One", "in Two"], _events);
        Assert.Equal("One", VXSceneManager.instance.GetPreviousSceneName());
        Assert.Equal(1, Time.Scale);
    }

    [Fact]
    public void A_scene_change_waits_while_frozen_and_can_use_the_loading_scene()
    {
        Scenes.Add(new TestScene("Loading"), new TestScene("Two"));
        TestScene.Enter("One");
        VXSceneManager.SetLevelLoadingFrozen(true);
        VXSceneManager.instance.ChangeScene("Two", 0.1f, useLoadingScene: true);
        // The change is held before the switch, not refused: it goes on below without a new
        // request.
        _run.Tick(100);
        Assert.Equal("One", Scenes.Active.Name);

        VXSceneManager.SetLevelLoadingFrozen(false);
        Until(VXSceneManager.instance.IsLoadingScreen);
        // GetNextScene still names the final target while the loading scene is active. The test
        // makes this second change itself, without a fade.
        VXSceneManager.instance.ChangeScene(VXSceneManager.instance.GetNextScene(), 0, asyncLoading: true);
        Until(() => Scenes.Active.Name == "Two");
    }

    [Fact]
    public void Changing_to_an_unknown_scene_keeps_the_current_one()
    {
        TestScene.Enter("One");
        VXSceneManager.instance.ChangeScene("Nowhere", 0.5f);
        // "One" exists, but no loading scene is registered in this test, so this request is
        // refused as well.
        VXSceneManager.instance.ChangeScene("One", 0.5f, useLoadingScene: true);
        // A refused request must not start a fade, or the view would go dark with no scene to
        // follow.
        Assert.False(VXSceneManager.instance.IsChangingScene);
        Assert.False(VXFade.IsFading());
    }

    [Fact]
    public void A_scene_without_a_camera_can_be_left()
    {
        // Without a rig there is no camera for the overlay, yet both the fade at the start and the
        // one on leaving must get by.
        Scenes.Add(
            new TestScene("Bare", static () => new SceneObject("Curtain").Add(new VXFadeAtStart())) { HasRig = false },
            new TestScene("Two")
        );
        TestScene.Enter("Bare");
        VXSceneManager.instance.ChangeScene("Two", 0.5f);
        Until(static () => Scenes.Active.Name == "Two");
    }

    /// <summary>The focus pause and the scene change both stop time; neither may restore the value that the other set.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Losing_focus_during_a_scene_change_leaves_time_and_hands_in_the_right_state(bool isAsync)
    {
        var player = new ScriptedPlayer();
        Scenes.Add(new TestScene("Two"));
        TestScene.Enter("One", static () =>
            new SceneObject("Game").Add(new VXGameCore { presetManagers = [static () => new FocusManager { isSuperManager = true }] })
        );
        FocusManager.OnSystemPause.AddCallback(isPaused => _events.Add(isPaused ? "pause" : "resume"));
        // Takes the focus away at the moment the view is covered, when the scene change has
        // stopped time itself.
        VXSceneManager.OnLoadingFadedOut.Subscribe(() => player.HasFocus = false);
        VXInteractorManager.instance.SetInteractionEnabled(false);

        var announced = new List<string>();
        VXSceneManager.OnEnterNewScene.Subscribe(() => announced.Add(Scenes.Active.Name));
        VXSceneManager.instance.ChangeScene("Two", 0.1f, asyncLoading: isAsync);
        // The change waits for as long as the focus is missing, whether loading is asynchronous or
        // not.
        _run.Tick(100);
        Assert.Equal("One", Scenes.Active.Name);
        Assert.Equal(0, Time.Scale);
        Assert.True(Sound.IsPaused);

        // Enabling during the pause has no effect at once, but it is remembered and applies when
        // the focus returns.
        VXInteractorManager.instance.SetInteractionEnabled(true);
        Assert.False(VXInteractorManager.instance.InteractionEnabled);

        player.HasFocus = true;
        _run.Tick(5);
        Assert.Equal("Two", Scenes.Active.Name);
        // If the pause had saved the zero set by the scene change, or the other way round, time
        // would stay stopped here.
        Assert.Equal(1, Time.Scale);
        Assert.True(VXInteractorManager.instance.InteractionEnabled);
        Assert.False(Sound.IsPaused);
        Assert.Equal(["pause", "resume"], _events);
        Assert.Equal(["One", "Two"], announced);
    }

    [Fact]
    public void Without_the_focus_the_game_loads_on_and_only_play_rests()
    {
        using var visit = Visit.FromTheStart();
        // The focus is missing from the very start, so the first scene has to load without it.
        var desk = new DesktopInput { HasFocus = false };
        Headset.Source = new MouseAndKeyboard(desk);
        AssertRestsIn(nameof(Menu));

        desk.HasFocus = true;
        visit.Until(() => !VXFade.IsFading(), seconds: 2);
        Assert.Equal((1, false, true), (Time.Scale, Sound.IsPaused, VXInteractorManager.instance.InteractionEnabled));

        LevelManager.instance!.LoadLevel(Levels.Hub);
        // Lost right after the request, so the load itself runs without focus.
        desk.HasFocus = false;
        AssertRestsIn(nameof(Hub));
        Assert.Empty(visit.Errors);

        // Waits for the scene to load without focus, then checks that game time stands still for
        // five seconds while sound is paused and the hands are off.
        void AssertRestsIn(string scene)
        {
            visit.Until(() => Scenes.Active.Name == scene, seconds: 10);
            // Lets the new scene settle before its clock is read.
            visit.Wait(0.1f);
            var then = Time.Now;
            visit.Wait(5);
            Assert.Equal(
                (scene, then, true, false),
                (Scenes.Active.Name, Time.Now, Sound.IsPaused, VXInteractorManager.instance.InteractionEnabled)
            );
        }
    }

    [Fact]
    public void Focus_is_polled_on_a_PC_headset()
    {
        Xr.LoadedDevice = "OpenVR";
        var player = new ScriptedPlayer();
        TestScene.Enter("One", static () =>
            new SceneObject("Game").Add(new VXGameCore { presetManagers = [static () => new FocusManager()] })
        );
        _run.Tick(2);
        Assert.Equal(1, Time.Scale);

        player.HasFocus = false;
        // One tick is enough to notice the change, in both directions.
        _run.Tick();
        Assert.Equal((0, false), (Time.Scale, FocusManager.IsApplicationFocused()));

        player.HasFocus = true;
        _run.Tick();
        Assert.Equal((1, true), (Time.Scale, FocusManager.IsApplicationFocused()));
    }

    [Fact]
    public void Every_scene_has_the_managers_of_its_kind_and_each_of_them_once()
    {
        Scenes.Add(new TestScene("Menu", PlaceRoot, "levels/MainMenu"));
        TestScene.Enter("Level", PlaceRoot);
        Assert.Equal("Super, Always, InGame", Managers());
        // Both are kept from the first scene, to tell a manager that moves along from one that is
        // created again.
        var (kept, replaced) = (Named("Super"), Named("Always"));

        VXSceneManager.instance.ChangeScene("Menu", 0);
        Until(() => Scenes.Active.Name == "Menu");
        _run.Tick();

        // InGame has gone and InMenu has come, as the scene type changed.
        Assert.Equal("Super, Always, InMenu", Managers());
        // A super manager survives the change, while an ordinary one is replaced by a new instance
        // of the same kind.
        Assert.Same(kept, Named("Super"));
        Assert.NotSame(replaced, Named("Always"));
    }

    [Fact]
    public void The_first_scene_of_a_run_counts_as_a_game_scene_and_later_ones_by_their_type()
    {
        Scenes.Add(new TestScene("Splash-Menu", PlaceRoot, "levels/MainMenu"));
        TestScene.Enter("Splash-Menu");
        // The scene is a menu, as the end of the test shows, but as the first of the run it gets
        // the managers of a game scene.
        Assert.Equal("Super, Always, InGame", Managers());

        TestScene.Enter("Splash-Menu");
        var scenes = VXSceneManager.instance;
        Assert.Equal((true, true, false), (scenes.IsMenuScene(), scenes.IsSplashScreen(), scenes.IsLoadingScreen()));
    }

    [Fact]
    public void After_a_scene_change_in_the_real_game_only_the_new_managers_respond_and_ids_are_free_again()
    {
        using var visit = Visit.To<Hub>();
        // Starts in the hub, so the first round loads the same scene again and the second one goes
        // to another.
        foreach (var scene in (string[])[nameof(Hub), nameof(Menu)])
        {
            var before = VXTeleportManager.instance;
            VXSceneManager.instance.ChangeScene(scene, 0.1f);
            visit.Wait(0.5f);

            Assert.Equal(scene, Scenes.Active.Name);
            // A manager left over from the old scene would show up as a second copy of its type.
            Assert.All(Scenes.FindAll<VXGameManagerBase>().GroupBy(manager => manager.GetType()), copies => Assert.Single(copies));
            Assert.NotSame(before, VXTeleportManager.instance);
            Assert.Same(visit.Find<VXTeleportManager>(), VXTeleportManager.instance);
            Assert.Same(visit.Find<VXHighlightManager>(), VXHighlightManager.instance);
            Assert.Same(visit.Find<ItemRetrievalEffectManager>(), ItemRetrievalEffectManager.instance);
            // Includes inactive objects. An id still registered to an object of the old scene
            // would return that one instead.
            Assert.All(Scenes.FindAll<VXInstanceID>(includeInactive: true), id => Assert.Same(id, VXInstanceIDManager.GetObject(id.Data)));
        }

        Assert.Empty(visit.Errors);
    }

    [Fact]
    public void A_button_that_is_still_down_after_a_reset_has_to_be_held_for_its_whole_time_again()
    {
        var headset = new FakeHeadset();
        TestScene.Enter("One", static () => PlaceReset(targetScene: "One"));
        var first = Scenes.Active;
        // Stays pressed until the end of the test, through the reset and beyond.
        headset.State.Right.Pressed = HandButtons.Secondary;
        // Compares the scene objects, as the new scene has the same name.
        Until(() => Scenes.Active != first);
        // Half a second is less than the one-second hold. If the time from before the reset
        // counted, another fade would be running now.
        _run.Play(0.5f);
        Assert.False(VXFade.IsFading());
    }

    [Fact]
    public void Holding_a_button_restarts_the_demo()
    {
        var player = new ScriptedPlayer();
        Scenes.Add(new TestScene("Start", PlaceRoot));
        TestScene.Enter("One", static () =>
        {
            PlaceRoot();
            PlaceReset(targetScene: "Start");
        });
        var (core, root) = (VXCore.instance, VXGameCore.instance);

        // Just short of the hold of one second, so nothing may happen, and the time must not add
        // to the next press.
        player.RightHand.Press(HandButtons.Secondary, seconds: 0.9f);
        player.Wait(2);
        Assert.Equal("One", Scenes.Active.Name);

        player.RightHand.Press(HandButtons.Secondary, seconds: 1.2f);
        player.Wait(1.2f);
        Assert.Equal("Start", Scenes.Active.Name);
        // The core outlives the restart, while the game root and its managers are built anew.
        Assert.Same(core, VXCore.instance);
        Assert.NotSame(root, VXGameCore.instance);
        Assert.Equal("Super, Always, InGame", Managers());
    }

    [Fact]
    public void Objects_are_found_by_their_ids_again_when_their_scene_comes_back()
    {
        // Both visits to the scene use this same id object, so the second registration meets an id
        // that was in use before.
        var id = new VXInstanceIDData { Name = "Boat" };
        var errors = 0;
        Log.Written.AddCallback(entry => errors += entry.Level == LogLevel.Error ? 1 : 0);
        TestScene.Enter("One", () => new SceneObject("Boat").Add(new VXInstanceID { _Data = id }));
        var first = VXInstanceIDManager.GetObject(id);
        TestScene.Enter("One");

        // The lookup works by name as well as by id data, and must not return the object of the
        // old scene.
        Assert.NotSame(first, VXInstanceIDManager.GetObject("Boat"));
        Assert.Same(Scenes.FindObject("Boat"), VXInstanceIDManager.GetObject(id)!.Object);
        // Registering the id again must not be reported as a duplicate.
        Assert.Equal(0, errors);
    }

    /// <summary>
    /// Super is limited to menus, yet the tests expect it in game scenes too: the scene type
    /// doesn't filter a super manager. The entries are factories, so each scene can get new
    /// instances.
    /// </summary>
    static void PlaceRoot() =>
        new SceneObject("Game").Add(
            new VXGameCore
            {
                presetManagers =
                [
                    static () => new Manager("Super") { isSuperManager = true, scenesToUseIn = VXGameManagerBase.SceneTypes.Menu },
                    static () => new Manager("Always"),
                    static () => new Manager("InGame") { scenesToUseIn = VXGameManagerBase.SceneTypes.Game },
                    static () => new Manager("InMenu") { scenesToUseIn = VXGameManagerBase.SceneTypes.Menu },
                ],
            }
        );

    /// <summary>Restarts the demo when the right hand's second button is held for a second.</summary>
    static void PlaceReset(string targetScene) =>
        new SceneObject("Reset").Add(
            new VXResetDemo
            {
                button = VXInput.Button.Action2,
                controller = VXInput.Controller.RHandController,
                buttonHoldTime = 1,
                targetScene = targetScene,
            }
        );

    /// <summary>
    /// The names come in the order of FindAll, so the expected strings check the order of creation
    /// too.
    /// </summary>
    static string Managers() => string.Join(", ", Scenes.FindAll<Manager>().Select(static manager => manager.Name));

    /// <summary>
    /// Single throws if the manager is missing or exists twice.
    /// </summary>
    static Manager Named(string name) => Scenes.FindAll<Manager>().Single(manager => manager.Name == name);

    /// <summary>
    /// Ticks until the condition holds. It is tested first, so one that already holds costs no
    /// tick, and after 1000 ticks the test fails instead of hanging.
    /// </summary>
    void Until(Func<bool> condition)
    {
        for (var ticks = 0; !condition(); ticks++)
        {
            Assert.True(ticks < 1000, "The scene has not changed");
            _run.Tick();
        }
    }

    /// <summary>
    /// One type plays all four roles, so a single search finds them and the name tells them apart.
    /// </summary>
    sealed class Manager(string name) : VXGameManagerBase
    {
        public string Name => name;
    }
}
