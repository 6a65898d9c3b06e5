using System.Globalization;
using Vorlix;
using Vorlix.Locomotion;

/// <summary>
/// Binds the running game to one save slot; all progress is saved through it. Gameplay code requests a save, and the write is
/// deferred until the screen is faded to black or the player leaves the level or the game.
/// </summary>
internal sealed class SessionManager : VXGameManagerBase
{
    /// <summary>Entering this level reloads all slots from their files.</summary>
    internal LevelData? _mainMenuLevelData;

    int _saveSlotID;
    SaveSlotData? _sessionSaveData;
    bool _isBound, _saveRequested, _subscribedToSaveEvents;

    // Unscaled time of the last requested save, in seconds; negative before the first.
    float _lastTime = -1;

    static State Shared => Run.Get<State>();

    public static SessionManager? instance => Shared.Instance.Live();

    /// <summary>Raised before a write, for objects to copy their state into their records.</summary>
    public static VXCallback OnSaveStart => Shared.SaveStart;

    /// <summary>Whether saves also capture the state of the level's objects.</summary>
    public static bool IsSavingEnabled => Shared._savingEnabled;

    public static void SetSavingEnabled(bool enabled)
    {
        if (enabled == IsSavingEnabled)
            return;

        Shared._savingEnabled = enabled;
        Log.Info($"Saving enabled: {enabled}");
    }

    // ---- slot

    public void InitializeFromSlot(int slotID)
    {
        (_saveSlotID, _isBound) = (slotID, true);
        _sessionSaveData = SaveManager.instance?.GetSaveDataFromSlot(slotID);
        // Play time so far belongs to the previous slot.
        _lastTime = -1;
        if (_sessionSaveData is not null)
            Log.Info($"Using SaveData from slot {slotID}");
    }

    public bool IsBoundTo(int slot) => _isBound && _saveSlotID == slot;

    public int GetSlotNumber() => _saveSlotID;

    /// <summary>The current slot's data. Before a slot is chosen, a blank record that is never written.</summary>
    public SaveSlotData GetSessionData() => _sessionSaveData ??= new SaveSlotData();

    // ---- saving

    public void RequestSave()
    {
        _saveRequested = true;
        Log.Info("Save requested.");
    }

    /// <summary>Writes a pending save. Returns false if none is pending, or if the write failed; the request then stays pending.</summary>
    public bool ProcessRequestedSave()
    {
        if (!_saveRequested)
            return false;

        var now = Time.UnscaledNow;
        var data = GetSessionData();
        data.totalPlayTime += _lastTime > 0 ? now - _lastTime : 0;
        data.lastSaveTime = Application.Now;
        _lastTime = now;
        var isWritten = SaveSessionData();
        _saveRequested = _isBound && !isWritten;
        return isWritten;
    }

    /// <summary>Writes a pending save when the player quits, whatever the level is doing.</summary>
    public void SaveBeforeLeaving() => SaveAtAnyMoment(ProcessRequestedSave);

    /// <summary>Saves immediately, whether requested or not. Doesn't update the play time.</summary>
    public bool SaveSessionData()
    {
        if (SaveManager.useSaving && IsSavingEnabled)
            OnSaveStart.Run();

        var data = GetSessionData();
        data.slotInUse = true;
        if (!_isBound)
        {
            Log.Info("No save slot is chosen: progress is kept in memory only");
            return false;
        }

        if (SaveManager.instance?.Save(_saveSlotID, data) != true)
            return false;

        Log.Info("Session data saved.");
        return true;
    }

    // ---- records

    public void RegisterLevelObject<T>(SavableBase<T> component) where T : SaveDataBase, new() => GetSessionData().RegisterLevelObject(component);

    public void RegisterOptionsData(OptionsManager.VXOptionsData data) => GetSessionData().RegisterOptionsData(data);

    public void RegisterZedAveveSaveData(ZedAveveBase creature) => GetSessionData().RegisterZedAveveSaveData(creature);

    public StateMachineSaveData? GetZedAveveSaveData(VXInstanceIDData data) => GetSessionData().GetZedAveveSaveData(data);

    public StateMachineSaveData? GetZedAveveSaveData(string id) => GetSessionData().GetZedAveveSaveData(id);

    /// <summary>Saves a hidden creature's state. The saved state never decreases.</summary>
    public void UpdateZedAveveSaveData(ZedAveveBase creature)
    {
        if (GetZedAveveSaveData(creature.Data.VXID) is { } record)
            record.stateIndex = Math.Max(record.stateIndex, creature.CurrentStateIndex);
    }

