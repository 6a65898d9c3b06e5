/// <summary>
/// The opening of the pulled waistband. An item that passes through it from above goes into the first free slot once no hand holds it,
/// so the player needn't aim.
/// </summary>
internal sealed class InventoryOpening : VXObjectBase
{
    const float NEARBY_ITEMS_RADIUS = 5; // metres
    const float REST_SPEED = 0.05f; // metres per second

    internal required InventoryFannyPack _InventoryFannyPack;

    readonly Item[] _nearbyItems = new Item[100];

    /// <summary>The items that have been above the opening, and inside the band ever since.</summary>
    readonly HashSet<Item> _potentialItemsToAdd = new(8);

    /// <summary>What was taken out since the pack was opened. It goes back in, also beside another of its kind.</summary>
    readonly HashSet<Item> _takenOut = [];

    int _nearbyItemsCount;
    bool _inventoryOpen;

    /// <summary>Whether the item rests on something. A pack that is opened against a table must not swallow what lies there.</summary>
    public static bool IsLyingStill(Item item) =>
        !item.InteractiveObject.HasInteractor() && item.InteractiveObject.Rigidbody.velocity.Length() < REST_SPEED;

    protected override void OnEnable()
    {
        Hear(InventoryFannyPack.OnOpen, OnOpen);
        Hear(InventoryFannyPack.OnClose, OnClose);
        foreach (var slot in _InventoryFannyPack._InventorySlots)
            Hear(slot.AttachPoint.OnItemDetached, OnItemRemoved);

        SubscribeToLateUpdate(true);
    }

    protected override void OnLateUpdate()
    {
        if (!_inventoryOpen)
            return;

        var pack = _InventoryFannyPack.Transform;
        var towardsGrab = _InventoryFannyPack.PantsWaist.GrabLocationPostion - pack.Position;
        var inwards = Vector3.Cross(towardsGrab, -pack.Right);
        foreach (var item in _nearbyItems.AsSpan(0, _nearbyItemsCount))
        {
            if (
                item is { IsDestroyed: false, AttachableItem: { AttachPoint: not InventorySlotPoint } attachable }
                && (!item.IsInInventory || _takenOut.Contains(item))
            )
                CheckItem(attachable, hasPassed: Vector3.Dot(item.Transform.Position - pack.Position, inwards) > 0);
        }

        if (_InventoryFannyPack.PantsWaist.OtherHand?.HeldItem?.AttachableItem is not { } held)
            return;

        foreach (var slot in _InventoryFannyPack._InventorySlots)
            slot.AttachPoint.OfferTo(held);
    }

    protected override void OnDisable()
    {
        SubscribeToLateUpdate(false);
        OnClose();
    }

    void CheckItem(AttachableItem attachable, bool hasPassed)
    {
        var item = attachable.Item;
        if (!_InventoryFannyPack.PantsWaist.IsPointInsidePantsWaist(item.Transform.Position))
            _potentialItemsToAdd.Remove(item);
        else if (!hasPassed && !IsLyingStill(item))
            _potentialItemsToAdd.Add(item);
        // An item that has only just been taken out can't attach yet, and stays a candidate until it can.
        else if (hasPassed && !item.InteractiveObject.HasInteractor() && attachable.CanAttach && _potentialItemsToAdd.Remove(item))
            _InventoryFannyPack.AddItem(attachable);
    }

    void OnOpen()
    {
        _inventoryOpen = true;
        _takenOut.Clear();
        _nearbyItemsCount = ItemManager.GetItemsWithinRadius(_InventoryFannyPack.Transform.Position, NEARBY_ITEMS_RADIUS, _nearbyItems);
    }

    void OnClose()
    {
        _inventoryOpen = false;
        _potentialItemsToAdd.Clear();
    }

    /// <summary>An item that is taken out and let go inside the band goes back in.</summary>
    void OnItemRemoved(AttachableItem removed)
    {
        _potentialItemsToAdd.Add(removed.Item);
        _takenOut.Add(removed.Item);
    }
}
