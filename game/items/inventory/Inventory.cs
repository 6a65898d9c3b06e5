using Vorlix;

/// <summary>What the player carries with him.</summary>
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

/// <summary>The pocket at the player's waist.</summary>
internal abstract class InventoryFannyPack : VXObjectBase
{
    /// <summary>Puts it where there is room, if there is any.</summary>
    public abstract void AddItem(AttachableItem item);
}
