/// <summary>Base of the game's state behaviours ("SMB").</summary>
internal abstract class AnimatorStateBase : StateBehaviour
{
    /// <summary>The behaviour's share of the content check of its animator's <see cref="AnimBase"/>.</summary>
    public virtual IEnumerable<string> FindProblems() => [];

    protected IEnumerable<string> CheckParameter(string name, ParameterKind kind) =>
        Animator.Has(name, kind) ? [] : [$"A {GetType().Name} uses the {kind} parameter \"{name}\", which the animator doesn't have"];
}

/// <summary>Closes the engine's three state callbacks, so that no behaviour can bypass the phases of <see cref="AdvancedSMB"/>.</summary>
internal abstract class SealedSMB : AnimatorStateBase
{
    protected sealed override void OnEnter(StateInfo state) => DispatchEnter(state);

    protected sealed override void OnUpdate(StateInfo state) => DispatchUpdate(state);

    protected sealed override void OnExit(StateInfo state) => DispatchExit(state);

    private protected abstract void DispatchEnter(StateInfo state);

    private protected abstract void DispatchUpdate(StateInfo state);

    private protected abstract void DispatchExit(StateInfo state);
}

/// <summary>Splits a visit of a state into seven phases, which tell its crossfades from the time in between.</summary>
internal class AdvancedSMB : SealedSMB
{
    bool m_FirstFrameHappened,
        m_LastFrameHappened;

    /// <summary>The fade into the state begins.</summary>
    protected virtual void OnAdvancedStateEnter(StateInfo state) { }

    protected virtual void OnAdvancedTransitionToStateUpdate(StateInfo state) { }

    /// <summary>The first update after the fade in. A state that is interrupted before then gets neither this nor the pre-exit.</summary>
    protected virtual void OnAdvancedStatePostEnter(StateInfo state) { }

    protected virtual void OnAdvancedStateNoTransitionUpdate(StateInfo state) { }

    /// <summary>The first update of the fade out. A transition without a fade skips it.</summary>
    protected virtual void OnAdvancedStatePreExit(StateInfo state) { }

    protected virtual void OnAdvancedTransitionFromStateUpdate(StateInfo state) { }

    /// <summary>The state has faded out.</summary>
    protected virtual void OnAdvancedStateExit(StateInfo state) { }

    private protected sealed override void DispatchEnter(StateInfo state)
    {
        m_FirstFrameHappened = false;
        OnAdvancedStateEnter(state);
    }

    private protected sealed override void DispatchUpdate(StateInfo state)
    {
        if (!Animator.Object.ActiveSelf)
            return;

        if (Animator.Next(LayerIndex) is { } next)
        {
            UpdateInTransition(state, next);
        }
        else if (m_FirstFrameHappened)
        {
            OnAdvancedStateNoTransitionUpdate(state);
        }
        else
        {
            m_FirstFrameHappened = true;
            OnAdvancedStatePostEnter(state);
        }
    }

    private protected sealed override void DispatchExit(StateInfo state)
    {
        m_LastFrameHappened = false;
        OnAdvancedStateExit(state);
    }

    void UpdateInTransition(StateInfo state, StateInfo next)
    {
        if (next.Hash == state.Hash)
            OnAdvancedTransitionToStateUpdate(state);

        if (m_FirstFrameHappened && !m_LastFrameHappened)
        {
            m_LastFrameHappened = true;
            OnAdvancedStatePreExit(state);
        }

        if (Animator.Current(LayerIndex).Hash == state.Hash)
            OnAdvancedTransitionFromStateUpdate(state);
    }
}
