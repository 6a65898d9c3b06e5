using Vorlix;
using Vorlix.InteractionSystem;

/// <summary>The doors of a cabin. They say when they begin to move and when they are there, and whether something is in their way.</summary>
internal sealed class ElevatorDoors : Component
{
    const int COLLIDER_BUFFER_SIZE = 50;

    static readonly int _doorCenter = ShaderProperty.Id("g_ElevatorDoorCenter");

    /// <summary>Each slides along the X axis of what it stands in.</summary>
    internal required Transform _LeftDoor, _RightDoor;

    /// <summary>Of the doorway; forward is out of the cabin.</summary>
    internal required Transform _Center;

    /// <summary>What falls in through open doors.</summary>
    internal Renderer? _LightShaftRenderer;

    internal StartState _startState;
    internal float _moveDistance = 0.5f;      // of each door

    /// <summary>Seconds for a distance of one.</summary>
    internal float _closeTime = 1, _openTime = 1;

    internal Ease _closeEaseType = Ease.Linear, _openEaseType = Ease.Linear;
    internal Vector3 _DoorwaySize;
    internal RaycastSettings _RaycastSettings = new() { _LayerMask = Layers.ALL };
    internal readonly Listeners _Listeners = new();

    readonly VXInteractorBase?[] _Hands = new VXInteractorBase?[2];
    Vector3 _leftDoorLocalOpenPos, _leftDoorLocalClosedPos, _rightDoorLocalOpenPos, _rightDoorLocalClosedPos;
    float _currentOpenAmount;

    public enum StartState { Opened = 0, Closed = 1, OpenedThenClose = 2, ClosedThenOpen = 3 }

    static State Own => Run.Get<State>();

    public static event DoorEvent OnDoorsOpenStart { add => Own.OpenStart += value; remove => Own.OpenStart -= value; }

    public static event DoorEvent OnDoorsOpenComplete { add => Own.OpenComplete += value; remove => Own.OpenComplete -= value; }

    public static event DoorEvent OnDoorsCloseStart { add => Own.CloseStart += value; remove => Own.CloseStart -= value; }

    public static event DoorEvent OnDoorsCloseComplete { add => Own.CloseComplete += value; remove => Own.CloseComplete -= value; }

    /// <summary>They are this far open, 0 to 1.</summary>
    public event DoorMoveEvent? OnMove;

    public Transform LeftDoorTransform => _LeftDoor;
    public Transform RightDoorTransform => _RightDoor;
    public Transform CenterTransform => _Center;
    public Tween DoorTween { get; private set; }

    /// <summary>How far they are open, 0 to 1.</summary>
    public float CurrentOpenAmount => _currentOpenAmount;

    // ---- moving them; whoever runs these decides whether to wait for their end

    public IEnumerator Open(bool instantly)
    {
        StopMoving();
        Log.Info("Opening the doors!");
        Own.OpenStart.Tell();
        _LightShaftRenderer?.Enabled = true;
        if (instantly)
        {
            UpdateDoorMovement(1);
            Own.OpenComplete.Tell();
            yield break;
        }

        DoorTween = AnimateOpen(callEvents: true);
        for (var own = DoorTween; own.IsPlaying;)
            yield return null;
    }

    public IEnumerator Close(bool instantly)
    {
        StopMoving();
        Own.CloseStart.Tell();
        if (instantly)
        {
            UpdateDoorMovement(0);
            EndClosing();
            yield break;
        }

        DoorTween = AnimateClosed(callEvents: true);
        for (var own = DoorTween; own.IsPlaying;)
            yield return null;
    }

    public Tween AnimateOpen(bool callEvents)
    {
        var opening = Animate(1, _moveDistance / _openTime, _openEaseType);
        return callEvents ? opening.OnComplete(static () => Own.OpenComplete.Tell()) : opening;
    }

    public Tween AnimateClosed(bool callEvents)
    {
        var closing = Animate(0, _moveDistance / _closeTime, _closeEaseType);
        return callEvents ? closing.OnComplete(EndClosing) : closing;
    }

