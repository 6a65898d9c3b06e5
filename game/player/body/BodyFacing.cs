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

    public static Vector3 Flat(Vector3 direction) => (direction with { Y = 0 }).Normalized();
}
