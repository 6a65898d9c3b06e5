/// <summary>The items that a character carries out of sight. One of them may be in its pocket, from where a clip takes it out.</summary>
internal sealed class CharacterInventory : Component
{
    /// <summary>Index into <see cref="_startingInventory"/>; negative for an empty pocket.</summary>
    internal int _startingPocketItemIndex = -1;

    internal IReadOnlyList<ItemData> _startingInventory = [];

    readonly List<Item> _inventory = [];
    Item? _pocketItem;

    public void AddItemToInventory(ItemData itemData, bool putInPocket)
    {
        if (ItemManager.GetItem(itemData) is { } item)
            AddItemToInventory(item, putInPocket);
    }

    /// <summary>Deactivates the item's object.</summary>
    public void AddItemToInventory(Item item, bool putInPocket)
    {
        if (!_inventory.Contains(item))
        {
            _inventory.Add(item);
            item.Object.ActiveSelf = false;
        }

        if (putInPocket)
            MoveItemToPocket(item);
    }

    public void AddItemToInventory(AttachableItem attachableItem, bool putInPocket)
    {
        if (_inventory.Contains(attachableItem.Item))
            return;

        attachableItem.ForceDetach(useAttachTimeout: true);
        AddItemToInventory(attachableItem.Item, putInPocket);
    }

    public void MoveItemToPocket(Item item)
    {
        if (_inventory.Contains(item))
            SetPocketItem(item);
    }

    public void MoveItemToPocket(ItemData itemData)
    {
        if (_inventory.Find(item => item.Data == itemData) is { } held)
            SetPocketItem(held);
    }

    public void MoveTopItemToPocket()
    {
        if (_inventory.Count > 0)
            SetPocketItem(_inventory[0]);
    }

    /// <summary>Neither activates the item nor empties the pocket.</summary>
    public bool RemoveItemFromInventory(Item item) => _inventory.Remove(item);

    public bool RemoveItemFromInventory(ItemData itemData) => ItemManager.GetItem(itemData) is { } item && RemoveItemFromInventory(item);

    public Item? PeekPocketItem() => _pocketItem.Live();

    /// <summary>Gives up the pocket item, still inactive: the caller places and activates it.</summary>
    public Item? TakeItemOutOfPocket()
    {
        if (PeekPocketItem() is not { } item)
            return null;

        SetPocketItem(null);
        RemoveItemFromInventory(item);
        return item;
    }

    public void SetPocketItem(Item? item) => _pocketItem = item;

    protected override void OnStart()
    {
        foreach (var itemData in _startingInventory)
            AddItemToInventory(itemData, putInPocket: false);

        if (_startingPocketItemIndex >= 0 && _startingInventory.Count > 0)
            MoveItemToPocket(_startingInventory[Math.Min(_startingPocketItemIndex, _startingInventory.Count - 1)]);
    }
}
