/// <summary>Level transitions, level-dependent objects and goals, in empty rooms.</summary>
public sealed class LevelTests : IDisposable
{
    /// <summary>
    /// A folder of its own for each test, since the framework creates a new instance every time, so
    /// no saved game leaks from one test into another.
    /// </summary>
    readonly string _folder = Directory.CreateTempSubdirectory("Havrel").FullName;
    readonly SaveFixture _game;
    readonly LevelData _cellar;

    public LevelTests()
    {
        _game = new SaveFixture(_folder);
        _cellar = new LevelData
        {
            Name = "Cellar",
            _scene = "Cellar",
            _defaultStartingPoint = new() { Name = "Stairs" },
        };
        // The callback builds the scene's content when it is loaded. The scene's name must equal
        // the level's _scene, or the level cannot be entered.
        Scenes.Add(new TestScene("Cellar", () =>
            {
                // Connects the scene with its level's data.
                new SceneObject("Loader").Add(new LevelDefaultsLoader { _levelData = _cellar });
                MakeTeleportPoint(_cellar.DefaultStartingPoint!, 5);
            }));
    }

    /// <summary>
    /// Read afresh at every use, because the instance exists only once the fixture has set up the
    /// game.
    /// </summary>
    static LevelManager Levels => LevelManager.instance!;

    public void Dispose()
    {
        // The game goes first, as it works in the folder that is deleted next.
        _game.Dispose();
        Directory.Delete(_folder, recursive: true);
    }

    [Fact]
    public void The_player_spawns_at_the_levels_start_point()
    {
        Levels.LoadLevel(_cellar);
        // Loading takes time, so this request meets the first one still in progress. It is dropped
        // with an error and not queued.
        Levels.LoadLevel(_game.Level);
        Assert.True(Levels.IsLoadingLevel());
        _game.Play(1.5f);

        Assert.Equal((_cellar, _game.Level, false), (Levels.ActiveLevel, Levels.PreviousLevel, Levels.IsLoadingLevel()));
        Assert.Equal("Cellar", Scenes.Active.Name);
        // The start point was placed at x = 5, so the rig's position shows that the spawn used it.
        Assert.Equal(5, VXCameraRig.instance.Transform.Position.X);
        Assert.Equal(["Aborted load of level Attic because another load was in progress."], _game.Errors);
    }

    [Fact]
    public void Two_developer_keys_switch_between_levels()
    {
        var desk = new DesktopInput();
        // Replaces the headset as the source of input, so that key presses made through the desk
        // reach the component.
        Headset.Source = new MouseAndKeyboard(desk);
        new SceneObject("Keys").Add(new LevelLoadTest { _prototypeLevel = _cellar, _puzzLevel = _game.Level });
        desk.Press(DesktopAction.Forward);
        // Forward asks for Attic, which is already active, so the only trace is a log line.
        _game.Tick(2);
        Assert.Contains("Level load for Attic requested but level is already active.", _game.LogLines);
        desk.Press(DesktopAction.Throw);
        _game.Tick();
        // A single tick is enough, because the active level changes when a load starts and not
        // when it ends.
        Assert.Equal(_cellar, Levels.ActiveLevel);
    }

    [Fact]
    public void The_start_point_may_depend_on_the_previous_level()
    {
        var (door, window) = (new VXTeleportPointData { Name = "Door" }, new VXTeleportPointData { Name = "Window" });
        // Overrides are tried in order and the first match wins: the cellar appears twice, and the
        // window listed first is chosen. Another previous level, or none, falls back to the
        // default door.
        var level = new LevelData
        {
            _defaultStartingPoint = door,
            _startPointOverrides = [new(() => _cellar, window), new(() => _cellar, door)],
        };
        Assert.Equal(
            (window, door, door),
            (level.GetStartingPoint(_cellar), level.GetStartingPoint(_game.Level), level.GetStartingPoint(null))
        );
    }

    [Fact]
    public void A_level_that_cannot_be_entered_changes_nothing()
    {
        // Three refusals with different causes: this level is already active, the next one names a
        // scene that was never added, and the last one comes while a scene change is under way.
        Levels.LoadLevel(_game.Level);
        Levels.LoadLevel(new LevelData { Name = "Nowhere", _scene = "Nowhere" });
        VXSceneManager.instance.ChangeScene("Hall", 0.1f);
        Levels.LoadLevel(_cellar);
        Assert.Equal((_game.Level, null, false), (Levels.ActiveLevel, Levels.PreviousLevel, Levels.IsLoadingLevel()));
        Assert.Contains("Level load for Attic requested but level is already active.", _game.LogLines);
        Assert.Equal(2, _game.Errors.Count);
    }

