/// <summary>The hub scene: the building's floors and the elevator between them. Every level is entered from here.</summary>
internal sealed partial class Hub : GameScene
{
    readonly HubFloor[] _floors = [new Lobby(), new Gallery()];

    protected override LevelData Level => Levels.Hub;

    // The player starts in the cabin, facing the doors.
    protected override Pose SpawnPose => new(Vector3.Zero, Rotations.Euler(0, 180, 0));

    protected override void Populate()
    {
        foreach (var floor in _floors)
            floor.Build();

        PlaceElevator();
    }
}
