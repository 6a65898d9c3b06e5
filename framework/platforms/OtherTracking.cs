/*
 * Gives each platform a tracking type, reached through Run.Get. Only the Google one changes what
 * it inherits: it reports no positional head tracking, supports a rotation-only controller and
 * uses its own node type.
 */
namespace Vorlix.Input;

internal sealed class VXSteamVRTracking : OrvaneHeadsetTracking
{
    public static VXSteamVRTracking instance => Run.Get<VXSteamVRTracking>();
}

internal sealed class VXSteamVR2Tracking : VXSDKTrackingBase
{
    public static VXSteamVR2Tracking instance => Run.Get<VXSteamVR2Tracking>();
}

internal sealed class VXWindowsMRTracking : OrvaneHeadsetTracking
{
    public static VXWindowsMRTracking instance => Run.Get<VXWindowsMRTracking>();
}

internal sealed class VXGoogleTracking : VXSDKTrackingBase
{
    public static VXGoogleTracking instance => Run.Get<VXGoogleTracking>();

    public override bool SupportsHMDPositionalTracking() => false;

    /// <summary>
    /// The node is added to its scene object first, so Bind receives it already attached.
    /// </summary>
    protected override VXTrackingNodeBase AddNode(VXNode node, SceneObject place) => Bind(node, place.Add(new VXTrackingNodeGoogle()));

    protected override bool Supports3DOFController() => true;
}
