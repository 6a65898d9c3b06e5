/// <summary>Where the elevator stops on a floor. Its doors go with those of the cabin, and behind them is a dark shaft while that is away.</summary>
internal sealed class Landing : Component
{
    const float DOOR_TRAVEL = 0.8f;                   // metres that each door slides
    const float DOOR_WIDTH = 1.66f;           // of both
    const float DOOR_HEIGHT = 2.6f;
    const float WALL_EXTENT = 6;                     // metres to all sides, more than there are

    internal required Transform LeftDoor, RightDoor;
    internal required SceneObject Shaft;

    Floor _floor = null!;
    ElevatorDoors? _doors;
    Occluder _doorOccluder = null!;
    float _leftClosedX, _rightClosedX;

    /// <summary>The cabin stops here or sets out: everything that hangs notices.</summary>
    public event Action? Shaken;

    protected override void OnCreate()
    {
        _floor = Object.Get<Floor>()!;
        (_leftClosedX, _rightClosedX) = (LeftDoor.LocalPosition.X, RightDoor.LocalPosition.X);
        _doorOccluder = AddOccluder(0, DOOR_HEIGHT / 2, 2 * WALL_EXTENT, 2 * WALL_EXTENT);
        AddOccluder(-(DOOR_WIDTH + WALL_EXTENT) / 2, DOOR_HEIGHT / 2, WALL_EXTENT, 2 * WALL_EXTENT);
        AddOccluder((DOOR_WIDTH + WALL_EXTENT) / 2, DOOR_HEIGHT / 2, WALL_EXTENT, 2 * WALL_EXTENT);
        AddOccluder(0, DOOR_HEIGHT + WALL_EXTENT / 2, 2 * WALL_EXTENT, WALL_EXTENT);
    }

    protected override void OnEnable()
    {
        Elevator.OnMoveComplete += OnMoveComplete;
        _floor.OnElevatorArrived += Shake;
        _floor.OnElevatorDeparted += Shake;
    }

    protected override void OnStart()
    {
        _doors = ElevatorManager.ActiveElevator?.Doors;
        _doors?.OnMove += Slide;
    }

    protected override void OnDisable()
    {
        Elevator.OnMoveComplete -= OnMoveComplete;
        _floor.OnElevatorArrived -= Shake;
        _floor.OnElevatorDeparted -= Shake;
        _doors?.OnMove -= Slide;
    }

    void OnMoveComplete(FloorData? from, FloorData to)
    {
        var isHere = to == _floor.Data;
        Shaft.ActiveSelf = !isHere;
        SetOpen(isHere ? _doors?.CurrentOpenAmount ?? 0 : 0);
    }

    void Shake() => Shaken.Raise();

    void Slide(float openAmount)
    {
        if (ElevatorManager.ActiveElevator?.CurrentFloor == _floor)
            SetOpen(openAmount);
    }

    /// <summary>The wall between room and cabin: much is spared by not drawing what it hides.</summary>
    /// <param name="x">From the middle of the doorway.</param>
    Occluder AddOccluder(float x, float y, float width, float height)
    {
        var part = new SceneObject("Wall", LeftDoor.Parent);
        part.Transform.LocalPosition = LeftDoor.LocalPosition + new Vector3(x, y, 0);
        return part.Add(new Occluder { Size = new Vector2(width, height) });
    }

    void SetOpen(float openAmount)
    {
        _doorOccluder.Enabled = openAmount <= 0;
        LeftDoor.LocalPosition = LeftDoor.LocalPosition with { X = _leftClosedX - DOOR_TRAVEL * openAmount };
        RightDoor.LocalPosition = RightDoor.LocalPosition with { X = _rightClosedX + DOOR_TRAVEL * openAmount };
    }
}
