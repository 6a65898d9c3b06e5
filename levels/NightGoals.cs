/// <summary>
/// What the operator gives hints on at night: a level's creatures, and what has to be done first for some of them. Whether a goal is
/// reached is read from the world, so it needs no record of its own.
/// </summary>
/// <param name="level">Begins the goals' names and terms.</param>
internal sealed class NightGoals(string level, params (string Name, Func<bool> IsDone)[] goals)
{
    /// <summary>In order.</summary>
    public GoalDataSet All =>
        Asset($"{level}Overtime", name => new GoalDataSet
        {
            Name = name,
            _orderedGoals = [.. goals.Select(goal => Goal(goal.Name)), Posting],
        });

    /// <summary>To put a creature into the cabin's chute. Comes first while the player carries one.</summary>
    GoalData Posting =>
        Asset($"{level}Overtime_Posting", name => new GoalData
        {
            Name = name,
            _hintData = new("Cabin_NightHint_Posting_Vague", "Cabin_NightHint_Posting_Specific"),
        });

    public GoalData Goal(string name) =>
        Asset($"{level}Overtime_{name}", asset => new GoalData
        {
            Name = asset,
            _hintData = new($"{level}_NightHint_{name}_Vague", $"{level}_NightHint_{name}_Specific"),
        });

    /// <summary>
    /// Brings the goals up to date on arrival, whenever the player goes somewhere, so also before HELP can be pulled, and after each creature.
    /// </summary>
    public void Place(BasicEventData posted)
    {
        ChannelRelay.On(LevelRestorer.Restored).Call(CompleteGoals).OnlyInOvertime();
        ChannelRelay.On(VXTeleportManager.OnActivePointChanged).Call(CompleteGoals).OnlyInOvertime();
        ChannelRelay.On(posted).Call(CompleteGoals).OnlyInOvertime();
    }

    void CompleteGoals()
    {
        foreach (var (name, isDone) in goals)
        {
            if (isDone())
                GoalManager.SetComplete(Goal(name));
            else
                GoalManager.Reopen(Goal(name));
        }

        var carriesCreature = Scenes
            .FindAll<ZedAveveBase>(includeInactive: true)
            .Exists(static creature => creature.Item.IsInInventory || creature.Item.InteractiveObject.HasInteractor());
        if (carriesCreature && GoalManager.GetNextGoal() == Posting)
            return;

        GoalManager.SetComplete(Posting);
        // Puts it first, which only works on a completed goal.
        if (carriesCreature)
            GoalManager.Reopen(Posting);
    }
}
