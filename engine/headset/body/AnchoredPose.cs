namespace Engine;

/// <summary>The frame that a hand's target is relative to. The hand moves along with it.</summary>
internal enum Anchor
{
    /// <summary>Room space: the hand stays in place when the player moves or looks around.</summary>
    Room,

    /// <summary>At eye height above the feet, following the head's yaw but not its pitch.</summary>
    Torso,

    /// <summary>The head. Its pitch moves the hand but doesn't tilt it, so held items stay level.</summary>
    View,
}

/// <summary>A hand pose relative to an anchor. Authored for the right hand and mirrored for the left.</summary>
/// <param name="FingerDirection">The direction of the extended fingers.</param>
/// <param name="PalmNormal">The direction that the palm faces.</param>
internal readonly record struct AnchoredPose(Anchor Anchor, Vector3 Position, Vector3 FingerDirection, Vector3 PalmNormal)
{
    public Pose PoseOf(Arm arm) => PoseOf(arm.IsRight);

    public Pose PoseOf(bool isRight)
    {
        var mirror = new Vector3(isRight ? 1 : -1, 1, 1);
        return new Pose(Position * mirror, Rotations.Look(FingerDirection * mirror, -PalmNormal * mirror));
    }
}
