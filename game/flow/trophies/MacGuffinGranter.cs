/// <summary>Adds the trophies that were won but not yet handed in to the player's inventory, and deactivates the others.</summary>
internal sealed class MacGuffinGranter : Component
{
    internal required MacGuffinRoster _MacGuffinRoster;

    /// <summary>The attach point at which trophies are handed in.</summary>
    internal ItemAttachPoint? _CEOHandAttachPoint;

    readonly List<MacGuffinMap> _MacGuffinMaps = [];
    InventoryFannyPack? _FannyPack;

    protected override void OnCreate() => _FannyPack = Player.instance?._FannyPack;

    protected override void OnStart()
    {
        foreach (var trophy in _MacGuffinRoster.MacGuffinData)
        {
            if (FindLevelSaveData(trophy) is { } record)
                _MacGuffinMaps.Add(new MacGuffinMap(trophy, record));
        }

        _MacGuffinMaps.ForEach(Grant);
    }

    /// <summary>Null for a level that the player has never entered.</summary>
    static LevelSaveData? FindLevelSaveData(MacGuffinData trophy) =>
        trophy._associatedLevel is { } level ? SessionManager.instance?.GetSessionData().GetSaveDataByLevel(level) : null;

    void Grant(MacGuffinMap trophy)
    {
        if (trophy.AttachableItem is not { } item)
            return;

        var isOwned = trophy._levelSaveData is { levelCompleted: true, macGuffinTurnedIn: false };
        item.Object.ActiveSelf = isOwned;
        if (!isOwned || _FannyPack is not { } pack)
            return;

        if (pack.IsFull)
            StartRoutine(MakeRoomFor(item, pack));
        else
            pack.AddItem(item);
    }

    /// <summary>Waits until the player sees it, and has something else hop out of the full pack.</summary>
    IEnumerator MakeRoomFor(AttachableItem trophy, InventoryFannyPack pack)
    {
        const float SECONDS = 0.6f; // after the fade, for a look around
        trophy.Object.ActiveSelf = false;
        while (LevelRestorer.IsRestoring || VXFade.IsFading())
            yield return null;

        yield return VXYielders.WaitForSeconds(SECONDS);
        trophy.Object.ActiveSelf = true;
        if (pack.IsFull && pack.Slots.LastOrDefault(IsNoTrophy)?.Item?.AttachableItem is { } toy)
            pack.Eject(toy);

        pack.AddItem(trophy);
    }

    bool IsNoTrophy(InventorySlot slot) => !_MacGuffinMaps.Exists(trophy => trophy.ItemData == slot.Item?.Data);

    /// <summary>Links a trophy to its level's save data and to its item in this scene.</summary>
    internal sealed record MacGuffinMap(MacGuffinData _macGuffinData, LevelSaveData _levelSaveData)
    {
        public ItemData? ItemData => _macGuffinData._ceoOfficeItemData;

        public AttachableItem? AttachableItem { get; } =
            _macGuffinData._ceoOfficeItemData is { } itemData ? ItemManager.GetComponentOnItem<AttachableItem>(itemData) : null;
    }
}
