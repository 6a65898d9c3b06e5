/*
 * Keeps the latest velocities in a ring buffer and averages them with equal weight, until Clear
 * starts a new history.
 */
namespace Vorlix.InteractionSystem;

/// <summary>How something has moved in the last few physics steps.</summary>
internal sealed class VelocityHistory
{
    const int VELOCITY_HISTORY_STEPS = 5;

    readonly (Vector3 Velocity, Vector3 Angular)[] _steps = new (Vector3, Vector3)[VELOCITY_HISTORY_STEPS];
    int _count;

    public bool IsEmpty => _count == 0;

    /// <summary>
    /// Needs at least one step, so check IsEmpty first.
    /// </summary>
    public (Vector3 Velocity, Vector3 Angular) Mean
    {
        get
        {
            var (velocity, angular) = (Vector3.Zero, Vector3.Zero);
            var known = Math.Min(_count, _steps.Length);
            foreach (var step in _steps.AsSpan(0, known))
                (velocity, angular) = (velocity + step.Velocity, angular + step.Angular);

            return (velocity / known, angular / known);
        }
    }

    /// <summary>
    /// Once full, overwrites the oldest entry: the seventh addition goes to slot 6 % 5 = 1.
    /// </summary>
    public void Add(Vector3 velocity, Vector3 angularVelocity) => _steps[_count++ % _steps.Length] = (velocity, angularVelocity);

    /// <summary>
    /// Old entries stay in the array, but Mean reads only slots refilled since.
    /// </summary>
    public void Clear() => _count = 0;
}
