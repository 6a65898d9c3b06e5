using static NamedAssets;

/// <summary>The training level's goals, in order.</summary>
internal static class TrainingGoals
{
    public static GoalData Lamp => Goal("Lamp");
    public static GoalData Gear => Goal("Gear");
    public static GoalData Dial => Goal("Dial");

    /// <summary>Opening the dome also completes all earlier goals, whatever the dial's current position.</summary>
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
