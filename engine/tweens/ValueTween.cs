namespace Engine;

/// <summary>A tween of a single value.</summary>
internal sealed class ValueTween : TweenState
{
    public TweenInterpolator Interpolator = null!;

    /// <summary>The value's owner, which is passed to the getter and setter.</summary>
    public object Subject = null!;
    public Delegate? Getter,
        Setter;

    public Vector4 From,
        To;

    /// <summary>Extra data for the interpolator.</summary>
    public Vector4 Parameters;

    /// <summary>Seconds, or units per second if the tween is speed-based.</summary>
    public float DurationOrSpeed;
    public bool IsSpeedBased;

    public Ease Ease;
    public float Overshoot;
    public Curve? Curve;
    public LoopKind LoopKind;

    /// <summary>Start and end values of the current loop, and the value written last.</summary>
    public Vector4 Start,
        Goal,
        LastValue;

    Vector4 _initialValue;
    float _elapsed,
        _duration;
    int _loop;

    public override bool IsTargetDestroyed =>
        base.IsTargetDestroyed || Subject is Entity { IsDestroyed: true } or Delegate { Target: Entity { IsDestroyed: true } };

    public override Quaternion AddedRotation(Transform transform) =>
        Subject == transform && Tween.IsAdditiveRotation(this) ? Rotations.FromRotationVector(LastValue.AsVector3()) : Quaternion.Identity;

    public override void Reset()
    {
        base.Reset();
        Interpolator = null!;
        Subject = null!;
        Getter = Setter = null;
        Curve = null;
        IsSpeedBased = false;
        Ease = Ease.Unset;
        Overshoot = 0;
        LoopKind = LoopKind.Restart;
        Parameters = LastValue = default;
    }

    public override void OnKilled() => Interpolator.OnKilled(this);

    protected override void Begin()
    {
        Start = _initialValue = Interpolator.Read(this);
        Goal = To;
        _elapsed = 0;
        _loop = 0;
        _duration = IsSpeedBased ? TimeAtSpeed(Interpolator.Distance(this)) : DurationOrSpeed;
    }

    protected override bool Play(ref float time)
    {
        _elapsed += time;
        while (_elapsed + TOLERANCE >= _duration)
        {
            // An endless tween with zero duration, or advanced by infinite time, would loop for ever.
            var isLast = Loops < 0 ? _duration < TOLERANCE || float.IsInfinity(time) : _loop + 1 >= Loops;
            if (isLast)
            {
                Apply(1);
                LoopEnded?.Invoke();
                time = Math.Max(0, _elapsed - _duration);
                return true;
            }

            _elapsed -= _duration;
            _loop++;
            if (LoopKind == LoopKind.Incremental)
                Interpolator.IncrementLoop(this);

            LoopEnded?.Invoke();
            if (IsOver)
                return false;
        }

        Apply(Math.Max(0, _elapsed) / _duration);
        return false;
    }

    protected override void Restore() => Interpolator.Write(this, _initialValue);

    void Apply(float time)
    {
        if (LoopKind == LoopKind.Yoyo && _loop % 2 == 1)
            time = 1 - time;

        var progress = Curve?.Evaluate(time) ?? Ease.Evaluate(time, Overshoot);
        Interpolator.Write(this, Interpolator.Interpolate(this, progress));
        Updated?.Invoke();
    }

    // At zero speed the tween would never finish, and a routine may be waiting for it.
    float TimeAtSpeed(float distance) => DurationOrSpeed > 0 ? distance / DurationOrSpeed : 0;
}
