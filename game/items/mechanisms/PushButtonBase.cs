using Vorlix.InteractionSystem;

/// <summary>What all buttons have: channels that tell when they are pushed and released, and one that releases them.</summary>
internal abstract class PushButtonBase : VXTouchInteractiveObject
{
    internal readonly EventDelegates _EventDelegates = new();
    internal readonly Listeners _Listeners = new();

    public override bool Activate(VXInteractorBase? interactor, bool sendActivationEvent)
    {
        // A hand that came near while it still worked is watched on, also when it no longer does.
        if ((interactor is not null && !CanBeSelected()) || !base.Activate(interactor, sendActivationEvent))
            return false;

        if (sendActivationEvent)
            _EventDelegates.OnActivate?.Invoke();

        return true;
    }

    public override bool Deactivate()
    {
        if (!base.Deactivate())
            return false;

        _EventDelegates.OnDeactivate?.Invoke();
        return true;
    }

    public void ForceDeactivate() => Deactivate();

    protected override void OnEnable()
    {
        base.OnEnable();
        _Listeners.DeactivateButton?.Subscribe(ForceDeactivate);
    }

    protected override void OnDisable()
    {
        base.OnDisable();
        _Listeners.DeactivateButton?.Unsubscribe(ForceDeactivate);
    }

    // Nobody takes a button along, and a hand that leaves it doesn't release it.
    protected sealed override void OnHandSelect(VXInteractorBase interactor) { }

    protected sealed override void OnHandDeselect(VXInteractorBase interactor) { }

    protected sealed override void OnHandHoverExit(VXInteractorBase interactor) { }

    internal sealed class EventDelegates
    {
        public BasicEventData? OnActivate, OnDeactivate;
    }

    internal sealed class Listeners
    {
        public BasicEventData? DeactivateButton;
    }
}
