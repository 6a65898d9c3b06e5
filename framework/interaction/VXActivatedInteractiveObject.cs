/*
 * Turns hand selection into an on/off state with an event for each change. The base class's
 * OnSelect and OnDeselect reach Activate and Deactivate through the hand hooks, and the hover
 * hooks feed the same path when the select button is already held.
 */
namespace Vorlix.InteractionSystem;

/// <summary>Active while a hand selects it. Entering or leaving it with the select button held also selects or deselects it.</summary>
internal class VXActivatedInteractiveObject : VXInteractiveObjectBase
{
    public sealed class ActivationEvent : VXEvent;

    bool _activated;

    public ActivationEvent OnActivate { get; } = new();
    public ActivationEvent OnDeactivate { get; } = new();

    /// <summary>
    /// Returns false without raising the event when already active, so repeated selects are
    /// harmless. Listeners run before the flag changes.
    /// </summary>
    public virtual bool Activate()
    {
        if (_activated)
            return false;

        OnActivate.Raise();
        _activated = true;
        return true;
    }

    public virtual bool Deactivate()
    {
        if (!_activated)
            return false;

        OnDeactivate.Raise();
        _activated = false;
        return true;
    }

    protected override void SetInteractionType() => InteractionType = Type.Activated;

    protected override void OnCreate()
    {
        base.OnCreate();
        _checkHoverEventsWhileInteracted = true;
    }

    protected override void OnHandSelect(VXInteractorBase interactor) => Activate();

    protected override void OnHandDeselect(VXInteractorBase interactor) => Deactivate();

    protected override void OnHandHoverEnter(VXInteractorBase interactor)
    {
        // Goes through OnSelect, not straight to Activate, so that selectability and a listener's
        // refusal still count.
        if (IsSelectHeld(interactor))
            OnSelect(interactor);
    }

    protected override void OnHandHoverExit(VXInteractorBase interactor)
    {
        if (IsSelectHeld(interactor))
            OnDeselect(interactor);
    }

    static bool IsSelectHeld(VXInteractorBase interactor) => VXInput.GetButton(interactor.selectButton, interactor.controller);
}
