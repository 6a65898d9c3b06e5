namespace Engine;

/// <summary>
/// Object pool for copies of templates, keyed by template name. Spawned objects belong to the scene and are destroyed with it.
/// </summary>
public sealed class PoolManager : Component
{
    readonly Dictionary<string, Stack<SceneObject>> _free = [];
    readonly List<ParticleSystem> _effects = [];

    public IReadOnlyList<Template> Templates { get; set; } = [];

    /// <summary>The most recently created pool manager.</summary>
    public static PoolManager? Instance => Run.Get<State>().Instance.Live();

    public bool CanSpawn(string name) => FindTemplate(name) is not null;

    /// <summary>Reuses or creates a copy; its hooks up to OnEnable have run on return. Null if there is no such template.</summary>
    /// <param name="name">The template's name.</param>
    /// <param name="parent">The copy's parent, or null for a root of the active scene.</param>
    public SceneObject? Spawn(string name, Vector3 position, Quaternion rotation, Transform? parent = null)
    {
        if (FindTemplate(name) is { } template)
            return Spawn(template, position, rotation, parent);

        Log.Error($"Can't spawn \"{name}\": there is no such template", Object);
        return null;
    }

    /// <summary>
    /// Reuses or creates a copy of any template, also one that isn't in <see cref="Templates"/>. Copies are shared by name.
    /// </summary>
    public SceneObject Spawn(Template template, Vector3 position, Quaternion rotation, Transform? parent = null)
    {
        if (TakeFree(template.Name) is { } reused)
        {
            if (parent is null)
                reused.MoveToScene(Scenes.Active);
            else
                reused.Transform.SetParent(parent, keepWorldPose: false);

            var pooled = reused.Get<Pooled>()!;
            pooled.IsSpawned = true;
            reused.Transform.LocalScale = pooled.Scale;
            reused.Transform.SetPose(position, rotation);
            reused.Transform.MarkTeleport();
            reused.ActiveSelf = true;
            TrackEffect(reused);
            return reused;
        }

        var copy = template.Instantiate(position, rotation, parent);
        copy.Add(new Pooled(template.Name) { Scale = copy.Transform.LocalScale });
        TrackEffect(copy);
        return copy;
    }

    /// <summary>Returns an object to the pool, or destroys it if it didn't come from one.</summary>
    public void Despawn(Transform instance)
    {
        if (instance.Object.Get<Pooled>() is not { } pooled)
        {
            instance.Object.Destroy();
            return;
        }

        if (!pooled.IsSpawned)
            return;

        pooled.IsSpawned = false;
        instance.Object.ActiveSelf = false;
        instance.SetParent(Transform, keepWorldPose: false);
        if (instance.Object.Get<ParticleSystem>() is { } effect)
            _effects.Remove(effect);

        if (!_free.TryGetValue(pooled.Name, out var free))
            _free[pooled.Name] = free = [];

        free.Push(instance.Object);
    }

    protected internal override void OnCreate() => Run.Get<State>().Instance = this;

    /// <summary>Despawns particle effects that have finished.</summary>
    protected internal override void OnTick()
    {
        for (var i = _effects.Count - 1; i >= 0; i--)
        {
            var effect = _effects[i];
            if (effect.IsDestroyed)
                _effects.RemoveAt(i);
            else if (!effect.IsAlive())
                Despawn(effect.Transform);
        }
    }

    Template? FindTemplate(string name)
    {
        for (var i = 0; i < Templates.Count; i++)
        {
            if (Templates[i].Name == name)
                return Templates[i];
        }

        return null;
    }

    SceneObject? TakeFree(string name)
    {
        if (!_free.TryGetValue(name, out var free))
            return null;

        while (free.TryPop(out var instance))
        {
            if (!instance.IsDestroyed && !instance.IsPendingDestroy)
                return instance;
        }

        return null;
    }

    void TrackEffect(SceneObject spawned)
    {
        if (spawned.Get<ParticleSystem>() is { } effect)
            _effects.Add(effect);
    }

    sealed class State
    {
        public PoolManager? Instance { get; set; }
    }
}

/// <summary>Marks an object that was spawned by a pool.</summary>
public sealed class Pooled(string name) : Component
{
    public string Name { get; } = name;

    internal bool IsSpawned { get; set; } = true;

    /// <summary>The template's local scale, restored on each spawn.</summary>
    internal Vector3 Scale { get; init; }
}
