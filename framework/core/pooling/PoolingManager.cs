namespace Vorlix.Pooling;

/// <summary>Brings the pool of named templates along as soon as a level needs it, and keeps it from then on.</summary>
internal sealed class PoolingManager : VXGameManagerBase
{
    /// <summary>What the pool can lend.</summary>
    internal IReadOnlyList<Template> _templates = [];

    /// <summary>Levels that do without.</summary>
    internal IReadOnlyList<LevelData> _skipLoadLevels = [];

    bool _poolManagerObjectAdded;

    protected override void Initialize()
    {
        if (LevelManager.instance?.ActiveLevel is not { } level)
            StartRoutine(WaitForActiveLevel());
        else if (!_poolManagerObjectAdded && !_skipLoadLevels.Contains(level))
            AddPoolRoot();
    }

    protected override void OnEnable() => VXSceneManager.OnEnterNewScene += OnEnterNewScene;

    protected override void OnDisable() => VXSceneManager.OnEnterNewScene -= OnEnterNewScene;

    void OnEnterNewScene()
    {
        if (!_poolManagerObjectAdded)
            Initialize();
    }

    IEnumerator WaitForActiveLevel()
    {
        while (LevelManager.instance?.ActiveLevel is null)
            yield return null;

        Initialize();
    }

    void AddPoolRoot()
    {
        _poolManagerObjectAdded = true;
        var pools = new SceneObject("Pools");
        pools.Add(new PoolManager { Templates = _templates });
        pools.SurviveLoads();
    }
}
