/*
 * Lets a platform's input class hand gamepad queries to the shared VXXInput. Initialize starts
 * that instance and hooks it to the core's update events, but only if the control settings support
 * a gamepad. RouteFor then returns it for a controller that resolves to Gamepad, and null
 * otherwise.
 */
using static Vorlix.VXInput;

namespace Vorlix.Input;

/// <summary>Base for platforms whose own SDK reads no gamepads: <see cref="VXXInput"/> answers for them.</summary>
internal class VXSDKInputWithXInputBase<T> : VXSDKInputBase<T>
    where T : struct, Enum
{
    /// <summary>
    /// Set last in Initialize, so nothing is routed to VXXInput until it is initialized and
    /// subscribed.
    /// </summary>
    bool _useXInputWrapper;

    public override void Initialize()
    {
        base.Initialize();
        if (!VXSettings.GetControlSettings().supportsGamepad)
            return;

        VXXInput.instance.Initialize();
        VXCore.OnUpdate.Subscribe(VXXInput.instance.Update);
        VXCore.OnFixedUpdate.Subscribe(VXXInput.instance.FixedUpdate);
        _useXInputWrapper = true;
    }

    protected override void OnDestroy()
    {
        base.OnDestroy();
        VXCore.OnUpdate.Unsubscribe(VXXInput.instance.Update);
        VXCore.OnFixedUpdate.Unsubscribe(VXXInput.instance.FixedUpdate);
    }

    protected override IVXSDKInput? RouteFor(Controller controller) => ShouldRouteThroughXInput(controller) ? VXXInput.instance : null;

    /// <summary>
    /// Compares the resolved controller, not the one passed in, so a value that Resolve maps to
    /// Gamepad is routed too.
    /// </summary>
    protected bool ShouldRouteThroughXInput(Controller controller) => _useXInputWrapper && Resolve(controller) == Controller.Gamepad;
}

/// <summary>The gamepad of platforms whose own SDK reads none. It has no controller map yet.</summary>
internal sealed class VXXInput : VXSDKInputBase<VXXInput.VXXInputButton>
{
    public enum VXXInputButton
    {
        ButtonA,
        ButtonB,
        ButtonX,
        ButtonY,
        LeftStick,
        RightStick,
        DpadUp,
        DpadRight,
        DpadDown,
        DpadLeft,
        Back,
        Guide,
        RightBumper,
        LeftBumper,
        LeftTrigger,
        RightTrigger,
        Start,
    }

    public static VXXInput instance => Run.Get<VXXInput>();
}
