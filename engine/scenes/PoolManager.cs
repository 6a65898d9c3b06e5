namespace Engine;

/// <summary>
/// Lends copies of templates by their names and takes them back: what comes and goes all the time is made only once.
/// What it lends belongs to the scene, and ends with it.
/// </summary>
public sealed class PoolManager : Component
{
    readonly Dictionary<string, Stack<SceneObject>> _free = [];
    readonly List<Particles> _effects = [];

    public IReadOnlyList<Template> Templates { get; set; } = [];

    /// <summary>The one that was made last.</summary>
    public static PoolManager? Instance => Run.Get<State>().Instance.Live();

    /// <summary>Its first steps have run when this returns, or its enable step if it was lent before. Null if there is no such template.</summary>
    /// <param name="name">The template's.</param>
    /// <param name="parent">What it hangs on; without one it stands in the scene.</param>
    public SceneObject? Spawn(string name, Vector3 position, Quaternion rotation, Transform? parent = null)
    {
        if (Take(name) is { } known)
        {
            if (parent is null)
                known.MoveTo(Scenes.Active);
            else
                known.Transform.SetParent(parent, keepWorldPose: false);

            var pooled = known.Get<Pooled>()!;
            pooled.IsLent = true;
            known.Transform.LocalScale = pooled.Scale;
            known.Transform.SetPose(position, rotation);
            known.Transform.MarkJump();
            known.ActiveSelf = true;
            Watch(known);
            return known;
        }

        if (FindTemplate(name) is not { } wanted)
        {
            Log.Error($"Nobody can lend \"{name}\": there is no such template", Object);
            return null;
        }

        var made = wanted.Copy(position, rotation, parent);
        made.Add(new Pooled(name) { Scale = made.Transform.LocalScale });
        Watch(made);
        return made;
    }

    /// <summary>Takes it back, or destroys what was never lent.</summary>
    public void Despawn(Transform thing)
    {
        if (thing.Object.Get<Pooled>() is not { } pooled)
        {
            thing.Object.Destroy();
            return;
        }

        if (!pooled.IsLent)
            return;

        pooled.IsLent = false;
        thing.Object.ActiveSelf = false;
        thing.SetParent(Transform, keepWorldPose: false);
        if (thing.Object.Get<Particles>() is { } effect)
            _effects.Remove(effect);

        if (!_free.TryGetValue(pooled.Name, out var free))
            _free[pooled.Name] = free = [];

        free.Push(thing.Object);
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

    SceneObject? Take(string name)
    {
        if (!_free.TryGetValue(name, out var free))
            return null;

        while (free.TryPop(out var thing))
        {
            if (!thing.IsDestroyed && !thing.IsDoomed)
                return thing;
        }

        return null;
    }

    void Watch(SceneObject lent)
    {
        if (lent.Get<Particles>() is { } effect)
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

    internal bool IsLent { get; set; } = true;

    /// <summary>Its size as it came from the template.</summary>
    internal Vector3 Scale { get; init; }
}
