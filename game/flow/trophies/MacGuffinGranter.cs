/// <summary>Puts the trophies that the player has won, and not handed in yet, into his pocket. The others aren't there.</summary>
internal sealed class MacGuffinGranter : Component
{
    internal required MacGuffinRoster _MacGuffinRoster;

    protected override void OnStart()
    {
        var pocket = Scenes.FindFirst<InventoryFannyPack>();
        foreach (var trophy in _MacGuffinRoster.MacGuffinData)
        {
            if (FindRecord(trophy) is not { } record || FindItem(trophy) is not { } item)
                continue;

            var isDue = record.levelCompleted && !record.macGuffinTurnedIn;
            item.Object.ActiveSelf = isDue;
            if (isDue)
                pocket?.AddItem(item);
        }
    }

    /// <summary>None of a level that the player has never seen.</summary>
    static LevelSaveData? FindRecord(MacGuffinData trophy) =>
        trophy._associatedLevel is { } level ? SessionManager.instance?.GetSessionData().GetSaveDataByLevel(level) : null;

    static AttachableItem? FindItem(MacGuffinData trophy) =>
        trophy._ceoOfficeItemData is { } kind ? ItemManager.GetComponentOnItem<AttachableItem>(kind) : null;
}
