/*
 * Supplies the headset, family, settings name, quality level and sort mode with which three
 * platforms initialise their settings. The Windows class also picks a performance tier first, and
 * can load or build display settings for either tier.
 */
using static Vorlix.VXSettings;

namespace Vorlix.Settings;

internal sealed class VXGoogleSettings : VXSettingsBase
{
    public override void Initialize() =>
        Initialize(VRHeadset.Daydream, VRFamily.Google, "Settings_Google", VXQualityLevel.Low, defaultSortMode: 2);
}

internal sealed class VXSteamVRSettings : VXSettingsBase
{
    public override void Initialize() =>
        Initialize(VRHeadset.HTCVive, VRFamily.HTC, "Settings_SteamVR", VXQualityLevel.High, defaultSortMode: 1);
}

internal sealed class VXWindowsMRSettings : VXSettingsBase
{
    const string SETTINGS_FILE = "Settings_WindowsMR_";

    /// <summary>Performance tier of the PC that drives the headset.</summary>
    public enum VXWindowsMixedRealityLevel
    {
        Base = 0,
        Ultra = 1,
    }

    public override void Initialize()
    {
        // The tier is inferred from the refresh rate.
        var level = GetActiveRefreshRate() >= 90 ? VXWindowsMixedRealityLevel.Ultra : VXWindowsMixedRealityLevel.Base;
        // The tier's enum name ends the settings name: 90 Hz gives "Settings_WindowsMR_Ultra", 60
        // Hz "Settings_WindowsMR_Base". Renaming an enum member therefore changes which settings
        // are read.
        Initialize(VRHeadset.WindowsMR, VRFamily.Windows, SETTINGS_FILE + level, VXQualityLevel.High, defaultSortMode: 1);
    }

    /// <summary>
    /// Falls back to the tier's defaults if the read gives null or settings not marked as
    /// initialized.
    /// </summary>
    public static VXDisplaySettings LoadWindowsMRSettings(VXWindowsMixedRealityLevel level) =>
        Read<VXDisplaySettings>(SETTINGS_FILE + level) is { initialized: true } stored ? stored : GetDefaultDisplaySettings(level);

    public static VXDisplaySettings GetDefaultDisplaySettings(VXWindowsMixedRealityLevel level) =>
        GetDefaultDisplaySettings(new VXDisplaySettings()) with
        {
            qualityLevel = level == VXWindowsMixedRealityLevel.Ultra ? VXQualityLevel.High : VXQualityLevel.Low,
        };
}
