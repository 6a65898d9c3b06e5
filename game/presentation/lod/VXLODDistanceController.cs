using static VXLODObject;

/// <summary>Picks the level by distance from the player, measured at each teleport.</summary>
internal sealed class VXLODDistanceController : VXLODControllerBase
{
    /// <summary>If set, the level changes only while the player is in this region.</summary>
    internal VXTeleportRegionData? _activeRegion;

    /// <summary>The level beyond all distances.</summary>
    internal LODLevel _lowestLevel;

    /// <summary>Also measures between teleports, in turn with other controllers. For things that move.</summary>
    internal bool _updateContinously;

    /// <summary>The finest level whose distance is not reached wins, whatever the order.</summary>
    internal LODDistanceDef[] _distanceOverrides = [];

    bool _isInRegion;

    /// <summary>Measures from the head now, unless the player is outside the region.</summary>
    public void UpdateIfNeeded()
    {
        if (_isInRegion)
            CheckDistanceFromHead();
    }

    protected override void OnEnable()
    {
        // Raised while the screen is black, and also by teleports that have no fade.
        Hear(VXTeleportManager.OnActivePointChanged, OnPointChanged);
        Hear(VXTeleportManager.OnRegionChanged, OnRegionChanged);
        SetInRegion(_activeRegion is null || VXTeleportManager.GetCurrentRegion()?.Data == _activeRegion);
        CheckDistanceFromHead();
    }

    protected override void OnStart() => StartRoutine(CheckAfterOneFrame());

    protected override void OnDisable()
    {
        SetInRegion(_activeRegion is null);
        VXLODManager.DeregisterContinuousLODObject(this);
    }

    IEnumerator CheckAfterOneFrame()
    {
        yield return null;
        CheckDistanceFromHead();
    }

    void OnPointChanged(VXTeleportPoint point)
    {
        if (_isInRegion)
            CheckDistance(point.Transform.Position);
    }

    void OnRegionChanged(VXTeleportRegion? previous, VXTeleportRegion? current)
    {
        if (_activeRegion is null)
            return;

        SetInRegion(current?.Data == _activeRegion);
        UpdateIfNeeded();
    }

    void SetInRegion(bool isInRegion)
    {
        _isInRegion = isInRegion;
        if (isInRegion && _updateContinously)
            VXLODManager.RegisterContinuousLODObject(this);
        else
            VXLODManager.DeregisterContinuousLODObject(this);
    }

    void CheckDistanceFromHead() => CheckDistance(VXCameraRig.instance.GetCenter().Position);

    void CheckDistance(Vector3 from)
    {
        var (distance, level) = (Vector3.Distance(Transform.Position, from), _lowestLevel);
        foreach (var entry in _distanceOverrides)
        {
            if (distance < entry.Distance && entry.Level < level)
                level = entry.Level;
        }

        SetLevel(level);
    }

    /// <param name="Distance">Metres within which the level applies.</param>
    public record struct LODDistanceDef(LODLevel Level, float Distance)
    {
        public void OverrideLevel(LODLevel level) => Level = level;
    }
}
