/*
 * Sends each enabled component to its first-frame step and then to the lists of the repeated hooks
 * it fills. Add queues newcomers, RunFirstFrames starts them and enlists them by their Kind, and
 * Call on a HookList runs one round. Drop leaves only a note, which the list acts on in Tidy at
 * the start of its next round, before it merges and sorts what was added.
 */
namespace Engine;

/// <summary>Who wants which of the repeated hooks. Nothing is looked up while they run.</summary>
internal sealed class Hooks
{
    readonly List<Component> _newcomers = [];
    readonly List<Component> _starting = [];

    public HookList<TickCall> Ticks { get; } = new();
    public HookList<StepCall> Steps { get; } = new();
    public HookList<AnimateCall> Animates { get; } = new();
    public HookList<LateCall> Lates { get; } = new();

    public void Add(Component component)
    {
        // A component that has already started skips the queue, so switching it on again brings no
        // second OnStart.
        if (component.Has(Component.Stage.Started))
            Enlist(component);
        else
            _newcomers.Add(component);
    }

    public void Drop(Component component)
    {
        if (component.Kind.Ticks)
            Ticks.NoteDrop();
        if (component.Kind.Steps)
            Steps.NoteDrop();
        if (component.Kind.Animates)
            Animates.NoteDrop();
        if (component.Kind.Lates)
            Lates.NoteDrop();
    }

    /// <summary>The first-frame step of all that were enabled since the last tick.</summary>
    public void RunFirstFrames()
    {
        if (_newcomers.Count == 0)
            return;

        _starting.AddRange(_newcomers);
        // Emptied before the loop, so that whatever an OnStart switches on is queued for the next
        // call instead of being cleared away unseen.
        _newcomers.Clear();
        foreach (var component in _starting)
        {
            if (!component.IsOn || component.IsDoomed || component.Has(Component.Stage.Started))
                continue;

            // Set before OnStart runs, so a second entry for the same component in this batch is
            // skipped, even if the first one threw.
            component.Reached |= Component.Stage.Started;
            Enlist(component);
            try
            {
                component.OnStart();
            }
            catch (Exception exception)
            {
                Log.Exception(exception, component);
            }
        }

        _starting.Clear();
    }

    void Enlist(Component component)
    {
        if (component.Kind.Ticks)
            Ticks.Add(component);
        if (component.Kind.Steps)
            Steps.Add(component);
        if (component.Kind.Animates)
            Animates.Add(component);
        if (component.Kind.Lates)
            Lates.Add(component);
    }

    public readonly struct TickCall : IHookCall
    {
        public void Call(Component component) => component.OnTick();
    }

    public readonly struct StepCall : IHookCall
    {
        public void Call(Component component) => component.OnStep();
    }

    public readonly struct AnimateCall : IHookCall
    {
        public void Call(Component component) => component.OnAnimate();
    }

    public readonly struct LateCall : IHookCall
    {
        public void Call(Component component) => component.OnLate();
    }
}

internal interface IHookCall
{
    void Call(Component component);
}

/// <summary>The components that fill one hook, sorted by order and age. Changes during a round count from the next one.</summary>
internal sealed class HookList<TCall> where TCall : struct, IHookCall
{
    const int ROOM = 1024;

    readonly List<Component> _members = new(ROOM);
    readonly HashSet<Component> _known = new(ROOM);
    readonly List<Component> _added = [];
    readonly Predicate<Component> _forgetIfOff;
    bool _hasDrops;

    /// <summary>
    /// Tests and forgets in one step, so a component leaves the set and the list together. Kept in
    /// a field so that Tidy creates no delegate.
    /// </summary>
    public HookList() => _forgetIfOff = component => !component.IsOn && _known.Remove(component);

    public void Add(Component component)
    {
        if (_known.Add(component))
            _added.Add(component);
    }

    /// <summary>
    /// Which component left isn't recorded; Tidy finds it by its IsOn being false.
    /// </summary>
    public void NoteDrop() => _hasDrops = true;

    public void Call()
    {
        Tidy();
        var members = System.Runtime.InteropServices.CollectionsMarshal.AsSpan(_members);
        var next = 0;
        while (next < members.Length)
        {
            try
            {
                for (; next < members.Length; next++)
                {
                    // Something called earlier in this round may have switched this one off; it
                    // stays in the list until Tidy.
                    if (members[next].IsOn)
                        default(TCall).Call(members[next]);
                }
            }
            catch (Exception exception)
            {
                Log.Exception(exception, members[next]);
                // Steps past the component that threw; without this the outer loop would call it
                // again forever.
                next++;
            }
        }
    }

    void Tidy()
    {
        if (_hasDrops)
        {
            _hasDrops = false;
            _members.RemoveAll(_forgetIfOff);
            // A component can be added and switched off before any round has merged it.
            _added.RemoveAll(_forgetIfOff);
        }

        if (_added.Count == 0)
            return;

        _members.AddRange(_added);
        _added.Clear();
        // List.Sort isn't stable, so equal orders need the unique Id to settle them: order -4000
        // with id 9 comes first, then order 0 with id 3, then order 0 with id 7. Removals keep the
        // order, so only additions lead here.
        _members.Sort(static (a, b) => a.Kind.Order != b.Kind.Order ? a.Kind.Order.CompareTo(b.Kind.Order) : a.Id.CompareTo(b.Id));
    }
}
