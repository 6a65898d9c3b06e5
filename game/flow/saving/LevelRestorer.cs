/// <summary>When a record is applied. Within a stage, objects keep the order in which the scene placed them.</summary>
internal enum RestoreStage
{
    /// <summary>What carries other things, such as a turning floor.</summary>
    Floors,

    /// <summary>Items, mechanisms and everything else but state machines.</summary>
    Objects,

    StateMachines,

    /// <summary>For the single state machine that reads others when it is restored.</summary>
    Late,
}

/// <summary>
/// Applies the records of all <see cref="SaveObject"/>s in one pass, stage by stage, before the scene's other components start. Inactive
/// objects get theirs too. Every level has one, and it raises <see cref="Restored"/> on a first visit as well.
/// </summary>
[Order(Order.SAVING - 1)]
internal sealed class LevelRestorer : Component
{
    // Seconds. The margin covers objects that the restored states activate, and so lock, a few frames later.
    const float SETTLE_TIME = VXInteractiveObjectBase.SELECTABILITY_LOCK_TIME + 0.1f;

    [Raises]
    readonly BasicEventData _restored = Restored;

    /// <summary>Raised once in a level, when all is restored and selectability can be changed again.</summary>
    public static BasicEventData Restored => NamedAssets.Channel("Level_Restored");

    /// <summary>
    /// True from the level's creation until all have heard <see cref="Restored"/>: what is raised meanwhile, such as a
    /// <see cref="Flag"/> from an earlier visit, tells of the start, not of the player.
    /// </summary>
    public static bool IsRestoring => Shared.Restoring.Live() is not null;

    static State Shared => Run.Get<State>();

    public static void Enqueue(SaveObject obj) => Shared.Pending.Add(obj);

    /// <summary>Restores the objects that have found records since the last pass.</summary>
    public static void RestorePending()
    {
        var pending = Shared.Pending;
        if (pending.Count == 0)
            return;

        var objects = pending.FindAll(static obj => !obj.IsDestroyed);
        pending.Clear();

        foreach (var obj in objects)
            obj.PrepareRestore();

        foreach (var (savable, _) in objects.SelectMany(static obj => obj.GetLoadedSavables()).OrderBy(static entry => entry.Stage))
            Apply(savable);

        foreach (var obj in objects)
            obj.FinishRestore();
    }

    protected override void OnRegister() => Shared.Restoring = this;

    protected override void OnStart()
    {
        RestorePending();
        CallLater(Finish, SETTLE_TIME);
    }

    /// <summary>One faulty record must not cost the player the rest of the level.</summary>
    static void Apply(ISavable savable)
    {
        try
        {
            savable.ApplyLoadedData();
        }
        catch (Exception exception)
        {
            Log.Exception(exception, savable);
        }
    }

    void Finish()
    {
        _restored.Invoke();
        Shared.Restoring = null;
    }

    sealed class State
    {
        public List<SaveObject> Pending { get; } = [];
        public LevelRestorer? Restoring { get; set; }
    }
}
