/*
 * Holds the limits that LOD controllers and culling groups consult through static members, and a
 * list of distance controllers that measure continuously. Those controllers add and remove
 * themselves, and each fixed update lets at most one of them measure. Without a live manager the
 * full range of levels and culling are allowed, and registering does nothing.
 */
using static VXLODObject;

/// <summary>Limits the levels of detail, and lets the continuous distance controllers measure in turn, one per physics step.</summary>
internal sealed class VXLODManager : VXGameManagerBase
{
    internal LODLevel _highestAllowedLevel = LODLevel.High,
        _lowestAllowedLevel = LODLevel.Hidden;
    internal bool _allowCulling = true;

    readonly List<VXLODDistanceController> _continuousLODControllers = [];
    int _index;

    public static VXLODManager? Instance => Run.Get<State>().Instance.Live();

    public static LODLevel HighestAllowed => Instance?._highestAllowedLevel ?? LODLevel.High;

    public static LODLevel LowestAllowed => Instance?._lowestAllowedLevel ?? LODLevel.Hidden;

    public static bool CullingAllowed => Instance?._allowCulling ?? true;

    /// <summary>
    /// Finer levels have lower numbers, so the highest allowed level is the lower bound. It must
    /// not be coarser than the lowest allowed, or Math.Clamp throws.
    /// </summary>
    public static LODLevel GetAdjustedLevel(LODLevel level) => (LODLevel)Math.Clamp((int)level, (int)HighestAllowed, (int)LowestAllowed);

    public static void RegisterContinuousLODObject(VXLODDistanceController controller)
    {
        // Controllers may register repeatedly as regions change; a second entry would take a
        // second turn.
        if (Instance is { } manager && !manager._continuousLODControllers.Contains(controller))
            manager._continuousLODControllers.Add(controller);
    }

    public static void DeregisterContinuousLODObject(VXLODDistanceController controller) =>
        Instance?._continuousLODControllers.Remove(controller);

    protected override void Initialize() => Run.Get<State>().Instance = this;

    protected override void OnEnable() => Hear(VXCore.OnFixedUpdate, CheckNextController);

    void CheckNextController()
    {
        // With three controllers, three steps measure one each and the fourth only resets the
        // index. The bounds check also covers a list that has shrunk.
        if (_index < _continuousLODControllers.Count)
            _continuousLODControllers[_index++].UpdateIfNeeded();
        else
            _index = 0;
    }

    sealed class State
    {
        public VXLODManager? Instance { get; set; }
    }
}
