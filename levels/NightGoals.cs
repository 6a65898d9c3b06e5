/// <summary>
/// What the operator gives hints on at night: a level's creatures, each with the steps on the way to it. Everything is read from the world, so
/// it needs no record of its own.
/// </summary>
/// <param name="level">Begins the goals' names and terms.</param>
/// <param name="goals">In order.</param>
internal sealed class NightGoals(string level, params NightGoal[] goals)
{
    public GoalDataSet All =>
        Asset($"{level}Overtime", name => new GoalDataSet
        {
            Name = name,
            _orderedGoals = [.. goals.Select(goal => Goal(goal.Creature)), Posting],
        });

    /// <summary>To put a creature into the cabin's chute. Comes first while the player carries one.</summary>
    GoalData Posting =>
        Asset($"{level}Overtime_Posting", name => new GoalData
        {
            Name = name,
            _hintData = GoalData.HintDef.Of("Cabin_NightHint", "Posting"),
        });

    /// <summary>To find a creature.</summary>
    public GoalData Goal(string creature) => Asset($"{level}Overtime_{creature}", name =>
        {
            var (_, firstHint, laterHints) = Array.Find(goals, goal => goal.Creature == creature)!;
            return new GoalData
            {
                Name = name,
                _hintData = Hints(firstHint),
                _laterHints =
                [
                    .. laterHints.Select(later => new GoalData.LaterHint(Hints(later.Name), later.Applies)),
                    CreatureHints.AtLarge(creature),
                ],
            };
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

    GoalData.HintDef Hints(string name) => GoalData.HintDef.Of($"{level}_NightHint", name);

    void CompleteGoals()
    {
        foreach (var creature in Creatures.Roster.AllZedAveves)
        {
            if (creature.IsCollected && Array.Exists(goals, goal => goal.Creature == creature.Name))
                GoalManager.SetComplete(Goal(creature.Name));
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

/// <param name="Creature">The name of its data.</param>
/// <param name="FirstHint">The name of the hints on how to begin.</param>
/// <param name="LaterHints">Those on what comes next, in order, and whether the player has got so far. The last that applies is given.</param>
internal sealed record NightGoal(string Creature, string FirstHint, params (string Name, Func<bool> Applies)[] LaterHints);
