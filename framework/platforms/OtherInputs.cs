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