    [Fact]
    public void Only_visited_levels_can_be_won()
    {
        // Nothing records a visit to the cellar, so both calls must leave no mark.
        Levels.SetLevelComplete(_cellar, true);
        Levels.SetLevelMacGuffinTurnedIn(_cellar, true);
        Assert.Equal((false, false), (Levels.IsLevelCompleted(_cellar), Levels.HasMacGuffinBeenTurnedIn(_cellar)));

        // Marks the active level as visited by hand, which the calls below depend on.
        _game.Session.GetSessionData().GetActiveLevelSaveData().levelStarted = true;
        Levels.SetActiveLevelComplete(true);
        // An iterator does nothing until MoveNext is called, so this call performs the action.
        // False means that it finished without waiting.
        Assert.False(
            new SetLevelMacGuffinTurnedIn { _levelData = _game.Level }
                .ActionRoutine()
                .MoveNext()
        );
        // The record is renewed: levelStarted is reset, while the two completion values are
        // carried over.
        _game.Session.GetSessionData().ClearSaveDataForLevel(_game.Level, carryOverLevelCompletionValues: true);
        Assert.Equal(
            (true, true, false),
            (Levels.IsLevelCompleted(_game.Level), Levels.HasMacGuffinBeenTurnedIn(_game.Level), _game.LevelRecord!.levelStarted)
        );
        _game.Session.GetSessionData().ClearSaveDataForLevel(_game.Level, carryOverLevelCompletionValues: false);
        Assert.False(Levels.IsLevelCompleted(_game.Level));
    }

    [Fact]
    public void The_options_load_with_every_level_that_does_not_opt_out()
    {
        // Loaded next to a level that brings its own rig, so this scene has none.
        Scenes.Add(new TestScene("Options", () => new SceneObject("Drum")) { HasRig = false });
        Levels._OptionsSceneName = "Options";
        Levels.LoadLevel(_cellar);
        _game.Play(1.5f);
        // The level's scene stays the active one, although the options are loaded as well.
        Assert.Equal(("Cellar", "Options"), (Scenes.Active.Name, Levels.OptionsScene!.Name));
        Assert.NotNull(Scenes.FindObject("Drum"));

        Levels._noOptionsLevels = [_game.Level];
        Levels.LoadLevel(_game.Level);
        _game.Play(1.5f);
        // A level that opts out must also get rid of the options left over from the level before.
        Assert.Null(Scenes.FindObject("Drum"));
    }

    [Fact]
    public void Physics_keeps_running_while_the_level_is_paused()
    {
        // High enough to go on falling through both pauses without landing, so its height is a
        // steady sign that physics runs.
        var ball = Playroom.Box("Ball", new Vector3(0, 50, 0), Vector3.One);
        ball.Add(new Body());
        // The second round shows that unpausing restores what a later pause relies on.
        for (var visit = 1; visit <= 2; visit++)
        {
            var (height, now) = (ball.Transform.Position.Y, Time.Now);
            Levels.PauseLevel();
            _game.Play(0.5f);
            Assert.True(ball.Transform.Position.Y < height - 0.5f);
            // The game clock stands still although the ball has fallen, so physics cannot be
            // driven by that clock during a pause.
            Assert.Equal(now, Time.Now);
            Levels.UnpauseLevel();
        }

        var (before, pausedFor) = (ball.Transform.Position.Y, Time.Now);
        // After unpausing, one tick must move both the clock and the ball.
        _game.Tick();
        Assert.True(Time.Now > pausedFor && ball.Transform.Position.Y < before);
    }

