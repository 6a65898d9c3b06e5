/// <summary>Opens the door of one of the museum's wings, for good.</summary>
internal sealed class UnlockMuseumExhibit : PuzzleCompleteResultBase
{
    internal required TriggeredObjectBase _DoorTriggeredObject;

    public void OpenExhibit() => Play();

    /// <summary>
    /// Puts the door straight into its place: forward for a completed puzzle, reverse for any other
    /// state.
    /// </summary>
    public override void LoadIntoState(int stateIndex)
    {
        base.LoadIntoState(stateIndex);
        if (stateIndex == (int)State.Complete)
            _DoorTriggeredObject.LoadIntoForwardState();
        else
            _DoorTriggeredObject.LoadIntoReverseState();
    }

    /// <summary>
    /// An overridden start must move the door as well, so it takes the same path as a load.
    /// </summary>
    public override void OverrideInitialState(int stateIndex) => LoadIntoState(stateIndex);

    /// <summary>
    /// Starts the door and ends at once, without waiting for it to finish.
    /// </summary>
    protected override IEnumerator ResultRoutine()
    {
        _DoorTriggeredObject.PlayForward();
        yield break;
    }

    /// <summary>
    /// Nothing is left to do, as ResultRoutine and LoadIntoState already see to the door.
    /// </summary>
    protected override void FinalResultState() { }
}

/// <summary>Marks Egypt's gate.</summary>
internal sealed class UnlockEgyptExhibit : Component;
