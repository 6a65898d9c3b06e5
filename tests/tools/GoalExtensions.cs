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

    /// <summary>The name of the hints that HELP would give now: NAME in <c>Annex_Hint_NAME_Vague</c>.</summary>
    public static string? NextHint => GoalManager.GetNextGoal()?.HintData._vagueToken.Split("Hint_")[1].Replace("_Vague", "");

    /// <inheritdoc cref="FindGoalAfter"/>
    /// <returns>The name of the hints.</returns>
    public static string? FindHintAfter(this Visit visit, string place)
    {
        visit.FindGoalAfter(place);
        return NextHint;
    }
}
