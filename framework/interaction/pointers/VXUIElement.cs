/*
 * Passes hand hover and selection from the interactive object callbacks to the input module, with
 * this object as the canvas control.
 */
namespace Vorlix.InteractionSystem;

/// <summary>Lets hands operate a control on a canvas. Needs a collider around the control.</summary>
internal sealed class VXUIElement : VXInteractiveObjectBase
{
    /// <summary>
    /// Null both without a module and while hand interactions are off, so the calls through it do
    /// nothing.
    /// </summary>
    static VXInputModule? Module => VXInputModule.instance is { allowHandInteractions: true } module ? module : null;

    protected override void SetInteractionType() => InteractionType = Type.UI;

    protected override void OnHandHoverEnter(VXInteractorBase interactor)
    {
        base.OnHandHoverEnter(interactor);
        Module?.OnHoverEnterHand(Object);
    }

    protected override void OnHandHoverExit(VXInteractorBase interactor)
    {
        base.OnHandHoverExit(interactor);
        Module?.OnHoverExitHand(Object);
    }

    protected override void OnHandSelect(VXInteractorBase interactor) => Module?.OnSelectHand(Object, interactor);

    /// <summary>
    /// Skips the setting check, so a press begun before hand interactions were switched off still
    /// ends.
    /// </summary>
    protected override void OnHandDeselect(VXInteractorBase interactor) => VXInputModule.instance?.OnDeselectHand(interactor);
}
