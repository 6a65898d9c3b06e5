/// <summary>The Annex's goals at night: each of the creatures on the cabin's cards, in their order.</summary>
internal static class OvertimeGoals
{
    public static NightGoals Night =>
        new(
            "Annex",
            new("Gem", "Gem", ("GemRing", static () => ItemManager.IsTaken(AnnexItems.CodeRing))),
            new("Kite", "Egg", ("Kite", static () => ItemManager.IsTaken(AnnexItems.Egg))),
            new(
                "Eon",
                "Bury",
                ("Eon", static () => YearsLeft <= TimeCapsuleBuilder.YEARS - TimeCapsule.SLOW_SPEED_AGE_AMOUNT),
                ("Buried", static () => AttachPointManager.GetAttachPoint(AnnexItems.TimePit)?.AttachedItem is not null),
                ("EonDue", static () => YearsLeft == 0)
            ),
            new("Icky", "Icky", ("IckyHeater", static () => Flag.IsSet(AnnexChannels.JacketDeflated))),
            new("Jammies", "Jammies")
        );

    /// <summary>The creatures can be found in any order. Hall, lobby, foyer and dance floor lead to all of them.</summary>
    public static GoalBranches Branches =>
        new(
            new GoalBranch([Goal("Gem")], [MuseumPlaces.Case]),
            new GoalBranch([Goal("Kite")], [MuseumPlaces.Dinosaur, MuseumPlaces.Caveman, BathroomPlaces.Toilet]),
            new GoalBranch([Goal("Eon")], [ClubPlaces.Deck]),
            new GoalBranch([Goal("Icky")], [BathroomPlaces.Tub]),
            new GoalBranch([Goal("Jammies")], [ClubPlaces.Bar, ClubPlaces.Fog])
        );

    static int? YearsLeft => ItemManager.GetComponentOnItem<TimeCapsule>(TimeCapsuleBuilder.Capsule)?.CurrentStateIndex;

    static GoalData Goal(string name) => Night.Goal(name);
}
