/// <summary>
/// The museum's guard. He bars the metal detector to whoever carries metal. Once soaked he waits to be looked at, then runs for the
/// bathroom, and takes the player's elevator for it.
/// </summary>
internal sealed class SecurityGuardCharacter : CharacterBase
{
    const float WALK_SPEED = 5; // metres a second
    const float TURN_TIME = 0.5f; // seconds, at the elevator's buttons
    const float STOLEN_TIME = 1; // seconds that the elevator stays shut
    const float LOOK_AHEAD = 0.1f; // share of the path

    /// <summary>Where the guard stands to bar the way. It stays where it was authored.</summary>
    internal required Transform _BlockMetalDetectorLocation;

    /// <summary>Active from the moment the guard is wet.</summary>
    internal required ConditionChecker _CheckForPlayerInMuseum;

    internal required Transform[] _RunAwayWaypoints;
    internal float _runAwaySpeed = 1; // metres a second
    internal readonly Delegates _Delegates = new();
    internal readonly Listeners _Listeners = new();

    Vector3[] _RunAwayPositions = [];
    Vector3 _startPosition;
    bool _isWet,
        _runningAway;

    public enum State
    {
        Start = 0,
        Wet = 1,
        Gone = 2,
    }

    public SecurityGuardAnim? Anim { get; private set; }

    /// <summary>From here on nothing may call the guard back: a walk would end his run with the teleport lock held.</summary>
    bool IsLeaving => CurrentStateIndex == (int)State.Gone;

    public bool IsRunningAway() => _runningAway;

    public void MoveToPosition(Vector3 position)
    {
        Tween.Kill(Transform);
        Tween.Position(Transform, position, WALK_SPEED).SpeedBased();
    }

    public void RunAway()
    {
        // The guard may be on his way to the mat or back.
        Tween.Kill(Transform);
        Anim?.RunToElevator();
        _runningAway = true;
        Tween
            .Path(Transform, _RunAwayPositions, _runAwaySpeed, LOOK_AHEAD, isUpright: true)
            .SpeedBased()
            .Ease(Ease.Linear)
            .OnComplete(MadeItToElevator);
    }

    public void MadeItToElevator()
    {
        Anim?.MadeItToElevator();
        Tween.Rotation(Transform, Transform.Rotation * Rotations.Euler(0, 180, 0), TURN_TIME).Ease(Ease.Linear);
    }

    public IEnumerator PushElevatorButton()
    {
        var elevator = ElevatorManager.ActiveElevator;
        yield return elevator?.Doors.AnimateClosed(callEvents: false);
        _Delegates.OnElevatorStolen?.Invoke();
        yield return VXYielders.WaitForSeconds(STOLEN_TIME);
        elevator?.Doors.AnimateOpen(callEvents: false);
        _runningAway = false;
    }

    public override void LoadIntoState(int stateIndex)
    {
        base.LoadIntoState(stateIndex);
        LeaveIfGone(stateIndex);
    }

    public override void OverrideInitialState(int stateIndex)
    {
        base.OverrideInitialState(stateIndex);
        LeaveIfGone(stateIndex);
    }

    protected override void InitAnimReferences() => Anim = _Anim as SecurityGuardAnim;

    protected override void OnCreate()
    {
        base.OnCreate();
        _startPosition = Transform.Position;
        _RunAwayPositions = Array.ConvertAll(_RunAwayWaypoints, static waypoint => waypoint.Position);
        _BlockMetalDetectorLocation.SetParent(null);
    }

    protected override void OnEnable()
    {
        Hear(_Listeners.OnMetalDetectorNeutral, OnMetalDetectorNeutral);
        Hear(_Listeners.OnMetalDetected, OnMetalDetected);
        Hear(_Listeners.OnNoMetalDetected, OnNoMetalDetected);
        Hear(_Listeners.OnWetnessUpdated, OnWetnessUpdated);
        Hear(_Listeners.OnPlayerLookAtGuard, OnPlayerLookAtGuard);
    }

    void OnMetalDetectorNeutral()
    {
        if (IsLeaving)
            return;

        Anim?.ReturnToIdle();
        MoveToPosition(_startPosition);
    }

    void OnMetalDetected()
    {
        if (IsLeaving)
            return;

        Anim?.BlockMetalDetector();
        MoveToPosition(_BlockMetalDetectorLocation.Position);
    }

    void OnNoMetalDetected()
    {
        if (IsLeaving)
            return;

        Anim?.WavePlayerThrough();
        MoveToPosition(_startPosition);
    }

    void OnWetnessUpdated(WetnessInfo info)
    {
        _isWet = info.amount > 0;
        if (!_isWet || IsLeaving)
            return;

        SetState((int)State.Wet);
        Anim?.SoakedByLiquid();
        _CheckForPlayerInMuseum.SetActive(true);
    }

    void OnPlayerLookAtGuard(bool isLooking)
    {
        if (!isLooking || IsLeaving)
            return;

        _Delegates.OnGoToBathroom?.Invoke();
        SetState((int)State.Gone);
    }

    void LeaveIfGone(int stateIndex)
    {
        if (stateIndex == (int)State.Gone)
            Object.ActiveSelf = false;
    }

    internal sealed class Delegates
    {
        public BasicEventData? OnGoToBathroom,
            OnElevatorStolen;
    }

    internal sealed class Listeners
    {
        public BasicEventData? OnMetalDetectorNeutral,
            OnMetalDetected,
            OnNoMetalDetected;
        public WetnessInfoEventData? OnWetnessUpdated;
        public BoolEventData? OnPlayerLookAtGuard;
    }
}
