/// <summary>A condition that is set by event channels or directly from code.</summary>
internal sealed class GenericCondition : ConditionBase
{
    internal readonly Listeners _Listeners = new();

    /// <summary>
    /// The value is raw: with _invert set, true leaves the condition unmet. Once a latched
    /// condition is met, calls change nothing until it is reset.
    /// </summary>
    public void SetConditionMet(bool value) => IsMet = value;

    /// <summary>
    /// The base call is left out without loss: ReadSource returns null here, as channels hold no
    /// present value to take up.
    /// </summary>
    protected override void OnEnable()
    {
        Hear(_Listeners.OnConditionMet, SetMet);
        Hear(_Listeners.OnConditionNotMet, SetNotMet);
        Hear(_Listeners.OnConditionStatusChanged, SetConditionMet);
    }

    void SetMet() => SetConditionMet(true);

    void SetNotMet() => SetConditionMet(false);

    internal sealed class Listeners
    {
        public BasicEventData? OnConditionMet,
            OnConditionNotMet;
        public BoolEventData? OnConditionStatusChanged;
    }
}
