/*
 * Checks that progress survives between two runs of the program that have a save folder in common.
 * A test opens a visit through StartGame, plays, disposes of it, which stands for quitting, and
 * opens a second visit on the same folder to compare. StartGame returns as soon as the menu is
 * left, so WaitForLevel has to come before anything in the level is touched. PlayUntil ends the
 * first visit at a chosen moment, and WinTheTrophy plays from the loading of the training to the
 * return to the hub.
 */
using Vorlix.InteractionSystem;
using Vorlix.Locomotion;

/// <summary>
/// Plays the critical path with scripted hands: from the menu to the first trophy, and onwards after quitting and reloading at
/// various points.
/// </summary>
public sealed class CriticalPathTests : IDisposable
{
    /// <summary>
    /// Counted from zero: the value 1 means the second label, the button slot_button_2 and the file
    /// SaveData_Slot1.json.
    /// </summary>
    const int SLOT = 1;

    /// <summary>
    /// New for each test and shared by both visits within it, which is how the second one finds the
    /// save of the first.
    /// </summary>
    readonly string _folder = Directory.CreateTempSubdirectory("Havrel").FullName;

    public enum Moment { WhileTheHubLoads, BetweenTwoFloors, AsTheTrainingBegins, InTheTrophysLight, InTheDarkAfterIt }

    static LevelData? Level => LevelManager.instance!.ActiveLevel;

    static SaveSlotData SaveData => SessionManager.instance!.GetSessionData();

    static Elevator Cabin => ElevatorManager.ActiveElevator!;

    /// <summary>
    /// In the cabin's own coordinates, so that the value can be compared between days and floors,
    /// wherever the cabin stands.
    /// </summary>
    static Vector3 MugInCabin => Cabin.Transform.PointToLocal(Scenes.FindObject("mug")!.Transform.Position);

    string SlotText => File.ReadAllText(Path.Combine(_folder, $"SaveData_Slot{SLOT}.json"));

    public void Dispose() => Directory.Delete(_folder, recursive: true);

    [Fact]
    public void From_the_menu_to_the_first_trophy_and_on_the_next_day()
    {
        Vector3 mug;
        float played;
        using (var visit = StartGame(expectedSlotLabels: ["New", "New", "New"]))
        {
            WaitForLevel(visit, Levels.Hub);
            FetchTheMug(visit);
            // Noted before the two rides, so the comparison on the next day covers the shaking of
            // the rides as well as saving and loading.
            mug = MugInCabin;
            Ride(visit, up: true);
            Ride(visit, up: false);
            HubTests.GoUpstairs(visit);
            HubTests.EnterTraining(visit);
            WinTheTrophy(visit);
            played = SaveData.totalPlayTime;
            Assert.InRange(played, 30, Time.UnscaledNow);
            Assert.Empty(visit.Errors);
        }

        using (var visit = StartGame(expectedSlotLabels: ["New", "Go on", "New"]))
        {
            WaitForLevel(visit, Levels.Hub);
            // The stored play time must match the last value of the first day exactly. The time
            // between the visits does not count.
            Assert.Equal((true, played), (LevelManager.instance!.IsLevelCompleted(Levels.Training), SaveData.totalPlayTime));
            Assert.True(Vector3.Distance(mug, MugInCabin) < 0.03f, $"The mug was left at {mug} and is at {MugInCabin}");

            // The large door needs no second push.
            Ride(visit, up: true);
            LeaveCabin(visit);
            visit.TeleportTo(visit.Find<LevelEntryEventTrigger>()._AdjacentPoint!.Name);
            // The entrance helper serves in both directions: from the hub it leads into the
            // training, and from the training back to the hub.
            LeaveLevel(visit);
            WaitForLevel(visit, Levels.Training);
            // A training that was won is shown as solved: parts attached, dial at its end, dome
            // open. The trophy itself is no longer there to be taken.
            Assert.Equal((true, true), (visit.Find<AttachableItem>("gear").IsAttached, visit.Find<AttachableItem>("lamp_pear").IsAttached));
            Assert.Equal(1, visit.Find<AnchoredSpinner>("machine_dial").NormalizedCurrentMovementAmount, 0.01f);
            Assert.Equal((true, false), (visit.Find<OpenDomeResult>().IsComplete, visit.Find<MacGuffin>().Object.ActiveSelf));

            LeaveLevel(visit);
            WaitForLevel(visit, Levels.Hub);
            LeaveCabin(visit);
            Assert.True(SaveData.totalPlayTime > played);
            Assert.Empty(visit.Errors);
        }
    }

