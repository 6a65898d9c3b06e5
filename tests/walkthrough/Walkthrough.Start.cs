// From the splash screen into the game: a new one, or one that is continued.
internal sealed partial class Walkthrough
{
    SaveFolder? _saves;

    internal void ClockIn()
    {
        ChooseSlot(0);
        PushGo(Levels.Ride);
        EndStep();
    }

    internal void TakeTheRide()
    {
        Visit.UntilSaid("Ride_Greeting_Soon");
        Picture("Ride-street");
        Visit.UntilSaid("Ride_Arrive_Now", seconds: 10);
        Picture("Ride-house");
        Visit.UntilSaid("Ride_Reached_Parts", seconds: 15);
        var exit = Visit.Find<PushButtonAdvanced>("exit_button");
        Visit.Until(exit.CanBeSelected, seconds: 6);
        Visit.Wait(0.5f);
        Picture("Ride-wreck");
        Player.Click(exit.Transform.Position);
        Visit.Until(() => LevelManager.instance!.ActiveLevel == Levels.Training, seconds: 4);
        UntilIn(Levels.Training);
        EndStep();
    }

    /// <summary>From the menu's scanner to the slots.</summary>
    internal void ShowSlots()
    {
        UntilIn(Levels.Menu);
        Visit.Wait(2.5f);
        Picture("Menu-scanner");
        Player.BringTo("Scanner", seconds: 1);
        var start = Visit.Find<PushButtonAdvanced>("start_button");
        Visit.Until(start.CanBeSelected, seconds: 2);
        Player.LookAt(start.Transform.Position);
        Picture("Menu-start");
        Player.Click();
        Visit.Wait(1.2f);
    }

    /// <summary>From the menu's scanner to the slot's panel.</summary>
    internal void ChooseSlot(int slot)
    {
        _partsOver.Clear();
        ShowSlots();
        PushSlot(slot);
    }

    internal void PushSlot(int slot)
    {
        Player.LookAt($"slot_button_{slot + 1}");
        Picture("Menu-slots");
        Player.Click();
        Visit.Wait(3.2f);
        Picture("Menu-panel");
    }

    /// <summary>Pushes GO on the slot's panel, and expects a level.</summary>
    internal void PushGo(LevelData level)
    {
        PushOnDrum("Options_Go");
        UntilIn(level);
    }

    /// <summary>Begins in the hub, with these levels in the saved game.</summary>
    void StartFrom(params LevelSaveData[] progress)
    {
        _saves = new SaveFolder();
        _saves.SaveProgress(progress);
        StartAgain();
    }

    /// <summary>A ride saves the game.</summary>
    void SaveAndStartAgain()
    {
        LoadHere();
        RideTo(Cabin.CurrentFloor!.Data.FloorNumber == 1 ? 3 : 1);
        StartAgain();
    }

    /// <summary>Loads the level where the player stands, and expects to hear the same loops there.</summary>
    void LoadHere()
    {
        // A load leads back to the floor where the level begins, but for one who has stepped out of the cabin.
        if (Here == FloorBuilder.CabinPoint.Name)
            Player.TeleportTo(Cabin.CurrentFloor!.ActiveLocation!.EntryTeleportPoint!.Data.Name);

        // By then, a dropped match has stopped rolling and is gone.
        Visit.Wait(3.5f);
        var (place, heard) = (Here!, SoundMonitor.HeardLoops);
        Visit.Reload(place);
        Visit.Until(
            () => SoundMonitor.HeardLoops.SetEquals(heard),
            seconds: 8,
            $"at {place} it sounds as before the load: {string.Join(", ", heard)}"
        );
    }

    /// <summary>Quits, and goes on from the menu.</summary>
    /// <param name="level">Where that leads, if not to the hub.</param>
    void StartAgain(Func<LevelData>? level = null)
    {
        _window?.Dispose();
        _window = null;
        Visit?.Dispose();
        Begin(Visit.FromTheStart(_saves!.Path));
        ChooseSlot(0);
        PushGo(level?.Invoke() ?? Levels.Hub);
    }
}
