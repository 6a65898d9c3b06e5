/// <summary>The first page of the main menu's drum: a greeting for a new game, or the play time and last save of a slot in use.</summary>
internal sealed class StartGameOptionsMenu : Component
{
    internal required SceneObject _startScreenContainer,
        _continueScreenContainer;
    internal required Label _PlayTime,
        _SaveTime;
    internal required MenuButtonController _deleteButton;

    protected override void OnEnable()
    {
        Hear(Localisation.LanguageChanged, Refresh);
        Refresh();
    }

    void Refresh()
    {
        var session = SessionManager.instance!;
        var isInUse = session.GetSessionData().slotInUse;
        (_startScreenContainer.ActiveSelf, _continueScreenContainer.ActiveSelf) = (!isInUse, isInUse);
        _deleteButton.SetButtonActive(isInUse);
        if (isInUse)
            (_PlayTime.Content, _SaveTime.Content) = (session.GetHumanReadablePlaytime(), session.GetHumanReadableLastSaveTime());
    }
}
