/// <summary>Turns its object the way that the pose now asked for wants one body part, such as a model hand that shows how.</summary>
internal sealed class BodyPoseDebugObject : Component
{
    internal VXInput.Controller _trackedBodyPart;

    protected override void OnEnable() => Hear(BodyPoseDetector.OnPoseActive, OnPoseActive);

    public void OnPoseActive(BodyPose pose)
    {
        if (pose.GetBodyPartTarget(_trackedBodyPart) is { } target)
            Transform.Rotation = target.TargetTransform.Rotation;
    }
}
