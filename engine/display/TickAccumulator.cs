namespace Engine;

/// <summary>Fixed-timestep accumulator: converts real time into ticks, independently of the frame rate.</summary>
public sealed class TickAccumulator
{
    // Time beyond this is dropped, so on a slow machine the game slows down instead of jumping.
    const int MAX_TICKS_PER_FRAME = 4;

    double _pendingTicks = 1;

    /// <summary>The fraction of a tick that has elapsed since the last one, 0 to 1.</summary>
    public float Interpolation => (float)_pendingTicks;

    public void AddTime(double seconds) => _pendingTicks = Math.Min(MAX_TICKS_PER_FRAME, _pendingTicks + seconds * Time.Rate);

    /// <summary>Returns true if another tick is due, and deducts it.</summary>
    public bool TryConsumeTick()
    {
        if (_pendingTicks < 1)
            return false;

        _pendingTicks--;
        return true;
    }
}
