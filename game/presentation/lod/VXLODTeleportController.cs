using static VXLODObject;

/// <summary>Picks the level by the teleport point that the player stands on. Once enabled it listens until it is destroyed.</summary>
internal sealed class VXLODTeleportController : VXLODControllerBase
{
    /// <summary>The level on unlisted points, and outside the region.</summary>
    internal LODLevel _defaultLevel = LODLevel.Low;

    /// <summary>If set, the listed points count only while the player is in this region.</summary>
    internal VXTeleportRegionData? _activeRegion;

    /// <summary>The first entry that lists a point gives its level.</summary>
    internal LODTeleportDef[] _pointOverrides = [];

    bool _isListening;

    public override IEnumerable<string> FindContentProblems() =>
        base.FindContentProblems()
            .Concat(
                TeleportLists.FindMissing(_activeRegion is null ? [] : [_activeRegion], _pointOverrides.SelectMany(entry => entry.Points))
            );

    protected override void OnEnable()
    {
        if (_isListening)
            return;

        _isListening = true;
        VXTeleportManager.OnActivePointChanged.AddCallback(OnPointChanged);
        VXTeleportManager.OnRegionChanged.AddCallback(OnRegionChanged);
    }

    protected override void OnStart() => SetLevel(FindLevel(), forceUpdate: true);

    protected override void OnDestroy()
    {
        VXTeleportManager.OnActivePointChanged.RemoveCallback(OnPointChanged);
        VXTeleportManager.OnRegionChanged.RemoveCallback(OnRegionChanged);
    }

    void OnPointChanged(VXTeleportPoint point) => SetLevel(FindLevel());

    void OnRegionChanged(VXTeleportRegion? previous, VXTeleportRegion? current)
    {
        if (_activeRegion is not null && (previous?.Data == _activeRegion || current?.Data == _activeRegion))
            SetLevel(FindLevel(), forceUpdate: true);
    }

    LODLevel FindLevel()
    {
        var isInRegion = _activeRegion is null || VXTeleportManager.GetCurrentRegion()?.Data == _activeRegion;
        if (!isInRegion || VXTeleportManager.GetCurrentPoint() is not { } point)
            return _defaultLevel;

        foreach (var entry in _pointOverrides)
        {
            if (entry.Points.Contains(point.Data))
                return entry.Level;
        }

        return _defaultLevel;
    }

    public record struct LODTeleportDef(LODLevel Level, IReadOnlyList<VXTeleportPointData> Points)
    {
        public void OverrideLevel(LODLevel level) => Level = level;
    }
}
