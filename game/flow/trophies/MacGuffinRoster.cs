/// <summary>Describes one trophy.</summary>
internal sealed record MacGuffinData
{
    /// <summary>Localization key of the trophy's name.</summary>
    [Term]
    internal string _nameToken = "";

    /// <summary>The item that represents the trophy in the scene where it is handed in.</summary>
    internal ItemData? _ceoOfficeItemData;

    internal MacGuffinType _type;
    internal LevelData? _associatedLevel;

    public enum MacGuffinType
    {
        Key = 0,
        PuzzleCube = 1,
    }
}

/// <summary>All trophies of the game.</summary>
internal sealed class MacGuffinRoster : DataAsset
{
    internal IReadOnlyList<MacGuffinData> _macGuffinData = [];

    public IReadOnlyList<MacGuffinData> MacGuffinData => _macGuffinData;

    public int Count => _macGuffinData.Count;

    /// <summary>Returns an empty entry if no trophy matches.</summary>
    public MacGuffinData GetMacGuffinOfType(MacGuffinData.MacGuffinType type) => Find(trophy => trophy._type == type);

    /// <inheritdoc cref="GetMacGuffinOfType"/>
    public MacGuffinData GetMacGuffinByLevel(LevelData level) => Find(trophy => trophy._associatedLevel == level);

    MacGuffinData Find(Predicate<MacGuffinData> match) => _macGuffinData.FirstOrDefault(trophy => match(trophy), new MacGuffinData());
}
