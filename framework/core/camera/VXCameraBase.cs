using Vorlix.Settings;

namespace Vorlix;

/// <summary>Keeps its object's camera in sync with the rig's settings while enabled, and wraps the platform's headset.</summary>
internal class VXCameraBase : Component
{
    protected Camera _camera = null!;

    /// <summary>Called by the rig right after it creates the camera.</summary>
    public virtual void Initialize()
    {
        if (VXCore.GetActivePlatform() == VRPlatform.None)
            return;

        SetTrackingOrigin(VXSettings.GetCameraSettings().trackingOrigin);
        var display = VXSettings.GetDisplaySettings();
        VXCameraRig.instance.sortMode = display.opaqueSortMode;
        _camera.DepthTextureMode = display.depthTextureMode;
        _camera.AllowsHdr = false;
    }

    public virtual void SetTrackingOrigin(VXSettings.VXTrackingOrigin origin)
    {
        var isFloor = origin == VXSettings.VXTrackingOrigin.Floor;
        Xr.TrackingOrigin = isFloor ? TrackingOrigin.Floor : TrackingOrigin.Eyes;

        // A rotation-only headset can't measure its height.
        if (isFloor && !HeadsetHasPositionTracking())
            VXCameraRig.instance.GetTrackingVolume().LocalPosition = new Vector3(
                0,
                VXSettings.GetCameraSettings().uncalibratedFloorHeight,
                0
            );
    }

    public virtual bool HeadsetHasPositionTracking() => VXTracking.HasPositionalTrackingForNode(VXNode.Head);

    public virtual void Recenter() => Xr.DeviceAt(XrNode.Head).TryRecentre();

    public virtual bool HasUserPresence() => Xr.DeviceAt(XrNode.Head).TryGetUserPresence(out var isPresent) && isPresent;

    protected override void OnCreate()
    {
        _camera = Object.Get<Camera>()!;
        UpdateEverything();
    }

    protected override void OnEnable()
    {
        Hear(
            () => VXCameraRig.Events.OnClearFlagsChanged += UpdateClearFlags,
            () => VXCameraRig.Events.OnClearFlagsChanged -= UpdateClearFlags
        );
        Hear(
            () => VXCameraRig.Events.OnBackgroundColorChanged += UpdateBackgroundColor,
            () => VXCameraRig.Events.OnBackgroundColorChanged -= UpdateBackgroundColor
        );
        Hear(
            () => VXCameraRig.Events.OnCullingMaskChanged += UpdateCullingMask,
            () => VXCameraRig.Events.OnCullingMaskChanged -= UpdateCullingMask
        );
        Hear(
            () => VXCameraRig.Events.OnOcclusionCullingChanged += UpdateOcclusionCulling,
            () => VXCameraRig.Events.OnOcclusionCullingChanged -= UpdateOcclusionCulling
        );
        Hear(
            () => VXCameraRig.Events.OnFarClipPlaneChanged += UpdateFarClip,
            () => VXCameraRig.Events.OnFarClipPlaneChanged -= UpdateFarClip
        );
        Hear(
            () => VXCameraRig.Events.OnNearClipPlaneChanged += UpdateNearClip,
            () => VXCameraRig.Events.OnNearClipPlaneChanged -= UpdateNearClip
        );
        Hear(() => VXCameraRig.Events.OnSortModeChanged += UpdateSortMode, () => VXCameraRig.Events.OnSortModeChanged -= UpdateSortMode);
        Hear(
            () => VXCameraRig.Events.OnStereoConvergenceChanged += UpdateStereoConvergence,
            () => VXCameraRig.Events.OnStereoConvergenceChanged -= UpdateStereoConvergence
        );
        Hear(
            () => VXCameraRig.Events.OnStereoSeparationChanged += UpdateStereoSeparation,
            () => VXCameraRig.Events.OnStereoSeparationChanged -= UpdateStereoSeparation
        );
        Hear(() => VXCameraRig.Events.OnDepthChanged += UpdateDepth, () => VXCameraRig.Events.OnDepthChanged -= UpdateDepth);
    }

