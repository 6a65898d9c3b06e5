using System.Globalization;
using Vorlix;
using Vorlix.Locomotion;

/// <summary>
/// Binds the game that is played to one slot, and is the only way for progress to get there. Whoever has something worth keeping asks
/// for a save; it is written when the player sees nothing anyway, or leaves.
/// </summary>
internal sealed class SessionManager : VXGameManagerBase
{
    /// <summary>Whoever enters it finds what the files say.</summary>
    internal LevelData? _mainMenuLevelData;

    int _saveSlotID;
    SaveSlotData? _sessionSaveData;
    bool _isBound, _saveRequested, _subscribedToSaveEvents;

    // In real seconds; negative before the first save that counts.
    float _lastTime = -1;

    static State Shared => Run.Get<State>();

    public static SessionManager? instance => Shared.Instance.Live();

    /// <summary>Run before every write: everybody who keeps something writes it down now.</summary>
    public static VXCallback OnSaveStart => Shared.SaveStart;

    /// <summary>Whether the state of things in the level is written down too.</summary>
    public static bool IsSavingEnabled => Shared._savingEnabled;

    public static void SetSavingEnabled(bool enabled)
    {
        if (enabled == IsSavingEnabled)
            return;

        Shared._savingEnabled = enabled;
        Log.Info($"Saving enabled: {enabled}");
    }

    // ---- the slot

    public void InitializeFromSlot(int slotID)
    {
        (_saveSlotID, _isBound) = (slotID, true);
        _sessionSaveData = SaveManager.instance?.GetSaveDataFromSlot(slotID);
        // The time until now belongs to whoever played before.
        _lastTime = -1;
        if (_sessionSaveData is not null)
            Log.Info($"Using SaveData from slot {slotID}");
    }

    public bool IsBoundTo(int slot) => _isBound && _saveSlotID == slot;

    public int GetSlotNumber() => _saveSlotID;

    /// <summary>Before a slot is chosen, a blank record that no file gets.</summary>
    public SaveSlotData GetSessionData() => _sessionSaveData ??= new SaveSlotData();

    // ---- writing it

    public void RequestSave()
    {
        _saveRequested = true;
        Log.Info("Save requested.");
    }

    /// <summary>Writes what was asked for. False if nobody has asked, or if it couldn't be written: then it stays asked for.</summary>
    public bool ProcessRequestedSave()
    {
        if (!_saveRequested)
            return false;

        var now = Time.UnscaledNow;
        var data = GetSessionData();
        data.totalPlayTime += _lastTime > 0 ? now - _lastTime : 0;
        data.lastSaveTime = DateTime.Now;
        _lastTime = now;
        var isWritten = SaveSessionData();
        _saveRequested = _isBound && !isWritten;
        return isWritten;
    }

    /// <summary>Writes at once, asked for or not. The time that was played doesn't count yet.</summary>
    public bool SaveSessionData()
    {
        if (SaveManager.useSaving && IsSavingEnabled)
            OnSaveStart.Run();

        var data = GetSessionData();
        data.slotInUse = true;
        if (!_isBound)
        {
            Log.Warning("No save slot is chosen: progress is kept in memory only");
            return false;
        }

        if (SaveManager.instance?.Save(_saveSlotID, data) != true)
            return false;

        Log.Info("Session data saved.");
        return true;
    }

    // ---- what others keep in it

    public void RegisterLevelObject<T>(SavableBase<T> component) where T : SaveDataBase, new() => GetSessionData().RegisterLevelObject(component);

    public void RegisterOptionsData(OptionsManager.VXOptionsData data) => GetSessionData().RegisterOptionsData(data);

    public void RegisterZedAveveSaveData(ZedAveveBase creature) => GetSessionData().RegisterZedAveveSaveData(creature);

    public StateMachineSaveData? GetZedAveveSaveData(VXInstanceIDData data) => GetSessionData().GetZedAveveSaveData(data);

    public StateMachineSaveData? GetZedAveveSaveData(string id) => GetSessionData().GetZedAveveSaveData(id);

    /// <summary>What a creature has once been, it stays.</summary>
    public void UpdateZedAveveSaveData(ZedAveveBase creature)
    {
        if (GetZedAveveSaveData(creature.Data.VXID) is { } record)
            record.stateIndex = Math.Max(record.stateIndex, creature.CurrentStateIndex);
    }

    // ---- what it can tell

    /// <summary>As texts, which some puzzles are drawn from.</summary>
    public void GetStartDateAndTime(out string startDate, out string startTime) =>
        (startDate, startTime) = (GetSessionData().startDate, GetSessionData().startTime);

    public string GetHumanReadablePlaytime()
    {
        var time = TimeSpan.FromSeconds(GetSessionData().totalPlayTime);
        return time > TimeSpan.FromHours(1)
            ? string.Create(CultureInfo.InvariantCulture, $"{time.Hours}:{time.Minutes:00}")
            : $"{time.Minutes} {Terms.Translate("Time_Minutes")}";
    }

    public string GetHumanReadableLastSaveTime()
    {
        var saveTime = GetSessionData().lastSaveTime;
        return $"{saveTime.ToShortTimeString()} {saveTime.ToShortDateString()}";
    }

    /// <summary>The hands that the player has chosen. In a menu he has none of his own.</summary>
    public string GetSavedHandSkin() => IsInMenu ? "" : GetSessionData().currentHandSkin;

    // ---- its life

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
            VXTeleportManager.OnTeleportFadedToBlack.AddCallback(OnTeleportFadeToBlack);
            OptionsLoader.OnReturnToGame.AddCallback(OnReturnFromOptions);
            PlayerHandSkinManager.OnSkinApplied.AddCallback(OnHandSkinUpdated);
        }
        else
        {
            Elevator.OnArrived -= OnElevatorArrived;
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

    void OnReturnFromOptions() => SaveSessionData();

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
