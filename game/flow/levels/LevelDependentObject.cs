/// <summary>An object that only some levels of its scene have.</summary>
[Order(Order.SELECTION)]
internal sealed class LevelDependentObject : Component
{
    internal IReadOnlyList<LevelData> _activeLevels = [];

    /// <summary>All other levels have it.</summary>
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

/// <summary>Switches objects on in some levels of its scene, and off in the others.</summary>
[Order(Order.SELECTION)]
internal sealed class LevelDependentObjectGroup : Component
{
    internal IReadOnlyList<LevelData> _activeLevels = [];

    /// <summary>Off in these levels, on in all others.</summary>
    internal bool _invertSelection;

    internal IReadOnlyList<SceneObject> _gameObjectsToActivate = [];

    /// <summary>What would be off is not there at all.</summary>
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
