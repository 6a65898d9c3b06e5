namespace Vorlix.Pooling;

/// <summary>Brings the pool of named templates along with the first level that needs it, and keeps it from then on.</summary>
internal sealed class PoolingManager : VXGameManagerBase
{
    /// <summary>What the pool can lend.</summary>
    internal IReadOnlyList<Template> _templates = [];

    /// <summary>Levels that do without.</summary>
    internal IReadOnlyList<LevelData> _skipLoadLevels = [];

    PoolManager? _poolManagerObject;

    protected override void OnEnable() => VXSceneManager.OnEnterNewScene += OnEnterNewScene;

    protected override void OnDisable() => VXSceneManager.OnEnterNewScene -= OnEnterNewScene;

    protected override void Initialize() => StartRoutine(WaitForActiveLevel());

    void OnEnterNewScene()
    {
        if (_poolManagerObject is null)
            Initialize();
    }

    IEnumerator WaitForActiveLevel()
    {
        while (LevelManager.instance?.ActiveLevel is null)
            yield return null;

        if (_poolManagerObject is null && !_skipLoadLevels.Contains(LevelManager.instance.ActiveLevel))
            AddPoolRoot();
    }

    void AddPoolRoot()
    {
        var root = new SceneObject(nameof(PoolManager) + "(from PoolingManager)");
        _poolManagerObject = root.Add(new PoolManager { Templates = _templates });
        root.SurviveLoads();
    }
}
