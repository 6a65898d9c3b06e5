using Vorlix.Locomotion;

/// <summary>A level of the game. Everybody compares it by its identity, and what is saved of it is known by its name.</summary>
internal sealed class LevelData : DataAsset
{
    /// <summary>The term for the name that the player reads.</summary>
    internal string _locName = "";

    /// <summary>The scene that it is played in. Several levels may share one.</summary>
    internal string _scene = "";

    internal bool _isMenu;
    internal VXTeleportPointData? _defaultStartingPoint;

    /// <summary>Where the player begins when he comes from certain levels; the first that fits counts.</summary>
    internal IReadOnlyList<StartPointOverride> _startPointOverrides = [];

    internal GoalDataSet? _goalSet;

    public string LocNameToken => _locName;

    public string Scene => _scene;

    public bool IsMenu => _isMenu;

    public VXTeleportPointData? DefaultStartingPoint => _defaultStartingPoint;

    public GoalDataSet? GoalSet => _goalSet;

    /// <param name="previousLevel">None at the start of the game.</param>
    public VXTeleportPointData? GetStartingPoint(LevelData? previousLevel)
    {
        foreach (var pointOverride in _startPointOverrides)
        {
            if (pointOverride.PreviousLevel == previousLevel)
                return pointOverride.StartingPoint;
        }

        return _defaultStartingPoint;
    }

    internal readonly record struct StartPointOverride(LevelData? _previousLevel, VXTeleportPointData _startingPoint)
    {
        public LevelData? PreviousLevel => _previousLevel;
        public VXTeleportPointData StartingPoint => _startingPoint;
    }
}
