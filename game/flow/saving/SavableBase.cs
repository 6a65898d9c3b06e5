/// <summary>Saves and restores one aspect of an object. Driven by the object's <see cref="SaveObject"/>.</summary>
internal interface ISavable
{
    int LoadOrderOverride { get; }

    RestoreStage RestoreStage { get; }

    VXInstanceID VXID { get; }

    SaveDataBase SaveData { get; }

    /// <summary>Copies the current state into the record.</summary>
    void Save();

    /// <summary>Puts the last snapshot into the record, and takes a new one.</summary>
    void TakeSnapshot();

    /// <summary>
    /// Keeps the last snapshot out of the record: something that can't be saved half done may have begun before it was taken.
    /// </summary>
    void DropSnapshot();

    /// <summary>Finds or creates the record. Returns true if it holds saved state.</summary>
    bool LoadData();

    /// <summary>Applies the record to the object.</summary>
    void ApplyLoadedData();
}

/// <inheritdoc cref="ISavable"/>
internal abstract class SavableBase<T> : Component, ISavable
    where T : SaveDataBase, new()
{
    /// <summary>Defaults to the instance id on this object.</summary>
    internal VXInstanceID? _VXID;

    /// <summary>Lower values load first, if the <see cref="SaveObject"/> uses load order overrides.</summary>
    internal int _loadOrderOverride;

    protected T _SaveData = new();

    // The level's records of this type, of which _SaveData is one.
    List<T>? _records;

    // Changes places with _SaveData, so that no snapshot leaves garbage.
    T? _snapshot;
    bool _hasSnapshot;

    public int LoadOrderOverride => _loadOrderOverride;

    public virtual RestoreStage RestoreStage => RestoreStage.Objects;

    public VXInstanceID VXID => _VXID ??= RequireComponent<VXInstanceID>();

    public T SaveData => _SaveData;

    SaveDataBase ISavable.SaveData => SaveData;

    /// <summary>The saved component, if it is an <see cref="ILoadable"/>.</summary>
    protected virtual ILoadable? Target => null;

    public virtual void Save()
    {
        SaveData.gameObjectActive = Object.ActiveSelf;
        SaveData.IsFilled = true;
    }

    public void TakeSnapshot()
    {
        if (_hasSnapshot && _records!.IndexOf(_SaveData) is >= 0 and var index)
        {
            (_SaveData, _snapshot) = (_snapshot!, _SaveData);
            _records[index] = _SaveData;
        }

        _snapshot ??= new T { id = _SaveData.id };
        (_SaveData, _snapshot) = (_snapshot, _SaveData);
        Save();
        (_SaveData, _snapshot) = (_snapshot, _SaveData);
        _hasSnapshot = _records is not null;
    }

    public void DropSnapshot() => _hasSnapshot = false;

    public virtual bool LoadData()
    {
        SetObjectAsSavable();
        var session = SessionManager.instance!;
        if (session.GetSessionData().GetLevelObjectData(this) is { } existing)
        {
            _SaveData = existing;
            if (existing.IsFilled && !CanRestore(existing))
            {
                Log.Warning($"The saved state can't be right, and is left out: {RecordJson.Write(existing)}", Object);
                existing.IsFilled = false;
            }
        }
        else
        {
            Init(new BasicObjectData(VXID.Data.ID));
            session.RegisterLevelObject(this);
        }

        _records = session.GetSessionData().GetActiveLevelSaveData().GetRecordList<T>();
        // A record that was created on an earlier visit but never saved holds no state.
        if (!SaveData.IsFilled)
            return false;

        SetObjectAsLoadedFromSave();
        return true;
    }

    public virtual void ApplyLoadedData() { }

    /// <summary>Creates an empty record.</summary>
    public virtual void Init(BasicObjectData data) => _SaveData = new T { id = data.id, IsFilled = false };

    /// <summary>Whether the object can be in the saved state. If not, it starts as in a new level.</summary>
    protected virtual bool CanRestore(T record) => true;

    protected virtual void SetObjectAsSavable() => Target?.IsSavable = true;

    protected virtual void SetObjectAsLoadedFromSave() => Target?.LoadedFromSave = true;

    /// <summary>Finds the component to save when none was assigned. Throws if there is none.</summary>
    protected TComponent RequireComponent<TComponent>(bool searchChildren = false)
        where TComponent : class =>
        (searchChildren ? Object.GetInChildren<TComponent>(includeInactive: true) : Object.Get<TComponent>())
        ?? throw new InvalidOperationException($"{Object.Name} is to be saved with its {typeof(TComponent).Name}, but has none");
}
