/// <summary>
/// One per level scene. Sets the active level if the scene was loaded directly, and moves the player to the starting point.
/// </summary>
[Order(Order.RIG + 1)]
internal sealed class LevelDefaultsLoader : Component
{
    const string ELEVATOR_IN_SCENE = "_ELEVATOR_IN_SCENE";

    internal required LevelData _levelData;

    bool _isPlayerPlaced;

    protected override void OnCreate()
    {
        if (LevelManager.instance is { ActiveLevel: null } levelManager)
            levelManager.OverrideLevelData(DirectStart.Level ?? _levelData);

        var hasElevator = Scenes.FindFirst<Elevator>() is not null;
        Shader.SetKeyword(ELEVATOR_IN_SCENE, hasElevator || Scenes.FindFirst<ElevatorLighting>() is not null);
        Shader.SetKeyword(Elevator.PLAYER_IN_ELEVATOR, hasElevator);
    }

    /// <summary>Places the player here, not in OnCreate, so that all teleport points are registered first.</summary>
    protected override void OnEnable()
    {
        if (_isPlayerPlaced)
            return;

        _isPlayerPlaced = true;
        if ((DirectStart.TakePoint() ?? LevelManager.instance?.StartingPoint) is { } start)
            VXTeleportManager.TeleportToPoint(start, instantly: true);
    }
}
