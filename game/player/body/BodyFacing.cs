/// <summary>Estimates where the body faces from the tracked head and hands. The results are horizontal unit vectors.</summary>
internal static class BodyFacing
{
    /// <summary>Perpendicular to the line between the hands. Zero while one hand is straight above the other.</summary>
    public static Vector3 OfHands(Vector3 left, Vector3 right) => Vector3.Cross(right - left, Vector3.UnitY).Normalized();

    /// <summary>The head's heading, also when it looks straight down or is tipped past the vertical.</summary>
    public static Vector3 OfHead(Transform head)
    {
        // Looking down, the top of the head points ahead; looking up, it points back.
        var isVertical = head.Up.Y < 0.01f && MathF.Abs(head.Forward.Y) > 0.5f;
        return Flat(isVertical ? head.Up * -MathF.Sign(head.Forward.Y) : head.Forward);
    }

    /// <summary>0 for headings that are alike, 1 from a right angle on.</summary>
    public static float Disagreement(Vector3 a, Vector3 b) => 1 - Math.Clamp(Vector3.Dot(a, b), 0, 1);

    /// <summary>Turns an upright transform to a heading. A zero heading leaves it as it is.</summary>
    public static void Face(this Transform transform, Vector3 heading)
    {
        if (Flat(heading) is var forward && forward != Vector3.Zero)
            transform.Rotation = Rotations.Look(forward);
    }

    public static Vector3 Flat(Vector3 direction) => (direction with { Y = 0 }).Normalized();
}
