namespace Engine;

/// <summary>Callbacks attached to an animator state or state group. Each animator creates its own instances when constructed.</summary>
public abstract class StateBehaviour
{
    /// <summary>The owning animator, set before any callback.</summary>
    public Animator Animator { get; internal set; } = null!;

    /// <summary>The index of the layer that holds the state or group.</summary>
    public int LayerIndex { get; internal set; }

    /// <summary>Called once when the animator's object registers, and so before any component's <c>OnCreate</c>.</summary>
    protected internal virtual void OnCreate() { }

    /// <summary>Called when the transition into the state starts; the previous state may still be fading out.</summary>
    protected internal virtual void OnEnter(StateInfo state) { }

    /// <summary>Called every tick, also while the state fades in or out.</summary>
    protected internal virtual void OnUpdate(StateInfo state) { }

    /// <summary>Called when the state has faded out, or its fade is interrupted.</summary>
    protected internal virtual void OnExit(StateInfo state) { }

    /// <summary>Called when a transition enters the group from outside.</summary>
    protected internal virtual void OnGroupEnter(NameHash group) { }

    protected internal virtual void OnGroupExit(NameHash group) { }
}
