using Vorlix.Locomotion;
using static NamedAssets;

/// <summary>All levels of the game. Save files refer to them by name.</summary>
internal static class Levels
{
    /// <summary>The main menu, where the player chooses a save slot.</summary>
    public static LevelData Menu => Asset(new LevelData { Name = "MainMenu", _scene = nameof(Menu), _isMenu = true });

    /// <summary>The lobby, the elevator and the floors that it serves. A new game starts here.</summary>
    public static LevelData Hub => Asset(new LevelData
    {
        Name = "Hub",
        _locName = "Level_Hub",
        _scene = nameof(Hub),
        _defaultStartingPoint = FloorBuilder.CabinPoint,
        _goalSet = HubGoals.All,
    });

    /// <summary>The tutorial level, which teaches hand interactions.</summary>
    public static LevelData Training => Asset(new LevelData
    {
        Name = "Training",
        _locName = "Level_Training",
        _scene = nameof(Training),
        _goalSet = TrainingGoals.All,
    });

    /// <summary>The developers' room, reached only from the command line.</summary>
    public static LevelData Workshop => Asset(new LevelData
    {
        Name = "Workshop",
        _scene = nameof(Workshop),
        _defaultStartingPoint = Asset<VXTeleportPointData>("Workshop_Centre"),
        _goalSet = new() { _orderedGoals = [new() { _hintData = new("Workshop_Hint_Vague", "Workshop_Hint_Specific") }] },
    });
}
