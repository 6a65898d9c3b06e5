namespace Engine;

/// <summary>
/// Where the hands are for each sign: in sight, and beside whoever the player faces. Puzzles that ask for a sign take their target
/// rotations from here.
/// </summary>
public static class HandSigns
{
    /// <summary>The hand's rotation for a player who faces +Z.</summary>
    public static Quaternion RotationOf(Gesture sign, bool isRight) => PoseOf(sign).PoseOf(isRight).Rotation;

    internal static AnchoredPose PoseOf(Gesture sign) =>
        sign switch
        {
            Gesture.ThumbsUp => new(Anchor.View, new(0.27f, -0.18f, 0.46f), new(-0.25f, -0.2f, 1), new(-1, 0, -0.25f)),
            Gesture.ThumbsDown => new(Anchor.View, new(0.27f, -0.14f, 0.46f), new(-0.6f, 0.15f, 0.8f), new(0.8f, 0, 0.6f)),
            // Leans back, or a resting hand, whose fingers point well up, would pass for it.
            Gesture.RaiseHand => new(Anchor.Torso, new(0.4f, 0.15f, 0.58f), new(0.05f, 1, -0.3f), Vector3.UnitZ),
            Gesture.HandToFace => new(Anchor.View, new(0.21f, -0.05f, 0.4f), new(-1, 0.15f, 0), -Vector3.UnitZ),
            Gesture.HandsOut => new(Anchor.View, new(0.25f, -0.2f, 0.5f), new(-0.05f, 0.25f, 1), Vector3.UnitY),
            _ => throw new ArgumentOutOfRangeException(nameof(sign), $"{sign} is no sign"),
        };
}
