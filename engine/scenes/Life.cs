namespace Engine;

/// <summary>Brings components through the steps of their life, in the order that the registries of the game rely on.</summary>
static class Life
{
    static readonly Comparison<Component> _byOrder = static (a, b) =>
        a.Kind.Order != b.Kind.Order ? a.Kind.Order.CompareTo(b.Kind.Order) : a.Id.CompareTo(b.Id);

    /// <summary>The first breath of a scene, or of a copy of a template.</summary>
    public static void Begin(List<Component> newborn, Action? afterSelection = null)
    {
        newborn.Sort(_byOrder);
        // An object that switches itself off in its creation still gets its other components created.
        var awake = newborn.Where(component => component.Object.ActiveInHierarchy).ToList();
        var firstAfterRegistration = awake.FindIndex(component => component.Kind.Order >= Order.REGISTRATION);
        if (firstAfterRegistration < 0)
            firstAfterRegistration = awake.Count;

        for (var i = 0; i < firstAfterRegistration; i++)
            Create(awake[i]);

        afterSelection?.Invoke();

        foreach (var component in newborn)
            Register(component);

        for (var i = firstAfterRegistration; i < awake.Count; i++)
            Create(awake[i]);

        foreach (var component in awake)
            Refresh(component);
    }

    /// <summary>Brings the component's on-or-off in line with its own switch and its object's.</summary>
    public static void Refresh(Component component)
    {
        if (component.IsDestroyed)
            return;

        var shouldBeOn = component.IsActive && component.Reached.HasFlag(Component.Stage.Created);
        if (shouldBeOn == component.IsOn || (shouldBeOn && component.IsDoomed))
            return;

        if (shouldBeOn)
            Enable(component);
        else
            Disable(component);
    }

    /// <summary>After a change of activity somewhere above: children first come to life, then all are switched.</summary>
    public static void RefreshHierarchy(SceneObject top)
    {
        if (top.IsUnborn)
            return;

        var components = new List<Component>();
        top.Collect(components, includeInactive: true);
        components.Sort(_byOrder);

        if (top.ActiveInHierarchy)
        {
            var sleeping = components.Where(component => component.Object.ActiveInHierarchy && !component.Reached.HasFlag(Component.Stage.Created)).ToList();
            foreach (var component in sleeping)
                Register(component);
            foreach (var component in sleeping)
                Create(component);
        }

        foreach (var component in components)
            Refresh(component);

        foreach (var component in components)
        {
            if (!component.Object.ActiveInHierarchy)
                Routines.StopAll(component);
        }
    }

    public static void End(Component component)
    {
        if (component.IsDestroyed)
            return;

        if (component.IsOn)
            Disable(component);

        Routines.StopAll(component);
        if ((component.Reached & (Component.Stage.Registered | Component.Stage.Created)) != 0)
            Guard(component, static c => c.OnDestroy());

        DelayedCalls.Cancel(component, null);
        component.IsDestroyed = true;
    }

    static void Register(Component component)
    {
        if (component.Reached.HasFlag(Component.Stage.Registered) || component.IsDoomed)
            return;

        component.Reached |= Component.Stage.Registered;
        Guard(component, static c => c.OnRegister());
    }

    static void Create(Component component)
    {
        if (component.Reached.HasFlag(Component.Stage.Created) || component.IsDoomed)
            return;

        component.Reached |= Component.Stage.Created;
        Guard(component, static c => c.OnCreate());
    }

    static void Enable(Component component)
    {
        component.Reached |= Component.Stage.On;
        Run.Get<Hooks>().Add(component);
        Guard(component, static c => c.OnEnable());
    }

    static void Disable(Component component)
    {
        component.Reached &= ~Component.Stage.On;
        Run.Get<Hooks>().Drop(component);
        Guard(component, static c => c.OnDisable());
    }

    static void Guard(Component component, Action<Component> hook)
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
