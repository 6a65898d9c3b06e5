/// <summary>
/// A prop that moves its own transform from the authored pose (progress 0) to a forward pose (progress 1), by a tween or a spring.
/// </summary>
internal abstract class MoverTriggeredObject : TriggeredObjectBase
{
    const float SPRING_TOLERANCE = 0.0001f;

    internal Type _Type = Type.Tween;
    internal required MovementData _Movement;

    /// <summary>Each tweened play moves one whole step further, also beyond 0 and 1. A restore still snaps to 0 or 1.</summary>
    internal bool _movementIsAdditive;

    internal MoveTweenSettings _ForwardMoveSettings = new(),
        _ReverseMoveSettings = new();
    internal float _springDampingRatio = 0.5f,
        _springFrequency = 10;

    HarmonicMotion.DampenedSpringMotionParams _springParams;
    float _movementProgress,
        _springVelocity;
    bool _hasStartPose;

    public new enum Type
    {
        Tween = 0,
        Spring = 1,
    }

    /// <summary>Reports the progress whenever it is set.</summary>
    public VXCallback<float> OnMovementUpdated { get; } = new();

    public MovementData Movement => _Movement;

    public override TriggeredObjectBase PlayForward(float delay = -1) =>
        _movementIsAdditive && !_playingForward ? Play(forward: true, delay) : base.PlayForward(delay);

    public override TriggeredObjectBase PlayReverse(float delay = -1) =>
        _movementIsAdditive && !_playingReverse ? Play(forward: false, delay) : base.PlayReverse(delay);

    public void UpdateMovement(float lerpVal)
    {
        // A saved game is also applied to props that have never been active.
        CaptureStartPoseOnce();
        _movementProgress = lerpVal;
        OnMovementUpdated.Run(lerpVal);
        ApplyMovement(lerpVal);
    }

    protected override void OnCreate()
    {
        base.OnCreate();
        if (_Type == Type.Spring)
            _springParams = HarmonicMotion.CalcDampedSpringMotionParams(_springDampingRatio, _springFrequency);

        CaptureStartPoseOnce();
    }

    /// <summary>Called once, before the first movement.</summary>
    protected abstract void CaptureStartPose();

    /// <summary>Poses the transform. Springs, eases and additive movers go beyond 0 and 1.</summary>
    protected abstract void ApplyMovement(float lerpVal);

    protected override IEnumerator PlayForwardRoutine() => Move(_ForwardMoveSettings, end: 1, nextStep: MathF.Floor(_movementProgress) + 1);

    protected override IEnumerator PlayReverseRoutine() =>
        Move(_ReverseMoveSettings, end: 0, nextStep: MathF.Ceiling(_movementProgress) - 1);

    protected override void GoToForwardState() => RestAt(1);

    protected override void GoToReverseState() => RestAt(0);

    void RestAt(float progress)
    {
        _springVelocity = 0;
        UpdateMovement(progress);
    }

    void CaptureStartPoseOnce()
    {
        if (_hasStartPose)
            return;

        _hasStartPose = true;
        CaptureStartPose();
    }

    IEnumerator Move(MoveTweenSettings settings, float end, float nextStep)
    {
        if (settings.TriggerSound != "")
            VXAudioManager.PlaySound3DFollowTransform(settings.TriggerSound, Transform);

        if (_Type == Type.Tween)
        {
            yield return Tween
                .Of(
                    this,
                    static mover => mover._movementProgress,
                    static (mover, progress) => mover.UpdateMovement(progress),
                    _movementIsAdditive ? nextStep : end,
                    settings.MoveTime
                )
                .Ease(settings.EaseType)
                .Loops(settings.IsLooping ? settings.LoopCount : 1, settings.LoopType)
                .Delay(settings.Delay)
                .SpeedBased(settings.MoveTimeIsSpeed);
            yield break;
        }

        do
        {
            var progress = _movementProgress;
            HarmonicMotion.Calculate(ref progress, ref _springVelocity, end, _springParams);
            UpdateMovement(progress);
            yield return null;
        } while (MathF.Abs(_movementProgress - end) > SPRING_TOLERANCE);
    }

    /// <summary>How one direction moves. A spring uses only the sound.</summary>
    internal sealed class MoveTweenSettings
    {
        /// <summary>Seconds after the start notification.</summary>
        internal float _delay;

        internal Ease _easeType = Ease.InOutQuad;

        /// <summary>Seconds, or progress a second if <see cref="_moveTimeIsSpeed"/> is set.</summary>
        internal float _moveTime = 0.5f;

        internal bool _moveTimeIsSpeed,
            _looping;

        /// <summary>0 or less loops until the play is cancelled.</summary>
        internal int _loopCount;

        internal LoopKind _loopType;

        [SoundName]
        internal string _triggerSound = "";

        public float Delay => _delay;
        public Ease EaseType => _easeType;
        public float MoveTime => _moveTime;
        public bool MoveTimeIsSpeed => _moveTimeIsSpeed;
        public bool IsLooping => _looping;
        public int LoopCount => _loopCount > 0 ? _loopCount : Tween.INFINITE;
        public LoopKind LoopType => _loopType;
        public string TriggerSound => _triggerSound;
    }
}

/// <summary>Turns about the movement's axis by its upper limit, in degrees. The lower limit is not used.</summary>
internal sealed class RotatorTriggeredObject : MoverTriggeredObject
{
    Quaternion _startRot;

    protected override void CaptureStartPose() => _startRot = Transform.LocalRotation;

    protected override void ApplyMovement(float lerpVal) =>
        Transform.LocalRotation = _startRot * Rotations.AxisAngle(_Movement.GetLocalAxis(), _Movement.Limits.Max * lerpVal);
}

/// <summary>Slides along the movement's axis, as the object is turned, by the distance between its limits.</summary>
internal sealed class SliderTriggeredObject : MoverTriggeredObject
{
    Vector3 _localStartPos,
        _localTravel;

    protected override void CaptureStartPose() =>
        (_localStartPos, _localTravel) = (
            Transform.LocalPosition,
            Vector3.Transform(_Movement.GetLocalAxis(), Transform.LocalRotation) * _Movement.Limits.Distance
        );

    protected override void ApplyMovement(float lerpVal) => Transform.LocalPosition = _localStartPos + _localTravel * lerpVal;
}

/// <summary>Scales to <see cref="_forwardScale"/> times the movement's upper limit.</summary>
internal sealed class ScalerTriggeredObject : MoverTriggeredObject
{
    /// <summary>The forward scale is relative to the reverse scale.</summary>
    internal bool _movementIsPercentOfStartingScale;

    internal Vector3 _forwardScale = Vector3.One;

    /// <summary>The reverse pose has the authored scale, not <see cref="_reverseScale"/>.</summary>
    internal bool _reverseScaleIsStartingScale = true;

    internal Vector3 _reverseScale = Vector3.One;

    Vector3 _localStartScale,
        _localEndScale;

    protected override void CaptureStartPose()
    {
        _localStartScale = _reverseScaleIsStartingScale ? Transform.LocalScale : _reverseScale;
        _localEndScale = _Movement.Limits.Max * _forwardScale * (_movementIsPercentOfStartingScale ? _localStartScale : Vector3.One);
    }

    protected override void ApplyMovement(float lerpVal) => Transform.LocalScale = Vector3.Lerp(_localStartScale, _localEndScale, lerpVal);
}
