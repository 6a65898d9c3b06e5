/// <summary>Labels a save slot's button according to whether the slot holds a game.</summary>
internal sealed class SaveSlotButton : Component
{
    internal required int _slotNumber;
    internal required Text _progressLabel;

    public void Refresh()
    {
        var isInUse = SaveManager.instance?.GetSaveDataFromSlot(_slotNumber).slotInUse ?? false;
        _progressLabel.Content = Localisation.Translate(isInUse ? "MainMenu_Continue" : "MainMenu_NewGame");
    }

    protected override void OnEnable() => Refresh();
}
