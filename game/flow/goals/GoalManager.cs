/// <summary>
/// Tracks the active level's goals for the hint system. Goal states aren't saved: they are derived from the world's state.
/// </summary>
internal static class GoalManager
{
    static State Shared => Run.Get<State>();

    /// <summary>Raised when a goal is completed, before its state is set.</summary>
    public static VXCallback<GoalData> OnGoalComplete => Shared.GoalComplete;

    public static IReadOnlyList<GoalData> Goals => Shared._Goals;

    /// <summary>Completion flags, parallel to <see cref="Goals"/>.</summary>
    public static IReadOnlyList<bool> GoalStates => Shared._GoalStates;

    /// <summary>Replaces the goal list and resets all goals to incomplete.</summary>
    public static void InitializeGoalList(IReadOnlyList<GoalData> dataList)
    {
        Shared._Goals = [.. dataList];
        Shared._GoalStates = new bool[dataList.Count];
    }

    /// <summary>Completes a goal and its auto-complete goals. Returns false if the level has no such goal.</summary>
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

    /// <summary>
    /// Takes a completed goal back whose result is undone. It comes first, unless it needs an open one: then the player has been busy with
    /// something else, and only what needs it comes later.
    /// </summary>
    public static void Reopen(GoalData data)
    {
        if (!GetState(data))
            return;

        Shared._GoalStates[IndexOfGoal(data)] = false;
        Reorder(data._neededGoals.TrueForAll(GetState) ? [data, .. Goals] : [.. Goals.Where(goal => goal != data), data]);
    }

    public static bool GetState(GoalData data) => IndexOfGoal(data) is >= 0 and var index && Shared._GoalStates[index];

    /// <summary>Index of the first incomplete goal, or -1 if all are complete.</summary>
    public static int GetNextGoalIndex() => Array.IndexOf(Shared._GoalStates, false);

    public static GoalData? GetNextGoal() => GetNextGoalIndex() is >= 0 and var index ? Shared._Goals[index] : null;

    /// <summary>
    /// Puts some of the goals into another order, each after those that it needs. Together they keep their places in the list, and each
    /// keeps its state.
    /// </summary>
    public static void Reorder(IEnumerable<GoalData> order)
    {
        var (goals, states) = (Shared._Goals, Shared._GoalStates);
        List<GoalData> ordered = [];
        foreach (var goal in order)
            Add(goal);

        bool[] orderedStates = [.. ordered.Select(GetState)];
        int[] places = [.. ordered.Select(IndexOfGoal).Order()];
        for (var i = 0; i < places.Length; i++)
            (goals[places[i]], states[places[i]]) = (ordered[i], orderedStates[i]);

        void Add(GoalData goal)
        {
            if (!goals.Contains(goal) || ordered.Contains(goal))
                return;

            // What is complete needs nothing any more, even if something before it has been undone.
            if (!GetState(goal))
                goal._neededGoals.ForEach(Add);

            ordered.Add(goal);
        }
    }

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
