/// <summary>Applies a lighting configuration on request. Its main lights are off until then.</summary>
internal class LightingApplicator : Component, IContentCheck
{
    internal LightingProfile? _OptionalStartingProfile;

    /// <summary>Used if there is no starting profile.</summary>
    internal LightingConfigData? _OptionalStartingConfigData;

    LightingConfig? _currentConfig;

    // Resolved when needed: the player can arrive on a point before the applicator has started.
    LightingConfig? CurrentConfig =>
        _currentConfig ??= _OptionalStartingProfile?.LightingConfig
            ?? (_OptionalStartingConfigData is { } key ? LightingManager.GetLightingConfig(key) : null);

    public virtual void ApplyLightingConfig() => LightingManager.SetCurrentConfigAndApply(CurrentConfig);

    /// <summary>Chooses what the next <see cref="ApplyLightingConfig"/> applies.</summary>
    public void SetLightingConfig(LightingConfig config) => _currentConfig = config;

    public virtual IEnumerable<string> FindContentProblems() => CurrentConfig is null ? ["has no lighting configuration"] : [];

    // A restored prop or the starting point may have applied a configuration already.
    protected override void OnStart() => CurrentConfig?.UnapplyExcept(LightingManager.GetCurrentConfig());
}

/// <summary>Applies its configuration whenever the player arrives on a teleport point.</summary>
internal sealed class TeleportPointLightingApplicator : LightingApplicator
{
    internal required VXTeleportPoint _TeleportPoint;

    protected override void OnEnable() => Hear(_TeleportPoint.OnPointEntered, ApplyLightingConfig);
}
