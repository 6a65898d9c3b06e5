using Vorlix.Locomotion;
using static NamedAssets;

/// <summary>
/// What the operator gives hints on at night: each of the creatures on the cabin's cards, in their order, and what has to be done first
/// for two of them.
/// </summary>
internal static class OvertimeGoals
{
    public static GoalDataSet All => Asset(new GoalDataSet { Name = "AnnexOvertime", _orderedGoals = [.. Goals.Select(static goal => goal.Data)] });

    /// <summary>The creatures can be found in any order. Hall, lobby, foyer and dance floor lead to all of them.</summary>
    public static GoalBranches Branches => new(
        new GoalBranch([Goal("Gem")], [new Museum().PointData(Museum.CASE)]),
        new GoalBranch([Goal("Egg"), Goal("Kite")], [new Museum().PointData(Museum.DINOSAUR), new Museum().PointData(Museum.CAVEMAN), new Bathroom().PointData(nameof(Bathroom.Deck.Toilet))]),
        new GoalBranch([Goal("Bury"), Goal("Eon")], [new DanceClub().PointData(DanceClub.DECK)]),
        new GoalBranch([Goal("Icky")], [new Bathroom().PointData(nameof(Bathroom.Deck.Tub))]),
        new GoalBranch([Goal("Jammies")], [new DanceClub().PointData(DanceClub.BAR), new DanceClub().PointData(DanceClub.FOG)]));

    // Done is read from the world, so a goal needs no record of its own.
    static (GoalData Data, Func<bool> IsDone)[] Goals =>
    [
        (Goal("Gem"), static () => Duvuvs.Gem.IsCollected),
        (Goal("Egg"), static () => Duvuvs.Kite.IsCollected || !IsEggInNest),
        (Goal("Kite"), static () => Duvuvs.Kite.IsCollected),
        (Goal("Bury"), static () => Duvuvs.Eon.IsCollected || TimeCapsuleBuilder.HasTravelled),
        (Goal("Eon"), static () => Duvuvs.Eon.IsCollected),
        (Goal("Icky"), static () => Duvuvs.Icky.IsCollected),
        (Goal("Jammies"), static () => Duvuvs.Jammies.IsCollected),
    ];

    static bool IsEggInNest => AttachPointManager.GetAttachPoint(AnnexItems.Nest)?.AttachedItem is not null;

    /// <summary>Brings the goals up to date whenever the player goes somewhere, so also before HELP can be pulled, and after each creature.</summary>
    public static void Place(BasicEventData posted)
    {
        ChannelRelay.On(VXTeleportManager.OnActivePointChanged).Call(CompleteGoals).OnlyInOvertime();
        ChannelRelay.On(posted).Call(CompleteGoals).OnlyInOvertime();
    }

    static void CompleteGoals()
    {
        foreach (var (data, isDone) in Goals)
        {
            if (isDone())
                GoalManager.SetComplete(data);
        }
    }

    static GoalData Goal(string name) => Asset(new GoalData { Name = $"AnnexOvertime_{name}", _hintData = new($"Annex_NightHint_{name}_Vague", $"Annex_NightHint_{name}_Specific") });
}
