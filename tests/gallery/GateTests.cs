/// <summary>
/// The gates on floors 1, 2 and 4, visited with prepared save slots. An empty scene stands in for the levels behind them.
/// </summary>
public sealed class GateTests : IDisposable
{
    /// <summary>
    /// Field initializers run before the constructor body, so the game is already up when the
    /// constructor changes its levels and session.
    /// </summary>
    readonly Walkthrough _walk = Walkthrough.StartIn<Menu>();

    public GateTests()
    {
        Scenes.Add(new EmptyLevel());
        // The level data is changed in place: each level now loads the empty scene and has neither
        // a starting point nor a goal set of that level.
        foreach (var level in (LevelData[])[Levels.Annex, Levels.AnnexOvertime, Levels.Dozewell, Levels.DozewellOvertime])
        {
            level._scene = nameof(EmptyLevel);
            level._defaultStartingPoint = null;
            level._goalSet = null;
        }

        SessionManager.instance!.InitializeFromSlot(0);
        // Tests begin with the training finished; one that needs another state records it again,
        // which replaces this entry.
        Record(Levels.Training, Progress.HandedIn);
    }

    /// <summary>
    /// The order matters, because Record compares with &gt;=: Won and HandedIn both count as
    /// completed. None means that the slot has no record of the level.
    /// </summary>
    public enum Progress
    {
        None,
        Started,
        Won,
        HandedIn,
    }

    /// <summary>
    /// Looked up on each use, so it follows the session's current data.
    /// </summary>
    static SaveSlotData Slot => SessionManager.instance!.GetSessionData();

    Visit Visit => _walk.Visit;

    DeskPlayer Player => _walk.Player;

    public void Dispose()
    {
        _walk.Dispose();
        // Checked after the walkthrough is disposed, so that a collected error fails the test
        // without skipping the cleanup.
        Assert.Empty(Visit.Errors);
    }

    [Fact]
    public void The_CEOs_message_opens_the_Annex_and_floor_4_leads_back_into_the_training()
    {
        // On the first visit the training hasn't been ticked off yet, so only the message can unlock the scanner.
        Record(Levels.Training, Progress.Won);
        ArriveAt("Lobby_Counter");
        _walk.HearMessage();
        _walk.EnterAnnex();
        Assert.Equal(Levels.Annex, LevelManager.instance!.ActiveLevel);

        // The way back to the hub is loaded directly; only the way in goes through the gate.
        LevelManager.instance.LoadLevel(Levels.Hub);
        _walk.UntilIn(Levels.Hub);
        _walk.VisitTrainingAgain();
    }

    [Fact]
    public void Whoever_sees_the_scanner_from_the_dome_is_led_to_it()
    {
        ArriveAt("DozewellGate_Dome");
        Player.Click("DozewellGate_DayGlass", DesktopAction.Teleport);
        // The click lands on the scanner glass, not on a teleport point, yet the player must end
        // up at the point in front of it.
        Visit.Until(() => VXTeleportManager.GetCurrentPoint()?.Data.Name == "DozewellGate_Gate", seconds: 2);
    }

    /// <summary>
    /// The day scanner of the Annex needs no record of its own level, and Dozewell opens once the
    /// Annex is handed in. An overtime scanner needs the day level behind the same gate to be
    /// handed in.
    /// </summary>
    [Theory]
    [InlineData("AnnexGate", "Day", Progress.None, Progress.None, "Annex")]
    [InlineData("AnnexGate", "Day", Progress.HandedIn, Progress.None, "Annex")]
    [InlineData("AnnexGate", "Overtime", Progress.HandedIn, Progress.None, "AnnexOvertime")]
    [InlineData("DozewellGate", "Day", Progress.HandedIn, Progress.None, "Dozewell")]
    [InlineData("DozewellGate", "Overtime", Progress.HandedIn, Progress.HandedIn, "DozewellOvertime")]
    public void An_unlocked_scanner_lets_the_player_in_and_the_way_back_ends_at_its_gate(
        string gate,
        string shift,
        Progress annex,
        Progress dozewell,
        string level
    )
    {
        Record(Levels.Annex, annex);
        Record(Levels.Dozewell, dozewell);
        ArriveAt($"{gate}_Gate");
        // Overtime depends on the gate's own day level, so the Annex's progress counts at one gate
        // and Dozewell's at the other.
        var isHandedIn = (gate == "AnnexGate" ? annex : dozewell) == Progress.HandedIn;
        Assert.Equal(isHandedIn, Visit.Find<LevelEntryHandScanner>($"{gate}_OvertimeScanner").IsActive);
        Assert.Equal(!isHandedIn, IsShown($"{gate}_DustSheet"));
        // Other floors can hold the same text, so a match counts only on the floor that belongs to
        // this gate.
        Assert.Equal(
            isHandedIn,
            Scenes
                .FindAll<LocalisedText>()
                .Exists(text => text._term == "Gate_Fetched" && text.Object.GetInParents<Floor>()!.Data.Name == gate)
        );
        _walk.Picture($"{level}-{annex}-gate");

        _walk.ScanAndEnter(gate, shift, Asset<LevelData>(level));
        // No arrival point is given, so the hub itself has to remember which gate the player left
        // through and bring the elevator to that floor.
        LevelManager.instance!.LoadLevel(Levels.Hub);
        _walk.UntilIn(Levels.Hub);
        Assert.Equal($"{gate}_Gate", Walkthrough.Here);
        Assert.Equal(gate, Visit.Find<Elevator>().CurrentFloor!.Data.Name);
    }

