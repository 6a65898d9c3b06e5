/// <summary>Objects that an animator's states switch on and off, through <see cref="AnimControlledPropsLinkedSMB"/>.</summary>
internal sealed class AnimControlledProps : Component
{
    /// <summary>
    /// Without it, or without its animator, the props still get their starting states, but no
    /// animator state is linked to them.
    /// </summary>
    internal AnimBase? _Anim;
    /// <summary>
    /// States refer to props by their position here, so reordering the list changes what they
    /// switch.
    /// </summary>
    internal required IReadOnlyList<Prop> _Props;

    public void ToggleProp(int propIndex, bool on) => _Props[propIndex].SetActive(on);

    public void ToggleProp(PropActivationData data) => ToggleProp(data.propIndex, data.activationState);

    /// <summary>
    /// Applied in order: of two entries for one prop the last stands, and an index out of range
    /// throws before the later entries are reached.
    /// </summary>
    public void ToggleProps(PropActivationData[] data)
    {
        foreach (var entry in data)
            ToggleProp(entry);
    }

    protected override void OnCreate()
    {
        // Starting states come before the link to the animator, so they can't overwrite what a
        // linked state has switched.
        foreach (var prop in _Props)
            prop.Initialize();

        if (_Anim?.GetAnimator() is { } animator)
            AnimControlledPropsLinkedSMB.Initialise(animator, this);
    }

    public sealed record Prop(SceneObject _Prop, bool _startingActiveState = false)
    {
        public void Initialize() => SetActive(_startingActiveState);

        public void SetActive(bool active) => _Prop.ActiveSelf = active;
    }

    public readonly record struct PropActivationData(int propIndex, bool activationState);
}

/// <summary>Switches props when its state, or its group of states, is entered or left.</summary>
internal sealed class AnimControlledPropsLinkedSMB : OwnedSMB<AnimControlledProps>
{
    /// <summary>
    /// One behaviour reacts either to its group or to its state, not to both. Left unset, it is the
    /// group.
    /// </summary>
    internal Type _evalType;
    internal bool _evaluateOnEnter,
        _evaluateOnExit;
    internal AnimControlledProps.PropActivationData[] _enterPropsSettings = [],
        _exitPropsSettings = [];

    public enum Type
    {
        StateMachine = 0,
        State = 1,
    }

    /// <summary>
    /// Indices can only be judged against an owner's list, so without an owner they are skipped.
    /// With three props, 0 to 2 pass and 3 is reported, even if the flag for that direction is off.
    /// </summary>
    public override IEnumerable<string> FindProblems() =>
        base.FindProblems()
            .Concat(
                from entry in _enterPropsSettings.Concat(_exitPropsSettings)
                where Owner is not null && (entry.propIndex < 0 || entry.propIndex >= Owner._Props.Count)
                select $"A state switches prop {entry.propIndex}, which doesn't exist"
            );

    protected override void OnGroupEnter(NameHash group) => Apply(Type.StateMachine, _evaluateOnEnter, _enterPropsSettings);

    protected override void OnGroupExit(NameHash group) => Apply(Type.StateMachine, _evaluateOnExit, _exitPropsSettings);

    protected override void OnAdvancedStatePostEnter(StateInfo state) => Apply(Type.State, _evaluateOnEnter, _enterPropsSettings);

    protected override void OnAdvancedStatePreExit(StateInfo state) => Apply(Type.State, _evaluateOnExit, _exitPropsSettings);

    /// <summary>
    /// All four callbacks end here, and only those of the chosen kind pass. With State and
    /// _evaluateOnEnter set, entering the state applies the enter settings, while entering the
    /// group does nothing.
    /// </summary>
    void Apply(Type type, bool isWanted, AnimControlledProps.PropActivationData[] settings)
    {
        if (isWanted && type == _evalType)
            Owner?.ToggleProps(settings);
    }
}
