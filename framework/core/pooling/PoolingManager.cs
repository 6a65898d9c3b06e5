namespace Vorlix.Pooling;

/// <summary>Brings the pool of named templates along with the first level that needs it, and keeps it from then on.</summary>
internal sealed class PoolingManager : VXGameManagerBase
{
    /// <summary>The pool, with all that it can lend. It stands on no object until a level wants it.</summary>
    internal required PoolManager _poolManagerObject;

    /// <summary>Levels that do without.</summary>
    internal IReadOnlyList<LevelData> _skipLoadLevels = [];

    bool _poolManagerObjectAdded;

    protected override void OnEnable() => VXSceneManager.OnEnterNewScene += OnEnterNewScene;

    protected override void OnDisable() => VXSceneManager.OnEnterNewScene -= OnEnterNewScene;

    protected override void Initialize() => StartRoutine(WaitForActiveLevel());

    void OnEnterNewScene()
    {
        if (!_poolManagerObjectAdded)
            Initialize();
    }

    IEnumerator WaitForActiveLevel()
    {
        while (LevelManager.instance?.ActiveLevel is null)
            yield return null;

        if (!_poolManagerObjectAdded && !_skipLoadLevels.Contains(LevelManager.instance.ActiveLevel))
            AddPoolRoot();
    }

    void AddPoolRoot()
    {
        var root = new SceneObject(nameof(PoolManager) + "(from PoolingManager)");
        root.Add(_poolManagerObject);
        root.MakePersistent();
        _poolManagerObjectAdded = true;
    }
}
