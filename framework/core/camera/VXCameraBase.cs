using Vorlix.Settings;

namespace Vorlix;

/// <summary>Keeps the camera on its object as the rig says, while it is enabled, and knows the headset behind it.</summary>
internal class VXCameraBase : Component
{
    protected Camera _camera = null!;

    /// <summary>Called by the rig as soon as the camera stands.</summary>
    public virtual void Initialize()
    {
        if (VXCore.GetActivePlatform() == VRPlatform.None)
            return;

        SetTrackingOrigin(VXSettings.GetCameraSettings().trackingOrigin);
        VXCameraRig.instance.sortMode = VXSettings.GetDisplaySettings().opaqueSortMode;
    }

    public virtual void SetTrackingOrigin(VXSettings.VXTrackingOrigin origin)
    {
        var isFloor = origin == VXSettings.VXTrackingOrigin.Floor;
        Xr.TrackingOrigin = isFloor ? TrackingOrigin.Floor : TrackingOrigin.Eyes;

        // A headset that only turns doesn't know how high it is.
        if (isFloor && !HeadsetHasPositionTracking())
            VXCameraRig.instance.GetTrackingVolume().LocalPosition = new Vector3(0, VXSettings.GetCameraSettings().uncalibratedFloorHeight, 0);
    }

    public virtual bool HeadsetHasPositionTracking() => VXTracking.HasPositionalTrackingForNode(VXNode.Head);

    public void Recenter() => Xr.DeviceAt(XrNode.Head).TryRecentre();

    public bool HasUserPresence() => Xr.DeviceAt(XrNode.Head).TryGetUserPresence(out var isPresent) && isPresent;

    protected override void OnCreate()
    {
        _camera = Object.Get<Camera>()!;
        UpdateClearFlags();
        UpdateBackgroundColor();
        UpdateCullingMask();
        UpdateFarClip();
        UpdateNearClip();
        UpdateDepth();
    }

    protected override void OnEnable()
    {
        VXCameraRig.Events.OnClearFlagsChanged += UpdateClearFlags;
        VXCameraRig.Events.OnBackgroundColorChanged += UpdateBackgroundColor;
        VXCameraRig.Events.OnCullingMaskChanged += UpdateCullingMask;
        VXCameraRig.Events.OnFarClipPlaneChanged += UpdateFarClip;
        VXCameraRig.Events.OnNearClipPlaneChanged += UpdateNearClip;
        VXCameraRig.Events.OnDepthChanged += UpdateDepth;
    }

    protected override void OnDisable()
    {
        VXCameraRig.Events.OnClearFlagsChanged -= UpdateClearFlags;
        VXCameraRig.Events.OnBackgroundColorChanged -= UpdateBackgroundColor;
        VXCameraRig.Events.OnCullingMaskChanged -= UpdateCullingMask;
        VXCameraRig.Events.OnFarClipPlaneChanged -= UpdateFarClip;
        VXCameraRig.Events.OnNearClipPlaneChanged -= UpdateNearClip;
        VXCameraRig.Events.OnDepthChanged -= UpdateDepth;
    }

    void UpdateClearFlags() => _camera.ClearMode = VXCameraRig.instance.clearFlags;

    void UpdateBackgroundColor() => _camera.Background = VXCameraRig.instance.backgroundColor;

    void UpdateCullingMask() => _camera.Mask = VXCameraRig.instance.cullingMask;

    void UpdateFarClip() => _camera.Far = VXCameraRig.instance.farClipPlane;

    void UpdateNearClip() => _camera.Near = VXCameraRig.instance.nearClipPlane;

    void UpdateDepth() => _camera.Depth = VXCameraRig.instance.depth;
}

/// <summary>The head camera of the headsets that the game is made for. It brings their runtime along.</summary>
internal sealed class VXCameraOrvane : VXCameraBase
{
    HmdManager _manager = null!;

    public override void SetTrackingOrigin(VXSettings.VXTrackingOrigin origin)
    {
        base.SetTrackingOrigin(origin);
        _manager.trackingOriginType = origin == VXSettings.VXTrackingOrigin.Floor
            ? HmdManager.TrackingOriginType.FloorLevel
            : HmdManager.TrackingOriginType.EyeLevel;
    }

    public override bool HeadsetHasPositionTracking() =>
        VXOrvaneSettings.GetOrvaneDeviceFamily() is not (VXOrvaneSettings.OrvaneDeviceFamily.PhoneVR or VXOrvaneSettings.OrvaneDeviceFamily.Lite);

    protected override void OnCreate()
    {
        base.OnCreate();
        var settings = VXOrvaneSettings.GetRuntimeOrvaneSettings();
        _manager = Object.Add(new HmdManager { enableAdaptiveResolution = settings.useDynamicResolution });
        if (settings.useDynamicResolution)
            (_manager.minRenderScale, _manager.maxRenderScale) = (settings.dynamicResolutionRange.X, settings.dynamicResolutionRange.Y);
    }

    protected override void OnEnable()
    {
        base.OnEnable();
        HmdManager.display!.RecenteredPose += VXCore.Internal.SetTrackingReset;
    }

    protected override void OnDisable()
    {
        base.OnDisable();
        HmdManager.display!.RecenteredPose -= VXCore.Internal.SetTrackingReset;
    }
}

internal sealed class VXCameraGoogle : VXCameraBase;

internal sealed class VXSteamVRCamera : VXCameraBase;

/// <summary>The camera of a player who has no headset yet. It stays where it is put.</summary>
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
        VXCameraRig.Events.OnFOVChanged += UpdateFOV;
    }

    protected override void OnDisable()
    {
        base.OnDisable();
        VXCameraRig.Events.OnFOVChanged -= UpdateFOV;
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
