namespace Vorlix;

internal sealed class VXTrackingNodeGoogle : VXTrackingNodeBase;

/// <summary>Follows the arm model's hand, for a rotation-only controller.</summary>
internal sealed class VXTrackingNode3DOF : VXTrackingNodeBase
{
    protected override void OnUpdatePoses()
    {
        if (VX3DOFArmModel.instance?.GetHandTransform() is { } hand)
            Transform.SetPose(hand.Position, hand.Rotation);
    }
}
