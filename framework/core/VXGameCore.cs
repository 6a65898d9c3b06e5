namespace Vorlix;

/// <summary>
/// The root of the game's managers. It persists across scenes and creates the managers for each scene's type. A duplicate root in a
/// later scene destroys itself.
/// </summary>
[Order(Order.MANAGERS)]
internal sealed class VXGameCore : Component
{
    readonly List<SceneObject> _tempManagers = [];

    // Read off once: building every manager at each scene change only to see its flags would take long.
    readonly List<(Func<VXGameManagerBase> Factory, VXGameManagerBase.SceneTypes Scenes)> _tempFactories = [];

    /// <summary>Manager factories, in dependency order.</summary>
    internal required IReadOnlyList<Func<VXGameManagerBase>> presetManagers;

    public static VXGameCore? instance => Run.Get<State>().Instance.Live();

    /// <summary>Destroys the current scene's managers.</summary>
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

    protected override void OnEnable() => Hear(VXSceneManager.OnEnterNewScene, OnEnterNewScene);

    void OnEnterNewScene()
    {
        PurgeTempGameManagers();
        AddGameManagers();
    }

    void AddSuperGameManagers()
    {
        foreach (var factory in presetManagers)
        {
            var manager = factory();
            if (manager.isSuperManager)
                SpawnManager(manager);
            else
                _tempFactories.Add((factory, manager.scenesToUseIn));
        }
    }

    void AddGameManagers()
    {
        var sceneType = VXSceneManager.instance.IsMenuScene() ? VXGameManagerBase.SceneTypes.Menu : VXGameManagerBase.SceneTypes.Game;
        foreach (var (factory, scenes) in _tempFactories)
        {
            if (scenes == VXGameManagerBase.SceneTypes.All || scenes == sceneType)
                _tempManagers.Add(SpawnManager(factory()));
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
