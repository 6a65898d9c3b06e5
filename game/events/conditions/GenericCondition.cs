/// <summary>A condition that is set by event channels or directly from code.</summary>
internal sealed class GenericCondition : ConditionBase
{
    internal readonly Listeners _Listeners = new();

    public void SetConditionMet(bool value) => IsMet = value;

    protected override void OnEnable()
    {
        _Listeners.OnConditionMet?.Subscribe(SetMet);
        _Listeners.OnConditionNotMet?.Subscribe(SetNotMet);
        _Listeners.OnConditionStatusChanged?.Subscribe(SetConditionMet);
    }

    protected override void OnDisable()
    {
        _Listeners.OnConditionMet?.Unsubscribe(SetMet);
        _Listeners.OnConditionNotMet?.Unsubscribe(SetNotMet);
        _Listeners.OnConditionStatusChanged?.Unsubscribe(SetConditionMet);
    }

    void SetMet() => SetConditionMet(true);

    void SetNotMet() => SetConditionMet(false);

    internal sealed class Listeners
    {
        public BasicEventData? OnConditionMet, OnConditionNotMet;
        public BoolEventData? OnConditionStatusChanged;
    }
}
