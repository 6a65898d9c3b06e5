/*
 * Collects the times at which the player gets locked in place or the step gets done, and the texts
 * of bubbles. OnTick compares with the state it saw last, so that only a change from false to true
 * adds a moment.
 */
using Vorlix.Locomotion;

/// <summary>Notes when things begin in a step, and what is said.</summary>
internal sealed class RehearsalObserver(Step step)
{
    const int INTERVAL = 6; // ticks

    readonly List<float> _moments = [];
    readonly HashSet<string> _lines = [];

    /// <summary>
    /// A lock that is already on adds no moment, but a step that is already done does at the first
    /// check.
    /// </summary>
    bool _wasLocked = VXTeleportManager.GetLocked(),
        _wasDone;

    public IReadOnlyList<float> Moments => _moments;

    public IReadOnlyCollection<string> Lines => _lines;

    public void OnTick()
    {
        var isLocked = VXTeleportManager.GetLocked();
        if (isLocked && !_wasLocked)
            _moments.Add(Time.UnscaledNow);

        _wasLocked = isLocked;
        if (Time.Tick % INTERVAL != 0)
            return;

        // A bubble can still be there at the next check; the set keeps its text once.
        _lines.UnionWith(Visit.Bubbles.Where(static bubble => !bubble.IsTyping()).Select(static bubble => bubble.Text));
        var isDone = step.IsDone is { } check && IsTrue(check);
        if (isDone && !_wasDone)
            _moments.Add(Time.UnscaledNow);

        _wasDone = isDone;
    }

    static bool IsTrue(Func<bool> check)
    {
        try
        {
            return check();
        }
        catch (InvalidOperationException)
        {
            // What it asks for is in another level.
            return false;
        }
    }
}
