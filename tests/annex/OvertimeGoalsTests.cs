/// <summary>
/// Brings the overtime level of the annex, step by step, from the goal of the gem to that of Icky
/// and on to that of Eon. States are set directly and places are visited for GoalBranches.STAY, and
/// each later goal is read back in the elevator. Only then is the lever pulled, to check that the
/// operator's hints follow the goal: a vague one after the first yes, a specific one after the
/// second.
/// </summary>
public sealed class OvertimeGoalsTests
{
    [Fact]
    public void HELP_speaks_of_what_is_still_to_be_done()
    {
        using var visit = Visit.To<Annex>("Elevator", level: static () => Levels.AnnexOvertime);
        Assert.Equal("AnnexOvertime_Gem", GoalManager.GetNextGoal()!.Name);
        foreach (var creature in Scenes.FindAll<ZedAveveBase>().Where(static creature => creature.Data == Duvuvs.Gem || creature.Data == Duvuvs.Kite))
            creature.SetState(ZedAveveBase.State.Deposited);
        visit.Find<TimeCapsule>().SetState(8985);

        visit.StandAt("Bathroom_Tub");
        visit.Wait(GoalBranches.STAY);
        visit.StandAt("Elevator");
        Assert.Equal("AnnexOvertime_Icky", GoalManager.GetNextGoal()!.Name);
        visit.StandAt("DanceClub_Deck");
        visit.Wait(GoalBranches.STAY);
        visit.StandAt("Elevator");
        Assert.Equal("AnnexOvertime_Eon", GoalManager.GetNextGoal()!.Name);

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
