/*
 * Keeps running tweens in one list in creation order and advances them by one of three clock
 * deltas. A pass visits only the tweens present at its start, then compacts the list and returns
 * finished ones to their pools. Kill and Complete look tweens up by key in the same list; what
 * they finish stays listed as over until the end of a pass removes it.
 */
namespace Engine;

/// <summary>Updates and pools the run's tweens, in creation order.</summary>
internal sealed class TweenManager
{
    readonly List<TweenState> _running = [];
    readonly Stack<ValueTween> _valueTweenPool = [];
    readonly Stack<TweenSequence> _sequencePool = [];

    /// <summary>
    /// Recycling has reset a pooled tween but not its Generation, so handles to its earlier use
    /// stay invalid.
    /// </summary>
    public ValueTween NewValueTween() => Add(_valueTweenPool.Count > 0 ? _valueTweenPool.Pop() : new ValueTween());

    public TweenSequence NewSequence() => Add(_sequencePool.Count > 0 ? _sequencePool.Pop() : new TweenSequence());

    /// <summary>Advances each tween by its clock's delta. Tweens created during the pass start in the next one.</summary>
    public void Advance(float scaled = 0, float unscaled = 0, float step = 0)
    {
        if (_running.Count == 0)
            return;

        var count = _running.Count;
        for (var i = 0; i < count; i++)
        {
            var tween = _running[i];
            var time = tween.Clock switch
            {
                TweenClock.Scaled => scaled,
                TweenClock.Unscaled => unscaled,
                _ => step,
            };
            if (time <= 0 || tween.IsOver || tween.Parent is not null)
                continue;

            if (tween.IsTargetDestroyed)
                tween.End();
            else
                Advance(tween, time);
        }

        RemoveFinished();
    }

    public void Kill(in TweenKey key)
    {
        foreach (var tween in _running)
        {
            if (IsMatch(tween, key))
                tween.Kill();
        }
    }

    public void Complete(in TweenKey key)
    {
        // Callbacks may start new tweens.
        var count = _running.Count;
        for (var i = 0; i < count; i++)
        {
            if (!IsMatch(_running[i], key))
                continue;

            // Infinite time carries a finite tween through its delay and remaining loops to its
            // end. An endless one has no end to reach, so it is killed where it stands.
            if (_running[i].Loops < 0 || _running[i].IsTargetDestroyed)
                _running[i].Kill();
            else
                Advance(_running[i], float.PositiveInfinity);
        }
    }

    public bool IsAny(in TweenKey key)
    {
        foreach (var tween in _running)
        {
            if (IsMatch(tween, key))
                return true;
        }

        return false;
    }

    /// <summary>The combined rotation that tweens created after this one have added to the transform.</summary>
    public Quaternion RotationsAddedAfter(TweenState tween, Transform transform)
    {
        var rotation = Quaternion.Identity;
        for (var i = _running.IndexOf(tween.Root) + 1; i < _running.Count; i++)
            rotation *= _running[i].AddedRotation(transform);

        return rotation;
    }

    /// <summary>
    /// A sequence answers for its children, so a key that fits one child acts on the whole
    /// sequence.
    /// </summary>
    static bool IsMatch(TweenState tween, in TweenKey key) => !tween.IsOver && tween.Parent is null && tween.Matches(key);

    /// <summary>Advances one tween, and completes it if it reaches its end.</summary>
    static void Advance(TweenState tween, float time)
    {
        try
        {
            if (!tween.Advance(ref time))
                return;

            // End comes first, so that a Completed callback already finds the tween over.
            tween.End();
            tween.Completed?.Invoke();
        }
        catch (Exception exception)
        {
            // A tween that throws is ended, so that later passes skip and recycle it.
            tween.End();
            Log.Exception(exception, tween.Target);
        }
    }

    T Add<T>(T tween)
        where T : TweenState
    {
        _running.Add(tween);
        return tween;
    }

    /// <summary>
    /// Drops children before recycling, since Reset clears Parent and a child still listed would
    /// pass for a free tween. Survivors then move forward in order: with A and C over in A, B, C,
    /// D, B goes to 0, D to 1, and the last two slots are cut.
    /// </summary>
    void RemoveFinished()
    {
        // A sequence's children are advanced and recycled by the sequence.
        _running.RemoveAll(static tween => tween.Parent is not null);

        var kept = 0;
        for (var i = 0; i < _running.Count; i++)
        {
            if (_running[i].IsOver)
                Recycle(_running[i]);
            else
                _running[kept++] = _running[i];
        }

        _running.RemoveRange(kept, _running.Count - kept);
    }

    void Recycle(TweenState tween)
    {
        if (tween is TweenSequence sequence)
        {
            // Children go first, because Reset empties the list that holds them.
            foreach (var child in sequence.Children)
                Recycle(child);

            sequence.Reset();
            _sequencePool.Push(sequence);
        }
        else if (tween is ValueTween valueTween)
        {
            valueTween.Reset();
            _valueTweenPool.Push(valueTween);
        }
    }
}
