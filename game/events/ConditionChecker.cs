using Vorlix;

/// <summary>
/// Tells when everything that a puzzle asks for is so, and when it no longer is. It speaks only of changes, and it looks only when
/// one of its conditions has something to say or when it is switched.
/// </summary>
internal sealed class ConditionChecker : Component
{
    /// <summary>What it is for, from one author to the next.</summary>
    internal string _description = "";

    internal bool _startActive = true;

    /// <summary>It fires once and is then done until somebody resets it.</summary>
    internal bool _completable;

    internal bool _resetConditionsOnDeactivate;

    /// <summary>All of them have to be met.</summary>
    internal ConditionBase[] _Conditions = [];

    internal readonly Listeners _Listeners = new();
    internal readonly Delegates _Delegates = new();

    bool _complete;
    bool _active = true;

    public VXCallback<bool> OnConditionsUpdated { get; } = new();

    /// <summary>As it was found the last time.</summary>
    public bool AllConditionsMet { get; private set; }

    public new bool IsActive => _active;

    public bool IsComplete => _complete;

    /// <summary>For scene builders: all conditions on the object and below it.</summary>
    public void GetReferencesToAllConditions() => _Conditions = [.. Object.GetAllInChildren<ConditionBase>()];

    /// <summary>Switches its conditions with it. One that has fired for good can't be switched on.</summary>
    public void SetActive(bool value)
    {
        if ((_complete && value) || value == _active)
            return;

        _active = value;
        Evaluate();
        // Who heard the result may have switched it back, and its conditions with it.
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

        /// <summary>The toggle switches it off instead of on.</summary>
        public bool invertToggle;
    }

    internal sealed class Delegates
    {
        public BasicEventData? OnConditionsMet, OnConditionsNotMet;
        public BoolEventData? OnConditionsUpdated;
    }
}
