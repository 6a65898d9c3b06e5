using Vorlix;

/// <summary>
/// Saves and restores an object through its <see cref="ISavable"/> components. Records are looked up before the object's other
/// components are created, so that those know whether they are restored, and are applied in the first frame.
/// </summary>
[Order(Order.SAVING)]
internal class SaveObject : Component
{
    /// <summary>Also marks the <see cref="ILoadable"/> components on child objects as loaded.</summary>
    internal bool _lookForLoadablesInChildren = true;

    /// <summary>Sorts the savables by <see cref="ISavable.LoadOrderOverride"/>.</summary>
    internal bool _useLoadOrderOverride;

    /// <summary>Doesn't restore the object's active state.</summary>
    internal bool _bypassSavedGameObjectActivation;

    /// <summary>Levels in which the object is neither loaded nor saved.</summary>
    internal IReadOnlyList<LevelData> _excludedLevels = [];

    readonly List<ISavable> _loaded = [];
    List<ISavable> _Savables = [];
    bool _hasStarted;

    /// <summary>Saves an object in the level's record, under the given id.</summary>
    /// <param name="id">Key of the object's records; unique within a level.</param>
    /// <param name="savables">One for each aspect of the object to save.</param>
    public static SaveObject Persist(SceneObject obj, string id, params ReadOnlySpan<ISavable> savables)
    {
        obj.Add(new VXInstanceID { _Data = NamedAssets.Asset<VXInstanceIDData>(id) });
        foreach (var savable in savables)
            obj.Add((Component)savable);

        return obj.Add(new SaveObject());
    }

    /// <summary>Saves where the player leaves an item: on a floor or in the elevator.</summary>
    /// <inheritdoc cref="Persist"/>
    public static void PersistLocation(SceneObject obj, string id)
    {
        if (obj.Get<AttachableItem>() is null)
            obj.Add(new AttachableItem { _ItemAttachData = NamedAssets.Asset<ItemAttachData>("Fits nowhere") });

        Persist(obj, id, new SavableAttachable());
    }

    protected override void OnCreate()
    {
        if (SessionManager.instance is null || LevelManager.instance?.ActiveLevel is not { } level || _excludedLevels.Contains(level))
            return;

        SessionManager.OnSaveStart.AddCallback(Save);
        Object.GetAll(_Savables);
        if (_useLoadOrderOverride)
            _Savables = [.. _Savables.OrderBy(savable => savable.LoadOrderOverride)];

        _loaded.AddRange(_Savables.Where(savable => savable.LoadData()));
        if (_loaded.Count > 0)
            MarkLoadablesAsLoaded();
    }

    protected override void OnStart()
    {
        _hasStarted = true;
        foreach (var savable in _loaded)
            savable.ApplyLoadedData();

        if (_loaded.Count > 0 && !_bypassSavedGameObjectActivation)
            Object.ActiveSelf = _loaded[^1].SaveData.gameObjectActive;
    }

    protected override void OnDestroy() => SessionManager.OnSaveStart.RemoveCallback(Save);

    /// <summary>Skips components that have a savable of their own, which has already marked them.</summary>
    void MarkLoadablesAsLoaded()
    {
        var loadables = new List<ILoadable>();
        if (_lookForLoadablesInChildren)
            Object.CollectInChildren(loadables);
        else
            Object.GetAll(loadables);

        foreach (var loadable in loadables.Where(loadable => !loadable.IsSavable))
            loadable.LoadedFromSave = true;
    }

    void Save()
    {
        // An object that has been inactive since level start hasn't applied its record yet, and must not overwrite it.
        if (!_hasStarted)
            return;

        foreach (var savable in _Savables)
            savable.Save();
    }
}

/// <summary>The <see cref="SaveObject"/> of a floor.</summary>
internal sealed class FloorSaveObject : SaveObject;
