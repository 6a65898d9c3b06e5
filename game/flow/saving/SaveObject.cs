/// <summary>
/// Saves and restores an object through its <see cref="ISavable"/> components. Records are looked up before the object's other
/// components are created, so that those know whether they are restored, and the <see cref="LevelRestorer"/> applies them.
/// </summary>
[Order(Order.SAVING)]
internal class SaveObject : Component
{
    /// <summary>Also marks the <see cref="ILoadable"/> components on child objects as loaded.</summary>
    internal bool _lookForLoadablesInChildren = true;

    /// <summary>Sorts the savables by <see cref="ISavable.LoadOrderOverride"/>. That order also holds across their stages.</summary>
    internal bool _useLoadOrderOverride;

    /// <summary>Doesn't restore the object's active state.</summary>
    internal bool _bypassSavedGameObjectActivation;

    /// <summary>Levels in which the object is neither loaded nor saved.</summary>
    internal IReadOnlyList<LevelData> _excludedLevels = [];

    /// <summary>Restores all the object's savables in this stage, instead of each in its own.</summary>
    internal RestoreStage? _restoreStage;

    readonly List<ISavable> _loaded = [];
    List<ISavable> _Savables = [];
    bool _isCreated;

    // False until the object has started or been restored. What it holds before that must not become its record.
    bool _hasState;

    bool? SavedActivity => _bypassSavedGameObjectActivation ? null : _loaded[^1].SaveData.gameObjectActive;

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

    /// <summary>
    /// Keeps an item in the pack from one visit to the next. From anywhere else it is back where the level begins with it.
    /// </summary>
    /// <inheritdoc cref="Persist"/>
    public static void PersistInPack(Item item, string id) =>
        Persist(item.Object, id, new SavableAttachable { _savesOnlyPack = true })._bypassSavedGameObjectActivation = true;

    /// <summary>Activates an object that was saved as active, and has the components of one that was never active created.</summary>
    public void PrepareRestore()
    {
        if (SavedActivity == true)
            Object.ActiveSelf = true;

        if (_isCreated)
            return;

        // Components are created only in an active hierarchy, so it is switched on for a moment.
        var inactive = new List<SceneObject>();
        for (var node = Transform; node is not null; node = node.Parent)
        {
            if (!node.Object.ActiveSelf)
                inactive.Add(node.Object);
        }

        foreach (var obj in inactive)
            obj.ActiveSelf = true;

        foreach (var obj in inactive)
            obj.ActiveSelf = false;
    }

    /// <summary>The savables that found a record, each with the stage in which to apply it.</summary>
    public IEnumerable<(ISavable Savable, RestoreStage Stage)> GetLoadedSavables()
    {
        var earliest = RestoreStage.Floors;
        foreach (var savable in _loaded)
        {
            var stage = _restoreStage ?? savable.RestoreStage;
            if (_useLoadOrderOverride)
                earliest = stage = stage < earliest ? earliest : stage;

            yield return (savable, stage);
        }
    }

    /// <summary>Switches off what was saved so. What its own state has switched off meanwhile also stays off.</summary>
    public void FinishRestore()
    {
        _hasState = true;
        if (SavedActivity == false)
            Object.ActiveSelf = false;
    }

    protected override void OnRegister()
    {
        if (SessionManager.instance is null || LevelManager.instance?.ActiveLevel is not { } level || _excludedLevels.Contains(level))
            return;

        SessionManager.OnSaveStart.AddCallback(Save);
        SessionManager.OnSnapshot.AddCallback(TakeSnapshots);
        SessionManager.OnSnapshotDropped.AddCallback(DropSnapshots);
        Object.GetAll(_Savables);
        if (_useLoadOrderOverride)
            _Savables = [.. _Savables.OrderBy(savable => savable.LoadOrderOverride)];

        _loaded.AddRange(_Savables.Where(savable => savable.LoadData()));
        if (_loaded.Count > 0)
            LevelRestorer.Enqueue(this);
    }

    protected override void OnCreate()
    {
        _isCreated = true;
        if (_loaded.Count > 0)
            MarkLoadablesAsLoaded();
    }

    protected override void OnStart()
    {
        // For objects that are spawned after the level's own pass.
        LevelRestorer.RestorePending();
        _hasState = true;
    }

    protected override void OnDestroy()
    {
        SessionManager.OnSaveStart.RemoveCallback(Save);
        SessionManager.OnSnapshot.RemoveCallback(TakeSnapshots);
        SessionManager.OnSnapshotDropped.RemoveCallback(DropSnapshots);
    }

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
        if (!_hasState)
            return;

        foreach (var savable in _Savables)
        {
            savable.Save();
            savable.DropSnapshot();
        }
    }

    void TakeSnapshots()
    {
        if (!_hasState)
            return;

        foreach (var savable in _Savables)
            savable.TakeSnapshot();
    }

    void DropSnapshots()
    {
        foreach (var savable in _Savables)
            savable.DropSnapshot();
    }
}

/// <summary>The <see cref="SaveObject"/> of a floor. It is restored first, since loose items are saved relative to their floor.</summary>
internal sealed class FloorSaveObject : SaveObject
{
    public FloorSaveObject() => _restoreStage = RestoreStage.Floors;
}
