namespace Engine;

/// <summary>One thing that an animator does, until a way leads on.</summary>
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

    /// <summary>With the names of layer and groups before it.</summary>
    public string Path { get; }

    public NameHash Hash { get; }
    public NameHash NameHash { get; }
    public StateGroup Group { get; }

    internal BlendTree? Motion { get; }
    internal float Rate { get; private set; } = 1;
    internal List<Func<StateBehaviour>> BehaviourFactories { get; } = [];

    /// <summary>Where it may go from here; the first way that is open counts.</summary>
    internal List<StateTransition> Transitions { get; } = [];

    /// <summary>Plays its clips this much faster; above zero.</summary>
    public AnimatorState Speed(float rate)
    {
        Rate = rate;
        return this;
    }

    /// <summary>Adds a behaviour that hears when the state begins, goes on and ends. Every animator gets its own.</summary>
    public AnimatorState With(Func<StateBehaviour> factory)
    {
        BehaviourFactories.Add(factory);
        return this;
    }

    public override string ToString() => Path;
}

/// <summary>What is known of a state that an animator is in.</summary>
/// <param name="Hash">Of the full path.</param>
/// <param name="NormalizedTime">How often its clip has been played through: 0.5 is the middle, 1.5 the middle of the second round.</param>
/// <param name="Length">Seconds of one round.</param>
public readonly record struct StateInfo(NameHash Hash, NameHash NameHash, string Name, float NormalizedTime, float Length, bool Loops)
{
    /// <summary>By its name or its full path.</summary>
    public bool Is(NameHash state) => state == Hash || state == NameHash;
}
