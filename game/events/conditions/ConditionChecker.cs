/// <summary>
/// Raises events when all its conditions become met, and when they stop being met. Edge-triggered: it evaluates only when a
/// condition updates, and when the checker or its object is activated or deactivated.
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
    bool _areAllMet;

    public VXCallback<bool> OnConditionsUpdated { get; } = new();

    /// <summary>Result of the last evaluation. False while the checker is inactive, unless it is complete.</summary>
    public bool AllConditionsMet => _areAllMet && (_complete || (_active && base.IsActive));

    public new bool IsActive => _active;

    public bool IsComplete => _complete;

    /// <summary>For scene builders: collects all conditions on this object and its children.</summary>
    public void GetReferencesToAllConditions() => _Conditions = [.. Object.GetAllInChildren<ConditionBase>()];

    /// <summary>Activates or deactivates the checker and its conditions. A completed checker can't be activated.</summary>
    public void SetActive(bool value)
    {
        if ((_complete && value) || value == _active)
            return;

        // Before the checker listens again: while they read their sources one by one, some still have an old answer.
        if (value)
            SetConditionsActive(true);

        _active = value;
        Evaluate();
        // A listener may have toggled the checker back during Evaluate, and its conditions with it.
        if (value || _active)
            return;

        SetConditionsActive(false);
        if (_resetConditionsOnDeactivate)
            Evaluate();
    }

    public void SetComplete(bool value)
    {
        _complete = value;
        if (value)
            SetActive(false);
    }

    /// <summary>
    /// Has the checker wait for its activation. It isn't evaluated: inverted conditions are met before their sources say anything.
    /// </summary>
    internal void StartInactive()
    {
        _startActive = _active = false;
        SetConditionsActive(false);
    }

    protected override void OnCreate()
    {
        if (_startActive)
            return;

        StartInactive();
        if (_Conditions.Length == 0)
            Evaluate();
    }

    protected override void OnEnable()
    {
        foreach (var condition in _Conditions)
            Hear(condition.OnConditionUpdated, EvaluateIfActive);

        Hear(_Listeners.OnActivate, Activate);
        Hear(_Listeners.OnDeactivate, Deactivate);
        Hear(_Listeners.OnActivationToggle, Toggle);
        Hear(_Listeners.OnResetChecker, ResetChecker);

        // Not at once: some conditions have yet to read their sources.
        if (!Scenes.IsStarting)
            CallLater(EvaluateIfActive, 0);
    }

    protected override void OnDisable()
    {
        CancelCalls(EvaluateIfActive);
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

    void SetConditionsActive(bool active)
    {
        foreach (var condition in _Conditions)
            condition.SetActive(active);

        if (!active && _resetConditionsOnDeactivate)
            ResetConditions();
    }

    void ResetConditions()
    {
        foreach (var condition in _Conditions)
            condition.ResetCondition();
    }

    void EvaluateIfActive()
    {
        if (_active && !(_completable && _complete))
            Evaluate();
    }

    void Evaluate()
    {
        var areAllMet = true;
        foreach (var condition in _Conditions)
            areAllMet &= condition.IsMet;

        if (areAllMet == _areAllMet)
            return;

        _areAllMet = areAllMet;
        // Before the notifications, one of which may reset the checker.
        _complete |= areAllMet && _completable;
        _Delegates.OnConditionsUpdated?.Invoke(areAllMet);
        OnConditionsUpdated.Run(areAllMet);
        if (!areAllMet)
        {
            _Delegates.OnConditionsNotMet?.Invoke();
            return;
        }

        _Delegates.OnConditionsMet?.Invoke();
        if (_complete)
            SetActive(false);
    }

    internal sealed class Listeners
    {
        public BasicEventData? OnActivate,
            OnDeactivate,
            OnResetChecker;
        public BoolEventData? OnActivationToggle;

        /// <summary>True on the toggle channel deactivates the checker, and false activates it.</summary>
        public bool invertToggle;
    }

    internal sealed class Delegates
    {
        public BasicEventData? OnConditionsMet,
            OnConditionsNotMet;
        public BoolEventData? OnConditionsUpdated;
    }
}