    // ---- queries

    /// <summary>When the play-through began, as strings. Some puzzles are seeded from them.</summary>
    public void GetStartDateAndTime(out string startDate, out string startTime) =>
        (startDate, startTime) = (GetSessionData().startDate, GetSessionData().startTime);

    public string GetHumanReadablePlaytime()
    {
        var time = TimeSpan.FromSeconds(Math.Clamp(GetSessionData().totalPlayTime, 0, int.MaxValue));
        return time >= TimeSpan.FromHours(1)
            ? string.Create(CultureInfo.InvariantCulture, $"{time.Hours}:{time.Minutes:00}")
            : $"{time.Minutes} {Localisation.Translate("Time_Minutes")}";
    }

    /// <summary>Time and date, as the player's language writes them.</summary>
    public string GetHumanReadableLastSaveTime() =>
        GetSessionData().lastSaveTime.ToString(Localisation.Translate("Time_SaveFormat"), CultureInfo.InvariantCulture);

    /// <summary>Name of the player's chosen hand skin. Empty in menu levels.</summary>
    public string GetSavedHandSkin() => IsInMenu ? "" : GetSessionData().currentHandSkin;

    // ---- lifecycle

    protected override void OnCreate()
    {
        if (instance is not null)
        {
            Object.Destroy();
            return;
        }

        Shared.Instance = this;
        VXCore.OnNewScene += OnNewScene;
        base.OnCreate();
    }

    protected override void OnStart() => SubscribeToSaveEvents(true);

    protected override void OnDestroy()
    {
        VXCore.OnNewScene -= OnNewScene;
        SubscribeToSaveEvents(false);
    }

    static bool IsInMenu => LevelManager.instance?.IsInMenuScene() ?? false;

    void SubscribeToSaveEvents(bool subscribe)
    {
        if (subscribe == _subscribedToSaveEvents)
            return;

        _subscribedToSaveEvents = subscribe;
        if (subscribe)
        {
            Elevator.OnArrived += OnElevatorArrived;
            Application.Quitting += OnQuitting;
            VXTeleportManager.OnTeleportFadedToBlack.AddCallback(OnTeleportFadeToBlack);
            OptionsLoader.OnReturnToGame.AddCallback(OnReturnFromOptions);
            PlayerHandSkinManager.OnSkinApplied.AddCallback(OnHandSkinUpdated);
        }
        else
        {
            Elevator.OnArrived -= OnElevatorArrived;
            Application.Quitting -= OnQuitting;
            VXTeleportManager.OnTeleportFadedToBlack.RemoveCallback(OnTeleportFadeToBlack);
            OptionsLoader.OnReturnToGame.RemoveCallback(OnReturnFromOptions);
            PlayerHandSkinManager.OnSkinApplied.RemoveCallback(OnHandSkinUpdated);
        }
    }

    void OnNewScene()
    {
        SetSavingEnabled(true);
        if (_mainMenuLevelData is not null && LevelManager.instance?.ActiveLevel == _mainMenuLevelData)
            SaveManager.instance?.RefreshAllSavesFromData();
    }

    void OnElevatorArrived(Floor floor) => RequestSave();

    void OnTeleportFadeToBlack(VXTeleportPoint? start, VXTeleportPoint destination) => ProcessRequestedSave();

    void OnQuitting()
    {
        // What was set in the options room would otherwise be written only on the way back.
        if (OptionsLoader.InsideOptionsRoutine)
            RequestSave();

        SaveBeforeLeaving();
    }

    void OnReturnFromOptions() => SaveAtAnyMoment(SaveSessionData);

    /// <summary>Leaves the level's objects out during a ride: what lies in a moving cabin would be saved halfway up the shaft.</summary>
    static void SaveAtAnyMoment(Func<bool> save)
    {
        var wasEnabled = IsSavingEnabled;
        SetSavingEnabled(wasEnabled && Scenes.FindFirst<Elevator>() is not { IsMoving: true });
        save();
        SetSavingEnabled(wasEnabled);
    }

    void OnHandSkinUpdated(HandSkinData skin)
    {
        if (IsInMenu)
            return;

        GetSessionData().SetCurrentHandSkin(skin);
        RequestSave();
    }

    sealed class State
    {
        public SessionManager? Instance { get; set; }
        public VXCallback SaveStart { get; } = new();
        public bool _savingEnabled = true;
    }
}
