/// <summary>
/// Drives the main menu: the start button, the save slots, the chosen slot's panel, then the level at which that game continues.
/// </summary>
internal sealed class MainMenu : Component
{
    /// <summary>The panel's local heights.</summary>
    public const float PANEL_UP = -0.181f,
        PANEL_DOWN = -1.403f;

    /// <summary>Seconds that the panel takes to rise, and that it waits before.</summary>
    public const float PANEL_TIME = 1.5f,
        PANEL_DELAY = 0.25f;

    // Seconds.
    const float SLOT_DELAY = 0.3f,
        SLOT_SOUND_DELAY = 0.075f,
        SLOTS_RETURN_DELAY = 1;
    const float LOAD_FADE_TIME = 1.5f,
        DELETE_FADE_TIME = 1;

    const float PANEL_VOLUME = 0.5f;

    internal required LevelData _newGameLevel,
        _trainingLevel,
        _hubLevel;

    /// <summary>The ending level. A game that has entered it resumes there until it is completed.</summary>
    internal LevelData? _ceoEnding;

    internal VXMusicTrackData? _menuMusicClip;
    internal required MainMenuTrapDoor _trapDoor;
    internal required Transform _startButton,
        _saveSlotButtons,
        _optionsMenu;
    internal required Label _optionsHeader;

    /// <summary>Inactive until it warms the shaders, before the run's first level.</summary>
    internal required SceneObject _loadingScreenObject;

    internal readonly Listeners _listeners = new();

    // Seconds that the trap door stays open.
    internal float handScannerHideTime = 0.8f,
        saveSlotShowTime = 0.8f,
        saveSlotHideTime = 0.8f;

    /// <summary>The slot last chosen.</summary>
    internal int activeSlot = 2;

    Routine? _saveSlotSelectRoutine;
    bool _isSlotChosen;

    /// <summary>A level was chosen, so that there is nothing left to do in the menu.</summary>
    public static bool IsLoading
    {
        get => Run.Get<State>().IsLoading;
        private set => Run.Get<State>().IsLoading = value;
    }

    /// <summary>Fades out and loads a level, using the chosen slot.</summary>
    /// <param name="data">Null for the level at which the slot's game continues.</param>
    public void LoadLevel(LevelData? data)
    {
        if (IsLoading)
            return;

        IsLoading = true;
        StartRoutine(LoadLevelRoutine(data));
    }

    /// <summary>Empties the chosen slot behind a fade, and shows the slots again.</summary>
    public void OnDeleteData() => StartRoutine(DeleteDataRoutine());

    protected override void OnCreate() => (_startButton.Object.ActiveSelf, _saveSlotButtons.Object.ActiveSelf) = (true, false);

    protected override void OnEnable()
    {
        foreach (var (channel, handler) in Handlers())
            Hear(channel, handler);

        Hear(Localisation.LanguageChanged, OnLanguageChanged);
    }

    protected override void OnStart() => StartRoutine(Open());

    protected override void OnDestroy() => IsLoading = false;

    (BasicEventData? Channel, Action Handler)[] Handlers() =>
        [
            (_listeners.OnHandScannedEvent, OnHandScanned),
            (_listeners.OnStartEvent, OnStartPressed),
            (_listeners.OnSlot0Event, OnSlot0),
            (_listeners.OnSlot1Event, OnSlot1),
            (_listeners.OnSlot2Event, OnSlot2),
            (_listeners.OnSaveSlotsRetracted, OnSaveSlotsRetracted),
            (_listeners.OnOptionsMenuBack, OnOptionsMenuBack),
            (_listeners.OnOptionsMenuContinue, OnOptionsMenuContinue),
        ];

    IEnumerator Open()
    {
        yield return null;
        _optionsMenu.Object.ActiveSelf = false;
        VXMusicManager.SetPrimaryMusic(_menuMusicClip);
    }

    // ---- scanner, start button and slots

    void OnHandScanned() => _trapDoor.OpenAndCloseDoor(handScannerHideTime);

    void OnStartPressed()
    {
        _startButton.Object.ActiveSelf = false;
        ShowSaveSlots();
    }

    void ShowSaveSlots()
    {
        _isSlotChosen = false;
        _saveSlotButtons.Object.ActiveSelf = true;
        _listeners.OnSaveSlotsShow?.Invoke();
        _trapDoor.OpenAndCloseDoor(saveSlotShowTime);
        VXAudioManager.PlaySound3DFollowTransform("SaveButtons_Appear", _saveSlotButtons, delay: SLOT_SOUND_DELAY);
    }

    void OnSlot0() => OpenSlot(0);

    void OnSlot1() => OpenSlot(1);

    void OnSlot2() => OpenSlot(2);

    void OpenSlot(int slot)
    {
        // The buttons can still be hit while they sink, and the panel would then show one slot and act on another.
        if (!_isSlotChosen)
            Restart(ref _saveSlotSelectRoutine, OpenSlotRoutine(slot));
    }

    IEnumerator OpenSlotRoutine(int slot)
    {
        yield return VXYielders.WaitForSeconds(SLOT_DELAY);
        SessionManager.instance?.InitializeFromSlot(slot);
        OptionsManager.Initialize(force: true);
        (activeSlot, _isSlotChosen) = (slot, true);
        _listeners.OnSaveSlotSelected?.Invoke();
        _trapDoor.OpenAndCloseDoor(saveSlotHideTime);
        VXAudioManager.PlaySound3DFollowTransform("SaveButtons_Retract", _saveSlotButtons, delay: SLOT_SOUND_DELAY);
    }

