/*
 * Describes the left and right Vive controllers as two mirrored classes, each tying one hand's raw
 * buttons to virtual buttons. Both sides use the same virtual buttons, so what tells the hands
 * apart is the Controller value given to the base constructor. A change to one side's list usually
 * needs its mirror in the other.
 */
using static Vorlix.VXInput;
using Button = Vorlix.VXInput.Button;
using RawButton = Engine.HmdInput.RawButton;

namespace Vorlix.Input;

internal sealed class VXController_Orvane_ViveControllerLeft : VXControllerBase<RawButton>
{
    public VXController_Orvane_ViveControllerLeft()
        : base(
            "Vive Controller (Left)",
            VRController.ViveController,
            "Maps_Orvane_ViveControllerLeft",
            Controller.LHandController,
            supportsRumble: true
        ) => Initialize();

    public static VXController_Orvane_ViveControllerLeft instance => Run.Get<VXController_Orvane_ViveControllerLeft>();

    /// <summary>
    /// The raw names are not the labels on the device: the menu button arrives as Y and the
    /// touchpad as LThumbstick. The touchpad drives both Joystick and Action1. The trigger reports
    /// a 1D axis, but the grip is declared without one.
    /// </summary>
    public override List<ButtonDef<RawButton>> GetDefaultDefs() =>
        [
            new(RawButton.LIndexTrigger, "Trigger", Button.PrimaryTrigger) { supportsAxis1D = true },
            new(RawButton.LHandTrigger, "Grip", Button.SecondaryTrigger),
            new(RawButton.Y, "Menu", Button.Action2),
            new(RawButton.LThumbstick, "Touchpad", Button.Joystick, Button.Action1) { supportsTouch = true, supportsAxis2D = true },
        ];

    protected override void SetFingerPoseButtons()
    {
        thumbPoseButtons = [RawButton.LThumbstick];
        indexPoseButtons = [RawButton.LIndexTrigger];
    }
}

internal sealed class VXController_Orvane_ViveControllerRight : VXControllerBase<RawButton>
{
    public VXController_Orvane_ViveControllerRight()
        : base(
            "Vive Controller (Right)",
            VRController.ViveController,
            "Maps_Orvane_ViveControllerRight",
            Controller.RHandController,
            supportsRumble: true
        ) => Initialize();

    public static VXController_Orvane_ViveControllerRight instance => Run.Get<VXController_Orvane_ViveControllerRight>();

    /// <summary>
    /// Here the menu button arrives as B, where the left hand has Y, yet both drive Action2.
    /// </summary>
    public override List<ButtonDef<RawButton>> GetDefaultDefs() =>
        [
            new(RawButton.RIndexTrigger, "Trigger", Button.PrimaryTrigger) { supportsAxis1D = true },
            new(RawButton.RHandTrigger, "Grip", Button.SecondaryTrigger),
            new(RawButton.B, "Menu", Button.Action2),
            new(RawButton.RThumbstick, "Touchpad", Button.Joystick, Button.Action1) { supportsTouch = true, supportsAxis2D = true },
        ];

    protected override void SetFingerPoseButtons()
    {
        // The touchpad stands in for the thumb's resting place; the menu button and the grip
        // affect neither pose.
        thumbPoseButtons = [RawButton.RThumbstick];
        indexPoseButtons = [RawButton.RIndexTrigger];
    }
}
