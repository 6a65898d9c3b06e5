using Vorlix.Locomotion;

/// <summary>Every scene of a level has one. It says which level that is, if the player came in by a side door, and puts him where he begins.</summary>
[Order(Order.RIG + 1)]
internal sealed class LevelDefaultsLoader : Component
{
    const string ELEVATOR_IN_SCENE = "_ELEVATOR_IN_SCENE";

    internal required LevelData _levelData;

    bool _isPlayerPlaced;

    protected override void OnCreate()
    {
        if (LevelManager.instance is { ActiveLevel: null } levelManager)
            levelManager.OverrideLevelData(_levelData);

        var hasElevator = Scenes.FindFirst<Elevator>() is not null;
        Shader.SetKeyword(ELEVATOR_IN_SCENE, hasElevator || Scenes.FindFirst<ElevatorLighting>() is not null);
        Shader.SetKeyword(Elevator.PLAYER_IN_ELEVATOR, hasElevator);
    }

    /// <summary>By now all places in the scene are known.</summary>
    protected override void OnEnable()
    {
        if (_isPlayerPlaced)
            return;

        _isPlayerPlaced = true;
        if (LevelManager.instance?.StartingPoint is { } start)
            VXTeleportManager.TeleportToPoint(start, instantly: true);
    }
}
