public sealed partial class Walkthrough
{
    static Elevator Cabin => ElevatorManager.ActiveElevator!;

    /// <summary>Rides to a floor from anywhere in the room at the elevator, and steps out there.</summary>
    internal void RideTo(int floorNumber)
    {
        EnterCabin();
        PushFloorButton(floorNumber);
        Visit.Until(() => Cabin.CurrentFloor!.Data.FloorNumber == floorNumber && Cabin.Doors.CurrentOpenAmount == 1, seconds: 10, $"the doors are open on floor {floorNumber}");
        Player.TeleportTo(Cabin.CurrentFloor!.ActiveLocation!.EntryTeleportPoint!.Data.Name);
    }

    /// <summary>Goes by the point in front of the doors, from which the cabin is always in view.</summary>
    internal void EnterCabin()
    {
        if (Here == FloorBuilder.CabinPoint.Name)
            return;

        var landing = Cabin.CurrentFloor!.ActiveLocation!.EntryTeleportPoint!.Data.Name;
        if (Here != landing)
            Player.TeleportTo(landing);

        Player.TeleportTo(FloorBuilder.CabinPoint.Name);
    }

    /// <summary>Pushes a button of the cabin with a hand that is free.</summary>
    internal void PushFloorButton(int floorNumber)
    {
        var button = Scenes.FindAll<ElevatorButton>().Single(button => button._FloorData.FloorNumber == floorNumber);
        Player.LookAt(button._ButtonMoveParams.MovableParent!.Position);
        Player.Click(DeskPlayer.HeldBy() is null ? DesktopAction.RightHand : DesktopAction.LeftHand);
    }
}
