internal static class GoalExtensions
{
    /// <summary>Stays at a place until HELP turns to it, and returns to the elevator, where the player pulls HELP.</summary>
    /// <returns>The goal that the hints would be about.</returns>
    public static GoalData? FindGoalAfter(this Visit visit, string place)
    {
        visit.StandAt(place);
        visit.Wait(GoalBranches.STAY);
        visit.StandAt("Elevator");
        return GoalManager.GetNextGoal();
    }
}
