/*
 * Sends gamepad queries to the shared VXXInput instance and leaves other controllers to the base
 * class. Initialize starts VXXInput and hooks it to the core's updates if the settings support
 * gamepads, and only then turns routing on. From then on each query here asks
 * ShouldRouteThroughXInput which of the two answers. OnDestroy detaches the update handlers again.
 */
using static Vorlix.VXInput;
using Button = Vorlix.VXInput.Button;

namespace Vorlix.Input;

/// <summary>Base for platforms whose SDK doesn't read gamepads: routes gamepad queries to <see cref="VXXInput"/>.</summary>
internal class VXSDKInputWithXInputBase<T> : VXSDKInputBase<T>
    where T : struct, Enum
{
    /// <summary>
    /// Set as the last step of Initialize, so no query reaches VXXInput before it is initialized.
    /// Without gamepad support it stays false, and the base class answers everything.
    /// </summary>
    bool _useXInputWrapper;

    public override void Initialize()
    {
        base.Initialize();
        if (!VXSettings.GetControlSettings().supportsGamepad)
            return;

        VXXInput.instance.Initialize();
        // These handlers are attached directly and not through SubscribeToUpdates, so switching
        // this backend's own updates off leaves them attached. OnDestroy has to remove the same
        // two.
        VXCore.OnUpdate += VXXInput.instance.Update;
        VXCore.OnFixedUpdate += VXXInput.instance.FixedUpdate;
        _useXInputWrapper = true;
    }

    /// <summary>
    /// The controller is passed on as it came, not resolved, so VXXInput can receive Active as well
    /// as Gamepad. This holds for the queries below too.
    /// </summary>
    public override string GetControllerName(Controller controller) =>
        ShouldRouteThroughXInput(controller) ? VXXInput.instance.GetControllerName(controller) : base.GetControllerName(controller);

    public override bool GetButton(Button button, Controller controller) =>
        ShouldRouteThroughXInput(controller) ? VXXInput.instance.GetButton(button, controller) : base.GetButton(button, controller);

    /// <summary>
    /// A press or release is judged by one side alone for a given controller, because the routing
    /// check comes before either is read.
    /// </summary>
    public override bool GetButtonDown(Button button, Controller controller) =>
        ShouldRouteThroughXInput(controller) ? VXXInput.instance.GetButtonDown(button, controller) : base.GetButtonDown(button, controller);

    public override bool GetButtonUp(Button button, Controller controller) =>
        ShouldRouteThroughXInput(controller) ? VXXInput.instance.GetButtonUp(button, controller) : base.GetButtonUp(button, controller);

    public override bool GetTouch(Button button, Controller controller) =>
        ShouldRouteThroughXInput(controller) ? VXXInput.instance.GetTouch(button, controller) : base.GetTouch(button, controller);

    public override bool GetTouchDown(Button button, Controller controller) =>
        ShouldRouteThroughXInput(controller) ? VXXInput.instance.GetTouchDown(button, controller) : base.GetTouchDown(button, controller);

    public override bool GetTouchUp(Button button, Controller controller) =>
        ShouldRouteThroughXInput(controller) ? VXXInput.instance.GetTouchUp(button, controller) : base.GetTouchUp(button, controller);

    public override float GetAxis1D(Button button, Controller controller) =>
        ShouldRouteThroughXInput(controller) ? VXXInput.instance.GetAxis1D(button, controller) : base.GetAxis1D(button, controller);

    public override Vector2 GetAxis2D(Button button, Controller controller) =>
        ShouldRouteThroughXInput(controller) ? VXXInput.instance.GetAxis2D(button, controller) : base.GetAxis2D(button, controller);

    public override bool ControllerHasRumbleSupport(Controller controller) =>
        ShouldRouteThroughXInput(controller)
            ? VXXInput.instance.ControllerHasRumbleSupport(controller)
            : base.ControllerHasRumbleSupport(controller);

    /// <summary>
    /// The support queries use the same check as the reading queries, so that what is reported as
    /// supported matches the source that is read.
    /// </summary>
    public override bool SupportsInputType(Button button, Controller controller) =>
        ShouldRouteThroughXInput(controller)
            ? VXXInput.instance.SupportsInputType(button, controller)
            : base.SupportsInputType(button, controller);

    public override bool SupportsButton(Button button, Controller controller) =>
        ShouldRouteThroughXInput(controller)
            ? VXXInput.instance.SupportsButton(button, controller)
            : base.SupportsButton(button, controller);

    public override bool SupportsTouch(Button button, Controller controller) =>
        ShouldRouteThroughXInput(controller) ? VXXInput.instance.SupportsTouch(button, controller) : base.SupportsTouch(button, controller);

    public override bool SupportsAxis1D(Button button, Controller controller) =>
        ShouldRouteThroughXInput(controller)
            ? VXXInput.instance.SupportsAxis1D(button, controller)
            : base.SupportsAxis1D(button, controller);

    public override bool SupportsAxis2D(Button button, Controller controller) =>
        ShouldRouteThroughXInput(controller)
            ? VXXInput.instance.SupportsAxis2D(button, controller)
            : base.SupportsAxis2D(button, controller);

    /// <summary>
    /// The base class drops its system menu subscription in any case. The update handlers exist
    /// only if Initialize got past the gamepad setting, hence the check.
    /// </summary>
    protected override void OnDestroy()
    {
        base.OnDestroy();
        if (!_useXInputWrapper)
            return;

        VXCore.OnUpdate -= VXXInput.instance.Update;
        VXCore.OnFixedUpdate -= VXXInput.instance.FixedUpdate;
    }

    /// <summary>
    /// Resolving first lets Active count as a gamepad while a gamepad is the active control type.
    /// With hand controllers Active resolves to None and stays with the base class, while an
    /// explicit Gamepad is routed whatever is active.
    /// </summary>
    protected bool ShouldRouteThroughXInput(Controller controller) => _useXInputWrapper && Resolve(controller) == Controller.Gamepad;
}
