/*
 * Plays short days in a temporary folder and checks what changes with the level: where the player
 * starts, what a scene shows, its options, music, goals and record of completion. The day begins
 * in the level Attic, and the constructor adds a second room, Cellar, to travel to. Tests ask the
 * LevelManager for something, let time pass with Play or Tick, and then compare its state, the
 * scene or the day's log. Some parts, such as goals and the loading screen, are built and driven
 * directly.
 */
using Vorlix;
using Vorlix.Locomotion;

/// <summary>The way from level to level, between bare rooms.</summary>
public sealed class LevelTests : IDisposable
{
    readonly string _folder = Directory.CreateTempSubdirectory("Havrel").FullName;
    readonly Day _day;
    readonly LevelData _cellar;

    public LevelTests()
    {
        _day = new Day(_folder);
        _cellar = new LevelData { Name = "Cellar", _scene = "Cellar", _defaultStartingPoint = new() { Name = "Stairs" } };
        // The loader names the level that this room belongs to. The starting place lies at x = 5,
        // away from the origin, so that a test can tell whether the player was really moved there.
        Scenes.Add(new Room("Cellar", () =>
        {
            new SceneObject("Loader").Add(new LevelDefaultsLoader { _levelData = _cellar });
            MakePlace(_cellar.DefaultStartingPoint!, 5);
        }));
    }

    /// <summary>
    /// Looked up at each use, so it is the manager of the moment; there must be a day before it is
    /// asked for.
    /// </summary>
    static LevelManager Levels => LevelManager.instance!;

    public void Dispose()
    {
        // The day works in the folder, so it has to end before the folder is deleted.
        _day.Dispose();
        Directory.Delete(_folder, recursive: true);
    }

    [Fact]
    public void The_player_begins_where_the_level_wants_him()
    {
        Levels.LoadLevel(_cellar);
        // A second request while the first is under way is refused with an error and isn't queued:
        // the player still ends up in Cellar, with Attic as the level he came from.
        Levels.LoadLevel(_day.Level);
        Assert.True(Levels.IsLoadingLevel());
        _day.Play(1.5f);

        Assert.Equal((_cellar, _day.Level, false), (Levels.ActiveLevel, Levels.PreviousLevel, Levels.IsLoadingLevel()));
        Assert.Equal("Cellar", Scenes.Active.Name);
        Assert.Equal(5, VXCameraRig.instance.Transform.Position.X);
        Assert.Equal(["Aborted load of level Attic because another load was in progress."], _day.Errors);
    }

    [Fact]
    public void Makers_go_to_and_fro_by_two_keys()
    {
        var desk = new Desk();
        new SceneObject("Keys").Add(new LevelLoadTest { _desk = desk, _prototypeLevel = _cellar, _puzzLevel = _day.Level });
        // Forward asks for Attic, where he already is, so all that comes of it is a line in the
        // log. Spare asks for Cellar.
        desk.Press(Control.Forward);
        _day.Tick(2);
        Assert.Contains("Level load for Attic requested but level is already active.", _day.Lines);
        desk.Press(Control.Spare);
        // One tick is enough for ActiveLevel to name the new level; the test doesn't wait for the
        // player to arrive.
        _day.Tick();
        Assert.Equal(_cellar, Levels.ActiveLevel);
    }

    [Fact]
    public void Where_he_begins_may_depend_on_where_he_comes_from()
    {
        var (door, window) = (new VXTeleportPointData { Name = "Door" }, new VXTeleportPointData { Name = "Window" });
        // Cellar stands in the list twice, and the first entry wins, so coming from there gives
        // the window. A level without an entry, or none at all, gives the default door.
        var level = new LevelData { _defaultStartingPoint = door, _startPointOverrides = [new(_cellar, window), new(_cellar, door)] };
        Assert.Equal((window, door, door), (level.GetStartingPoint(_cellar), level.GetStartingPoint(_day.Level), level.GetStartingPoint(null)));
    }

