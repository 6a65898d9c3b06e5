internal static class ElevatorExtensions
{
    /// <summary>Starts a trip without a button.</summary>
    /// <param name="direction">1 up, -1 down.</param>
    public static void MoveToNextFloor(this Elevator elevator, int direction) =>
        elevator.MoveToFloor(FloorManager.GetFloor(elevator.CurrentFloor!.Data.FloorNumber + direction)!.Data, instantly: false);
}
