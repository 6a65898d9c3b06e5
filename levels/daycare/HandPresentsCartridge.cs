/// <summary>
/// The item that holds a hand skin for the <see cref="HandPresentsMachine"/>. It is hidden until the daycare has unlocked it.
/// </summary>
internal sealed class HandPresentsCartridge : Component
{
    internal required Item _Item;
    internal readonly Delegates _Delegates = new();

    public Item Item => _Item;

    /// <summary>Makes the next grab count as taking the cartridge from the attendant.</summary>
    public void PrepForPlayerHandoff() => _Item.InteractiveObject.OnSelectByInteractor.AddCallback(OnTaken);

    protected override void OnRegister() => HandPresentsCartridgeManager.Register(this);

    protected override void OnStart()
    {
        if (!DaycareController.instance!.HasUnlockedCartridge(_Item.Data))
            Object.ActiveSelf = false;
    }

    protected override void OnDestroy() => HandPresentsCartridgeManager.Unregister(this);

    void OnTaken(VXInteractiveObjectBase cartridge, VXInteractorBase hand)
    {
        cartridge.OnSelectByInteractor.RemoveCallback(OnTaken);
        _Delegates.OnTakenFromDaycareAttendant?.Invoke();
    }

    internal sealed class Delegates
    {
        public BasicEventData? OnTakenFromDaycareAttendant;
    }
}

/// <summary>Finds the scene's cartridge of an item type, also while it is hidden.</summary>
internal static class HandPresentsCartridgeManager
{
    static Dictionary<ItemData, HandPresentsCartridge> Cartridges => Run.Get<State>().Cartridges;

    /// <summary>The first cartridge of a type wins.</summary>
    public static void Register(HandPresentsCartridge cartridge) => Cartridges.TryAdd(cartridge.Item.Data, cartridge);

    public static void Unregister(HandPresentsCartridge cartridge) => Cartridges.Remove(cartridge.Item.Data);

    public static HandPresentsCartridge? GetCartridge(ItemData? type) => type is null ? null : Cartridges.GetValueOrDefault(type);

    sealed class State
    {
        public Dictionary<ItemData, HandPresentsCartridge> Cartridges { get; } = [];
    }
}
