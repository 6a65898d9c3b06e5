namespace Engine;

/// <summary>Runs components' lifecycle hooks, in the order that the game's registries rely on.</summary>
internal sealed class Lifecycle
{
    // Object pools toggle activation constantly, and one toggle can trigger another, so the lists are pooled.
    readonly Stack<List<Component>> _listPool = [];

    /// <summary>Registers, creates and enables the components of a new scene or template copy, or one added component.</summary>
    public static void Initialize(List<Component> components, Action? afterSelection = null)
    {
        components.Sort(ComponentTypeInfo.BY_ORDER);
        // Snapshot first: an object that deactivates itself in OnCreate still gets its other components created.
        var active = components.FindAll(static component => component.Object.ActiveInHierarchy);

        var next = 0;
        for (; next < active.Count && active[next].TypeInfo.Order < Order.REGISTRATION; next++)
            Create(active[next]);

        afterSelection?.Invoke();

        foreach (var component in components)
            Register(component);

        for (; next < active.Count; next++)
            Create(active[next]);

        foreach (var component in active)
            UpdateEnabled(component);
    }

    /// <summary>Calls OnEnable or OnDisable if the component's enabled flag or its object's activation has changed.</summary>
    public static void UpdateEnabled(Component component)
    {
        if (component.IsDestroyed)
            return;

        var shouldBeEnabled = component.IsActive && component.HasFlag(Component.LifecycleFlags.Created);
        if (shouldBeEnabled == component.IsHookEnabled || (shouldBeEnabled && component.IsPendingDestroy))
            return;

        if (shouldBeEnabled)
            Enable(component);
        else
            Disable(component);
    }

    /// <summary>
    /// Applies a change of activation to a subtree: creates components active for the first time, then enables or disables all.
    /// </summary>
    public static void UpdateHierarchy(SceneObject root)
    {
        if (root.IsBeingBuilt)
            return;

        var lifecycle = Run.Get<Lifecycle>();
        var components = lifecycle._listPool.Count > 0 ? lifecycle._listPool.Pop() : [];
        root.CollectInChildren(components, includeInactive: true);
        components.Sort(ComponentTypeInfo.BY_ORDER);

        foreach (var component in components)
        {
            if (component.Object.ActiveInHierarchy)
                Register(component);
        }

        foreach (var component in components)
        {
            if (component.Object.ActiveInHierarchy)
                Create(component);
        }

        foreach (var component in components)
            UpdateEnabled(component);

        foreach (var component in components)
        {
            if (!component.Object.ActiveInHierarchy)
                RoutineScheduler.StopAll(component);
        }

        components.Clear();
        lifecycle._listPool.Push(components);
    }

    public static void Destroy(Component component)
    {
        if (component.IsDestroyed)
            return;

        if (component.IsHookEnabled)
            Disable(component);

        RoutineScheduler.StopAll(component);
        if (component.HasFlag(Component.LifecycleFlags.Registered) || component.HasFlag(Component.LifecycleFlags.Created))
            InvokeGuarded(component, static c => c.OnDestroy());

        DelayedCalls.Cancel(component, null);
        component.IsDestroyed = true;
    }

    static void Register(Component component)
    {
        if (component.HasFlag(Component.LifecycleFlags.Registered) || component.IsPendingDestroy)
            return;

        component.Flags |= Component.LifecycleFlags.Registered;
        InvokeGuarded(component, static c => c.OnRegister());
    }

    static void Create(Component component)
    {
        if (component.HasFlag(Component.LifecycleFlags.Created) || component.IsPendingDestroy)
            return;

        component.Flags |= Component.LifecycleFlags.Created;
        InvokeGuarded(component, static c => c.OnCreate());
    }

    static void Enable(Component component)
    {
        component.Flags |= Component.LifecycleFlags.Enabled;
        Run.Get<HookScheduler>().Add(component);
        InvokeGuarded(component, static c => c.OnEnable());
    }

    static void Disable(Component component)
    {
        component.Flags &= ~Component.LifecycleFlags.Enabled;
        Run.Get<HookScheduler>().Remove(component);
        InvokeGuarded(component, static c => c.StopHearing());
        InvokeGuarded(component, static c => c.OnDisable());
    }

    static void InvokeGuarded(Component component, Action<Component> hook)
    {
        try
        {
            hook(component);
        }
        catch (Exception exception)
        {
            Log.Exception(exception, component);
        }
    }
}