    [Fact]
    public void A_level_that_cannot_be_entered_changes_nothing()
    {
        Levels.LoadLevel(_day.Level);
        Levels.LoadLevel(new LevelData { Name = "Nowhere", _scene = "Nowhere" });
        // Cellar can be entered in other tests. What holds it back here is the change of scene
        // asked for just before, which the level manager has to respect although it didn't begin
        // it.
        VXSceneManager.instance.ChangeScene("Hall", 0.1f);
        Levels.LoadLevel(_cellar);
        Assert.Equal((_day.Level, null, false), (Levels.ActiveLevel, Levels.PreviousLevel, Levels.IsLoadingLevel()));
        Assert.Contains("Level load for Attic requested but level is already active.", _day.Lines);
        // Asking for the level that is already active is no error, so the first request doesn't
        // count among these two.
        Assert.Equal(2, _day.Errors.Count);
    }

    [Fact]
    public void Only_levels_that_he_has_seen_can_be_won()
    {
        // Cellar has not been started, so both calls pass without effect and without an exception.
        Levels.SetLevelComplete(_cellar, true);
        Levels.SetLevelMacGuffinTurnedIn(_cellar, true);
        Assert.Equal((false, false), (Levels.IsLevelCompleted(_cellar), Levels.HasMacGuffinBeenTurnedIn(_cellar)));

        // The setters take effect only for a level whose record says that it was started.
        _day.Session.GetSessionData().GetActiveLevelSaveData().levelStarted = true;
        Levels.SetActiveLevelComplete(true);
        // The routine does its work in the first step and ends there, so MoveNext gives false and
        // nobody needs to drive it further.
        Assert.False(new SetLevelMacGuffinTurnedIn { _levelData = _day.Level }.ActionRoutine().MoveNext());
        // Clearing with carry-over resets levelStarted but keeps both marks of completion. Without
        // it, further down, completion is lost as well.
        _day.Session.GetSessionData().ClearSaveDataForLevel(_day.Level, carryOverLevelCompletionValues: true);
        Assert.Equal((true, true, false), (Levels.IsLevelCompleted(_day.Level), Levels.HasMacGuffinBeenTurnedIn(_day.Level), _day.Record!.levelStarted));
        _day.Session.GetSessionData().ClearSaveDataForLevel(_day.Level, carryOverLevelCompletionValues: false);
        Assert.False(Levels.IsLevelCompleted(_day.Level));
    }

    [Fact]
    public void Every_level_brings_the_options_along_but_some()
    {
        // The options are loaded beside a level that has a rig of its own, so their room is made
        // without one.
        Scenes.Add(new Room("Options", () => new SceneObject("Drum")) { HasRig = false });
        Levels._OptionsSceneName = "Options";
        Levels.LoadLevel(_cellar);
        _day.Play(1.5f);
        // The level's scene stays the active one although the options are loaded too; new code
        // must not take the scene loaded last for the active one.
        Assert.Equal(("Cellar", "Options"), (Scenes.Active.Name, Levels.OptionsScene!.Name));
        Assert.NotNull(Scenes.FindObject("Drum"));

        // The options are already there from Cellar. Entering a level on this list must therefore
        // remove them, not merely refrain from loading them.
        Levels._noOptionsLevels = [_day.Level];
        Levels.LoadLevel(_day.Level);
        _day.Play(1.5f);
        Assert.Null(Scenes.FindObject("Drum"));
    }

    [Fact]
    public void While_the_level_stands_still_things_can_still_be_pushed()
    {
        var ball = Playroom.Box("Ball", new Vector3(0, 50, 0), Vector3.One);
        ball.Add(new Body());
        // Two rounds show that a pause also works after an earlier one was lifted. No tick lies
        // between them, so game time is the same in both.
        for (var visit = 1; visit <= 2; visit++)
        {
            var (height, now) = (ball.Transform.Position.Y, Time.Now);
            Levels.PauseLevel();
            _day.Play(0.5f);
            // At a gravity of 9.81, half a second of free fall from rest is about 1.2, so 0.5
            // leaves room for the size of the steps. The clock must not move meanwhile: physics
            // goes on, Time.Now doesn't.
            Assert.True(ball.Transform.Position.Y < height - 0.5f);
            Assert.Equal(now, Time.Now);
            Levels.UnpauseLevel();
        }

        // After the pause one tick moves both the clock and the ball.
        var (before, pausedFor) = (ball.Transform.Position.Y, Time.Now);
        _day.Tick();
        Assert.True(Time.Now > pausedFor && ball.Transform.Position.Y < before);
    }

