using System.Diagnostics.CodeAnalysis;

/// <summary>
/// Records which kinds of item are in the player's fanny pack, one item of each kind. Every scene starts with an empty record.
/// </summary>
internal sealed class Inventory : VXGameManagerBase
{
    public static VXCallback<Item> OnItemAdded => Run.Get<State>().ItemAdded;

    public static VXCallback<Item> OnItemRemoved => Run.Get<State>().ItemRemoved;

    public static bool IsEmpty => _items.Count == 0;

    static Dictionary<ItemData, Item> _items => Run.Get<State>().Items;

    /// <summary>Does nothing if an item of the same kind is recorded already.</summary>
    public static void AddItem(Item item)
    {
        if (_items.TryAdd(item.Data, item))
            OnItemAdded.Run(item);
    }

    /// <summary>Records the first item of the kind, if there is one.</summary>
    public static void AddItem(ItemData kind)
    {
        if (ItemManager.GetItem(kind) is { } item)
            AddItem(item);
    }

    /// <summary>Removes the item's kind, even if another item of that kind was recorded.</summary>
    public static void RemoveItem(Item item)
    {
        if (_items.Remove(item.Data))
            OnItemRemoved.Run(item);
    }

    public static void RemoveItem(ItemData kind)
    {
        if (ItemManager.GetItem(kind) is { } item)
            RemoveItem(item);
    }

    public static bool Contains(ItemData kind) => _items.ContainsKey(kind);

    public static bool ContainsItemWithSurfaceType(SurfaceTag.Type type, [NotNullWhen(true)] out Item? item)
    {
        foreach (var recorded in _items.Values)
        {
            item = recorded;
            if (recorded.HasSurfaceType(type))
                return true;
        }

        item = null;
        return false;
    }

    /// <summary>Forgets all items, without calling <see cref="OnItemRemoved"/>.</summary>
    public static void ClearInventory() => _items.Clear();

    /// <summary>For debug tools.</summary>
    public static List<Item> GetAllItems_EDITOR() => [.. _items.Values];

    protected override void OnEnable() => Hear(VXSceneManager.OnRightBeforeSceneChange, ClearInventory);

    sealed class State
    {
        public Dictionary<ItemData, Item> Items { get; } = [];
        public VXCallback<Item> ItemAdded { get; } = new();
        public VXCallback<Item> ItemRemoved { get; } = new();
    }
}
