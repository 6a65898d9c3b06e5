/*
 * Gives two platforms camera types that add nothing to VXCameraBase.
 */
namespace Vorlix;

internal sealed class VXCameraGoogle : VXCameraBase;

internal sealed class VXSteamVRCamera : VXCameraBase;
