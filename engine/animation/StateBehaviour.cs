namespace Engine;

/// <summary>What happens along with a state of an animator, or with a group of states. Each animator has its own, from its making on.</summary>
public abstract class StateBehaviour
{
    /// <summary>Set before anything is called.</summary>
    public Animator Animator { get; internal set; } = null!;

    /// <summary>Once, when the animator's object registers, and so before any component's creation.</summary>
    protected internal virtual void OnCreate() { }

    /// <summary>When the way into the state is taken; the old state still fades.</summary>
    protected internal virtual void OnEnter(StateInfo state) { }

    /// <summary>Every tick, also while the state comes and goes.</summary>
    protected internal virtual void OnUpdate(StateInfo state) { }

    /// <summary>When the state has faded away, or is cut off in that.</summary>
    protected internal virtual void OnExit(StateInfo state) { }

    /// <summary>When a way leads into the group from outside.</summary>
    protected internal virtual void OnGroupEnter(NameHash group) { }

    protected internal virtual void OnGroupExit(NameHash group) { }
}
