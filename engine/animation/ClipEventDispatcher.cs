/*
 * Turns a span of clip time into method calls on components, matched by name through reflection.
 * Dispatch splits the span into loops, DispatchLoop picks the events due in each, and the handlers
 * cached for an event are then invoked in component order. ClipEvent.FindReceivers uses the same
 * static Find, so it reports the method that playback would choose.
 */
using System.Reflection;

namespace Engine;

/// <summary>Dispatches animation events to every component on the owner's object that has a method of the event's name.</summary>
internal sealed class ClipEventDispatcher(Component owner)
{
    /// <summary>
    /// ClipEvent is a record, so equal events share one entry, even across clips.
    /// </summary>
    readonly Dictionary<ClipEvent, List<Handler>> _handlers = [];
    int _componentCount;

    /// <summary>
    /// Dispatches all events between two times, given in seconds since the clip started and not wrapped for loops. An event exactly
    /// at <paramref name="from"/> belongs to the previous step, unless <paramref name="includeStart"/> is set.
    /// </summary>
    public void Dispatch(Clip clip, double from, double to, bool includeStart)
    {
        if (clip.EventList.Length == 0)
            return;

        // A zero length must not reach the divisions below. Clamping leaves an empty span once a
        // clip rests at its end, so its last events don't repeat.
        if (!clip.Loops || clip.Length == 0)
        {
            DispatchLoop(clip, Math.Clamp(from, 0, clip.Length), Math.Clamp(to, 0, clip.Length), includeStart);
            return;
        }

        var step = to < from ? -1 : 1;
        var lastLoop = Math.Floor(to / clip.Length);
        // With length 2, going from 1.5 to 4.5 visits loops 0, 1 and 2 with the spans 1.5 to 4.5,
        // -0.5 to 2.5 and -2.5 to 0.5. Multiplying by the step lets the same test end a reverse
        // run.
        for (var loop = Math.Floor(from / clip.Length); (lastLoop - loop) * step >= 0; loop += step)
            DispatchLoop(clip, from - loop * clip.Length, to - loop * clip.Length, includeStart);
    }

    void DispatchLoop(Clip clip, double from, double to, bool includeStart)
    {
        var events = clip.EventList;
        for (var i = 0; i < events.Length; i++)
        {
            // Reverse playback fires the events in reverse order.
            var clipEvent = events[to < from ? events.Length - 1 - i : i];
            // The start is excluded and the end included in both directions, so consecutive steps
            // don't fire a shared boundary twice.
            var isDue = to < from ? clipEvent.Time >= to && clipEvent.Time < from : clipEvent.Time > from && clipEvent.Time <= to;
            if (isDue || (includeStart && clipEvent.Time == from))
                Dispatch(clipEvent);
        }
    }

    void Dispatch(ClipEvent clipEvent)
    {
        if (_componentCount != owner.Object.Components.Count)
        {
            _componentCount = owner.Object.Components.Count;
            _handlers.Clear();
        }

        if (!_handlers.TryGetValue(clipEvent, out var handlers))
            _handlers[clipEvent] = handlers = Find(clipEvent);

        // A handler may dispatch again and clear the cache; this list itself is not changed, so
        // the loop stays valid.
        foreach (var handler in handlers)
            handler.Invoke();
    }

    List<Handler> Find(ClipEvent clipEvent)
    {
        var handlers = new List<Handler>();
        foreach (var component in owner.Object.Components)
        {
            if (Find(component.GetType(), clipEvent, out var argument) is { } method)
                handlers.Add(new Handler(component, MethodInvoker.Create(method), argument));
        }

        // The empty list is cached too, so the warning isn't repeated until the cache is cleared.
        if (handlers.Count == 0)
            Log.Warning($"A clip calls \"{clipEvent.Method}\", but nothing beside its player has that operation", owner);

        return handlers;
    }

    public static MethodInfo? Find(Type componentType, ClipEvent clipEvent, out object? argument)
    {
        argument = null;
        // Private methods count too, and reflection finds those only on the declaring class.
        const BindingFlags DECLARED_METHODS =
            BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly;
        // Going from the derived class towards Component lets the most derived match win.
        for (var type = componentType; type is not null && type != typeof(Component); type = type.BaseType)
        {
            foreach (var method in type.GetMethods(DECLARED_METHODS))
            {
                if (method.Name != clipEvent.Method)
                    continue;

                var parameters = method.GetParameters();
                if (parameters.Length == 0)
                    return method;

                // An overload that can't take the event leaves null here, and the search goes on.
                argument = parameters.Length == 1 ? ArgumentFor(parameters[0].ParameterType, clipEvent) : null;
                if (argument is not null)
                    return method;
            }
        }

        return null;
    }

    /// <summary>
    /// Types must match exactly. A value of 0 is boxed and not null, so it still counts as an
    /// argument.
    /// </summary>
    static object? ArgumentFor(Type type, ClipEvent clipEvent) =>
        type == typeof(int) ? clipEvent.Int
        : type == typeof(float) ? clipEvent.Float
        : type == typeof(string) ? clipEvent.Text
        : type == typeof(ClipEvent) ? clipEvent
        : null;

    sealed class Handler(Component component, MethodInvoker method, object? argument)
    {
        public void Invoke()
        {
            // An earlier handler may have destroyed this component.
            if (component.IsDestroyed)
                return;

            // Catching here lets the remaining handlers and events run.
            try
            {
                // A null argument can only mean a method without parameters, because Find accepts
                // a one-parameter method only with a value.
                var result = argument is null ? method.Invoke(component) : method.Invoke(component, argument);
                if (result is IEnumerator routine)
                    component.StartRoutine(routine);
            }
            catch (Exception exception)
            {
                Log.Exception(exception, component);
            }
        }
    }
}
