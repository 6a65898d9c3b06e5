using Vorlix;

/// <summary>Keeps the three slots that the player can have a game in, each in a file of its own.</summary>
internal sealed class SaveManager : VXGameManagerBase
{
    public static readonly string baseFilename = "SaveData_Slot";

    static readonly int _numSaveSlots = 3;

    readonly SaveSlotData[] _saveDataSlots = new SaveSlotData[_numSaveSlots];

    public static SaveManager? instance => Run.Get<State>().Instance.Live();

    /// <summary>Off, nothing is read or written, and the slots last as long as the run.</summary>
    public static bool useSaving { get => Run.Get<State>().UsesFiles; set => Run.Get<State>().UsesFiles = value; }

    public int GetNumSlots() => _numSaveSlots;

    /// <summary>The slot's own record.</summary>
    public SaveSlotData GetSaveDataFromSlot(int slot) => _saveDataSlots[slot];

    /// <summary>Reads all files anew. Whoever plays goes on with the record that he has.</summary>
    public void RefreshAllSavesFromData()
    {
        for (var slot = 0; slot < _numSaveSlots; slot++)
        {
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

    /// <summary>Empties the slot, in its file too. Who is playing in it begins anew.</summary>
    public void SetupNewSaveData(int slot)
    {
        _saveDataSlots[slot] = CreateEmptySlot();
        Save(slot, _saveDataSlots[slot]);
        if (SessionManager.instance is { } session && session.IsBoundTo(slot))
            session.InitializeFromSlot(slot);
    }

    public void ClearSaveDataFromSlot(int slot) => SetupNewSaveData(slot);

    /// <param name="data">The session's, if not given.</param>
    /// <returns>False if the file still says what it said before.</returns>
    public bool Save(int slot, SaveSlotData? data)
    {
        if (!useSaving)
            return true;

        if ((data ?? SessionManager.instance?.GetSessionData()) is { } record)
            _saveDataSlots[slot] = record;

        return VXDataManager.SerializeObjectToFile(_saveDataSlots[slot], GetFileName(slot), VXDataManager.PathType.PersistentDataPath);
    }

    protected override void Initialize()
    {
        Run.Get<State>().Instance = this;
        RefreshAllSavesFromData();
    }

    static SaveSlotData CreateEmptySlot() => new() { optionsData = OptionsManager.GetDefaults() };

    static string GetFileName(int slot) => $"{baseFilename}{slot}.json";

    sealed class State
    {
        public SaveManager? Instance { get; set; }
        public bool UsesFiles { get; set; } = true;
    }
}