    /// <summary>
    /// The door counts as open once the training has been entered, and the level as won once the
    /// trophy has been taken and the hub is active again. Quitting in the trophy's light has its
    /// own test, because that save continues in the training and not in the hub.
    /// </summary>
    [Theory]
    [InlineData(Moment.WhileTheHubLoads, false, false)]
    [InlineData(Moment.BetweenTwoFloors, false, false)]
    [InlineData(Moment.AsTheTrainingBegins, true, false)]
    [InlineData(Moment.InTheDarkAfterIt, true, true)]
    public void Quitting_at_an_awkward_moment_leaves_a_save_that_can_be_continued(Moment moment, bool isDoorOpen, bool isWon)
    {
        string saved;
        using (var visit = StartGame(expectedSlotLabels: ["New", "New", "New"]))
        {
            PlayUntil(visit, moment);
            saved = SlotText;
        }

        // The text was read just before the visit was disposed of, so quitting itself must not
        // write anything different.
        Assert.Equal(saved, SlotText);
        using (var visit = StartGame(expectedSlotLabels: ["New", "Go on", "New"]))
        {
            WaitForLevel(visit, Levels.Hub);
            Assert.Equal((isDoorOpen, isWon), (visit.Find<LevelEntryEventTrigger>().IsEntryPointAvailable(), LevelManager.instance!.IsLevelCompleted(Levels.Training)));
            HubTests.GoUpstairs(visit);
            HubTests.EnterTraining(visit);
            if (!isWon)
                WinTheTrophy(visit);

            Assert.Empty(visit.Errors);
        }
    }

    [Fact]
    public void Quitting_in_the_trophys_light_begins_the_training_anew()
    {
        using (var visit = StartGame(expectedSlotLabels: ["New", "New", "New"]))
            PlayUntil(visit, Moment.InTheTrophysLight);

        using (var visit = StartGame(expectedSlotLabels: ["New", "Go on", "New"]))
        {
            // No step through the hub comes first: the helper waits for the training, so the save
            // must continue there, with the machine unsolved and the trophy still to be won.
            WinTheTrophy(visit);
            Assert.Empty(visit.Errors);
        }
    }

    [Fact]
    public void A_training_that_was_broken_off_begins_anew_another_day()
    {
        using (var visit = StartGame(expectedSlotLabels: ["New", "New", "New"]))
        {
            PlayUntil(visit, Moment.AsTheTrainingBegins);
            WaitForLevel(visit, Levels.Training);
            PracticeMachineTests.Solve(visit);
            // Leaves with the machine solved but the trophy untouched. The next day must start in
            // the training again and let the machine be solved once more, so the half-finished
            // state may not be kept.
            LeaveLevel(visit);
            WaitForLevel(visit, Levels.Hub);
        }

        using (var visit = StartGame(expectedSlotLabels: ["New", "Go on", "New"]))
        {
            WinTheTrophy(visit);
            Assert.True(visit.Find<LevelEntryEventTrigger>().IsEntryPointAvailable());
            Assert.Empty(visit.Errors);
        }
    }

    /// <summary>Starts the program, checks the slot labels and chooses the save slot.</summary>
    Visit StartGame(string[] expectedSlotLabels)
    {
        var visit = Visit.FromTheStart(_folder);
        visit.Until(() => Scenes.Active.Name == nameof(Menu), seconds: 6);
        visit.Wait(2);
        Push("start_button");
        // Sorted by slot number so that the labels line up with the slots: "New", "Go on", "New"
        // says that the middle one alone has been played.
        Assert.Equal(expectedSlotLabels, Scenes.FindAll<SaveSlotButton>().OrderBy(slot => slot._slotNumber).Select(slot => slot._progressLabel.Content));
        Push($"slot_button_{SLOT + 1}");
        // Waits just for the level to change, not for its scene to load. That is why
        // WhileTheHubLoads can end its play at once.
        visit.Until(() => Level != Levels.Menu, seconds: 3);
        return visit;

        void Push(string name)
        {
            var button = visit.Find<PushButtonAdvanced>(name).Transform.Position;
            visit.Player.LookAt(button);
            visit.RightHand.Touch(button);
            visit.RightHand.Rest();
        }
    }

