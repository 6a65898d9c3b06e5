/*
 * Answers queries by raw button, touch and axis names from the two Hand objects that Headset
 * updates each tick. HandOf picks the hand for a controller, and ToHandButtons turns a raw name
 * into that hand's own flag, which Hand then tests. Nothing is stored here, so input queries give
 * the same answer throughout a tick, until the next Headset.Latch. A controller without a hand, or
 * a name that doesn't belong to the controller, yields false, zero or the identity rotation
 * instead of an exception.
 */
namespace Engine;

/// <summary>The headset runtime's controller API: raw buttons, touches, axes, poses and vibration.</summary>
public static class HmdInput
{
    /// <summary>
    /// The values are distinct bits, but the switches below compare them whole: LWand | RWand is 3,
    /// matches no case and reads as no hand.
    /// </summary>
    public enum Controller
    {
        None = 0,
        LWand = 1,
        RWand = 2,
        Gamepad = 16,
    }

    /// <summary>
    /// Unsigned because RTouchpad takes the top bit, which an int constant can't hold. Buttons
    /// can't be queried together: A | B is 0x3, which ToHandButtons maps to None.
    /// </summary>
    public enum RawButton : uint
    {
        None = 0,
        A = 0x1,
        B = 0x2,
        RThumbstick = 0x4,
        RShoulder = 0x8,
        X = 0x100,
        Y = 0x200,
        LThumbstick = 0x400,
        LShoulder = 0x800,
        DpadUp = 0x10000,
        DpadDown = 0x20000,
        DpadLeft = 0x40000,
        DpadRight = 0x80000,
        Start = 0x100000,
        Back = 0x200000,
        RIndexTrigger = 0x4000000,
        RHandTrigger = 0x8000000,
        LIndexTrigger = 0x10000000,
        LHandTrigger = 0x20000000,
        LTouchpad = 0x40000000,
        RTouchpad = 0x80000000,
    }

    /// <summary>
    /// These are running numbers, not bits: A | B would be 1 | 2 = 3, which is X.
    /// </summary>
    public enum RawTouch
    {
        None,
        A,
        B,
        X,
        Y,
        LThumbstick,
        RThumbstick,
        LThumbRest,
        RThumbRest,
        LIndexTrigger,
        RIndexTrigger,
        LTouchpad,
        RTouchpad,
    }

    public enum RawAxis1D
    {
        None,
        LIndexTrigger,
        RIndexTrigger,
        LHandTrigger,
        RHandTrigger,
    }

    public enum RawAxis2D
    {
        None,
        LThumbstick,
        RThumbstick,
        LTouchpad,
        RTouchpad,
    }

    /// <summary>
    /// Triggers and grips count as buttons with hysteresis from Hand.Latch: down above 0.96, then
    /// held until the value falls to 0.6 or lower.
    /// </summary>
    public static bool Get(RawButton button, Controller controller) =>
        HandOf(controller)?.IsDown(ToHandButtons(button, controller)) ?? false;

    /// <summary>
    /// Compares with the previous tick, so every call within the same tick gets true, not just the
    /// first.
    /// </summary>
    public static bool GetDown(RawButton button, Controller controller) =>
        HandOf(controller)?.WentDown(ToHandButtons(button, controller)) ?? false;

    public static bool GetUp(RawButton button, Controller controller) =>
        HandOf(controller)?.WentUp(ToHandButtons(button, controller)) ?? false;

    /// <summary>
    /// Hand.Latch adds pressed buttons to the touched ones, and the stick whenever it is off
    /// centre, so these read as touched even if the device reports no touch.
    /// </summary>
    public static bool Get(RawTouch touch, Controller controller) =>
        HandOf(controller)?.IsTouched(ToHandButtons(touch, controller)) ?? false;

    public static bool GetDown(RawTouch touch, Controller controller) =>
        HandOf(controller)?.TouchBegan(ToHandButtons(touch, controller)) ?? false;

    public static bool GetUp(RawTouch touch, Controller controller) =>
        HandOf(controller)?.TouchEnded(ToHandButtons(touch, controller)) ?? false;

