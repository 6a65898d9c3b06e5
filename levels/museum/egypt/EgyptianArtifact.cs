/// <summary>
/// A figure of two turnable layers with a plunger, which asks whether they are right. Solved, it opens and brings up the power button
/// of the boom box.
/// </summary>
// Later than the button that it hides: an inactive one finds no colliders of its own when it is created.
[Order(Order.DEFAULT + 1)]
internal sealed class EgyptianArtifact : StateMachine
{
    const int PLUNGER_UP = 1;

    [SoundName]
    const string SOLVE_SOUND = "ArtifactTable_Solve";

    internal required AnchoredInteractiveObject _Plunger,
        _MiddleLayer,
        _TopLayer,
        _Table;

    /// <summary>Sinks the plunger away.</summary>
    internal required TriggeredObjectBase _PlungerSlider;

    internal required MoverTriggeredObject _PowerButtonMover,
        _Door;
    internal required PushButtonAdvanced _PowerButton;
    internal required SceneObject _closedLOD,
        _openLOD;
    internal readonly Delegates _Delegates = new();

    public enum State
    {
        NotComplete = 0,
        Complete = 1,
    }

    public bool IsComplete { get; private set; }

    // Each layer has two locations for the face that counts, for either way round.
    bool IsRight =>
        _MiddleLayer.SettleOptions.CurrentSettleLocationIndex is 1 or 6 && _TopLayer.SettleOptions.CurrentSettleLocationIndex is 2 or 5;

    public void OnPlungerSettle(int settleIndex)
    {
        if (settleIndex == PLUNGER_UP || IsComplete || !IsRight)
            return;

        ShowLook(isOpen: true);
        Complete();
        SetState((int)State.Complete);
    }

    /// <summary>Brings up the power button without the right layers. The state isn't saved.</summary>
    public void Solve_DEBUG()
    {
        if (!IsComplete)
            Complete();
    }

    public override void LoadIntoState(int stateIndex)
    {
        base.LoadIntoState(stateIndex);
        var isComplete = stateIndex == (int)State.Complete;
        // Some saved games have the table locked by an alarm.
        _Table.SetCanBeSelected(true);
        ShowLook(isComplete);
        _PowerButton.Object.ActiveSelf = isComplete;
        if (!isComplete)
            return;

        IsComplete = true;
        _Delegates.OnArtifactComplete?.Invoke();
        _PowerButton.SetCanBeSelected(true);
        _Plunger.Object.ActiveSelf = false;
        _Door.LoadIntoForwardState();
        _PowerButtonMover.LoadIntoForwardState();
    }

    public void OnSecurityTriggered() => ToggleInteractions(false);

    public void OnSecurityReset() => ToggleInteractions(true);

    public void ToggleInteractions(bool on)
    {
        foreach (var part in (ReadOnlySpan<AnchoredInteractiveObject>)[_Table, _Plunger])
        {
            if (on)
                part.UnlockSelection(this);
            else if (!IsComplete)
                part.LockSelection(this);
        }
    }

    protected override void SetType() => StateMachineType = Type.Generic;

    protected override void OnCreate()
    {
        base.OnCreate();
        if (LoadedFromSave)
            return;

        _PowerButton.Object.ActiveSelf = false;
        ShowLook(isOpen: false);
    }

    protected override void OnEnable() => Hear(_Plunger.OnSettle, OnPlungerSettle);

    void ShowLook(bool isOpen) => (_closedLOD.ActiveSelf, _openLOD.ActiveSelf) = (!isOpen, isOpen);

    void Complete()
    {
        IsComplete = true;
        _Plunger.SetCanBeSelected(false);
        _Delegates.OnArtifactComplete?.Invoke();
        StartRoutine(Reveal());
    }

    IEnumerator Reveal()
    {
        yield return null;
        VXAudioManager.PlaySound3DAtTransform(SOLVE_SOUND, Transform, pitch: 1);
        yield return UntilPlayed(_PlungerSlider.PlayForward());
        yield return UntilPlayed(_Door.PlayForward());

        _PowerButton.SetCanBeSelected(false);
        _PowerButton.Object.ActiveSelf = true;
        _Plunger.Object.ActiveSelf = false;
        yield return UntilPlayed(_Door.PlayReverse());

        _PowerButtonMover.PlayForward();
        Object.Get<StingerEventTrigger>()?.PlayStinger();
        yield return UntilPlayed(_PowerButtonMover);
        _PowerButton.SetCanBeSelected(true);
    }

    static IEnumerator UntilPlayed(TriggeredObjectBase prop)
    {
        while (prop.IsPlaying)
            yield return null;
    }

    internal sealed class Delegates
    {
        public BasicEventData? OnArtifactComplete;
    }
}
