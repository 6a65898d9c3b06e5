/// <summary>The operator's hints in the part of the Annex whose puzzles can be solved in any order.</summary>
public sealed class AnnexGoalsTests
{
    [Fact]
    public void The_next_goal_is_of_the_branch_that_the_player_was_at_last()
    {
        using var visit = Visit.To<Annex>("Museum_Caveman");
        Assert.Equal(AnnexGoals.Ticket, GoalManager.GetNextGoal());
        GoalManager.SetComplete(AnnexGoals.Ticket);
        GoalManager.SetComplete(AnnexGoals.Crank);
        Assert.Equal(AnnexGoals.Fire, GoalManager.GetNextGoal());

        // The museum's hall leads everywhere, and changes nothing.
        foreach (var (place, expected) in new[] { ("Bathroom_Tub", AnnexGoals.Window), ("Museum_Hall", AnnexGoals.Window), ("DanceClub_Bar", AnnexGoals.Pipe), ("Museum_Dinosaur", AnnexGoals.Fire) })
        {
            visit.StandAt(place);
            visit.Wait(GoalBranches.STAY);
            visit.StandAt("Elevator");
            Assert.Equal(expected, GoalManager.GetNextGoal());
        }

        // What is done stays done, and the branch goes on with its next goal. After it come the others.
        GoalManager.SetComplete(AnnexGoals.Window);
        visit.StandAt("DanceClub_Door");
        visit.Wait(GoalBranches.STAY);
        Assert.Equal(AnnexGoals.Glasses, GoalManager.GetNextGoal());
        GoalData[] rest = [AnnexGoals.Glasses, AnnexGoals.Rope, AnnexGoals.Fog, AnnexGoals.Fire, AnnexGoals.RightLeg, AnnexGoals.Pipe, AnnexGoals.Guard];
        foreach (var goal in rest)
        {
            Assert.Equal(goal, GoalManager.GetNextGoal());
            GoalManager.SetComplete(goal);
        }

        Assert.Equal(AnnexGoals.LeftLeg, GoalManager.GetNextGoal());
    }
}
