using System.Diagnostics.CodeAnalysis;

/// <summary>
/// Records which items are in the player's fanny pack, by their kind, and tells when a kind comes and goes. Every scene starts with an empty
/// record.
/// </summary>
internal sealed class Inventory : VXGameManagerBase
{
    public static VXCallback<Item> OnItemAdded => Run.Get<State>().ItemAdded;

    public static VXCallback<Item> OnItemRemoved => Run.Get<State>().ItemRemoved;

    public static bool IsEmpty => _items.Count == 0;

    static Dictionary<ItemData, List<Item>> _items => Run.Get<State>().Items;

    /// <summary>Tells nobody if the pack has another item of the same kind. An item that is restored may come twice.</summary>
    public static void AddItem(Item item)
    {
        if (_items.TryGetValue(item.Data, out var sameKind))
        {
            if (!sameKind.Contains(item))
                sameKind.Add(item);

            return;
        }

        _items.Add(item.Data, [item]);
        OnItemAdded.Run(item);
    }

    /// <summary>Records the first item of the kind, if there is one.</summary>
    public static void AddItem(ItemData kind)
    {
        if (ItemManager.GetItem(kind) is { } item)
            AddItem(item);
    }

    /// <summary>Removes the item, or another of its kind if that was recorded in its place. The kind goes with its last item.</summary>
    public static void RemoveItem(Item item)
    {
        if (!_items.TryGetValue(item.Data, out var sameKind))
            return;

        sameKind.RemoveAt(Math.Max(0, sameKind.IndexOf(item)));
        if (sameKind.Count > 0)
            return;

        _items.Remove(item.Data);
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
        foreach (var sameKind in _items.Values)
        {
            foreach (var recorded in sameKind)
            {
                item = recorded;
                if (recorded.HasSurfaceType(type))
                    return true;
            }
        }

        item = null;
        return false;
    }

    /// <summary>Forgets all items, without calling <see cref="OnItemRemoved"/>.</summary>
    public static void ClearInventory() => _items.Clear();

    /// <summary>For debug tools.</summary>
    public static List<Item> GetAllItems_EDITOR() => [.. _items.Values.SelectMany(static sameKind => sameKind)];

    protected override void OnEnable() => Hear(VXSceneManager.OnRightBeforeSceneChange, ClearInventory);

    sealed class State
    {
        public Dictionary<ItemData, List<Item>> Items { get; } = [];
        public VXCallback<Item> ItemAdded { get; } = new();
        public VXCallback<Item> ItemRemoved { get; } = new();
    }
}
