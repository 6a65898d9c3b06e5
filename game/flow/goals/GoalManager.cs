using Vorlix;

/// <summary>Knows what the player has still to do in the present level, so that he can be given a hint. Nobody saves it: it follows from how things are.</summary>
internal static class GoalManager
{
    static State Shared => Run.Get<State>();

    /// <summary>Run when a goal is reached. It doesn't count as done yet.</summary>
    public static VXCallback<GoalData> OnGoalComplete => Shared.GoalComplete;

    public static IReadOnlyList<GoalData> Goals => Shared._Goals;

    /// <summary>Which of <see cref="Goals"/> are done.</summary>
    public static IReadOnlyList<bool> GoalStates => Shared._GoalStates;

    /// <summary>Forgets the last level and begins another.</summary>
    public static void InitializeGoalList(IReadOnlyList<GoalData> dataList)
    {
        Shared._Goals = [.. dataList];
        Shared._GoalStates = new bool[dataList.Count];
    }

    /// <summary>Marks it as done, and all that goes with it. False if this level has no such goal.</summary>
    public static bool SetComplete(GoalData data)
    {
        var index = IndexOfGoal(data);
        if (index < 0)
            return false;

        var states = Shared._GoalStates;
        if (states[index])
            return true;

        Log.Info($"Goal {data.Name} was completed!");
        OnGoalComplete.Run(data);
        states[index] = true;
        foreach (var linkedGoal in data.AutoCompleteGoals)
            SetComplete(linkedGoal);

        return true;
    }

    public static bool GetState(GoalData data) => IndexOfGoal(data) is >= 0 and var index && Shared._GoalStates[index];

    /// <summary>-1 when everything is done.</summary>
    public static int GetNextGoalIndex() => Array.IndexOf(Shared._GoalStates, false);

    public static GoalData? GetNextGoal() => GetNextGoalIndex() is >= 0 and var index ? Shared._Goals[index] : null;

    static int IndexOfGoal(GoalData data)
    {
        var index = Array.IndexOf(Shared._Goals, data);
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