    static void PlayUntil(Visit visit, Moment moment)
    {
        if (moment == Moment.WhileTheHubLoads)
            return;

        WaitForLevel(visit, Levels.Hub);
        if (moment == Moment.BetweenTwoFloors)
        {
            var hasDeparted = false;
            // Subscribed before the button is pushed, so that the departure cannot be missed.
            Elevator.OnDeparted += _ => hasDeparted = true;
            HubTests.PushFloorButton(visit, 1);
            visit.Until(() => hasDeparted, seconds: 3);
            return;
        }

        HubTests.GoUpstairs(visit);
        HubTests.EnterTraining(visit);
        if (moment == Moment.AsTheTrainingBegins)
            return;

        TakeTheTrophy(visit);
        // Five seconds after the grab the light still shines. The other branch stops as soon as
        // the hub becomes the active level, without waiting for the fade, which is the dark after
        // it.
        if (moment == Moment.InTheTrophysLight)
            visit.Wait(5);
        else
            visit.Until(() => Level == Levels.Hub, seconds: 10);
    }

    /// <summary>Waits until the level has loaded, the fade has cleared and the player can teleport.</summary>
    static void WaitForLevel(Visit visit, LevelData level)
    {
        visit.Until(() => Scenes.Active.Name == level.Scene && !LevelManager.instance!.IsLoadingLevel(), seconds: 12);
        visit.Wait(2);
        Assert.Equal((level, true, false), (Level, VXTeleportManager.CanTeleport(), Vorlix.VXFade.screenFade!.Enabled));
    }

    /// <summary>Carries the mug from the counter into the cabin and drops it there.</summary>
    static void FetchTheMug(Visit visit)
    {
        var mug = visit.Find<VXPhysicsInteractiveObject>("mug");
        var doors = LeaveCabin(visit);
        visit.TeleportTo("Lobby_Counter");
        visit.Player.LookAt(mug.Transform.Position);
        visit.RightHand.ReachFor(mug.Object.GetInChildren<Collider>()!);
        visit.RightHand.Grab();
        visit.RightHand.Move(0, 0.2f, 0);
        visit.RightHand.DrawIn();
        // The way back takes two steps, first to the point in front of the doors and then into the
        // cabin.
        visit.TeleportTo(doors);
        visit.TeleportTo(FloorBuilder.CabinPoint.Name);
        var spot = Cabin.TeleportPoint.Transform.PointToWorld(new Vector3(0.3f, 0.25f, 0.1f));
        visit.Player.LookAt(spot);
        visit.RightHand.MoveTo(spot);
        visit.RightHand.Release();
        visit.RightHand.Rest();
        // The mug must have come to rest before its place is noted, or the later comparison would
        // measure its settling.
        visit.Until(() => mug.Object.Get<Body>()!.IsAsleep, seconds: 8);
        Assert.True(Cabin.IsInsideElevator(mug.Transform.Position), $"The mug lies at {MugInCabin}");
    }

    static void Ride(Visit visit, bool up)
    {
        var next = FloorManager.GetNextFloor(Cabin.CurrentFloor!, up ? 1 : -1);
        HubTests.PushFloorButton(visit, next!.Data.FloorNumber);
        // The floor changes before the player can get out, so the doors must also be fully open,
        // which is an amount of 1.
        visit.Until(() => Cabin.CurrentFloor == next && Cabin.Doors.CurrentOpenAmount == 1, seconds: 9);
    }

    /// <returns>The name of the teleport point in front of the doors, where the player now stands.</returns>
    static string LeaveCabin(Visit visit)
    {
        var pointName = Cabin.CurrentFloor!.ActiveLocation!.EntryTeleportPoint!.Data.Name;
        visit.TeleportTo(pointName);
        return pointName;
    }

    /// <summary>Teleports through the scene's only level entrance.</summary>
    static void LeaveLevel(Visit visit) => visit.AimTeleport(visit.Find<LevelEntryTeleportPoint>().Data.Name);

    static void TakeTheTrophy(Visit visit)
    {
        WaitForLevel(visit, Levels.Training);
        PracticeMachineTests.Solve(visit);
        var trophy = visit.Find<MacGuffin>();
        visit.Player.LookAt(trophy.Transform.Position);
        visit.RightHand.ReachFor(trophy.Transform.Position + new Vector3(0, 0.08f, 0));
        visit.RightHand.Grab();
        Assert.Equal((int)MacGuffin.State.Collected, trophy.CurrentStateIndex);
    }

    void WinTheTrophy(Visit visit)
    {
        TakeTheTrophy(visit);
        WaitForLevel(visit, Levels.Hub);
        // The hand has held its grip since the trophy was taken and is opened only here, so the
        // change of level happens with a closed hand.
        visit.RightHand.Release();
        // Searches the raw text, so it relies on levelCompleted following levelName directly and
        // on a file written without spaces.
        Assert.Contains("""{"levelName":"Training","levelCompleted":true""", SlotText);
    }
}
