/// <summary>
/// Within its regions, sets the fog's density by where the player stands and whether the canister is in its machine, and cycles the fog's
/// colour. The lighting configuration there needs fog with a density.
/// </summary>
internal sealed class DynamicFogAdjuster : Component
{
    const float COLOR_FADE_TIME = 0.1f; // seconds

    /// <summary>Without any, the colour is left alone.</summary>
    internal Color[] _colorSolids = [];

    internal IReadOnlyList<VXTeleportRegionData> _activeRegions = [];

    /// <summary>Seconds in which the density follows the canister.</summary>
    internal float _tweenTime = 6;

    /// <summary>
    /// The points from which the player sees the density follow the canister. Elsewhere it changes with the next teleport.
    /// </summary>
    internal IReadOnlyList<VXTeleportPointData> _tweenPoints = [];

    internal IReadOnlyList<TeleportPointFogDensity> _densityPoints = [];

    [Hears]
    internal BasicEventData? _colorCycleEventListener;
    internal AttachPointData? _canisterAttachPointData;

    ItemAttachPoint? _canisterAttachPoint;
    VXTeleportRegion[] _regions = [];
    Tween _densityTween,
        _colorTween;
    int _index;

    /// <summary>The point's entry, or an empty one.</summary>
    public TeleportPointFogDensity GetDensityData(VXTeleportPointData? pointData) =>
        _densityPoints.FirstOrDefault(entry => entry._pointData == pointData);

    /// <param name="destination">Null for the current point. A point without an entry leaves the density as it is.</param>
    public void UpdateFogDensity(VXTeleportPoint? destination)
    {
        var entry = GetDensityData((destination ?? VXTeleportManager.GetCurrentPoint())?.Data);
        if (_canisterAttachPoint is not null && entry._pointData is not null)
            SceneLighting.FogDensity = DensityOf(entry);
    }

    public void TweenFogDensity(AttachableItem? _)
    {
        _densityTween.Kill();
        if (_canisterAttachPoint is not null && VXTeleportManager.GetCurrentPoint() is { } point && _tweenPoints.Contains(point.Data))
            _densityTween = Tween.Value(
                SceneLighting.FogDensity,
                DensityOf(GetDensityData(point.Data)),
                _tweenTime,
                FogManager.UpdateFogDensity
            );
    }

    public void UpdateFogGradient()
    {
        if (_colorSolids.Length == 0)
            return;

        _colorTween.Kill();
        _colorTween = Tween.Value(SceneLighting.FogColor, _colorSolids[_index], COLOR_FADE_TIME, FogManager.SetFogColor);
    }

    /// <summary>Shows the present colour, and makes the next one ready.</summary>
    public void CycleFogGradient()
    {
        UpdateFogGradient();
        _index = (_index + 1) % Math.Max(1, _colorSolids.Length);
    }

    public void OnTeleport(VXTeleportPoint? newPoint)
    {
        _densityTween.Kill();
        UpdateFogDensity(newPoint);
        UpdateFogGradient();
    }

    public void OnRegionEnter()
    {
        OnRegionExit();
        VXTeleportManager.OnActivePointChanged.AddCallback(OnTeleport);
        OptionsLoader.OnReturnToGame.AddCallback(OnPlayerReturnFromOptions);
        UpdateFogDensity(null);
        UpdateFogGradient();
    }

    public void OnRegionExit()
    {
        VXTeleportManager.OnActivePointChanged.RemoveCallback(OnTeleport);
        OptionsLoader.OnReturnToGame.RemoveCallback(OnPlayerReturnFromOptions);
    }

    // A frame later, because the lighting configuration is applied again on the same event.
    public void OnPlayerReturnFromOptions() => StartRoutine(NextFrame(() => UpdateFogDensity(null)));

    protected override void OnCreate()
    {
        _canisterAttachPoint = _canisterAttachPointData is null ? null : AttachPointManager.GetAttachPoint(_canisterAttachPointData);
        _regions = [.. _activeRegions.Select(VXTeleportManager.GetRegion).OfType<VXTeleportRegion>()];
    }

    protected override void OnEnable()
    {
        Hear(_colorCycleEventListener, CycleFogGradient);
        Hear(_canisterAttachPoint?.OnItemAttached, TweenFogDensity);
        Hear(_canisterAttachPoint?.OnItemDetached, TweenFogDensity);
        foreach (var region in _regions)
        {
            Hear(region.OnRegionEntered, OnRegionEnter);
            Hear(region.OnRegionExit, OnRegionExit);
        }

        if (!Scenes.IsStarting)
            EnterCurrentRegionSoon();
    }

    protected override void OnStart() => EnterCurrentRegionSoon();

    protected override void OnDisable()
    {
        _colorTween.Kill();
        OnRegionExit();
    }

    void EnterCurrentRegionSoon() =>
        StartRoutine(
            NextFrame(() =>
            {
                if (Enabled && _regions.Contains(VXTeleportManager.GetCurrentRegion()))
                    OnRegionEnter();
            })
        );

    static IEnumerator NextFrame(Action action)
    {
        yield return null;
        action();
    }

    float DensityOf(TeleportPointFogDensity entry) => _canisterAttachPoint!.HasMaxObjectsAttached ? entry._maxDensity : entry._minDensity;

    /// <param name="_minDensity">Without the canister.</param>
    /// <param name="_maxDensity">With it.</param>
    internal readonly record struct TeleportPointFogDensity(VXTeleportPointData? _pointData, float _minDensity, float _maxDensity);
}
