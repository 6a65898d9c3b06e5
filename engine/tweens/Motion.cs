namespace Engine;

/// <summary>A value on its way from one end to the other.</summary>
internal sealed class Motion : TweenWork
{
    public TweenKind Kind = null!;

    /// <summary>What the value belongs to, and how it is read and written there.</summary>
    public object Subject = null!;
    public Delegate? Reader, Writer;

    public Vector4 From, To;

    /// <summary>What the kind needs besides.</summary>
    public Vector4 Settings;

    /// <summary>Seconds, or units a second.</summary>
    public float Length;
    public bool IsSpeed;

    public Ease Ease;
    public float Overshoot;
    public Curve? Curve;
    public LoopKind LoopKind;

    /// <summary>Both ends of the present loop, and the value written last.</summary>
    public Vector4 Start, Goal, Shown;

    Vector4 _origin;
    float _at, _duration;
    int _loop;

    public override bool IsLost =>
        base.IsLost || Subject is Entity { IsDestroyed: true } or Delegate { Target: Entity { IsDestroyed: true } };

    public override Quaternion TurnOf(Transform place) =>
        Subject == place && Tween.IsTurn(this) ? Rotations.Turn(Shown.AsVector3()) : Quaternion.Identity;

    public override void Clear()
    {
        base.Clear();
        Kind = null!;
        Subject = null!;
        Reader = Writer = null;
        Curve = null;
        IsSpeed = false;
        Ease = Ease.Unset;
        Overshoot = 0;
        LoopKind = LoopKind.Restart;
        Settings = Shown = default;
    }

    public override void TakeBack() => Kind.TakeBack(this);

    protected override void Begin()
    {
        Start = _origin = Kind.Read(this);
        Goal = To;
        _at = 0;
        _loop = 0;
        _duration = IsSpeed ? TimeAtSpeed(Kind.Distance(this)) : Length;
    }

    protected override bool Play(ref float time)
    {
        _at += time;
        while (_at + TOLERANCE >= _duration)
        {
            // What takes no time, or is sent to its end, would go round for ever.
            var isLast = Loops < 0 ? _duration < TOLERANCE || float.IsInfinity(time) : _loop + 1 >= Loops;
            if (isLast)
            {
                Show(1);
                LoopEnded?.Invoke();
                time = Math.Max(0, _at - _duration);
                return true;
            }

            _at -= _duration;
            _loop++;
            if (LoopKind == LoopKind.Incremental)
                Kind.Continue(this);

            LoopEnded?.Invoke();
            if (IsOver)
                return false;
        }

        Show(Math.Max(0, _at) / _duration);
        return false;
    }

    protected override void Restore() => Kind.Write(this, _origin);

    void Show(float time)
    {
        if (LoopKind == LoopKind.Yoyo && _loop % 2 == 1)
            time = 1 - time;

        var way = Curve?.At(time) ?? Ease.At(time, Overshoot);
        Kind.Write(this, Kind.Blend(this, way));
        Updated?.Invoke();
    }

    // At no speed it would never arrive, and somebody may be waiting for it.
    float TimeAtSpeed(float distance) => Length > 0 ? distance / Length : 0;
}
