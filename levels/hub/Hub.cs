/// <summary>The building's own floors, from which the player sets out for every level.</summary>
internal sealed class Hub : ElevatorLevel
{
    protected override LevelData Level => Levels.Hub;

    protected override bool HasLobbyButton => false;

    /// <summary>
    /// HubFloor takes the height from each floor's own number, so the order in this array does not
    /// stack them.
    /// </summary>
    protected override FloorBuilder[] CreateFloors() =>
        [new Lobby(), new AnnexGate(), new DozewellGate(), new Daycare(), new TrainingGate()];

    protected override void PopulateLevel(FloorBuilder[] floors)
    {
        // Single throws unless there is exactly one Lobby among the floors.
        floors.OfType<Lobby>().Single().ListFloors(floors.Select(static floor => floor.Data));
        new TrophyArrival().Build();
        // The lobby is number 0. Inactive buttons are searched too, and none or two with that
        // number would throw here.
        var lobbyButton = Scenes.FindAll<ElevatorButton>(includeInactive: true).Single(static button => button._FloorData.FloorNumber == 0);
        TrophyArrival.GlowWhileDue(lobbyButton._ButtonMoveParams.MovableParent!.Object.Get<Renderer>()!, Color.Hex("#E0B030"));

        // Handing in also completes the win before it, as HubGoals defines, so a KeyHandedIn
        // raised on a later visit covers WinKey as well.
        Place(
            "Goals",
            new GoalCompleter { _goalData = HubGoals.WinKey, _completionEvent = HubChannels.KeyWon },
            new GoalCompleter { _goalData = HubGoals.HandInKey, _completionEvent = HubChannels.KeyHandedIn },
            new GoalCompleter { _goalData = HubGoals.WinCube, _completionEvent = HubChannels.CubeWon },
            new GoalCompleter { _goalData = HubGoals.HandInCube, _completionEvent = HubChannels.CubeHandedIn }
        );
        HubGoals.Daycare.CompletedByCreatures(ZedAveveBase.State.InDaycare, Creatures.Roster.AllZedAveves);
    }
}
