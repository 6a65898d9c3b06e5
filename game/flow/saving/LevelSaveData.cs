/// <summary>The saved state of one level.</summary>
internal sealed class LevelSaveData : ICheckedRecord, IPartialRecord
{
    public string levelName = "";
    public bool levelCompleted;

    /// <summary>The level's opening has been played.</summary>
    public bool levelStarted;

    /// <summary>The level's trophy has been handed in at the reception.</summary>
    public bool macGuffinTurnedIn;

    public List<TransformSaveData> transforms = [];
    public List<ItemSaveData> items = [];
    public List<AttachableSaveData> attachables = [];
    public List<AnchoredSaveData> anchoredObjects = [];
    public List<WettableSaveData> wettables = [];
    public List<GameObjectSaveData> gameObjects = [];
    public List<StateMachineSaveData> stateMachines = [];
    public List<ConnectedObjectSaveData> connectedObjects = [];
    public List<ValueTrackerSaveData> valueTrackers = [];

    public LevelSaveData() { }

    public LevelSaveData(string levelName, bool levelCompleted, bool macGuffinTurnedIn)
    {
        this.levelName = levelName;
        this.levelCompleted = levelCompleted;
        this.macGuffinTurnedIn = macGuffinTurnedIn;
    }

    /// <summary>A fresh record for replaying a level. Only the completion and trophy flags carry over.</summary>
    public LevelSaveData(LevelSaveData previous)
        : this(previous.levelName, previous.levelCompleted, previous.macGuffinTurnedIn) { }

    bool ICheckedRecord.IsPossible => levelName.Length > 0;

    public void SetLevelComplete(bool complete) => levelCompleted = complete;

    public void SetMacGuffinTurnedIn(bool turnedIn) => macGuffinTurnedIn = turnedIn;

    public List<StateMachineSaveData> GetAllStateMachineSaveDataOfType(StateMachine.Type type) =>
        stateMachines.FindAll(machine => machine.stateMachineType == type);

    /// <summary>Adds the component's record to this level.</summary>
    public void Register<T>(SavableBase<T> component)
        where T : SaveDataBase, new()
    {
        if (GetRecordList<T>() is { } records)
            records.Add(component.SaveData);
        else
            Log.Error("Failed to register data!", component.Object);
    }

    /// <summary>The component's saved record, or null. An object has one record per savable type, and one per state machine type.</summary>
    public T? GetData<T>(SavableBase<T> component)
        where T : SaveDataBase, new()
    {
        if (GetRecordList<T>() is not { } records)
        {
            Log.Error("Failed to get data!", component.Object);
            return null;
        }

        var id = component.VXID.Data.ID;
        return records.Find(record => record.id == id && MatchesStateMachineType(record, component.SaveData));
    }

    static bool MatchesStateMachineType(SaveDataBase record, SaveDataBase wanted) =>
        record is not StateMachineSaveData machine || machine.stateMachineType == ((StateMachineSaveData)wanted).stateMachineType;

    /// <summary>This level's records of one type.</summary>
    public List<T>? GetRecordList<T>() =>
        new object[]
        {
            transforms,
            items,
            attachables,
            anchoredObjects,
            wettables,
            gameObjects,
            stateMachines,
            connectedObjects,
            valueTrackers,
        }
            .OfType<List<T>>()
            .FirstOrDefault();
}
