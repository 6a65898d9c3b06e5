/// <summary>The only sunflower seed. Whoever borrows it (the planter, the merchant, a carrot) sends it back to its bag.</summary>
internal sealed class SunflowerSeed : VXObjectBase
{
    internal AttachPointData _SeedBagAttachPointData = DozewellItems.SeedBag;

    /// <summary>Defaults to the attachable item on this object.</summary>
    internal AttachableItem? _AttachableItem;

    ItemAttachPoint? _SeedBagAttachPoint;

    public AttachableItem AttachableItem =>
        _AttachableItem ??= Object.Get<AttachableItem>()
            ?? throw new InvalidOperationException($"{Object.Name} is a seed but has no AttachableItem");

    public void ReturnToSeedBag()
    {
        if (_SeedBagAttachPoint is { } bag)
            AttachableItem.ForceAttach(bag, forceDetachFirst: true);
    }

    protected override void OnCreate()
    {
        base.OnCreate();
        _SeedBagAttachPoint = AttachPointManager.GetAttachPoint(_SeedBagAttachPointData);
    }
}
