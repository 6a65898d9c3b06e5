/*
 * Keeps a camera in step with the current rig: one table pairs each rig event with the method that
 * copies that setting. OnCreate runs the whole table once, OnEnable then listens for changes, and
 * Initialize applies the headset and display settings last. One derived camera adds a headset
 * manager and passes its recentring on to the core; the other also follows the field of view,
 * which the table leaves out. Values flow from rig to camera, so lasting changes belong on the
 * rig.
 */
using Vorlix.Settings;

namespace Vorlix;

/// <summary>Has its object's camera follow the rig's settings while enabled, and wraps the platform's headset.</summary>
internal class VXCameraBase : Component
{
    /// <summary>
    /// Fetched in OnCreate, so the object must already carry a Camera when this component is added.
    /// </summary>
    protected Camera _camera = null!;

    /// <summary>
    /// Looked up on each use and null while no rig is live. The rig therefore has to make itself
    /// the current instance before it adds a camera, because OnCreate already reads from it.
    /// </summary>
    protected static VXCameraRig Rig => VXCameraRig.instance;

    /// <summary>Each setting that cameras follow, and what copies it to this one.</summary>
    (VXCameraRig.CameraSettingChangeEvent Changed, Action Update)[] Updaters =>
        [
            (VXCameraRig.Events.OnClearFlagsChanged, UpdateClearFlags),
            (VXCameraRig.Events.OnBackgroundColorChanged, UpdateBackgroundColor),
            (VXCameraRig.Events.OnCullingMaskChanged, UpdateCullingMask),
            (VXCameraRig.Events.OnOcclusionCullingChanged, UpdateOcclusionCulling),
            (VXCameraRig.Events.OnFarClipPlaneChanged, UpdateFarClip),
            (VXCameraRig.Events.OnNearClipPlaneChanged, UpdateNearClip),
            (VXCameraRig.Events.OnSortModeChanged, UpdateSortMode),
            (VXCameraRig.Events.OnStereoConvergenceChanged, UpdateStereoConvergence),
            (VXCameraRig.Events.OnStereoSeparationChanged, UpdateStereoSeparation),
            (VXCameraRig.Events.OnDepthChanged, UpdateDepth),
        ];

    /// <summary>Called by the rig right after it creates the camera.</summary>
    public virtual void Initialize()
    {
        // An emulator-only run can get here with no platform. It keeps the values that OnCreate
        // copied.
        if (VXCore.GetActivePlatform() == VRPlatform.None)
            return;

        SetTrackingOrigin(VXSettings.GetCameraSettings().trackingOrigin);
        var display = VXSettings.GetDisplaySettings();
        // Set on the rig, whose event passes it on to listening cameras. Written to the camera
        // alone, it would be overwritten by the next copy from the rig.
        Rig.sortMode = display.opaqueSortMode;
        _camera.DepthTextureMode = display.depthTextureMode;
        _camera.AllowsHdr = false;
    }

    /// <summary>
    /// The position tracking check is virtual, so a derived camera's answer decides whether the
    /// tracking volume is raised. With a floor origin, no position tracking and an uncalibrated
    /// height of 1.6, the volume moves to (0, 1.6, 0).
    /// </summary>
    public virtual void SetTrackingOrigin(VXSettings.VXTrackingOrigin origin)
    {
        var isFloor = origin == VXSettings.VXTrackingOrigin.Floor;
        Xr.TrackingOrigin = isFloor ? TrackingOrigin.Floor : TrackingOrigin.Eyes;

        // A rotation-only headset can't measure its height.
        if (isFloor && !HeadsetHasPositionTracking())
            Rig.GetTrackingVolume().LocalPosition = new Vector3(0, VXSettings.GetCameraSettings().uncalibratedFloorHeight, 0);
    }

    public virtual bool HeadsetHasPositionTracking() => VXTracking.HasPositionalTrackingForNode(VXNode.Head);

    public virtual void Recenter() => Xr.DeviceAt(XrNode.Head).TryRecentre();

    /// <summary>
    /// False also when the device can't report presence, so callers can't tell that apart from an
    /// absent user.
    /// </summary>
    public virtual bool HasUserPresence() => Xr.DeviceAt(XrNode.Head).TryGetUserPresence(out var isPresent) && isPresent;

    protected override void OnCreate()
    {
        _camera = Object.Get<Camera>()!;
        UpdateEverything();
    }

