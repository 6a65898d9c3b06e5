/// <summary>Labels a save slot's button with its number, and with whether the slot holds a game.</summary>
internal sealed class SaveSlotButton : Component
{
    internal required int _slotNumber;
    internal required Text _progressLabel,
        _slotTextLabel,
        _slotLabel;

    /// <summary>Shown if the slot had a game that can't be read.</summary>
    internal required Text _unreadableLabel;

    public void Refresh()
    {
        var isInUse = SaveManager.instance?.GetSaveDataFromSlot(_slotNumber).slotInUse ?? false;
        _progressLabel.Content = isInUse ? Localisation.Translate("MainMenu_Continue") : Localisation.Translate("MainMenu_NewGame");
        _slotTextLabel.Content = Localisation.Translate("MainMenu_Slot");
        _slotLabel.Content = $"{_slotNumber + 1}";
        _unreadableLabel.Object.ActiveSelf = SaveManager.instance?.IsUnreadable(_slotNumber) ?? false;
    }

    protected override void OnEnable() => Refresh();
}
