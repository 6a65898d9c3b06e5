// From the splash screen to the classroom.
public sealed partial class Walkthrough
{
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
        Player.LookAt(exit.Transform.Position);
        Player.Click();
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
}
