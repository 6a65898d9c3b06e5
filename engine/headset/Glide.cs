namespace Engine;

/// <summary>
/// Carries something over a way as a hand moves: gently off, quickest midway, gently in, and never above its pace.
/// The goal may wander meanwhile: each tick takes the smoothest course from where it is and how it moves.
/// </summary>
internal struct Glide(Vector3 velocity)
{
    /// <summary>Seconds that even the smallest change of course takes.</summary>
    const float SHORTEST = 0.15f;

    /// <summary>Seconds at top speed that the way would take, to the seconds that it takes with starting and stopping.</summary>
    const float GENTLENESS = 1.575f;

    Vector3 _velocity = velocity, _acceleration;
    float _left;

    /// <summary>What to move in this tick, with this much way left to go.</summary>
    public Vector3 Advance(Vector3 way, float pace, float seconds)
    {
        _left = Math.Max(_left - seconds, Math.Max(SHORTEST, GENTLENESS * way.Length() / pace));
        if (way == Vector3.Zero && _velocity == Vector3.Zero)
            return Vector3.Zero;

        // The curve of fifth degree that ends on the goal at rest when the time is up, followed for one tick.
        var t = _left;
        var (v, a, s) = (_velocity, _acceleration, seconds);
        var third = (20 * way - 12 * t * v - 3 * t * t * a) / (2 * t * t * t);
        var fourth = (-30 * way + 16 * t * v + 3 * t * t * a) / (2 * t * t * t * t);
        var fifth = (12 * way - 6 * t * v - t * t * a) / (2 * t * t * t * t * t);

        _velocity = v + s * (a + s * (3 * third + s * (4 * fourth + s * 5 * fifth)));
        _acceleration = a + s * (6 * third + s * (12 * fourth + s * 20 * fifth));
        var moved = s * (v + s * (a / 2 + s * (third + s * (fourth + s * fifth))));

        // At rest for good, or the last hair's breadth would be moved over for ever.
        if (way.LengthSquared() < 1e-10f && _velocity.LengthSquared() < 1e-8f)
        {
            _velocity = _acceleration = Vector3.Zero;
            return way;
        }

        return moved;
    }
}
