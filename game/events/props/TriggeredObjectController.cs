/// <summary>
/// A prop that plays several props together, and completes when none of them is playing. Cancelling it lets them play on.
/// </summary>
internal sealed class TriggeredObjectController : TriggeredObjectBase
{
    /// <summary>
    /// PlayAll and GoAllToState act on these in list order; AnyObjectsPlaying reads the same list
    /// to tell when the play is over.
    /// </summary>
    internal required IReadOnlyList<TriggeredObjectBase> _TriggeredObjects;

    public void PlayAll(bool forward)
    {
        foreach (var prop in _TriggeredObjects)
        {
            if (forward)
                prop.PlayForward();
            else
                prop.PlayReverse();
        }
    }

    public bool AnyObjectsPlaying()
    {
        for (var i = 0; i < _TriggeredObjects.Count; i++)
        {
            if (_TriggeredObjects[i].IsPlaying)
                return true;
        }

        return false;
    }

    protected override IEnumerator PlayForwardRoutine() => PlayAllAndWait(forward: true);

    protected override IEnumerator PlayReverseRoutine() => PlayAllAndWait(forward: false);

    protected override void GoToForwardState() => GoAllToState(State.Forward);

    protected override void GoToReverseState() => GoAllToState(State.Reverse);

    /// <summary>
    /// The props are started before the first check, so a prop counts only if IsPlaying is already
    /// true by then. With an empty list the routine ends without waiting a frame.
    /// </summary>
    IEnumerator PlayAllAndWait(bool forward)
    {
        PlayAll(forward);
        // Asks each frame whether a prop is playing, whoever started it, so one that other code
        // plays meanwhile prolongs the wait.
        while (AnyObjectsPlaying())
            yield return null;
    }

    void GoAllToState(State state)
    {
        foreach (var prop in _TriggeredObjects)
            prop.GoToState(state);
    }
}
