namespace Engine;

/// <summary>
/// Carries something over a way as a hand moves: gently off, quickest midway, gently in, and never above its pace.
/// The goal may wander meanwhile: each tick takes the smoothest course from where it is and how it moves.
/// </summary>
internal struct MinimumJerkMotion(Vector3 velocity)
{
    /// <summary>Seconds that even the smallest change of course takes.</summary>
    const float MIN_DURATION = 0.15f;

    /// <summary>Seconds at top speed that the way would take, to the seconds that it takes with starting and stopping.</summary>
    const float DURATION_FACTOR = 1.575f;

    Vector3 _velocity = velocity, _acceleration;
    float _secondsLeft;

    /// <summary>What to move in this tick, with this much way left to go.</summary>
    public Vector3 Advance(Vector3 offset, float maxSpeed, float seconds)
    {
        _secondsLeft = Math.Max(_secondsLeft - seconds, Math.Max(MIN_DURATION, DURATION_FACTOR * offset.Length() / maxSpeed));
        if (offset == Vector3.Zero && _velocity == Vector3.Zero)
            return Vector3.Zero;

        // The curve of fifth degree that ends on the goal at rest when the time is up, followed for one tick.
        var t = _secondsLeft;
        var (v, a, s) = (_velocity, _acceleration, seconds);
        var c3 = (20 * offset - 12 * t * v - 3 * t * t * a) / (2 * t * t * t);
        var c4 = (-30 * offset + 16 * t * v + 3 * t * t * a) / (2 * t * t * t * t);
        var c5 = (12 * offset - 6 * t * v - t * t * a) / (2 * t * t * t * t * t);

        _velocity = v + s * (a + s * (3 * c3 + s * (4 * c4 + s * 5 * c5)));
        _acceleration = a + s * (6 * c3 + s * (12 * c4 + s * 20 * c5));
        var step = s * (v + s * (a / 2 + s * (c3 + s * (c4 + s * c5))));

        // At rest for good, or the last hair's breadth would be moved over for ever.
        if (offset.LengthSquared() < 1e-10f && _velocity.LengthSquared() < 1e-8f)
        {
            _velocity = _acceleration = Vector3.Zero;
            return offset;
        }

        return step;
    }
}
