using Vorlix;

/// <summary>Keeps one part of its object in the slot. The object's <see cref="SaveObject"/> tells it when.</summary>
internal interface ISavable
{
    int LoadOrderOverride { get; }

    VXInstanceID VXID { get; }

    SaveDataBase SaveData { get; }

    /// <summary>Writes down how things are.</summary>
    void Save();

    /// <summary>Finds its record, or makes one. True if there was something in it.</summary>
    bool LoadData();

    /// <summary>Makes things as the record says.</summary>
    void ApplyLoadedData();
}

/// <inheritdoc cref="ISavable"/>
internal abstract class SavableBase<T> : Component, ISavable where T : SaveDataBase, new()
{
    /// <summary>The one on the same object, if not set.</summary>
    internal VXInstanceID? _VXID;

    /// <summary>Lower ones load first, where the object goes by it.</summary>
    internal int _loadOrderOverride;

    protected T _SaveData = new();

    public int LoadOrderOverride => _loadOrderOverride;

    public VXInstanceID VXID => _VXID ??= RequireComponent<VXInstanceID>();

    public T SaveData => _SaveData;

    SaveDataBase ISavable.SaveData => SaveData;

    /// <summary>The component that it keeps, if that wants to know.</summary>
    protected virtual ILoadable? Target => null;

    public virtual void Save()
    {
        SaveData.gameObjectActive = Object.ActiveSelf;
        SaveData.IsFilled = true;
    }

    public virtual bool LoadData()
    {
        SetObjectAsSavable();
        var session = SessionManager.instance!;
        if (session.GetSessionData().GetLevelObjectData(this) is { } existing)
        {
            _SaveData = existing;
        }
        else
        {
            Init(new BasicObjectData(VXID.Data.ID));
            session.RegisterLevelObject(this);
        }

        // One that an earlier visit left without a save says nothing.
        if (!SaveData.IsFilled)
            return false;

        SetObjectAsLoadedFromSave();
        return true;
    }

    public virtual void ApplyLoadedData() { }

    /// <summary>Begins a record that says nothing yet.</summary>
    public virtual void Init(BasicObjectData data) => _SaveData = new T { id = data.id, IsFilled = false };

    protected virtual void SetObjectAsSavable() => Target?.IsSavable = true;

    protected virtual void SetObjectAsLoadedFromSave() => Target?.LoadedFromSave = true;

    /// <summary>What it keeps, if nobody has said.</summary>
    protected TComponent RequireComponent<TComponent>(bool searchChildren = false) where TComponent : class =>
        (searchChildren ? Object.GetInChildren<TComponent>(includeInactive: true) : Object.Get<TComponent>())
        ?? throw new InvalidOperationException($"{Object.Name} is to be saved with its {typeof(TComponent).Name}, but has none");
}
