/// <summary>Something to be dealt with at the counter. A channel starts it, and it completes once.</summary>
internal abstract class FirstShiftChallengeBase : Component
{
    const float LOCK_DELAY = 0.5f; // seconds after the start

    /// <summary>The player can't use these until the challenge starts.</summary>
    internal IReadOnlyList<VXInteractiveObjectBase> _InteractiveObjectsToEnableAtStart = [];

    internal readonly Delegates _Delegates = new();
    internal readonly Listeners _Listeners = new();

    List<VXInteractiveObjectBase> _allInteractiveObjects = [];

    public VXCallback OnChallengeComplete { get; } = new();

    public bool IsChallengeActive { get; private set; }

    public bool IsChallengeComplete { get; private set; }

    public void StartChallenge() => SetChallengeActive(true);

    public void SetChallengeActive(bool active)
    {
        if (active == IsChallengeActive || IsChallengeComplete)
            return;

        IsChallengeActive = active;
        if (active)
            TogglePresetInteractiveObjectsSelectable(true);

        ChallengeActiveStatusUpdated(active);
    }

    /// <param name="complete">False only clears the flag.</param>
    public void SetChallengeComplete(bool complete)
    {
        if (complete == IsChallengeComplete)
            return;

        // Set before the listeners run, or one of them could complete or start the challenge again.
        IsChallengeComplete = complete;
        if (!complete)
            return;

        if (IsChallengeActive)
        {
            IsChallengeActive = false;
            ChallengeActiveStatusUpdated(false);
        }

        OnChallengeComplete.Run();
        _Delegates.OnChallengeComplete?.Invoke();
    }

    public void TogglePresetInteractiveObjectsSelectable(bool selectable)
    {
        foreach (var obj in _InteractiveObjectsToEnableAtStart)
            obj.SetCanBeSelected(selectable);
    }

    public void ToggleAllInteractiveObjectsSelectable(bool selectable)
    {
        foreach (var obj in _allInteractiveObjects)
            obj.SetCanBeSelected(selectable);
    }

    protected override void OnCreate() => _allInteractiveObjects = Object.GetAllInChildren<VXInteractiveObjectBase>();

    protected override void OnEnable() => Hear(_Listeners.OnChallengeStart, StartChallenge);

    protected override void OnStart() => StartRoutine(LockPresetObjects());

    protected abstract void ChallengeActiveStatusUpdated(bool active);

    IEnumerator LockPresetObjects()
    {
        yield return VXYielders.WaitForSeconds(LOCK_DELAY);
        // Locking a challenge that has been started meanwhile would leave it unsolvable.
        if (!IsChallengeActive)
            TogglePresetInteractiveObjectsSelectable(false);
    }

    internal sealed class Delegates
    {
        public BasicEventData? OnChallengeComplete;
    }

    internal sealed class Listeners
    {
        public BasicEventData? OnChallengeStart;
    }
}