    /// <summary>
    /// There are two different refusals: the Annex is won but not handed in, which denies access,
    /// or access is granted but the level's scene doesn't exist.
    /// </summary>
    [Theory]
    [InlineData(Progress.Won, true, "Gate_Denied")]
    [InlineData(Progress.HandedIn, false, "Gate_Closed")]
    public void A_gate_that_is_locked_or_has_no_level_behind_it_says_so_and_stays_shut(Progress annex, bool isBuilt, string answer)
    {
        Record(Levels.Annex, annex);
        // No scene has this name, which makes the level count as not built.
        if (!isBuilt)
            Levels.Dozewell._scene = "Nowhere";

        ArriveAt("DozewellGate_Gate");
        Assert.Equal("Gate_Scan", Prompt("DozewellGate"));
        Player.BringTo("DozewellGate_DayGlass", seconds: 1);
        _walk.Picture(answer);

        Assert.Equal(answer, Prompt("DozewellGate"));
        Assert.Contains("HandScanner_Error", Visit.PlayedSounds);
        // Gives the doors time to move if they were wrongly told to, and the scan time to fall
        // back to zero.
        Visit.Wait(1);
        Assert.Equal(0, ScanProgress("DozewellGate_DayGlass"));
        Assert.Equal(0, Visit.Find<ElevatorDoors>("DozewellGate_Doors").CurrentOpenAmount);
        // Without an aim trigger the entry can't be aimed at, so the player can't teleport through
        // the shut gate.
        Assert.Null(Visit.Find<LevelEntryTeleportPoint>("DozewellGate_Entry").AimTrigger);
    }

    [Fact]
    public void A_scan_must_last_and_the_gate_shuts_again_when_the_player_goes_back_to_the_elevator()
    {
        ArriveAt("AnnexGate_Gate");
        var (doors, entry) = (Visit.Find<ElevatorDoors>("AnnexGate_Doors"), Visit.Find<LevelEntryTeleportPoint>("AnnexGate_Entry"));
        var hall = doors.Object.Get<ElevatorStencilMaterialApplicator>()!._Renderers[0];
        Player.LookAt("AnnexGate_DayGlass");
        // Each attempt ends past the half, so progress that carried over would finish the scan on
        // the second one: 0.5 + 0.5 = 1. Letting go has to put it back to zero at once.
        for (var attempt = 0; attempt < 3; attempt++)
        {
            Player.Desk.Press(DesktopAction.RightHand);
            Visit.Until(static () => ScanProgress("AnnexGate_DayGlass") > 0.5f, seconds: 2);
            Player.Release();
            Assert.Equal(0, ScanProgress("AnnexGate_DayGlass"));
        }

        Assert.Null(entry.ChosenLevel);

        // The aborted scans used the right hand; the left one has to work just as well.
        Player.BringTo("AnnexGate_DayGlass", seconds: 2, DesktopAction.LeftHand);
        Assert.Equal(1, doors.CurrentOpenAmount);
        // The hall is drawn through the doorway only while the gate is open, and the keyword on
        // its material shows which state it is in.
        Assert.True(hall.Material.HasKeyword(Surface.DOORWAY));

        // Leaving for the elevator must undo the whole entry: doors, teleport point, scan, hall
        // material and prompt.
        Player.TeleportTo("AnnexGate_Elevator");
        Visit.Until(() => doors.CurrentOpenAmount == 0, seconds: 2);
        Assert.Equal(VXTeleportPoint.Accessibility.Inactive, entry.GetAccessibility());
        Assert.Equal(0, ScanProgress("AnnexGate_DayGlass"));
        Assert.False(hall.Material.HasKeyword(Surface.DOORWAY));
        Assert.Null(Prompt("AnnexGate"));
    }

