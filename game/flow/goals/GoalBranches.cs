using Vorlix.Locomotion;

/// <summary>
/// Goals that the player may reach in any order, in branches. The branch whose places they were at last comes first, so the operator
/// talks about what they are stuck at.
/// </summary>
internal sealed class GoalBranches(params GoalBranch[] branches) : Component
{
    protected override void OnEnable() => VXTeleportManager.OnActivePointChanged.AddCallback(OnPointChanged);

    protected override void OnDisable() => VXTeleportManager.OnActivePointChanged.RemoveCallback(OnPointChanged);

    void OnPointChanged(VXTeleportPoint point)
    {
        if (Array.Find(branches, branch => branch.Places.Contains(point.Data)) is { } visited)
            GoalManager.Reorder([.. visited.Goals, .. branches.Where(branch => branch != visited).SelectMany(static branch => branch.Goals)]);
    }
}

/// <param name="Goals">In order.</param>
/// <param name="Places">Where the player works on this branch alone.</param>
internal sealed record GoalBranch(GoalData[] Goals, VXTeleportPointData[] Places);
