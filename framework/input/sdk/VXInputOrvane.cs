/*
 * Answers input queries for Orvane headsets by translating the framework's controllers and raw
 * buttons into HmdInput calls. The Load methods pick controller maps by platform, headset, device
 * family and editor mode. The Resolve methods take a raw button, convert it to the touch or axis
 * enum where needed, and query HmdInput with the ID from GetOrvaneControllerID. Rumble is started
 * in ResolveRumble, followed up in Update and silenced by StopRumbleInternal.
 */
using Vorlix.Settings;
using static Vorlix.VXInput;
using RawAxis1D = Engine.HmdInput.RawAxis1D;
using RawAxis2D = Engine.HmdInput.RawAxis2D;
using RawButton = Engine.HmdInput.RawButton;
using RawTouch = Engine.HmdInput.RawTouch;

namespace Vorlix.Input;

/// <summary>The input backend for Orvane headsets.</summary>
internal sealed class VXInputOrvane : VXSDKInputBase<RawButton>
{
    public static VXInputOrvane instance => Run.Get<VXInputOrvane>();

    static bool IsMobile => VXCore.GetActivePlatform() == VRPlatform.OrvaneMobile;

    /// <summary>
    /// Controller.Active is resolved by a second pass with the controller that VXInput reports, so
    /// that call must not return Active itself or the recursion won't end. Controllers without an
    /// arm here, such as ClickRemote, become None.
    /// </summary>
    public static HmdInput.Controller GetOrvaneControllerID(Controller controller) =>
        controller switch
        {
            Controller.Active => GetOrvaneControllerID(VXInput.GetActiveController()),
            Controller.LHandController => HmdInput.Controller.LWand,
            Controller.RHandController => HmdInput.Controller.RWand,
            Controller.Gamepad => HmdInput.Controller.Gamepad,
            _ => HmdInput.Controller.None,
        };

    /// <summary>
    /// Shoulder buttons read the thumb rests. Raw buttons without a touch counterpart here, such as
    /// the hand triggers, become None.
    /// </summary>
    public static RawTouch GetTouchEnum(RawButton raw) =>
        raw switch
        {
            RawButton.A => RawTouch.A,
            RawButton.B => RawTouch.B,
            RawButton.X => RawTouch.X,
            RawButton.Y => RawTouch.Y,
            RawButton.LThumbstick => RawTouch.LThumbstick,
            RawButton.RThumbstick => RawTouch.RThumbstick,
            RawButton.LShoulder => RawTouch.LThumbRest,
            RawButton.RShoulder => RawTouch.RThumbRest,
            RawButton.LIndexTrigger => RawTouch.LIndexTrigger,
            RawButton.RIndexTrigger => RawTouch.RIndexTrigger,
            RawButton.LTouchpad => RawTouch.LTouchpad,
            RawButton.RTouchpad => RawTouch.RTouchpad,
            _ => RawTouch.None,
        };

    public static RawAxis1D GetAxis1DEnum(RawButton raw) =>
        raw switch
        {
            RawButton.LIndexTrigger => RawAxis1D.LIndexTrigger,
            RawButton.RIndexTrigger => RawAxis1D.RIndexTrigger,
            RawButton.LHandTrigger => RawAxis1D.LHandTrigger,
            RawButton.RHandTrigger => RawAxis1D.RHandTrigger,
            _ => RawAxis1D.None,
        };

    public static RawAxis2D GetAxis2DEnum(RawButton raw) =>
        raw switch
        {
            RawButton.LThumbstick => RawAxis2D.LThumbstick,
            RawButton.RThumbstick => RawAxis2D.RThumbstick,
            RawButton.LTouchpad => RawAxis2D.LTouchpad,
            RawButton.RTouchpad => RawAxis2D.RTouchpad,
            _ => RawAxis2D.None,
        };

    public override void Update()
    {
        // ResolveRumble accepts only the two hands, so there is no rumble state to advance under
        // other control types.
        if (GetActiveControlType() != ControlType.HandControllers)
            return;

        UpdateRumbleState(Controller.LHandController);
        UpdateRumbleState(Controller.RHandController);
    }

    public override Vector3 GetRawPosition(Controller controller) => HmdInput.GetLocalControllerPosition(GetOrvaneControllerID(controller));

    public override Quaternion GetRawRotation(Controller controller) =>
        HmdInput.GetLocalControllerRotation(GetOrvaneControllerID(controller));

    public override Vector3 GetVelocity(Controller controller) => HmdInput.GetLocalControllerVelocity(GetOrvaneControllerID(controller));

    public override Vector3 GetAngularVelocity(Controller controller) =>
        HmdInput.GetLocalControllerAngularVelocity(GetOrvaneControllerID(controller));

    public override Vector3 GetAcceleration(Controller controller) =>
        HmdInput.GetLocalControllerAcceleration(GetOrvaneControllerID(controller));

    /// <summary>
    /// Any setting other than Left counts as right-handed.
    /// </summary>
    public override Mobile3DOFHandedness Get3DOFHandedness() =>
        VXSettings.GetControlSettings().handedness3DOF == VXSettings.VXHardwareHandedness.Left
            ? Mobile3DOFHandedness.Left
            : Mobile3DOFHandedness.Right;