    [Theory]
    [InlineData("DozewellGate_Elevator")]
    [InlineData("DozewellGate_Gate")]
    public void Whoever_left_a_level_unfinished_hears_at_its_gate_where_the_things_are(string start)
    {
        Record(Levels.Annex, Progress.HandedIn);
        Record(Levels.Dozewell, Progress.Started);
        ArriveAt(start);
        // The line has to come both when the player walks up from the elevator and when the hub
        // already starts at the gate.
        if (start != "DozewellGate_Gate")
            Player.TeleportTo("DozewellGate_Gate");

        Visit.UntilSaid("DozewellGate_Inside_Line");
    }

    [Theory]
    [InlineData("TrainingGate")]
    [InlineData("AnnexGate")]
    public void What_an_open_gate_shows_is_not_too_much_for_a_headset(string gate)
    {
        ArriveAt($"{gate}_Gate");
        Player.BringTo($"{gate}_DayGlass", seconds: 2);
        // With the doors partly shut, the measurement would miss some of what lies behind them.
        Assert.Equal(1, Visit.Find<ElevatorDoors>($"{gate}_Doors").CurrentOpenAmount);
        using var window = new Window("Gate", 320, 180, isHidden: true);

        var (calls, triangles) = RenderBudget.MeasureFromHere(window, step: 45);

        // The lower bound of 1 guards against passing because nothing was drawn.
        Assert.InRange(calls, 1, RenderBudget.MAX_DRAW_CALLS);
        Assert.InRange(triangles, 1, RenderBudget.MAX_TRIANGLES);
    }

    [Fact]
    public void What_is_in_the_pack_waits_in_the_hub_and_the_gate_says_so()
    {
        Record(Levels.Annex, Progress.HandedIn);
        ArriveAt("DozewellGate_Gate");
        // Keeps the item's data instead of the object, as the inventory is asked about it again
        // after two changes of level.
        var coin = Player.Receive("coin").Data;
        Player.Pocket();
        Player.BringTo("DozewellGate_DayGlass", seconds: 1);
        Visit.UntilSaid("DozewellGate_Pack_Line");
        _walk.Picture("pack");

        Player.LookAt("DozewellGate_DayGlass");
        // The hint to scan must be gone once the scan is done.
        Assert.False(Player.Desk.Hints.Contains("Scanner_Key"), "The gate is open already");
        _walk.EnterOpenGate("DozewellGate", Levels.Dozewell);
        // The pack is emptied for the level and filled again in the hub, so the coin is missing
        // only in between.
        Assert.False(Inventory.Contains(coin));
        LevelManager.instance!.LoadLevel(Levels.Hub);
        _walk.UntilIn(Levels.Hub);
        Assert.True(Inventory.Contains(coin));
    }

    [Fact]
    public void Only_the_cabins_doors_tell_the_shaders_where_the_cabin_is()
    {
        ArriveAt("AnnexGate_Gate");
        var cabin = Visit.Find<Elevator>();
        // Doors that subscribe after the cabin's would have the last word.
        Visit.Find<ElevatorDoors>("AnnexGate_Doors").Enabled = false;
        Visit.Find<ElevatorDoors>("AnnexGate_Doors").Enabled = true;
        // The ride moves the cabin, so a position written by the gate's doors would differ from
        // the cabin's afterwards.
        _walk.RideTo(2);

        Assert.Near(cabin.Doors.CenterTransform.Position, Shader.Globals.GetVector(ShaderProps.G_ELEVATOR_DOOR_CENTER).AsVector3(), 0.05f);
    }

