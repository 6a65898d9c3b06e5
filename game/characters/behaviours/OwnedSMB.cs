/// <summary>A state behaviour that drives a scene component, which links itself by <see cref="Initialise"/> when it is created.</summary>
internal class OwnedSMB<T> : AdvancedSMB
    where T : Component
{
    protected T? Owner { get; private set; }

    /// <summary>Links all behaviours of this kind on the animator, and makes the animator keep its state while inactive.</summary>
    public static void Initialise(Animator animator, T component)
    {
        animator.KeepsState = true;
        foreach (var behaviour in animator.FindBehaviours<OwnedSMB<T>>())
        {
            behaviour.Owner = component;
            behaviour.OnStart(animator);
        }
    }

    // An owner on an object that was never active has had no chance to link itself.
    public override IEnumerable<string> FindProblems() =>
        Owner is null && Animator.Object.ActiveInHierarchy ? [$"A {GetType().Name} is linked to no {typeof(T).Name}"] : [];

    /// <summary>Called once, when the behaviour is linked.</summary>
    protected virtual void OnStart(Animator animator) { }
}

/// <summary>
/// Forbids and allows hits when its state is entered or left. Each state speaks for itself, so two in a row don't undo each other.
/// </summary>
internal sealed class BodyCollisionOwnedSMB : OwnedSMB<BodyCollision>
{
    internal bool _updateOnStateEnter,
        _valueOnStateEnter;
    internal bool _updateOnStateExit,
        _valueOnStateExit;

    /// <summary>No hit interrupts the state, which matters for a clip whose events something waits for.</summary>
    public static BodyCollisionOwnedSMB Unhittable() =>
        new()
        {
            _updateOnStateEnter = true,
            _updateOnStateExit = true,
            _valueOnStateExit = true,
        };

    protected override void OnAdvancedStateEnter(StateInfo state)
    {
        if (_updateOnStateEnter)
            Owner?.SetCanBeHit(_valueOnStateEnter, this);
    }

    protected override void OnAdvancedStateExit(StateInfo state)
    {
        if (_updateOnStateExit)
            Owner?.SetCanBeHit(_valueOnStateExit, this);
    }
}
