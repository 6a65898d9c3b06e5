/// <summary>
/// Owns the switch of the light on its object, so that game logic and culling don't undo each other: it is on while enabled and not culled.
/// </summary>
internal class VXLightController : Component
{
    bool _enabled = true,
        _culled;

    public Light? Light { get; private set; }

    public virtual void SetEnabled(bool on)
    {
        _enabled = on;
        UpdateLight();
    }

    public virtual void SetCulled(bool cull)
    {
        _culled = cull;
        UpdateLight();
    }

    protected override void OnCreate()
    {
        Light = Object.Get<Light>();
        if (Light is null)
            Log.Error("Couldn't find light!", this);
        else
            _enabled = Light.Enabled;
    }

    protected override void OnEnable() => Light ??= Object.Get<Light>();

    void UpdateLight() => Light?.Enabled = _enabled && !_culled;
}

/// <summary>Culls a light unless the player is in one of the regions and on one of the points. An empty list sets no condition.</summary>
internal sealed class VXLightTeleportCulling : VXLightController, IContentCheck
{
    internal IReadOnlyList<VXTeleportRegionData> _visibleRegions = [];
    internal IReadOnlyList<VXTeleportPointData> _visiblePoints = [];

    public IEnumerable<string> FindContentProblems() => TeleportLists.FindMissing(_visibleRegions, _visiblePoints);

    protected override void OnEnable()
    {
        base.OnEnable();
        Hear(VXTeleportManager.OnActivePointChanged, OnPointChanged);
        Hear(VXTeleportManager.OnRegionChanged, OnRegionChanged);
        Refresh();
    }

    void OnPointChanged(VXTeleportPoint point) => Refresh();

    void OnRegionChanged(VXTeleportRegion? previous, VXTeleportRegion? current) => Refresh();

    /// <summary>While the player is nowhere, as between two floors, the light stays as it is.</summary>
    void Refresh()
    {
        if (VXTeleportManager.GetCurrentRegion() is null)
            return;

        if (_visiblePoints.Count > 0 && VXTeleportManager.GetCurrentPoint() is null)
            Log.Info("Point data was null", this);
        else
            SetCulled(!TeleportLists.AllowCurrentRegion(_visibleRegions) || !TeleportLists.AllowCurrentPoint(_visiblePoints));
    }
}
