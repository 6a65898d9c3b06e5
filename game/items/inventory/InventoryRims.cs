/// <summary>Dims the free wells of the open pack while the hands hold only what doesn't fit them.</summary>
internal sealed class InventoryRims(InventoryFannyPack pack) : Component
{
    bool _areDim;

    protected override void OnLate()
    {
        var (one, other) = (pack.PantsWaist.GrabbingHand?.HeldItem, pack.PantsWaist.OtherHand?.HeldItem);
        var areDim = pack.IsOpen && (one ?? other) is not null && !Fits(one) && !Fits(other);
        if (areDim == _areDim)
            return;

        _areDim = areDim;
        foreach (var slot in pack._InventorySlots)
            AttachRing.SetLit(slot._Rim, isLit: !areDim && !slot.ContainsItem);
    }

    bool Fits(Item? item) => item is not null && pack._InventorySlots[0].AttachPoint.Fits(item.Object);
}
