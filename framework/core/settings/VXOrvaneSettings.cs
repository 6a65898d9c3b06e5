/*
 * Chooses and applies the display setup of an Orvane headset. VXSettings creates the instance at
 * startup and calls Initialize, which detects the model, loads that model's settings or built-in
 * defaults into the run state and handles the render scale at once. Refresh rate and foveation
 * follow some frames later through a coroutine. The static methods answer questions about headset
 * models and change foveation while the game runs. They share the run state with the instance, so
 * the loaded settings are empty until Initialize has run.
 */
using static Vorlix.VXSettings;

namespace Vorlix.Settings;

/// <summary>Display settings for Orvane headsets: model detection, refresh rate and foveated rendering.</summary>
internal sealed class VXOrvaneSettings : VXSettingsBase
{
    public enum OrvaneDeviceFamily
    {
        Unknown = -1,
        PhoneVR = 0,
        Lite = 50,
        Solo = 100,
        Tether = 1000,
    }

    /// <summary>
    /// Cast by number to the runtime's own level type, so the values have to stay in step with it.
    /// </summary>
    public enum FixedFoveatedRenderingLevel
    {
        None = 0,
        Low = 1,
        Medium = 2,
        High = 3,
    }

    /// <summary>Refresh rates of the stand-alone headsets, in hertz.</summary>
    public enum VXOrvaneMobileRefreshRate
    {
        FPS_60 = 60,
        FPS_72 = 72,
        FPS_80 = 80,
        FPS_90 = 90,
    }

    public static string settingsFilename => "Settings_Orvane_";

    static State RunState => Run.Get<State>();

    /// <summary>
    /// The order matters: the model picks the settings file, and both the render scale and the Vive
    /// check read what was loaded from it.
    /// </summary>
    public override void Initialize()
    {
        _family = VRFamily.Orvane;
        _headset = GetHeadsetModel();
        RunState._orvaneSettings = LoadOrvaneSettings(_headset);
        // This is a copy of a struct. The base class getters read the copy, ApplyToRuntime reads
        // the run state, and a later change to one doesn't reach the other.
        _displaySettings = RunState._orvaneSettings.displaySettings;
        // The refresh rate may thus change after VXSettings has set the physics step;
        // VXSettings.ValidateTimestep notices that and sets the step again.
        StartRoutine(ApplyToRuntime());

        // Solo here stands for every platform but OrvanePC, so a Vive is looked for on the PC
        // only. It replaces just the reported headset and family; the settings loaded for the
        // detected model stay in force. The built-in defaults leave emulation off, which reports a
        // Vive as None.
        if (GetOrvaneDeviceFamily() == OrvaneDeviceFamily.Solo)
            VXInput.SetActiveControlType(VXInput.ControlType.HandControllers);
        else if (Xr.DeviceModel.Contains("Vive"))
            (_headset, _family) = RunState._orvaneSettings.allowViveEmulation
                ? (VRHeadset.HTCVive, VRFamily.HTC)
                : (VRHeadset.None, VRFamily.Orvane);

        SetRenderscale(GetConfiguredRenderscale());
    }

    public override void SetRenderscale(float newScale)
    {
        // With dynamic resolution the runtime sets the scale itself.
        if (!RunState._orvaneSettings.useDynamicResolution)
            base.SetRenderscale(newScale);
    }

    /// <summary>
    /// On the PC this is whatever the display reports. A stand-alone headset returns its configured
    /// rate, such as 72, even while the display still runs at another one.
    /// </summary>
    public override float GetTargetRefreshRate()
    {
        var isFixed = VXCore.GetActivePlatform() != VRPlatform.OrvanePC && _displaySettings.refreshRate != VXRefreshRate.FPS_DEFAULT;
        return isFixed ? (float)_displaySettings.refreshRate : GetActiveRefreshRate();
    }

    /// <summary>
    /// Without a display object the base class answers, with the engine's rate or 60 if XR is off.
    /// </summary>
    public override float GetActiveRefreshRate() => HmdManager.display?.displayFrequency ?? base.GetActiveRefreshRate();

    /// <summary>Requests a refresh rate, if the display offers a choice.</summary>
    public void SetRefreshRate(VXOrvaneMobileRefreshRate rate)
    {
        if (HmdManager.display is { displayFrequenciesAvailable.Count: > 0 } display)
            display.displayFrequency = (float)rate;
    }

    /// <summary>
    /// Goes by the running platform, while GetOrvaneDeviceFamilyFromHeadset goes by the given
    /// model. Both return only Tether or Solo.
    /// </summary>
    public static OrvaneDeviceFamily GetOrvaneDeviceFamily() =>
        VXCore.GetActivePlatform() == VRPlatform.OrvanePC ? OrvaneDeviceFamily.Tether : OrvaneDeviceFamily.Solo;

