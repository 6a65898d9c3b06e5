using Vorlix;

/// <summary>What the player carries with him.</summary>
internal static class Inventory
{
    public static VXCallback<Item> OnItemAdded => Run.Get<State>().ItemAdded;

    sealed class State
    {
        public VXCallback<Item> ItemAdded { get; } = new();
    }
}

/// <summary>The pocket at the player's waist.</summary>
internal abstract class InventoryFannyPack : Component
{
    /// <summary>Puts it where there is room, if there is any.</summary>
    public abstract void AddItem(AttachableItem item);
}
