/// <summary>
/// Switches or blends between several lighting configurations, which are addressed by index. As a floor's applicator it brings back the
/// chosen one whenever the elevator arrives, also after a load.
/// </summary>
internal sealed class MultiConfigLightingApplicator : LightingApplicator
{
    internal required LightingConfigData[] _LightingConfigDatas;
    internal readonly Listeners _Listeners = new();

    LightingConfig?[]? _LightingConfigs;
    int _unappliedConfigIndex;
    Tween _blend;

    public int GetIndexOfConfig(LightingConfigData data) => Array.IndexOf(_LightingConfigDatas, data);

    /// <summary>Chooses what the next <see cref="ApplyLightingConfig"/> applies.</summary>
    public void SetLightingConfig(int configIndex)
    {
        if (_LightingConfigs is null)
            _unappliedConfigIndex = configIndex;
        else if (GetConfig(configIndex) is { } config)
            SetLightingConfig(config);
    }

    public override void ApplyLightingConfig()
    {
        InitConfigsList();
        base.ApplyLightingConfig();
    }

    /// <summary>Call it before the first <see cref="BlendToConfig"/> of a blend.</summary>
    public void StartBlend(int configIndex) => GetConfig(configIndex)?.StartBlend();

    /// <summary>At the end of the blend the configuration is applied and becomes current.</summary>
    public void BlendToConfig(int configIndex, float blendAmount)
    {
        if (_LightingConfigs is null)
        {
            _unappliedConfigIndex = configIndex;
            return;
        }

        if (GetConfig(configIndex) is not { } config)
            return;

        config.Blend(blendAmount);
        if (blendAmount <= VXEnvironmentSettings.BLEND_END)
            return;

        SetLightingConfig(config);
        ApplyLightingConfig();
    }

    /// <summary>Replaces a running blend. Ambient light and fog then start again from the current configuration.</summary>
    public Tween TweenToConfig(int configIndex, float duration, bool durationIsSpeed, Ease ease)
    {
        if (GetConfig(configIndex) is not { } config)
            return default;

        StopBlend();
        config.StartBlend();
        return _blend = Tween.Value(0, 1, duration, amount => BlendToConfig(configIndex, amount)).Ease(ease).SpeedBased(durationIsSpeed);
    }

    /// <summary>Leaves the lighting half-blended.</summary>
    public void StopBlend() => _blend.Kill();

    /// <summary>Resolves the keys, once, and switches off the lights of the configurations that are not current.</summary>
    public void InitConfigsList()
    {
        if (_LightingConfigs is not null)
            return;

        _LightingConfigs = Array.ConvertAll(_LightingConfigDatas, LightingManager.GetLightingConfig);
        foreach (var config in _LightingConfigs)
            config?.UnapplyExcept(LightingManager.GetCurrentConfig());

        SetLightingConfig(_unappliedConfigIndex);
    }

    public override IEnumerable<string> FindContentProblems() =>
        LightingManager.FindUnknownKeys([_OptionalStartingConfigData, .. _LightingConfigDatas]);

    protected override void OnEnable()
    {
        Hear(_Listeners.OnConfigUpdated, SetLightingConfig);
        Hear(_Listeners.OnApplyCurrentConfig, ApplyLightingConfig);
    }

    protected override void OnStart()
    {
        base.OnStart();
        InitConfigsList();
    }

    protected override void OnDestroy() => StopBlend();

    LightingConfig? GetConfig(int index)
    {
        InitConfigsList();
        if ((uint)index < _LightingConfigs!.Length)
            return _LightingConfigs[index];

        Log.Warning($"There is no lighting configuration {index} among {_LightingConfigs.Length}", this);
        return null;
    }

    internal sealed class Listeners
    {
        /// <summary>Chooses a configuration without applying it.</summary>
        public IntEventData? OnConfigUpdated;

        public BasicEventData? OnApplyCurrentConfig;
    }
}
