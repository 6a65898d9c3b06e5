/*
 * Describes a two-stick gamepad to the input system by tying each raw button to one or two virtual
 * buttons. The constructor registers it as Controller.Gamepad rather than as a hand, then runs
 * Initialize.
 */
using static Vorlix.VXInput;
using Button = Vorlix.VXInput.Button;
using RawButton = Engine.HmdInput.RawButton;

namespace Vorlix.Input;

internal sealed class VXController_Orvane_Gamepad : VXControllerBase<RawButton>
{
    public VXController_Orvane_Gamepad()
        : base("Xbox One Controller", VRController.XboxOneGamepad, "Maps_Orvane_Gamepad", Controller.Gamepad, supportsRumble: true) =>
        Initialize();

    public static VXController_Orvane_Gamepad instance => Run.Get<VXController_Orvane_Gamepad>();

    /// <summary>
    /// Some inputs answer to two virtual buttons, so that code asking for the general name works
    /// here as well as code asking for the gamepad one. The left stick is both LeftStick and
    /// Joystick, while the right is RightStick alone. The left trigger doubles as PrimaryTrigger
    /// and the right as SecondaryTrigger, and both report a 1D axis.
    /// </summary>
    public override List<ButtonDef<RawButton>> GetDefaultDefs() =>
        [
            new(RawButton.A, "A Button", Button.Action1),
            new(RawButton.B, "B Button", Button.Action2),
            new(RawButton.X, "X Button", Button.Action3),
            new(RawButton.Y, "Y Button", Button.Action4),
            new(RawButton.Start, "Start Button", Button.Start),
            new(RawButton.Back, "Back Button", Button.Options),
            new(RawButton.LThumbstick, "Left Stick", Button.LeftStick, Button.Joystick) { supportsAxis2D = true },
            new(RawButton.RThumbstick, "Right Stick", Button.RightStick) { supportsAxis2D = true },
            new(RawButton.LShoulder, "Left Shoulder", Button.LeftBumper),
            new(RawButton.RShoulder, "Right Shoulder", Button.RightBumper),
            new(RawButton.LIndexTrigger, "Left Trigger", Button.LeftTrigger, Button.PrimaryTrigger) { supportsAxis1D = true },
            new(RawButton.RIndexTrigger, "Right Trigger", Button.RightTrigger, Button.SecondaryTrigger) { supportsAxis1D = true },
            new(RawButton.DpadUp, "Dpad Up", Button.DpadUp),
            new(RawButton.DpadDown, "Dpad Down", Button.DpadDown),
            new(RawButton.DpadLeft, "Dpad Left", Button.DpadLeft),
            new(RawButton.DpadRight, "Dpad Right", Button.DpadRight),
        ];
}