    [Fact]
    public void Level_dependent_objects_appear_only_in_their_levels()
    {
        var level = _game.Level;
        Scenes.Add(new TestScene("Mixed", () =>
            {
                new SceneObject("Here").Add(new LevelDependentObject { _activeLevels = [level] });
                var elsewhere = new SceneObject("Elsewhere");
                // The active level here is Attic, so an object listed for the cellar is removed.
                // The instance ID on the same object shows whether removal comes before
                // registration.
                elsewhere.Add(new LevelDependentObject { _activeLevels = [_cellar] });
                elsewhere.Add(new VXInstanceID { _Data = new() { Name = "Elsewhere" } });
                new SceneObject("Not there").Add(new LevelDependentObject { _activeLevels = [_cellar], _invertSelection = true });
                var (off, gone) = (new SceneObject("Off"), new SceneObject("Gone"));
                // Without the destroy option a group only deactivates its objects, so this one can
                // still be found. The second group destroys its object.
                new SceneObject("Group").Add(new LevelDependentObjectGroup { _activeLevels = [_cellar], _gameObjectsToActivate = [off] });
                new SceneObject("Group").Add(
                    new LevelDependentObjectGroup
                    {
                        _activeLevels = [_cellar],
                        _gameObjectsToActivate = [gone],
                        _destroyInactiveObjects = true,
                    }
                );
            }));
        _game.LoadScene("Mixed");
        Assert.Equal((true, true), (Scenes.FindObject("Here") is not null, Scenes.FindObject("Not there") is not null));
        Assert.Equal((null, null), (Scenes.FindObject("Elsewhere"), Scenes.FindObject("Gone")));
        Assert.False(Scenes.FindObject("Off")!.ActiveSelf);
        // A removed object never registers.
        Assert.Null(VXInstanceIDManager.GetObject("Elsewhere"));
    }

    [Fact]
    public void A_floor_without_an_elevator_starts_with_its_lighting_and_the_levels_music()
    {
        // The primary track is the fallback. The override listed for the active level must win
        // over it, and the cellar's override must be passed over.
        var data = new FloorData
        {
            _onlyFloorInScene = true,
            _primaryMusicTrack = new() { Name = "Music_Lobby" },
            _levelMusicOverrides = [new(_cellar, new() { Name = "Music_Practice" }), new(_game.Level, new() { Name = "Music_Elevator" })],
        };
        Scenes.Add(new TestScene("Alone", () =>
            {
                var floor = new SceneObject("Floor");
                var profile = floor.Add(new LightingProfile { _LightingConfig = new LightingConfig().WithLinearFog("#FFFFFF", 3, 12) });
                floor.Add(
                    new Floor
                    {
                        _Data = data,
                        _LightingApplicator = floor.Add(new LightingApplicator { _OptionalStartingProfile = profile }),
                    }
                );
                floor.Add(new FloorAudio());
                floor.Add(new VXAudioManager());
            }));
        _game.LoadScene("Alone");
        // Called by hand, because the scene is loaded without the fade-in that starts the music.
        VXMusicManager.OnSceneFadeIn(0);
        // A fog end of 12 comes from the starting profile, so the floor has applied its lighting
        // without any elevator arriving.
        Assert.Equal(("Music_Elevator", 12), (Music.Song?.Name, SceneLighting.FogEnd));
    }

    [Fact]
    public void The_loading_screen_shows_a_new_message_at_every_step()
    {
        var (text, wait) = (new Label(), new SceneObject("Wait"));
        var image = wait.Add(new Image());
        new SceneObject("Text", wait.Transform).Add(text);
        wait.Add(new CanvasGroup { Alpha = 0 });
        // One small collection repeated a hundred times spreads the warming over many steps, so
        // the messages can be watched as they change.
        var oneGroup = ScriptableShaderCollectionBaker.Bake([Material.Opaque]);
        var warmer = new SceneObject("Warmer").Add(
            new ScriptableShaderWarmer { _shaderCollections = [.. Enumerable.Repeat(oneGroup, 100)] }
        );
        wait.Add(
            new LoadingScreenHelper
            {
                _warmer = warmer,
                _text = text,
                _loadingImage = image,
                _progressImage = image,
                _loadingSprites = [Sprite.DISC, Sprite.STAR],
            }
        );

        // Starts with the text set during start-up and adds an entry only when the text changes,
        // so the count is the number of different steps shown.
        List<string> read = [text.Content];
        for (var ticks = 0; !warmer.ShadersLoaded; ticks++)
        {
            // Ends the test with a message if warming never finishes, instead of looping forever.
            Assert.True(ticks < 2000, "The shaders are still loading");
            _game.Tick();
            if (text.Content != read[^1])
                read.Add(text.Content);
        }

        Assert.Equal((7, "One moment"), (read.Count, read[0]));
        Assert.DoesNotContain(read, words => words.StartsWith("LoadingMessage", StringComparison.Ordinal));
        // The bar stops just short of full, even when all shaders are loaded.
        Assert.Equal(0.99f, image.FillAmount);
        _game.Play(0.5f);
        // The screen fades out by itself once the warming is done.
        Assert.Equal(0, wait.Get<CanvasGroup>()!.Alpha);
        Assert.Empty(_game.Errors);
    }

