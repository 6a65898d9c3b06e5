/// <summary>
/// Knows which creatures wait in the pipe and which live in the daycare, sends the waiting ones in, and unlocks the hand presents
/// that the residents earn. It reads the save slot once, on creation.
/// </summary>
internal sealed class DaycareController : Component
{
    // Seconds. The tube has three riders, and a ride takes five seconds.
    const float WAIT_FOR_DUVUV = 3,
        WAIT_IN_LARGE_BATCH = 2,
        WAIT_FOR_LAST_DUVUV = 2;
    const int LARGE_BATCH = 6;

    internal required ZedAveveRoster _ZedAveveRoster;
    internal required HandSkinRoster _HandSkinRoster;
    internal required DaycareTube _DaycareTube;
    internal readonly Delegates _Delegates = new();
    internal readonly Listeners _Listeners = new();

    readonly List<DuvuvDataMap> _depositedDuvuvs = [],
        _inDaycareDuvuvs = [];
    readonly List<ItemData?> _unlockedHandPresents = [];

    /// <summary>Null outside the hub.</summary>
    public static DaycareController? instance => Shared.Instance.Live();

    /// <summary>Runs for each creature of a send-in, while it rides the tube.</summary>
    public static VXCallback<DuvuvDataMap> OnDuvuvAddedToDaycare => Shared.Added;

    /// <summary>Runs with the whole batch when a send-in starts.</summary>
    public static VXCallback<IReadOnlyList<DuvuvDataMap>> OnDuvuvsDataAddedToDaycare => Shared.BatchAdded;

    public static VXCallback OnDuvuvsMovedToDaycareComplete => Shared.Completed;

    /// <summary>Includes a batch that is still on its way.</summary>
    public IReadOnlyList<DuvuvDataMap> InDaycareDuvuvs => _inDaycareDuvuvs;

    public bool HasPendingDuvuvs => _depositedDuvuvs.Count > 0;

    static State Shared => Run.Get<State>();

    HandSkinSettings NextPresent => _HandSkinRoster.GetSkinAtIndex(GetNumUnlockedPresents());

    public bool HasPlayerFoundAllDuvuvs() => _inDaycareDuvuvs.Count >= _ZedAveveRoster.AllZedAveves.Count;

    /// <summary>The starting skin counts as one.</summary>
    public int GetNumUnlockedPresents() => _unlockedHandPresents.Count;

    public bool HasUnlockedAllPresents() => GetNumUnlockedPresents() >= _HandSkinRoster.Count;

    public bool HasUnlockedCartridge(ItemData cartridge) => _unlockedHandPresents.Contains(cartridge);

    /// <summary>0 or less if a present is due; -1 also once all are unlocked.</summary>
    public int DuvuvsNeededForNextPresent() => HasUnlockedAllPresents() ? -1 : NextPresent.DuvuvCountToUnlock - _inDaycareDuvuvs.Count;

    /// <summary>Unlocks the next present and returns it, if it is due.</summary>
    public HandSkinData? GetNextHandPresent()
    {
        if (HasUnlockedAllPresents() || DuvuvsNeededForNextPresent() > 0)
            return null;

        var skin = NextPresent.SkinData;
        _unlockedHandPresents.Add(skin.CartridgeItemData);
        CheckHandPresentsAchievements();
        return skin;
    }

    protected override void OnRegister() => Shared.Instance = this;

    protected override void OnCreate()
    {
        foreach (var record in SessionManager.instance?.GetSessionData().zedAveveSaveData ?? [])
        {
            var duvuv = new DuvuvDataMap(_ZedAveveRoster.GetDataByID(record.id), record);
            if (record.stateIndex == (int)ZedAveveBase.State.Deposited)
                _depositedDuvuvs.Add(duvuv);
            else if (record.stateIndex == (int)ZedAveveBase.State.InDaycare)
                _inDaycareDuvuvs.Add(duvuv);
        }

        // Presents that were earned on earlier visits lie on the rack.
        while (GetNextHandPresent() is not null)
            continue;

        CheckHandPresentsAchievements();
    }

    protected override void OnEnable() => Hear(_Listeners.OnMoveDuvuvsToDaycare, MoveDuvuvsToDaycare);

    protected override void OnDestroy()
    {
        if (Shared.Instance == this)
            Shared.Instance = null;
    }

    void MoveDuvuvsToDaycare()
    {
        DuvuvDataMap[] batch = [.. _depositedDuvuvs];
        foreach (var duvuv in batch)
            duvuv.stateMachine.stateIndex = (int)ZedAveveBase.State.InDaycare;

        OnDuvuvsDataAddedToDaycare.Run(batch);
        StartRoutine(SendIn(batch).WithoutTeleporting());
        _inDaycareDuvuvs.AddRange(batch);
        _depositedDuvuvs.Clear();
        SessionManager.instance?.RequestSave();
    }

    IEnumerator SendIn(DuvuvDataMap[] batch)
    {
        foreach (var duvuv in batch)
        {
            _DaycareTube.SpawnZedAveve(duvuv.zedAveveData);
            _Delegates.OnDuvuvEnterDaycare?.Invoke();
            yield return VXYielders.WaitForSeconds(batch.Length < LARGE_BATCH ? WAIT_FOR_DUVUV : WAIT_IN_LARGE_BATCH);
            OnDuvuvAddedToDaycare.Run(duvuv);
        }

        yield return VXYielders.WaitForSeconds(WAIT_FOR_LAST_DUVUV);
        _Delegates.OnAllDuvuvsMovedToDaycare?.Invoke();
        OnDuvuvsMovedToDaycareComplete.Run();
        CheckHandPresentsAchievements();
    }

    void CheckHandPresentsAchievements()
    {
        ReadOnlySpan<(int, string)> achievements = [(2, "HVL_HANDPRESENT_1"), (4, "HVL_HANDPRESENT_2"), (6, "HVL_HANDPRESENT_3")];
        foreach (var (presents, achievement) in achievements)
        {
            if (GetNumUnlockedPresents() >= presents)
                VXServiceManager.UnlockAchievement(achievement);
        }

        // Also at each visit: the player may have quit during the last send-in.
        if (HasPlayerFoundAllDuvuvs())
            VXServiceManager.UnlockAchievement("HVL_DUVUV_ALL");
    }

    /// <param name="zedAveveData">Null for a record that the roster doesn't know.</param>
    /// <param name="stateMachine">The slot's own record, not a copy.</param>
    internal readonly record struct DuvuvDataMap(ZedAveveData? zedAveveData, StateMachineSaveData stateMachine);

    internal sealed class Delegates
    {
        public BasicEventData? OnDuvuvEnterDaycare,
            OnAllDuvuvsMovedToDaycare;
    }

    internal sealed class Listeners
    {
        public BasicEventData? OnMoveDuvuvsToDaycare;
    }

    sealed class State
    {
        public DaycareController? Instance { get; set; }
        public VXCallback<DuvuvDataMap> Added { get; } = new();
        public VXCallback<IReadOnlyList<DuvuvDataMap>> BatchAdded { get; } = new();
        public VXCallback Completed { get; } = new();
    }
}
