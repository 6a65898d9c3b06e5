/*
 * Shows or hides a list of LOD objects as the player moves between teleport regions and points.
 * Teleport events and the start lead to Refresh, which tests both lists and calls ToggleLODObjects
 * only when the result differs from the last one applied. Disabling the group shows its targets
 * again.
 */
using static VXLODObject;

/// <summary>
/// Culls LOD objects unless the player is in one of the regions and on one of the points. An empty list sets no condition.
/// </summary>
internal sealed class VXLODCullingGroup : Component, IContentCheck
{
    internal IReadOnlyList<VXTeleportRegionData> _enabledRegions = [];
    internal IReadOnlyList<VXTeleportPointData> _enabledPoints = [];
    internal required IReadOnlyList<VXLODObjectBase> _targetLODControllers;

    /// <summary>
    /// _init stays true once a region has been seen. _isShowing holds the last state sent to the
    /// targets.
    /// </summary>
    bool _init,
        _isShowing = true;

    public IEnumerable<string> FindContentProblems() => TeleportLists.FindMissing(_enabledRegions, _enabledPoints);

    protected override void OnEnable()
    {
        Hear(VXTeleportManager.OnActivePointChanged, OnPointChanged);
        Hear(VXTeleportManager.OnRegionChanged, OnRegionChanged);
        // Without a current region a non-empty region list fails its test, so refreshing now would
        // cull the targets.
        if (_init && _enabledRegions.Count > 0 && VXTeleportManager.GetCurrentRegion() is null)
            Log.Info("Current region was null when enabling LOD Culling group " + Object.Name, this);
        else if (_init)
            Refresh();
    }

    protected override void OnStart() => Refresh();

    protected override void OnDisable()
    {
        ToggleLODObjects(true);
    }

    void OnPointChanged(VXTeleportPoint point) => Refresh();

    void OnRegionChanged(VXTeleportRegion? previous, VXTeleportRegion? current) => Refresh();

    void Refresh()
    {
        // Nothing is culled before the player has been put somewhere.
        _init |= VXTeleportManager.GetCurrentRegion() is not null;
        var shows = TeleportLists.AllowCurrentRegion(_enabledRegions) && TeleportLists.AllowCurrentPoint(_enabledPoints);
        if (_init && shows != _isShowing)
            ToggleLODObjects(shows);
    }

    void ToggleLODObjects(bool on)
    {
        // Returning before _isShowing changes keeps the difference, so a later Refresh tries
        // again.
        if (!VXLODManager.CullingAllowed)
            return;

        _isShowing = on;
        for (var i = 0; i < _targetLODControllers.Count; i++)
            _targetLODControllers[i].Live()?.ToggleCullingStatus(on ? LODCullingStatus.Visible : LODCullingStatus.Culled);
    }
}