    [Fact]
    public void Resetting_a_level_takes_five_seconds_and_keeps_what_was_won()
    {
        Record(Levels.Annex, Progress.HandedIn);
        // Stands for something changed in the level, which gives the reset something to delete.
        Slot.GetSaveDataByLevel(Levels.Annex)!.stateMachines.Add(new StateMachineSaveData("Mess", StateMachine.Type.Generic));
        ArriveAt("AnnexGate_Gate");

        // Overtime has no record in this slot, so its slider only reports that there is nothing to
        // forget and then slides back by itself.
        Player.Drag("AnnexGate_OvertimeScanner_Forget", right: 200, down: 0);
        Assert.Equal("Gate_NothingToForget", Prompt("AnnexGate"));
        Visit.Until(() => Visit.Find<AnchoredSlider>("AnnexGate_OvertimeScanner_Forget").CurrentMovementAmount == 0, seconds: 2);

        // Opening the slider's lid uncovers the glass that has to be held for the reset.
        Player.Drag("AnnexGate_DayScanner_Forget", right: 200, down: 0);
        Player.LookAt("AnnexGate_DayScanner_ResetGlass");
        _walk.Picture("lid-open");
        Player.Hold();
        Visit.Wait(2);
        // Two of the five seconds have passed, so the caption counts 3. Single also demands that
        // no other caption is enabled.
        Assert.Equal("TIDYING THIS LEVEL IN 3", Assert.Single(Scenes.FindAll<Caption>(), static caption => caption.Enabled).Label.Content);
        _walk.Picture("countdown");
        Player.Release();
        Assert.Equal("Gate_ResetCanceled", Prompt("AnnexGate"));
        // Letting go early must leave the saved state untouched.
        Assert.NotEmpty(Slot.GetSaveDataByLevel(Levels.Annex)!.stateMachines);

        // Six seconds cover the five of the countdown with one to spare.
        Player.BringTo("AnnexGate_DayScanner_ResetGlass", seconds: 6);
        Assert.Equal("Gate_ResetComplete", Prompt("AnnexGate"));
        Assert.Equal(0, Visit.Find<AnchoredSlider>("AnnexGate_DayScanner_Forget").CurrentMovementAmount);
        Player.TeleportTo("AnnexGate_Dome");
        _walk.Picture("fetched-key");

        // Rebuilds the saves from the stored data, so the check below sees what was written and
        // not only the session's copy.
        SaveManager.instance!.RefreshAllSavesFromData();
        Assert.True(
            SaveManager.instance.GetSaveDataFromSlot(0).GetSaveDataByLevel(Levels.Annex)
                is { levelStarted: false, levelCompleted: true, macGuffinTurnedIn: true, stateMachines: [] }
        );
    }

    /// <summary>
    /// Won and HandedIn share a picture but not its content: the second creature counter appears
    /// only once the level is handed in.
    /// </summary>
    [Theory]
    [InlineData(Progress.None, "Poster")]
    [InlineData(Progress.Started, "Single")]
    [InlineData(Progress.Won, "Double")]
    [InlineData(Progress.HandedIn, "Double")]
    public void The_screen_shows_progress_to_a_player_at_the_gate_and_its_poster_again_afterwards(Progress annex, string picture)
    {
        Record(Levels.Annex, annex);
        // One deposited creature makes the first counter read 1/5 instead of 0/5.
        Slot.zedAveveSaveData.Add(
            new StateMachineSaveData(Creatures.Corky.VXID.ID, StateMachine.Type.ZedAveve) { stateIndex = (int)ZedAveveBase.State.Deposited }
        );
        ArriveAt("AnnexGate_Elevator");
        var screen = Visit.Find<LevelProgressScreen>("AnnexGate_ProgressScreen");
        // From the elevator the screen shows only its poster, whatever the progress is.
        Assert.Equal(["Poster"], Shown());

        // Leaving in the middle of a wipe must not leave its bars over the picture.
        Visit.StandAt("AnnexGate_Gate");
        Visit.StandAt("AnnexGate_Elevator");
        Visit.Wait(1.5f);
        Assert.Equal(["Poster"], Shown());

        Player.TeleportTo("AnnexGate_Gate");
        // Long enough for the wipe to end, so that only one picture is left active.
        Visit.Wait(1.5f);
        _walk.Picture($"progress-{picture}");
        Assert.Equal([picture], Shown());
        Assert.Equal(
            annex switch
            {
                Progress.None => [],
                Progress.HandedIn => ["1/5", "0/5"],
                _ => ["1/5"],
            },
            screen
                .Object.GetAllInChildren<ZedAveveCounterCanvas>()
                .Select(static counter => $"{counter._collectedText.Content}/{counter._totalText.Content}")
        );

        Player.TeleportTo("AnnexGate_Dome");
        Visit.Wait(1);
        Assert.Equal(["Poster"], Shown());

        // The first child is the background.
        IEnumerable<string> Shown() =>
            screen.Transform.Children.Skip(1).Where(static child => child.Object.ActiveSelf).Select(static child => child.Object.Name);
    }

