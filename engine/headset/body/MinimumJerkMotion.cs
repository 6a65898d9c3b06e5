namespace Engine;

/// <summary>
/// Minimum-jerk motion, which is how a human hand moves: it eases in and out, with a limited top speed. The curve is replanned every
/// tick from the current velocity and acceleration, so the target may move.
/// </summary>
internal struct MinimumJerkMotion(Vector3 velocity)
{
    /// <summary>The shortest duration of a move, in seconds.</summary>
    const float MIN_DURATION = 0.15f;

    /// <summary>The duration of an eased move divided by its duration at constant top speed.</summary>
    const float DURATION_FACTOR = 1.575f;

    Vector3 _velocity = velocity,
        _acceleration;
    float _secondsLeft;

    /// <summary>Returns this tick's displacement, given the remaining offset to the target.</summary>
    public Vector3 Advance(Vector3 offset, float maxSpeed, float seconds)
    {
        _secondsLeft = Math.Max(_secondsLeft - seconds, Math.Max(MIN_DURATION, DURATION_FACTOR * offset.Length() / maxSpeed));
        if (offset == Vector3.Zero && _velocity == Vector3.Zero)
            return Vector3.Zero;

        // Follow for one tick the quintic that comes to rest at the target when the time is up.
        var t = _secondsLeft;
        var (v, a, s) = (_velocity, _acceleration, seconds);
        var c3 = (20 * offset - 12 * t * v - 3 * t * t * a) / (2 * t * t * t);
        var c4 = (-30 * offset + 16 * t * v + 3 * t * t * a) / (2 * t * t * t * t);
        var c5 = (12 * offset - 6 * t * v - t * t * a) / (2 * t * t * t * t * t);

        _velocity = v + s * (a + s * (3 * c3 + s * (4 * c4 + s * 5 * c5)));
        _acceleration = a + s * (6 * c3 + s * (12 * c4 + s * 20 * c5));
        var step = s * (v + s * (a / 2 + s * (c3 + s * (c4 + s * c5))));

        // Snap to the target, which the curve would otherwise only approach.
        if (offset.LengthSquared() < 1e-10f && _velocity.LengthSquared() < 1e-8f)
        {
            _velocity = _acceleration = Vector3.Zero;
            return offset;
        }

        return step;
    }
}
