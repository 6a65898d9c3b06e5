using static Vorlix.VXSettings;

namespace Vorlix.Settings;

/// <summary>Knows which headset the game runs on and how its display is driven. One stands on the core for the whole run.</summary>
internal class VXSettingsBase : Component
{
    protected VXDisplaySettings _displaySettings;
    protected VRHeadset _headset;
    protected VRFamily _family;

    public virtual void Initialize() => SetRenderscale(GetConfiguredRenderscale());

    /// <summary>Size of the picture for the eyes, as a share of the display's. One that was never configured is 0, and changes nothing.</summary>
    public virtual void SetRenderscale(float newScale) => Xr.EyeTextureScale = newScale;

    public virtual void SetRefreshRate() { }

    public virtual float GetTargetRefreshRate() => SupportsMultipleRefreshRates() ? (float)_displaySettings.refreshRate : GetActiveRefreshRate();

    public virtual float GetActiveRefreshRate() => Xr.IsEnabled ? Xr.RefreshRate : 60;

    public virtual VXQualityLevel GetConfiguredQualityLevel() => _displaySettings.qualityLevel;

    public virtual float GetConfiguredRenderscale() => _displaySettings.renderscale;

    public virtual VRHeadset GetActiveHeadset() => _headset;

    public virtual VRFamily GetActiveFamily() => _family;

    public virtual bool SupportsMultipleRefreshRates() => false;

    /// <summary>For platforms that have something to say of how they began.</summary>
    public virtual void PrintStartupResults() { }

    public VXDisplaySettings GetDisplaySettings() => _displaySettings;

    /// <summary>The record with everything set that all headsets have in common.</summary>
    public static VXDisplaySettings GetDefaultDisplaySettings(VXDisplaySettings settings) => settings with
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
    public static VXQualitySettings GetDefaultQualitySettings(VXQualitySettings settings) => settings with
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

    /// <summary>For headsets whose display has nothing special: its stored settings, or the common ones.</summary>
    protected void Initialize(VRHeadset headset, VRFamily family, string fileName, VXQualityLevel defaultQuality, int defaultSortMode)
    {
        _headset = headset;
        _family = family;
        _displaySettings = LoadDisplaySettings(fileName, defaultQuality, defaultSortMode);
        SetRenderscale(GetConfiguredRenderscale());
    }

    /// <summary>What is stored, or else what all displays have in common.</summary>
    protected static VXDisplaySettings LoadDisplaySettings(string filename, VXQualityLevel defaultQuality, int defaultSortMode)
    {
        var settings = Read<VXDisplaySettings>(filename);
        return settings.initialized ? settings : GetDefaultDisplaySettings(settings) with { qualityLevel = defaultQuality, opaqueSortMode = defaultSortMode };
    }
}

internal sealed class VXGoogleSettings : VXSettingsBase
{
    public override void Initialize() => Initialize(VRHeadset.Daydream, VRFamily.Google, "Settings_Google", VXQualityLevel.Low, defaultSortMode: 2);
}

internal sealed class VXSteamVRSettings : VXSettingsBase
{
    public override void Initialize() => Initialize(VRHeadset.HTCVive, VRFamily.HTC, "Settings_SteamVR", VXQualityLevel.High, defaultSortMode: 1);
}

internal sealed class VXWindowsMRSettings : VXSettingsBase
{
    const string SETTINGS_FILE = "Settings_WindowsMR_";

    /// <summary>How good the computer is that drives the headset.</summary>
    public enum VXWindowsMixedRealityLevel { Base = 0, Ultra = 1 }

    public override void Initialize()
    {
        // The better ones are told by their display.
        var level = GetActiveRefreshRate() >= 90 ? VXWindowsMixedRealityLevel.Ultra : VXWindowsMixedRealityLevel.Base;
        Initialize(VRHeadset.WindowsMR, VRFamily.Windows, SETTINGS_FILE + level, VXQualityLevel.High, defaultSortMode: 1);
    }

    public static VXDisplaySettings LoadWindowsMRSettings(VXWindowsMixedRealityLevel level) =>
        Read<VXDisplaySettings>(SETTINGS_FILE + level) is { initialized: true } stored ? stored : GetDefaultDisplaySettings(level);

    public static VXDisplaySettings GetDefaultDisplaySettings(VXWindowsMixedRealityLevel level) =>
        GetDefaultDisplaySettings(new VXDisplaySettings()) with
        {
            qualityLevel = level == VXWindowsMixedRealityLevel.Ultra ? VXQualityLevel.High : VXQualityLevel.Low,
        };
}
