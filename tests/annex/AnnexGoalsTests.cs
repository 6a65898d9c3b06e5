/// <summary>The operator's hints, where puzzles can be solved in any order.</summary>
public sealed class AnnexGoalsTests
{
    [Fact]
    public void HELP_speaks_of_the_branch_that_the_player_was_at_last()
    {
        using var visit = Visit.To<Annex>("Museum_Caveman");
        Assert.Equal(AnnexGoals.Ticket, GoalManager.GetNextGoal());
        GoalManager.SetComplete(AnnexGoals.Ticket);
        GoalManager.SetComplete(AnnexGoals.Crank);
        Assert.Equal(AnnexGoals.Fire, GoalManager.GetNextGoal());

        // The museum's hall leads everywhere, and changes nothing.
        var cases = new[]
        {
            ("Bathroom_Tub", AnnexGoals.Window),
            ("Museum_Hall", AnnexGoals.Window),
            ("DanceClub_Bar", AnnexGoals.Pipe),
            ("Museum_Dinosaur", AnnexGoals.Fire),
        };
        foreach (var (place, expected) in cases)
            Assert.Equal(expected, visit.FindGoalAfter(place));

        // What is done stays done, and the branch goes on with its next goal. After it come the others.
        GoalManager.SetComplete(AnnexGoals.Window);
        Assert.Equal(AnnexGoals.Glasses, visit.FindGoalAfter("DanceClub_Door"));
        GoalData[] rest =
        [
            AnnexGoals.Glasses,
            AnnexGoals.Rope,
            AnnexGoals.Fog,
            AnnexGoals.Fire,
            AnnexGoals.RightLeg,
            AnnexGoals.Pipe,
            AnnexGoals.Guard,
        ];
        foreach (var goal in rest)
        {
            Assert.Equal(goal, GoalManager.GetNextGoal());
            GoalManager.SetComplete(goal);
        }

        Assert.Equal(AnnexGoals.LeftLeg, GoalManager.GetNextGoal());
    }

    [Fact]
    public void After_the_key_was_fetched_HELP_speaks_of_the_creatures_that_are_still_at_large()
    {
        using var saves = new SaveFolder();
        saves.StartGame();
        using (var visit = Visit.FromTheStart(saves.Path))
        {
            visit.UntilIn(Levels.Menu);
            visit.LoadGame(Levels.Annex);
            visit.Find<MacGuffin>().SetState((int)MacGuffin.State.Collected);
            visit.Find<ZedAveveBase>("Alto").SetState(ZedAveveBase.State.Deposited);
            LevelManager.instance!.SetActiveLevelComplete(true);
            SessionManager.instance!.RequestSave();
            SessionManager.instance.SaveBeforeLeaving();
        }

        using var later = Visit.FromTheStart(saves.Path);
        later.UntilIn(Levels.Menu);
        later.LoadGame(Levels.Annex);
        Assert.True(GoalManager.GetState(AnnexGoals.Dance) && GoalManager.GetState(AnnexGoals.Stray("Alto")));
        foreach (var goal in GoalManager.Goals.TakeWhile(static goal => goal != AnnexGoals.Dance))
            GoalManager.SetComplete(goal);

        Assert.Equal(AnnexGoals.Stray("Burble"), GoalManager.GetNextGoal());
    }

    [Fact]
    public void HELP_in_overtime_speaks_of_what_is_still_to_be_done()
    {
        using var visit = Visit.To<Annex>("Elevator", level: static () => Levels.AnnexOvertime);
        Assert.Equal("AnnexOvertime_Gem", GoalManager.GetNextGoal()!.Name);
        var creatures = Scenes
            .FindAll<ZedAveveBase>()
            .Where(static creature => creature.Data == Creatures.Gem || creature.Data == Creatures.Kite);
        foreach (var creature in creatures)
            creature.SetState(ZedAveveBase.State.Deposited);
        visit.Find<TimeCapsule>().SetState(TimeCapsuleBuilder.YEARS - TimeCapsule.SLOW_SPEED_AGE_AMOUNT);

        Assert.Equal("AnnexOvertime_Icky", visit.FindGoalAfter("Bathroom_Tub")?.Name);
        Assert.Equal("AnnexOvertime_Eon", visit.FindGoalAfter("DanceClub_Deck")?.Name);

        var player = new DeskPlayer(visit);
        visit.Find<ElevatorIntro>().CompleteIntro();
        visit.Wait(1);
        player.Drag("lever_big_arm", 0, 300);
        visit.UntilSaid("Operator_Hint_Intro_01");
        player.Answer(yes: true);
        visit.UntilSaid("Annex_NightHint_Eon_Vague");
        player.Continue();
        visit.UntilSaid("Operator_Hint_More_02");
        player.Answer(yes: true);
        visit.UntilSaid("Annex_NightHint_Eon_Specific");
    }
}
