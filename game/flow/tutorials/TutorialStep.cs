/// <summary>
/// One step of a <see cref="Tutorial"/>. While it is active it shows the hints on its object, each after its delay in real time.
/// </summary>
internal sealed class TutorialStep : Component
{
    /// <summary>While it is met the hints are gone. Those that had not shown yet can still come when it stops being met.</summary>
    internal ConditionChecker? _SatisfiedCondition;

    /// <summary>Completes the step for good, also before it has started.</summary>
    internal ConditionChecker? _DeactivateCondition;

    readonly List<TutorialAttributeBase> _TutorialAttributes = [];
    int _stepIndex;
    float _startTime;
    Routine? _hints;

    /// <summary>Runs with the step's index.</summary>
    public VXCallback<int> OnStepSatisfied { get; } = new();

    /// <inheritdoc cref="OnStepSatisfied"/>
    public VXCallback<int> OnStepComplete { get; } = new();

    public new bool IsActive { get; private set; }

    public bool IsSatisfied { get; private set; }

    public bool IsComplete { get; private set; }

    public void Init(int stepIndex) => _stepIndex = stepIndex;

    public void StartStep()
    {
        if (IsActive || IsComplete)
            return;

        (IsActive, _startTime) = (true, Time.UnscaledNow);
        StartOnce(ref _hints, ShowHints());
    }

    public void SetSatisfied(bool satisfied)
    {
        if (satisfied == IsSatisfied)
            return;

        IsSatisfied = satisfied;
        if (satisfied)
            Finish(OnStepSatisfied);
        else
            StartOnce(ref _hints, ShowHints());
    }

    public void SetComplete(bool complete)
    {
        if (complete == IsComplete)
            return;

        IsComplete = complete;
        if (complete)
            Finish(OnStepComplete);
    }

    protected override void OnCreate() => Object.GetAll(_TutorialAttributes);

    protected override void OnEnable()
    {
        Hear(_SatisfiedCondition?.OnConditionsUpdated, SetSatisfied);
        Hear(_DeactivateCondition?.OnConditionsUpdated, OnDeactivateConditionUpdated);
    }

    void OnDeactivateConditionUpdated(bool isMet)
    {
        if (!isMet)
            return;

        IsActive = false;
        SetComplete(true);
    }

    /// <summary>The hints go before the next step is told, which may show one on the same object.</summary>
    void Finish(VXCallback<int> report)
    {
        StopRoutines();
        foreach (var attribute in _TutorialAttributes)
            attribute.Deactivate();

        report.Run(_stepIndex);
    }

    IEnumerator ShowHints()
    {
        while (IsActive)
        {
            foreach (var attribute in _TutorialAttributes)
                attribute.CheckForActivation(Time.UnscaledNow - _startTime);

            yield return null;
        }
    }
}
