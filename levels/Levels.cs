/// <summary>All levels of the game. Save files refer to them by name.</summary>
internal static class Levels
{
    /// <summary>The main menu, where the player chooses a save slot.</summary>
    public static LevelData Menu => Asset("MainMenu", static name => new LevelData
        {
            Name = name,
            _scene = nameof(Menu),
            _isMenu = true,
        });

    /// <summary>The drive to work, with which a new game starts.</summary>
    public static LevelData Ride => Asset("Ride", static name => new LevelData
        {
            Name = name,
            _scene = nameof(Ride),
            _defaultStartingPoint = RidePlaces.Seat,
        });

    /// <summary>The reception, the daycare and the gates to all other levels.</summary>
    public static LevelData Hub => Asset("Hub", static name => new LevelData
        {
            Name = name,
            _locName = "Level_Hub",
            _scene = nameof(Hub),
            _defaultStartingPoint = LobbyPlaces.Counter,
            _startPointOverrides =
            [
                new(static () => Annex, GatePlaces.Annex.Gate),
                new(static () => AnnexOvertime, GatePlaces.Annex.Gate),
                new(static () => Dozewell, GatePlaces.Dozewell.Gate),
                new(static () => DozewellOvertime, GatePlaces.Dozewell.Gate),
            ],
            _goalSet = HubGoals.All,
        });

    /// <summary>The class and the first shift.</summary>
    public static LevelData Training => Asset("Training", static name => new LevelData
        {
            Name = name,
            _locName = "Level_Training",
            _scene = nameof(Training),
            _defaultStartingPoint = TrainingPlaces.Entrance,
            _startPointOverrides = [new(static () => Hub, TrainingPlaces.Slushie)],
            _goalSet = TrainingGoals.All,
        });

    /// <summary>The level of the key.</summary>
    public static LevelData Annex => Asset("Annex", static name => new LevelData
        {
            Name = name,
            _locName = "Level_Annex",
            _scene = nameof(Annex),
            _defaultStartingPoint = FloorBuilder.CabinPoint,
            _goalSet = AnnexGoals.All,
        });

    /// <summary>The Annex at night, with five more creatures.</summary>
    public static LevelData AnnexOvertime => Asset("AnnexOvertime", static name => new LevelData
        {
            Name = name,
            _locName = "Level_Annex",
            _scene = nameof(Annex),
            _defaultStartingPoint = FloorBuilder.CabinPoint,
            _goalSet = OvertimeGoals.Night.All,
        });

    /// <summary>The level of the cube.</summary>
    public static LevelData Dozewell => Asset("Dozewell", static name => new LevelData
        {
            Name = name,
            _locName = "Level_Dozewell",
            _scene = nameof(Dozewell),
            _defaultStartingPoint = FloorBuilder.CabinPoint,
            _goalSet = DozewellGoals.All,
        });

    /// <summary>Dozewell at night, with five more creatures.</summary>
    public static LevelData DozewellOvertime => Asset("DozewellOvertime", static name => new LevelData
        {
            Name = name,
            _locName = "Level_Dozewell",
            _scene = nameof(Dozewell),
            _defaultStartingPoint = FloorBuilder.CabinPoint,
            _goalSet = DozewellNightGoals.Night.All,
        });

    /// <summary>The visit to the CEO with the key.</summary>
    public static LevelData Office => Asset("Office", static name => new LevelData
        {
            Name = name,
            _locName = "Level_Office",
            _scene = nameof(Office),
            _defaultStartingPoint = FloorBuilder.CabinPoint,
            _goalSet = OfficeGoals.FirstVisit,
        });

    /// <summary>The visit to the CEO with the cube, which ends the game.</summary>
    public static LevelData OfficeEnding => Asset("OfficeEnding", static name => new LevelData
        {
            Name = name,
            _locName = "Level_Office",
            _scene = nameof(Office),
            _defaultStartingPoint = FloorBuilder.CabinPoint,
            _goalSet = OfficeGoals.Ending,
        });

    /// <summary>The roof, after the ending.</summary>
    public static LevelData Credits => Asset("Credits", static name => new LevelData
        {
            Name = name,
            _locName = "Level_Credits",
            _scene = nameof(Credits),
            _defaultStartingPoint = RoofPlaces.Stop(1),
        });

    /// <summary>The developers' room, reached only from the command line.</summary>
    public static LevelData Workshop => Asset("Workshop", static name => new LevelData
        {
            Name = name,
            _locName = "Level_Workshop",
            _scene = nameof(Workshop),
            _defaultStartingPoint = WorkshopPlaces.FirstFloor.Centre,
            _goalSet = new() { _orderedGoals = [new() { _hintData = new("Workshop_Hint_Vague", "Workshop_Hint_Specific") }] },
        });
}
