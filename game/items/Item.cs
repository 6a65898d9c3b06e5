using Vorlix.InteractionSystem;

/// <summary>A kind of item.</summary>
internal sealed class ItemData : DataAsset;

/// <summary>A thing that the game knows by its kind.</summary>
internal sealed class Item : Component
{
    internal required ItemData _itemData;

    public ItemData Data => _itemData;

    public VXPhysicsInteractiveObject? InteractiveObject => Object.Get<VXPhysicsInteractiveObject>();

    protected override void OnRegister() => ItemManager.Register(this);

    protected override void OnDestroy() => ItemManager.Unregister(this);
}

/// <summary>Knows all items that there are.</summary>
internal static class ItemManager
{
    static List<Item> Items => Run.Get<State>().Items;

    /// <summary>The first of its kind.</summary>
    public static Item? GetItem(ItemData data) => Items.Find(item => item.Data == data);

    /// <summary>Those that lie around a place, as many as the buffer holds.</summary>
    public static int GetItemsWithinRadius(Vector3 centre, float radius, Item[] found)
    {
        var count = 0;
        foreach (var item in Items)
        {
            if (count < found.Length && item.Object.ActiveSelf && Vector3.DistanceSquared(item.Transform.Position, centre) <= radius * radius)
                found[count++] = item;
        }

        return count;
    }

    public static void Register(Item item) => Items.Add(item);

    public static void Unregister(Item item) => Items.Remove(item);

    sealed class State
    {
        public List<Item> Items { get; } = [];
    }
}
