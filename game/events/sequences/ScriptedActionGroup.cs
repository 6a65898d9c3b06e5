/// <summary>
/// One step of a <see cref="ScriptedSequence"/>: starts all actions on its object and below together, and ends with the last of them.
/// </summary>
internal sealed class ScriptedActionGroup : Component
{
    internal float _delay; // seconds

    /// <summary>A move-to-next request may stop the group.</summary>
    internal bool _interruptable;

    /// <summary>The sequence skips the group while this is met.</summary>
    internal ConditionChecker? _Unless;

    readonly List<ScriptedActionBase> _actions = [];
    readonly List<ScriptedActionBase> _playingActions = [];
    Routine? _play;
    bool _hasBegun;

    public bool IsInterruptable => _interruptable;

    public bool IsSkipped => !Object.ActiveInHierarchy || _Unless is { AllConditionsMet: true };

    public bool IsComplete { get; private set; }

    /// <summary>
    /// Waits for the group's end. Played again after a sequence was cut off, it goes on with the actions that were not over.
    /// </summary>
    public IEnumerator PlayGroup()
    {
        if (!_hasBegun)
        {
            if (_delay > 0)
                yield return VXYielders.WaitForSeconds(_delay);

            _hasBegun = true;
            _playingActions.AddRange(_actions);
            StartOnce(ref _play, PlayActions());
        }

        while (_playingActions.Count > 0)
            yield return null;

        IsComplete = true;
    }

    /// <summary>
    /// Takes the locks with which the group begins. Its actions come a tick later, and by then the player could have left, or quit with
    /// a saved game in which the sequence's cause has happened and the sequence has not.
    /// </summary>
    public void LockAhead()
    {
        if (_delay > 0)
            return;

        foreach (var action in _actions)
            (action as LockScriptedAction)?.LockAhead();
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

    protected override void OnEnable()
    {
        if (_playingActions.Count > 0)
            StartOnce(ref _play, PlayActions());
    }

    IEnumerator PlayActions()
    {
        foreach (var action in _actions)
        {
            if (_playingActions.Contains(action))
                StartRoutine(PlayAction(action));
        }

        while (_playingActions.Count > 0)
            yield return null;
    }

    IEnumerator PlayAction(ScriptedActionBase action)
    {
        yield return action.PlayAction();
        _playingActions.Remove(action);
    }
}
