namespace Engine;

/// <summary>
/// A sub-state machine: states, nested groups and their transitions. A transition to a group enters its first state.
/// </summary>
public class StateGroup
{
    // States and groups, in the order in which they were added: the first is where the group is entered.
    readonly List<object> _members = [];
    readonly List<StateTransition> _transitions = [];

    internal StateGroup(string name, StateGroup? parent)
    {
        Name = name;
        Parent = parent;
        Path = parent is null ? name : $"{parent.Path}.{name}";
        Hash = Path;
    }

    public string Name { get; }

    /// <summary>The group's full path from the layer down, joined by dots.</summary>
    public string Path { get; }

    public NameHash Hash { get; }

    public StateGroup? Parent { get; }

    internal List<Func<StateBehaviour>> BehaviourFactories { get; } = [];

    internal AnimatorState DefaultState => AllStates().FirstOrDefault() ?? throw new ArgumentException($"{Path} has no states");

    /// <summary>Adds a state that plays a clip, a blend tree or nothing.</summary>
    public AnimatorState State(string name, BlendTree? motion = null)
    {
        var state = new AnimatorState(name, this, motion);
        _members.Add(state);
        return state;
    }

    public StateGroup Group(string name)
    {
        var group = new StateGroup(name, this);
        _members.Add(group);
        return group;
    }

    /// <summary>Adds a behaviour that gets the group's enter and exit callbacks. Each animator creates its own instance.</summary>
    public StateGroup With(Func<StateBehaviour> factory)
    {
        BehaviourFactories.Add(factory);
        return this;
    }

    /// <summary>
    /// Starts a transition from a state, or from every state of a group. Names are relative to this group: "Group.State".
    /// </summary>
    public TransitionBuilder From(string name) => new(this, name);

    /// <summary>Starts a transition from any state in this group.</summary>
    public TransitionBuilder FromAny() => new(this, null);

    internal void Add(StateTransition transition) => _transitions.Add(transition);

    internal IEnumerable<AnimatorState> AllStates() =>
        _members.SelectMany(static member => member is StateGroup group ? group.AllStates() : [(AnimatorState)member]);

    internal IEnumerable<StateGroup> AllGroups() =>
        _members.OfType<StateGroup>().SelectMany(static group => group.AllGroups()).Prepend(this);

    internal void ResolveTransitions(AnimatorGraph graph)
    {
        // Any-state transitions have priority: a hit reaction goes before the next step of a dance.
        foreach (var transition in _transitions.OrderBy(transition => transition.From is null ? 0 : 1))
        {
            transition.Resolve(graph, FindState(transition.To));
            foreach (var state in transition.From is null ? AllStates() : FindAll(transition.From))
                state.Transitions.Add(transition);
        }

        foreach (var group in _members.OfType<StateGroup>())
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

    /// <summary>Finds a state or group by relative name, in this group first and then in its ancestors.</summary>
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

/// <summary>An independent state machine that animates the whole model or a masked part of it.</summary>
public sealed class AnimatorLayer : StateGroup
{
    readonly Dictionary<int, AnimatorState> _statesByHash = [];

    internal AnimatorLayer(string name, float weight, string[] mask)
        : base(name, null) => (Weight, Mask) = (weight, mask);

    public float Weight { get; }

    internal string[] Mask { get; }

    internal IReadOnlyCollection<AnimatorState> States { get; private set; } = [];

    /// <summary>Finds a state by its name or its full path.</summary>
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