    /// <summary>
    /// The analog value without the press threshold: at 0.9 on the way up, the matching button
    /// still reads as not pressed.
    /// </summary>
    public static float Get(RawAxis1D axis, Controller controller) =>
        (axis, controller) switch
        {
            (RawAxis1D.LIndexTrigger, Controller.LWand) => Headset.Left.Trigger,
            (RawAxis1D.RIndexTrigger, Controller.RWand) => Headset.Right.Trigger,
            (RawAxis1D.LHandTrigger, Controller.LWand) => Headset.Left.Grip,
            (RawAxis1D.RHandTrigger, Controller.RWand) => Headset.Right.Grip,
            _ => 0,
        };

    public static Vector2 Get(RawAxis2D axis, Controller controller) =>
        (axis, controller) switch
        {
            (RawAxis2D.LThumbstick, Controller.LWand) => Headset.Left.Stick,
            (RawAxis2D.RThumbstick, Controller.RWand) => Headset.Right.Stick,
            _ => Vector2.Zero,
        };

    public static bool GetControllerPositionTracked(Controller controller) => HandOf(controller)?.IsTracked ?? false;

    /// <summary>
    /// In tracking space, so changing Headset.Origin shifts it at once. Zero is also the answer for
    /// a controller without a hand.
    /// </summary>
    public static Vector3 GetLocalControllerPosition(Controller controller) => HandOf(controller)?.Pose.Position ?? Vector3.Zero;

    public static Quaternion GetLocalControllerRotation(Controller controller) => HandOf(controller)?.Pose.Rotation ?? Quaternion.Identity;

    /// <summary>
    /// Metres per second along the axes of tracking space. Hand.Latch measures it between room
    /// poses, so moving the origin adds no speed.
    /// </summary>
    public static Vector3 GetLocalControllerVelocity(Controller controller) => HandOf(controller)?.Velocity ?? Vector3.Zero;

    /// <summary>
    /// The rotation axis times radians per second, not Euler angles.
    /// </summary>
    public static Vector3 GetLocalControllerAngularVelocity(Controller controller) => HandOf(controller)?.AngularVelocity ?? Vector3.Zero;

    public static Vector3 GetLocalControllerAcceleration(Controller controller) => HandOf(controller)?.Acceleration ?? Vector3.Zero;

    /// <summary>Frequency and amplitude are 0 to 1. The vibration persists until it is set again.</summary>
    public static void SetControllerVibration(float frequency, float amplitude, Controller controller) =>
        HandOf(controller)?.SetRumble(amplitude, frequency);

    static Hand? HandOf(Controller controller) =>
        controller switch
        {
            Controller.LWand => Headset.Left,
            Controller.RWand => Headset.Right,
            _ => null,
        };

    // Both controllers have the same buttons under different names. A button of the other controller maps to none.
    static HandButtons ToHandButtons(RawButton button, Controller controller) =>
        (button, controller) switch
        {
            (RawButton.X, Controller.LWand) or (RawButton.A, Controller.RWand) => HandButtons.Primary,
            (RawButton.Y, Controller.LWand) or (RawButton.B, Controller.RWand) => HandButtons.Secondary,
            (RawButton.LThumbstick, Controller.LWand) or (RawButton.RThumbstick, Controller.RWand) => HandButtons.Stick,
            (RawButton.LIndexTrigger, Controller.LWand) or (RawButton.RIndexTrigger, Controller.RWand) => HandButtons.Trigger,
            (RawButton.LHandTrigger, Controller.LWand) or (RawButton.RHandTrigger, Controller.RWand) => HandButtons.Grip,
            (RawButton.Start, Controller.LWand) => HandButtons.Menu,
            _ => HandButtons.None,
        };

    /// <summary>
    /// Grips have no touch name, and touchpads map to None.
    /// </summary>
    static HandButtons ToHandButtons(RawTouch touch, Controller controller) =>
        (touch, controller) switch
        {
            (RawTouch.X, Controller.LWand) or (RawTouch.A, Controller.RWand) => HandButtons.Primary,
            (RawTouch.Y, Controller.LWand) or (RawTouch.B, Controller.RWand) => HandButtons.Secondary,
            (RawTouch.LThumbstick, Controller.LWand) or (RawTouch.RThumbstick, Controller.RWand) => HandButtons.Stick,
            (RawTouch.LThumbRest, Controller.LWand) or (RawTouch.RThumbRest, Controller.RWand) => HandButtons.ThumbRest,
            (RawTouch.LIndexTrigger, Controller.LWand) or (RawTouch.RIndexTrigger, Controller.RWand) => HandButtons.Trigger,
            _ => HandButtons.None,
        };
}
