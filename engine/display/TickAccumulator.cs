namespace Engine;

/// <summary>Fixed-timestep accumulator: converts real time into ticks, independently of the frame rate.</summary>
public sealed class TickAccumulator
{
    double _pendingTicks = 1;

    /// <summary>The fraction of a tick that has elapsed since the last one, 0 to 1.</summary>
    public float Interpolation => (float)_pendingTicks;

    /// <summary>Adds real time. Of the ticks that are due then, those beyond <see cref="Time.MaxPerFrame"/> are dropped.</summary>
    public void AddTime(double seconds)
    {
        _pendingTicks += seconds * Time.Rate;
        // Whole ticks only: the fraction belongs to a tick of the next frame.
        _pendingTicks -= Math.Max(0, Math.Floor(_pendingTicks) - MaxTicksPerFrame);
    }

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
