using Vorlix.Settings;

namespace Vorlix;

/// <summary>Prepares the player's camera, and wraps the platform's headset.</summary>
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
        _camera.OpaqueSortMode = display.opaqueSortMode;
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

    protected override void OnCreate() => _camera = Object.Get<Camera>()!;

    protected virtual void OnTrackingReset() => VXCore.Internal.SetTrackingReset();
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
        HmdManager.display!.RecenteredPose.AddCallback(OnTrackingReset);
    }

    protected override void OnDisable()
    {
        base.OnDisable();
        HmdManager.display!.RecenteredPose.RemoveCallback(OnTrackingReset);
    }
}

internal sealed class VXCameraGoogle : VXCameraBase;

internal sealed class VXSteamVRCamera : VXCameraBase;

/// <summary>The untracked camera that is used until a headset connects.</summary>
internal sealed class VXCamera2D : VXCameraBase;
