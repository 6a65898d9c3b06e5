/// <summary>Lets the sash rest in other places in each orientation of the room, which is also its state.</summary>
internal sealed class BathroomWindow : StateMachine
{
    const float SETTLE_DELAY = 1.25f; // seconds

    /// <summary>Holds one set of options for each orientation.</summary>
    internal required SettleOptionsSwitcher _SettleOptionsSwitcher;

    internal readonly Listeners _Listeners = new();

    public override void LoadIntoState(int stateIndex)
    {
        base.LoadIntoState(stateIndex);
        _SettleOptionsSwitcher.ApplySettleOptionsToAnchoredObject(stateIndex, evaluateSettleLocation: true, delay: -1);
    }

    protected override void OnEnable() => Hear(_Listeners.OnBathroomOrientationChanged, OnBathroomOrientationChanged);

    protected override void SetType() => StateMachineType = Type.Generic;

    void OnBathroomOrientationChanged(int orientationIndex)
    {
        SetState(orientationIndex);
        _SettleOptionsSwitcher.ApplySettleOptionsToAnchoredObject(orientationIndex, evaluateSettleLocation: true, SETTLE_DELAY);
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
