/// <summary>
/// Completes the operator's goals.
/// <code>
/// AnnexGoals.Fire.CompletedBy(campfire, CampFire.State.OnFire);
/// </code>
/// </summary>
internal static class GoalCompletion
{
    /// <summary>
    /// Completes the goal while the machine or prop is in one of the states, also when it was restored. Overtime has goals of its own.
    /// </summary>
    public static void CompletedBy<TState>(this GoalData goal, StateMachine machine, params TState[] states)
        where TState : IConvertible
    {
        var completer = new StateMachineGoalCompleter
        {
            _StateMachine = machine,
            _goalStateSet = new(goal, [.. states.Select(static state => state.ToInt32(null))]),
        };
        new SceneObject($"Goal {goal.Name}").Add(completer).DestroyedInOvertime();
    }

    /// <summary>
    /// The component whose state completes a goal: the first of its type, or the one on the named object. Its floor must have been placed.
    /// </summary>
    public static T Find<T>(string? name = null)
        where T : Component => Scenes.FindAll<T>(includeInactive: true).First(found => name is null || found.Object.Name == name);

    /// <summary>Completes the goal once the flag is set.</summary>
    public static void CompletedBy(this GoalData goal, ToggleTriggeredObject flag) =>
        goal.CompletedBy(flag, TriggeredObjectBase.State.Forward);

    /// <summary>Completes the goal when the channel is raised, as a flag's is again on each later visit.</summary>
    public static void CompletedBy(this GoalData goal, BasicEventData channel) =>
        new SceneObject($"Goal {goal.Name}").Add(new GoalCompleter { _goalData = goal, _completionEvent = channel }).DestroyedInOvertime();

    /// <summary>Completes the goal when the player takes the item, or has left it lying somewhere on an earlier visit.</summary>
    public static void CompletedByTaking(this GoalData goal, ItemData item)
    {
        new SceneObject($"Goal {goal.Name}").Add(new ItemGoalCompleter { _GoalData = goal, _ItemData = item }).DestroyedInOvertime();
        ChannelRelay
            .On(LevelRestorer.Restored)
            .Where(_ => ItemManager.Exists(item) && ItemManager.GetItem(item)!.AttachableItem is { IsAttached: false })
            .Call(() => GoalManager.SetComplete(goal))
            .DestroyedInOvertime();
    }

    /// <summary>
    /// Completes the goal once the save slot has all of the creatures in the state, or beyond it. That may have been on an earlier visit.
    /// </summary>
    public static void CompletedByCreatures(this GoalData goal, ZedAveveBase.State state, IReadOnlyList<ZedAveveData> creatures)
    {
        ChannelRelay.On(LevelRestorer.Restored).Call(Update).DestroyedInOvertime();
        ChannelRelay.On(VXTeleportManager.OnActivePointChanged).Call(Update).DestroyedInOvertime();
        ChannelRelay.On(ZedAveveChute.OnDuvuvDeposited).Call(Update).DestroyedInOvertime();

        void Update()
        {
            if (creatures.All(creature => creature.SavedState >= state))
                GoalManager.SetComplete(goal);
        }
    }
}
