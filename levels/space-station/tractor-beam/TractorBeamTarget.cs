/// <summary>
/// What the tractor beam can move: between the place where it was put, far away, and one on the same line close to the beam.
/// </summary>
internal sealed class TractorBeamTarget : StateMachine
{
    const float FADE_TIME = 0.5f; // seconds
    const float IDLE_TIME = 0.5f; // seconds

    /// <summary>The centre of the sphere that the beam touches.</summary>
    internal required Transform _BeamContactCenter;

    internal required VXInstanceIDData _TractorBeamInstanceIDData;
    internal required MeshRenderer _ForcefieldRenderer;

    /// <summary>Metres from the beam's origin to the contact centre when the target is close.</summary>
    internal float _minDist;

    internal float _maxMoveSpeed = 1,
        _beamContactRadius = 1;

    /// <summary>The beam has to be stronger than this.</summary>
    internal float _minBeamPowerRequired;

    internal readonly Delegates _Delegates = new();

    TractorBeam _tractorBeam = null!;
    Vector3 _lastPosition,
        _farPos,
        _closePos;

    public enum State
    {
        Far = 0,
        Close = 1,
    }

    /// <summary>Raised at the start of a shot, with whether it pulls; also when the beam is too weak.</summary>
    public VXCallback<bool> OnMovementStart { get; } = new();

    public VXCallback OnMovementComplete { get; } = new();

    /// <summary>Raised when a shot leaves the target where it is.</summary>
    public VXCallback OnStayed { get; } = new();

    public State CurrentState => (State)CurrentStateIndex;

    public Transform BeamContactCenter => _BeamContactCenter;

    public float BeamContactRadius => _beamContactRadius;

    public void MoveWithBeam() => StartRoutine(MoveWithBeamRoutine().WithoutSaving());

    public override void LoadIntoState(int stateIndex)
    {
        base.LoadIntoState(stateIndex);
        Snap();
    }

    public override void OverrideInitialState(int stateIndex)
    {
        base.OverrideInitialState(stateIndex);
        Snap();
    }

    public void Init(TractorBeam tractorBeam)
    {
        _tractorBeam = tractorBeam;
        var (origin, centre) = (tractorBeam.BeamOrigin.Position, _BeamContactCenter.Position);
        _farPos = Transform.Position;
        _closePos = origin + (centre - origin).Normalized() * _minDist + (Transform.Position - centre);
    }

    protected override void SetType() => StateMachineType = Type.Generic;

    protected override void OnCreate()
    {
        base.OnCreate();
        SetForcefieldVisibility(0);
        ToggleForcefieldRenderer(false);
        Init(VXInstanceIDManager.GetComponentOnObject<TractorBeam>(_TractorBeamInstanceIDData)!);
        _lastPosition = Transform.Position;
    }

    void Snap()
    {
        Transform.Position = PositionIn(CurrentState);
        Transform.MarkTeleport();
        _lastPosition = Transform.Position;
    }

    Vector3 PositionIn(State state) => state == State.Close ? _closePos : _farPos;

    IEnumerator MoveWithBeamRoutine()
    {
        var power = _tractorBeam.Power;
        var (isPull, previous) = (power < 0, CurrentState);
        var wanted = isPull ? State.Close : State.Far;
        var isStrongEnough = _minBeamPowerRequired < MathF.Abs(power);
        if (isStrongEnough)
        {
            SetState((int)wanted);
            ShowForcefield();
        }

        OnMovementStart.Run(isPull);
        if (wanted == previous || !isStrongEnough)
        {
            OnStayed.Run();
            yield return VXYielders.WaitForSeconds(IDLE_TIME);
        }
        else
        {
            yield return Tween
                .Position(Transform, PositionIn(wanted), _maxMoveSpeed)
                .SpeedBased()
                .Ease(Ease.InOutSine)
                .OnUpdate(OnMovementUpdated);
        }

        if (isStrongEnough)
            Tween
                .Value(1, 0, FADE_TIME, SetForcefieldVisibility)
                .Ease(Ease.Linear)
                .Target(_ForcefieldRenderer)
                .OnComplete(() => ToggleForcefieldRenderer(false));

        OnMovementComplete.Run();
        _tractorBeam.MoveObjectComplete();
    }

    void OnMovementUpdated()
    {
        _Delegates.OnMove?.Invoke(Vector3.Distance(Transform.Position, _lastPosition));
        _lastPosition = Transform.Position;
    }

    void ShowForcefield()
    {
        _ForcefieldRenderer.Transform.LookAt(_tractorBeam.BeamOrigin.Position);
        SetForcefieldColor(_tractorBeam.BeamColor);
        Tween.Kill(_ForcefieldRenderer);
        ToggleForcefieldRenderer(true);
        Tween.Value(0, 1, FADE_TIME, SetForcefieldVisibility).Ease(Ease.Linear).Target(_ForcefieldRenderer);
    }

    void SetForcefieldVisibility(float visibility) => _ForcefieldRenderer.SetInstancedProperty(ShaderProps.VISIBILITY, visibility);

    void SetForcefieldColor(Color color) => _ForcefieldRenderer.SetInstancedProperty(ShaderProps.COLOR, color);

    void ToggleForcefieldRenderer(bool on) => _ForcefieldRenderer.Enabled = on;

    internal sealed class Delegates
    {
        /// <summary>Raised on each step with the metres moved.</summary>
        public FloatEventData? OnMove;
    }
}
