/// <summary>Base class of conditions that watch a teleport point.</summary>
internal abstract class TeleportPointCondition : ConditionBase
{
    internal required VXTeleportPointData _TeleportPointData;

    protected VXTeleportPoint? _TeleportPoint;

    protected override void OnCreate()
    {
        base.OnCreate();
        _TeleportPoint = Require(VXTeleportManager.GetPoint(_TeleportPointData), "teleport point", _TeleportPointData);
    }
}

/// <summary>Met while the player stands at a teleport point.</summary>
internal sealed class PlayerMoveToPointCondition : TeleportPointCondition
{
    protected override void OnEnable()
    {
        Hear(_TeleportPoint?.OnPointEntered, OnPointEntered);
        Hear(_TeleportPoint?.OnPointExited, OnPointExited);
        base.OnEnable();
    }

    protected override void OnStart()
    {
        if (ReadSource() is { } isThere)
            IsMet = isThere;
    }

    protected override bool? ReadSource() => _TeleportPoint is { } point ? VXTeleportManager.GetCurrentPoint() == point : null;

    void OnPointEntered() => IsMet = true;

    void OnPointExited() => IsMet = false;
}

/// <summary>Met while the player aims a teleport at a point.</summary>
internal sealed class TeleportPointFocusCondition : TeleportPointCondition
{
    protected override void OnEnable()
    {
        Hear(_TeleportPoint?.OnPointFocusChanged, OnFocusChanged);
        base.OnEnable();
    }

    protected override bool? ReadSource() => _TeleportPoint?.IsFocused();

    void OnFocusChanged(bool isFocused) => IsMet = isFocused;
}

/// <summary>Base class of conditions that concern a floor.</summary>
internal abstract class FloorCondition : ConditionBase
{
    internal required FloorData _FloorData;

    protected Floor? _Floor;

    protected override void OnCreate()
    {
        base.OnCreate();
        _Floor = Require(FloorManager.GetFloor(_FloorData), "floor", _FloorData);
    }
}

/// <summary>Met from the elevator's arrival at a floor until its departure.</summary>
internal sealed class PlayerOnFloorCondition : FloorCondition
{
    protected override void OnEnable()
    {
        Hear(Elevator.OnArrived, OnArrived);
        Hear(Elevator.OnDeparted, OnDeparted);
        base.OnEnable();
    }

    protected override bool? ReadSource() => ElevatorManager.IsAt(_Floor);

    void OnArrived(Floor floor) => UpdateCondition(floor, isThere: true);

    void OnDeparted(Floor floor) => UpdateCondition(floor, isThere: false);

    void UpdateCondition(Floor floor, bool isThere)
    {
        if (floor.Data == _FloorData)
            IsMet = isThere;
    }
}

/// <summary>Met while the orientation that a turning floor last announced is the target.</summary>
internal sealed class FloorOrientationCondition : FloorCondition
{
    internal int _targetOrientationIndex;
    internal readonly Listeners _Listeners = new();

    protected override void OnEnable() => Hear(_Listeners.OnOrientationChanged, OnOrientationChanged);

    void OnOrientationChanged(int index) => IsMet = index == _targetOrientationIndex;

    internal sealed class Listeners
    {
        public IntEventData? OnOrientationChanged;
    }
}
