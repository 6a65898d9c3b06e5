namespace Vorlix.Pooling;

/// <summary>Creates the global pool of named templates in the first level that needs it, and keeps it across scenes.</summary>
internal sealed class PoolingManager : VXGameManagerBase
{
    /// <summary>The configured pool. It isn't added to an object until a level needs it.</summary>
    internal required PoolManager _poolManagerObject;

    /// <summary>Levels that don't need the pool.</summary>
    internal IReadOnlyList<LevelData> _skipLoadLevels = [];

    bool _poolManagerObjectAdded;

    protected override void OnEnable() => Hear(VXSceneManager.OnEnterNewScene, OnEnterNewScene);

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
