/// <summary>Attach reaction for pins and sockets: the item moves above its attach pose, then descends, optionally screwing in.</summary>
internal sealed class PlugAttachReaction : AttachReactionBase
{
    const float APPROACH_TIME = 0.16f;        // seconds

    /// <summary>Metres above the attach pose at which the descent starts.</summary>
    internal float Height = 0.05f;

    /// <summary>Clockwise turns during the descent.</summary>
    internal float Turns;

    /// <summary>Duration of the descent.</summary>
    internal float Seconds = 0.16f;

    protected override IEnumerator Settle(AttachSettings settings)
    {
        var target = settings.TransformData;
        var up = Vector3.Transform(Vector3.UnitY, target.Rotation);
        PlayAttachSound(delay: APPROACH_TIME + Seconds);
        Tween.LocalRotation(Transform, RotationAt(1), APPROACH_TIME).Ease(Ease.OutSine);
        Tween.Scale(Transform, target.Scale, APPROACH_TIME).Ease(Ease.OutSine);
        yield return Tween.LocalPosition(Transform, target.Position + up * Height, APPROACH_TIME).Ease(Ease.OutSine);
        yield return Tween.Value(1, 0, Seconds, remaining => Transform.SetLocalPose(target.Position + up * (Height * remaining), RotationAt(remaining))).Ease(Ease.InSine).Target(Transform);

        Quaternion RotationAt(float remaining) => target.Rotation * Rotations.AxisAngle(Vector3.UnitY, -360 * Turns * remaining);
    }
}
