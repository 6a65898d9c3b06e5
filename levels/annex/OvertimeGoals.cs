/// <summary>
/// The Annex's goals at night: each of the creatures on the cabin's cards, in their order, and what has to be done first for two of them.
/// </summary>
internal static class OvertimeGoals
{
    public static NightGoals Night =>
        new(
            "Annex",
            ("Gem", static () => Creatures.Gem.IsCollected),
            ("Egg", static () => Creatures.Kite.IsCollected || !IsEggInNest),
            ("Kite", static () => Creatures.Kite.IsCollected),
            ("Bury", static () => Creatures.Eon.IsCollected || TimeCapsuleBuilder.HasTravelled),
            ("Eon", static () => Creatures.Eon.IsCollected),
            ("Icky", static () => Creatures.Icky.IsCollected),
            ("Jammies", static () => Creatures.Jammies.IsCollected)
        );

    /// <summary>The creatures can be found in any order. Hall, lobby, foyer and dance floor lead to all of them.</summary>
    public static GoalBranches Branches =>
        new(
            new GoalBranch([Goal("Gem")], [MuseumPlaces.Case]),
            new GoalBranch([Goal("Egg"), Goal("Kite")], [MuseumPlaces.Dinosaur, MuseumPlaces.Caveman, BathroomPlaces.Toilet]),
            new GoalBranch([Goal("Bury"), Goal("Eon")], [ClubPlaces.Deck]),
            new GoalBranch([Goal("Icky")], [BathroomPlaces.Tub]),
            new GoalBranch([Goal("Jammies")], [ClubPlaces.Bar, ClubPlaces.Fog])
        );

    static bool IsEggInNest => AttachPointManager.GetAttachPoint(AnnexItems.Nest)?.AttachedItem is not null;

    static GoalData Goal(string name) => Night.Goal(name);
}
