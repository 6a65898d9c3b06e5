/// <summary>
/// Brings a bubble that the picture's edge would cut into the picture, as long as the speaker is in it. The bubble stays off the speaker's
/// head: above it if there is room, else beside it, and over the forehead only where the head fills the picture.
/// </summary>
internal sealed class BubbleFraming
{
    // Not the window's, so that a recording replays alike in any window.
    const float ASPECT = 16 / 9f;

    // Shares of half the picture.
    const float MARGIN = 0.03f,
        SPEAKER_MARGIN = 0.15f;

    /// <summary>Metres from the mouth to above the hat, at scale 1.</summary>
    public const float CROWN = 0.55f;

    const float FACE = 0.3f; // metres around the mouth, at scale 1

    const float SLIDE_TIME = 0.25f; // seconds from above the head to beside it

    // From 0 for above the head to 1 for beside it.
    float _aside;
    bool _isOnTheRight;

    /// <summary>Forgets where the bubble stood, for another speaker.</summary>
    public void Reset() => _aside = 0;

    /// <summary>Called once a tick.</summary>
    /// <param name="low">The bubble's lower left corner, as the camera sees it.</param>
    /// <param name="high">Its upper right corner.</param>
    /// <returns>How far the bubble has to move, in the camera's space.</returns>
    public Vector2 UpdateShift(Vector3 low, Vector3 high, Vector3 mouth, float scale, Camera camera)
    {
        if (low.Z <= 0 || mouth.Z <= 0)
            return Vector2.Zero;

        // All of it in the bubble's plane, as the player sees it.
        var nearness = low.Z / mouth.Z;
        var (seen, face, crown) = (nearness * mouth.AsVector2(), nearness * FACE * scale, nearness * CROWN * scale);
        var half = low.Z * MathF.Tan(float.DegreesToRadians(camera.FieldOfView / 2)) * new Vector2(ASPECT, 1);
        var edge = (1 - MARGIN) * half;
        var wanted = new Vector2(Math.Max(0, -edge.X - low.X) + Math.Min(0, edge.X - high.X), Math.Min(0, edge.Y - high.Y));

        var above = StayOffFace();
        var (left, right) = (seen.X - face - high.X, seen.X + face - low.X);
        var (fitsLeft, fitsRight) = (low.X + left >= -edge.X, high.X + right <= edge.X);
        var coversForehead = above.Y < 0 && OverlapsFace(above.X) && low.Y + above.Y < seen.Y + (face + crown) / 2;
        var isAside = coversForehead && (fitsLeft || fitsRight);
        if (isAside && _aside == 0)
            _isOnTheRight = fitsRight && (!fitsLeft || seen.X < 0);

        _aside = Scalars.Towards(_aside, isAside ? 1 : 0, Time.UnscaledDelta / SLIDE_TIME);
        var beside = wanted with { X = _isOnTheRight ? right : left };
        var shift = Vector2.Lerp(above, beside, Ease.InOutQuad.Evaluate(_aside));

        // Bit by bit, as the speaker comes into the picture.
        var room = (Vector2.One - Vector2.Abs(seen) / half) / SPEAKER_MARGIN;
        return shift * Math.Clamp(Math.Min(room.X, room.Y), 0, 1);

        bool OverlapsFace(float shift) => low.X + shift < seen.X + face && high.X + shift > seen.X - face;

        Vector2 StayOffFace()
        {
            var shift = wanted;
            if (low.Y < seen.Y + face && high.Y > seen.Y - face)
                shift.X = Math.Clamp(shift.X, Math.Min(0, seen.X + face - low.X), Math.Max(0, seen.X - face - high.X));
            if (OverlapsFace(shift.X))
                shift.Y = Math.Max(shift.Y, Math.Min(0, seen.Y + face - low.Y));

            return shift;
        }
    }
}
