/// <summary>
/// A prop with two states, such as a door, a lid or a light, that plays forward and in reverse. Subclasses supply the two animations
/// and the two end poses. The state changes at the request, so a prop that is saved in mid-play is restored where it was heading.
/// </summary>
internal abstract class TriggeredObjectBase : StateMachine
{
    /// <summary>
    /// A request for the direction that is playing, or already reached, restarts it. The opposite one is always accepted.
    /// </summary>
    internal bool _canBeInterrupted;

    /// <summary>Seconds between a request and the start of its animation. None unless above 0.</summary>
    internal float _forwardDelay = -1,
        _reverseDelay = -1;

    internal bool _playOnStart;
    internal readonly Delegates _Delegates = new();
    internal readonly Listeners _Listeners = new();

    /// <summary>The prop is at the forward pose, or on its way there.</summary>
    protected bool _inForwardPosition;

    Routine? _play;

    // From a request until the end pose. If no routine runs meanwhile, the object's deactivation has cut the play off.
    bool _isUnderway;

    // The animation was going on by itself when the play was cut off.
    bool _endsByItself;

    long _ignoresChannelsUntil = long.MaxValue;

    public enum State
    {
        Reverse = 0,
        Forward = 1,
    }

    public VXCallback OnForwardStart { get; } = new();
    public VXCallback OnForwardComplete { get; } = new();
    public VXCallback OnReverseStart { get; } = new();
    public VXCallback OnReverseComplete { get; } = new();

    /// <summary>
    /// True from a request, through its delay, until its complete notifications have run. False while the object is inactive.
    /// </summary>
    public bool IsPlaying => _play is { IsRunning: true };

    /// <summary>
    /// Ends a frame after the start. Until then a restored prop ignores its channels, on which the scene raises its start-up.
    /// </summary>
    public override bool LoadedFromSave
    {
        get => base.LoadedFromSave && Time.Tick <= _ignoresChannelsUntil;
        set => base.LoadedFromSave = value;
    }

    /// <summary>Whether the animation goes on without the play's routine, as tweens do even while the object is inactive.</summary>
    protected virtual bool IsAnimating => Tween.IsTweening(this);

    protected bool _playingForward => IsPlaying && _inForwardPosition;

    protected bool _playingReverse => IsPlaying && !_inForwardPosition;

    bool AcceptsForward => _canBeInterrupted || !_inForwardPosition;

    bool AcceptsReverse => _canBeInterrupted || _inForwardPosition;

    /// <param name="delay">Seconds. Replaces the authored delay if above 0.</param>
    public virtual TriggeredObjectBase PlayForward(float delay = -1) => AcceptsForward ? Play(forward: true, delay) : this;

    /// <inheritdoc cref="PlayForward"/>
    public virtual TriggeredObjectBase PlayReverse(float delay = -1) => AcceptsReverse ? Play(forward: false, delay) : this;

    /// <summary>Plays towards the other end. A prop that can be interrupted always plays forward.</summary>
    public virtual TriggeredObjectBase PlayToggle() => AcceptsForward || AcceptsReverse ? Play(forward: AcceptsForward, delay: -1) : this;

    public void ForceStop() => CancelRoutines();

    /// <summary>Halts the prop where it is, without a complete notification. It keeps the state that it was heading for.</summary>
    public virtual void CancelRoutines()
    {
        StopRoutines();
        Tween.Kill(this);
        _isUnderway = false;
    }

    /// <summary>Cancels a play, and snaps to an end pose. The state index stays as it is.</summary>
    public void GoToState(State state)
    {
        CancelRoutines();
        _inForwardPosition = state == State.Forward;
        GoToEndPose();
    }

    public void LoadIntoForwardState() => GoToState(State.Forward);

    public void LoadIntoReverseState() => GoToState(State.Reverse);

    public override void LoadIntoState(int stateIndex)
    {
        base.LoadIntoState(stateIndex);
        GoToStateIndex(stateIndex);
    }

    public override void OverrideInitialState(int stateIndex)
    {
        base.OverrideInitialState(stateIndex);
        GoToStateIndex(stateIndex);
    }

    protected override void OnEnable()
    {
        Hear(_Listeners.PlayForward, OnPlayForwardRaised);
        Hear(_Listeners.PlayReverse, OnPlayReverseRaised);
        Hear(_Listeners.PlayForwardOrReverse, OnPlayForwardOrReverseRaised);
        if (_isUnderway)
            StartOnce(ref _play, FinishPlay());
    }