    [Theory]
    [InlineData("Annex")]
    [InlineData("Dozewell")]
    public void A_winner_comes_back_to_a_stinger_confetti_a_lit_icon_and_the_way_to_reception(string name)
    {
        var level = Asset<LevelData>(name);
        Record(Levels.Annex, Progress.HandedIn);
        // The order matters when the level is the Annex itself: this record replaces the one
        // above, leaving it Won. For Dozewell both stay, and the Annex keeps its gate unlocked.
        Record(level, Progress.Won);
        // The level is really entered and left, because the welcome belongs to a return from it
        // and not to any arrival in the hub.
        LevelManager.instance!.LoadLevel(level);
        _walk.UntilIn(level);
        LevelManager.instance.LoadLevel(Levels.Hub);
        _walk.UntilIn(Levels.Hub);
        var screen = Visit.Find<LevelProgressScreen>($"{name}Gate_ProgressScreen");
        Assert.Equal(LevelProgressScreen.State.Welcome, screen.CurrentState);

        // The welcome stays up while the loudspeaker announces the win; by the line about
        // reception the screen has moved on to progress.
        Visit.UntilSaid($"{name}Gate_Loudspeaker_Won");
        Assert.Contains(screen._welcomeScreen.Object.GetAllInChildren<LocalisedText>(), static text => text.Term == "Gate_WelcomeFinds");
        _walk.Picture($"{name}-won");
        Assert.Contains("Stinger_Big_01", Visit.PlayedSounds);
        Assert.Contains(Scenes.FindAll<ParticleSystem>(), static particles =>
            particles.Object.Name.StartsWith("Confetti", StringComparison.Ordinal)
        );
        // Searched from the screen's own floor, since other floors may have icons of their own.
        var icon = Assert.Single(screen.Object.GetInParents<Floor>()!.Object.GetAllInChildren<LevelCompletionIcon>());
        // An icon holds sets for several levels; Single fails if this level has none or more than
        // one.
        Assert.Equal(icon._sets.Single(set => set.levelData == level).unlockedIcon, icon._icon.Sprite);

        Visit.UntilSaid($"{name}Gate_Loudspeaker_Reception");
        Assert.Equal(LevelProgressScreen.State.Progress, screen.CurrentState);
    }

    [Theory]
    [InlineData("Annex", true)]
    [InlineData("Annex", false)]
    [InlineData("Dozewell", true)]
    public void Who_has_found_all_of_the_nights_creatures_is_thanked_at_the_gate(string name, bool allFound)
    {
        var overtime = Asset<LevelData>($"{name}Overtime");
        Record(Levels.Annex, Progress.HandedIn);
        Record(Levels.Dozewell, Progress.HandedIn);
        // Skipping one creature leaves exactly one of this night's unfound, the closest case that
        // must not be thanked.
        foreach (var creature in Creatures.Roster.AllZedAveves.Where(creature => creature.LevelData == overtime).Skip(allFound ? 0 : 1))
            Slot.zedAveveSaveData.Add(
                new StateMachineSaveData(creature.VXID.ID, StateMachine.Type.ZedAveve) { stateIndex = (int)ZedAveveBase.State.Deposited }
            );

        LevelManager.instance!.LoadLevel(overtime);
        _walk.UntilIn(overtime);
        LevelManager.instance.LoadLevel(Levels.Hub);
        _walk.UntilIn(Levels.Hub);
        // Time for the stinger, so that its absence in the other case means something.
        Visit.Wait(2);
        _walk.Picture($"{name}-night-{allFound}");
        var screen = Visit.Find<LevelProgressScreen>($"{name}Gate_ProgressScreen");
        Assert.Equal(
            allFound,
            screen._welcomeScreen.Object.GetAllInChildren<LocalisedText>().Exists(static text => text.Term == "Gate_AllFound")
        );
        Assert.Equal(allFound, Visit.PlayedSounds.Contains("Stinger_Big_01"));
        // With a creature missing there was no celebration, so there is no repeat to rule out.
        if (!allFound)
            return;

        // Once is enough.
        Visit.UntilSaid($"{name}Gate_Overtime_Done");
        LevelManager.instance.LoadLevel(overtime);
        _walk.UntilIn(overtime);
        // Emptied before the second return; the first one's stinger would otherwise still be in
        // the list.
        Visit.PlayedSounds.Clear();
        LevelManager.instance.LoadLevel(Levels.Hub);
        _walk.UntilIn(Levels.Hub);
        // Longer than the two seconds in which the first celebration was heard.
        Visit.Wait(3);
        Assert.DoesNotContain("Stinger_Big_01", Visit.PlayedSounds);
        Assert.DoesNotContain("Gate_Confetti", Visit.PlayedSounds);
    }

