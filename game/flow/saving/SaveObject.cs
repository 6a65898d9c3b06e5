using Vorlix;

/// <summary>
/// Keeps its object from one visit to the next. Its savables say what of it. They find their records before anything else on the object
/// is created, so that all can know whether they begin anew; in the first frame they put things as they were.
/// </summary>
[Order(Order.SAVING)]
internal class SaveObject : Component
{
    /// <summary>Those below it hear that they were loaded, too.</summary>
    internal bool _lookForLoadablesInChildren = true;

    /// <summary>The savables go by their own numbers.</summary>
    internal bool _useLoadOrderOverride;

    /// <summary>Whether the object is on or off is somebody else's business.</summary>
    internal bool _bypassSavedGameObjectActivation;

    /// <summary>Levels that it neither takes anything from nor leaves anything in.</summary>
    internal IReadOnlyList<LevelData> _excludedLevels = [];

    readonly List<ISavable> _loaded = [];
    List<ISavable> _Savables = [];
    bool _hasStarted;

    /// <summary>Lets a thing be kept.</summary>
    /// <param name="id">What its records are found by. No two things of a level have the same.</param>
    /// <param name="savables">Each keeps one side of it.</param>
    public static SaveObject Persist(SceneObject obj, string id, params ReadOnlySpan<ISavable> savables)
    {
        obj.Add(new VXInstanceID { _Data = NamedAssets.Asset<VXInstanceIDData>(id) });
        foreach (var savable in savables)
            obj.Add((Component)savable);

        return obj.Add(new SaveObject());
    }

    /// <summary>Lets an item lie where the player has left it: on its floor, or in the elevator.</summary>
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

    /// <summary>What its savables keep has heard it from them.</summary>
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
        // One that has slept since the level began is still to become what its record says.
        if (!_hasStarted)
            return;

        foreach (var savable in _Savables)
            savable.Save();
    }
}

/// <summary>The one of a floor.</summary>
internal sealed class FloorSaveObject : SaveObject;
