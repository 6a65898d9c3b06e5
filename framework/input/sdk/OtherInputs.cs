using Button = Vorlix.VXInput.Button;

namespace Vorlix.Input;

// Platforms that the framework recognises but has no controller support for: they never report input.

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

/// <summary>Gamepad backend for platforms whose own SDK has none.</summary>
internal sealed class VXXInput : VXSDKInputBase<VXXInput.VXXInputButton>
{
    public enum VXXInputButton
    {
        ButtonA = 0,
        ButtonB = 1,
        ButtonX = 2,
        ButtonY = 3,
        LeftStick = 4,
        RightStick = 5,
        DpadUp = 6,
        DpadRight = 7,
        DpadDown = 8,
        DpadLeft = 9,
        Back = 10,
        Guide = 11,
        RightBumper = 12,
        LeftBumper = 13,
        LeftTrigger = 14,
        RightTrigger = 15,
        Start = 16,
    }

    public static VXXInput instance => Run.Get<VXXInput>();
}

/// <summary>Mouse and keyboard backend. Its raw buttons are mapped by <see cref="VXController_Emulator_Keyboard"/>.</summary>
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
