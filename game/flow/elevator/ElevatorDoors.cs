/// <summary>
/// The sliding doors of the cabin, or of a lift into a level. They raise events as they open and close, and detect obstructions.
/// </summary>
internal sealed class ElevatorDoors : Component
{
    public sealed class DoorEvent : VXEvent;

    public sealed class DoorMoveEvent : VXEvent<float>;

    const int COLLIDER_BUFFER_SIZE = 50;

    const float CABIN_RADIUS = 1.5f; // metres

    /// <summary>Each door slides along its parent's X axis.</summary>
    internal required Transform _LeftDoor,
        _RightDoor;

    /// <summary>Centre of the doorway; forward points out of the cabin.</summary>
    internal required Transform _Center;

    /// <summary>The light shaft that falls through the open doors.</summary>
    internal Renderer? _LightShaftRenderer;

    internal StartState _startState;
    internal float _moveDistance = 0.5f; // per door

    /// <summary>Seconds per unit of distance.</summary>
    internal float _closeTime = 1,
        _openTime = 1;

    internal Ease _closeEaseType = Ease.Linear,
        _openEaseType = Ease.Linear;
    internal Vector3 _DoorwaySize;
    internal RaycastSettings _RaycastSettings = new() { _LayerMask = Layers.ALL };
    internal readonly Listeners _Listeners = new();

    readonly VXInteractorBase?[] _Hands = new VXInteractorBase?[2];
    Vector3 _leftDoorLocalOpenPos,
        _leftDoorLocalClosedPos,
        _rightDoorLocalOpenPos,
        _rightDoorLocalClosedPos;
    float _currentOpenAmount;

    public enum StartState
    {
        Opened = 0,
        Closed = 1,
        OpenedThenClose = 2,
        ClosedThenOpen = 3,
    }

    static State Shared => Run.Get<State>();

    public static DoorEvent OnDoorsOpenStart => Shared.OpenStart;

    public static DoorEvent OnDoorsOpenComplete => Shared.OpenComplete;

    public static DoorEvent OnDoorsCloseStart => Shared.CloseStart;

    public static DoorEvent OnDoorsCloseComplete => Shared.CloseComplete;

    /// <summary>Reports the open amount, 0 to 1.</summary>
    public DoorMoveEvent OnMove { get; } = new();

    public Transform LeftDoorTransform => _LeftDoor;
    public Transform RightDoorTransform => _RightDoor;
    public Transform CenterTransform => _Center;
    public Tween DoorTween { get; private set; }

    /// <summary>0 is closed, 1 is fully open.</summary>
    public float CurrentOpenAmount => _currentOpenAmount;

    // ---- movement; the caller decides whether to wait for these routines

    public IEnumerator Open(bool instantly)
    {
        Tween.Kill(this);
        Log.Info("Opening the doors!");
        Shared.OpenStart.Raise();
        _LightShaftRenderer?.Enabled = true;
        if (instantly)
        {
            UpdateDoorMovement(1);
            Shared.OpenComplete.Raise();
            yield break;
        }

        DoorTween = AnimateOpen(callEvents: true);
        for (var tween = DoorTween; tween.IsPlaying; )
            yield return null;
    }

    public IEnumerator Close(bool instantly)
    {
        Tween.Kill(this);
        Shared.CloseStart.Raise();
        if (instantly)
        {
            UpdateDoorMovement(0);
            FinishClosing();
            yield break;
        }

        DoorTween = AnimateClosed(callEvents: true);
        for (var tween = DoorTween; tween.IsPlaying; )
            yield return null;
    }

    public Tween AnimateOpen(bool callEvents)
    {
        var opening = Animate(1, _moveDistance / _openTime, _openEaseType);
        return callEvents ? opening.OnComplete(static () => Shared.OpenComplete.Raise()) : opening;
    }

    public Tween AnimateClosed(bool callEvents)
    {
        var closing = Animate(0, _moveDistance / _closeTime, _closeEaseType);
        return callEvents ? closing.OnComplete(FinishClosing) : closing;
    }

