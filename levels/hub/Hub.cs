/// <summary>The building's own floors, and the elevator that goes between them. From here the player sets out for every level.</summary>
internal sealed partial class Hub : GameScene
{
    readonly HubFloor[] _floors = [new Lobby(), new Gallery()];

    protected override LevelData Level => Levels.Hub;

    // He is sent into the cabin, and there he faces the doors.
    protected override Pose SpawnPose => new(Vector3.Zero, Rotations.Euler(0, 180, 0));

    protected override void Populate()
    {
        foreach (var floor in _floors)
            floor.Build();

        PlaceElevator();
    }
}
