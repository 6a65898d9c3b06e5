namespace Engine;

/// <summary>
/// The way to turn to see something. What is right behind the player keeps its side: a small turn of the head must not send them the other way
/// round.
/// </summary>
public sealed class WayToTurn
{
    const float BEHIND = 0.5f; // metres aside, for each metre behind the head

    const float SAME_PLACE = 0.5f; // metres from one frame to the next

    Vector3 _point;
    float _side; // 1 is right, -1 left

    /// <returns>A unit vector, right and down.</returns>
    public Vector2 To(Vector3 point, Camera camera)
    {
        var seen = camera.Transform.PointToLocal(point);
        var isRightBehind = MathF.Abs(seen.X) < -BEHIND * seen.Z;
        if (_side == 0 || !isRightBehind || Vector3.Distance(point, _point) > SAME_PLACE)
            _side = float.CopySign(1, seen.X);

        _point = point;

        // What is behind the player counts as beside: people turn around, not head over heels. Nor does it count that they look down just now.
        var behind = Math.Clamp(-2 * seen.Z / Math.Max(seen.Length(), 1e-4f), 0, 1);
        var height = float.Lerp(seen.Y, point.Y - camera.Transform.Position.Y, behind);
        var direction = new Vector2(_side * float.Hypot(seen.X, Math.Min(0, seen.Z)), -height);
        return direction.LengthSquared() > 1e-8f ? Vector2.Normalize(direction) : -Vector2.UnitY;
    }
}
