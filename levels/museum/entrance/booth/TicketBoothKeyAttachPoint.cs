/// <summary>The nail by the booth. Its key shows when the clerk goes home, and on every later visit.</summary>
internal sealed class TicketBoothKeyAttachPoint : StateMachine
{
    internal required ItemAttachPoint _AttachPoint;
    internal readonly Listeners _Listeners = new();

    public enum State
    {
        Disabled = 0,
        Enabled = 1,
    }

    /// <summary>
    /// Index 1 shows the location's object and 0 hides it. With another index, or without a
    /// location, nothing is touched.
    /// </summary>
    public override void LoadIntoState(int stateIndex)
    {
        base.LoadIntoState(stateIndex);
        if (stateIndex is (int)State.Disabled or (int)State.Enabled)
            _AttachPoint._OptionalAttachLocation?.Object.ActiveSelf = stateIndex == (int)State.Enabled;
    }

    protected override void OnEnable()
    {
        Hear(_Listeners.OnEnableAttachPointLocation, OnEnableAttachPointLocation);
        Hear(_Listeners.OnSetStateEnabled, OnSetStateEnabled);
    }

    protected override void SetType() => StateMachineType = Type.Generic;

    /// <summary>
    /// The state stays as it was here, so loading state 0 afterwards would hide the key again.
    /// OnSetStateEnabled is the event that moves the state to 1, and a sequence that should last
    /// needs both.
    /// </summary>
    void OnEnableAttachPointLocation() => _AttachPoint._OptionalAttachLocation?.Object.ActiveSelf = true;

    void OnSetStateEnabled() => SetState((int)State.Enabled);

    internal sealed class Listeners
    {
        public BasicEventData? OnEnableAttachPointLocation,
            OnSetStateEnabled;
    }
}
