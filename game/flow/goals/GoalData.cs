/// <summary>A step on the way through a level.</summary>
internal sealed class GoalData : DataAsset
{
    internal HintDef _hintData;

    /// <summary>Done together with this one.</summary>
    internal readonly List<GoalData> _autoCompleteGoals = [];

    public HintDef HintData => _hintData;

    public IReadOnlyList<GoalData> AutoCompleteGoals => _autoCompleteGoals;

    /// <summary>The terms of two hints: one to think about, and one that says it.</summary>
    internal readonly record struct HintDef(string _vagueToken, string _specificToken);
}

/// <summary>All steps of a level, in order.</summary>
internal sealed class GoalDataSet : DataAsset
{
    internal IReadOnlyList<GoalData> _orderedGoals = [];

    public IReadOnlyList<GoalData> OrderedGoals => _orderedGoals;

    public void InitializeSet() => GoalManager.InitializeGoalList(_orderedGoals);
}
