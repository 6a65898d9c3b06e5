/// <summary>Applies two comfort options to the camera rig: giant mode enlarges it, seated mode lifts the eyes to standing height.</summary>
[Order(Order.HANDS - 1)]
internal sealed class PlayerGiantModeController : Component
{
    public const float SCALE_NORMAL = 1,
        SCALE_GIANT = 1.25f;

    public void ToggleGiantMode(bool on) => VXCameraRig.instance.SetScale(on ? SCALE_GIANT : SCALE_NORMAL);

    public void ToggleSeatedMode(bool on)
    {
        var rig = VXCameraRig.instance;
        rig.SetTrackingOrigin(on ? VXSettings.VXTrackingOrigin.Eye : VXSettings.VXTrackingOrigin.Floor);
        rig.GetTrackingVolume().LocalPosition = new Vector3(0, on ? VXSettings.GetCameraSettings().uncalibratedFloorHeight : 0, 0);
    }

    // The hands take their reach from the rig's scale when they are created.
    protected override void OnCreate() => ToggleGiantMode(OptionsManager.CameraScaleBoost);

    protected override void OnEnable()
    {
        Hear(OptionsManager.OnGiantModeToggled, ToggleGiantMode);
        Hear(OptionsManager.OnSeatedModeToggled, ToggleSeatedMode);
        ToggleGiantMode(OptionsManager.CameraScaleBoost);
        ToggleSeatedMode(OptionsManager.SeatedMode);
    }
}
