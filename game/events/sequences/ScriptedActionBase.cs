/// <summary>
/// One action of a <see cref="ScriptedActionGroup"/>. It waits for its blocking actions, its start channel and its delay, in that
/// order, then runs <see cref="ActionRoutine"/> and holds its group for at least the minimum duration.
/// </summary>
internal abstract class ScriptedActionBase : Component
{
    /// <summary>Designer's notes; not used at run time.</summary>
    internal string _description = "";

    internal float _delay; // seconds
    internal float _minDuration; // seconds

    /// <summary>The action doesn't begin while any of these is playing. Only those of its own group can be.</summary>
    internal ScriptedActionBase[] _blockingActions = [];

    internal readonly BaseListeners _BaseListeners = new();

    bool _playActionEventTriggered;

    /// <summary>Raised when <see cref="IsRunningAction"/> changes.</summary>
    public VXCallback<bool> OnPlayingUpdated { get; } = new();

    /// <summary>True from the start of its group until the action is over, through all its waits.</summary>
    public bool IsPlaying { get; protected set; }

    /// <summary>True during the action's routine and the rest of its minimum duration.</summary>
    public bool IsRunningAction
    {
        get;
        protected set
        {
            if (field == value)
                return;

            field = value;
            OnPlayingUpdated.Run(value);
        }
    }

    /// <summary>Performs the action; the routine ends when the action is finished.</summary>
    public abstract IEnumerator ActionRoutine();

    /// <summary>One whole play. Only the group starts it.</summary>
    public IEnumerator PlayAction()
    {
        IsPlaying = true;
        // By the next frame the group has started all its actions, so their order doesn't matter for blocking.
        yield return null;

        while (AreBlockingActionsPlaying())
            yield return null;

        while (_BaseListeners.PlayAction is not null && !_playActionEventTriggered)
            yield return null;

        if (_delay > 0)
            yield return VXYielders.WaitForSeconds(_delay);

        var startTime = Time.Now;
        IsRunningAction = true;
        yield return StartRoutine(ActionRoutine());

        var remaining = _minDuration - (Time.Now - startTime);
        if (remaining > 0)
            yield return Wait.Seconds(remaining);

        IsRunningAction = false;
        IsPlaying = false;
    }

    public bool AreBlockingActionsPlaying() => Array.Exists(_blockingActions, static action => action.IsPlaying);

    /// <summary>Cuts the action's routine short. Its group ends the waits before it.</summary>
    public virtual void StopAction()
    {
        IsPlaying = false;
        StopRoutines();
    }

    protected override void OnEnable() => Hear(_BaseListeners.PlayAction, OnPlayActionEventTriggered);

    void OnPlayActionEventTriggered() => _playActionEventTriggered |= IsPlaying;

    internal sealed class BaseListeners
    {
        /// <summary>If set, the action waits for a raise. One that comes before its group has started is missed.</summary>
        public BasicEventData? PlayAction;
    }
}
