using Vorlix.Locomotion;

/// <summary>Links more teleport points than the entry point to the cabin, while it stands at this floor.</summary>
internal sealed class CabinLinks : Component
{
    internal required IReadOnlyList<VXTeleportPointData> Points;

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
    }

    void Unlink()
    {
        foreach (var point in Points)
            VXTeleportManager.DestroyTwoWayLink(VXTeleportManager.GetPoint(point)!, ElevatorManager.ActiveElevator!.TeleportPoint);
    }
}
