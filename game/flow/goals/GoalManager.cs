using Vorlix;

/// <summary>Knows what the player has still to do in the present level, so that he can be given a hint. Nobody saves it: it follows from how things are.</summary>
internal static class GoalManager
{
    static State Own => Run.Get<State>();

    /// <summary>Run when a goal is reached. It doesn't count as done yet.</summary>
    public static VXCallback<GoalData> OnGoalComplete => Own.GoalComplete;

    public static IReadOnlyList<GoalData> Goals => Own._Goals;

    /// <summary>Which of <see cref="Goals"/> are done.</summary>
    public static IReadOnlyList<bool> GoalStates => Own._GoalStates;

    /// <summary>Forgets the last level and begins another.</summary>
    public static void InitializeGoalList(IReadOnlyList<GoalData> dataList)
    {
        Own._Goals = [.. dataList];
        Own._GoalStates = new bool[dataList.Count];
    }

    /// <summary>Marks it as done, and all that goes with it. False if this level has no such goal.</summary>
    public static bool SetComplete(GoalData data)
    {
        var index = Find(data);
        if (index < 0)
            return false;

        var states = Own._GoalStates;
        if (states[index])
            return true;

        Log.Info($"Goal {data.Name} was completed!");
        OnGoalComplete.Run(data);
        states[index] = true;
        foreach (var companion in data.AutoCompleteGoals)
            SetComplete(companion);

        return true;
    }

    public static bool GetState(GoalData data) => Find(data) is >= 0 and var index && Own._GoalStates[index];

    /// <summary>-1 when everything is done.</summary>
    public static int GetNextGoalIndex() => Array.IndexOf(Own._GoalStates, false);

    public static GoalData? GetNextGoal() => GetNextGoalIndex() is >= 0 and var index ? Own._Goals[index] : null;

    static int Find(GoalData data)
    {
        var index = Array.IndexOf(Own._Goals, data);
        if (index < 0)
            Log.Warning($"State not found for goal {data.Name}");

        return index;
    }

    sealed class State
    {
        public GoalData[] _Goals = [];
        public bool[] _GoalStates = [];
        public VXCallback<GoalData> GoalComplete { get; } = new();
    }
}
