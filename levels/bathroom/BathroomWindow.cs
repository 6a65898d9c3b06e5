using Vorlix;

/// <summary>
/// Lets the sash rest in other places in each orientation of the room, which is also its state. A sash that must shut waits for the player
/// to see it.
/// </summary>
internal sealed class BathroomWindow : StateMachine
{
    const float SETTLE_DELAY = 1.25f; // seconds
    const float OPEN = 0.1f; // share of the sash's travel
    const int SHUT = 0;

    /// <summary>Holds one set of options for each orientation.</summary>
    internal required SettleOptionsSwitcher _SettleOptionsSwitcher;

    /// <summary>Met while the player is in the room.</summary>
    internal required ConditionChecker _IsSeen;

    internal readonly Listeners _Listeners = new();

    bool _isSettleDue,
        _isFalling;

    /// <summary>Run when an open sash has fallen shut by itself.</summary>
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
        Hear(_IsSeen.OnConditionsUpdated, _ => SettleIfSeen());
        Hear(() => Sash.OnSettle += OnSettled, () => Sash.OnSettle -= OnSettled);
    }

    protected override void SetType() => StateMachineType = Type.Generic;

    void OnBathroomOrientationChanged(int orientationIndex)
    {
        SetState(orientationIndex);
        _SettleOptionsSwitcher.ApplySettleOptionsToAnchoredObject(orientationIndex, evaluateSettleLocation: false, delay: 0);
        _isSettleDue = true;
        SettleIfSeen();
    }

    void SettleIfSeen()
    {
        if (!_isSettleDue || !_IsSeen.AllConditionsMet)
            return;

        _isSettleDue = false;
        CallLater(Settle, SETTLE_DELAY);
    }

    void Settle()
    {
        _isFalling = Sash.GetNearestSettleLocation() == SHUT && Sash.NormalizedCurrentMovementAmount > OPEN;
        Sash.SettleIntoNearestLockLocation();
    }

    void OnSettled(int location)
    {
        if (_isFalling && location == SHUT)
            OnSlammed.Run();

        _isFalling = false;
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
