/// <summary>
/// The day's goals, in order. Each is completed by the state of something that is saved, so all come back with the level.
/// </summary>
internal static class AnnexGoals
{
    // By name, since their data asks for the level, and that for its goals.
    static readonly string[] _strays = ["Alto", "Burble", "Corky", "Dunk", "Fader"];

    public static GoalData Ticket => Goal("Ticket");
    public static GoalData Crank => Errand("Crank", AnnexItems.Crank);
    public static GoalData Fire => Goal("Fire");
    public static GoalData RightLeg => Goal("RightLeg");
    public static GoalData Window => Goal("Window");
    public static GoalData Glasses => Goal("Glasses");
    public static GoalData Rope => Goal("Rope");
    public static GoalData Fog => Goal("Fog");
    public static GoalData Pipe => Errand("Pipe", AnnexItems.Pipe);
    public static GoalData Guard => Goal("Guard", Window, Glasses, Pipe);
    public static GoalData LeftLeg => Errand("LeftLeg", AnnexItems.LeftBone, Fog);
    public static GoalData Egypt => Errand("Egypt", AnnexItems.EgyptTicket);
    public static GoalData Gear => Errand("Gear", AnnexItems.Gear);
    public static GoalData Office => Errand("Office", AnnexItems.Cap);
    public static GoalData Alarm => Goal("Alarm");
    public static GoalData Artifact => Goal("Artifact");
    public static GoalData Swap => Goal("Swap");
    public static GoalData Dance => Goal("Dance");

    public static GoalDataSet All =>
        Asset("Annex", static name => new GoalDataSet
        {
            Name = name,
            _orderedGoals =
            [
                Ticket,
                Crank,
                Fire,
                RightLeg,
                Window,
                Glasses,
                Rope,
                Fog,
                Pipe,
                Guard,
                LeftLeg,
                Egypt,
                Gear,
                Office,
                Alarm,
                Artifact,
                Swap,
                Dance,
                .. _strays.Select(Stray),
            ],
        });

    /// <summary>Fire, window and pipe can be done in any order. The hall and the sink's deck belong to all three.</summary>
    public static GoalBranches Branches =>
        new(
            new GoalBranch([Fire, RightLeg], [MuseumPlaces.Dinosaur, MuseumPlaces.Caveman]),
            new GoalBranch(
                [Window, Glasses, Rope, Fog],
                [
                    BathroomPlaces.Tub,
                    BathroomPlaces.Window,
                    ClubPlaces.Door,
                    ClubPlaces.Floor,
                    ClubPlaces.Deck,
                    ClubPlaces.Fog,
                    MuseumPlaces.Case,
                ]
            ),
            new GoalBranch([Pipe], [BathroomPlaces.Toilet, ClubPlaces.Bar])
        );

    /// <summary>One of the day's creatures. All share the vague hint, and the plain one tells where this one is.</summary>
    public static GoalData Stray(string creature) => Asset($"Annex_{creature}", name => new GoalData
        {
            Name = name,
            _hintData = new("Annex_Hint_Strays_Vague", $"Annex_Hint_{creature}_Specific"),
            _laterHints = [CreatureHints.AtLarge(creature)],
        });

    static GoalData Goal(string name, params GoalData[] completedToo) => GoalData.Define("Annex", name, completedToo);

    /// <summary>A goal for which something is fetched from elsewhere. Once that is taken, its hints are those of NAMETaken.</summary>
    static GoalData Errand(string name, ItemData item, params GoalData[] completedToo) =>
        GoalData.Define("Annex", name, completedToo, ($"{name}Taken", () => ItemManager.IsTaken(item)));
}
