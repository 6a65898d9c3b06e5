using System.Runtime.InteropServices;

namespace Engine;

/// <summary>Operations that components want called later, in scaled time.</summary>
internal sealed class DelayedCalls
{
    readonly List<Call> _pending = new(64);

    static List<Call> Pending => Run.Get<DelayedCalls>()._pending;

    public static void Add(Component owner, Action operation, float seconds, float every) =>
        Pending.Add(new Call { Owner = owner, Operation = operation, Due = Run.Get<Time>().PreciseNow + seconds, Every = every });

    public static void Cancel(Component owner, Action? operation)
    {
        foreach (ref var call in CollectionsMarshal.AsSpan(Pending))
        {
            if (call.Owner == owner && (operation is null || call.Operation == operation))
                call.IsOver = true;
        }
    }

    public static bool IsPending(Component owner, Action operation) =>
        Pending.Exists(call => !call.IsOver && call.Owner == owner && call.Operation == operation);

    public void Advance()
    {
        var now = Run.Get<Time>().PreciseNow + 0.0001;
        var count = _pending.Count;
        for (var i = 0; i < count; i++)
        {
            var call = _pending[i];
            if (call.IsOver || call.Due > now)
                continue;

            _pending[i] = call.Every > 0 ? call with { Due = call.Due + call.Every } : call with { IsOver = true };
            try
            {
                call.Operation();
            }
            catch (Exception exception)
            {
                Log.Exception(exception, call.Owner);
            }
        }

        if (count > 0)
            _pending.RemoveAll(static call => call.IsOver);
    }

    struct Call
    {
        public required Component Owner;
        public required Action Operation;
        public double Due;
        public float Every;
        public bool IsOver;
    }
}
