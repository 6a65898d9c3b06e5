/*
 * Runs the state machine of one animator layer: it picks the state to play, crossfades from the
 * one before and blends both into a pose. Advance applies requests, moves the states and the fade
 * on, then looks for a transition; requests and transitions both end in ChangeState, which swaps
 * the states and notifies behaviours. Evaluate and DriveParameters read the resulting states and
 * fade weight to produce the pose and the driven parameters. Behaviour callbacks run in the midst
 * of this and may request a state or reset the layer, so fields are updated with re-entry in mind.
 */
namespace Engine;

/// <summary>One animator's runtime data for a layer: the current state, the state fading out, and any requested state.</summary>
internal sealed class LayerPlayback
{
    // Limit per pass: behaviour callbacks could otherwise request states forever.
    const int MAX_STATE_CHANGES = 8;

    readonly Animator _animator;
    readonly ParameterSet _parameters;
    readonly Dictionary<AnimatorState, StatePlayback> _states;
    readonly Dictionary<StateGroup, StateBehaviour[]> _groupBehaviours;
    readonly SkeletonPose _frozenPose = new();
    StatePlayback? _current,
        _previous;
    /// <summary>
    /// Replaces only the pose of the previous state; that state still advances, drives parameters
    /// and gets its OnExit when the fade ends.
    /// </summary>
    bool _isFrozen;
    float _fadeDuration,
        _fadeElapsed;
    (StatePlayback State, float Seconds)? _request;

    public LayerPlayback(AnimatorLayer layer, Animator animator, ParameterSet parameters)
    {
        Layer = layer;
        // Copied, so that a weight set at runtime belongs to this animator and leaves the layer as
        // it is.
        Weight = layer.Weight;
        _animator = animator;
        _parameters = parameters;
        _states = layer.States.ToDictionary(state => state, state => new StatePlayback(state, animator));
        _groupBehaviours = layer
            .AllGroups()
            .ToDictionary(
                group => group,
                group => group.BehaviourFactories.Select(factory => StatePlayback.CreateBehaviour(factory, animator)).ToArray()
            );
    }

    public AnimatorLayer Layer { get; }

    public float Weight { get; set; }

    /// <summary>The layer's output pose.</summary>
    public SkeletonPose Pose { get; } = new();

    public bool[]? Mask { get; private set; }

    public IEnumerable<StateBehaviour> Behaviours =>
        _groupBehaviours.Values.Concat(_states.Values.Select(state => state.Behaviours)).SelectMany(behaviours => behaviours);

    /// <summary>The current state; during a crossfade, the source state.</summary>
    public StateInfo Current => (_previous ?? _current)?.Info ?? default;

    /// <summary>The destination state of the crossfade, or null if there is none.</summary>
    public StateInfo? Next => IsFading ? _current!.Info : null;

    /// <summary>
    /// Implies that there is a current state: ChangeState gives a duration only when one state
    /// follows another, and Reset clears both.
    /// </summary>
    bool IsFading => _fadeDuration > 0;

    /// <summary>
    /// The share of the current state; the previous one gets the rest. After 0.1 s of a 0.4 s fade
    /// it is 0.25, against 0.75.
    /// </summary>
    float FadeWeight => IsFading ? _fadeElapsed / _fadeDuration : 1;

    public void Bind(Rig rig)
    {
        foreach (var state in _states.Values)
            state.Bind(rig);
    }

    /// <summary>
    /// Null means that the layer has no mask. The array covers the joints that the rig has at this
    /// moment, so bind the clips that add joints first.
    /// </summary>
    public void BindMask(Rig rig) => Mask = Layer.Mask.Length == 0 ? null : rig.BuildMask(Layer.Mask);

    /// <summary>
    /// Drops the states without calling OnExit. The next Advance enters the default state, unless a
    /// request comes first.
    /// </summary>
    public void Reset()
    {
        _current = _previous = null;
        _isFrozen = false;
        _fadeDuration = _fadeElapsed = 0;
        _request = null;
    }

    /// <summary>Requests a state. It is entered in the layer's next update, or in the running one if a behaviour asks.</summary>
    public bool RequestState(NameHash state, float seconds)
    {
        if (Layer.Find(state) is not { } found)
            return false;

        // The latest request replaces a pending one; an unknown name leaves the pending one in
        // place.
        _request = (_states[found], seconds);
        return true;
    }

    public void Advance(float seconds, ClipEventDispatcher events)
    {
        // A request made before the first update takes the place of the default state, which is
        // then not entered at all.
        if (_current is null && _request is null)
            ChangeState(_states[Layer.DefaultState], 0);

        ApplyRequests();
        // Any callback may deactivate the object, which resets both states to null.
        _previous?.Advance(seconds, _parameters, events);
        _current?.Advance(seconds, _parameters, events);
        Notify(_previous, static (behaviour, state) => behaviour.OnUpdate(state));
        Notify(_current, static (behaviour, state) => behaviour.OnUpdate(state));
        // The tolerance ends a fade whose summed steps fall short by a rounding error, instead of
        // keeping it for another update.
        if (IsFading && (_fadeElapsed += seconds) + 0.0001f >= _fadeDuration)
            EndFade();

        // A request from a callback takes precedence over transitions, and no triggers are
        // consumed for it.
        if (_request is null)
            CheckTransitions();

        ApplyRequests();
    }