    [Fact]
    public void A_scene_shows_what_belongs_to_its_level()
    {
        var level = _day.Level;
        Scenes.Add(new Room("Mixed", () =>
        {
            new SceneObject("Here").Add(new LevelDependentObject { _activeLevels = [level] });
            var elsewhere = new SceneObject("Elsewhere");
            elsewhere.Add(new LevelDependentObject { _activeLevels = [_cellar] });
            elsewhere.Add(new VXInstanceID { _Data = new() { Name = "Elsewhere" } });
            // The list holds only Cellar, and the inverted choice keeps the object in each level
            // that isn't listed, so it stays in Attic.
            new SceneObject("Not there").Add(new LevelDependentObject { _activeLevels = [_cellar], _invertSelection = true });
            var (off, gone) = (new SceneObject("Off"), new SceneObject("Gone"));
            // A group rules over other objects, not its own. Off is merely switched off and can
            // still be found; Gone, under the second group, is destroyed.
            new SceneObject("Group").Add(new LevelDependentObjectGroup { _activeLevels = [_cellar], _gameObjectsToActivate = [off] });
            new SceneObject("Group").Add(new LevelDependentObjectGroup { _activeLevels = [_cellar], _gameObjectsToActivate = [gone], _destroyInactiveObjects = true });
        }));
        _day.Enter("Mixed");
        Assert.Equal((true, true), (Scenes.FindObject("Here") is not null, Scenes.FindObject("Not there") is not null));
        Assert.Equal((null, null), (Scenes.FindObject("Elsewhere"), Scenes.FindObject("Gone")));
        Assert.False(Scenes.FindObject("Off")!.ActiveSelf);
        // What isn't there has never registered.
        Assert.Null(VXInstanceIDManager.GetObject("Elsewhere"));
    }

    [Fact]
    public void A_floor_without_an_elevator_has_its_light_and_the_music_of_its_level_from_the_beginning()
    {
        var data = new FloorData
        {
            _onlyFloorInScene = true,
            _primaryMusicTrack = new() { Name = "Music_Lobby" },
            _levelMusicOverrides = [new(_cellar, new() { Name = "Music_Practice" }), new(_day.Level, new() { Name = "Music_Elevator" })],
        };
        Scenes.Add(new Room("Alone", () =>
        {
            var floor = new SceneObject("Floor");
            // The inner Add runs first and returns the applicator, so the floor already has its
            // lighting when it is added itself.
            floor.Add(new Floor { _Data = data, _LightingApplicator = floor.Add(new LightingApplicator { _LightingConfig = new() { _fogEnd = 12 } }) });
            floor.Add(new FloorAudio());
        }));
        _day.Enter("Alone");
        // The override for Attic, the active level, wins over both the primary track and the entry
        // for Cellar.
        Assert.Equal(("Music_Elevator", 12), (Music.Song?.Name, Surroundings.FogEnd));
    }

    [Fact]
    public void Who_waits_reads_something_new_at_every_step()
    {
        var (text, wait) = (new Label(), new SceneObject("Wait"));
        var image = wait.Add(new Image());
        new SceneObject("Text", wait.Transform).Add(text);
        wait.Add(new CanvasGroup { Alpha = 0 });
        // A hundred entries, all the same material, give the warmer enough work for several ticks,
        // so that there is time for the texts to change.
        var warmer = new SceneObject("Warmer").Add(new ScriptableShaderWarmer { _materials = [.. Enumerable.Repeat(Material.Solid, 100)] });
        wait.Add(new LoadingScreenHelper { _warmer = warmer, _text = text, _loadingImage = image, _progressImage = image, _loadingSprites = [Sprite.DISC, Sprite.STAR] });

        // Read before the first tick, so the first text must be in place as soon as the helper is
        // added. After that a text is noted only when it differs from the last one.
        List<string> read = [text.Words];
        while (!warmer.ShadersLoaded)
        {
            _day.Tick();
            if (text.Words != read[^1])
                read.Add(text.Words);
        }

        Assert.Equal((7, "One moment"), (read.Count, read[0]));
        // A text that begins like this would be the name of a message and not its words.
        Assert.DoesNotContain(read, words => words.StartsWith("LoadingMessage", StringComparison.Ordinal));
        Assert.Equal(0.99f, image.FillAmount);
        _day.Play(0.5f);
        Assert.Equal(0, wait.Get<CanvasGroup>()!.Alpha);
        Assert.Empty(_day.Errors);
    }

