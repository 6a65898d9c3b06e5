using System.Diagnostics.CodeAnalysis;

/// <summary>Knows all items by their kinds, those on inactive objects too. Nobody has to search a scene for one.</summary>
internal static class ItemManager
{
    /// <summary>A kind is known only as long as there is an item of it.</summary>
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

    /// <summary>The first of its kind.</summary>
    public static Item? GetItem(ItemData data) => GetAllItemsOfType(data)?[0];

    /// <summary>The one on this very object, if it is of that kind.</summary>
    public static Item? GetItem(ItemData data, SceneObject obj) => IsItem(obj, out var item) && item.Data == data ? item : null;

    /// <summary>In the order in which they came. The list is the manager's own, and null if there are none.</summary>
    public static IReadOnlyList<Item>? GetAllItemsOfType(ItemData data) => _items.GetValueOrDefault(data);

    /// <summary>On the first of its kind.</summary>
    public static T? GetComponentOnItem<T>(ItemData data) where T : class => GetItem(data)?.Object.Get<T>();

    /// <summary>One entry for every item, null where it has none. Null if there are no such items.</summary>
    public static List<T?>? GetComponentsOnAllItemsOfType<T>(ItemData data) where T : class =>
        GetAllItemsOfType(data)?.Select(static item => item.Object.Get<T>()).ToList();

    public static bool IsItem(SceneObject obj) => IsItem(obj, out _);

    public static bool IsItem(SceneObject obj, [NotNullWhen(true)] out Item? item)
    {
        item = obj.Get<Item>() is { } found && _items.TryGetValue(found.Data, out var registered) && registered.Contains(found) ? found : null;
        return item is not null;
    }

    /// <summary>Those that lie around a place, as many as the buffer holds. What is above them may be inactive.</summary>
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

    /// <summary>Those whose middle lies in a box, as many as the buffer holds.</summary>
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

    public static bool IsItemWithinBounds(Bounds bounds, Item item) => item.Object.ActiveInHierarchy && bounds.Contains(item.Transform.Position);

    /// <summary>For makers: the first of every kind.</summary>
    public static Item[] GetAllItems_EDITOR() => [.. _items.Values.Select(static items => items[0])];

    sealed class State
    {
        public Dictionary<ItemData, List<Item>> Items { get; } = [];
    }
}
