/// <summary>Base class of buttons: raises channels on press and release, and listens to one that releases the button.</summary>
internal abstract class PushButtonBase : VXTouchInteractiveObject
{
    internal readonly EventDelegates _EventDelegates = new();
    internal readonly Listeners _Listeners = new();

    public override bool Activate(VXInteractorBase? interactor, bool sendActivationEvent)
    {
        // A hand that approached while the button was selectable is still tracked after it stops being so.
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
        Hear(_Listeners.DeactivateButton, ForceDeactivate);
    }

    /// <summary>The world direction opposite to that in which a cap sinks.</summary>
    protected static Vector3 Against(Vector3 localMoveAmount, Transform cap) =>
        -(cap.Parent?.DirectionToWorld(localMoveAmount) ?? localMoveAmount).Normalized();

    // Buttons can't be grabbed, and a hand that moves away doesn't release them.
    protected sealed override void OnHandSelect(VXInteractorBase interactor) { }

    protected sealed override void OnHandDeselect(VXInteractorBase interactor) { }

    protected sealed override void OnHandHoverExit(VXInteractorBase interactor) { }

    internal sealed class EventDelegates
    {
        public BasicEventData? OnActivate,
            OnDeactivate;
    }

    internal sealed class Listeners
    {
        public BasicEventData? DeactivateButton;
    }
}
