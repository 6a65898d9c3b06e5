/*
 * Describes mouse and keyboard to the input system as a single controller: a list of physical
 * inputs, each tied to the virtual button it drives. The constructor hands the fixed traits to the
 * base class and only then runs Initialize. The finger poses draw on inputs from the same list.
 */
using static Vorlix.VXInput;
using Button = Vorlix.VXInput.Button;
using EmulatorButton = Vorlix.Input.VXInputEmulator.VXEmulatorButton;

namespace Vorlix.Input;

/// <summary>Mouse and keyboard as one controller, for playing without a headset.</summary>
internal sealed class VXController_Emulator_Keyboard : VXControllerBase<EmulatorButton>
{
    public VXController_Emulator_Keyboard()
        : base("Keyboard & Mouse", VRController.None, "Maps_Emulator_Keyboard", Controller.RHandController, supportsRumble: false) =>
        Initialize();

    public static VXController_Emulator_Keyboard instance => Run.Get<VXController_Emulator_Keyboard>();

    /// <summary>
    /// Replaces the RHandController that the constructor passed, so the same keys can stand for
    /// another controller.
    /// </summary>
    public void SetControllerType(Controller controllerType) => type = controllerType;

    /// <summary>
    /// The mouse buttons are crossed: left drives SecondaryTrigger and right drives PrimaryTrigger.
    /// Swapping them would change which trigger every binding on them fires.
    /// </summary>
    public override List<ButtonDef<EmulatorButton>> GetDefaultDefs() =>
        [
            new(EmulatorButton.WASD, "WASD", Button.Joystick) { supportsAxis2D = true },
            new(EmulatorButton.LeftMouse, "Left Mouse Button", Button.SecondaryTrigger) { supportsAxis1D = true },
            new(EmulatorButton.RightMouse, "Right Mouse Button", Button.PrimaryTrigger) { supportsAxis1D = true },
            new(EmulatorButton.MouseWheel, "Mouse Wheel", Button.Action8) { supportsAxis2D = true },
            new(EmulatorButton.KeyF, "F Key", Button.Action1),
            new(EmulatorButton.KeyR, "R Key", Button.Action2),
            new(EmulatorButton.KeyT, "T Key", Button.Action3),
            new(EmulatorButton.KeyV, "V Key", Button.Action4),
            new(EmulatorButton.KeyC, "C Key", Button.Options),
            new(EmulatorButton.KeyQ, "Q Key", Button.Action5),
        ];

    protected override void SetFingerPoseButtons()
    {
        thumbPoseButtons = [EmulatorButton.WASD, EmulatorButton.KeyF, EmulatorButton.KeyR];
        indexPoseButtons = [EmulatorButton.LeftMouse];
    }
}
