using System.Globalization;

/// <summary>
/// Binds the running game to one save slot; all progress is saved through it. Gameplay code requests a save, and the write is
/// deferred until the screen is faded to black or the player leaves the level or the game. What is under way in a level and can't be saved
/// half done pauses the saving of the level's objects: until its end, saves keep them as they were before.
/// </summary>
internal sealed class SessionManager : VXGameManagerBase
{
    const float SNAPSHOT_INTERVAL = 2; // seconds

    /// <summary>Entering this level reloads all slots from their files.</summary>
    internal LevelData? _mainMenuLevelData;

    int _saveSlotID;
    SaveSlotData? _sessionSaveData;
    bool _isBound,
        _saveRequested,
        _subscribedToSaveEvents;

    float _nextSnapshotTime; // game time in seconds

    // Unscaled time of the last requested save, in seconds; negative before the first.
    float _lastTime = -1;

    static State Shared => Run.Get<State>();

    public static SessionManager? instance => Shared.Instance.Live();

    /// <summary>Raised before a write, for objects to copy their state into their records.</summary>
    public static VXCallback OnSaveStart => Shared.SaveStart;

    /// <summary>
    /// Raised every two seconds, for objects to put their last snapshot into their records and take a new one. So whoever quits during a
    /// pause comes back to some seconds before it, when what is under way had not begun.
    /// </summary>
    public static VXCallback OnSnapshot => Shared.Snapshot;

    /// <summary>Raised when a pause begins: the last snapshot may have been taken too late.</summary>
    public static VXCallback OnSnapshotDropped => Shared.SnapshotDropped;

    /// <summary>Whether saves also capture the state of the level's objects: nobody pauses that.</summary>
    public static bool IsSavingEnabled => !Shared.PauseOwners.IsLocked;

    /// <summary>Whose pauses they are, for the log.</summary>
    public static string DescribePauses() => $"{Shared.PauseOwners}";

    /// <summary>
    /// Pauses the saving of the level's objects, or ends a pause. Routines have <see cref="RoutineLocks.WithoutSaving"/> for it.
    /// </summary>
    /// <param name="owner">Whose pause it is. Others go on until their own owners end them.</param>
    public static void SetSavingEnabled(bool enabled, object? owner = null)
    {
        var wasEnabled = IsSavingEnabled;
        if (enabled)
            Shared.PauseOwners.Remove(owner ?? Shared);
        else
            Shared.PauseOwners.Add(owner ?? Shared);

        if (IsSavingEnabled == wasEnabled)
            return;

        Log.Info($"Saving enabled: {IsSavingEnabled}");
        if (!IsSavingEnabled)
            OnSnapshotDropped.Run();
    }

    // ---- slot

    public void InitializeFromSlot(int slotID)
    {
        // A request belongs to the game that it was made in. One whose write failed is the save manager's to repeat.
        _saveSlotID = slotID;
        _isBound = true;
        _saveRequested = false;
        Shared.HasMissedObjects = false;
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

    /// <summary>
    /// Writes a pending save, or what a pause has kept out of the last one. Returns false if none is pending, or if the write failed; the
    /// request then stays pending.
    /// </summary>
    public bool ProcessRequestedSave()
    {
        if (!_saveRequested && !(Shared.HasMissedObjects && IsSavingEnabled))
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

    /// <summary>Saves all that has been done, as the player leaves the level or the game. In a menu, there is nothing to save.</summary>
    public void SaveBeforeLeaving()
    {
        if (!IsInMenu)
            RequestSave();

        ProcessRequestedSave();
    }

    /// <summary>Copies the state of the level's objects into their records, for the next write. Does nothing during a pause.</summary>
    public static void StoreObjects()
    {
        if (!SaveManager.useSaving || !IsSavingEnabled)
            return;

        // What has just been switched on has its state only once it has started.
        Scenes.StartEnabled();
        OnSaveStart.Run();
    }

    /// <summary>Saves immediately, whether requested or not. Doesn't update the play time.</summary>
    public bool SaveSessionData()
    {
        StoreObjects();
        Shared.HasMissedObjects = !IsSavingEnabled;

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

    public void RegisterLevelObject<T>(SavableBase<T> component)
        where T : SaveDataBase, new() => GetSessionData().RegisterLevelObject(component);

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
            ? string.Create(CultureInfo.InvariantCulture, $"{(int)time.TotalHours}:{time.Minutes:00}")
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
        VXCore.OnNewScene.Subscribe(OnNewScene);
        base.OnCreate();
    }

    protected override void OnStart() => SubscribeToSaveEvents(true);

    protected override void OnTick()
    {
        if (Time.Now < _nextSnapshotTime)
            return;

        _nextSnapshotTime = Time.Now + SNAPSHOT_INTERVAL;
        if (!SaveManager.useSaving || !IsSavingEnabled || LevelRestorer.IsRestoring)
            return;

        Scenes.StartEnabled();
        OnSnapshot.Run();
    }

    protected override void OnDestroy()
    {
        VXCore.OnNewScene.Unsubscribe(OnNewScene);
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
            Elevator.OnArrived.Subscribe(OnElevatorArrived);
            Application.Quitting.AddCallback(SaveBeforeLeaving);
            VXTeleportManager.OnTeleportFadedToBlack.AddCallback(OnTeleportFadeToBlack);
            OptionsLoader.OnReturnToGame.AddCallback(OnReturnFromOptions);
            PlayerHandSkinManager.OnSkinApplied.AddCallback(OnHandSkinUpdated);
        }
        else
        {
            Elevator.OnArrived.Unsubscribe(OnElevatorArrived);
            Application.Quitting.RemoveCallback(SaveBeforeLeaving);
            VXTeleportManager.OnTeleportFadedToBlack.RemoveCallback(OnTeleportFadeToBlack);
            OptionsLoader.OnReturnToGame.RemoveCallback(OnReturnFromOptions);
            PlayerHandSkinManager.OnSkinApplied.RemoveCallback(OnHandSkinUpdated);
        }
    }

    void OnNewScene()
    {
        Shared.PauseOwners.Clear();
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
        public VXCallback Snapshot { get; } = new();
        public VXCallback SnapshotDropped { get; } = new();
        public LockOwners PauseOwners { get; } = new();

        /// <summary>The last save was written during a pause, without the level's objects.</summary>
        public bool HasMissedObjects { get; set; }
    }
}
