using System.Reflection;

namespace Engine;

/// <summary>Makes the calls of clips: each goes to every component beside the player that has an operation of that name.</summary>
internal sealed class ClipCalls(Component player)
{
    readonly Dictionary<ClipEvent, List<Call>> _calls = [];
    int _components;

    /// <summary>
    /// Makes all calls between two moments of a clip, given in seconds since it began, over all its rounds. The first moment
    /// itself was the last one of the time before, unless the clip begins there.
    /// </summary>
    public void Make(Clip clip, double from, double to, bool begins)
    {
        if (clip.EventList.Length == 0)
            return;

        if (!clip.Loops || clip.Length == 0)
        {
            MakeRound(clip, Math.Clamp(from, 0, clip.Length), Math.Clamp(to, 0, clip.Length), begins);
            return;
        }

        var step = to < from ? -1 : 1;
        var lastRound = Math.Floor(to / clip.Length);
        for (var round = Math.Floor(from / clip.Length); (lastRound - round) * step >= 0; round += step)
            MakeRound(clip, from - round * clip.Length, to - round * clip.Length, begins);
    }

    void MakeRound(Clip clip, double from, double to, bool begins)
    {
        var events = clip.EventList;
        for (var i = 0; i < events.Length; i++)
        {
            // Played backwards, a clip makes its calls in the other order.
            var call = events[to < from ? events.Length - 1 - i : i];
            var isDue = to < from ? call.Time >= to && call.Time < from : call.Time > from && call.Time <= to;
            if (isDue || (begins && call.Time == from))
                Make(call);
        }
    }

    void Make(ClipEvent due)
    {
        if (_components != player.Object.Components.Count)
        {
            _components = player.Object.Components.Count;
            _calls.Clear();
        }

        if (!_calls.TryGetValue(due, out var calls))
            _calls[due] = calls = Find(due);

        foreach (var call in calls)
            call.Make();
    }

    List<Call> Find(ClipEvent due)
    {
        var calls = new List<Call>();
        foreach (var component in player.Object.Components)
        {
            if (Find(component.GetType(), due, out var argument) is { } operation)
                calls.Add(new Call(component, MethodInvoker.Create(operation), argument));
        }

        if (calls.Count == 0)
            Log.Warning($"A clip calls \"{due.Operation}\", but nothing beside its player has that operation", player);

        return calls;
    }

    static MethodInfo? Find(Type kind, ClipEvent due, out object? argument)
    {
        argument = null;
        // Private operations count too, and those are only found on the class that declares them.
        const BindingFlags OWN = BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly;
        for (var type = kind; type is not null && type != typeof(Component); type = type.BaseType)
        {
            foreach (var operation in type.GetMethods(OWN))
            {
                if (operation.Name != due.Operation)
                    continue;

                var takes = operation.GetParameters();
                if (takes.Length == 0)
                    return operation;

                argument = takes.Length == 1 ? ArgumentFor(takes[0].ParameterType, due) : null;
                if (argument is not null)
                    return operation;
            }
        }

        return null;
    }

    static object? ArgumentFor(Type type, ClipEvent due) =>
        type == typeof(int) ? due.Int
        : type == typeof(float) ? due.Float
        : type == typeof(string) ? due.Text
        : type == typeof(ClipEvent) ? due
        : null;

    sealed class Call(Component component, MethodInvoker operation, object? argument)
    {
        public void Make()
        {
            if (component.IsDestroyed)
                return;

            try
            {
                var result = argument is null ? operation.Invoke(component) : operation.Invoke(component, argument);
                if (result is IEnumerator steps)
                    component.StartRoutine(steps);
            }
            catch (Exception exception)
            {
                Log.Exception(exception, component);
            }
        }
    }
}
