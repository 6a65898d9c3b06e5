namespace Engine;

/// <summary>Turns real time into ticks: as many as it asks for, however often the screen is drawn.</summary>
public sealed class TickAccumulator
{
    // A machine that can't keep up sees the game slow down, not jump.
    const int MAX_TICKS_PER_FRAME = 4;

    double _pendingTicks = 1;

    /// <summary>How much of the time from the last tick to the next has passed.</summary>
    public float Interpolation => (float)_pendingTicks;

    public void AddTime(double seconds) => _pendingTicks = Math.Min(MAX_TICKS_PER_FRAME, _pendingTicks + seconds * Time.Rate);

    /// <summary>Whether it is time for one more.</summary>
    public bool TryConsumeTick()
    {
        if (_pendingTicks < 1)
            return false;

        _pendingTicks--;
        return true;
    }
}
