/// <summary>Puts the trophies that the player has won, and not handed in yet, into his pocket. The others aren't there.</summary>
internal sealed class MacGuffinGranter : Component
{
    internal required MacGuffinRoster _MacGuffinRoster;

    /// <summary>Where the player is to hand them in.</summary>
    internal ItemAttachPoint? _CEOHandAttachPoint;

    readonly List<MacGuffinMap> _MacGuffinMaps = [];
    InventoryFannyPack? _FannyPack;

    protected override void OnCreate() => _FannyPack = Scenes.FindFirst<InventoryFannyPack>();

    protected override void OnStart()
    {
        foreach (var trophy in _MacGuffinRoster.MacGuffinData)
        {
            if (FindLevelSaveData(trophy) is { } record)
                _MacGuffinMaps.Add(new MacGuffinMap(trophy, record));
        }

        _MacGuffinMaps.ForEach(Grant);
    }

    /// <summary>None of a level that the player has never seen.</summary>
    static LevelSaveData? FindLevelSaveData(MacGuffinData trophy) =>
        trophy._associatedLevel is { } level ? SessionManager.instance?.GetSessionData().GetSaveDataByLevel(level) : null;

    void Grant(MacGuffinMap trophy)
    {
        if (trophy.AttachableItem is not { } item)
            return;

        var isOwned = trophy._levelSaveData is { levelCompleted: true, macGuffinTurnedIn: false };
        item.Object.ActiveSelf = isOwned;
        if (isOwned)
            _FannyPack?.AddItem(item);
    }

    /// <summary>A trophy, how far the player has come in its level, and what stands for it in this scene.</summary>
    internal sealed record MacGuffinMap(MacGuffinData _macGuffinData, LevelSaveData _levelSaveData)
    {
        public ItemData? ItemData => _macGuffinData._ceoOfficeItemData;

        public AttachableItem? AttachableItem { get; } = _macGuffinData._ceoOfficeItemData is { } itemData ? ItemManager.GetComponentOnItem<AttachableItem>(itemData) : null;
    }
}
