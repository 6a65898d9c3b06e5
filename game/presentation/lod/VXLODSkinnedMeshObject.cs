/*
 * Swaps meshes on shared skinned renderers to change a character's detail. Level changes and
 * culling both go through ToggleGroup, which switches the group that GetLODGroup finds for a
 * level. The levels must be filled before Initialize marks them available, since ToggleLODLevel
 * ignores a level without that mark.
 */
using static VXLODObject;

/// <summary>
/// Levels of detail of a skinned character: each level puts its own meshes on the same renderers. An empty level is refused.
/// </summary>
internal sealed class VXLODSkinnedMeshObject : VXLODObjectBase
{
    internal VXLODSkinnedMeshLevelDef _highDetail = new(),
        _midDetail = new(),
        _lowDetail = new();

    public VXLODSkinnedMeshLevelDef HighDetail => _highDetail;
    public VXLODSkinnedMeshLevelDef MidDetail => _midDetail;
    public VXLODSkinnedMeshLevelDef LowDetail => _lowDetail;

    public static void ToggleGroup(VXLODSkinnedMeshLevelDef entry, bool on)
    {
        foreach (var (renderer, mesh) in entry._renderers)
        {
            // Switching off leaves the last mesh on the renderer; the next level to be switched on
            // replaces it.
            renderer.Enabled = on;
            if (on)
                renderer.Mesh = mesh;
        }

        foreach (var sceneObject in entry._sceneObjects)
            sceneObject.ActiveSelf = on;
    }

    /// <summary>Makes the levels available that have content. Call again after filling a level.</summary>
    public void Initialize()
    {
        // The mark is only ever set here: a level emptied later stays available.
        foreach (var entry in (ReadOnlySpan<VXLODSkinnedMeshLevelDef>)[_lowDetail, _midDetail, _highDetail])
            entry.available |= entry._renderers.Count + entry._sceneObjects.Length > 0;
    }

    /// <summary>For <see cref="LODLevel.Hidden"/>, the coarsest level there is.</summary>
    public VXLODSkinnedMeshLevelDef GetLODGroup(LODLevel level) =>
        level switch
        {
            LODLevel.Medium => _midDetail,
            LODLevel.Low => _lowDetail,
            LODLevel.Hidden => _lowDetail.available ? _lowDetail
            : _midDetail.available ? _midDetail
            : _highDetail,
            _ => _highDetail,
        };

    public override void ToggleLODLevel(LODLevel level, bool forceUpdate = false)
    {
        // Forcing repeats the current level but doesn't get past an empty one. Hidden needs no
        // content of its own.
        if ((level == Level && !forceUpdate) || (level != LODLevel.Hidden && !GetLODGroup(level).available))
            return;

        if (IsVisible)
        {
            // The old level goes off first: in the other order, it would disable the renderers
            // that both levels share.
            ToggleGroup(GetLODGroup(Level), false);
            if (level != LODLevel.Hidden)
                ToggleGroup(GetLODGroup(level), true);
        }

        // While culled, only this changes; ToggleCullingStatus shows the level once the object is
        // visible again.
        Level = level;
    }

    public override void ToggleCullingStatus(LODCullingStatus status)
    {
        if (status == CullingStatus)
            return;

        CullingStatus = status;
        ToggleGroup(GetLODGroup(Level), IsVisible);
        Object.Get<VXLODControllerBase>()?.Enabled = IsVisible;
    }

    protected override void OnCreate() => Initialize();

    public readonly record struct VXLODSkinnedMeshPair(SkinnedRenderer Renderer, Mesh Mesh);

    public sealed class VXLODSkinnedMeshLevelDef
    {
        internal List<VXLODSkinnedMeshPair> _renderers = [];
        internal SceneObject[] _sceneObjects = [];
        internal bool available;
    }
}