    [Fact]
    public void Goals_complete_in_any_order_and_auto_complete_linked_goals()
    {
        var (rope, knot, boat) = (new GoalData { Name = "Rope" }, new GoalData { Name = "Knot" }, new GoalData { Name = "Boat" });
        // Rope and knot complete each other. The cycle must end after one round, so a goal that is
        // already being completed cannot start it again.
        rope._autoCompleteGoals.Add(knot);
        knot._autoCompleteGoals.Add(rope);
        _cellar._goalSet = new GoalDataSet { _orderedGoals = [boat, rope, knot] };
        Levels.InitializeGoalSetForLevel(_cellar);
        List<string> reached = [];
        // Listeners hear of a goal before it counts as complete.
        GoalManager.OnGoalComplete.AddCallback(goal => reached.Add($"{goal.Name}, next {GoalManager.GetNextGoal()?.Name}"));

        // Completes the rope too, but the boat stands first in the order and remains the next
        // goal.
        Assert.True(GoalManager.SetComplete(knot));
        Assert.Equal(boat, GoalManager.GetNextGoal());
        Assert.True(GoalManager.SetComplete(boat));
        // Completing a goal twice still returns true but is not announced again, which is why the
        // list below has three entries and not four.
        Assert.True(GoalManager.SetComplete(boat));
        Assert.Null(GoalManager.GetNextGoal());
        Assert.Equal(["Knot, next Boat", "Rope, next Boat", "Boat, next Boat"], reached);

        // A goal outside the current set is refused and logged, and the set stays as it is.
        Assert.False(GoalManager.SetComplete(new GoalData { Name = "Moon" }));
        Assert.Contains("State not found for goal Moon", _game.LogLines);
        // Initializing again clears all progress, so the first goal in the order is next once
        // more.
        Levels.InitializeGoalSetForLevel(_cellar);
        Assert.Equal(boat, GoalManager.GetNextGoal());
    }

    [Fact]
    public void Goal_completers_report_their_goals_including_those_from_a_saved_game()
    {
        GoalData[] goals = [.. ((string[])["State", "Pocket", "Channel", "Switch"]).Select(name => new GoalData { Name = name })];
        GoalManager.InitializeGoalList(goals);
        var (channel, toggle, kind) = (new BasicEventData(), new BoolEventData(), new ItemData());
        // Restored from a save in state 2, one of the two states that count for the goal, so no
        // state change will ever announce it.
        var machine = new SceneObject("Machine").Add(new TestStateMachine { CurrentStateIndex = 2, LoadedFromSave = true });
        machine.Object.Add(new StateMachineGoalCompleter { _goalStateSet = new(goals[0], [2, 3]) });
        machine.Object.Add(new ItemGoalCompleter { _GoalData = goals[1], _ItemData = kind });
        machine.Object.Add(new GoalCompleter { _goalData = goals[2], _completionEvent = channel });
        machine.Object.Add(new GoalCompleter { _goalData = goals[3], _completionToggleEvent = toggle });
        // Adding the completers reports nothing yet. The restored state is looked at only in the
        // ticks that follow.
        Assert.False(GoalManager.GetState(goals[0]));
        _game.Tick(4);
        Assert.Equal([true, false, false, false], GoalManager.GoalStates);

        // Neither step may count: the toggle reports false, and the item is of another kind.
        toggle.Invoke(false);
        Inventory.AddItem(new Item { _Data = new() });
        Assert.Equal([true, false, false, false], GoalManager.GoalStates);
        toggle.Invoke(true);
        channel.Invoke();
        // Carries the very data object that the completer was given, which makes it the right
        // kind.
        Inventory.AddItem(new Item { _Data = kind });
        Assert.Equal([true, true, true, true], GoalManager.GoalStates);
    }

    static void MakeTeleportPoint(VXTeleportPointData data, float x) =>
        new SceneObject(data.Name) { Transform = { Position = new Vector3(x, 0, 0) } }.Add(new VXTeleportPoint { _Data = data });
}
