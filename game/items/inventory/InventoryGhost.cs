/// <summary>
/// While the pack is open, shows a held item's ghost in the free well that the player looks at, before the item touches any.
/// </summary>
internal sealed class InventoryGhost(InventoryFannyPack pack) : Component
{
    /// <summary>Metres from its seat within which the item, and not the gaze, chooses the well.</summary>
    const float NEAR_DISTANCE = 0.1f;

    (AttachableItem? Item, InventorySlotPoint? Well, bool IsInTrigger) _shown;

    protected override void OnLate()
    {
        var item = pack.IsOpen ? pack.PantsWaist.OtherHand?.HeldItem?.AttachableItem : null;
        // The item shows and hides its ghost itself as it enters and leaves triggers.
        Show((item, item is null ? null : FindWell(item), item?.HasNearbyAttachPoint == true));
    }

    protected override void OnDisable() => Show(default);

    void Show((AttachableItem? Item, InventorySlotPoint? Well, bool IsInTrigger) next)
    {
        if (next == _shown)
            return;

        if (_shown.Well is not null)
            _shown.Item.Live()?.InteractiveObject.Highlight?.HideGhost();

        _shown = next;
        if (next is ({ } item, { } well, _))
            item.ForceShowGhostForAttachPoint(well);
    }

    InventorySlotPoint? FindWell(AttachableItem item)
    {
        var head = Player.instance!.Head.Transform;
        var (best, smallestMiss) = ((InventorySlotPoint?)null, float.PositiveInfinity);
        foreach (var slot in pack._InventorySlots)
        {
            var well = slot.AttachPoint;
            if (slot.ContainsItem || !well.Fits(item.Object))
                continue;

            // Negative for a near seat, which so wins over any angle.
            var distance = Vector3.Distance(item.Transform.Position, well.SeatOf(item.Object)) - NEAR_DISTANCE;
            var miss = distance < 0 ? distance : well.DegreesFromGaze(head.Position, head.Forward);
            if (miss < smallestMiss)
                (best, smallestMiss) = (well, miss);
        }

        return best;
    }
}
