/// <summary>Notes when something begins that keeps the player in place, and when the step is done.</summary>
internal sealed class MomentObserver(Step step)
{
    const int INTERVAL = 6; // ticks, since the check may look through the whole scene

    readonly List<float> _moments = [];

    bool _wasLocked = VXTeleportManager.GetLocked(),
        _wasDone;

    public IReadOnlyList<float> Moments => _moments;

    public void OnTick()
    {
        var isLocked = VXTeleportManager.GetLocked();
        if (isLocked && !_wasLocked)
            _moments.Add(Time.UnscaledNow);

        _wasLocked = isLocked;
        if (Time.Tick % INTERVAL != 0)
            return;

        var isDone = step.HasResult;
        if (isDone && !_wasDone)
            _moments.Add(Time.UnscaledNow);

        _wasDone = isDone;
    }
}
