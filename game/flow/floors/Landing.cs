/// <summary>A floor's elevator landing. Its doors follow the cabin's, and it shows a dark shaft while the cabin is away.</summary>
internal sealed class Landing : Component
{
    const float DOOR_TRAVEL = 0.8f; // metres that each door slides
    const float DOOR_WIDTH = 1.66f; // both doors together
    const float DOOR_HEIGHT = 2.6f;
    const float WALL_HEIGHT = 12; // of the occluder, beyond the real wall

    internal required Transform LeftDoor,
        RightDoor;
    internal required SceneObject Shaft;

    /// <summary>
    /// Metres that the wall's occluder reaches from each side of the doorway. It may go beyond the real wall, but not into the next room:
    /// it would hide that room's wall too.
    /// </summary>
    internal required float WallExtent;

    Floor _floor = null!;
    ElevatorDoors? _doors;
    Occluder _wall = null!;
    Vector3 _leftClosed,
        _rightClosed;
    bool _isCabinHere;

    /// <summary>Raised when the cabin arrives or departs, for hanging props to react.</summary>
    public VXCallback Shaken { get; } = new();

    protected override void OnCreate()
    {
        _floor = Object.Get<Floor>()!;
        (_leftClosed, _rightClosed) = (LeftDoor.LocalPosition, RightDoor.LocalPosition);
        var wall = new SceneObject("Wall", LeftDoor.Parent);
        wall.Transform.LocalPosition = LeftDoor.LocalPosition + new Vector3(0, DOOR_HEIGHT / 2, 0);
        _wall = wall.Add(new Occluder { Size = new Vector2(DOOR_WIDTH + 2 * WallExtent, WALL_HEIGHT) });
    }

    protected override void OnEnable()
    {
        Hear(Elevator.OnMoveComplete, OnMoveComplete);
        Hear(_floor.OnElevatorArrived, Shake);
        Hear(_floor.OnElevatorDeparted, Shake);
    }

    protected override void OnStart()
    {
        _doors = ElevatorManager.ActiveElevator?.Doors;
        _doors?.OnMove.Subscribe(Slide);
    }

    protected override void OnDisable()
    {
        _doors?.OnMove.Unsubscribe(Slide);
    }

    void OnMoveComplete(FloorData? from, FloorData to)
    {
        _isCabinHere = to == _floor.Data;
        Shaft.ActiveSelf = !_isCabinHere;
        // While the cabin is away no player is here, and the wall must not hide another floor that has been moved right behind it.
        _wall.Enabled = _isCabinHere;
        SetOpen(_isCabinHere ? _doors?.CurrentOpenAmount ?? 0 : 0);
    }

    void Shake() => Shaken.Run();

    void Slide(float openAmount)
    {
        if (ElevatorManager.ActiveElevator?.CurrentFloor == _floor)
            SetOpen(openAmount);
    }

    void SetOpen(float openAmount)
    {
        _wall.Hole = openAmount > 0 ? new Occluder.Rectangle(Vector2.Zero, new Vector2(DOOR_WIDTH, DOOR_HEIGHT)) : null;
        // Along their own axes, since the wall may face either way.
        var travel = new Vector3(DOOR_TRAVEL * openAmount, 0, 0);
        LeftDoor.LocalPosition = _leftClosed - Vector3.Transform(travel, LeftDoor.LocalRotation);
        RightDoor.LocalPosition = _rightClosed + Vector3.Transform(travel, RightDoor.LocalRotation);
    }
}
