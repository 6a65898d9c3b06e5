using Vorlix.Locomotion;

/// <summary>Links more teleport points than the entry point to the cabin, while it stands at this floor.</summary>
internal sealed class CabinLinks : Component
{
    internal required IReadOnlyList<VXTeleportPointData> Points;

    /// <summary>From these the player can enter the cabin, and not leave it for them.</summary>
    internal IReadOnlyList<VXTeleportPointData> WaysIn = [];

    Floor _floor = null!;

    protected override void OnCreate() => _floor = Object.Get<Floor>()!;

    protected override void OnEnable()
    {
        _floor.OnElevatorArrived += Link;
        _floor.OnElevatorDeparted += Unlink;
    }

    protected override void OnDisable()
    {
        _floor.OnElevatorArrived -= Link;
        _floor.OnElevatorDeparted -= Unlink;
    }

    void Link()
    {
        foreach (var point in Points)
            VXTeleportManager.CreateTwoWayLink(VXTeleportManager.GetPoint(point)!, ElevatorManager.ActiveElevator!.TeleportPoint);

        foreach (var point in WaysIn)
            ElevatorManager.ActiveElevator!.TeleportPoint.AddLinkedPoint(point);
    }

    void Unlink()
    {
        foreach (var point in Points)
            VXTeleportManager.DestroyTwoWayLink(VXTeleportManager.GetPoint(point)!, ElevatorManager.ActiveElevator!.TeleportPoint);

        foreach (var point in WaysIn)
            ElevatorManager.ActiveElevator!.TeleportPoint.RemoveLinkedPoint(point);
    }
}
