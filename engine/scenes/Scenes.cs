namespace Engine;

/// <summary>
/// The run's scene manager. Loads happen at the end of the tick that requested them. The old scenes are fully destroyed before
/// the new one is built; otherwise the registries would still hold the old keys.
/// </summary>
public sealed class Scenes
{
    readonly List<SceneBuilder> _builders = [];
    readonly List<Scene> _loaded = [];
    readonly List<SceneLoad> _pendingLoads = [];
    readonly List<Scene> _pendingUnloads = [];
    readonly List<Entity> _markedForDestroy = [];
    Scene? _persistent;
    Scene? _active;
    readonly VXCallback<Scene> _activeChanged = new();
    readonly VXCallback _partBuilt = new();

    static Scenes Instance => Run.Get<Scenes>();

    /// <summary>The scene that new objects belong to.</summary>
    public static Scene Active => Instance._active ?? Persistent;

    /// <summary>The scene of the objects that survive scene loads.</summary>
    public static Scene Persistent => Instance._persistent ??= new Scene("Persistent", "");

    /// <summary>All loadable scenes; the position in the list is the build index.</summary>
    public static IReadOnlyList<SceneBuilder> Builders => Instance._builders;

    /// <summary>
    /// True until a new level's first tick. What is enabled meanwhile can't ask its neighbours for their state, since they have yet to take
    /// it up. What is enabled later has to.
    /// </summary>
    public static bool IsStarting => Time.SinceLoad == 0;

    public static VXCallback<Scene> ActiveChanged => Instance._activeChanged;

    /// <summary>Raised between the parts of a scene that is being built, which holds up the game for a second or more.</summary>
    public static VXCallback PartBuilt => Instance._partBuilt;

    public static void Add(params ReadOnlySpan<SceneBuilder> scenes)
    {
        foreach (var scene in scenes)
            Instance._builders.Add(scene);
    }

    public static bool Has(string name) => Find(name) is not null;

    /// <summary>Loads a scene at the end of this tick, replacing all but the persistent objects.</summary>
    public static SceneLoad Load(string name) => Request(name, isAdditive: false, isDeferred: false);

    /// <summary>Loads a scene beside the loaded ones, without restarting the level clock.</summary>
    public static SceneLoad LoadAdditive(string name) => Request(name, isAdditive: true, isDeferred: false);

    /// <summary>
    /// Starts a load that waits at progress 0.9 until <see cref="SceneLoad.MayActivate"/> is set. The scene is built only then.
    /// </summary>
    public static SceneLoad LoadDeferred(string name) => Request(name, isAdditive: false, isDeferred: true);

    /// <summary>
    /// Starts what has been enabled since the last tick now, for whoever is about to note the state of everything.
    /// </summary>
    public static void StartEnabled()
    {
        if (!IsStarting)
            Run.Get<HookScheduler>().RunStartHooks();
    }

    /// <summary>Unloads an additive scene at the end of this tick.</summary>
    public static void Unload(Scene scene) => Instance._pendingUnloads.Add(scene);

    /// <summary>
    /// Frees the memory that only earlier scenes have needed. The game stutters meanwhile, so call it while the screen is black.
    /// </summary>
    public static void UnloadUnusedAssets()
    {
        Model.UnloadUnused();
        GC.Collect(GC.MaxGeneration, GCCollectionMode.Aggressive, blocking: true, compacting: true);
        Run.Get<RenderSystem>().RequestUnload();
    }

    /// <summary>The first component of this class or interface on an active object in any scene.</summary>
    public static T? FindFirst<T>()
        where T : class
    {
        foreach (var scene in Instance.AllScenes())
        {
            foreach (var root in scene.Roots)
            {
                if (root.GetInChildren<T>() is { } found)
                    return found;
            }
        }

        return null;
    }

    public static List<T> FindAll<T>(bool includeInactive = false)
        where T : class
    {
        var found = new List<T>();
        foreach (var scene in Instance.AllScenes())
        {
            foreach (var root in scene.Roots)
                root.CollectInChildren(found, includeInactive);
        }

        return found;
    }

    /// <summary>The first object with this name in any scene, active or not.</summary>
    public static SceneObject? FindObject(string name)
    {
        foreach (var scene in Instance.AllScenes())
        {
            foreach (var root in scene.Roots)
            {
                if (root.Name == name)
                    return root;

                if (root.Find(name) is { } found)
                    return found;
            }
        }

        return null;
    }

    internal void MarkForDestroy(Entity entity) => _markedForDestroy.Add(entity);

