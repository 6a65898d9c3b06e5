/// <summary>One objective of a level.</summary>
internal sealed class GoalData : DataAsset
{
    internal HintDef _hintData;

    /// <summary>
    /// Hints for when the world has overtaken the first ones: what those send the player for has been taken, or a machine needs power again.
    /// Of all that apply, the last is given.
    /// </summary>
    internal IReadOnlyList<LaterHint> _laterHints = [];

    /// <summary>Goals that are completed automatically with this one.</summary>
    internal List<GoalData> _autoCompleteGoals = [];

    /// <summary>Goals that come first, whatever the order: without them this one can't be reached.</summary>
    internal List<GoalData> _neededGoals = [];

    /// <summary>What is right at the moment.</summary>
    public HintDef HintData => _laterHints.LastOrDefault(static later => later.Applies())?.Hints ?? _hintData;

    public IReadOnlyList<GoalData> AutoCompleteGoals => _autoCompleteGoals;

    /// <summary>A goal of a level, with the hints <c>LEVEL_Hint_NAME_Vague</c> and <c>LEVEL_Hint_NAME_Specific</c>.</summary>
    /// <param name="completedToo">The goals that are completed automatically with this one.</param>
    /// <param name="later">The names of later hints, and when they apply.</param>
    public static GoalData Define(string level, string name, GoalData[] completedToo, params (string Name, Func<bool> Applies)[] later) =>
        NamedAssets.Asset($"{level}_{name}", asset => new GoalData
        {
            Name = asset,
            _hintData = HintDef.Of($"{level}_Hint", name),
            _laterHints = [.. later.Select(hint => new LaterHint(HintDef.Of($"{level}_Hint", hint.Name), hint.Applies))],
            _autoCompleteGoals = [.. completedToo],
        });

    /// <summary>Localization keys of a goal's two hints: a vague one, and one that gives the solution.</summary>
    internal readonly record struct HintDef([property: Term] string _vagueToken, [property: Term] string _specificToken)
    {
        /// <summary>Gives the plain hint its placeholder: a place that is known only when the hint is given.</summary>
        public Func<string>? Place { get; init; }

        public static HintDef Of(string prefix, string name) => new($"{prefix}_{name}_Vague", $"{prefix}_{name}_Specific");
    }

    internal sealed record LaterHint(HintDef Hints, Func<bool> Applies);
}

/// <summary>All goals of a level, in order.</summary>
internal sealed class GoalDataSet : DataAsset
{
    internal IReadOnlyList<GoalData> _orderedGoals = [];

    public IReadOnlyList<GoalData> OrderedGoals => _orderedGoals;

    public void InitializeSet() => GoalManager.InitializeGoalList(_orderedGoals);
}
