/// <summary>Where the elevator stops on a floor. Its doors go with those of the cabin, and behind them is a dark shaft while that is away.</summary>
internal sealed class Landing : Component
{
    const float WAY = 0.8f;                   // metres that each door slides

    internal required Transform LeftDoor, RightDoor;
    internal required SceneObject Shaft;

    Floor _floor = null!;
    ElevatorDoors? _doors;
    float _left, _right;

    /// <summary>The cabin stops here or sets out: everything that hangs notices.</summary>
    public event Action? Trembled;

    protected override void OnCreate()
    {
        _floor = Object.Get<Floor>()!;
        (_left, _right) = (LeftDoor.LocalPosition.X, RightDoor.LocalPosition.X);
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

    void SetOpen(float openAmount)
    {
        LeftDoor.LocalPosition = LeftDoor.LocalPosition with { X = _left - WAY * openAmount };
        RightDoor.LocalPosition = RightDoor.LocalPosition with { X = _right + WAY * openAmount };
    }
}
