namespace Engine;

/// <summary>A node of the scene graph: a name, a transform and components.</summary>
public sealed class SceneObject : Entity
{
    public const string UNTAGGED = "Untagged";
    public const string MAIN_CAMERA = "MainCamera";

    readonly List<Component> _components = [];
    BuildScope? _buildScope;
    bool _activeSelf = true;
    int _layer;

    public SceneObject(string name, Transform? parent = null)
    {
        Name = name;
        Transform = new Transform(this);
        _buildScope = BuildScope.Current;
        _buildScope?.Objects.Add(this);

        if (parent is null)
            Scenes.Active.AddRoot(this);
        else
            Transform.SetParent(parent, keepWorldPose: false);
    }

    public string Name { get; set; }
    public string Tag { get; set; } = UNTAGGED;
    public Transform Transform { get; }

    /// <summary>Marks an object that never moves, so that rendering and physics may prepare it once.</summary>
    public bool IsStatic { get; set; }

    /// <summary>The scene of the object's root.</summary>
    public Scene Scene => Transform.Root.Object.RootScene!;

    /// <summary>0 to 31, see <see cref="Layers"/>. A change applies at once to contacts and queries.</summary>
    public int Layer
    {
        get => _layer;
        set
        {
            _layer = value is >= 0 and < Layers.COUNT
                ? value
                : throw new ArgumentOutOfRangeException(nameof(value), value, "A layer lies between 0 and 31");
            Transform.NotifyListeners();
        }
    }

    /// <summary>The object's own active flag. Setting it runs OnEnable or OnDisable on the whole subtree at once.</summary>
    public bool ActiveSelf
    {
        get => _activeSelf;
        set
        {
            if (_activeSelf == value || IsDestroyed)
                return;

            _activeSelf = value;
            if (Transform.Parent is not { Object.ActiveInHierarchy: false })
                Lifecycle.UpdateHierarchy(this);
        }
    }

    public bool ActiveInHierarchy => _activeSelf && !IsDestroyed && Transform.Parent is not { Object.ActiveInHierarchy: false };

    public IReadOnlyList<Component> Components => _components;

    /// <summary>Set on root objects only.</summary>
    internal Scene? RootScene { get; set; }

    /// <summary>Marked for destruction at the end of the tick, itself or through a parent.</summary>
    internal bool IsPendingDestroy => IsMarkedForDestroy || Transform.Parent is { Object.IsPendingDestroy: true };

    internal bool IsMarkedForDestroy { get; private set; }

    /// <summary>True until the object's build scope finishes; none of its components' hooks has run yet.</summary>
    internal bool IsBeingBuilt => _buildScope is not null;

    /// <summary>Adds a component. On a fully built, active object its hooks up to OnEnable run before this returns.</summary>
    public T Add<T>(T component)
        where T : Component
    {
        if (IsDestroyed)
            throw new InvalidOperationException($"{Name} is destroyed and takes no {typeof(T).Name}");

        component.AttachTo(this);
        _components.Add(component);
        if (!IsBeingBuilt)
            Lifecycle.Initialize([component]);

        return component;
    }

    /// <summary>The first component of this class or interface, or null.</summary>
    public T? Get<T>()
        where T : class
    {
        foreach (var component in _components)
        {
            if (component is T found && !component.IsDestroyed)
                return found;
        }

        return null;
    }

    public void GetAll<T>(List<T> into)
        where T : class
    {
        foreach (var component in _components)
        {
            if (component is T found && !component.IsDestroyed)
                into.Add(found);
        }
    }

    /// <summary>The first matching component on this object or its descendants, depth first.</summary>
    public T? GetInChildren<T>(bool includeInactive = false)
        where T : class
    {
        if (!includeInactive && !ActiveInHierarchy)
            return null;

        if (Get<T>() is { } own)
            return own;

        foreach (var child in Transform.ChildList)
        {
            if (child.Object.GetInChildren<T>(includeInactive) is { } found)
                return found;
        }

        return null;
    }

    /// <summary>The nearest matching component on this object or its ancestors.</summary>
    public T? GetInParents<T>()
        where T : class
    {
        for (var ancestor = Transform; ancestor is not null; ancestor = ancestor.Parent)
        {
            if (ancestor.Object.Get<T>() is { } found)
                return found;
        }

        return null;
    }

    /// <summary>Appends the matching components on this object and its descendants, in hierarchy order.</summary>
    public void CollectInChildren<T>(List<T> into, bool includeInactive = false)
        where T : class
    {
        if (!includeInactive && !ActiveInHierarchy)
            return;

        GetAll(into);
        foreach (var child in Transform.ChildList)
            child.Object.CollectInChildren(into, includeInactive);
    }

    public List<T> GetAllInChildren<T>(bool includeInactive = false)
        where T : class
    {
        var found = new List<T>();
        CollectInChildren(found, includeInactive);
        return found;
    }

    /// <summary>The first descendant with this name, or null.</summary>
    public SceneObject? Find(string name)
    {
        foreach (var child in Transform.ChildList)
        {
            if (child.Object.Name == name)
                return child.Object;

            if (child.Object.Find(name) is { } found)
                return found;
        }

        return null;
    }

    /// <summary>
    /// Finds a required node of a placed model. If it is missing, this is logged and an orange placeholder box is returned,
    /// so that the scene still builds.
    /// </summary>
    public SceneObject Part(string name) => Find(name) ?? Placeholders.ForPart(this, name);

    /// <summary>Destroys the object and its descendants at the end of the tick; until then they keep running.</summary>
    public void Destroy()
    {
        if (IsMarkedForDestroy || IsDestroyed)
            return;

        IsMarkedForDestroy = true;
        Run.Get<Scenes>().MarkForDestroy(this);
    }

    /// <summary>Moves the object and its descendants to the persistent scene, which survives scene loads.</summary>
    public void MakePersistent() => MoveToScene(Scenes.Persistent);

    /// <summary>Makes the object a root of the scene, to be destroyed when that is unloaded.</summary>
    public void MoveToScene(Scene scene)
    {
        Transform.SetParent(null);
        scene.AddRoot(this);
    }

    internal void FinishBuild() => _buildScope = null;

    internal void RemoveComponent(Component component) => _components.Remove(component);

    public override string ToString() => Name;
}
