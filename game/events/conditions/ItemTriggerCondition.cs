/// <summary>Met while an item of an accepted kind is inside a trigger volume, held or not. Items in the inventory don't count.</summary>
internal sealed class ItemTriggerCondition : TriggerCondition
{
    internal required IReadOnlyList<ItemData> _AcceptedItemsData;

    // Remembered from the entry: an item that leaves by being pocketed or destroyed would no longer be recognised.
    readonly Dictionary<Body, Item> _acceptedItems = [];

    public VXCallback<Item> OnItemIntersect { get; } = new();
    public VXCallback<Item> OnItemRemoved { get; } = new();

    protected override void OnDisable()
    {
        _acceptedItems.Clear();
        base.OnDisable();
    }

    protected override void AddOrRemoveRigidbody(Body body, bool add)
    {
        base.AddOrRemoveRigidbody(body, add);
        if (
            add
            && IsActive
            && ItemManager.IsItem(body.Object, out var item)
            && !item.IsInInventory
            && _AcceptedItemsData.Contains(item.Data)
        )
        {
            _acceptedItems[body] = item;
            UpdateIsMet();
            OnItemIntersect.Run(item);
        }
        else if (!add && _acceptedItems.Remove(body, out item))
        {
            UpdateIsMet();
            OnItemRemoved.Run(item);
        }
    }

    protected override void UpdateIsMet()
    {
        var hasItem = _acceptedItems.Count > 0;
        if (IsMet != (hasItem ^ _invert))
            IsMet = hasItem;
    }
}
