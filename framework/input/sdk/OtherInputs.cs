using static Vorlix.VXInput;
using Button = Vorlix.VXInput.Button;

namespace Vorlix.Input;

// Platforms and devices that the framework knows by name. It has no controllers for them, so they never report input.

internal sealed class VXInputGoogle : VXSDKInputBase<Button>
{
    public static VXInputGoogle instance => Run.Get<VXInputGoogle>();
}

internal sealed class VXInputSteamVR : VXSDKInputWithXInputBase<Button>
{
    public static VXInputSteamVR instance => Run.Get<VXInputSteamVR>();
}

internal sealed class VXInputSteamVR2 : VXSDKInputWithXInputBase<Button>
{
    public static VXInputSteamVR2 instance => Run.Get<VXInputSteamVR2>();
}

internal sealed class VXWindowsMRInput : VXSDKInputWithXInputBase<Button>
{
    public static VXWindowsMRInput instance => Run.Get<VXWindowsMRInput>();
}

/// <summary>Base for platforms whose own SDK reads no gamepads: <see cref="VXXInput"/> answers for them.</summary>
internal class VXSDKInputWithXInputBase<T> : VXSDKInputBase<T>
    where T : struct, Enum
{
    bool _useXInputWrapper;

    public override void Initialize()
    {
        base.Initialize();
        if (!VXSettings.GetControlSettings().supportsGamepad)
            return;

        VXXInput.instance.Initialize();
        VXCore.OnUpdate.AddCallback(VXXInput.instance.Update);
        VXCore.OnFixedUpdate.AddCallback(VXXInput.instance.FixedUpdate);
        _useXInputWrapper = true;
    }

    protected override void OnDestroy()
    {
        base.OnDestroy();
        VXCore.OnUpdate.RemoveCallback(VXXInput.instance.Update);
        VXCore.OnFixedUpdate.RemoveCallback(VXXInput.instance.FixedUpdate);
    }

    protected override IVXSDKInput? RouteFor(Controller controller) => ShouldRouteThroughXInput(controller) ? VXXInput.instance : null;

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

/// <summary>Its raw buttons are mapped by <see cref="VXController_Emulator_Keyboard"/>.</summary>
internal sealed class VXInputEmulator : VXSDKInputBase<VXInputEmulator.VXEmulatorButton>
{
    public enum VXEmulatorButton
    {
        WASD = 0,
        LeftMouse = 1,
        MouseWheel = 2,
        RightMouse = 3,
        KeyF = 12,
        KeyR = 13,
        KeyT = 14,
        KeyV = 15,
        KeyC = 16,
        KeyQ = 17,
    }
}
