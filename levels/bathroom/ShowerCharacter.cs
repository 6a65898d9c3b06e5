/// <summary>The museum's guard under the bathroom's shower. He is there from the moment he flees from the museum.</summary>
internal sealed class ShowerCharacter : CharacterBase
{
    internal readonly Listeners _Listeners = new();

    State _currentState;

    /// <summary>
    /// SetState casts its state index straight to this, so the numbers are the indices and must
    /// stay in step with whatever passes or stores them.
    /// </summary>
    public enum State
    {
        Hidden = 0,
        Visible = 1,
    }

    public static CharacterRow Row =>
        new("ShowerGuard", "bathroom/shower_guard")
        {
            Fidgets = [],
            Extend = static cast =>
            {
                cast.Graph.Trigger("toiletFlush");
                cast.Base.State("Scrub", cast.Clip("scrub").Looped());
                cast.Base.State("Flush", cast.Clip("flush"));
                // He stands until isAwake holds, then scrubs in a loop. A flush breaks into any
                // state, and when its clip ends he goes on scrubbing, not standing.
                cast.Base.From("Standing").To("Scrub", 0.2f).If("isAwake");
                cast.Base.FromAny().To("Flush", 0.1f).If("toiletFlush");
                cast.Base.From("Flush").To("Scrub", 0.3f).AtEnd();
            },
        };

    public ShowerCharacterAnim? Anim { get; private set; }

    public override void SetState(int stateIndex)
    {
        base.SetState(stateIndex);
        // Kept so that DetermineStartingVisibility can repeat the choice if SetState ran before
        // it.
        _currentState = (State)stateIndex;
        ToggleVisibility(_currentState == State.Visible);
    }

    protected override void OnEnable()
    {
        Hear(_Listeners.OnGuardGoToBathroom, OnGuardGoToBathroom);
        Hear(_Listeners.OnToiletFlushed, OnToiletFlushed);
    }

    /// <summary>
    /// After loading a save it leaves the visibility alone, so only SetState decides it then.
    /// </summary>
    protected override void DetermineStartingVisibility()
    {
        // The guard may have arrived in the first frame.
        if (!LoadedFromSave)
            ToggleVisibility(_currentState == State.Visible);
    }

    /// <summary>
    /// Gives null for an animator of another type, and OnToiletFlushed then does nothing.
    /// </summary>
    protected override void InitAnimReferences() => Anim = _Anim as ShowerCharacterAnim;

    void OnGuardGoToBathroom() => SetState((int)State.Visible);

    void OnToiletFlushed() => Anim?.ToiletFlushed();

    internal sealed class Listeners
    {
        public BasicEventData? OnGuardGoToBathroom,
            OnToiletFlushed;
    }
}

internal sealed class ShowerCharacterAnim : CharacterAnim
{
    public void ToiletFlushed() => SetTrigger(AnimHashIDs.TOILET_FLUSH_TRIGGER);
}
