/// <summary>Makes an item one that the summoning table can summon. It fades in meanwhile.</summary>
internal sealed class SummoningResult : SummonedObject
{
    // Nothing shows during the first tenth of a summoning.
    const float APPEARS_AT = 0.1f;

    internal required AttachableItem _AttachableItem;

    /// <summary>Runs whenever any item has been summoned.</summary>
    public static VXCallback OnItemSummoned => Run.Get<State>().ItemSummoned;

    public AttachableItem AttachableItem => _AttachableItem;

    public override void UpdateSummoningProgress(float progress) =>
        SetVisibility(Math.Clamp((progress - APPEARS_AT) / (1 - APPEARS_AT), 0, 1));

    public void CompleteSummon()
    {
        EndSummon(visibility: 1);
        OnItemSummoned.Run();
    }

    public void CancelSummon() => EndSummon(visibility: 0);

    sealed class State
    {
        public VXCallback ItemSummoned { get; } = new();
    }
}