    protected override void LoadHandControllers()
    {
        if (!IsMobile)
        {
            // Off mobile, the headset alone decides between the Vive and Wand maps; the device
            // family matters only on mobile.
            var isVive = VXCore.GetActiveHeadset() == VRHeadset.HTCVive;
            controller_LHand = isVive ? VXController_Orvane_ViveControllerLeft.instance : VXController_Orvane_WandLeft.instance;
            controller_RHand = isVive ? VXController_Orvane_ViveControllerRight.instance : VXController_Orvane_WandRight.instance;
            return;
        }

        var family = VXOrvaneSettings.GetOrvaneDeviceFamily();
        if (family != VXOrvaneSettings.OrvaneDeviceFamily.Solo)
        {
            // Both hand fields are left as they were, so code that uses them must cope with hands
            // that were not loaded.
            Log.Warning("Attempted to load hand controllers, but none are defined for " + family);
            return;
        }

        controller_LHand = VXController_Orvane_SoloLeft.instance;
        controller_RHand = VXController_Orvane_SoloRight.instance;
    }

    protected override void Load3DOFControllers()
    {
        // Only a mobile build outside the editor uses the phone controller. Elsewhere a Wand map
        // takes its place, on the side given by Get3DOFHandedness.
        if (IsMobile && !VXCore.UsingEditorMode())
            controller_3DOF = VXController_Orvane_PhoneVRController.instance;
        else if (Get3DOFHandedness() == Mobile3DOFHandedness.Right)
            controller_3DOF = VXController_Orvane_WandRight.instance;
        else
            controller_3DOF = VXController_Orvane_WandLeft.instance;
    }

    protected override void LoadClickRemotes()
    {
        // Desktop and editor use the remote's map. On a mobile device the headset touchpad serves
        // as the remote for PhoneVR and Unknown families; for other families, such as Solo,
        // nothing is assigned.
        if (!IsMobile || VXCore.UsingEditorMode())
            controller_ClickRemote = VXController_Orvane_Remote.instance;
        else if (
            VXOrvaneSettings.GetOrvaneDeviceFamily()
            is VXOrvaneSettings.OrvaneDeviceFamily.PhoneVR
                or VXOrvaneSettings.OrvaneDeviceFamily.Unknown
        )
            controller_ClickRemote = VXController_Orvane_PhoneVRTouchpad.instance;
    }

    protected override void LoadGamepads() => controller_Gamepad = VXController_Orvane_Gamepad.instance;

    protected override bool ResolveButton(RawButton raw, Controller controller) => HmdInput.Get(raw, GetOrvaneControllerID(controller));

    protected override bool ResolveButtonDown(RawButton raw, Controller controller) =>
        HmdInput.GetDown(raw, GetOrvaneControllerID(controller));

    protected override bool ResolveButtonUp(RawButton raw, Controller controller) => HmdInput.GetUp(raw, GetOrvaneControllerID(controller));

    /// <summary>
    /// The enum type selects the HmdInput.Get overload: RawTouch reads contact where RawButton
    /// reads a press. Dropping the conversion would still compile but report presses.
    /// </summary>
    protected override bool ResolveTouch(RawButton raw, Controller controller) =>
        HmdInput.Get(GetTouchEnum(raw), GetOrvaneControllerID(controller));

    protected override bool ResolveTouchDown(RawButton raw, Controller controller) =>
        HmdInput.GetDown(GetTouchEnum(raw), GetOrvaneControllerID(controller));

    protected override bool ResolveTouchUp(RawButton raw, Controller controller) =>
        HmdInput.GetUp(GetTouchEnum(raw), GetOrvaneControllerID(controller));

    /// <summary>
    /// RawAxis1D selects the overload that returns a float, so a trigger gives its travel and not
    /// just pressed or released.
    /// </summary>
    protected override float ResolveAxis1D(RawButton raw, Controller controller) =>
        HmdInput.Get(GetAxis1DEnum(raw), GetOrvaneControllerID(controller));

    protected override Vector2 ResolveAxis2D(RawButton raw, Controller controller) =>
        HmdInput.Get(GetAxis2DEnum(raw), GetOrvaneControllerID(controller));

    /// <summary>Only hand controllers can rumble.</summary>
    protected override bool ResolveRumble(Controller controller, float strength, float frequency)
    {
        if (controller is not (Controller.LHandController or Controller.RHandController))
            return false;

        // Marks the controller as rumbling before the vibration starts. If no map is loaded for
        // this hand the mark is skipped, but the vibration is still sent.
        GetControllerForType(controller)?.SetRumbling(true);
        // SetControllerVibration takes frequency first, the reverse of this method's parameter
        // order. Both are floats, so a swap would go unnoticed by the compiler.
        HmdInput.SetControllerVibration(frequency, strength, GetOrvaneControllerID(controller));
        return true;
    }

    /// <summary>
    /// Zero frequency and strength end the vibration.
    /// </summary>
    protected override void StopRumbleInternal(Controller controller) =>
        HmdInput.SetControllerVibration(0, 0, GetOrvaneControllerID(controller));
}
