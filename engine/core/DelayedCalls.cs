namespace Engine;

/// <summary>Operations that components want called later, in scaled time.</summary>
internal sealed class DelayedCalls
{
    readonly List<Call> _pending = [];

    static List<Call> Pending => Run.Get<DelayedCalls>()._pending;

    public static void Add(Component owner, Action operation, float seconds, float every) =>
        Pending.Add(new Call { Owner = owner, Operation = operation, Due = Run.Get<Time>().PreciseNow + seconds, Every = every });

    public static void Cancel(Component owner, Action? operation)
    {
        foreach (var call in Pending)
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

            if (call.Every > 0)
                call.Due += call.Every;
            else
                call.IsOver = true;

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

    sealed class Call
    {
        public required Component Owner;
        public required Action Operation;
        public double Due;
        public float Every;
        public bool IsOver;
    }
}
