namespace Engine;

/// <summary>Brings components through the steps of their life, in the order that the registries of the game rely on.</summary>
internal sealed class Life
{
    static readonly Comparison<Component> _byOrder = static (a, b) =>
        a.Kind.Order != b.Kind.Order ? a.Kind.Order.CompareTo(b.Kind.Order) : a.Id.CompareTo(b.Id);

    // Pools switch objects on and off all the time, and one switch may lead to another: so lists are lent, not made.
    readonly Stack<List<Component>> _lists = [];

    /// <summary>The first breath of a scene, of a copy of a template or of a single new component.</summary>
    public static void Begin(List<Component> newborn, Action? afterSelection = null)
    {
        newborn.Sort(_byOrder);
        // An object that switches itself off in its creation still gets its other components created.
        var awake = newborn.FindAll(static component => component.Object.ActiveInHierarchy);

        var next = 0;
        for (; next < awake.Count && awake[next].Kind.Order < Order.REGISTRATION; next++)
            Create(awake[next]);

        afterSelection?.Invoke();

        foreach (var component in newborn)
            Register(component);

        for (; next < awake.Count; next++)
            Create(awake[next]);

        foreach (var component in awake)
            Refresh(component);
    }

    /// <summary>Brings the component's on-or-off in line with its own switch and its object's.</summary>
    public static void Refresh(Component component)
    {
        if (component.IsDestroyed)
            return;

        var shouldBeOn = component.IsActive && component.Has(Component.Stage.Created);
        if (shouldBeOn == component.IsOn || (shouldBeOn && component.IsDoomed))
            return;

        if (shouldBeOn)
            Enable(component);
        else
            Disable(component);
    }

    /// <summary>After a change of activity somewhere above: what wakes for the first time is created, then all are switched.</summary>
    public static void RefreshHierarchy(SceneObject top)
    {
        if (top.IsUnborn)
            return;

        var life = Run.Get<Life>();
        var components = life._lists.Count > 0 ? life._lists.Pop() : [];
        top.Collect(components, includeInactive: true);
        components.Sort(_byOrder);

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
            Refresh(component);

        foreach (var component in components)
        {
            if (!component.Object.ActiveInHierarchy)
                Routines.StopAll(component);
        }

        components.Clear();
        life._lists.Push(components);
    }

    public static void End(Component component)
    {
        if (component.IsDestroyed)
            return;

        if (component.IsOn)
            Disable(component);

        Routines.StopAll(component);
        if (component.Has(Component.Stage.Registered) || component.Has(Component.Stage.Created))
            Guard(component, static c => c.OnDestroy());

        DelayedCalls.Cancel(component, null);
        component.IsDestroyed = true;
    }

    static void Register(Component component)
    {
        if (component.Has(Component.Stage.Registered) || component.IsDoomed)
            return;

        component.Reached |= Component.Stage.Registered;
        Guard(component, static c => c.OnRegister());
    }

    static void Create(Component component)
    {
        if (component.Has(Component.Stage.Created) || component.IsDoomed)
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
