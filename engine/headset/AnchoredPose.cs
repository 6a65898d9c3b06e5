namespace Engine;

/// <summary>What a place is given in, and so what carries the hand along when it moves.</summary>
internal enum Anchor
{
    /// <summary>The room: the hand stays where it is, whatever the player does.</summary>
    Room,

    /// <summary>Eye height, turned to where the player faces but never up or down.</summary>
    Torso,

    /// <summary>The eyes. What the hand holds stays level all the same.</summary>
    View,
}

/// <summary>A place for a hand and the way it is held there. Written for the right hand; the left one mirrors it.</summary>
/// <param name="FingerDirection">Where the stretched fingers point.</param>
/// <param name="PalmNormal">Where the palm faces.</param>
internal readonly record struct AnchoredPose(Anchor Anchor, Vector3 Position, Vector3 FingerDirection, Vector3 PalmNormal)
{
    public Pose PoseOf(Arm arm)
    {
        var mirror = new Vector3(arm.Side, 1, 1);
        return new Pose(Position * mirror, Rotations.Look(FingerDirection * mirror, -PalmNormal * mirror));
    }
}
