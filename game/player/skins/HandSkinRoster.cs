/// <summary>A hand skin, and how many creatures must be collected to unlock it.</summary>
internal readonly record struct HandSkinSettings(HandSkinData SkinData, int DuvuvCountToUnlock = 0);

/// <summary>All hand skins, in the order in which they are unlocked. Entry 0 is the starting skin.</summary>
internal sealed class HandSkinRoster : DataAsset
{
    internal required HandSkinData _DefaultSkin;
    internal required IReadOnlyList<HandSkinSettings> _AllHandSkinSettings;

    public int Count => _AllHandSkinSettings.Count;

    /// <summary>The index is clamped to the roster.</summary>
    public HandSkinSettings GetSkinAtIndex(int index) => _AllHandSkinSettings[Math.Clamp(index, 0, Count - 1)];

    public HandSkinSettings GetFirstUnlockableHandSkin() => _AllHandSkinSettings[1];

    /// <summary>An empty name gives the default skin. So does an unknown one, which is logged.</summary>
    public HandSkinSettings GetSkinByName(string? name) =>
        string.IsNullOrEmpty(name)
            ? new(_DefaultSkin)
            : FindOrDefault(skin => skin.Name == name, $"Could not find Hand Skin with name {name}");

    /// <summary>An unknown kind of item is logged, and gives the default skin.</summary>
    public HandSkinSettings GetSkinByCartridgeItemData(ItemData item) =>
        FindOrDefault(skin => skin.CartridgeItemData == item, $"Could not find Hand Skin associated with {item}");

    HandSkinSettings FindOrDefault(Func<HandSkinData, bool> matches, string error)
    {
        foreach (var entry in _AllHandSkinSettings)
        {
            if (matches(entry.SkinData))
                return entry;
        }

        Log.Error(error);
        return new(_DefaultSkin);
    }
}
