namespace Engine;

/// <summary>A routine under way.</summary>
public sealed class Routine
{
    internal Routine(Component owner, IEnumerator steps) => (Owner, Steps) = (owner, steps);

    public bool IsRunning { get; internal set; } = true;

    internal Component Owner { get; }
    internal IEnumerator Steps { get; }

    // The wait of the present step. It lives here and not in the wait object, which others may be using too.
    internal Wait.Kind Until;
    internal double Due;
    internal long NotBefore;
    internal IWaitable? Awaited;
    internal Routine? WaitingFor;
    internal List<Routine>? Waiters;

    /// <summary>
    /// Ends the routine where it stands. One that it waits for runs on; one that waits for it never goes on, since the end
    /// it waits for will not come.
    /// </summary>
    public void Stop() => Run.Get<Routines>().End(this, isComplete: false);
}

/// <summary>Runs all routines of the run, each at the place in the tick that its wait names.</summary>
public sealed class Routines
{
    internal enum Phase { Step, Frame, EndOfFrame }

    readonly List<Routine>[] _waiting = [[], [], []];
    readonly List<Routine> _round = [];

    internal static Routine Start(Component owner, IEnumerator steps)
    {
        var routine = new Routine(owner, steps);
        if (owner.IsDestroyed || !owner.Object.ActiveInHierarchy)
        {
            Log.Error($"A routine can't start on an inactive object: {steps.GetType().Name}", owner);
            routine.IsRunning = false;
            return routine;
        }

        (owner.Routines ??= []).Add(routine);
        Run.Get<Routines>().Advance(routine);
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
        var first = _round.Count;
        _round.AddRange(waiting);
        waiting.Clear();
        for (var i = first; i < _round.Count; i++)
        {
            var routine = _round[i];
            if (!routine.IsRunning)
                continue;

            if (IsReady(routine, time))
                Advance(routine);
            else
                waiting.Add(routine);
        }

        _round.RemoveRange(first, _round.Count - first);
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
        if (Time.Tick < routine.NotBefore)
            return false;

        if (routine.Awaited is { } awaited)
            return awaited.IsOver;

        return routine.Until switch
        {
            // Sums of ticks must not miss their mark by a rounding error.
            Wait.Kind.Seconds => time.PreciseNow + 0.0001 >= routine.Due,
            Wait.Kind.RealSeconds => time.PreciseUnscaledNow + 0.0001 >= routine.Due,
            _ => true,
        };
    }

    void Advance(Routine routine)
    {
        while (routine.IsRunning)
        {
            bool goesOn;
            try
            {
                goesOn = routine.Steps.MoveNext();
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

            if (!goesOn)
            {
                End(routine, isComplete: true);
                return;
            }

            if (Suspend(routine, routine.Steps.Current))
                return;
        }
    }

    /// <summary>Parks the routine until what it yielded is over. False if that is already the case.</summary>
    bool Suspend(Routine routine, object? yielded)
    {
        routine.Awaited = null;
        routine.Until = Wait.Kind.Frame;
        routine.NotBefore = Time.Tick + 1;
        switch (yielded)
        {
            case null:
                break;

            case Wait wait:
                var time = Run.Get<Time>();
                routine.Until = wait.Until;
                routine.Due = wait.Length + (wait.Until == Wait.Kind.RealSeconds ? time.PreciseUnscaledNow : time.PreciseNow);
                break;

            case IEnumerator steps:
                return SuspendFor(routine, Start(routine.Owner, steps));

            case Routine other:
                return SuspendFor(routine, other);

            case IWaitable awaited:
                if (awaited.IsOver)
                    return false;

                routine.Awaited = awaited;
                break;

            default:
                Log.Warning($"A routine yielded {yielded.GetType().Name}, which nobody can wait for; it goes on with the next frame", routine.Owner);
                break;
        }

        var phase = routine.Until switch
        {
            Wait.Kind.Step => Phase.Step,
            Wait.Kind.EndOfFrame => Phase.EndOfFrame,
            _ => Phase.Frame,
        };

        // Both phases come again within this tick, and then it is their next one.
        if (phase != Phase.Frame)
            routine.NotBefore = 0;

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
