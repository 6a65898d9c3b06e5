using Vorlix;

/// <summary>One step of a <see cref="ScriptedSequence"/>: starts all actions on its object and below together, and ends with the last of them.</summary>
internal sealed class ScriptedActionGroup : Component
{
    internal float _delay;          // seconds

    /// <summary>A move-to-next request may stop the group.</summary>
    internal bool _interruptable;

    /// <summary>The sequence skips the group while this is met.</summary>
    internal ConditionChecker? _Unless;

    readonly List<ScriptedActionBase> _actions = [];
    readonly List<ScriptedActionBase> _playingActions = [];

    public bool IsInterruptable => _interruptable;

    public bool IsSkipped => !Object.ActiveInHierarchy || _Unless is { AllConditionsMet: true };

    public bool IsComplete { get; private set; }

    public IEnumerator PlayGroup()
    {
        if (_delay > 0)
            yield return VXYielders.WaitForSeconds(_delay);

        foreach (var action in _actions)
            StartRoutine(PlayAction(action));

        while (_playingActions.Count > 0)
            yield return null;

        IsComplete = true;
    }

    public void StopGroup()
    {
        // Those that still wait for their delay or their blockers wait in the group's own routines.
        StopRoutines();
        foreach (var action in _playingActions)
            action.StopAction();

        _playingActions.Clear();
        IsComplete = true;
    }

    protected override void OnCreate() => Object.CollectInChildren(_actions);

    IEnumerator PlayAction(ScriptedActionBase action)
    {
        _playingActions.Add(action);
        yield return action.PlayAction();
        _playingActions.Remove(action);
    }
}
