using Vorlix.Settings;

namespace Vorlix;

/// <summary>The framework's configuration: read once when the game starts, asked by everybody.</summary>
internal static partial class VXSettings
{
    /// <summary>Where all settings of the framework lie among the texts of the game.</summary>
    public static string settingsFolder => "VorlixSettings/";

    public static string controlSettingsFileName => "ControlSettings";

    public static string cameraSettingsFilename => "CameraSettings";

    public static string emulatorSettingsFileName => "EmulatorSettings";

    static State Own => Run.Get<State>();

    /// <summary>Loads everything the first time, and does nothing from then on.</summary>
    public static void Initialize() => Initialize(VXCore.GetActivePlatform());

    public static void Initialize(VRPlatform platform)
    {
        if (Own._settingsBase is null)
            LoadSettings(platform);
    }

    /// <summary>A record from the settings folder; all zero if there is none.</summary>
    public static T Read<T>(string name) => VXDataManager.DeserializeFromFile<T>(settingsFolder + name, VXDataManager.PathType.ResourcesFolder);

    public static VXControlSettings GetControlSettings() => Own._controlSettings;

    public static VXCameraSettings GetCameraSettings() => Own._cameraSettings;

    public static VXEmulatorSettings GetEmulatorSettings() => Own._emulatorSettings;

    public static VXDisplaySettings GetDisplaySettings()
    {
        if (Own._settingsBase is { } settings)
            return settings.GetDisplaySettings();

        Log.Error("Attempted to get VXDisplaySettings before they were loaded!");
        return default;
    }

    public static VRHeadset GetActiveHeadset() => Own._settingsBase?.GetActiveHeadset() ?? VRHeadset.None;

    public static VRFamily GetHeadsetFamily() => Own._settingsBase?.GetActiveFamily() ?? VRFamily.Unknown;

    /// <summary>In frames a second, as the display runs now.</summary>
    public static float GetRefreshRate() => Loaded.GetActiveRefreshRate();

    public static float GetTargetRefreshRate() => Loaded.GetTargetRefreshRate();

    public static float GetConfiguredRenderscale() => Loaded.GetConfiguredRenderscale();

    public static void SetRenderscale(float scale) => Loaded.SetRenderscale(scale);

    /// <summary>The level that the game has chosen, not the one of the display settings.</summary>
    public static VXQualityLevel GetCurrentQualityLevel() => Own._qualityLevel;

    public static void SetQualityLevel(VXQualityLevel level) => Own._qualityLevel = level;

    public static void ApplyQualitySettingsOverrides(in VXQualitySettings settings)
    {
        var quality = Quality.Now;
        quality.TextureLimit = (int)settings.textureQuality;
        quality.Antialiasing = (int)settings.antialiasingLevel;
        quality.AnisotropicFiltering = settings.anisotropicFiltering;
        quality.RealtimeReflections = settings.realtimeReflectionProbes;
        quality.PixelLights = settings.pixelLighCount;
        quality.SoftParticles = settings.softParticles;
        quality.Shadows = settings.shadowQuality;
        quality.ShadowResolution = settings.shadowResolution;
        quality.ShadowNearOffset = settings.shadowNearPlaneOffset;
        quality.ShadowDistance = settings.shadowDistance;
        quality.DetailBias = settings.LODbias;
        quality.FinestDetail = settings.maximumLODLevel;
        quality.SkinBones = (int)settings.blendWeights;
    }

    /// <summary>Lets the physics step follow the display.</summary>
    public static void SetTimestep()
    {
        var rate = GetRefreshRate();
        Own._lastRefreshRate = rate;
        // A display that reports nothing yet must not stop the physics.
        if (rate <= 0)
            return;

        Time.Step = GetDisplaySettings().targetTimestep switch
        {
            VXTimestep.Locked => 1 / rate,
            VXTimestep.Half => 1 / (2 * rate),
            _ => Time.Step,
        };
    }

    /// <summary>In every physics step: notices that the display runs at another rate.</summary>
    public static void ValidateTimestep()
    {
        if (Own._settingsBase is null || Own._lastRefreshRate == GetRefreshRate())
            return;

        VXCore.Internal.SetRefreshRateChanged();
        SetTimestep();
    }

    static VXSettingsBase Loaded => Own._settingsBase ?? throw new InvalidOperationException("The settings are loaded once a headset is known");

    static void LoadSettings(VRPlatform platform)
    {
        var controls = Own._controlSettings = Read<VXControlSettings>(controlSettingsFileName);
        if (!controls.supports3DOFControllers && !controls.supportsClickRemote && !controls.supportsGamepad && !controls.supportsHandControllers)
            Log.Warning("No controller types are enabled in VXInput's settings!");

        if (VXCore.CanUseEmulator())
            Own._emulatorSettings = Read<VXEmulatorSettings>(emulatorSettingsFileName);

        Own._cameraSettings = Read<VXCameraSettings>(cameraSettingsFilename);

        var settings = Own._settingsBase = VXCore.instance.Object.Add<VXSettingsBase>(platform switch
        {
            VRPlatform.OrvanePC or VRPlatform.OrvaneMobile => new VXOrvaneSettings(),
            VRPlatform.SteamVR => new VXSteamVRSettings(),
            VRPlatform.Daydream => new VXGoogleSettings(),
            VRPlatform.WindowsMR => new VXWindowsMRSettings(),
            _ => new VXSettingsBase(),
        });
        settings.Initialize();

        var quality = settings.GetDisplaySettings().qualitySettings;
        if (quality.enableQualitySettingsOverride)
            ApplyQualitySettingsOverrides(quality);

        SetTimestep();
    }

    sealed class State
    {
        public VXControlSettings _controlSettings;
        public VXCameraSettings _cameraSettings;
        public VXEmulatorSettings _emulatorSettings;
        public VXSettingsBase? _settingsBase;
        public VXQualityLevel _qualityLevel;
        public float _lastRefreshRate;
    }
}
