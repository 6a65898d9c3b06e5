using System.Globalization;
using Vorlix;

/// <summary>Everything that one play-through remembers. It is also what its file holds, key by key.</summary>
internal sealed class SaveSlotData
{
    /// <summary>There is a game in it.</summary>
    public bool slotInUse;

    public string startDate = DateTime.Now.ToLongDateString();
    public string startTime = DateTime.Now.ToLongTimeString();
    public float criticalPathPlayTime;

    /// <summary>Seconds.</summary>
    public float totalPlayTime;

    public string currentHandSkin = "";
    public OptionsManager.VXOptionsData? optionsData;

    /// <summary>How far each hidden creature has ever come.</summary>
    public List<StateMachineSaveData> zedAveveSaveData = [];

    public List<LevelSaveData> levelSaveData = [];

    /// <summary><see cref="lastSaveTime"/> as the file has it: the same on every machine.</summary>
    public string lastSaveMoment = FormatTimestamp(DateTime.Now);

    public DateTime lastSaveTime
    {
        get => DateTime.TryParse(lastSaveMoment, CultureInfo.InvariantCulture, DateTimeStyles.None, out var timestamp) ? timestamp : DateTime.Now;
        set => lastSaveMoment = FormatTimestamp(value);
    }

    // ---- levels

    public LevelSaveData? GetSaveDataByLevelName(string levelName) => levelSaveData.Find(level => level.levelName == levelName);

    public LevelSaveData? GetSaveDataByLevel(LevelData level) => GetSaveDataByLevelName(level.Name);

    /// <summary>That of the level that the player is in. Outside of all levels it is one that nobody keeps.</summary>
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

    /// <summary>Puts the level back to its beginning.</summary>
    /// <param name="carryOverLevelCompletionValues">The player keeps what he has won there.</param>
    public void ClearSaveDataForLevel(LevelData level, bool carryOverLevelCompletionValues)
    {
        if (GetSaveDataByLevel(level) is not { } old)
            return;

        levelSaveData.Remove(old);
        levelSaveData.Add(carryOverLevelCompletionValues ? new LevelSaveData(old) : new LevelSaveData(old.levelName, false, false));
    }

    public void RegisterLevelObject<T>(SavableBase<T> component) where T : SaveDataBase, new() => GetActiveLevelSaveData().Register(component);

    public T? GetLevelObjectData<T>(SavableBase<T> component) where T : SaveDataBase, new() => GetActiveLevelSaveData().GetData(component);

    // ---- options, hands

    public void RegisterOptionsData(OptionsManager.VXOptionsData data) => optionsData = data;

    public OptionsManager.VXOptionsData? GetOptionsData() => optionsData;

    public void SetCurrentHandSkin(HandSkinData skin) => currentHandSkin = skin.Name;

    // ---- hidden creatures

    public StateMachineSaveData? GetZedAveveSaveData(VXInstanceIDData data) => GetZedAveveSaveData(data.ID);

    public StateMachineSaveData? GetZedAveveSaveData(string id) => zedAveveSaveData.Find(creature => creature.id == id);

    /// <summary>Makes a place for a creature that has none yet.</summary>
    public void RegisterZedAveveSaveData(ZedAveveBase creature)
    {
        var id = creature.Data.VXID.ID;
        if (GetZedAveveSaveData(id) is null)
            zedAveveSaveData.Add(new StateMachineSaveData(id, StateMachine.Type.ZedAveve));
    }

    static string FormatTimestamp(DateTime timestamp) => timestamp.ToUniversalTime().ToString("O", CultureInfo.InvariantCulture);
}