    public void UpdateDoorMovement(float openAmount)
    {
        _currentOpenAmount = openAmount;
        _LeftDoor.LocalPosition = Vector3.Lerp(_leftDoorLocalClosedPos, _leftDoorLocalOpenPos, openAmount);
        _RightDoor.LocalPosition = Vector3.Lerp(_rightDoorLocalClosedPos, _rightDoorLocalOpenPos, openAmount);
        _LightShaftRenderer?.SetInstancedProperty(ShaderProps.VISIBILITY, openAmount);
        OnMove.Raise(openAmount);
    }

    // ---- obstruction

    /// <summary>True if an item is in the doorway or a hand holds something outside the cabin. Empty hands don't block.</summary>
    public bool AnythingBlockingDoors()
    {
        foreach (var collider in FindInDoorway())
        {
            if (collider.Body is { } body && ItemManager.IsItem(body.Object))
                return true;
        }

        foreach (var hand in _Hands)
        {
            if (
                hand.Live() is { } liveHand
                && liveHand.HasSelectedInteractiveObject()
                && IsOutsideElevatorPlane(liveHand.Transform.Position)
            )
                return true;
        }

        return false;
    }

    /// <summary>The colliders in the doorway, in a buffer that is valid until the next query.</summary>
    public ReadOnlySpan<Collider> FindInDoorway()
    {
        var overlaps = _RaycastSettings.ColliderBuffer!;
        return overlaps.AsSpan(
            0,
            Space.FindInBox(
                _Center.Position,
                _DoorwaySize,
                _Center.Rotation,
                overlaps,
                _RaycastSettings.LayerMask,
                _RaycastSettings.QueryTriggers
            )
        );
    }

    public bool IsOutsideElevatorPlane(Vector3 position) => Vector3.Dot(position - _Center.Position, _Center.Forward) > 0;

    // ---- lifecycle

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
        Hear(Elevator.OnArrived, OnElevatorArrived);
        Hear(_Listeners.OnCloseDoors, StartClosing);
        Hear(_Listeners.OnOpenDoors, StartOpening);
    }

    protected override void OnStart()
    {
        _Hands[0] = HandWatcher.FindHand(VXInput.Controller.LHandController);
        _Hands[1] = HandWatcher.FindHand(VXInput.Controller.RHandController);
        if (_startState == StartState.ClosedThenOpen)
            StartOpening();
        else if (_startState == StartState.OpenedThenClose)
            StartClosing();
    }

    /// <summary>Shaders use the door centre to tell the cabin's inside from its outside.</summary>
    void OnElevatorArrived(Floor floor)
    {
        // The lifts into levels have doors of this class too.
        if (ElevatorManager.ActiveElevator?.Doors != this)
            return;

        Shader.Globals.Set(ShaderProps.G_ELEVATOR_DOOR_CENTER, _Center.Position);
        Shader.Globals.Set(ShaderProps.G_ELEVATOR_DOOR_TO_CABIN, _Center.Forward * -CABIN_RADIUS);
    }

    void StartOpening() => StartRoutine(Open(instantly: false));

    void StartClosing() => StartRoutine(Close(instantly: false));

    void FinishClosing()
    {
        Shared.CloseComplete.Raise();
        _LightShaftRenderer?.Enabled = false;
    }

    Tween Animate(float openAmount, float speed, Ease ease)
    {
        Tween.Kill(this);
        return Tween
            .Of(
                this,
                static doors => doors.CurrentOpenAmount,
                static (doors, amount) => doors.UpdateDoorMovement(amount),
                openAmount,
                speed
            )
            .SpeedBased()
            .Ease(ease);
    }

    internal sealed class Listeners
    {
        public BasicEventData? OnCloseDoors,
            OnOpenDoors;
    }

    sealed class State
    {
        public DoorEvent OpenStart { get; } = new();
        public DoorEvent OpenComplete { get; } = new();
        public DoorEvent CloseStart { get; } = new();
        public DoorEvent CloseComplete { get; } = new();
    }
}
