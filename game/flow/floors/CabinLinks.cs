using static Vorlix.Locomotion.VXTeleportPoint;

/// <summary>
/// Links a floor's teleport points to the cabin while it stands there, so that one step leads back to it from everywhere. Where the entry
/// point is blocked nobody gets past the doors, and the other ways in are shut too.
/// </summary>
internal sealed class CabinLinks : Component
{
    /// <summary>From these the player can enter the cabin.</summary>
    internal required IReadOnlyList<VXTeleportPointData> WaysIn;

    /// <summary>To these the player can leave it, besides the entry point.</summary>
    internal IReadOnlyList<VXTeleportPointData> WaysOut = [];

    Floor _floor = null!;
    VXTeleportPoint? _entry;

    protected override void OnCreate() => _floor = Object.Get<Floor>()!;

    protected override void OnEnable()
    {
        Hear(_floor.OnElevatorArrived, Link);
        Hear(_floor.OnElevatorDeparted, Unlink);
    }

    protected override void OnDisable()
    {
        WatchEntry(null);
    }

    void Link()
    {
        foreach (var point in WaysOut)
            VXTeleportManager.GetPoint(point)!.AddLinkedPoint(ElevatorManager.ActiveElevator!.TeleportPoint.Data);

        WatchEntry(_floor.ActiveLocation?.EntryTeleportPoint);
        OpenWaysIn(_entry?.GetAccessibility() ?? Accessibility.Available);
    }

    void Unlink()
    {
        foreach (var point in WaysOut)
            VXTeleportManager.GetPoint(point)!.RemoveLinkedPoint(ElevatorManager.ActiveElevator!.TeleportPoint.Data);

        WatchEntry(null);
        OpenWaysIn(Accessibility.Blocked);
    }

    void WatchEntry(VXTeleportPoint? entry)
    {
        _entry?.OnPointAccessibilityChanged.RemoveCallback(OpenWaysIn);
        _entry = entry;
        _entry?.OnPointAccessibilityChanged.AddCallback(OpenWaysIn);
    }

    void OpenWaysIn(Accessibility entryAccessibility)
    {
        var cabin = ElevatorManager.ActiveElevator!.TeleportPoint;
        foreach (var point in WaysIn)
        {
            if (entryAccessibility != Accessibility.Blocked)
                cabin.AddLinkedPoint(point);
            else if (point != _entry?.Data)
                cabin.RemoveLinkedPoint(point);
        }
    }
}
