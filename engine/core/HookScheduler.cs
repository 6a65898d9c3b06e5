/*
 * Keeps, for each repeated hook, the components to call. Add queues a component that hasn't
 * started; RunStartHooks then marks it started, puts it into the lists that its TypeInfo asks for
 * and calls OnStart. Remove only notes that something left: a HookList drops its disabled
 * components when its next CallAll begins, and skips them until then. The lists therefore keep
 * their size while a pass walks them.
 */
namespace Engine;

/// <summary>Lists the enabled components that override each per-tick hook, so that dispatch needs no lookups.</summary>
internal sealed class HookScheduler
{
    readonly List<Component> _pendingStart = [];
    readonly List<Component> _starting = [];

    public HookList<TickCall> TickHooks { get; } = new();
    public HookList<StepCall> StepHooks { get; } = new();
    public HookList<AnimateCall> AnimateHooks { get; } = new();
    public HookList<LateCall> LateHooks { get; } = new();

    public void Add(Component component)
    {
        if (component.HasFlag(Component.LifecycleFlags.Started))
            AddToLists(component);
        else
            _pendingStart.Add(component);
    }

    /// <summary>
    /// Passes on no component, so it relies on IsHookEnabled being false when the next pass begins.
    /// The start queue needs no change, because RunStartHooks skips disabled components itself.
    /// </summary>
    public void Remove(Component component)
    {
        if (component.TypeInfo.HasTick)
            TickHooks.MarkRemoval();
        if (component.TypeInfo.HasStep)
            StepHooks.MarkRemoval();
        if (component.TypeInfo.HasAnimate)
            AnimateHooks.MarkRemoval();
        if (component.TypeInfo.HasLate)
            LateHooks.MarkRemoval();
    }

    /// <summary>Calls <see cref="Component.OnStart"/> on the components first enabled since the last tick.</summary>
    public void RunStartHooks()
    {
        // A hook may ask for more to be started, which then waits for the next tick.
        if (_pendingStart.Count == 0 || _starting.Count > 0)
            return;

        _starting.AddRange(_pendingStart);
        _pendingStart.Clear();
        foreach (var component in _starting)
        {
            // An earlier OnStart may have disabled this one, and a component enabled twice before
            // its start is queued twice. One skipped as disabled remains unstarted, so a later Add
            // queues it again.
            if (!component.IsHookEnabled || component.IsPendingDestroy || component.HasFlag(Component.LifecycleFlags.Started))
                continue;

            component.Flags |= Component.LifecycleFlags.Started;
            // Listed before OnStart, so a component whose OnStart throws still gets its repeated
            // hooks.
            AddToLists(component);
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

    void AddToLists(Component component)
    {
        if (component.TypeInfo.HasTick)
            TickHooks.Add(component);
        if (component.TypeInfo.HasStep)
            StepHooks.Add(component);
        if (component.TypeInfo.HasAnimate)
            AnimateHooks.Add(component);
        if (component.TypeInfo.HasLate)
            LateHooks.Add(component);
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

/// <summary>
/// Implemented by empty structs used as type arguments: the runtime compiles HookList separately
/// for each, so a call needs no delegate and no boxing.
/// </summary>
internal interface IHookCall
{
    void Call(Component component);
}

/// <summary>The components that override one hook, by execution order, then id. Additions during a pass take effect in the next.</summary>
internal sealed class HookList<TCall>
    where TCall : struct, IHookCall
{
    const int INITIAL_CAPACITY = 1024;

    readonly List<Component> _components = new(INITIAL_CAPACITY);
    /// <summary>
    /// Covers _components and _added together, so that a component disabled and enabled again
    /// between passes isn't listed twice.
    /// </summary>
    readonly HashSet<Component> _contained = new(INITIAL_CAPACITY);
    readonly List<Component> _added = [];
    readonly Predicate<Component> _removeIfDisabled;
    bool _hasRemovals;

    /// <summary>
    /// Also takes the component out of the set; otherwise a later Add would be ignored.
    /// </summary>
    public HookList() => _removeIfDisabled = component => !component.IsHookEnabled && _contained.Remove(component);

    public void Add(Component component)
    {
        if (_contained.Add(component))
            _added.Add(component);
    }

    public void MarkRemoval() => _hasRemovals = true;

    public void CallAll()
    {
        ApplyPendingChanges();
        // The span requires that the list keeps its size, which is why Add writes to _added
        // instead.
        var components = System.Runtime.InteropServices.CollectionsMarshal.AsSpan(_components);
        var next = 0;
        // Re-enters the inner loop after an exception, so one try serves many components. If index
        // 2 of 5 throws, it is logged, next becomes 3, and 3 and 4 still run.
        while (next < components.Length)
        {
            try
            {
                for (; next < components.Length; next++)
                {
                    if (components[next].IsHookEnabled)
                        default(TCall).Call(components[next]);
                }
            }
            catch (Exception exception)
            {
                Log.Exception(exception, components[next]);
                next++;
            }
        }
    }

    void ApplyPendingChanges()
    {
        if (_hasRemovals)
        {
            _hasRemovals = false;
            _components.RemoveAll(_removeIfDisabled);
            _added.RemoveAll(_removeIfDisabled);
        }

        if (_added.Count == 0)
            return;

        _components.AddRange(_added);
        _added.Clear();
        _components.Sort(ComponentTypeInfo.BY_ORDER);
    }
}
