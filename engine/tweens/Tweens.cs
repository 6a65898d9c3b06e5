namespace Engine;

/// <summary>All tweens of the run, in the order of their creation.</summary>
internal sealed class Tweens
{
    readonly List<TweenWork> _running = [];
    readonly Stack<Motion> _motions = [];
    readonly Stack<Sequence> _sequences = [];

    public Motion NewMotion() => Add(_motions.Count > 0 ? _motions.Pop() : new Motion());

    public Sequence NewSequence() => Add(_sequences.Count > 0 ? _sequences.Pop() : new Sequence());

    /// <summary>Moves on all by the time that their clock has made. Those made meanwhile have their first turn the next time.</summary>
    public void Advance(float scaled = 0, float unscaled = 0, float step = 0)
    {
        if (_running.Count == 0)
            return;

        var count = _running.Count;
        for (var i = 0; i < count; i++)
        {
            var work = _running[i];
            var time = work.Clock switch
            {
                TweenClock.Scaled => scaled,
                TweenClock.Unscaled => unscaled,
                _ => step,
            };
            if (time <= 0 || work.IsOver || work.Whole is not null)
                continue;

            if (work.IsLost)
                work.End();
            else
                Advance(work, time);
        }

        Tidy();
    }

    public void Kill(in TweenKey key)
    {
        foreach (var work in _running)
        {
            if (IsMeant(work, key))
                work.Kill();
        }
    }

    public void Complete(in TweenKey key)
    {
        // Whoever hears of it may start new ones.
        var count = _running.Count;
        for (var i = 0; i < count; i++)
        {
            if (IsMeant(_running[i], key))
                Complete(_running[i]);
        }
    }

    public bool IsAny(in TweenKey key)
    {
        foreach (var work in _running)
        {
            if (IsMeant(work, key))
                return true;
        }

        return false;
    }

    public static void Complete(TweenWork work)
    {
        if (work.Loops < 0 || work.IsLost)
            work.Kill();
        else
            Advance(work, float.PositiveInfinity);
    }

    /// <summary>All turns that tweens made after this one have added to a thing.</summary>
    public Quaternion TurnsAfter(TweenWork work, Transform place)
    {
        var turns = Quaternion.Identity;
        for (var i = _running.IndexOf(work.Top) + 1; i < _running.Count; i++)
            turns *= _running[i].TurnOf(place);

        return turns;
    }

    static bool IsMeant(TweenWork work, in TweenKey key) => !work.IsOver && work.Whole is null && work.IsFoundBy(key);

    /// <summary>Goes on by this time, and completes if that was the end.</summary>
    static void Advance(TweenWork work, float time)
    {
        try
        {
            if (!work.Advance(ref time))
                return;

            work.End();
            work.Completed?.Invoke();
        }
        catch (Exception exception)
        {
            work.End();
            Log.Exception(exception, work.Target);
        }
    }

    T Add<T>(T work) where T : TweenWork
    {
        _running.Add(work);
        return work;
    }

    void Tidy()
    {
        // Parts live and end with their sequence.
        _running.RemoveAll(static work => work.Whole is not null);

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

    void Recycle(TweenWork work)
    {
        if (work is Sequence sequence)
        {
            foreach (var part in sequence.Parts)
                Recycle(part);

            sequence.Clear();
            _sequences.Push(sequence);
        }
        else if (work is Motion motion)
        {
            motion.Clear();
            _motions.Push(motion);
        }
    }
}