    public void UpdateDoorMovement(float openAmount)
    {
        _currentOpenAmount = openAmount;
        _LeftDoor.LocalPosition = Vector3.Lerp(_leftDoorLocalClosedPos, _leftDoorLocalOpenPos, openAmount);
        _RightDoor.LocalPosition = Vector3.Lerp(_rightDoorLocalClosedPos, _rightDoorLocalOpenPos, openAmount);
        _LightShaftRenderer?.SetInstancedProperty(ShaderProps.VISIBILITY, openAmount);
        OnMove.Tell(openAmount);
    }

    // ---- what is in their way

    /// <summary>An item in the doorway, or a hand that holds something out of the cabin. An empty hand draws back.</summary>
    public bool AnythingBlockingDoors()
    {
        var found = _RaycastSettings.ColliderBuffer!;
        var count = Space.FindInBox(_Center.Position, _DoorwaySize, _Center.Rotation, found, _RaycastSettings.LayerMask, _RaycastSettings.QueryTriggers);
        foreach (var collider in found.AsSpan(0, count))
        {
            if (collider.Body is { } body && ItemManager.IsItem(body.Object))
                return true;
        }

        foreach (var hand in _Hands)
        {
            if (hand.Live() is { } there && there.HasSelectedInteractiveObject() && IsOutsideElevatorPlane(there.Transform.Position))
                return true;
        }

        return false;
    }

    public bool IsOutsideElevatorPlane(Vector3 position) => Vector3.Dot(position - _Center.Position, _Center.Forward) > 0;

    // ---- their life

    protected override void OnCreate()
    {
        _leftDoorLocalClosedPos = _LeftDoor.LocalPosition;
        _rightDoorLocalClosedPos = _RightDoor.LocalPosition;
        _leftDoorLocalOpenPos = _leftDoorLocalClosedPos + _moveDistance * Vector3.UnitX;
        _rightDoorLocalOpenPos = _rightDoorLocalClosedPos + _moveDistance * Vector3.UnitX;
        _RaycastSettings.ColliderBuffer = new Collider[COLLIDER_BUFFER_SIZE];
        UpdateDoorMovement(_startState is StartState.Opened or StartState.OpenedThenClose ? 1 : 0);
    }

    protected override void OnEnable()
    {
        Elevator.OnArrived += OnElevatorArrived;
        _Listeners.OnCloseDoors?.Subscribe(StartClosing);
        _Listeners.OnOpenDoors?.Subscribe(StartOpening);
    }

    protected override void OnStart()
    {
        _Hands[0] = VXInteractorManager.instance.GetInteractor(VXInteractorType.Hand, VXInput.Controller.LHandController);
        _Hands[1] = VXInteractorManager.instance.GetInteractor(VXInteractorType.Hand, VXInput.Controller.RHandController);
        if (_startState == StartState.ClosedThenOpen)
            StartOpening();
        else if (_startState == StartState.OpenedThenClose)
            StartClosing();
    }

    protected override void OnDisable()
    {
        Elevator.OnArrived -= OnElevatorArrived;
        _Listeners.OnCloseDoors?.Unsubscribe(StartClosing);
        _Listeners.OnOpenDoors?.Unsubscribe(StartOpening);
    }

    /// <summary>What is drawn tells by it where the cabin begins.</summary>
    void OnElevatorArrived(Floor floor) => Shader.Globals.Set(_doorCenter, _Center.Position);

    void StartOpening() => StartRoutine(Open(instantly: false));

    void StartClosing() => StartRoutine(Close(instantly: false));

    void StopMoving()
    {
        Tween.Kill(this);
        DoorTween.Kill();
    }

    void EndClosing()
    {
        Own.CloseComplete.Tell();
        _LightShaftRenderer?.Enabled = false;
    }

    Tween Animate(float openAmount, float speed, Ease ease)
    {
        Tween.Kill(this);
        return Tween.Of(this, static doors => doors.CurrentOpenAmount, static (doors, amount) => doors.UpdateDoorMovement(amount), openAmount, speed).AsSpeed().Ease(ease);
    }

    internal sealed class Listeners
    {
        public BasicEventData? OnCloseDoors, OnOpenDoors;
    }

    sealed class State
    {
        public DoorEvent? OpenStart, OpenComplete, CloseStart, CloseComplete;
    }
}
