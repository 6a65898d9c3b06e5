using Vorlix;
using Vorlix.Audio;
using Vorlix.InteractionSystem;

/// <summary>Drives the main menu: start button, save slot selection, then loading the level at which that game continues.</summary>
internal sealed class MainMenu : Component
{
    // Seconds.
    const float SLOT_DELAY = 0.3f;
    const float FADE_TIME = 1.5f;
    const float DELETE_FADE_TIME = 1;

    internal required LevelData _newGameLevel, _trainingLevel, _hubLevel;

    /// <summary>The ending level. A game that has entered it resumes there until it is completed.</summary>
    internal LevelData? _ceoEnding;

    internal VXMusicTrackData? _menuMusicClip;
    internal required MainMenuTrapDoor _trapDoor;

    /// <summary>Inactive until it warms the shaders, before the run's first level.</summary>
    internal required LoadingScreenHelper _loadingScreen;

    /// <summary>Unpowered until the start button is pressed.</summary>
    internal required IReadOnlyList<PushButtonAdvanced> _saveSlotButtons;

    internal readonly Listeners _listeners = new();

    // Seconds that the trap door stays open.
    internal float handScannerHideTime = 0.8f, saveSlotShowTime = 0.8f, saveSlotHideTime = 0.8f;

    /// <summary>The slot last chosen.</summary>
    internal int activeSlot = 2;

    Routine? _saveSlotSelectRoutine;
    bool _isLoading;

    /// <summary>Fades out and loads a level, using the chosen slot.</summary>
    /// <param name="data">Null for the level at which the slot's game continues.</param>
    public void LoadLevel(LevelData? data)
    {
        if (_isLoading)
            return;

        _isLoading = true;
        StartRoutine(LoadLevelRoutine(data));
    }

    /// <summary>Empties the chosen slot behind a fade.</summary>
    public void OnDeleteData() => StartRoutine(DeleteDataRoutine());

    protected override void OnEnable()
    {
        _listeners.OnStartEvent?.Subscribe(OnStartPressed);
        _listeners.OnHandScannedEvent?.Subscribe(OnHandScanned);
        _listeners.OnSlot0Event?.Subscribe(OnSlot0);
        _listeners.OnSlot1Event?.Subscribe(OnSlot1);
        _listeners.OnSlot2Event?.Subscribe(OnSlot2);
    }

    protected override void OnDisable()
    {
        _listeners.OnStartEvent?.Unsubscribe(OnStartPressed);
        _listeners.OnHandScannedEvent?.Unsubscribe(OnHandScanned);
        _listeners.OnSlot0Event?.Unsubscribe(OnSlot0);
        _listeners.OnSlot1Event?.Unsubscribe(OnSlot1);
        _listeners.OnSlot2Event?.Unsubscribe(OnSlot2);
    }

    protected override void OnStart() => VXMusicManager.SetPrimaryMusic(_menuMusicClip);

    void OnHandScanned() => _trapDoor.OpenAndCloseDoor(handScannerHideTime);

    void OnStartPressed()
    {
        foreach (var button in _saveSlotButtons)
            button.SetPowered(true);

        _trapDoor.OpenAndCloseDoor(saveSlotShowTime);
        VXAudioManager.PlaySound3DAtTransform("SaveButtons_Appear", _saveSlotButtons[1].Transform);
    }

    void OnSlot0() => OpenSlot(0);

    void OnSlot1() => OpenSlot(1);

    void OnSlot2() => OpenSlot(2);

    void OpenSlot(int slot)
    {
        _saveSlotSelectRoutine?.Stop();
        _saveSlotSelectRoutine = StartRoutine(OpenSlotRoutine(slot));
    }

    IEnumerator OpenSlotRoutine(int slot)
    {
        yield return VXYielders.WaitForSeconds(SLOT_DELAY);
        SessionManager.instance?.InitializeFromSlot(slot);
        OptionsManager.Initialize(force: true);
        activeSlot = slot;
        _trapDoor.OpenAndCloseDoor(saveSlotHideTime);
        VXAudioManager.PlaySound3DAtTransform("SaveButtons_Retract", _saveSlotButtons[1].Transform);
        LoadLevel(null);
    }

    IEnumerator LoadLevelRoutine(LevelData? data)
    {
        VXInteractorManager.instance.SetInteractionEnabled(false);
        VXFade.FadeOut(FADE_TIME, ignoreTimestep: true);
        while (VXFade.IsFading())
            yield return null;

        if (!Run.Get<State>().HasWarmedShaders)
            yield return StartRoutine(WarmShaders());

        var level = data ?? ChooseLevel();
        OptionsManager.SaveOptionsData();
        SessionManager.instance?.SaveSessionData();
        VXInteractorManager.instance.SetInteractionEnabled(true);
        LevelManager.instance?.LoadLevel(level);
    }

    IEnumerator DeleteDataRoutine()
    {
        VXInteractorManager.instance.SetInteractionEnabled(false);
        VXFade.FadeOut(DELETE_FADE_TIME, ignoreTimestep: true);
        while (VXFade.IsFading())
            yield return null;

        SaveManager.instance?.ClearSaveDataFromSlot(activeSlot);
        OptionsManager.Initialize(force: true);
        VXInteractorManager.instance.SetInteractionEnabled(true);
        VXFade.FadeIn(DELETE_FADE_TIME, ignoreTimestep: true);
    }

    IEnumerator WarmShaders()
    {
        if (ScriptableShaderWarmer.NeedsShaderWarming())
        {
            _loadingScreen.Object.ActiveSelf = true;
            while (!_loadingScreen._warmer.ShadersLoaded)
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
    }

    internal sealed class Listeners
    {
        public BasicEventData? OnStartEvent, OnHandScannedEvent, OnSlot0Event, OnSlot1Event, OnSlot2Event;
    }
}