    internal void DestroyMarked()
    {
        // OnDisable or OnDestroy may mark more entities; those are destroyed in the same pass.
        for (var i = 0; i < _markedForDestroy.Count; i++)
        {
            if (_markedForDestroy[i] is SceneObject target)
                DestroyObject(target);
            else if (_markedForDestroy[i] is Component component && !component.IsDestroyed)
            {
                Lifecycle.Destroy(component);
                component.Object.RemoveComponent(component);
            }
        }

        _markedForDestroy.Clear();
    }

    internal void ProcessRequests()
    {
        if (_pendingUnloads.Count > 0)
        {
            var unloading = _pendingUnloads.ToList();
            _pendingUnloads.Clear();
            Remove(unloading);
        }

        if (_pendingLoads.Count == 0)
            return;

        // Loads requested while a new scene initializes wait for the end of the next tick.
        foreach (var load in _pendingLoads.FindAll(static load => load.MayActivate))
        {
            _pendingLoads.Remove(load);
            ExecuteLoad(load);
        }
    }

    internal void Clear() => Remove([.. AllScenes()]);

    static SceneBuilder? Find(string name) => Instance._builders.Find(scene => scene.Name == name || scene.Path == name);

    static SceneLoad Request(string name, bool isAdditive, bool isDeferred)
    {
        var builder = Find(name)
            ?? throw new ArgumentException(
                $"No scene is called \"{name}\"; there are: {string.Join(", ", Builders.Select(scene => scene.Name))}"
            );
        var load = new SceneLoad(builder, isAdditive) { MayActivate = !isDeferred };
        Instance._pendingLoads.Add(load);
        return load;
    }

    void ExecuteLoad(SceneLoad load)
    {
        if (!load.IsAdditive)
        {
            Remove([.. _loaded]);
            Run.Get<Time>().RestartLevelClock();
            SceneLighting.Reset();
            Run.Get<SoundSystem>().OnSceneUnloaded();
            Model.OnSceneUnloaded();
        }

        var scene = new Scene(load.Builder.Name, load.Builder.Path);
        _loaded.Add(scene);
        var activeBefore = _active;
        _active = scene;
        // If the builder fails, the objects built so far are still initialized.
        var scope = BuildScope.Capture(() => SceneBuilder.BuildEach(load.Builder.Build));
        if (load.IsAdditive)
            _active = activeBefore;
        else
            _activeChanged.Run(scene);

        scope.Finish(DestroyMarked);
        load.Complete(scene);
    }

    void Remove(List<Scene> scenes)
    {
        // OnDisable and OnDestroy may create or unparent objects, so repeat until no roots are left.
        while (scenes.SelectMany(static scene => scene.Roots).ToList() is { Count: > 0 } roots)
        {
            foreach (var root in roots)
            {
                // Another object's teardown may have moved this root to a different scene.
                if (!root.IsDestroyed && scenes.Contains(root.Scene))
                    DestroyObject(root);
            }

            DestroyMarked();
        }

        _loaded.RemoveAll(scenes.Contains);
    }

    static void DestroyObject(SceneObject target)
    {
        if (target.IsDestroyed)
            return;

        // Deactivate first: OnDisable may still move objects out of the hierarchy.
        target.ActiveSelf = false;
        DestroyRecursive(target);
        if (target.Transform.Parent is null)
            target.RootScene?.RemoveRoot(target);
        else
            target.Transform.RemoveFromParent();
    }

    static void DestroyRecursive(SceneObject target)
    {
        foreach (var component in target.Components.ToList())
            Lifecycle.Destroy(component);

        foreach (var child in target.Transform.Children.ToList())
            DestroyRecursive(child.Object);

        target.IsDestroyed = true;
        target.Transform.IsDestroyed = true;
    }

    IEnumerable<Scene> AllScenes() => _persistent is null ? _loaded : _loaded.Append(_persistent);
}

/// <summary>Handle of a requested scene load. A routine can yield it.</summary>
public sealed class SceneLoad : IWaitable
{
    internal SceneLoad(SceneBuilder builder, bool isAdditive) => (Builder, IsAdditive) = (builder, isAdditive);

    internal SceneBuilder Builder { get; }
    internal bool IsAdditive { get; }

    /// <summary>The loaded scene; null until the load is done.</summary>
    public Scene? Scene { get; private set; }

    public bool MayActivate { get; set; }

    public bool IsDone => Scene is not null;

    /// <summary>0.9 while the load is pending or waits for <see cref="MayActivate"/>, then 1.</summary>
    public float Progress => IsDone ? 1 : 0.9f;

    bool IWaitable.IsOver => IsDone;

    internal void Complete(Scene scene) => Scene = scene;
}
