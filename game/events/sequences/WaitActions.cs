/// <summary>Lasts until a checker has the required result.</summary>
internal sealed class WaitForConditionScriptedAction : ScriptedActionBase
{
    internal required ConditionChecker _ConditionChecker;
    internal bool _requiredValueToContinue = true;

    public override IEnumerator ActionRoutine()
    {
        while (_ConditionChecker.AllConditionsMet != _requiredValueToContinue)
            yield return null;
    }
}

/// <summary>Lasts for a time.</summary>
internal sealed class WaitForDurationScriptedAction : ScriptedActionBase
{
    internal float _duration = 1; // seconds

    public override IEnumerator ActionRoutine()
    {
        yield return VXYielders.WaitForSeconds(_duration);
    }
}

/// <summary>Lasts until one of its channels is raised. A raise counts from the start of the action's group, not before.</summary>
internal sealed class WaitForEventScriptedAction : ScriptedActionBase
{
    internal readonly Listeners _Listeners = new();

    bool _continue;

    public override IEnumerator ActionRoutine()
    {
        while (!_continue)
            yield return null;
    }

    protected override void OnEnable()
    {
        base.OnEnable();
        foreach (var channel in _Listeners.OnBasicContinue)
            Hear(channel, OnBasicContinue);

        foreach (var channel in _Listeners.OnBoolContinue)
            Hear(channel, OnBoolContinue);
    }

    void OnBasicContinue() => _continue |= IsPlaying;

    void OnBoolContinue(bool value)
    {
        if (IsPlaying)
            _continue = value == _Listeners.requiredBoolValueToContinue;
    }

    internal sealed class Listeners
    {
        public BasicEventData[] OnBasicContinue = [];
        public BoolEventData[] OnBoolContinue = [];
        public bool requiredBoolValueToContinue = true;
    }
}
