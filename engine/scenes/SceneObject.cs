namespace Engine;

/// <summary>A thing in a scene: a name, a place, and the components that make it what it is.</summary>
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
            Scenes.ForNewObjects.AddRoot(this);
        else
            Transform.SetParent(parent, keepWorldPose: false);
    }

    public string Name { get; set; }
    public string Tag { get; set; } = UNTAGGED;
    public Transform Transform { get; }

    /// <summary>Marks what never moves, so that drawing and physics may prepare it once.</summary>
    public bool IsStatic { get; set; }

    /// <summary>The scene that the object belongs to: that of its topmost parent.</summary>
    public Scene Scene => Transform.Root.Object.RootScene!;

    /// <summary>0 to 31, see <see cref="Layers"/>. Counts at once for contacts and queries.</summary>
    public int Layer
    {
        get => _layer;
        set
        {
            _layer = value is >= 0 and < Layers.COUNT ? value : throw new ArgumentOutOfRangeException(nameof(value), value, "A layer lies between 0 and 31");
            Transform.NotifyListeners();
        }
    }

    /// <summary>The object's own switch. Enable and disable steps of everything below run inside the set.</summary>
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

    /// <summary>Set on topmost objects only.</summary>
    internal Scene? RootScene { get; set; }

    /// <summary>Marked for destruction at the end of the tick, itself or through a parent.</summary>
    internal bool IsPendingDestroy => IsMarkedForDestroy || Transform.Parent is { Object.IsPendingDestroy: true };

    internal bool IsMarkedForDestroy { get; private set; }

    /// <summary>Still being put together: no step of its components has run.</summary>
    internal bool IsBeingBuilt => _buildScope is not null;

    /// <summary>Puts a component on the object. On a finished, active object its first steps run before this returns.</summary>
    public T Add<T>(T component) where T : Component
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
    public T? Get<T>() where T : class
    {
        foreach (var component in _components)
        {
            if (component is T found && !component.IsDestroyed)
                return found;
        }

        return null;
    }

    public void GetAll<T>(List<T> into) where T : class
    {
        foreach (var component in _components)
        {
            if (component is T found && !component.IsDestroyed)
                into.Add(found);
        }
    }

    /// <summary>The first one on this object or below it: itself first, then depth first.</summary>
    public T? GetInChildren<T>(bool includeInactive = false) where T : class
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

    /// <summary>The nearest one on this object or above it.</summary>
    public T? GetInParents<T>() where T : class
    {
        for (var ancestor = Transform; ancestor is not null; ancestor = ancestor.Parent)
        {
            if (ancestor.Object.Get<T>() is { } found)
                return found;
        }

        return null;
    }

    /// <summary>Gathers those on this object and below it, in the order of the hierarchy.</summary>
    public void CollectInChildren<T>(List<T> into, bool includeInactive = false) where T : class
    {
        if (!includeInactive && !ActiveInHierarchy)
            return;

        GetAll(into);
        foreach (var child in Transform.ChildList)
            child.Object.CollectInChildren(into, includeInactive);
    }

    public List<T> GetAllInChildren<T>(bool includeInactive = false) where T : class
    {
        var found = new List<T>();
        CollectInChildren(found, includeInactive);
        return found;
    }

    /// <summary>The first object below this one with the name, at any depth.</summary>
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
    /// The same for a part that a placed model has to have. If the model is missing or has changed, the log says so and an orange
    /// box stands in: whoever builds the scene can go on.
    /// </summary>
    public SceneObject Part(string name) => Find(name) ?? StandIns.ForPart(this, name);

    /// <summary>Ends the object and all below it when the tick is over; until then it lives on.</summary>
    public void Destroy()
    {
        if (IsMarkedForDestroy || IsDestroyed)
            return;

        IsMarkedForDestroy = true;
        Run.Get<Scenes>().MarkForDestroy(this);
    }

    /// <summary>Lets the object, and all below it, outlive the scenes.</summary>
    public void MakePersistent() => MoveToScene(Scenes.Persistent);

    /// <summary>Makes it one of the topmost objects of a scene. It goes when that one goes.</summary>
    public void MoveToScene(Scene scene)
    {
        Transform.SetParent(null);
        scene.AddRoot(this);
    }

    internal void FinishBuild() => _buildScope = null;

    internal void RemoveComponent(Component component) => _components.Remove(component);

    public override string ToString() => Name;
}
