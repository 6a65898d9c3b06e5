namespace Engine;

/// <summary>
/// Lends copies of templates by their names and takes them back: what comes and goes all the time is made only once.
/// What it lends belongs to the scene, and ends with it.
/// </summary>
public sealed class PoolManager : Component
{
    readonly Dictionary<string, Stack<SceneObject>> _free = [];
    readonly List<ParticleSystem> _effects = [];

    public IReadOnlyList<Template> Templates { get; set; } = [];

    /// <summary>The one that was made last.</summary>
    public static PoolManager? Instance => Run.Get<State>().Instance.Live();

    /// <summary>Its first steps have run when this returns, or its enable step if it was lent before. Null if there is no such template.</summary>
    /// <param name="name">The template's.</param>
    /// <param name="parent">What it hangs on; without one it stands in the scene.</param>
    public SceneObject? Spawn(string name, Vector3 position, Quaternion rotation, Transform? parent = null)
    {
        if (TakeFree(name) is { } reused)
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

        if (FindTemplate(name) is not { } template)
        {
            Log.Error($"Can't spawn \"{name}\": there is no such template", Object);
            return null;
        }

        var copy = template.Instantiate(position, rotation, parent);
        copy.Add(new Pooled(name) { Scale = copy.Transform.LocalScale });
        TrackEffect(copy);
        return copy;
    }

    /// <summary>Takes it back, or destroys what was never lent.</summary>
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

    /// <summary>An effect that is over comes back by itself.</summary>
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

    Template? FindTemplate(string name) => Templates.FirstOrDefault(template => template.Name == name);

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

/// <summary>Marks what a pool has lent.</summary>
public sealed class Pooled(string name) : Component
{
    public string Name { get; } = name;

    internal bool IsSpawned { get; set; } = true;

    /// <summary>Its size as it came from the template.</summary>
    internal Vector3 Scale { get; init; }
}
