namespace Engine;

/// <summary>The clock that drives a tween.</summary>
internal enum TweenClock
{
    Scaled,
    Unscaled,
    Steps,
}

/// <summary>Filter for tween lookups: a target or id object, an integer id, or both. The default matches all.</summary>
internal readonly record struct TweenKey(object? TargetOrId, int? IntId = null);

/// <summary>
/// The pooled state behind a <see cref="Tween"/> handle. The generation counter invalidates old handles when the state
/// is reused.
/// </summary>
internal abstract class TweenState
{
    // Absorbs rounding in the summed tick times.
    protected const float TOLERANCE = 0.0001f;

    public float Delay;

    /// <summary>Loop count; negative is infinite.</summary>
    public int Loops = 1;

    public TweenClock Clock;

    // Lookup keys
    public object? Target,
        ObjectId;
    public int? IntId;

    public Action? Started,
        Updated,
        LoopEnded,
        Completed;

    /// <summary>The sequence that contains and advances this tween, if any.</summary>
    public TweenSequence? Parent;

    bool _hasBegun;
    float _delayElapsed;

    public int Generation { get; private set; }

    public bool IsOver { get; private set; }

    /// <summary>Whether the target or the animated object is destroyed.</summary>
    public virtual bool IsTargetDestroyed => Target is Entity { IsDestroyed: true };

    /// <summary>The outermost sequence that contains this tween, or the tween itself.</summary>
    public TweenState Root => Parent?.Root ?? this;

    public virtual bool Matches(in TweenKey key) =>
        (key.TargetOrId is null || Equals(Target, key.TargetOrId) || Equals(ObjectId, key.TargetOrId))
        && (key.IntId is null || key.IntId == IntId);

    /// <summary>The rotation that this tween has added to the transform so far.</summary>
    public abstract Quaternion AddedRotation(Transform transform);

    /// <summary>Advances the tween. Returns true if it finished, and then leaves the unused time in the argument.</summary>
    public bool Advance(ref float time)
    {
        if (!_hasBegun)
        {
            _delayElapsed += time;
            if (_delayElapsed + TOLERANCE < Delay)
                return false;

            time = Math.Max(0, _delayElapsed - Delay);
            _hasBegun = true;
            Begin();
            Started?.Invoke();
        }

        // A callback may have killed the tween.
        return !IsOver && Play(ref time) && !IsOver;
    }

    /// <summary>Marks the tween as finished and invalidates its handles.</summary>
    public virtual void End()
    {
        if (IsOver)
            return;

        IsOver = true;
        Generation++;
    }

    /// <summary>Stops the tween without completing it.</summary>
    public void Kill()
    {
        if (IsOver)
            return;

        End();
        if (!IsTargetDestroyed)
            OnKilled();
    }

    /// <summary>Restores the initial value, so that the tween can play again.</summary>
    public void Rewind()
    {
        if (_hasBegun)
            Restore();

        _hasBegun = false;
        _delayElapsed = 0;
    }

    /// <summary>Resets the state for reuse from the pool.</summary>
    public virtual void Reset()
    {
        Delay = _delayElapsed = 0;
        Loops = 1;
        Clock = TweenClock.Scaled;
        Target = ObjectId = null;
        IntId = null;
        Started = Updated = LoopEnded = Completed = null;
        Parent = null;
        _hasBegun = IsOver = false;
    }

    protected abstract void Begin();

    /// <summary>As <see cref="Advance"/>, once the delay is over.</summary>
    protected abstract bool Play(ref float time);

    protected abstract void Restore();

    /// <summary>Lets a killed punch or shake remove its offset.</summary>
    public abstract void OnKilled();
}
