/// <summary>
/// Makes an item an ingredient of the summoning table. It fades out while something is summoned from it, and is gone afterwards.
/// </summary>
internal sealed class SummoningIngredient : SummonedObject
{
    internal Type _tag;

    public enum Type
    {
        None = 0,
        Cow = 1,
        Bee = 2,
        Water = 3,
        Chalkboard = 4,
    }

    public VXCallback OnConsumed { get; } = new();

    public Type Tag => _tag;

    /// <summary>Doesn't change the verdict on an ingredient that already lies on the table.</summary>
    public void OverrideTag(Type tag) => _tag = tag;

    public override void UpdateSummoningProgress(float progress) => SetVisibility(1 - progress);

    public void CompleteSummon()
    {
        EndSummon(visibility: 0);
        Consume();
        Object.ActiveSelf = false;
    }

    public void CancelSummon() => EndSummon(visibility: 1);

    public void Consume() => OnConsumed.Run();
}
