/*
 * Numbers the controller models; OrvaneWand and OrvaneSoloController are second names for values
 * above them, so they compare equal to those and can't have switch cases of their own beside them.
 */
namespace Vorlix;

/// <summary>The controller model, for choosing icons and hints.</summary>
internal enum VRController
{
    None = 0,
    OrvaneRemote = 1,
    OrvaneWandV1 = 2,
    OrvaneWand = OrvaneWandV1,
    XboxOneGamepad = 3,
    PhoneVRController = 4,
    OrvaneLiteController = 5,
    OrvaneWandV2 = 6,
    OrvaneSoloController = OrvaneWandV2,
    PhoneVRTouchpad = 7,
    ViveController = 200,
    XInputGamepad = 201,
    ValveIndexController = 202,
    WMRController = 400,
    Daydream3DOF = 600,
    Daydream6DOF = 601,
    DualShock4 = 800,
    PlayStationMove = 801,
    PlayStationAim = 802,
}
