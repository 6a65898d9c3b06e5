/*
 * Holds the run's timed callbacks in one list, which Add and Cancel reach through the current run
 * and Advance works through. Entries are only marked done while callbacks run and leave the list
 * at the end of Advance, so indexes stay valid when a callback adds or cancels calls.
 */
using System.Runtime.InteropServices;

namespace Engine;

/// <summary>Timers that invoke components' callbacks after a delay in scaled time.</summary>
internal sealed class DelayedCalls
{
    readonly List<Call> _pending = new(64);

    static List<Call> Pending => Run.Get<DelayedCalls>()._pending;

    public static void Add(Component owner, Action callback, float seconds, float interval) =>
        Pending.Add(
            new Call
            {
                Owner = owner,
                Callback = callback,
                DueTime = Run.Get<Time>().PreciseNow + seconds,
                Interval = interval,
            }
        );

    public static void Cancel(Component owner, Action? callback)
    {
        // Call is a struct, so the mark must go through a reference into the list to stick.
        foreach (ref var call in CollectionsMarshal.AsSpan(Pending))
        {
            if (call.Owner == owner && (callback is null || call.Callback == callback))
                call.IsDone = true;
        }
    }

    public void Advance()
    {
        var now = Run.Get<Time>().PreciseNow + 0.0001;
        // Calls that a callback adds lie beyond this count and wait for the next Advance.
        var count = _pending.Count;
        for (var i = 0; i < count; i++)
        {
            var call = _pending[i];
            if (call.IsDone || call.DueTime > now)
                continue;

            // Stored before the callback runs, so that a Cancel from inside it isn't overwritten.
            // Repeats count from the due time: due at 2.0 with interval 0.5 and called at 2.1, the
            // next is due at 2.5.
            _pending[i] = call.Interval > 0 ? call with { DueTime = call.DueTime + call.Interval } : call with { IsDone = true };
            try
            {
                call.Callback();
            }
            catch (Exception exception)
            {
                Log.Exception(exception, call.Owner);
            }
        }

        if (count > 0)
            _pending.RemoveAll(static call => call.IsDone);
    }

    struct Call
    {
        public required Component Owner;
        public required Action Callback;
        public double DueTime;
        public float Interval;
        public bool IsDone;
    }
}
