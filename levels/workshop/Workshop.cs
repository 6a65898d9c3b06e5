/// <summary>The developers' level, in which each of the general classes can be tried by hand. No way leads here from the game.</summary>
internal sealed class Workshop : ElevatorLevel
{
    protected override LevelData Level => Levels.Workshop;

    protected override FloorBuilder[] CreateFloors() => [new WorkshopFloor()];
}
