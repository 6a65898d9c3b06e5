namespace Engine;

/// <summary>Turns real time into ticks: as many as it asks for, however often the screen is drawn.</summary>
public sealed class Pace
{
    // A machine that can't keep up sees the game slow down, not jump.
    const int MOST_TICKS = 4;

    double _due = 1;

    /// <summary>How much of the time from the last tick to the next has passed.</summary>
    public float Share => (float)_due;

    public void Pass(double seconds) => _due = Math.Min(MOST_TICKS, _due + seconds * Time.Rate);

    /// <summary>Whether it is time for one more.</summary>
    public bool TakeTick()
    {
        if (_due < 1)
            return false;

        _due--;
        return true;
    }
}
