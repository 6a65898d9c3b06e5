namespace Engine;

/// <summary>Handle of a started coroutine.</summary>
public sealed class Routine
{
    internal Routine(Component owner, IEnumerator iterator) => (Owner, Iterator) = (owner, iterator);

    public bool IsRunning { get; internal set; } = true;

    internal Component Owner { get; }
    internal IEnumerator Iterator { get; }

    /// <summary>The iterator's own code is running at this moment.</summary>
    internal bool IsAdvancing;

    // State of the current wait. Kept here because Wait objects are shared between routines.
    internal Wait.Kind WaitKind;
    internal double DueTime;
    internal long EarliestTick;
    internal IWaitable? Awaited;
    internal Routine? WaitingFor;
    internal List<Routine>? Waiters;

    /// <summary>
    /// Stops the routine, and runs the finally blocks that it is in. A routine that it is waiting for keeps running; routines that are
    /// waiting for it are stopped too.
    /// </summary>
    public void Stop() => Run.Get<RoutineScheduler>().End(this, isComplete: false);
}

/// <summary>Runs all coroutines, resuming each in the phase of the tick that its wait asks for.</summary>
public sealed class RoutineScheduler
{
    internal enum Phase
    {
        Step,
        Frame,
        EndOfFrame,
    }

    readonly List<Routine>[] _waiting =
    [
        [],
        [],
        [],
    ];
    readonly List<Routine> _resuming = [];

    internal static Routine Start(Component owner, IEnumerator iterator)
    {
        Routine? handle = null;
        return Start(owner, iterator, ref handle);
    }

    /// <param name="handle">Set before the routine's first step, which may ask for it.</param>
    internal static Routine Start(Component owner, IEnumerator iterator, ref Routine? handle)
    {
        var routine = handle = new Routine(owner, iterator);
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
        // Routines that suspend during this pass go into the cleared list and resume in the next pass.
        _resuming.AddRange(waiting);
        waiting.Clear();
        foreach (var routine in _resuming)
        {
            if (!routine.IsRunning)
                continue;

            if (IsReady(routine, time))
                Advance(routine);
            else
                waiting.Add(routine);
        }

        _resuming.Clear();
    }

    internal void End(Routine routine, bool isComplete)
    {
        if (!routine.IsRunning)
            return;

        routine.IsRunning = false;
        if (!routine.IsAdvancing)
            Unwind(routine);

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

    /// <summary>Runs the finally blocks that an ended routine is in.</summary>
    static void Unwind(Routine routine)
    {
        try
        {
            (routine.Iterator as IDisposable)?.Dispose();
        }
        catch (Exception exception)
        {
            Log.Exception(exception, routine.Owner);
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
            // The epsilon absorbs rounding in the summed tick times.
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
                routine.IsAdvancing = true;
                hasMore = routine.Iterator.MoveNext();
            }
            catch (Exception exception)
            {
                Log.Exception(exception, routine.Owner);
                End(routine, isComplete: true);
                return;
            }
            finally
            {
                routine.IsAdvancing = false;
            }

            // The routine may have stopped itself.
            if (!routine.IsRunning)
            {
                Unwind(routine);
                return;
            }

            if (!hasMore)
            {
                End(routine, isComplete: true);
                return;
            }

            if (Suspend(routine, routine.Iterator.Current))
                return;
        }
    }

    /// <summary>Suspends the routine on what it yielded. Returns false if that has already finished.</summary>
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

        // The next physics step or end of frame may still come within this tick.
        if (phase != Phase.Frame)
            routine.EarliestTick = 0;

        _waiting[(int)phase].Add(routine);
        return true;
    }

    static bool SuspendFor(Routine routine, Routine other)
    {
        // Starting the other routine may have stopped this one.
        if (!routine.IsRunning)
            return true;

        if (!other.IsRunning)
            return false;

        routine.WaitingFor = other;
        (other.Waiters ??= []).Add(routine);
        return true;
    }
}