    public static OrvaneDeviceFamily GetOrvaneDeviceFamilyFromHeadset(VRHeadset headset) =>
        IsTethered(headset) ? OrvaneDeviceFamily.Tether : OrvaneDeviceFamily.Solo;

    public static bool SupportsFixedFoveatedRendering(VRHeadset headset) => !IsTethered(headset);

    /// <summary>Asks the runtime, and ignores the headset argument.</summary>
    public static bool SupportsDynamicResolution(VRHeadset _) => HmdManager.fixedFoveatedRenderingSupported;

    public static bool SupportsMultipleRefreshRates(VRHeadset headset) => headset == VRHeadset.OrvaneSolo2;

    /// <summary>Per-eye resolution in pixels at a render scale of 1.</summary>
    public static Vector2 GetResolutionScalingFactor(OrvaneDeviceFamily family) =>
        family == OrvaneDeviceFamily.Tether ? new Vector2(1080, 1200) : new Vector2(1024, 1024);

    /// <summary>
    /// Never returns VRHeadset.None: a missing or unlisted type is taken for a OrvaneWiredSolo on
    /// the PC and for a OrvaneSolo2 elsewhere, so there is always a settings file name and a set of
    /// defaults to use.
    /// </summary>
    public static VRHeadset GetHeadsetModel()
    {
        var type = HmdPlugin.GetSystemHeadsetType();
        if (type == HmdPlugin.SystemHeadset.None)
            Log.Error("HmdPlugin reported the current headset as None");

        return type switch
        {
            HmdPlugin.SystemHeadset.Orvane_Solo => VRHeadset.OrvaneSolo,
            HmdPlugin.SystemHeadset.Orvane_Solo_2 => VRHeadset.OrvaneSolo2,
            HmdPlugin.SystemHeadset.Tether_V1 or HmdPlugin.SystemHeadset.Tether_V1B => VRHeadset.OrvaneTether,
            HmdPlugin.SystemHeadset.Tether_2 => VRHeadset.OrvaneTether2,
            HmdPlugin.SystemHeadset.Orvane_Wired_Solo => VRHeadset.OrvaneWiredSolo,
            _ => GetOrvaneDeviceFamily() == OrvaneDeviceFamily.Tether ? VRHeadset.OrvaneWiredSolo : VRHeadset.OrvaneSolo2,
        };
    }

    public static VXCoreSettingsOrvane GetRuntimeOrvaneSettings() => RunState._orvaneSettings;

    public static VXCoreSettingsOrvane LoadOrvaneSettings(VRHeadset headset)
    {
        var settings = Read<VXCoreSettingsOrvane>(GetOrvaneSettingsFilename(headset));
        // A missing file gives a record of zeros, whose flag is false. A file without the flag is
        // replaced by the defaults as a whole, not merged with them.
        return settings.displaySettings.initialized ? settings : GetDefaultOrvaneSettings(headset);
    }

    /// <summary>
    /// The tethered models share one file: OrvaneTether2 gives "Settings_Orvane_Tether". Headsets
    /// not named here fall to "Solo2".
    /// </summary>
    public static string GetOrvaneSettingsFilename(VRHeadset headset) =>
        settingsFilename
        + headset switch
        {
            _ when IsTethered(headset) => "Tether",
            VRHeadset.OrvaneSolo => "Solo",
            _ => "Solo2",
        };

    public static VXCoreSettingsOrvane GetDefaultOrvaneSettings(VRHeadset headset)
    {
        // The common defaults set the initialized flag but leave enableQualitySettingsOverride
        // false, so VXSettings doesn't apply these quality values at startup.
        var display = GetDefaultDisplaySettings(new VXDisplaySettings()) with { qualitySettings = GetDefaultQualitySettings(default) };
        switch (headset)
        {
            case var _ when IsTethered(headset):
                return new VXCoreSettingsOrvane
                {
                    displaySettings = display with { opaqueSortMode = 0, refreshRate = VXRefreshRate.FPS_DEFAULT },
                    useDynamicResolution = true,
                    dynamicResolutionRange = new Vector2(0.7f, 1),
                };

            // Starts from the common defaults and lowers the load: pixel lights go from 10 to 0
            // and shadow quality from 2 to 0, while the render scale rises from 1 to 1.2.
            case VRHeadset.OrvaneSolo
            or VRHeadset.OrvaneSolo2:
                return new VXCoreSettingsOrvane
                {
                    displaySettings = display with
                    {
                        renderscale = 1.2f,
                        qualityLevel = VXQualityLevel.Low,
                        mirrorDisplay = false,
                        opaqueSortMode = 0,
                        refreshRate = VXRefreshRate.FPS_72,
                        qualitySettings = display.qualitySettings with { pixelLighCount = 0, shadowQuality = 0 },
                    },
                    fixedFoveatedRenderingLevel = FixedFoveatedRenderingLevel.Low,
                };

            default:
                return new VXCoreSettingsOrvane { displaySettings = display };
        }
    }

