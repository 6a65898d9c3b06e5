/// <summary>
/// Shows one of three sets of renderers and objects. Renderers that game logic switches itself don't belong in any of them.
/// </summary>
internal class VXLODObject : VXLODObjectBase
{
    internal VXLODLevelDef _highDetail = new(),
        _midDetail = new(),
        _lowDetail = new();

    readonly VXLODLevelDef _hiddenDef = new();

    /// <summary>A lower number is more detail.</summary>
    public enum LODLevel
    {
        High = 1,
        Medium = 2,
        Low = 3,
        Hidden = 4,
    }

    public enum LODCullingStatus
    {
        Visible = 1,
        Culled = 2,
    }

    public VXLODLevelDef HighDetail => _highDetail;
    public VXLODLevelDef MidDetail => _midDetail;
    public VXLODLevelDef LowDetail => _lowDetail;

    /// <summary>False until the object has been created with something in one of its levels; until then it ignores level changes.</summary>
    public bool Initialized { get; private set; }

    /// <summary>
    /// Makes each level from all renderers under an object, and leaves only the finest showing. Levels may share an object.
    /// </summary>
    public static VXLODObject Of(SceneObject high, SceneObject? mid = null, SceneObject? low = null)
    {
        var lod = new VXLODObject
        {
            _highDetail = VXLODLevelDef.Of(high),
            _midDetail = VXLODLevelDef.Of(mid),
            _lowDetail = VXLODLevelDef.Of(low),
        };
        lod.SwitchOffLevels(except: lod._highDetail);
        ToggleGroup(lod._highDetail, true);
        return lod;
    }

    public static T[] ConcatArray<T>(T[] oldArray, T[] newArray) => newArray.Length == 0 ? oldArray : [.. oldArray, .. newArray];

    public static void ToggleGroup(VXLODLevelDef entry, bool on)
    {
        foreach (var renderer in entry.Renderers)
            renderer.Live()?.Enabled = on;

        foreach (var sceneObject in entry.SceneObjects)
            sceneObject.Live()?.ActiveSelf = on;
    }

    public void Initialize() => Initialized = _highDetail.available || _midDetail.available || _lowDetail.available;

    public VXLODLevelDef GetLODGroup(LODLevel level) =>
        level switch
        {
            LODLevel.Medium => _midDetail,
            LODLevel.Low => _lowDetail,
            LODLevel.Hidden => _hiddenDef,
            _ => _highDetail,
        };

    public override void ForceRefresh()
    {
        if (!Initialized)
            Initialize();

        base.ForceRefresh();
    }

    public override void ToggleLODLevel(LODLevel level, bool forceUpdate = false)
    {
        if (!Initialized || (level == Level && !forceUpdate))
            return;

        if (IsVisible || forceUpdate)
            SwitchOffLevels(except: forceUpdate ? null : GetLODGroup(level));

        Level = level;
        if (IsVisible)
            ToggleGroup(GetLODGroup(level), true);
    }

    public override void ToggleCullingStatus(LODCullingStatus status)
    {
        if (status == CullingStatus)
            return;

        CullingStatus = status;
        ToggleGroup(GetLODGroup(Level), IsVisible);
    }

    /// <summary>Replaces the three levels, or adds to them, and shows the current one.</summary>
    public void OverrideLODLevelDefs(VXLODLevelDef low, VXLODLevelDef mid, VXLODLevelDef high, bool merge = false)
    {
        SwitchOffLevels(except: null);
        (_lowDetail, _midDetail, _highDetail) = merge
            ? (_lowDetail.Concat(low), _midDetail.Concat(mid), _highDetail.Concat(high))
            : (low, mid, high);
        ForceRefresh();
    }

    protected override void OnCreate()
    {
        if (!Initialized)
            Initialize();
    }

    void SwitchOffLevels(VXLODLevelDef? except)
    {
        foreach (var entry in (ReadOnlySpan<VXLODLevelDef>)[_lowDetail, _midDetail, _highDetail])
        {
            if (entry != except)
                ToggleGroup(entry, false);
        }
    }

    /// <summary>The renderers that are enabled, and the objects that are active, at one level of detail.</summary>
    public sealed class VXLODLevelDef(Renderer[]? renderers = null, SceneObject[]? sceneObjects = null)
    {
        public Renderer[] Renderers { get; private set; } = renderers ?? [];

        public SceneObject[] SceneObjects { get; private set; } = sceneObjects ?? [];

        public bool available => Renderers.Length + SceneObjects.Length > 0;

        /// <summary>All renderers on and under an object; none for null.</summary>
        public static VXLODLevelDef Of(SceneObject? root) => new(root?.GetAllInChildren<Renderer>(includeInactive: true).ToArray());

        public void SetRenderers(Renderer[] renderers) => Renderers = renderers;

        public void SetSceneObjects(SceneObject[] sceneObjects) => SceneObjects = sceneObjects;

        public VXLODLevelDef Concat(VXLODLevelDef other) =>
            new(ConcatArray(Renderers, other.Renderers), ConcatArray(SceneObjects, other.SceneObjects));
    }
}
