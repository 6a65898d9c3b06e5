/// <summary>
/// Goals that the player may reach in any order, in branches. The branch whose places they stayed at last comes first, so the operator
/// talks about what they are stuck at. What a goal needs comes before it, from whichever branch.
/// </summary>
internal sealed class GoalBranches(params GoalBranch[] branches) : Component
{
    /// <summary>
    /// Seconds at a place before its branch comes first. A player who only passes, on the way back to the elevator, leaves sooner.
    /// </summary>
    public const float STAY = 4;

    protected override void OnEnable() => Hear(VXTeleportManager.OnActivePointChanged, OnPointChanged);

    void OnPointChanged(VXTeleportPoint point)
    {
        CancelCalls();
        if (Array.Find(branches, branch => branch.Places.Contains(point.Data) && branch.IsEquipped) is { } branch)
            CallLater(() => PutFirst(branch), STAY);
    }

    void PutFirst(GoalBranch visited)
    {
        // Where nothing is left to do, the player has come for the sake of another branch.
        if (!Array.TrueForAll(visited.Goals, GoalManager.GetState))
            GoalManager.Reorder([
                .. visited.Goals,
                .. branches.Where(branch => branch != visited).SelectMany(static branch => branch.Goals),
            ]);
    }
}

/// <param name="Goals">In order.</param>
/// <param name="Places">Where the player works on this branch alone.</param>
internal sealed record GoalBranch(GoalData[] Goals, VXTeleportPointData[] Places)
{
    /// <summary>If there are any, the player works on this branch only with one of them, in the hand or the pack.</summary>
    public ItemData[] Tools { get; init; } = [];

    public bool IsEquipped =>
        Tools.Length == 0
        || Array.Exists(Tools, static tool =>
            ItemManager.GetItem(tool) is { } item && (item.IsInInventory || item.InteractiveObject.HasInteractor())
        );
}
