using static AstronautCharacter;

/// <summary>
/// One thing that the astronaut can be doing, added to his own object. At most one is current at a time, and he decides which: see
/// <see cref="AstronautCharacter.SetBehaviorState"/>.
/// </summary>
internal abstract class AstronautBehaviorBase : Component
{
    /// <summary>Defaults to the astronaut on the same object.</summary>
    [RequiredField]
    internal AstronautCharacter _Astronaut = null!;

    /// <summary>What the astronaut goes on with once the routine has ended by itself.</summary>
    internal BehaviorState _stateOnComplete;

    Routine? _behaviorRoutine;

    public BehaviorState BehaviorState { get; private set; }

    public new bool IsActive { get; private set; }

    public void Init(BehaviorState state) => BehaviorState = state;

    /// <summary>Asks the astronaut to do this now. Returns false if he refuses, or is at it already.</summary>
    public bool TryActivateBehavior() => _Astronaut.SetBehaviorState(BehaviorState);

    public void Activate()
    {
        if (IsActive)
            return;

        IsActive = true;
        _behaviorRoutine = StartRoutine(Run());
    }

    /// <summary>
    /// Ends the behaviour where it is: no later step of its routine runs.
    /// Overrides undo what the routine has set up, and may be called twice.
    /// </summary>
    public virtual void Deactivate()
    {
        IsActive = false;
        _behaviorRoutine?.Stop();
        _behaviorRoutine = null;
    }

    protected abstract IEnumerator BehaviorRoutine();

    protected override void OnCreate() =>
        _Astronaut ??= Object.Get<AstronautCharacter>() ?? throw new InvalidOperationException($"{Object.Name} is no astronaut");

    void BehaviorComplete()
    {
        if (_stateOnComplete != BehaviorState.None)
            _Astronaut.SetBehaviorState(_stateOnComplete);
    }

    /// <summary>
    /// Steps the routines that the behaviour's own one waits for by itself: the engine would go on with them after an interruption.
    /// </summary>
    IEnumerator Run()
    {
        var steps = new Stack<IEnumerator>([BehaviorRoutine()]);
        while (steps.TryPeek(out var step))
        {
            if (!step.MoveNext())
                steps.Pop();
            else if (step.Current is IEnumerator inner)
                steps.Push(inner);
            else
                yield return step.Current;

            // A step may have called for another behaviour.
            if (!IsActive)
                yield break;
        }

        BehaviorComplete();
        Deactivate();
    }
}
