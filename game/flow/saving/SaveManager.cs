/// <summary>Reads and writes the three save slots, one file each.</summary>
internal sealed class SaveManager : VXGameManagerBase
{
    public static readonly string baseFilename = "SaveData_Slot";

    const string MENU_FILE = "Menu.json";

    // Seconds.
    const float NOTICE_TIME = 12;
    const float RETRY_INTERVAL = 30;

    [Term]
    const string REFUSED_TERM = "Save_Refused";

    static readonly int _numSaveSlots = 3;

    readonly SaveSlotData[] _saveDataSlots = new SaveSlotData[_numSaveSlots];

    /// <summary>The slots whose last write failed: their files are older than their records. Each later write tries them too.</summary>
    readonly bool[] _isUnwritten = new bool[_numSaveSlots];

    SystemLanguage _menuLanguage;
    Routine? _retryRoutine;
    Notice? _notice;

    public static SaveManager? instance => Run.Get<State>().Instance.Live();

    /// <summary>When false, no files are read or written and the slots live in memory only.</summary>
    public static bool useSaving
    {
        get => Run.Get<State>().UsesFiles;
        set => Run.Get<State>().UsesFiles = value;
    }

    /// <summary>Whether the last write of a slot has failed.</summary>
    public bool HasUnwrittenSlot => _isUnwritten.Contains(true);

    public static string GetFileName(int slot) => $"{baseFilename}{slot}.json";

    public int GetNumSlots() => _numSaveSlots;

    /// <summary>Returns the slot's live record, not a copy.</summary>
    public SaveSlotData GetSaveDataFromSlot(int slot) => _saveDataSlots[slot];

    /// <summary>Whether the slot's file should hold a game, but none could be read. The next write keeps that file aside.</summary>
    public bool IsUnreadable(int slot) =>
        !_saveDataSlots[slot].slotInUse && VXDataManager.IsDamaged(GetFileName(slot), VXDataManager.PathType.PersistentDataPath);

    /// <summary>Reloads every slot from its file, unless that is out of date. A running session keeps the record it already has.</summary>
    public void RefreshAllSavesFromData()
    {
        for (var slot = 0; slot < _numSaveSlots; slot++)
        {
            if (_isUnwritten[slot])
                continue;

            _saveDataSlots[slot] = CreateEmptySlot();
            if (useSaving)
                InitializeFromData(slot);
        }
    }

    public void InitializeFromData(int slot)
    {
        var data = VXDataManager.DeserializeFromFile<SaveSlotData>(GetFileName(slot), VXDataManager.PathType.PersistentDataPath);
        if (!data.slotInUse)
            data.optionsData = OptionsManager.GetDefaults();

        _saveDataSlots[slot] = data;
    }

    /// <summary>Clears the slot and its file. A session bound to the slot restarts with the empty record.</summary>
    public void SetupNewSaveData(int slot)
    {
        _saveDataSlots[slot] = CreateEmptySlot();
        Save(slot, _saveDataSlots[slot]);
        if (SessionManager.instance is { } session && session.IsBoundTo(slot))
            session.InitializeFromSlot(slot);
    }

    public void ClearSaveDataFromSlot(int slot) => SetupNewSaveData(slot);

    /// <param name="data">Null saves the session's data.</param>
    /// <returns>False if the write failed; the file is then unchanged, and the player is told.</returns>
    public bool Save(int slot, SaveSlotData? data)
    {
        if (!useSaving)
            return true;

        if ((data ?? SessionManager.instance?.GetSessionData()) is { } record)
            _saveDataSlots[slot] = record;

        _isUnwritten[slot] = true;
        _retryRoutine?.Stop();
        _notice?.Enabled = false;
        if (!WriteSlots())
            _retryRoutine = StartRoutine(ShowRefusalAndRetry());

        return !_isUnwritten[slot];
    }

    protected override void Initialize()
    {
        Run.Get<State>().Instance = this;
        RefreshAllSavesFromData();
        // Until a slot is chosen, the menu speaks the language that was spoken last. Older games have noted it only in their slots.
        var language = useSaving ? ReadMenuLanguage() : SystemLanguage.Unset;
        var lastSaved = _saveDataSlots.Where(static slot => slot.slotInUse).MaxBy(static slot => slot.lastSaveTime);
        if (language == SystemLanguage.Unset && lastSaved?.optionsData is { } options)
            language = options.Language;

        if (language != SystemLanguage.Unset)
            Localisation.Language = OptionsManager.GetLanguage(language);

        _menuLanguage = Localisation.Language;
    }

    protected override void OnCreate()
    {
        base.OnCreate();
        Application.Quitting.AddCallback(WriteSlotsAtTheEnd);
    }

    protected override void OnEnable() => Hear(Localisation.LanguageChanged, RememberLanguage);

    protected override void OnDestroy() => Application.Quitting.RemoveCallback(WriteSlotsAtTheEnd);

    static SaveSlotData CreateEmptySlot() => new() { optionsData = OptionsManager.GetDefaults() };

    /// <summary>The file exists once the language has changed.</summary>
    static SystemLanguage ReadMenuLanguage() =>
        VXDataManager.HasDataFile(MENU_FILE, VXDataManager.PathType.PersistentDataPath)
            ? VXDataManager.DeserializeFromFile<MenuData>(MENU_FILE, VXDataManager.PathType.PersistentDataPath).language
            : SystemLanguage.Unset;

    void RememberLanguage()
    {
        if (!useSaving || _menuLanguage == Localisation.Language)
            return;

        _menuLanguage = Localisation.Language;
        VXDataManager.SerializeObjectToFile(
            new MenuData { language = _menuLanguage },
            MENU_FILE,
            VXDataManager.PathType.PersistentDataPath
        );
    }

    void WriteSlotsAtTheEnd() => WriteSlots();

    /// <summary>Writes every slot whose file is out of date. Returns whether none is left.</summary>
    bool WriteSlots()
    {
        for (var slot = 0; slot < _numSaveSlots; slot++)
            _isUnwritten[slot] =
                _isUnwritten[slot]
                && !VXDataManager.SerializeObjectToFile(_saveDataSlots[slot], GetFileName(slot), VXDataManager.PathType.PersistentDataPath);

        return !HasUnwrittenSlot;
    }

    IEnumerator ShowRefusalAndRetry()
    {
        _notice ??= Object.Add(new Notice(REFUSED_TERM));
        _notice.Enabled = true;
        yield return VXYielders.WaitForRealSeconds(NOTICE_TIME);
        _notice.Enabled = false;
        do yield return VXYielders.WaitForRealSeconds(RETRY_INTERVAL);
        while (!WriteSlots());
    }

    /// <summary>What the menu needs to know before a slot is chosen.</summary>
    sealed class MenuData : IPartialRecord
    {
        public SystemLanguage language;
    }

    sealed class State
    {
        public SaveManager? Instance { get; set; }
        public bool UsesFiles { get; set; } = true;
    }
}