    protected override void OnStart()
    {
        // A prop that was activated and played in one tick already has its state; the initial one would be saved in its place.
        if (!(_inForwardPosition && CurrentStateIndex == (int)State.Forward))
            base.OnStart();

        _ignoresChannelsUntil = Time.Tick;
        if (_playOnStart)
            PlayForward();
    }

    protected override void OnDisable()
    {
        _endsByItself |= IsAnimating;
    }

    protected override void SetType() => StateMachineType = Type.TriggeredObject;

    /// <summary>
    /// Animates from the current pose to the forward pose. Tweens must have this prop as their target, or a cancel misses them.
    /// </summary>
    protected abstract IEnumerator PlayForwardRoutine();

    /// <summary>Animates from the current pose to the reverse pose.</summary>
    protected abstract IEnumerator PlayReverseRoutine();

    /// <summary>Sets the forward pose at once, without notifications.</summary>
    protected abstract void GoToForwardState();

    /// <summary>Sets the reverse pose at once, without notifications.</summary>
    protected abstract void GoToReverseState();

    /// <summary>Sets the end pose of the present direction. A play may call it.</summary>
    protected void GoToEndPose()
    {
        if (_inForwardPosition)
            GoToForwardState();
        else
            GoToReverseState();
    }

    /// <summary>Starts a play, whatever the request rules say.</summary>
    protected TriggeredObjectBase Play(bool forward, float delay)
    {
        CancelRoutines();
        Restart(
            ref _play,
            PlayRoutine(
                forward,
                delay > 0 ? delay
                    : forward ? _forwardDelay
                    : _reverseDelay
            )
        );
        return this;
    }

    IEnumerator PlayRoutine(bool forward, float delay)
    {
        var play = _play!;
        _inForwardPosition = forward;
        _isUnderway = true;
        _endsByItself = false;
        SetState((int)(forward ? State.Forward : State.Reverse));
        if (delay > 0)
            yield return VXYielders.WaitForSeconds(delay);

        // Here and below: a listener may have cancelled or replaced the play.
        if (!play.IsRunning)
            yield break;

        (forward ? _Delegates.OnForwardStart : _Delegates.OnReverseStart)?.Invoke();
        (forward ? OnForwardStart : OnReverseStart).Run();
        if (!play.IsRunning)
            yield break;

        yield return forward ? PlayForwardRoutine() : PlayReverseRoutine();
        Complete();
    }

    /// <summary>
    /// Ends a play that its object's deactivation has cut off. Whatever waits for its complete notifications would wait for ever.
    /// </summary>
    IEnumerator FinishPlay()
    {
        if (!_endsByItself)
            GoToEndPose();

        // At least one frame, since what listens may be enabled only after this prop.
        do yield return null;
        while (IsAnimating);

        Complete();
    }

    void Complete()
    {
        _isUnderway = false;
        var forward = _inForwardPosition;
        (forward ? _Delegates.OnForwardComplete : _Delegates.OnReverseComplete)?.Invoke();
        (forward ? OnForwardComplete : OnReverseComplete).Run();
    }

    void GoToStateIndex(int stateIndex)
    {
        if (stateIndex is (int)State.Forward or (int)State.Reverse)
            GoToState((State)stateIndex);
    }

    void OnPlayForwardRaised()
    {
        var togglesBack = _Listeners.forwardEventIsToggle && (_playingForward ? _canBeInterrupted : _inForwardPosition);
        OnPlayForwardOrReverseRaised(!togglesBack);
    }

    void OnPlayReverseRaised() => OnPlayForwardOrReverseRaised(false);

    void OnPlayForwardOrReverseRaised(bool forward)
    {
        // A neighbour that is deactivated along with this prop may raise a channel before the prop has unsubscribed.
        if (LoadedFromSave || !IsActive)
            return;

        if (forward)
            PlayForward();
        else
            PlayReverse();
    }

    internal sealed class Delegates
    {
        public BasicEventData? OnForwardStart,
            OnForwardComplete,
            OnReverseStart,
            OnReverseComplete;
    }

    internal sealed class Listeners
    {
        /// <summary>Makes <see cref="PlayForward"/> play in reverse when the prop is forward.</summary>
        public bool forwardEventIsToggle;

        public BasicEventData? PlayForward,
            PlayReverse;

        /// <summary>True plays forward, false in reverse.</summary>
        public BoolEventData? PlayForwardOrReverse;
    }
}
