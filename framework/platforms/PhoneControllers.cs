/*
 * Describes three input devices by their raw buttons and the virtual buttons these trigger. Each
 * constructor passes the device's identity and mapping name to VXControllerBase and then calls
 * Initialize. Only the phone controller extends that step, adding left-hand definitions and
 * rebuilding the lookup table.
 */
using static Vorlix.VXInput;
using Button = Vorlix.VXInput.Button;
using RawButton = Engine.HmdInput.RawButton;

namespace Vorlix.Input;

/// <summary>
/// The 3DOF controller of phone and light headsets. In the left hand it reports different raw buttons,
/// which map to the same virtual buttons.
/// </summary>
internal sealed class VXController_Orvane_PhoneVRController : VXControllerBase<RawButton>
{
    public VXController_Orvane_PhoneVRController()
        : base(
            "Orvane Lite / Phone VR Controller",
            VRController.PhoneVRController,
            "Maps_Orvane_PhoneVRController",
            Controller.Mobile3DOFController,
            supportsRumble: false
        ) => Initialize();

    public static VXController_Orvane_PhoneVRController instance => Run.Get<VXController_Orvane_PhoneVRController>();

    /// <summary>
    /// Both Lite headsets get their own controller model; on any other, the base class decides.
    /// </summary>
    public override VRController GetModel() =>
        VXCore.GetActiveHeadset() is VRHeadset.OrvaneLite or VRHeadset.OrvaneLiteB ? VRController.OrvaneLiteController : base.GetModel();

    /// <summary>
    /// Initialize reads the loaded definitions by position, so the touchpad must stay first and the
    /// trigger second.
    /// </summary>
    public override List<ButtonDef<RawButton>> GetDefaultDefs() =>
        [
            new(RawButton.RTouchpad, "Touchpad", Button.Touchpad, Button.Action1) { supportsTouch = true, supportsAxis2D = true },
            new(RawButton.RIndexTrigger, "Trigger", Button.PrimaryTrigger),
            new(RawButton.Back, "Back", Button.Options),
        ];

    protected override void Initialize()
    {
        base.Initialize();
        // Relies on base.Initialize having loaded at least two definitions; with fewer, the
        // indexing throws.
        var (touchpad, trigger) = (loadedButtonDefs[0], loadedButtonDefs[1]);
        // Reuses the loaded virtual buttons of the right touchpad instead of naming them again, so
        // a changed mapping applies to both hands. With the defaults, LTouchpad triggers Touchpad
        // and Action1, just as RTouchpad does.
        loadedButtonDefs.Add(
            new(RawButton.LTouchpad, "Touchpad Left", touchpad.virtualButtons) { supportsTouch = true, supportsAxis2D = true }
        );
        loadedButtonDefs.Add(new(RawButton.LIndexTrigger, "Trigger Left", trigger.virtualButtons));
        // Must come after both additions, as a table built earlier would lack LTouchpad and
        // LIndexTrigger.
        lookupTable = NewLookupTableFromDefs(loadedButtonDefs);
    }

    protected override void SetFingerPoseButtons()
    {
        // Both hands' raw buttons are listed, so the thumb and index poses respond whichever hand
        // holds the controller.
        thumbPoseButtons = [RawButton.LTouchpad, RawButton.RTouchpad];
        indexPoseButtons = [RawButton.LIndexTrigger, RawButton.RIndexTrigger];
    }
}

/// <summary>The touchpad on the side of a phone headset.</summary>
internal sealed class VXController_Orvane_PhoneVRTouchpad : VXControllerBase<RawButton>
{
    public VXController_Orvane_PhoneVRTouchpad()
        : base(
            "Phone VR Touchpad",
            VRController.PhoneVRTouchpad,
            "Maps_Orvane_PhoneVRTouchpad",
            Controller.ClickRemote,
            supportsRumble: false
        ) => Initialize();

    public static VXController_Orvane_PhoneVRTouchpad instance => Run.Get<VXController_Orvane_PhoneVRTouchpad>();

    /// <summary>
    /// A press of the pad arrives as Start and triggers both Touchpad and Action1, while swipes
    /// arrive as D-pad buttons.
    /// </summary>
    public override List<ButtonDef<RawButton>> GetDefaultDefs() =>
        [
            new(RawButton.Start, "Touchpad", Button.Touchpad, Button.Action1) { supportsTouch = true },
            new(RawButton.Back, "Back Button", Button.Options),
            new(RawButton.DpadUp, "Swipe Up", Button.DpadUp),
            new(RawButton.DpadDown, "Swipe Down", Button.DpadDown) { supportsTouch = true, supportsAxis1D = true },
            new(RawButton.DpadLeft, "Swipe Left", Button.DpadLeft),
            new(RawButton.DpadRight, "Swipe Right", Button.DpadRight),
        ];
}

/// <summary>A small remote with a D-pad.</summary>
internal sealed class VXController_Orvane_Remote : VXControllerBase<RawButton>
{
    public VXController_Orvane_Remote()
        : base("Orvane Remote", VRController.OrvaneRemote, "Maps_Orvane_Remote", Controller.ClickRemote, supportsRumble: false) =>
        Initialize();

    public static VXController_Orvane_Remote instance => Run.Get<VXController_Orvane_Remote>();

    /// <summary>
    /// Maps the same raw buttons to the same virtual ones as the phone touchpad does, but Start has
    /// no touch support here.
    /// </summary>
    public override List<ButtonDef<RawButton>> GetDefaultDefs() =>
        [
            new(RawButton.Start, "Select Button", Button.Touchpad, Button.Action1),
            new(RawButton.Back, "Back Button", Button.Options),
            new(RawButton.DpadUp, "Up", Button.DpadUp),
            new(RawButton.DpadDown, "Down", Button.DpadDown) { supportsTouch = true, supportsAxis1D = true },
            new(RawButton.DpadLeft, "Left", Button.DpadLeft),
            new(RawButton.DpadRight, "Right", Button.DpadRight),
        ];
}
