/// <summary>Leads through its steps in order. The next one starts when the current one is satisfied or complete.</summary>
internal sealed class Tutorial : Component
{
    internal required TutorialStep[] _TutorialSteps;

    int _currentStepIndex;
    bool _running;

    public bool IsComplete { get; private set; }

    public void StartTutorial()
    {
        if (_running)
            return;

        _running = true;
        ActivateStep(0);
    }

    public void ActivateStep(int stepIndex)
    {
        Log.Info($"Attempting to activate step {stepIndex}");
        _TutorialSteps[stepIndex].StartStep();
    }

    /// <summary>An index past the last step completes the tutorial.</summary>
    public void SetCurrentStep(int stepIndex)
    {
        if (stepIndex == _currentStepIndex)
            return;

        if (stepIndex >= _TutorialSteps.Length)
        {
            CompleteTutorial();
            return;
        }

        _currentStepIndex = Math.Max(stepIndex, 0);
        ActivateStep(_currentStepIndex);
    }

    /// <summary>Skips the steps that were completed early, but not those that are only satisfied.</summary>
    public void IncrementStep()
    {
        var next = Array.FindIndex(_TutorialSteps, _currentStepIndex + 1, static step => !step.IsComplete);
        SetCurrentStep(next < 0 ? _TutorialSteps.Length : next);
    }

    public void CompleteTutorial() => IsComplete = true;

    protected override void OnCreate()
    {
        for (var i = 0; i < _TutorialSteps.Length; i++)
            _TutorialSteps[i].Init(i);
    }

    protected override void OnEnable()
    {
        if (IsComplete)
            return;

        foreach (var step in _TutorialSteps)
        {
            Hear(step.OnStepSatisfied, OnStepDone);
            Hear(step.OnStepComplete, OnStepDone);
        }
    }

    void OnStepDone(int stepIndex)
    {
        if (stepIndex == _currentStepIndex)
            IncrementStep();
    }
}