    public void Evaluate(Rig rig)
    {
        Pose.Clear(rig.Count);
        // The rig gains joints as clips are bound, so the snapshot may be older than the present
        // count.
        _frozenPose.Resize(rig.Count);
        if (_isFrozen)
            Pose.Add(_frozenPose, 1 - FadeWeight);
        else
            _previous?.SampleInto(Pose, 1 - FadeWeight);

        _current?.SampleInto(Pose, FadeWeight);
        Pose.Normalize();
    }

    /// <summary>
    /// Unlike the pose, these shares include the layer's weight: at weight 0.5 and a quarter of the
    /// fade, the states drive with 0.375 and 0.125.
    /// </summary>
    public void DriveParameters()
    {
        _previous?.DriveParameters(_parameters, Weight * (1 - FadeWeight));
        _current?.DriveParameters(_parameters, Weight * FadeWeight);
    }

    void CheckTransitions()
    {
        if (_current is not { } current)
            return;

        // Order is priority: the first transition that can fire wins, and only its triggers are
        // consumed.
        foreach (var transition in current.State.Transitions)
        {
            if (!transition.CanFire(_parameters, current))
                continue;

            transition.ConsumeTriggers(_parameters);
            ChangeState(_states[transition.Destination], transition.Duration);
            return;
        }
    }

    void ApplyRequests()
    {
        for (var i = 0; i < MAX_STATE_CHANGES && _request is { } request; i++)
        {
            // Cleared before the change, because callbacks in ChangeState may store a new request,
            // which the loop then picks up. One left over at the limit waits for the next pass.
            _request = null;
            ChangeState(request.State, request.Seconds);
        }
    }

    void ChangeState(StatePlayback next, float seconds)
    {
        var last = _current;
        // An interrupted crossfade or a self-transition fades from a snapshot of the visible pose.
        _isFrozen = IsFading || next == last;
        if (_isFrozen)
            _frozenPose.CopyFrom(Pose);

        ExitPrevious();
        _previous = last;
        // A state that restarts itself must exit before it begins again, and must not be advanced
        // twice per update as both previous and current.
        if (next == last)
            ExitPrevious();

        _current = next;
        (_fadeDuration, _fadeElapsed) = (last is null ? 0 : seconds, 0);
        next.Begin(_parameters);
        ChangeGroups(last?.State.Group, next.State.Group);
        Notify(next, static (behaviour, state) => behaviour.OnEnter(state));
        // Without a fade, as for the first state or zero seconds, the previous state exits here,
        // after the next one has been entered.
        if (!IsFading)
            EndFade();
    }

    void EndFade()
    {
        _fadeDuration = 0;
        _isFrozen = false;
        ExitPrevious();
    }

    void ExitPrevious()
    {
        // The field is cleared first, so a callback that changes state again can't make the same
        // state exit twice.
        var exited = _previous;
        _previous = null;
        Notify(exited, static (behaviour, state) => behaviour.OnExit(state));
    }

    /// <summary>
    /// Notifies only the groups that differ. From A/B to A/C, B exits and C is entered, while A
    /// hears nothing; with no state before, C's outer groups are entered too.
    /// </summary>
    void ChangeGroups(StateGroup? from, StateGroup to)
    {
        for (var group = from; group is not null && !IsWithin(to, group); group = group.Parent)
            NotifyGroup(group, static (behaviour, hash) => behaviour.OnGroupExit(hash));

        Enter(to);

        // Outer groups are entered first.
        void Enter(StateGroup? group)
        {
            if (group is null || (from is not null && IsWithin(from, group)))
                return;

            Enter(group.Parent);
            NotifyGroup(group, static (behaviour, hash) => behaviour.OnGroupEnter(hash));
        }
    }

    /// <summary>
    /// A group counts as within itself, so a change between two states of one group notifies no
    /// group.
    /// </summary>
    static bool IsWithin(StateGroup? inner, StateGroup outer)
    {
        while (inner is not null && inner != outer)
            inner = inner.Parent;

        return inner is not null;
    }

    void NotifyGroup(StateGroup group, Action<StateBehaviour, NameHash> callback)
    {
        foreach (var behaviour in _groupBehaviours[group])
            Notify(behaviour, group.Hash, callback);
    }

    void Notify(StatePlayback? state, Action<StateBehaviour, StateInfo> callback)
    {
        foreach (var behaviour in state?.Behaviours ?? [])
            Notify(behaviour, state!.Info, callback);
    }

    /// <summary>
    /// Catches per behaviour, so that one that throws neither keeps the others from being called
    /// nor leaves a state change half done.
    /// </summary>
    void Notify<T>(StateBehaviour behaviour, T argument, Action<StateBehaviour, T> callback)
    {
        try
        {
            callback(behaviour, argument);
        }
        catch (Exception exception)
        {
            Log.Exception(exception, _animator);
        }
    }
}
