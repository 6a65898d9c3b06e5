using static NamedAssets;

/// <summary>The hub's goals, in order. The last is never completed, so the operator always answers.</summary>
internal static class HubGoals
{
    public static GoalData Training => Goal("Training");

    public static GoalDataSet All => Asset(new GoalDataSet { Name = "Hub", _orderedGoals = [Training, Goal("Idle")] });

    static GoalData Goal(string name) => Asset(new GoalData { Name = $"Hub_{name}", _hintData = new($"Hub_Hint_{name}_Vague", $"Hub_Hint_{name}_Specific") });
}