    /// <summary>The headset's defaults without quality settings; for those see <see cref="GetDefaultOrvaneQualitySettings"/>.</summary>
    public static VXDisplaySettings GetDefaultDisplaySettings(VRHeadset headset) =>
        GetDefaultOrvaneSettings(headset).displaySettings with
        {
            qualitySettings = default,
        };

    public static VXQualitySettings GetDefaultOrvaneQualitySettings(VRHeadset headset) =>
        GetDefaultOrvaneSettings(headset).displaySettings.qualitySettings;

    /// <param name="level">How much the resolution drops towards the edge of the view.</param>
    /// <param name="isNewTarget">Makes this the level that <see cref="ResetFoveatedRenderingToTarget"/> restores.</param>
    public static void SetFixedFoveatedRenderingLevel(FixedFoveatedRenderingLevel level, bool isNewTarget)
    {
        // Remembered before the early return, so the target is kept even when the level is already
        // active or foveation isn't supported. For example, with Low as target, a temporary High
        // leaves the target alone, and ResetFoveatedRenderingToTarget goes back to Low.
        if (isNewTarget)
            RunState._targetFoveatedRenderingLevel = level;

        if (level == RunState._currentFoveatedRenderingLevel || !HmdManager.fixedFoveatedRenderingSupported)
            return;

        if (level == FixedFoveatedRenderingLevel.None)
            HmdManager.useDynamicFixedFoveatedRendering = false;

        HmdManager.fixedFoveatedRenderingLevel = (HmdManager.FoveationLevel)level;
        RunState._currentFoveatedRenderingLevel = level;
    }

    /// <summary>
    /// Setting the level to None turns this off too, and a later higher level doesn't turn it on
    /// again.
    /// </summary>
    public static void ToggleDynamicFoveation(bool on) => HmdManager.useDynamicFixedFoveatedRendering = on;

    public static void ResetFoveatedRenderingToTarget() =>
        SetFixedFoveatedRenderingLevel(RunState._targetFoveatedRenderingLevel, isNewTarget: false);

    /// <summary>
    /// Also makes the default the new target. Until ApplyToRuntime has finished, the default is
    /// None.
    /// </summary>
    public static void ResetFoveatedRenderingToDefault() =>
        SetFixedFoveatedRenderingLevel(RunState._defaultFoveatedRenderingLevel, isNewTarget: true);

    public static bool IsBoundaryVisible() => HmdManager.boundary.GetVisible();

    /// <summary>
    /// Decides the settings file, the defaults, the device family and foveation support, so a model
    /// added here changes all of them.
    /// </summary>
    static bool IsTethered(VRHeadset headset) => headset is VRHeadset.OrvaneTether or VRHeadset.OrvaneTether2 or VRHeadset.OrvaneWiredSolo;

    /// <summary>Applies refresh rate and foveation after a delay: the runtime ignores them during its first frames.</summary>
    IEnumerator ApplyToRuntime()
    {
        yield return VXYielders.EndOfFrame;
        yield return VXYielders.EndOfFrame;
        // Both enums hold the rate in hertz, so the cast keeps the number: 72 stays 72.
        SetRefreshRate((VXOrvaneMobileRefreshRate)RunState._orvaneSettings.displaySettings.refreshRate);
        yield return VXYielders.EndOfFrame;
        SetFixedFoveatedRenderingLevel(RunState._orvaneSettings.fixedFoveatedRenderingLevel, isNewTarget: true);
        // Comes after the level so that the stored flag has the last word.
        ToggleDynamicFoveation(RunState._orvaneSettings.useDynamticFoveation);
        RunState._defaultFoveatedRenderingLevel = RunState._orvaneSettings.fixedFoveatedRenderingLevel;
    }

    /// <summary>The contents of an Orvane settings file.</summary>
    public struct VXCoreSettingsOrvane
    {
        public VXDisplaySettings displaySettings;
        public FixedFoveatedRenderingLevel fixedFoveatedRenderingLevel;

        /// <summary>Lets the runtime vary the render scale within <see cref="dynamicResolutionRange"/>.</summary>
        public bool useDynamicResolution;

        public bool useDynamticFoveation;
        public Vector2 dynamicResolutionRange;
        public bool allowViveEmulation;
    }

    sealed class State
    {
        public VXCoreSettingsOrvane _orvaneSettings;
        /// <summary>
        /// The current level is the last one sent to the runtime and serves to skip repeated
        /// requests, so level changes have to go through SetFixedFoveatedRenderingLevel.
        /// </summary>
        public FixedFoveatedRenderingLevel _defaultFoveatedRenderingLevel,
            _targetFoveatedRenderingLevel,
            _currentFoveatedRenderingLevel;
    }
}
