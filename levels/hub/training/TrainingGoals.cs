using static NamedAssets;

/// <summary>The way to the first trophy, step by step.</summary>
internal static class TrainingGoals
{
    public static GoalData Lamp => Goal("Lamp");
    public static GoalData Gear => Goal("Gear");
    public static GoalData Dial => Goal("Dial");

    /// <summary>Who finds the glass open has done all that comes before, however the dial stands now.</summary>
    public static GoalData Lever => Goal("Lever", Lamp, Gear, Dial);

    public static GoalData Trophy => Goal("Trophy");

    public static GoalDataSet All => Asset(new GoalDataSet { Name = "Training", _orderedGoals = [Lamp, Gear, Dial, Lever, Trophy] });

    static GoalData Goal(string name, params GoalData[] autoCompleted)
    {
        var goal = new GoalData { Name = $"Training_{name}", _hintData = new($"Training_Hint_{name}_Vague", $"Training_Hint_{name}_Specific") };
        goal._autoCompleteGoals.AddRange(autoCompleted);
        return Asset(goal);
    }
}
