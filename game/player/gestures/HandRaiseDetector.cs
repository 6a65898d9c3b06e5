/// <summary>Once started, waits for the player to hold a hand above the head.</summary>
internal sealed class HandRaiseDetector : Component
{
    internal float _distanceAboveHead; // metres
    internal float _holdDuration; // seconds
    internal readonly Delegates _Delegates = new();
    internal readonly Listeners _Listeners = new();

    /// <summary>
    /// Set while the routine runs, and the reason why a second start doesn't begin the hold anew.
    /// </summary>
    bool _detectionActive;
    Routine? _detectionRoutine;

    protected override void OnEnable()
    {
        Hear(_Listeners.OnDetectionStart, OnDetectionStart);
        Hear(_Listeners.OnDetectionCancel, OnDetectionCancel);
    }

    protected override void OnDisable()
    {
        // Deactivation ends the routine; a flag left set would refuse every later start.
        if (!Object.ActiveInHierarchy)
            OnDetectionCancel();
    }

    /// <summary>
    /// Changes only the flag and neither starts nor stops the routine. Set to true with nothing
    /// running, it makes OnDetectionStart do nothing until it is cleared.
    /// </summary>
    public void SetDetectionActive(bool active) => _detectionActive = active;

    void OnDetectionStart()
    {
        if (!_detectionActive)
            Restart(ref _detectionRoutine, DetectionRoutine());
    }

    void OnDetectionCancel()
    {
        StopRoutine(_detectionRoutine);
        _detectionActive = false;
    }

    IEnumerator DetectionRoutine()
    {
        _detectionActive = true;
        float? raisedAt = null;
        while (true)
        {
            var isRaised = IsRaised(VXInput.Controller.LHandController) || IsRaised(VXInput.Controller.RHandController);
            // Keeps the moment of the first raised frame and forgets it as soon as both hands are
            // down. With a hold of 1 s, a hand raised at 5.0 is detected at 6.0; if it drops at
            // 5.6 and rises at 5.8, that becomes 6.8. Changing hands without a gap keeps the time.
            raisedAt = isRaised ? raisedAt ?? Time.Now : null;
            // While raisedAt is null the comparison is false, so lowered hands can't end the wait,
            // even with a hold of 0.
            if (Time.Now - raisedAt >= _holdDuration)
                break;

            yield return VXYielders.EndOfFrame;
        }

        // Reported once for each start; another detection needs a new OnDetectionStart.
        _Delegates.OnHandRaiseDetected?.Invoke();
        _detectionActive = false;
    }

    /// <summary>
    /// A hand that isn't there gives null, which compares as false and so counts as not raised.
    /// </summary>
    bool IsRaised(VXInput.Controller controller) =>
        HandWatcher.FindHand(controller)?.Transform.Position.Y > VXCameraRig.instance.GetCenter().Position.Y + _distanceAboveHead;

    internal sealed class Delegates
    {
        public BasicEventData? OnHandRaiseDetected;
    }

    internal sealed class Listeners
    {
        public BasicEventData? OnDetectionStart,
            OnDetectionCancel;
    }
}
