/// <summary>The small lift into a level. Its doors and its entry point are open while a level is chosen.</summary>
internal sealed class LevelEntryElevator : Component
{
    [Opens]
    internal required VXTeleportPointData _levelEntryTeleportPointData;

    /// <summary>A point away from the lift. Going there clears the choice.</summary>
    internal VXTeleportPointData? _hallwayTeleportPointData;

    internal required ElevatorDoors _Doors;

    LevelEntryTeleportPoint? _entryPoint;
    VXTeleportPoint? _hallwayPoint;

    protected override void OnCreate()
    {
        _hallwayPoint = VXTeleportManager.GetPoint(_hallwayTeleportPointData);
        _entryPoint = VXTeleportManager.GetPoint(_levelEntryTeleportPointData) as LevelEntryTeleportPoint;
    }

    protected override void OnEnable()
    {
        Hear(_entryPoint?.OnLevelChosenUpdated, SetOpen);
        Hear(_hallwayPoint?.OnPointEntered, ClearChoice);
    }

    void SetOpen(bool isLevelChosen)
    {
        // The doors' events belong to the cabin: its sounds and music follow them.
        _ = isLevelChosen ? _Doors.AnimateOpen(callEvents: false) : _Doors.AnimateClosed(callEvents: false);
        _entryPoint!.SetPointAccessibility(
            isLevelChosen ? VXTeleportPoint.Accessibility.Available : VXTeleportPoint.Accessibility.Inactive
        );
    }

    void ClearChoice() => _entryPoint?.SetChosenLevel(null);
}
