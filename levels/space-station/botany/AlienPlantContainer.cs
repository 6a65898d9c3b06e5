/// <summary>
/// The plant's jar. Whoever waters it while it is open gets the plant back; while the plant is out, the lid can't be shut.
/// </summary>
internal sealed class AlienPlantContainer : StateMachine
{
    const float LID_OWN_DELAY = -1; // below 0: as long as its own settings say
    /// <summary>
    /// As long as AlienPlant.PLANT_GROW_DURATION, which is also the time the plant takes to shrink;
    /// if that grows, this must too, or the lid starts to shut on the stem.
    /// </summary>
    const float CLOSE_DELAY = 3; // seconds

    /// <summary>Forward is open.</summary>
    internal required TriggeredObjectBase _Lid;

    internal required AlienPlant _AlienPlant;
    internal readonly Listeners _Listeners = new();

    /// <summary>
    /// What was last asked of the lid, not where it is: it changes at once, even while a delayed
    /// move still waits.
    /// </summary>
    bool _isOpen;

    public enum State
    {
        Closed = 0,
        Opened = 1,
    }

    public override void LoadIntoState(int stateIndex)
    {
        base.LoadIntoState(stateIndex);
        ToggleLidOpen(stateIndex == (int)State.Opened, instantly: true, LID_OWN_DELAY);
    }

    public override void OverrideInitialState(int stateIndex)
    {
        base.OverrideInitialState(stateIndex);
        ToggleLidOpen(stateIndex == (int)State.Opened, instantly: true, LID_OWN_DELAY);
    }

    /// <param name="delay">Seconds; negative for the lid's own delay.</param>
    public void ToggleLidOpen(bool open, bool instantly, float delay)
    {
        // Only closing can be blocked. The plant counts as Grown from the start of its growth
        // until it begins to shrink, not just at full size.
        var isBlocked = !open && _AlienPlant.CurrentState == AlienPlant.State.Grown;
        if (isBlocked || open == _isOpen)
            return;

        _isOpen = open;
        MoveLid(open, instantly, delay);
        // Covers a lid opened under running sprinklers; OnSprinklersToggled covers sprinklers that
        // start over an open jar.
        if (open && SpaceStationSprinkler.IsActive)
            _AlienPlant.Grow(instantly: false);

        SetState((int)(open ? State.Opened : State.Closed));
    }

    protected override void SetType() => StateMachineType = Type.Generic;

    protected override void OnEnable()
    {
        Hear(_Listeners.OnLidToggleOpen, OnLidToggleOpen);
        Hear(SpaceStationSprinkler.OnActiveStateUpdated, OnSprinklersToggled);
        Hear(_AlienPlant.OnStateUpdated, OnPlantStateUpdated);
    }

    void OnLidToggleOpen(bool open) => ToggleLidOpen(open, instantly: false, LID_OWN_DELAY);

    void OnSprinklersToggled(bool areActive)
    {
        if (areActive && _isOpen)
            _AlienPlant.Grow(instantly: false);
    }

    void OnPlantStateUpdated(int stateIndex)
    {
        // The plant becomes NotGrown as its shrinking begins, so the closing is no longer blocked,
        // but has to wait until the stem is back. Sprinklers that start during those 3 seconds
        // grow nothing, as _isOpen is already false.
        if (stateIndex == (int)AlienPlant.State.NotGrown)
            ToggleLidOpen(false, instantly: false, CLOSE_DELAY);
    }

    void MoveLid(bool open, bool instantly, float delay)
    {
        // A jump to the end position takes no delay, so the value passed while loading has no
        // effect.
        if (instantly)
            _Lid.GoToState(open ? TriggeredObjectBase.State.Forward : TriggeredObjectBase.State.Reverse);
        else if (open)
            _Lid.PlayForward(delay);
        else
            _Lid.PlayReverse(delay);
    }

    internal sealed class Listeners
    {
        public BoolEventData? OnLidToggleOpen;
    }
}
