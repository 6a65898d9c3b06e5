/// <summary>
/// Lets the sash rest in other places in each orientation of the room, which is also its state. The player, who isn't in the room while it
/// turns, learns on arrival that the sash has fallen shut.
/// </summary>
internal sealed class BathroomWindow : StateMachine
{
    const float SETTLE_DELAY = 1.25f,
        SLAM_DELAY = 0.8f; // seconds

    const float OPEN = 0.1f; // share of the sash's travel
    const int SHUT = 0;

    /// <summary>Holds one set of options for each orientation.</summary>
    internal required SettleOptionsSwitcher _SettleOptionsSwitcher;

    /// <summary>Met while the player is in the room.</summary>
    internal required ConditionChecker _IsSeen;

    internal readonly Listeners _Listeners = new();

    bool _wasOpen,
        _isSlamDue;

    /// <summary>Run once an open sash has fallen shut by itself, and the player is there.</summary>
    public VXCallback OnSlammed { get; } = new();

    AnchoredInteractiveObject Sash => _SettleOptionsSwitcher._AnchoredObject;

    public override void LoadIntoState(int stateIndex)
    {
        base.LoadIntoState(stateIndex);
        _SettleOptionsSwitcher.ApplySettleOptionsToAnchoredObject(stateIndex, evaluateSettleLocation: true, delay: -1);
    }

    protected override void OnEnable()
    {
        Hear(_Listeners.OnBathroomOrientationChanged, OnBathroomOrientationChanged);
        Hear(_IsSeen.OnConditionsUpdated, _ => SlamIfSeen());
        Hear(Sash.OnSettle, OnSettled);
    }

    protected override void SetType() => StateMachineType = Type.Generic;

    void OnBathroomOrientationChanged(int orientationIndex)
    {
        SetState(orientationIndex);
        _wasOpen = Sash.NormalizedCurrentMovementAmount > OPEN;
        _SettleOptionsSwitcher.ApplySettleOptionsToAnchoredObject(orientationIndex, evaluateSettleLocation: true, SETTLE_DELAY);
    }

    void OnSettled(int location)
    {
        _isSlamDue |= _wasOpen && location == SHUT;
        _wasOpen = false;
        SlamIfSeen();
    }

    void SlamIfSeen()
    {
        if (!_isSlamDue || !_IsSeen.AllConditionsMet)
            return;

        _isSlamDue = false;
        CallLater(OnSlammed.Run, SLAM_DELAY);
    }

    internal sealed class Listeners
    {
        public IntEventData? OnBathroomOrientationChanged;
    }
}

/// <summary>The handle of the locked window, at which a hand can pull in vain.</summary>
internal sealed class LockedHandle : Component, ITouchZone
{
    [Term]
    public string? HoldTerm => "Bathroom_Pull";
}

/// <summary>The glass of the locked window, to which a key may be held in vain.</summary>
internal sealed class LockedPane : Component, IRecipient
{
    public bool TakesByHand => false;
}
