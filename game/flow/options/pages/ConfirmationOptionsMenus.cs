/// <summary>The page that asks before the chosen slot is deleted. Its button is powered only while the slider is at its end.</summary>
internal sealed class DeleteOptionsMenu : Component
{
    const float ARMED_TRAVEL = 0.95f;
    const int ARMED_STOP = 1;

    internal required AnchoredSlider _deleteSlider;
    internal required MenuButtonController _deleteButton,
        _backButton;

    /// <summary>Raised when the drum turns to this page.</summary>
    [Hears]
    internal BasicEventData? _deleteMenuActivated;

    public void ResetMenuState()
    {
        _deleteSlider.LoadedFromSave = true;
        _deleteSlider.SetCurrentMovementAmountFromSave(0, valueIsNormalized: true);
    }

    public void OnSliderMove(float raw, float normalized) => _deleteButton.SetButtonActive(normalized > ARMED_TRAVEL);

    public void OnSliderSettle(int position) => _deleteButton.SetButtonActive(position == ARMED_STOP);

    public void OnDelete() => Scenes.FindFirst<MainMenu>()?.OnDeleteData();

    public void OnBack() => Object.GetInParents<OptionsMenuController>()?.CancelDataDelete();

    protected override void OnEnable()
    {
        Hear(_deleteMenuActivated, ResetMenuState);
        Hear(_deleteSlider.OnSettle, OnSliderSettle);
        Hear(_deleteSlider.OnMove, OnSliderMove);
        Hear(_deleteButton.Button.OnActivate, OnDelete);
        Hear(_backButton.Button.OnActivate, OnBack);
        ResetMenuState();
    }
}

/// <summary>The page that asks before the player leaves a level for the main menu.</summary>
internal sealed class QuitOptionsMenu : Component
{
    const float FADE_TIME = 1; // seconds

    internal required LevelData _mainMenuLevel;
    internal required MenuButtonController _quitButton,
        _backButton;

    public void OnQuit() => StartRoutine(Quit());

    public void OnBack() => Object.GetInParents<OptionsMenuController>()?.CancelDataDelete();

    protected override void OnEnable()
    {
        Hear(_quitButton.Button.OnActivate, OnQuit);
        Hear(_backButton.Button.OnActivate, OnBack);
    }

    /// <summary>The level manager unpauses the game, and enables interaction again once the menu has loaded.</summary>
    IEnumerator Quit()
    {
        VXInteractorManager.instance.SetInteractionEnabled(false);
        // The options button could still leave the room, and so end this routine.
        OptionsLoader.instance?.Enabled = false;
        VXFade.FadeOut(FADE_TIME, ignoreTimestep: true);
        while (VXFade.IsFading())
            yield return null;

        OptionsManager.SaveOptionsData();
        LevelManager.instance?.LoadLevel(_mainMenuLevel);
    }
}
