namespace Engine;

/// <summary>A routine under way.</summary>
public sealed class Routine
{
    internal Routine(Component owner, IEnumerator iterator) => (Owner, Iterator) = (owner, iterator);

    public bool IsRunning { get; internal set; } = true;

    internal Component Owner { get; }
    internal IEnumerator Iterator { get; }

    // The wait of the present step. It lives here and not in the wait object, which others may be using too.
    internal Wait.Kind WaitKind;
    internal double DueTime;
    internal long EarliestTick;
    internal IWaitable? Awaited;
    internal Routine? WaitingFor;
    internal List<Routine>? Waiters;

    /// <summary>
    /// Ends the routine where it stands. One that it waits for runs on; one that waits for it never goes on, since the end
    /// it waits for will not come.
    /// </summary>
    public void Stop() => Run.Get<RoutineScheduler>().End(this, isComplete: false);
}

/// <summary>Runs all routines of the run, each at the place in the tick that its wait names.</summary>
public sealed class RoutineScheduler
{
    internal enum Phase { Step, Frame, EndOfFrame }

    readonly List<Routine>[] _waiting = [[], [], []];
    readonly List<Routine> _resuming = [];

    internal static Routine Start(Component owner, IEnumerator iterator)
    {
        var routine = new Routine(owner, iterator);
        if (owner.IsDestroyed || !owner.Object.ActiveInHierarchy)
        {
            Log.Error($"A routine can't start on an inactive object: {iterator.GetType().Name}", owner);
            routine.IsRunning = false;
            return routine;
        }

        (owner.Routines ??= []).Add(routine);
        Run.Get<RoutineScheduler>().Advance(routine);
        return routine;
    }

    internal static void StopAll(Component owner)
    {
        while (owner.Routines is { Count: > 0 } routines)
            routines[^1].Stop();
    }

    internal void Resume(Phase phase)
    {
        var waiting = _waiting[(int)phase];
        if (waiting.Count == 0)
            return;

        var time = Run.Get<Time>();
        // Routines that come to wait during this round join the list behind it and have their turn the next time.
        var first = _resuming.Count;
        _resuming.AddRange(waiting);
        waiting.Clear();
        for (var i = first; i < _resuming.Count; i++)
        {
            var routine = _resuming[i];
            if (!routine.IsRunning)
                continue;

            if (IsReady(routine, time))
                Advance(routine);
            else
                waiting.Add(routine);
        }

        _resuming.RemoveRange(first, _resuming.Count - first);
    }

    internal void End(Routine routine, bool isComplete)
    {
        if (!routine.IsRunning)
            return;

        routine.IsRunning = false;
        routine.Owner.Routines!.Remove(routine);
        routine.WaitingFor?.Waiters?.Remove(routine);
        routine.WaitingFor = null;

        var waiters = routine.Waiters;
        routine.Waiters = null;
        if (waiters is null)
            return;

        foreach (var waiter in waiters)
        {
            waiter.WaitingFor = null;
            if (isComplete)
                Advance(waiter);
            else
                End(waiter, isComplete: false);
        }
    }

    static bool IsReady(Routine routine, Time time)
    {
        if (Time.Tick < routine.EarliestTick)
            return false;

        if (routine.Awaited is { } awaited)
            return awaited.IsOver;

        return routine.WaitKind switch
        {
            // Sums of ticks must not miss their mark by a rounding error.
            Wait.Kind.Seconds => time.PreciseNow + 0.0001 >= routine.DueTime,
            Wait.Kind.RealSeconds => time.PreciseUnscaledNow + 0.0001 >= routine.DueTime,
            _ => true,
        };
    }

    void Advance(Routine routine)
    {
        while (routine.IsRunning)
        {
            bool hasMore;
            try
            {
                hasMore = routine.Iterator.MoveNext();
            }
            catch (Exception exception)
            {
                Log.Exception(exception, routine.Owner);
                End(routine, isComplete: true);
                return;
            }

            // It may have stopped itself within the step.
            if (!routine.IsRunning)
                return;

            if (!hasMore)
            {
                End(routine, isComplete: true);
                return;
            }

            if (Suspend(routine, routine.Iterator.Current))
                return;
        }
    }

    /// <summary>Parks the routine until what it yielded is over. False if that is already the case.</summary>
    bool Suspend(Routine routine, object? yielded)
    {
        routine.Awaited = null;
        routine.WaitKind = Wait.Kind.Frame;
        routine.EarliestTick = Time.Tick + 1;
        switch (yielded)
        {
            case null:
                break;

            case Wait wait:
                var time = Run.Get<Time>();
                routine.WaitKind = wait.WaitKind;
                routine.DueTime = wait.Duration + (wait.WaitKind == Wait.Kind.RealSeconds ? time.PreciseUnscaledNow : time.PreciseNow);
                break;

            case IEnumerator iterator:
                return SuspendFor(routine, Start(routine.Owner, iterator));

            case Routine other:
                return SuspendFor(routine, other);

            case IWaitable awaited:
                if (awaited.IsOver)
                    return false;

                routine.Awaited = awaited;
                break;

            default:
                Log.Warning($"A routine yielded {yielded.GetType().Name}, which can't be waited for; it resumes next frame", routine.Owner);
                break;
        }

        var phase = routine.WaitKind switch
        {
            Wait.Kind.Step => Phase.Step,
            Wait.Kind.EndOfFrame => Phase.EndOfFrame,
            _ => Phase.Frame,
        };

        // Both phases come again within this tick, and then it is their next one.
        if (phase != Phase.Frame)
            routine.EarliestTick = 0;

        _waiting[(int)phase].Add(routine);
        return true;
    }

    static bool SuspendFor(Routine routine, Routine other)
    {
        // The other one's first step may have stopped this one.
        if (!routine.IsRunning)
            return true;

        if (!other.IsRunning)
            return false;

        routine.WaitingFor = other;
        (other.Waiters ??= []).Add(routine);
        return true;
    }
}
