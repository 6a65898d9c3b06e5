/// <summary>
/// The training level's goals, in order. Each completes those before it, but for the last: class and shift can be repeated without Sleet.
/// </summary>
internal static class TrainingGoals
{
    public static GoalData Handling => Goal("Handling");
    public static GoalData Projector => Goal("Projector", Handling);
    public static GoalData Slides => Goal("Slides", Projector);
    public static GoalData Question => Goal("Question", Slides);
    public static GoalData Lunch => Goal("Lunch", Question);
    public static GoalData Memory => Goal("Memory", Lunch);
    public static GoalData Bobbin => Goal("Bobbin", Memory);
    public static GoalData Disguise => Goal("Disguise", Bobbin);
    public static GoalData Passed => Goal("Passed", Disguise);
    public static GoalData Sleet => Goal("Sleet");

    public static GoalDataSet All =>
        Asset("Training", static name => new GoalDataSet
        {
            Name = name,
            _orderedGoals = [Handling, Projector, Slides, Question, Lunch, Memory, Bobbin, Disguise, Passed, Sleet],
        });

    /// <summary>Opens a goal and all later ones again, so that the operator helps with what a player repeats.</summary>
    public static void ReopenFrom(GoalData goal)
    {
        All.InitializeSet();
        foreach (var earlier in goal.AutoCompleteGoals)
            GoalManager.SetComplete(earlier);
    }

    static GoalData Goal(string name, GoalData? previous = null) =>
        GoalData.Define("Training", name, previous is null ? [] : [.. previous._autoCompleteGoals, previous]);
}
