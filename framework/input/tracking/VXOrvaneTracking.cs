/*
 * Tells the tracking system what an Orvane headset can do and feeds it the state of head and
 * hands. The abstract class derives the abilities from the device family; the sealed one reads
 * tracking and boundary from HmdManager and HmdInput, and leaves other nodes to the base class.
 */
using OrvaneDeviceFamily = Vorlix.Settings.VXOrvaneSettings.OrvaneDeviceFamily;

namespace Vorlix.Input;

/// <summary>Tracking behaviour shared by Orvane headsets on every runtime.</summary>
internal abstract class OrvaneHeadsetTracking : VXSDKTrackingBase
{
    protected static OrvaneDeviceFamily Family => Settings.VXOrvaneSettings.GetOrvaneDeviceFamily();

    /// <summary>
    /// Families are excluded by name, so Unknown counts as having positional tracking.
    /// </summary>
    public override bool SupportsHMDPositionalTracking() => Family is not (OrvaneDeviceFamily.PhoneVR or OrvaneDeviceFamily.Lite);

    protected override VXTrackingNodeBase AddNode(VXNode node, SceneObject place) => Bind(node, place.Add(new VXTrackingNodeOrvane()));

    /// <summary>
    /// Here families are listed by name, and Unknown is treated as capable of hand controllers.
    /// </summary>
    protected override bool SupportsHandControllers() =>
        Family is OrvaneDeviceFamily.Unknown or OrvaneDeviceFamily.Solo or OrvaneDeviceFamily.Tether;

    /// <summary>
    /// Families other than those named, such as Tether or Unknown, get it only in the editor with
    /// arm model emulation switched on. Both kinds of controller can then be supported at once.
    /// </summary>
    protected override bool Supports3DOFController() =>
        Family switch
        {
            OrvaneDeviceFamily.PhoneVR or OrvaneDeviceFamily.Lite => true,
            OrvaneDeviceFamily.Solo => false,
            _ => VXCore.UsingEditorMode() && VXSettings.GetControlSettings().emulate3DOFArmModel,
        };
}

/// <summary>The tracking backend for Orvane headsets on their native runtime.</summary>
internal sealed class VXOrvaneTracking : OrvaneHeadsetTracking
{
    public static VXOrvaneTracking instance => Run.Get<VXOrvaneTracking>();

    public override void UpdateNodeState(VXTrackingNodeBase node)
    {
        switch (node.GetNodeType())
        {
            case VXNode.Head:
                SetState(node, HmdManager.tracker.isPositionTracked, HmdBoundary.Node.Head);
                break;
            case VXNode.RightHand:
                // Tracked means that the position is tracked; a hand of which only the rotation is
                // known counts as untracked.
                SetState(node, HmdInput.GetControllerPositionTracked(HmdInput.Controller.RWand), HmdBoundary.Node.HandRight);
                break;
            case VXNode.LeftHand:
                SetState(node, HmdInput.GetControllerPositionTracked(HmdInput.Controller.LWand), HmdBoundary.Node.HandLeft);
                break;
            default:
                base.UpdateNodeState(node);
                break;
        }
    }

    public override bool HasUserBoundarySystem() => HmdManager.boundary.GetConfigured();

    /// <summary>
    /// The area lies in the floor plane, so depth comes from Z and height is dropped: (3, 0, 2)
    /// becomes (3, 2).
    /// </summary>
    public override Vector2 GetPlayspaceDimensions()
    {
        var area = HmdManager.boundary.GetDimensions(HmdBoundary.BoundaryType.PlayArea);
        return new Vector2(area.X, area.Z);
    }

    /// <summary>
    /// The boundary test triggers outside the area, hence the negation.
    /// </summary>
    public override bool IsPointWithinPlayspace(Vector3 point) =>
        !HmdManager.boundary.TestPoint(point, HmdBoundary.BoundaryType.PlayArea).IsTriggering;

    public override bool IsPointWithinUserBoundary(Vector3 point) =>
        !HmdManager.boundary.TestPoint(point, HmdBoundary.BoundaryType.OuterBoundary).IsTriggering;

    /// <summary>
    /// The result tells whether there was a manager to take the setting, not whether tracking is
    /// now on.
    /// </summary>
    public override bool TryToggleHeadTracking(bool on)
    {
        HmdManager.instance?.usePositionTracking = on;
        return HmdManager.instance is not null;
    }

    static void SetState(VXTrackingNodeBase node, bool isTracked, HmdBoundary.Node boundaryNode)
    {
        node.SetTracking(isTracked);
        // Passed on as the runtime reports it: true when the node touches the boundary.
        node.SetWithinBounds(HmdManager.boundary.TestNode(boundaryNode, HmdBoundary.BoundaryType.OuterBoundary).IsTriggering);
    }
}
