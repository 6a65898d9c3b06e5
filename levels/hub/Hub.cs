/// <summary>The building's own floors, from which the player sets out for every level.</summary>
internal sealed class Hub : ElevatorLevel
{
    protected override LevelData Level => Levels.Hub;

    protected override bool HasLobbyButton => false;

    protected override FloorBuilder[] CreateFloors() => [new Lobby(), new AnnexGate(), new DozewellGate(), new Daycare(), new TrainingGate()];
}
