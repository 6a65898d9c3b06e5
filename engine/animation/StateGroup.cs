namespace Engine;

/// <summary>
/// States that belong together, and the ways between them. A group may hold further groups; who goes to a group arrives
/// at its first state.
/// </summary>
public class StateGroup
{
    readonly List<AnimatorState> _states = [];
    readonly List<StateGroup> _groups = [];
    readonly List<StateTransition> _transitions = [];

    internal StateGroup(string name, StateGroup? parent)
    {
        Name = name;
        Parent = parent;
        Path = parent is null ? name : $"{parent.Path}.{name}";
        Hash = Path;
    }

    public string Name { get; }

    /// <summary>All names from the layer down, with dots between them.</summary>
    public string Path { get; }

    public NameHash Hash { get; }

    public StateGroup? Parent { get; }

    internal List<Func<StateBehaviour>> BehaviourFactories { get; } = [];

    internal AnimatorState DefaultState => AllStates().FirstOrDefault() ?? throw new ArgumentException($"{Path} has no states");

    /// <summary>A state that plays a clip or a blend of several, or nothing.</summary>
    public AnimatorState State(string name, BlendTree? motion = null)
    {
        var state = new AnimatorState(name, this, motion);
        _states.Add(state);
        return state;
    }

    public StateGroup Group(string name)
    {
        var group = new StateGroup(name, this);
        _groups.Add(group);
        return group;
    }

    /// <summary>Adds a behaviour that hears when the group is entered and left. Every animator gets its own.</summary>
    public StateGroup With(Func<StateBehaviour> factory)
    {
        BehaviourFactories.Add(factory);
        return this;
    }

    /// <summary>From a state, or from all in a group. Names count from here; a state in a group is written "Group.State".</summary>
    public TransitionBuilder From(string name) => new(this, name);

    /// <summary>From every state in this group.</summary>
    public TransitionBuilder FromAny() => new(this, null);

    internal void Add(StateTransition transition) => _transitions.Add(transition);

    internal IEnumerable<AnimatorState> AllStates() => _states.Concat(_groups.SelectMany(group => group.AllStates()));

    internal IEnumerable<StateGroup> AllGroups() => _groups.SelectMany(group => group.AllGroups()).Prepend(this);

    internal void ResolveTransitions(AnimatorGraph graph)
    {
        // What counts for many states comes first: a hit goes before the next step of a dance.
        foreach (var transition in _transitions.OrderBy(transition => transition.From is null ? 0 : 1))
        {
            transition.Resolve(graph, FindState(transition.To));
            foreach (var state in transition.From is null ? AllStates() : FindAll(transition.From))
                state.Transitions.Add(transition);
        }

        foreach (var group in _groups)
            group.ResolveTransitions(graph);
    }

    AnimatorState FindState(string name) =>
        Find(name) switch
        {
            AnimatorState state => state,
            StateGroup group => group.DefaultState,
            _ => throw new ArgumentException($"{Path} knows no state or group \"{name}\""),
        };

    IEnumerable<AnimatorState> FindAll(string name) => Find(name) is StateGroup group ? group.AllStates() : [FindState(name)];

    /// <summary>Looks among the own ones first, then farther out.</summary>
    object? Find(string name)
    {
        for (var scope = this; scope is not null; scope = scope.Parent)
        {
            var path = $"{scope.Path}.{name}";
            var found = scope.AllStates().FirstOrDefault(state => state.Path == path)
                ?? (object?)scope.AllGroups().FirstOrDefault(group => group.Path == path);
            if (found is not null)
                return found;
        }

        return null;
    }
}

/// <summary>A set of states that moves the body, or a part of it, on its own.</summary>
public sealed class AnimatorLayer : StateGroup
{
    readonly Dictionary<int, AnimatorState> _statesByHash = [];

    internal AnimatorLayer(string name, float weight, string[] mask) : base(name, null) => (Weight, Mask) = (weight, mask);

    public float Weight { get; }

    internal string[] Mask { get; }

    internal IReadOnlyCollection<AnimatorState> States { get; private set; } = [];

    /// <summary>By its name or its full path.</summary>
    internal AnimatorState? Find(NameHash state) => _statesByHash.GetValueOrDefault(state);

    internal void Compile(AnimatorGraph graph)
    {
        ResolveTransitions(graph);
        States = [.. AllStates()];
        if (States.Count == 0)
            throw new ArgumentException($"The layer {Name} has no states");

        foreach (var state in States)
        {
            _statesByHash.TryAdd(state.NameHash, state);
            _statesByHash[state.Hash] = state;
        }
    }
}
