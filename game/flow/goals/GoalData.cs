/// <summary>One objective of a level.</summary>
internal sealed class GoalData : DataAsset
{
    internal HintDef _hintData;

    /// <summary>Goals that are completed automatically with this one.</summary>
    internal List<GoalData> _autoCompleteGoals = [];

    /// <summary>Goals that come first, whatever the order: without them this one can't be reached.</summary>
    internal List<GoalData> _neededGoals = [];

    public HintDef HintData => _hintData;

    public IReadOnlyList<GoalData> AutoCompleteGoals => _autoCompleteGoals;

    /// <summary>A goal of a level, with the hints <c>LEVEL_Hint_NAME_Vague</c> and <c>LEVEL_Hint_NAME_Specific</c>.</summary>
    /// <param name="completedToo">The goals that are completed automatically with this one.</param>
    public static GoalData Define(string level, string name, params GoalData[] completedToo) =>
        NamedAssets.Asset($"{level}_{name}", asset => new GoalData
        {
            Name = asset,
            _hintData = new($"{level}_Hint_{name}_Vague", $"{level}_Hint_{name}_Specific"),
            _autoCompleteGoals = [.. completedToo],
        });

    /// <summary>Localization keys of a goal's two hints: a vague one, and one that gives the solution.</summary>
    internal readonly record struct HintDef([property: Term] string _vagueToken, [property: Term] string _specificToken);
}

/// <summary>All goals of a level, in order.</summary>
internal sealed class GoalDataSet : DataAsset
{
    internal IReadOnlyList<GoalData> _orderedGoals = [];

    public IReadOnlyList<GoalData> OrderedGoals => _orderedGoals;

    public void InitializeSet() => GoalManager.InitializeGoalList(_orderedGoals);
}
