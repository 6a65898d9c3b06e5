namespace Engine;

/// <summary>What a tween counts its time by.</summary>
internal enum TweenClock { Scaled, Unscaled, Steps }

/// <summary>What tweens are looked for by: a target or id, a number, both, or nothing, which finds all.</summary>
internal readonly record struct TweenKey(object? TargetOrId, int? IntId = null);

/// <summary>
/// What works behind a <see cref="Tween"/>. It is used again and again: the generation tells a tween whether this is still
/// the work that it was made for.
/// </summary>
internal abstract class TweenState
{
    // Sums of ticks must not miss their mark by a rounding error.
    protected const float TOLERANCE = 0.0001f;

    public float Delay;

    /// <summary>How often it plays; below zero without end.</summary>
    public int Loops = 1;

    public TweenClock Clock;

    // What it is found by
    public object? Target, ObjectId;
    public int? IntId;

    public Action? Started, Updated, LoopEnded, Completed;

    /// <summary>The sequence that it is a part of, which then advances it.</summary>
    public TweenSequence? Parent;

    bool _hasBegun;
    float _delayElapsed;

    public int Generation { get; private set; }

    public bool IsOver { get; private set; }

    /// <summary>Whether what it moves, or what it is meant for, is destroyed.</summary>
    public virtual bool IsTargetDestroyed => Target is Entity { IsDestroyed: true };

    /// <summary>Itself, or the outermost sequence that it is a part of.</summary>
    public TweenState Root => Parent?.Root ?? this;

    public virtual bool Matches(in TweenKey key) =>
        (key.TargetOrId is null || Equals(Target, key.TargetOrId) || Equals(ObjectId, key.TargetOrId)) && (key.IntId is null || key.IntId == IntId);

    /// <summary>The turn that it has added to a thing so far.</summary>
    public abstract Quaternion AddedRotation(Transform transform);

    /// <summary>Goes on by this time. True when that brought it to its end; what it didn't need is then left in the time.</summary>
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

        // Whoever is called on the way may have ended it.
        return !IsOver && Play(ref time) && !IsOver;
    }

    /// <summary>From now on the tweens that point here are over.</summary>
    public virtual void End()
    {
        if (IsOver)
            return;

        IsOver = true;
        Generation++;
    }

    /// <summary>Ends it where it stands.</summary>
    public void Kill()
    {
        if (IsOver)
            return;

        End();
        if (!IsTargetDestroyed)
            OnKilled();
    }

    /// <summary>Puts things back to how they stood before, to play it once more.</summary>
    public void Rewind()
    {
        if (_hasBegun)
            Restore();

        _hasBegun = false;
        _delayElapsed = 0;
    }

    /// <summary>Makes it ready for its next use.</summary>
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

    /// <summary>Called when it is killed: a shake must not leave things crooked.</summary>
    public abstract void OnKilled();
}