    // ---- the slot's panel

    void OnSaveSlotsRetracted()
    {
        _saveSlotButtons.Object.ActiveSelf = false;
        VXAudioManager.PlaySound3DAtTransform("Options_Appear", _optionsMenu, PANEL_VOLUME);
        UpdateOptionsString();
        _optionsMenu.LocalPosition = _optionsMenu.LocalPosition with { Y = PANEL_DOWN };
        _optionsMenu.Object.ActiveSelf = true;
        Tween.LocalHeight(_optionsMenu, PANEL_UP, PANEL_TIME).Delay(PANEL_DELAY);
        _trapDoor.OpenDoor(instantly: false);
    }

    void UpdateOptionsString() => _optionsHeader.Content = $"{Localisation.Translate("MainMenu_Slot")} {activeSlot + 1}";

    void OnLanguageChanged()
    {
        UpdateOptionsString();
        // The game keeps it also if the player now goes back, or quits.
        if (_isSlotChosen && SessionManager.instance is { } session && session.GetSessionData().slotInUse)
            session.SaveSessionData();
    }

    void OnOptionsMenuBack() => StartRoutine(RetractPanel());

    IEnumerator RetractPanel()
    {
        VXInteractorManager.instance.SetInteractionEnabled(false);
        VXAudioManager.PlaySound3DAtTransform("Options_Retract", _optionsMenu, PANEL_VOLUME);
        Tween.Kill(_optionsMenu);
        yield return Tween.LocalHeight(_optionsMenu, PANEL_DOWN, PANEL_TIME);
        if (IsLoading)
        {
            HidePanelAtOnce();
            yield break;
        }

        _trapDoor.CloseDoor(instantly: false);
        VXInteractorManager.instance.SetInteractionEnabled(true);
        yield return VXYielders.WaitForSeconds(SLOTS_RETURN_DELAY);
        _optionsMenu.Object.ActiveSelf = false;
        ShowSaveSlots();
    }

    void HidePanelAtOnce()
    {
        _trapDoor.CloseDoor(instantly: true);
        _optionsMenu.Object.ActiveSelf = false;
    }

    /// <summary>Ends with the screen black, interaction off, and the panel gone.</summary>
    IEnumerator FadeOutPanel(float seconds)
    {
        VXInteractorManager.instance.SetInteractionEnabled(false);
        VXFade.FadeOut(seconds, ignoreTimestep: true);
        while (VXFade.IsFading())
            yield return null;

        HidePanelAtOnce();
    }

    IEnumerator DeleteDataRoutine()
    {
        yield return StartRoutine(FadeOutPanel(DELETE_FADE_TIME));
        SaveManager.instance?.ClearSaveDataFromSlot(activeSlot);
        OptionsManager.Initialize(force: true);
        VXInteractorManager.instance.SetInteractionEnabled(true);
        VXFade.FadeIn(DELETE_FADE_TIME, ignoreTimestep: true);
        while (VXFade.IsFading())
            yield return null;

        ShowSaveSlots();
    }

    // ---- loading

    void OnOptionsMenuContinue() => LoadLevel(null);

    IEnumerator LoadLevelRoutine(LevelData? data)
    {
        yield return StartRoutine(FadeOutPanel(LOAD_FADE_TIME));
        if (!Run.Get<State>().HasWarmedShaders)
            yield return StartRoutine(WarmShaders());

        var level = data ?? ChooseLevel();
        OptionsManager.SaveOptionsData();
        SessionManager.instance?.SaveSessionData();
        VXInteractorManager.instance.SetInteractionEnabled(true);
        LevelManager.instance?.LoadLevel(level);
    }

    IEnumerator WarmShaders()
    {
        if (ScriptableShaderWarmer.NeedsShaderWarming() && Scenes.FindFirst<ScriptableShaderWarmer>() is { } warmer)
        {
            _loadingScreenObject.ActiveSelf = true;
            while (!warmer.ShadersLoaded)
                yield return null;
        }

        Log.Info("Shader warming complete!");
        Run.Get<State>().HasWarmedShaders = true;
    }

    /// <summary>Picks the level at which the slot's game continues. Unfinished training is reset and restarted.</summary>
    LevelData ChooseLevel()
    {
        var slot = SessionManager.instance?.GetSessionData();
        if (slot is not { slotInUse: true } || slot.GetSaveDataByLevel(_trainingLevel) is not { } training)
            return _newGameLevel;

        if (training.levelCompleted)
            return _ceoEnding is not null && slot.GetSaveDataByLevel(_ceoEnding) is { levelCompleted: false } ? _ceoEnding : _hubLevel;

        slot.ClearSaveDataForLevel(_trainingLevel, carryOverLevelCompletionValues: false);
        return _trainingLevel;
    }

    sealed class State
    {
        public bool HasWarmedShaders { get; set; }
        public bool IsLoading { get; set; }
    }

    internal sealed class Listeners
    {
        public BasicEventData? OnStartEvent,
            OnHandScannedEvent,
            OnSlot0Event,
            OnSlot1Event,
            OnSlot2Event;
        public BasicEventData? OnSaveSlotsRetracted,
            OnOptionsMenuBack,
            OnOptionsMenuContinue;

        /// <summary>Raised by the menu itself.</summary>
        [Raises]
        public BasicEventData? OnSaveSlotsShow,
            OnSaveSlotSelected;
    }
}
