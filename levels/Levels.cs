using static NamedAssets;

/// <summary>All levels of the game. Saved games know them by these names.</summary>
internal static class Levels
{
    /// <summary>Where the player chooses which game to play.</summary>
    public static LevelData Menu => Asset(new LevelData { Name = "MainMenu", _scene = nameof(Menu), _isMenu = true });

    /// <summary>Reception, elevator and the floors that it reaches. A new game begins here.</summary>
    public static LevelData Hub => Asset(new LevelData
    {
        Name = "Hub",
        _locName = "Level_Hub",
        _scene = nameof(Hub),
        _defaultStartingPoint = HubFloor.CabinPoint,
    });

    /// <summary>Where new staff learn to use their hands.</summary>
    public static LevelData Training => Asset(new LevelData
    {
        Name = "Training",
        _locName = "Level_Training",
        _scene = nameof(Training),
        _goalSet = TrainingGoals.All,
    });
}
