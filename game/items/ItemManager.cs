using System.Diagnostics.CodeAnalysis;

/// <summary>Registry of all items by data asset, including inactive ones.</summary>
internal static class ItemManager
{
    /// <summary>Lists are never empty: an entry is removed with its last item.</summary>
    static Dictionary<ItemData, List<Item>> _items => Run.Get<State>().Items;

    public static void Register(Item item)
    {
        if (_items.TryGetValue(item.Data, out var registered))
            registered.Add(item);
        else
            _items[item.Data] = [item];
    }

    public static void Unregister(Item item)
    {
        if (_items.TryGetValue(item.Data, out var registered) && registered.Remove(item) && registered.Count == 0)
            _items.Remove(item.Data);
    }

    /// <summary>The first item registered with this data, or null.</summary>
    public static Item? GetItem(ItemData data) => GetAllItemsOfType(data)?[0];

    /// <summary>Whether the game has such an item at the moment. One in the shut pack is inactive too, but only with the pack.</summary>
    public static bool Exists(ItemData data) => GetItem(data)?.Object.ActiveSelf == true;

    /// <summary>Whether the game has such an item, and it has left the place where the level begins with it.</summary>
    public static bool IsTaken(ItemData data) => Exists(data) && GetItem(data)!.AttachableItem is not { IsAtStart: true };

    /// <summary>The item on the given object if it has this data, otherwise null.</summary>
    public static Item? GetItem(ItemData data, SceneObject obj) => IsItem(obj, out var item) && item.Data == data ? item : null;

    /// <summary>The registry's live list, in registration order. Null if there are no such items.</summary>
    public static IReadOnlyList<Item>? GetAllItemsOfType(ItemData data) => _items.GetValueOrDefault(data);

    /// <summary>Gets a component from the first item registered with this data.</summary>
    public static T? GetComponentOnItem<T>(ItemData data)
        where T : class => GetItem(data)?.Object.Get<T>();

    /// <summary>One entry per item, null where the component is missing. Null if there are no such items.</summary>
    public static List<T?>? GetComponentsOnAllItemsOfType<T>(ItemData data)
        where T : class => GetAllItemsOfType(data)?.Select(static item => item.Object.Get<T>()).ToList();

    public static bool IsItem(SceneObject obj) => IsItem(obj, out _);

    public static bool IsItem(SceneObject obj, [NotNullWhen(true)] out Item? item)
    {
        item =
            obj.Get<Item>() is { } found && _items.TryGetValue(found.Data, out var registered) && registered.Contains(found) ? found : null;
        return item is not null;
    }

    /// <summary>Fills the buffer with active items inside a sphere and returns the count. An item's parents may be inactive.</summary>
    public static int GetItemsWithinRadius(Vector3 centre, float radius, Item[] results)
    {
        var count = 0;
        foreach (var items in _items.Values)
        {
            foreach (var item in items)
            {
                if (!item.Object.ActiveSelf || Vector3.DistanceSquared(item.Transform.Position, centre) > radius * radius)
                    continue;

                results[count++] = item;
                if (count == results.Length)
                    return count;
            }
        }

        return count;
    }

    /// <summary>Fills the buffer with active items whose position is inside the bounds and returns the count.</summary>
    public static int GetItemsWithinBounds(Bounds bounds, Item[] results)
    {
        var count = 0;
        foreach (var items in _items.Values)
        {
            foreach (var item in items)
            {
                if (!IsItemWithinBounds(bounds, item))
                    continue;

                results[count++] = item;
                if (count == results.Length)
                    return count;
            }
        }

        return count;
    }

    public static bool IsItemWithinBounds(Bounds bounds, Item item) =>
        item.Object.ActiveInHierarchy && bounds.Contains(item.Transform.Position);

    /// <summary>For debug tools: the first item of each type.</summary>
    public static Item[] GetAllItems_EDITOR() => [.. _items.Values.Select(static items => items[0])];

    sealed class State
    {
        public Dictionary<ItemData, List<Item>> Items { get; } = [];
    }
}
