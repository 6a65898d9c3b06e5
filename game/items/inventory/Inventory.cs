using Vorlix;

/// <summary>The player's inventory.</summary>
internal sealed class Inventory : VXGameManagerBase
{
    public static VXCallback<Item> OnItemAdded => Run.Get<State>().ItemAdded;

    public static VXCallback<Item> OnItemRemoved => Run.Get<State>().ItemRemoved;

    sealed class State
    {
        public VXCallback<Item> ItemAdded { get; } = new();
        public VXCallback<Item> ItemRemoved { get; } = new();
    }
}

/// <summary>The inventory pouch at the player's waist.</summary>
internal abstract class InventoryFannyPack : VXObjectBase
{
    /// <summary>Puts the item into a free slot, if there is one.</summary>
    public abstract void AddItem(AttachableItem item);
}
