namespace Engine;

/// <summary>A layer as one animator plays it: the state it is in, the one that fades away, and the way that is taken next.</summary>
internal sealed class LayerPlay
{
    // Callbacks may ask for one state after the other; some day the tick has to go on.
    const int MOST_CHANGES = 8;

    readonly Animator _animator;
    readonly ParameterSet _parameters;
    readonly Dictionary<AnimatorState, StatePlay> _states;
    readonly Dictionary<StateGroup, StateBehaviour[]> _groups;
    readonly Posture _frozen = new();
    StatePlay? _now, _old;
    bool _isFrozen;
    float _fade, _faded;
    (StatePlay State, float Seconds, float Time)? _wanted;

    public LayerPlay(AnimatorLayer layer, Animator animator, ParameterSet parameters)
    {
        Layer = layer;
        Weight = layer.Weight;
        _animator = animator;
        _parameters = parameters;
        _states = layer.States.ToDictionary(state => state, state => new StatePlay(state, animator));
        _groups = layer.AllGroups().ToDictionary(
            group => group,
            group => group.Behaviours.Select(make => StatePlay.Make(make, animator)).ToArray());
    }

    public AnimatorLayer Layer { get; }

    public float Weight { get; set; }

    /// <summary>Where the layer wants everything to stand.</summary>
    public Posture Posture { get; } = new();

    public bool[]? Mask { get; private set; }

    public IEnumerable<StateBehaviour> Behaviours =>
        _groups.Values.Concat(_states.Values.Select(state => state.Behaviours)).SelectMany(behaviours => behaviours);

    /// <summary>The state that it is in; while it changes, the one that it comes from.</summary>
    public StateInfo Current => (_old ?? _now)?.Info ?? default;

    /// <summary>While it changes, the state that it goes to.</summary>
    public StateInfo? Next => IsFading ? _now!.Info : null;

    bool IsFading => _fade > 0;

    float Share => IsFading ? _faded / _fade : 1;

    public void Bind(Rig rig)
    {
        foreach (var state in _states.Values)
            state.Bind(rig);
    }

    public void BindMask(Rig rig) => Mask = Layer.Mask.Length == 0 ? null : rig.Mask(Layer.Mask);

    public void Reset()
    {
        _now = _old = null;
        _isFrozen = false;
        _fade = _faded = 0;
        _wanted = null;
    }

    /// <summary>Asks for a state. It is entered in the layer's next turn, or still in this one if a behaviour asks.</summary>
    public bool Want(NameHash state, float seconds, float time)
    {
        if (Layer.Find(state) is not { } found)
            return false;

        _wanted = (_states[found], seconds, time);
        return true;
    }

    public void Advance(float seconds, ClipCalls calls)
    {
        if (_now is null && _wanted is null)
            Change(_states[Layer.First], 0, 0);

        GiveWanted();
        // Any call may switch the object off, and then there is no state any more.
        _old?.Advance(seconds, _parameters, calls);
        _now?.Advance(seconds, _parameters, calls);
        Tell(_old, static (behaviour, state) => behaviour.OnUpdate(state));
        Tell(_now, static (behaviour, state) => behaviour.OnUpdate(state));
        if (IsFading && (_faded += seconds) + 0.0001f >= _fade)
            EndFade();

        if (_wanted is null)
            TakeWay();

        GiveWanted();
    }

    public void Pose(Rig rig)
    {
        Posture.Clear(rig.Count);
        _frozen.Fit(rig.Count);
        if (_isFrozen)
            Posture.Add(_frozen, 1 - Share);
        else
            _old?.AddTo(Posture, 1 - Share);

        _now?.AddTo(Posture, Share);
        Posture.Settle();
    }

    public void Drive()
    {
        _old?.Drive(_parameters, Weight * (1 - Share));
        _now?.Drive(_parameters, Weight * Share);
    }

    void TakeWay()
    {
        if (_now is not { } now)
            return;

        foreach (var way in now.State.Ways)
        {
            if (!way.IsOpen(_parameters, now))
                continue;

            way.Take(_parameters);
            Change(_states[way.Goal], way.Seconds, 0);
            return;
        }
    }

    void GiveWanted()
    {
        for (var i = 0; i < MOST_CHANGES && _wanted is { } wanted; i++)
        {
            _wanted = null;
            Change(wanted.State, wanted.Seconds, wanted.Time);
        }
    }

    void Change(StatePlay next, float seconds, float time)
    {
        var last = _now;
        // Whoever changes again amid a change sets out from the pose that is seen now.
        _isFrozen = IsFading || next == last;
        if (_isFrozen)
            _frozen.CopyFrom(Posture);

        LeaveOld();
        _old = last;
        if (next == last)
            LeaveOld();

        _now = next;
        (_fade, _faded) = (last is null ? 0 : seconds, 0);
        next.Begin(time, _parameters);
        ChangeGroups(last?.State.Group, next.State.Group);
        Tell(next, static (behaviour, state) => behaviour.OnEnter(state));
        if (!IsFading)
            EndFade();
    }

    void EndFade()
    {
        _fade = 0;
        _isFrozen = false;
        LeaveOld();
    }

    void LeaveOld()
    {
        var left = _old;
        _old = null;
        Tell(left, static (behaviour, state) => behaviour.OnExit(state));
    }

    void ChangeGroups(StateGroup? from, StateGroup to)
    {
        for (var group = from; group is not null && !IsWithin(to, group); group = group.Parent)
            TellGroup(group, static (behaviour, hash) => behaviour.OnGroupExit(hash));

        Enter(to);

        // The outer ones are entered first.
        void Enter(StateGroup? group)
        {
            if (group is null || (from is not null && IsWithin(from, group)))
                return;

            Enter(group.Parent);
            TellGroup(group, static (behaviour, hash) => behaviour.OnGroupEnter(hash));
        }
    }

    static bool IsWithin(StateGroup? inner, StateGroup outer)
    {
        while (inner is not null && inner != outer)
            inner = inner.Parent;

        return inner is not null;
    }

    void TellGroup(StateGroup group, Action<StateBehaviour, NameHash> tell)
    {
        foreach (var behaviour in _groups[group])
            Tell(behaviour, group.Hash, tell);
    }

    void Tell(StatePlay? state, Action<StateBehaviour, StateInfo> tell)
    {
        foreach (var behaviour in state?.Behaviours ?? [])
            Tell(behaviour, state!.Info, tell);
    }

    void Tell<T>(StateBehaviour behaviour, T what, Action<StateBehaviour, T> tell)
    {
        try
        {
            tell(behaviour, what);
        }
        catch (Exception exception)
        {
            Log.Exception(exception, _animator);
        }
    }
}
