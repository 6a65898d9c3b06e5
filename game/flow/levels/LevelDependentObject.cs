/// <summary>Destroys its object unless the active level is one of the listed ones.</summary>
[Order(Order.SELECTION)]
internal sealed class LevelDependentObject : Component
{
    internal IReadOnlyList<LevelData> _activeLevels = [];

    /// <summary>Keeps the object in all levels except the listed ones.</summary>
    internal bool _invertSelection;

    protected override void OnCreate()
    {
        if (MatchesActiveLevel(_activeLevels, _invertSelection))
            Destroy();
        else
            Object.Destroy();
    }

    internal static bool MatchesActiveLevel(IReadOnlyList<LevelData> levels, bool invert) =>
        (LevelManager.instance?.ActiveLevel is { } level && levels.Contains(level)) ^ invert;
}

/// <summary>Activates objects in the listed levels and deactivates them in all others.</summary>
[Order(Order.SELECTION)]
internal sealed class LevelDependentObjectGroup : Component
{
    internal IReadOnlyList<LevelData> _activeLevels = [];

    /// <summary>Deactivates the objects in the listed levels and activates them in all others.</summary>
    internal bool _invertSelection;

    internal IReadOnlyList<SceneObject> _gameObjectsToActivate = [];

    /// <summary>Destroys the objects instead of deactivating them.</summary>
    internal bool _destroyInactiveObjects;

    protected override void OnCreate()
    {
        var isActive = LevelDependentObject.MatchesActiveLevel(_activeLevels, _invertSelection);
        foreach (var obj in _gameObjectsToActivate)
        {
            if (_destroyInactiveObjects && !isActive)
                obj.Destroy();
            else
                obj.ActiveSelf = isActive;
        }
    }
}
