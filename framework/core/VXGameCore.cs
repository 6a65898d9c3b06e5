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
        Object.SurviveLoads();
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
        foreach (var make in presetManagers)
        {
            if (make() is { isSuperManager: true } manager)
                Put(manager);
        }
    }

    void AddGameManagers()
    {
        var kind = VXSceneManager.instance.IsMenuScene() ? VXGameManagerBase.SceneTypes.Menu : VXGameManagerBase.SceneTypes.Game;
        foreach (var make in presetManagers)
        {
            var manager = make();
            var isWanted = manager.scenesToUseIn == VXGameManagerBase.SceneTypes.All || manager.scenesToUseIn == kind;
            if (isWanted && !manager.isSuperManager)
                _tempManagers.Add(Put(manager));
        }
    }

    SceneObject Put(VXGameManagerBase manager)
    {
        var place = new SceneObject(manager.GetType().Name, Transform);
        place.Add(manager);
        return place;
    }

    sealed class State
    {
        public VXGameCore? Instance { get; set; }
    }
}
