namespace Engine;

/// <summary>A state of an animator graph. It plays its clip or blend tree until a transition fires.</summary>
public sealed class AnimatorState
{
    internal AnimatorState(string name, StateGroup group, BlendTree? motion)
    {
        Name = name;
        Group = group;
        Motion = motion;
        Path = $"{group.Path}.{name}";
        Hash = Path;
        NameHash = name;
    }

    public string Name { get; }

    /// <summary>The state's full path: layer, groups and name, joined by dots.</summary>
    public string Path { get; }

    public NameHash Hash { get; }
    public NameHash NameHash { get; }
    public StateGroup Group { get; }

    internal BlendTree? Motion { get; }
    internal float Rate { get; private set; } = 1;
    internal List<Func<StateBehaviour>> BehaviourFactories { get; } = [];

    /// <summary>Outgoing transitions in priority order; the first that can fire is taken.</summary>
    internal List<StateTransition> Transitions { get; } = [];

    /// <summary>Sets the state's playback speed multiplier, which must be above zero.</summary>
    public AnimatorState Speed(float rate)
    {
        Rate = rate;
        return this;
    }

    /// <summary>Adds a behaviour that gets the state's enter, update and exit callbacks. Each animator creates its own instance.</summary>
    public AnimatorState With(Func<StateBehaviour> factory)
    {
        BehaviourFactories.Add(factory);
        return this;
    }

    public override string ToString() => Path;
}

/// <summary>A snapshot of a playing state.</summary>
/// <param name="Hash">Hash of the state's full path.</param>
/// <param name="NormalizedTime">Loops played so far: 0.5 is the middle of the first, 1.5 the middle of the second.</param>
/// <param name="Length">Duration of one loop in seconds.</param>
public readonly record struct StateInfo(NameHash Hash, NameHash NameHash, string Name, float NormalizedTime, float Length)
{
    /// <summary>Matches the state's name or its full path.</summary>
    public bool Is(NameHash state) => state == Hash || state == NameHash;
}
