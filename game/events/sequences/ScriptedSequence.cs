/// <summary>
/// Plays the <see cref="ScriptedActionGroup"/>s on its children one after another, once. A save keeps only whether it has completed:
/// a sequence that was cut off by a quit plays again from its first group. Write one with <see cref="Script.Sequence"/>.
/// </summary>
internal sealed class ScriptedSequence : StateMachine
{
    const float RETRY_INTERVAL = 0.25f; // seconds

    internal bool _playOnSceneStart;
    internal readonly Listeners _Listeners = new();

    readonly List<ScriptedActionGroup> _sequence = [];
    int _index;
    bool _terminateNestedRoutine;
    bool _triggered;
    Routine? _play;

    public enum State
    {
        NotStarted = 0,
        Complete = 1,
    }

    public bool IsComplete => CurrentStateIndex == (int)State.Complete;

    public bool IsPlaying => _triggered && !IsComplete;

    /// <summary>Starts the sequence. While it is playing, this is a move-to-next request instead.</summary>
    /// <param name="delay">Seconds before the first group.</param>
    public void Play(float delay = 0)
    {
        if (IsComplete)
            return;

        if (_triggered)
        {
            PlayNextActionGroup();
            return;
        }

        _triggered = true;
        if (delay <= 0 && IsActive)
            _sequence.Find(static group => !group.IsSkipped)?.LockAhead();

        StartOnce(ref _play, PlayRoutine(delay));
    }

    public void OnPlaySequence() => Play();

    /// <summary>
    /// Cuts the current group short. If that isn't interruptable, the request is kept for the next group that is, if any.
    /// </summary>
    public void PlayNextActionGroup()
    {
        if (_index >= _sequence.Count)
            return;

        if (!_sequence[_index].IsInterruptable)
        {
            if (_sequence.FindIndex(_index, static group => group.IsInterruptable) >= 0)
                CallLater(PlayNextActionGroup, RETRY_INTERVAL);

            return;
        }

        _sequence[_index].StopGroup();
        _terminateNestedRoutine = true;
    }

    public void PlayNextActionGroupConditionally(ConditionChecker? checker)
    {
        if (checker is null or { AllConditionsMet: true })
            PlayNextActionGroup();

        if (checker is null)
            Log.Error("Condition parameter was null. Consider using PlayNextActionGroup () instead.", this);
    }

    protected override void OnCreate()
    {
        base.OnCreate();
        Object.IsStatic = true;
        foreach (var child in Transform.Children)
        {
            if (child.Object.ActiveSelf && child.Object.Get<ScriptedActionGroup>() is { } group)
                _sequence.Add(group);
        }
    }

    protected override void OnEnable()
    {
        Hear(_Listeners.OnPlaySequence, OnPlaySequence);
        foreach (var channel in _Listeners.OnMoveToNextActionGroup)
            Hear(channel, PlayNextActionGroup);

        if (IsPlaying)
            StartOnce(ref _play, PlayRoutine(delay: 0));
    }

    protected override void OnStart()
    {
        base.OnStart();
        if (_playOnSceneStart)
            Play();
    }

    protected override void SetType() => StateMachineType = Type.Generic;

    IEnumerator PlayRoutine(float delay)
    {
        if (delay > 0)
            yield return VXYielders.WaitForSeconds(delay);

        for (; _index < _sequence.Count; _index++)
        {
            var group = _sequence[_index];
            if (group.IsSkipped)
                continue;

            // Stepped by hand, so that a move-to-next request can abandon the group between two steps.
            var steps = group.PlayGroup();
            _terminateNestedRoutine = false;
            while (!_terminateNestedRoutine && steps.MoveNext())
                yield return steps.Current;
        }

        // Ends what its steps have locked and not unlocked.
        VXTeleportManager.RemoveLock(this);
        SessionManager.SetSavingEnabled(true, this);
        SetState((int)State.Complete);
    }

    internal sealed class Listeners
    {
        public BasicEventData? OnPlaySequence;
        public BasicEventData[] OnMoveToNextActionGroup = [];
    }
}
