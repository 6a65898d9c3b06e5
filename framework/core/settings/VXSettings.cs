using Vorlix.Settings;

namespace Vorlix;

/// <summary>The framework's configuration, loaded once at startup.</summary>
internal static partial class VXSettings
{
    /// <summary>The text resource folder that holds the framework's settings.</summary>
    public static string settingsFolder => "VorlixSettings/";

    public static string controlSettingsFileName => "ControlSettings";

    public static string cameraSettingsFilename => "CameraSettings";

    public static string emulatorSettingsFileName => "EmulatorSettings";

    static State RunState => Run.Get<State>();

    /// <summary>Loads all settings. Later calls do nothing.</summary>
    public static void Initialize() => Initialize(VXCore.GetActivePlatform());

    public static void Initialize(VRPlatform platform)
    {
        if (RunState._settingsBase is null)
            LoadSettings(platform);
    }

    /// <summary>Reads a record from the settings folder. All fields are zero if the file is missing.</summary>
    public static T Read<T>(string name) =>
        VXDataManager.DeserializeFromFile<T>(settingsFolder + name, VXDataManager.PathType.ResourcesFolder);

    public static VXControlSettings GetControlSettings() => RunState._controlSettings;

    public static VXCameraSettings GetCameraSettings() => RunState._cameraSettings;

    public static VXEmulatorSettings GetEmulatorSettings() => RunState._emulatorSettings;

    public static VXDisplaySettings GetDisplaySettings()
    {
        if (RunState._settingsBase is { } settings)
            return settings.GetDisplaySettings();

        Log.Error("Attempted to get VXDisplaySettings before they were loaded!");
        return default;
    }

    public static VRHeadset GetActiveHeadset() => RunState._settingsBase?.GetActiveHeadset() ?? VRHeadset.None;

    public static VRFamily GetHeadsetFamily() => RunState._settingsBase?.GetActiveFamily() ?? VRFamily.Unknown;

    /// <summary>The display's current refresh rate, in hertz.</summary>
    public static float GetRefreshRate() => PlatformSettings.GetActiveRefreshRate();

    public static float GetTargetRefreshRate() => PlatformSettings.GetTargetRefreshRate();

    public static float GetConfiguredRenderscale() => PlatformSettings.GetConfiguredRenderscale();

    public static void SetRenderscale(float scale) => PlatformSettings.SetRenderscale(scale);

    /// <summary>The quality level set by the game, not the one in the display settings.</summary>
    public static VXQualityLevel GetCurrentQualityLevel() => RunState._qualityLevel;

    public static void SetQualityLevel(VXQualityLevel level) => RunState._qualityLevel = level;

    public static void ApplyQualitySettingsOverrides(in VXQualitySettings settings)
    {
        var quality = Quality.Current;
        quality.MipmapLimit = (int)settings.textureQuality;
        quality.Antialiasing = (int)settings.antialiasingLevel;
        quality.AnisotropicFiltering = settings.anisotropicFiltering;
        quality.RealtimeReflections = settings.realtimeReflectionProbes;
        quality.PixelLights = settings.pixelLighCount;
        quality.SoftParticles = settings.softParticles;
        quality.Shadows = settings.shadowQuality;
        quality.ShadowResolution = settings.shadowResolution;
        quality.ShadowNearOffset = settings.shadowNearPlaneOffset;
        quality.ShadowDistance = settings.shadowDistance;
        quality.LodBias = settings.LODbias;
        quality.FinestLod = settings.maximumLODLevel;
        quality.BonesPerVertex = (int)settings.blendWeights;
    }

    /// <summary>Sets the physics step, and how much a frame may catch up with, from the display's refresh rate.</summary>
    public static void SetTimestep()
    {
        var rate = GetRefreshRate();
        RunState._lastRefreshRate = rate;
        // The display may still report 0, which would make the step infinite.
        if (rate <= 0)
            return;

        var settings = GetDisplaySettings();
        Time.Step = settings.targetTimestep switch
        {
            VXTimestep.Locked => 1 / rate,
            VXTimestep.Half => 1 / (2 * rate),
            // A tick has a whole number of steps, so the nearest fraction of it keeps things falling at their speed.
            _ => 1 / (rate * Math.Max(1, MathF.Round(1 / (rate * RunState._engineStep)))),
        };
        Time.MaxPerFrame = settings.maxTimestep switch
        {
            VXTimestep.Locked => 1 / rate,
            // Half the rate, so twice the time.
            VXTimestep.Half => 2 / rate,
            _ => Time.MaxPerFrame,
        };
    }

    /// <summary>Called every physics step: updates the step length if the refresh rate has changed.</summary>
    public static void ValidateTimestep()
    {
        if (RunState._settingsBase is null || RunState._lastRefreshRate == GetRefreshRate())
            return;

        VXCore.Internal.SetRefreshRateChanged();
        SetTimestep();
    }

    static VXSettingsBase PlatformSettings =>
        RunState._settingsBase ?? throw new InvalidOperationException("Settings aren't loaded until a headset is detected");

    static void LoadSettings(VRPlatform platform)
    {
        var controls = RunState._controlSettings = Read<VXControlSettings>(controlSettingsFileName);
        if (
            !controls.supports3DOFControllers
            && !controls.supportsClickRemote
            && !controls.supportsGamepad
            && !controls.supportsHandControllers
        )
            Log.Warning("No controller types are enabled in VXInput's settings!");

        if (VXCore.CanUseEmulator())
            RunState._emulatorSettings = Read<VXEmulatorSettings>(emulatorSettingsFileName);

        RunState._cameraSettings = Read<VXCameraSettings>(cameraSettingsFilename);

        var settings = RunState._settingsBase = VXCore.instance.Object.Add<VXSettingsBase>(
            platform switch
            {
                VRPlatform.OrvanePC or VRPlatform.OrvaneMobile => new VXOrvaneSettings(),
                VRPlatform.SteamVR => new VXSteamVRSettings(),
                VRPlatform.Daydream => new VXGoogleSettings(),
                VRPlatform.WindowsMR => new VXWindowsMRSettings(),
                _ => new VXSettingsBase(),
            }
        );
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
        public readonly float _engineStep = Time.Step;
    }
}
