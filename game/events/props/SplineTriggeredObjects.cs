/// <summary>Carries its transform along a spline: forward to the end, in reverse to the start.</summary>
internal sealed class SplineFollowerTriggeredObject : TriggeredObjectBase, IContentCheck
{
    /// <summary>The id of the spline's object, if <see cref="_Spline"/> is not set.</summary>
    internal VXInstanceIDData? _SplineIDData;

    internal Spline? _Spline;
    internal MoveTweenSettings _forwardSettings = new(),
        _reverseSettings = new();

    /// <summary>Reports <see cref="CurrentAlpha"/> whenever it is set.</summary>
    public VXCallback<float> OnMovementUpdated { get; } = new();

    /// <summary>The position on the spline, from 0 to 1.</summary>
    public float CurrentAlpha { get; private set; }

    /// <summary>Without one the prop plays as usual, but stays where it is.</summary>
    public Spline? Spline => _Spline ??= VXInstanceIDManager.GetComponentOnObject<Spline>(_SplineIDData);

    public void UpdateMovementForward(float alpha) => MoveTo(alpha, _forwardSettings, direction: 1);

    public void UpdateMovementReverse(float alpha) => MoveTo(alpha, _reverseSettings, direction: -1);

    public IEnumerable<string> FindContentProblems() => Spline is null ? ["has no spline"] : [];

    protected override IEnumerator PlayForwardRoutine() =>
        Travel(1, _forwardSettings, static (prop, alpha) => prop.UpdateMovementForward(alpha));

    protected override IEnumerator PlayReverseRoutine() =>
        Travel(0, _reverseSettings, static (prop, alpha) => prop.UpdateMovementReverse(alpha));

    protected override void GoToForwardState() => UpdateMovementForward(1);

    protected override void GoToReverseState() => UpdateMovementReverse(0);

    IEnumerator Travel(float end, MoveTweenSettings settings, Action<SplineFollowerTriggeredObject, float> move)
    {
        yield return Tween
            .Of(this, static prop => prop.CurrentAlpha, move, end, settings.MoveTime)
            .Ease(settings.EaseType)
            .Delay(settings.Delay)
            .SpeedBased(settings.MoveTimeIsSpeed);
    }

    void MoveTo(float alpha, MoveTweenSettings settings, int direction)
    {
        CurrentAlpha = alpha;
        OnMovementUpdated.Run(alpha);
        if (Spline is not { } spline)
            return;

        Transform.Position = spline.GetPoint(alpha);
        if (!settings.LookAlongPath)
            return;

        // At the end of the spline there is nothing ahead to look at.
        var lookAhead = direction * settings.LookAheadAmount;
        var ahead = spline.GetPoint(alpha + lookAhead) - Transform.Position;
        Transform.Rotation = Rotations.Look(
            ahead.LengthSquared() > 1e-7f ? ahead : MathF.CopySign(1, lookAhead) * spline.GetTangent(alpha)
        );
    }

    internal sealed class MoveTweenSettings
    {
        /// <summary>Seconds after the start notification.</summary>
        internal float _delay;

        internal Ease _easeType = Ease.InOutQuad;

        /// <summary>Seconds, or the fraction of the spline a second if <see cref="_moveTimeIsSpeed"/> is set.</summary>
        internal float _moveTime = 1;

        internal bool _moveTimeIsSpeed,
            _lookAlongPath;

        /// <summary>A fraction of the spline. Negative faces backwards.</summary>
        internal float _lookAheadAmount = 0.01f;

        public float Delay => _delay;
        public Ease EaseType => _easeType;
        public float MoveTime => _moveTime;
        public bool MoveTimeIsSpeed => _moveTimeIsSpeed;
        public bool LookAlongPath => _lookAlongPath;
        public float LookAheadAmount => _lookAheadAmount;
    }
}

/// <summary>Plays props forward each time a spline camera passes a point of its path.</summary>
internal sealed class SplineCameraTriggeredObjectController : Component
{
    internal required SplineCamera _SplineCamera;
    internal required TriggeredObjectBase[] _TriggeredObjects;

    /// <summary>A fraction of the spline.</summary>
    internal float _splineAlphaToTrigger;

    bool _triggered;

    protected override void OnEnable() => Hear(_SplineCamera.OnMovementUpdated, OnCameraMoved);

    void OnCameraMoved(float alpha)
    {
        var wasPast = _triggered;
        _triggered = alpha > _splineAlphaToTrigger;
        if (!_triggered || wasPast)
            return;

        foreach (var prop in _TriggeredObjects)
            prop.PlayForward();
    }
}