    /// <summary>A setting that changed while this was disabled reaches the camera when it changes again.</summary>
    protected override void OnEnable()
    {
        // This only listens and copies nothing; the starting values come from OnCreate.
        foreach (var (changed, update) in Updaters)
            Hear(changed, update);
    }

    protected virtual void OnTrackingReset() => VXCore.Internal.SetTrackingReset();

    protected void UpdateEverything()
    {
        foreach (var (_, update) in Updaters)
            update();
    }

    protected void UpdateClearFlags() => _camera.ClearMode = Rig.clearFlags;

    protected void UpdateBackgroundColor() => _camera.Background = Rig.backgroundColor;

    protected void UpdateCullingMask() => _camera.CullingMask = Rig.cullingMask;

    protected void UpdateOcclusionCulling() => _camera.UsesOcclusionCulling = Rig.useOcclusionCulling;

    protected void UpdateFarClip() => _camera.Far = Rig.farClipPlane;

    protected void UpdateNearClip() => _camera.Near = Rig.nearClipPlane;

    protected void UpdateSortMode() => _camera.OpaqueSortMode = Rig.sortMode;

    protected void UpdateStereoConvergence() => _camera.StereoConvergence = Rig.stereoConvergence;

    protected void UpdateStereoSeparation() => _camera.StereoSeparation = Rig.stereoSeparation;

    protected void UpdateDepth() => _camera.Depth = Rig.depth;
}

/// <summary>The head camera for Orvane headsets. It also adds their <see cref="HmdManager"/>.</summary>
internal sealed class VXCameraOrvane : VXCameraBase
{
    HmdManager _manager = null!;

    public override void SetTrackingOrigin(VXSettings.VXTrackingOrigin origin)
    {
        base.SetTrackingOrigin(origin);
        // The manager has its own origin setting, so it is changed together with the one the base
        // class sets. It exists only once OnCreate has run.
        _manager.trackingOriginType =
            origin == VXSettings.VXTrackingOrigin.Floor ? HmdManager.TrackingOriginType.FloorLevel : HmdManager.TrackingOriginType.EyeLevel;
    }

    /// <summary>
    /// Goes by the device family instead of asking the tracking system: false for PhoneVR and Lite,
    /// true for all other values.
    /// </summary>
    public override bool HeadsetHasPositionTracking() =>
        VXOrvaneSettings.GetOrvaneDeviceFamily()
            is not (VXOrvaneSettings.OrvaneDeviceFamily.PhoneVR or VXOrvaneSettings.OrvaneDeviceFamily.Lite);

    protected override void OnCreate()
    {
        base.OnCreate();
        // Added here, not in Initialize: OnEnable needs the display that comes with it.
        var settings = VXOrvaneSettings.GetRuntimeOrvaneSettings();
        _manager = Object.Add(new HmdManager { enableAdaptiveResolution = settings.useDynamicResolution, useRecommendedMSAALevel = false });
        // X is the lower limit and Y the upper: a range of (0.8, 1.2) lets the scale vary between
        // those two. Without dynamic resolution the manager keeps its own limits.
        if (settings.useDynamicResolution)
            (_manager.minRenderScale, _manager.maxRenderScale) = (settings.dynamicResolutionRange.X, settings.dynamicResolutionRange.Y);
    }

    protected override void OnEnable()
    {
        base.OnEnable();
        Hear(HmdManager.display!.RecenteredPose, OnTrackingReset);
    }
}

/// <summary>The untracked camera that is used until a headset connects.</summary>
internal sealed class VXCamera2D : VXCameraBase
{
    const float DEFAULT_FOV = 60;

    protected override void OnCreate()
    {
        base.OnCreate();
        // Has to follow the base call, which fetches the camera that this writes to.
        UpdateFOV();
    }

    protected override void OnEnable()
    {
        Hear(VXCameraRig.Events.OnFOVChanged, UpdateFOV);
        base.OnEnable();
    }

    void UpdateFOV()
    {
        // A rig without a usable angle is given the default instead. Setting it raises
        // OnFOVChanged, which brings a listening camera back here with 60, and that value takes
        // the other branch, so the repetition ends there.
        if (Rig.fieldOfView <= 0)
            Rig.fieldOfView = DEFAULT_FOV;
        else
            _camera.FieldOfView = Rig.fieldOfView;
    }
}