    [Fact]
    public void The_pillow_stirs_when_somebody_knocks_at_its_dome()
    {
        ArriveAt("DozewellGate_Dome");
        Player.BringTo("pillow");
        _walk.Picture("pillow");
        // The mumble is the only reaction checked; the picture is left for the eye.
        Assert.Contains("Pillow_Mumble", Visit.PlayedSounds);
    }

    [Fact]
    public void The_staff_camera_takes_the_fern_unless_the_player_raises_a_hand()
    {
        ArriveAt("TrainingGate_Elevator");
        _walk.Picture("training-floor");
        Player.TeleportTo("TrainingGate_Dome");
        _walk.Picture("staff-camera");
        Player.Click("StaffCamera_Button");
        _walk.Picture("staff-camera-waits");
        // The fern's picture must not come within 8 seconds but within 6 more, which leaves time
        // to read what the camera waits for.
        Visit.Wait(8);
        Assert.False(IsShown("photo_fern"), "There was no time to read what the camera waits for");
        Visit.Until(static () => IsShown("photo_fern"), seconds: 6);
        Player.LookAt(Visit.FindObject("photo_fern").Transform.Position);
        _walk.Picture("fern");

        Player.Click("StaffCamera_Button");
        // A raised hand cuts the wait short: the photo has to be there within 2 seconds.
        Player.Click(DesktopAction.RaiseHand);
        Visit.Until(static () => IsShown("photo_glove"), seconds: 2);
        // The new photo takes the place of the old one instead of appearing beside it.
        Assert.False(IsShown("photo_fern"));
        Player.LookAt(Visit.FindObject("photo_glove").Transform.Position);
        _walk.Picture("glove");
    }

    /// <summary>
    /// False both for an object that doesn't exist and for one that is inactive itself or through a
    /// parent.
    /// </summary>
    static bool IsShown(string name) => Scenes.FindObject(name) is { ActiveInHierarchy: true };

    static void Record(LevelData level, Progress progress)
    {
        // Removing first keeps at most one record per level, so a later call overrides an earlier
        // one and None erases it. Won, for example, is stored as started and completed but not
        // turned in.
        Slot.levelSaveData.RemoveAll(record => record.levelName == level.Name);
        if (progress != Progress.None)
            Slot.levelSaveData.Add(
                new LevelSaveData(level.Name, progress >= Progress.Won, progress == Progress.HandedIn) { levelStarted = true }
            );
    }

    /// <summary>
    /// Read from the value the glass is drawn with, so tests see the same progress as the player.
    /// </summary>
    static float ScanProgress(string glass) => Visit.FindObject(glass).Get<Renderer>()!.GetValue(ShaderProps.SCAN_PROGRESS).X;

    /// <summary>
    /// The name of the prompt's object, independent of the wording and language of its text; null
    /// while the screen shows no prompt.
    /// </summary>
    string? Prompt(string gate) => Visit.Find<LevelEntryScreen>($"{gate}_EntryScreen").Prompt?.Object.Name;

    /// <summary>
    /// Loads the hub anew at the given point and waits until it is active. Progress is recorded
    /// before this call, so that the gates are set up from it.
    /// </summary>
    void ArriveAt(string point)
    {
        LevelManager.instance!.LoadLevel(Levels.Hub, Asset<VXTeleportPointData>(point));
        _walk.UntilIn(Levels.Hub);
    }

    sealed class EmptyLevel : GameScene
    {
        /// <summary>
        /// A teleport point and a default spawn are all that a level without a starting point needs
        /// for the player to arrive.
        /// </summary>
        protected override void Populate() =>
            Place("Start", new VXTeleportPoint { _Data = Asset<VXTeleportPointData>("Start") }, new DefaultSpawnPoint());
    }
}
