/// <summary>
/// The hub's goals, in order. Each completes those before it, but for the last.
/// </summary>
internal static class HubGoals
{
    /// <summary>
    /// Nothing comes before this one, so the list of goals completed with it is empty.
    /// </summary>
    public static GoalData WinKey => Goal("WinKey");

    public static GoalData HandInKey => Goal("HandInKey", WinKey);

    public static GoalData WinCube => Goal("WinCube", HandInKey);

    /// <summary>
    /// Names only its direct forerunner; the reach back to WinKey runs through WinCube and
    /// HandInKey, so a goal put in between must be linked on both sides.
    /// </summary>
    public static GoalData HandInCube => Goal("HandInCube", WinCube);

    /// <summary>To bring all creatures to the daycare.</summary>
    public static GoalData Daycare =>
        GoalData.Define(
            "Hub",
            "Daycare",
            [],
            ("DaycareNights", static () => Creatures.Roster.AllZedAveves.Any(IsMissingAtNight)),
            ("DaycareRing", static () => Creatures.Roster.AllZedAveves.All(static creature => creature.IsCollected))
        );

    /// <summary>
    /// Daycare stands last in the order but outside the chain: it names no goal to complete along
    /// with it.
    /// </summary>
    public static GoalDataSet All =>
        Asset("Hub", static name => new GoalDataSet { Name = name, _orderedGoals = [WinKey, HandInKey, WinCube, HandInCube, Daycare] });

    static bool IsMissingAtNight(ZedAveveData creature) =>
        !creature.IsCollected && (creature.LevelData == Levels.AnnexOvertime || creature.LevelData == Levels.DozewellOvertime);

    static GoalData Goal(string name, params GoalData[] completedToo) => GoalData.Define("Hub", name, completedToo);
}
