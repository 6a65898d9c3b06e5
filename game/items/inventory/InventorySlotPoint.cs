/// <summary>
/// The attach point of an <see cref="InventorySlot"/>. Unlike other points it moves, so its trigger sweeps over items that nobody offered.
/// </summary>
internal sealed class InventorySlotPoint : ItemAttachPoint, IWell
{
    /// <summary>Metres from its seat. Any closer, an item that was just taken would snap straight back.</summary>
    const float MIN_OFFER_DISTANCE = 0.08f;

    Transform IWell.Floor => AttachLocation;

    public Vector3 SeatOf(SceneObject thing) =>
        AttachLocation.PointToWorld(
            thing.Get<AttachableItem>()?.ItemAttachData.GetAttachSettingsForPoint(Data).TransformData.Position ?? Vector3.Zero
        );

    /// <summary>
    /// Offers the slot to an item that was inside the trigger all along: since before the pack opened, or since it was taken out.
    /// </summary>
    public void OfferTo(AttachableItem heldItem)
    {
        if (Vector3.Distance(heldItem.Transform.Position, SeatOf(heldItem.Object)) > MIN_OFFER_DISTANCE)
            RetryAttach(heldItem.Object);
    }

    protected override void SendActionEvents(ActionPayload payload, SceneObject? target, Contact? contact)
    {
        if (target is not null && ItemManager.IsItem(target, out var item) && !InventoryOpening.IsLyingStill(item) && !IsBesideBand(item))
            base.SendActionEvents(payload, target, contact);
    }

    /// <summary>Whether the hand that holds the waistband has the item as well, and so can't mean to put it in.</summary>
    bool IsBesideBand(Item item) => Object.GetInParents<InventoryFannyPack>()?.PantsWaist.GrabbingHand?.HeldItem == item;
}
