using Vorlix;

/// <summary>
/// Raises events when all its conditions become met, and when they stop being met. Edge-triggered: it evaluates only when a
/// condition updates or when the checker is activated or deactivated.
/// </summary>
internal sealed class ConditionChecker : Component
{
    /// <summary>Designer's notes; not used at run time.</summary>
    internal string _description = "";

    internal bool _startActive = true;

    /// <summary>One-shot: the checker fires once, then stays complete until it is reset.</summary>
    internal bool _completable;

    internal bool _resetConditionsOnDeactivate;

    /// <summary>Combined with AND.</summary>
    internal ConditionBase[] _Conditions = [];

    internal readonly Listeners _Listeners = new();
    internal readonly Delegates _Delegates = new();

    bool _complete;
    bool _active = true;

    public VXCallback<bool> OnConditionsUpdated { get; } = new();

    /// <summary>Result of the last evaluation.</summary>
    public bool AllConditionsMet { get; private set; }

    public new bool IsActive => _active;

    public bool IsComplete => _complete;

    /// <summary>For scene builders: collects all conditions on this object and its children.</summary>
    public void GetReferencesToAllConditions() => _Conditions = [.. Object.GetAllInChildren<ConditionBase>()];

    /// <summary>Activates or deactivates the checker and its conditions. A completed checker can't be activated.</summary>
    public void SetActive(bool value)
    {
        if ((_complete && value) || value == _active)
            return;

        _active = value;
        Evaluate();
        // A listener may have toggled the checker back during Evaluate, and its conditions with it.
        if (_active != value)
            return;

        foreach (var condition in _Conditions)
            condition.SetActive(value);

        if (_active || !_resetConditionsOnDeactivate)
            return;

        ResetConditions();
        Evaluate();
    }

    public void SetComplete(bool value)
    {
        _complete = value;
        if (value)
            SetActive(false);
    }

    protected override void OnCreate() => SetActive(_startActive);

    protected override void OnEnable()
    {
        foreach (var condition in _Conditions)
            condition.OnConditionUpdated.AddCallback(OnConditionUpdated);

        _Listeners.OnActivate?.Subscribe(Activate);
        _Listeners.OnDeactivate?.Subscribe(Deactivate);
        _Listeners.OnActivationToggle?.Subscribe(Toggle);
        _Listeners.OnResetChecker?.Subscribe(ResetChecker);
    }

    protected override void OnDisable()
    {
        foreach (var condition in _Conditions)
            condition.OnConditionUpdated.RemoveCallback(OnConditionUpdated);

        _Listeners.OnActivate?.Unsubscribe(Activate);
        _Listeners.OnDeactivate?.Unsubscribe(Deactivate);
        _Listeners.OnActivationToggle?.Unsubscribe(Toggle);
        _Listeners.OnResetChecker?.Unsubscribe(ResetChecker);
    }

    void Activate() => SetActive(true);

    void Deactivate() => SetActive(false);

    void Toggle(bool isOn) => SetActive(isOn ^ _Listeners.invertToggle);

    void ResetChecker()
    {
        _complete = false;
        ResetConditions();
        SetActive(true);
    }

    void ResetConditions()
    {
        foreach (var condition in _Conditions)
            condition.ResetCondition();
    }

    void OnConditionUpdated()
    {
        if (_active && !(_completable && _complete))
            Evaluate();
    }

    void Evaluate()
    {
        var areAllMet = true;
        foreach (var condition in _Conditions)
            areAllMet &= condition.IsMet;

        if (areAllMet == AllConditionsMet)
            return;

        AllConditionsMet = areAllMet;
        _Delegates.OnConditionsUpdated?.Invoke(areAllMet);
        OnConditionsUpdated.Run(areAllMet);
        if (!areAllMet)
        {
            _Delegates.OnConditionsNotMet?.Invoke();
            return;
        }

        _Delegates.OnConditionsMet?.Invoke();
        if (_completable)
            SetComplete(true);
    }

    internal sealed class Listeners
    {
        public BasicEventData? OnActivate, OnDeactivate, OnResetChecker;
        public BoolEventData? OnActivationToggle;

        /// <summary>True on the toggle channel deactivates the checker, and false activates it.</summary>
        public bool invertToggle;
    }

    internal sealed class Delegates
    {
        public BasicEventData? OnConditionsMet, OnConditionsNotMet;
        public BoolEventData? OnConditionsUpdated;
    }
}
