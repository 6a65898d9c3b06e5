/// <summary>Holds a lighting configuration, and registers it for as long as it exists.</summary>
internal class LightingProfile : Component
{
    internal required LightingConfig _LightingConfig;

    public LightingConfig LightingConfig => _LightingConfig;

    protected override void OnRegister() => LightingManager.Register(_LightingConfig);

    protected override void OnCreate() => _LightingConfig.Init();

    protected override void OnDestroy() => LightingManager.Unregister(_LightingConfig);
}

/// <summary>
/// A profile that keeps the flagged groups of its own values, and takes the others from a base configuration. Main lights and probes are
/// always its own. If the base is an override too, place that one first.
/// </summary>
internal sealed class LightingProfileOverride : LightingProfile, IContentCheck
{
    internal required LightingConfigData _BaseConfigData;
    internal bool _overrideSky,
        _overrideFarClip,
        _overrideAmbient,
        _overrideFog;

    public IEnumerable<string> FindContentProblems() => LightingManager.FindUnknownKeys(_BaseConfigData);

    /// <summary>Registers in <see cref="OnCreate"/> instead, once its values are complete.</summary>
    protected override void OnRegister() { }

    protected override void OnCreate()
    {
        base.OnCreate();
        if (LightingManager.GetLightingConfig(_BaseConfigData) is { } baseConfig)
            _LightingConfig.CopyFrom(baseConfig, _overrideSky, _overrideFarClip, _overrideAmbient, _overrideFog);

        LightingManager.Register(_LightingConfig);
    }
}
