using System.Globalization;

/// <summary>All saved state of one play-through. Serialized field by field into the slot's file.</summary>
internal sealed class SaveSlotData : IPartialRecord
{
    /// <summary>The slot holds a game.</summary>
    public bool slotInUse;

    public string startDate = Application.Now.ToLongDateString();
    public string startTime = Application.Now.ToLongTimeString();
    public float criticalPathPlayTime;

    /// <summary>Seconds.</summary>
    public float totalPlayTime;

    public string currentHandSkin = "";
    public OptionsManager.VXOptionsData? optionsData;

    /// <summary>The highest state that each hidden creature has reached.</summary>
    public List<StateMachineSaveData> zedAveveSaveData = [];

    public List<LevelSaveData> levelSaveData = [];

    /// <summary>The serialized form of <see cref="lastSaveTime"/>: UTC, culture-invariant.</summary>
    public string lastSaveMoment = FormatTimestamp(Application.Now);

    public DateTime lastSaveTime
    {
        get =>
            DateTime.TryParse(lastSaveMoment, CultureInfo.InvariantCulture, DateTimeStyles.None, out var timestamp)
                ? timestamp
                : Application.Now;
        set => lastSaveMoment = FormatTimestamp(value);
    }

    // ---- levels

    public LevelSaveData? GetSaveDataByLevelName(string levelName) => levelSaveData.Find(level => level.levelName == levelName);

    public LevelSaveData? GetSaveDataByLevel(LevelData level) => GetSaveDataByLevelName(level.Name);

    /// <summary>The active level's record, created on demand. With no active level, a throwaway record.</summary>
    public LevelSaveData GetActiveLevelSaveData()
    {
        if (LevelManager.instance?.ActiveLevel is not { } level)
            return new LevelSaveData();

        if (GetSaveDataByLevel(level) is { } existing)
            return existing;

        var created = new LevelSaveData(level.Name, levelCompleted: false, macGuffinTurnedIn: false);
        levelSaveData.Add(created);
        return created;
    }

    /// <summary>Resets a level to its initial state.</summary>
    /// <param name="carryOverLevelCompletionValues">Keeps the level's completion and trophy flags.</param>
    public void ClearSaveDataForLevel(LevelData level, bool carryOverLevelCompletionValues)
    {
        if (GetSaveDataByLevel(level) is not { } old)
            return;

        levelSaveData.Remove(old);
        levelSaveData.Add(carryOverLevelCompletionValues ? new LevelSaveData(old) : new LevelSaveData(old.levelName, false, false));
    }

    public void RegisterLevelObject<T>(SavableBase<T> component)
        where T : SaveDataBase, new() => GetActiveLevelSaveData().Register(component);

    public T? GetLevelObjectData<T>(SavableBase<T> component)
        where T : SaveDataBase, new() => GetActiveLevelSaveData().GetData(component);

    // ---- options, hand skin

    public void RegisterOptionsData(OptionsManager.VXOptionsData data) => optionsData = data;

    public OptionsManager.VXOptionsData? GetOptionsData() => optionsData;

    public void SetCurrentHandSkin(HandSkinData skin) => currentHandSkin = skin.Name;

    // ---- hidden creatures

    public StateMachineSaveData? GetZedAveveSaveData(VXInstanceIDData data) => GetZedAveveSaveData(data.ID);

    public StateMachineSaveData? GetZedAveveSaveData(string id) => zedAveveSaveData.Find(creature => creature.id == id);

    /// <summary>Adds a record for the creature if it has none.</summary>
    public void RegisterZedAveveSaveData(ZedAveveBase creature)
    {
        var id = creature.Data.VXID.ID;
        if (GetZedAveveSaveData(id) is null)
            zedAveveSaveData.Add(new StateMachineSaveData(id, StateMachine.Type.ZedAveve));
    }

    static string FormatTimestamp(DateTime timestamp) => timestamp.ToUniversalTime().ToString("O", CultureInfo.InvariantCulture);
}
