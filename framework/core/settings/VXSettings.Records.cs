namespace Vorlix;

/// <summary>The records of the settings files. Field names match the JSON keys.</summary>
internal static partial class VXSettings
{
    /// <summary>The engine's device names for the headset runtimes.</summary>
    public static class VRDeviceNames
    {
        public static string Orvane => "Orvane";
        public static string SteamVR => "OpenVR";
        public static string Daydream => "daydream";
        public static string Cardboard => "cardboard";
        public static string Unknown => "Unknown";
        public static string PlayStationVR => "PlayStationVR";
        public static string WindowsMR => "WindowsMR";
        public static string None => "";
    }

    /// <summary>The display names that newer runtimes report.</summary>
    public static class XRPluginManagementNames
    {
        public static string Orvane => "orvane display";
    }

    public enum VXTrackingOrigin
    {
        Eye = 0,
        Floor = 1,
    }

    public enum VXHardwareHandedness
    {
        Left = 0,
        Right = 1,
    }

    /// <summary>How the physics step is derived from the refresh rate.</summary>
    public enum VXTimestep
    {
        Locked = 0,
        Half = 1,
        KeepEngineSetting = 2,
    }

    public enum VXQualityLevel
    {
        VeryLow = 0,
        Low = 1,
        Medium = 2,
        High = 3,
        VeryHigh = 4,
        Ultra = 5,
    }

    /// <summary>Display refresh rate in hertz.</summary>
    public enum VXRefreshRate
    {
        FPS_DEFAULT = -1,
        FPS_60 = 60,
        FPS_72 = 72,
        FPS_75 = 75,
        FPS_80 = 80,
        FPS_90 = 90,
        FPS_120 = 120,
    }

    public enum VXGoogleRefreshRate
    {
        FPS_60 = 60,
        FPS_90 = 90,
    }

    public enum VXPSVRRefreshRate
    {
        FPS_60 = 60,
        FPS_90 = 90,
        FPS_120 = 120,
    }

    /// <summary>Texture resolution limit. Each level halves the size.</summary>
    public enum VXTextureSize
    {
        FullRes = 0,
        HalfRes = 1,
        QuaterRes = 2,
        EighthRes = 3,
    }

    public enum VXAntialiasingLevel
    {
        Off = 0,
        _2x = 2,
        _4x = 4,
        _8x = 8,
    }

    public enum VXSkinWeights
    {
        OneBone = 1,
        TwoBones = 2,
        FourBones = 4,
        Unlimited = 255,
    }

    public struct VXControlSettings
    {
        public bool supportsHandControllers;
        public bool supports3DOFControllers;
        public bool emulate3DOFArmModel;
        public VXHardwareHandedness handedness3DOF;
        public bool supportsClickRemote;
        public bool supportsGamepad;

        /// <summary>Enables the button and touch events of <see cref="VXInput.Events"/>.</summary>
        public bool useInputEvents;

        public VXInput.ControlType defaultEditorControlType;
    }

    public struct VXCameraSettings
    {
        public VXTrackingOrigin trackingOrigin;
        public int calibrationHotkey;

        /// <summary>Eye height in metres, for headsets without positional tracking.</summary>
        public float uncalibratedFloorHeight;

        public bool disablePositionTracking;
    }

    public struct VXEmulatorSettings
    {
        public int emulatorToggleKey;
        public bool trigger1IsToggle;
        public bool trigger2IsToggle;
    }

    public struct VXDisplaySettings
    {
        /// <summary>Sets <see cref="Time.Step"/>.</summary>
        public VXTimestep targetTimestep;

        /// <summary>Sets <see cref="Time.MaxPerFrame"/>.</summary>
        public VXTimestep maxTimestep;

        public float renderscale;
        public VXQualityLevel qualityLevel;
        public bool mirrorDisplay;
        public int opaqueSortMode;
        public int depthTextureMode;
        public VXRefreshRate refreshRate;
        public VXQualitySettings qualitySettings;

        /// <summary>True in a record loaded from a file, false in an empty one.</summary>
        public bool initialized;
    }

    public struct VXQualitySettings
    {
        public VXTextureSize textureQuality;
        public VXAntialiasingLevel antialiasingLevel;
        public int anisotropicFiltering;
        public bool realtimeReflectionProbes;
        public int pixelLighCount;
        public bool softParticles;
        public int shadowQuality;
        public int shadowResolution;
        public int shadowProjection;
        public int shadowDistance;
        public int shadowNearPlaneOffset;
        public float LODbias;
        public int maximumLODLevel;
        public VXSkinWeights blendWeights;

        /// <summary>The other quality settings are applied only if this is set.</summary>
        public bool enableQualitySettingsOverride;
    }
}
