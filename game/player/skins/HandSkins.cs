using static NamedAssets;

/// <summary>The game's hand skins. Their names are stored in saved games.</summary>
internal sealed class HandSkins
{
    public static HandSkins All => Run.Get<HandSkins>();

    public HandSkinData Gloves { get; } = new()
    {
        Name = "Gloves",
        _nameToken = "HandSkin_Gloves_Name",
        _descriptionTokens = ["HandSkin_Gloves_Description"],
        _cartridgeItemData = ItemKind("Cartridge_Gloves"),
    };

    public HandSkinRoster Roster => field ??= new()
    {
        Name = "HandSkinRoster",
        _DefaultSkin = Gloves,
        _AllHandSkinSettings = [new(Gloves)],
    };

    /// <summary>Places the manager that dresses these hands.</summary>
    public void Place(HavrelHand leftHand, HavrelHand rightHand)
    {
        var (left, right) = (leftHand.Object.GetInChildren<PlayerHandRenderer>()!, rightHand.Object.GetInChildren<PlayerHandRenderer>()!);
        new SceneObject("Hand skins").Add(new PlayerHandSkinManager { _LeftHand = left, _RightHand = right, _HandSkinRoster = Roster });
    }
}
