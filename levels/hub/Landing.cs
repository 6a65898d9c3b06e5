/// <summary>Where the elevator stops on a floor. Its doors go with those of the cabin, and behind them is a dark shaft while that is away.</summary>
internal sealed class Landing : Component
{
    const float WAY = 0.8f;                   // metres that each door slides
    const float DOOR_WIDTH = 1.66f;           // of both
    const float DOOR_HEIGHT = 2.6f;
    const float WALL = 6;                     // metres to all sides, more than there are

    internal required Transform LeftDoor, RightDoor;
    internal required SceneObject Shaft;

    Floor _floor = null!;
    ElevatorDoors? _doors;
    Occluder _closedWall = null!;
    float _left, _right;

    /// <summary>The cabin stops here or sets out: everything that hangs notices.</summary>
    public event Action? Trembled;

    protected override void OnCreate()
    {
        _floor = Object.Get<Floor>()!;
        (_left, _right) = (LeftDoor.LocalPosition.X, RightDoor.LocalPosition.X);
        _closedWall = HideBehind(0, DOOR_HEIGHT / 2, 2 * WALL, 2 * WALL);
        HideBehind(-(DOOR_WIDTH + WALL) / 2, DOOR_HEIGHT / 2, WALL, 2 * WALL);
        HideBehind((DOOR_WIDTH + WALL) / 2, DOOR_HEIGHT / 2, WALL, 2 * WALL);
        HideBehind(0, DOOR_HEIGHT + WALL / 2, 2 * WALL, WALL);
    }

    protected override void OnEnable()
    {
        Elevator.OnMoveComplete += OnMoveComplete;
        _floor.OnElevatorArrived += Tremble;
        _floor.OnElevatorDeparted += Tremble;
    }

    protected override void OnStart()
    {
        _doors = ElevatorManager.ActiveElevator?.Doors;
        _doors?.OnMove += Slide;
    }

    protected override void OnDisable()
    {
        Elevator.OnMoveComplete -= OnMoveComplete;
        _floor.OnElevatorArrived -= Tremble;
        _floor.OnElevatorDeparted -= Tremble;
        _doors?.OnMove -= Slide;
    }

    void OnMoveComplete(FloorData? from, FloorData to)
    {
        var isHere = to == _floor.Data;
        Shaft.ActiveSelf = !isHere;
        SetOpen(isHere ? _doors?.CurrentOpenAmount ?? 0 : 0);
    }

    void Tremble() => Trembled.Tell();

    void Slide(float openAmount)
    {
        if (ElevatorManager.ActiveElevator?.CurrentFloor == _floor)
            SetOpen(openAmount);
    }

    /// <summary>The wall between room and cabin: much is spared by not drawing what it hides.</summary>
    /// <param name="x">From the middle of the doorway.</param>
    Occluder HideBehind(float x, float y, float width, float height)
    {
        var part = new SceneObject("Wall", LeftDoor.Parent);
        part.Transform.LocalPosition = LeftDoor.LocalPosition + new Vector3(x, y, 0);
        return part.Add(new Occluder { Size = new Vector2(width, height) });
    }

    void SetOpen(float openAmount)
    {
        _closedWall.Enabled = openAmount <= 0;
        LeftDoor.LocalPosition = LeftDoor.LocalPosition with { X = _left - WAY * openAmount };
        RightDoor.LocalPosition = RightDoor.LocalPosition with { X = _right + WAY * openAmount };
    }
}
