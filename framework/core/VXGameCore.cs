namespace Vorlix;

/// <summary>
/// The root of the game's managers. It outlives the scenes, and gives each one the managers of its kind.
/// A root that comes with a later scene goes at once.
/// </summary>
[Order(Order.MANAGERS)]
internal sealed class VXGameCore : Component
{
    readonly List<SceneObject> _tempManagers = [];

    /// <summary>Makes the managers, in the order in which they need each other.</summary>
    internal required IReadOnlyList<Func<VXGameManagerBase>> presetManagers;

    public static VXGameCore? instance => Run.Get<State>().Instance.Live();

    /// <summary>Takes the managers of the present scene away.</summary>
    public void PurgeTempGameManagers()
    {
        foreach (var manager in _tempManagers)
            manager.Destroy();

        _tempManagers.Clear();
    }

    protected override void OnCreate()
    {
        if (instance is not null)
        {
            Object.Destroy();
            return;
        }

        Run.Get<State>().Instance = this;
        Object.MakePersistent();
        AddSuperGameManagers();
        AddGameManagers();
    }

    protected override void OnEnable() => VXSceneManager.OnEnterNewScene += OnEnterNewScene;

    protected override void OnDisable() => VXSceneManager.OnEnterNewScene -= OnEnterNewScene;

    void OnEnterNewScene()
    {
        PurgeTempGameManagers();
        AddGameManagers();
    }

    void AddSuperGameManagers()
    {
        foreach (var factory in presetManagers)
        {
            if (factory() is { isSuperManager: true } manager)
                SpawnManager(manager);
        }
    }

    void AddGameManagers()
    {
        var sceneType = VXSceneManager.instance.IsMenuScene() ? VXGameManagerBase.SceneTypes.Menu : VXGameManagerBase.SceneTypes.Game;
        foreach (var factory in presetManagers)
        {
            var manager = factory();
            var isWanted = manager.scenesToUseIn == VXGameManagerBase.SceneTypes.All || manager.scenesToUseIn == sceneType;
            if (isWanted && !manager.isSuperManager)
                _tempManagers.Add(SpawnManager(manager));
        }
    }

    SceneObject SpawnManager(VXGameManagerBase manager)
    {
        var managerObject = new SceneObject(manager.GetType().Name, Transform);
        managerObject.Add(manager);
        return managerObject;
    }

    sealed class State
    {
        public VXGameCore? Instance { get; set; }
    }
}