    protected virtual void OnTrackingReset() => VXCore.Internal.SetTrackingReset();

    protected void UpdateEverything()
    {
        UpdateClearFlags();
        UpdateBackgroundColor();
        UpdateCullingMask();
        UpdateOcclusionCulling();
        UpdateFarClip();
        UpdateNearClip();
        UpdateSortMode();
        UpdateStereoConvergence();
        UpdateStereoSeparation();
        UpdateDepth();
    }

    protected void UpdateClearFlags() => _camera.ClearMode = VXCameraRig.instance.clearFlags;

    protected void UpdateBackgroundColor() => _camera.Background = VXCameraRig.instance.backgroundColor;

    protected void UpdateCullingMask() => _camera.CullingMask = VXCameraRig.instance.cullingMask;

    protected void UpdateOcclusionCulling() => _camera.UsesOcclusionCulling = VXCameraRig.instance.useOcclusionCulling;

    protected void UpdateFarClip() => _camera.Far = VXCameraRig.instance.farClipPlane;

    protected void UpdateNearClip() => _camera.Near = VXCameraRig.instance.nearClipPlane;

    protected void UpdateSortMode() => _camera.OpaqueSortMode = VXCameraRig.instance.sortMode;

    protected void UpdateStereoConvergence() => _camera.StereoConvergence = VXCameraRig.instance.stereoConvergence;

    protected void UpdateStereoSeparation() => _camera.StereoSeparation = VXCameraRig.instance.stereoSeparation;

    protected void UpdateDepth() => _camera.Depth = VXCameraRig.instance.depth;
}

/// <summary>The head camera for Orvane headsets. It also adds their <see cref="HmdManager"/>.</summary>
internal sealed class VXCameraOrvane : VXCameraBase
{
    HmdManager _manager = null!;

    public override void SetTrackingOrigin(VXSettings.VXTrackingOrigin origin)
    {
        base.SetTrackingOrigin(origin);
        _manager.trackingOriginType =
            origin == VXSettings.VXTrackingOrigin.Floor ? HmdManager.TrackingOriginType.FloorLevel : HmdManager.TrackingOriginType.EyeLevel;
    }

    public override bool HeadsetHasPositionTracking() =>
        VXOrvaneSettings.GetOrvaneDeviceFamily()
            is not (VXOrvaneSettings.OrvaneDeviceFamily.PhoneVR or VXOrvaneSettings.OrvaneDeviceFamily.Lite);

    protected override void OnCreate()
    {
        base.OnCreate();
        var settings = VXOrvaneSettings.GetRuntimeOrvaneSettings();
        _manager = Object.Add(new HmdManager { enableAdaptiveResolution = settings.useDynamicResolution, useRecommendedMSAALevel = false });
        if (settings.useDynamicResolution)
            (_manager.minRenderScale, _manager.maxRenderScale) = (settings.dynamicResolutionRange.X, settings.dynamicResolutionRange.Y);
    }

    protected override void OnEnable()
    {
        base.OnEnable();
        HmdManager.display!.RecenteredPose += OnTrackingReset;
    }

    protected override void OnDisable()
    {
        base.OnDisable();
        HmdManager.display!.RecenteredPose -= OnTrackingReset;
    }
}

internal sealed class VXCameraGoogle : VXCameraBase;

internal sealed class VXSteamVRCamera : VXCameraBase;

/// <summary>The untracked camera that is used until a headset connects.</summary>
internal sealed class VXCamera2D : VXCameraBase
{
    protected override void OnCreate()
    {
        base.OnCreate();
        UpdateFOV();
    }

    protected override void OnEnable()
    {
        base.OnEnable();
        Hear(() => VXCameraRig.Events.OnFOVChanged += UpdateFOV, () => VXCameraRig.Events.OnFOVChanged -= UpdateFOV);
    }

    void UpdateFOV()
    {
        var rig = VXCameraRig.instance;
        if (rig.fieldOfView <= 0)
            rig.fieldOfView = 60;
        else
            _camera.FieldOfView = rig.fieldOfView;
    }
}
