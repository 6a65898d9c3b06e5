/// <summary>Describes a level. Compared by reference at run time; saved games identify it by name.</summary>
internal sealed class LevelData : DataAsset
{
    /// <summary>Localization key of the level's display name.</summary>
    [Term]
    internal string _locName = "";

    /// <summary>Name of the level's scene. Several levels may share one.</summary>
    internal string _scene = "";

    internal bool _isMenu;
    internal VXTeleportPointData? _defaultStartingPoint;

    /// <summary>Starting points that depend on the previous level; the first match wins.</summary>
    internal IReadOnlyList<StartPointOverride> _startPointOverrides = [];

    internal GoalDataSet? _goalSet;

    public string LocNameToken => _locName;

    public string Scene => _scene;

    public bool IsMenu => _isMenu;

    /// <summary>False while the level has no scene, and can't be loaded.</summary>
    public bool IsBuilt => Scenes.Has(_scene);

    public VXTeleportPointData? DefaultStartingPoint => _defaultStartingPoint;

    public GoalDataSet? GoalSet => _goalSet;

    /// <param name="previousLevel">Null at the start of the game.</param>
    public VXTeleportPointData? GetStartingPoint(LevelData? previousLevel)
    {
        foreach (var pointOverride in _startPointOverrides)
        {
            if (pointOverride.PreviousLevel == previousLevel)
                return pointOverride.StartingPoint;
        }

        return _defaultStartingPoint;
    }

    /// <param name="_previousLevel">Asked for only when it is needed: two levels may lead to each other.</param>
    internal readonly record struct StartPointOverride(Func<LevelData?> _previousLevel, VXTeleportPointData _startingPoint)
    {
        public LevelData? PreviousLevel => _previousLevel();
        public VXTeleportPointData StartingPoint => _startingPoint;
    }
}