    [Fact]
    public void Goals_are_reached_in_any_order_and_take_their_like_along()
    {
        var (rope, knot, boat) = (new GoalData { Name = "Rope" }, new GoalData { Name = "Knot" }, new GoalData { Name = "Boat" });
        // Rope and knot complete each other. This circle must come to an end, with each of them
        // reported once.
        rope._autoCompleteGoals.Add(knot);
        knot._autoCompleteGoals.Add(rope);
        _cellar._goalSet = new GoalDataSet { _orderedGoals = [boat, rope, knot] };
        Levels.InitializeGoalSetForLevel(_cellar);
        List<string> reached = [];
        GoalManager.OnGoalComplete.AddCallback(goal => reached.Add($"{goal.Name}, next {GoalManager.GetNextGoal()?.Name}"));

        Assert.True(GoalManager.SetComplete(knot));
        Assert.Equal(boat, GoalManager.GetNextGoal());
        Assert.True(GoalManager.SetComplete(boat));
        // Completing a goal again still gives true but calls nobody, which is why Boat appears
        // only once in the list below.
        Assert.True(GoalManager.SetComplete(boat));
        Assert.Null(GoalManager.GetNextGoal());
        // Callbacks run before the next goal is moved on: while Boat is being reported,
        // GetNextGoal still gives Boat, and only afterwards null. A listener can't rely on it to
        // learn what follows.
        Assert.Equal(["Knot, next Boat", "Rope, next Boat", "Boat, next Boat"], reached);

        Assert.False(GoalManager.SetComplete(new GoalData { Name = "Moon" }));
        Assert.Contains("State not found for goal Moon", _day.Lines);
        // Setting up the same goals again forgets what was reached.
        Levels.InitializeGoalSetForLevel(_cellar);
        Assert.Equal(boat, GoalManager.GetNextGoal());
    }

    [Fact]
    public void Things_report_their_goals_also_those_reached_on_another_day()
    {
        // The cast gives the bare list a type, without which Select couldn't be called on it.
        // GoalStates follows the order of this array.
        GoalData[] goals = [.. ((string[])["State", "Pocket", "Channel", "Switch"]).Select(name => new GoalData { Name = name })];
        GoalManager.InitializeGoalList(goals);
        var (channel, toggle, kind) = (new BasicEventData(), new BoolEventData(), new ItemData());
        // The machine is already in state 2, as if loaded, and never changes during the test. The
        // completer must notice this by itself, since no change of state will tell it.
        var machine = new SceneObject("Machine").Add(new Machine { CurrentStateIndex = 2, LoadedFromSave = true });
        machine.Object.Add(new StateMachineGoalCompleter { _goalStateSet = new(goals[0], [2, 3]) });
        machine.Object.Add(new ItemGoalCompleter { _GoalData = goals[1], _ItemData = kind });
        machine.Object.Add(new GoalCompleter { _goalData = goals[2], _completionEvent = channel });
        machine.Object.Add(new GoalCompleter { _goalData = goals[3], _completionToggleEvent = toggle });
        // The completer doesn't report at once when it is added, but within the next four ticks.
        Assert.False(GoalManager.GetState(goals[0]));
        _day.Tick(4);
        Assert.Equal([true, false, false, false], GoalManager.GoalStates);

        // Neither a toggle that is switched off nor an item of another kind reaches a goal. Only
        // the matching calls below do.
        toggle.Invoke(false);
        Inventory.OnItemAdded.Run(new Item { _Data = new() });
        Assert.Equal([true, false, false, false], GoalManager.GoalStates);
        toggle.Invoke(true);
        channel.Invoke();
        Inventory.OnItemAdded.Run(new Item { _Data = kind });
        Assert.Equal([true, true, true, true], GoalManager.GoalStates);
    }

    /// <summary>
    /// A level finds its starting place by the data, so the place must get the same object that the
    /// level holds.
    /// </summary>
    static void MakePlace(VXTeleportPointData data, float x) =>
        new SceneObject(data.Name) { Transform = { Position = new Vector3(x, 0, 0) } }.Add(new VXTeleportPoint { _Data = data });

    sealed class Machine : StateMachine
    {
        protected override void SetType() { }
    }
}
