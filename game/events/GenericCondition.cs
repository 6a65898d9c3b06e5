/// <summary>Met when a channel or somebody's code says so.</summary>
internal sealed class GenericCondition : ConditionBase
{
    internal readonly Listeners _Listeners = new();

    /// <summary>
    /// The setter of IsMet applies _invert and _completable, so with _invert set, passing true
    /// leaves the condition unmet. It needs no subscription and so also works while the condition
    /// is disabled.
    /// </summary>
    public void SetConditionMet(bool value) => IsMet = value;

    protected override void OnEnable()
    {
        _Listeners.OnConditionMet?.Subscribe(Meet);
        _Listeners.OnConditionNotMet?.Subscribe(Miss);
        _Listeners.OnConditionStatusChanged?.Subscribe(SetConditionMet);
    }

    /// <summary>
    /// Passes the same methods as OnEnable, since a new lambda would match no subscription.
    /// </summary>
    protected override void OnDisable()
    {
        _Listeners.OnConditionMet?.Unsubscribe(Meet);
        _Listeners.OnConditionNotMet?.Unsubscribe(Miss);
        _Listeners.OnConditionStatusChanged?.Unsubscribe(SetConditionMet);
    }

    void Meet() => SetConditionMet(true);

    void Miss() => SetConditionMet(false);

    internal sealed class Listeners
    {
        public BasicEventData? OnConditionMet, OnConditionNotMet;
        public BoolEventData? OnConditionStatusChanged;
    }
}
