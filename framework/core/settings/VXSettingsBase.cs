using static Vorlix.VXSettings;

namespace Vorlix.Settings;

/// <summary>Headset model and display settings of one platform. One instance lives on the core for the whole run.</summary>
internal class VXSettingsBase : Component
{
    protected VXDisplaySettings _displaySettings;
    protected VRHeadset _headset;
    protected VRFamily _family;

    public virtual void Initialize() => SetRenderscale(GetConfiguredRenderscale());

    /// <summary>Sets the eye texture size relative to the display's. An unconfigured scale is 0 and has no effect.</summary>
    public virtual void SetRenderscale(float newScale) => Xr.EyeTextureScale = newScale;

    public virtual void SetRefreshRate() { }

    public virtual float GetTargetRefreshRate() =>
        SupportsMultipleRefreshRates() ? (float)_displaySettings.refreshRate : GetActiveRefreshRate();

    public virtual float GetActiveRefreshRate() => Xr.IsEnabled ? Xr.RefreshRate : 60;

    public virtual VXQualityLevel GetConfiguredQualityLevel() => _displaySettings.qualityLevel;

    public virtual float GetConfiguredRenderscale() => _displaySettings.renderscale;

    public virtual VRHeadset GetActiveHeadset() => _headset;

    public virtual VRFamily GetActiveFamily() => _family;

    public virtual bool SupportsMultipleRefreshRates() => false;

    /// <summary>Hook for platforms that log their startup results.</summary>
    public virtual void PrintStartupResults() { }

    public VXDisplaySettings GetDisplaySettings() => _displaySettings;

    /// <summary>Returns the record with the defaults common to all headsets filled in.</summary>
    public static VXDisplaySettings GetDefaultDisplaySettings(VXDisplaySettings settings) =>
        settings with
        {
            targetTimestep = VXTimestep.Locked,
            maxTimestep = VXTimestep.Half,
            renderscale = 1,
            qualityLevel = VXQualityLevel.High,
            mirrorDisplay = true,
            opaqueSortMode = 1,
            depthTextureMode = 0,
            initialized = true,
        };

    /// <inheritdoc cref="GetDefaultDisplaySettings"/>
    public static VXQualitySettings GetDefaultQualitySettings(VXQualitySettings settings) =>
        settings with
        {
            textureQuality = VXTextureSize.FullRes,
            antialiasingLevel = VXAntialiasingLevel._4x,
            anisotropicFiltering = 2,
            pixelLighCount = 10,
            softParticles = true,
            shadowQuality = 2,
            shadowResolution = 3,
            shadowProjection = 0,
            shadowDistance = 100,
            LODbias = 2,
            maximumLODLevel = 0,
            blendWeights = VXSkinWeights.FourBones,
        };

    /// <summary>Initialization for headsets without special display features: uses their stored settings or the defaults.</summary>
    protected void Initialize(VRHeadset headset, VRFamily family, string fileName, VXQualityLevel defaultQuality, int defaultSortMode)
    {
        _headset = headset;
        _family = family;
        _displaySettings = LoadDisplaySettings(fileName, defaultQuality, defaultSortMode);
        SetRenderscale(GetConfiguredRenderscale());
    }

    /// <summary>Loads the stored display settings, or the defaults if there are none.</summary>
    protected static VXDisplaySettings LoadDisplaySettings(string filename, VXQualityLevel defaultQuality, int defaultSortMode)
    {
        var settings = Read<VXDisplaySettings>(filename);
        return settings.initialized
            ? settings
            : GetDefaultDisplaySettings(settings) with
            {
                qualityLevel = defaultQuality,
                opaqueSortMode = defaultSortMode,
            };
    }
}
