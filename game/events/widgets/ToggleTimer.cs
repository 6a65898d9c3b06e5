/// <summary>
/// Raises a channel and switches objects some time after it is started. Every start runs out; a cancel stops only the newest.
/// </summary>
internal sealed class ToggleTimer : Component
{
    internal float _waitTime = 3; // seconds
    internal readonly Listeners _listeners = new();

    /// <summary>The timer destroys itself once it has run out or been cancelled.</summary>
    internal bool _onlyRunOnce;

    internal bool _startOnEnable;
    internal IReadOnlyList<SceneObject> _objectsToActivate = [],
        _objectsToDeactivate = [];

    [Raises]
    internal BasicEventData? _timerCompleteDelegate;

    Routine? _timerRoutine;

    protected override void OnEnable()
    {
        Hear(_listeners.timerCancelEvent, CancelTimer);
        Hear(_listeners.timerStartEvent, StartTimer);
        if (_startOnEnable)
            StartTimer();
    }

    protected override void OnDisable()
    {
        CancelTimer();
    }

    void StartTimer() => _timerRoutine = StartRoutine(TimerRoutine());

    void CancelTimer()
    {
        if (_timerRoutine is null)
            return;

        _timerRoutine.Stop();
        if (_onlyRunOnce)
            Destroy();
    }

    IEnumerator TimerRoutine()
    {
        yield return VXYielders.WaitForSeconds(_waitTime);
        Log.Info($"Running timer {Object.Name}");
        _timerCompleteDelegate?.Invoke();
        foreach (var obj in _objectsToActivate)
            obj.Live()?.ActiveSelf = true;

        foreach (var obj in _objectsToDeactivate)
            obj.Live()?.ActiveSelf = false;

        if (_onlyRunOnce)
            Destroy();
    }

    internal sealed class Listeners
    {
        public BasicEventData? timerStartEvent,
            timerCancelEvent;
    }
}
