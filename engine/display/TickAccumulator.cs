namespace Engine;

/// <summary>Fixed-timestep accumulator: converts real time into ticks, independently of the frame rate.</summary>
public sealed class TickAccumulator
{
    double _pendingTicks = 1;

    /// <summary>The fraction of a tick that has elapsed since the last one, 0 to 1.</summary>
    public float Interpolation => (float)_pendingTicks;

    /// <summary>Adds real time, of which no more counts than <see cref="Time.MaxPerFrame"/>.</summary>
    public void AddTime(double seconds) => _pendingTicks = Math.Min(MaxTicksPerFrame, _pendingTicks + seconds * Time.Rate);

    static double MaxTicksPerFrame => Math.Max(1, Math.Round(Time.MaxPerFrame * Time.Rate));

    /// <summary>Returns true if another tick is due, and deducts it.</summary>
    public bool TryConsumeTick()
    {
        if (_pendingTicks < 1)
            return false;

        _pendingTicks--;
        return true;
    }
}
