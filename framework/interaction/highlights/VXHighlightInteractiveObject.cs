/*
 * Turns hover and select events into highlights. OnCreate looks up the interactive object, and
 * OnEnable subscribes handlers to it that go through Highlight.
 */
namespace Vorlix.InteractionSystem;

/// <summary>Highlights an interactive object while it is hovered and selectable.</summary>
internal sealed class VXHighlightInteractiveObject : VXHighlight
{
    VXInteractiveObjectBase? _InteractiveObject;

    public override void Highlight(bool on, Material? materialOverride = null)
    {
        // Only switching on is gated, so a highlight can still be removed once the object stops
        // being selectable. Without an interactive object the check yields null, which is not
        // false, and the highlight goes through.
        if (!on || _InteractiveObject?.CanBeSelected() != false)
            base.Highlight(on, materialOverride);
    }

    protected override void OnCreate()
    {
        base.OnCreate();
        _InteractiveObject = Object.Get<VXInteractiveObjectBase>();
    }

    protected override void OnEnable()
    {
        Hear(_InteractiveObject?.OnHoverEnterByInteractor, ShowHighlight);
        Hear(_InteractiveObject?.OnHoverExitByInteractor, OnHoverExit);
        Hear(_InteractiveObject?.OnSelectByInteractor, HideHighlight);
    }

    void ShowHighlight(VXInteractiveObjectBase obj, VXInteractorBase interactor) => Highlight(true);

    void OnHoverExit(VXInteractiveObjectBase obj, VXInteractorBase interactor)
    {
        // Whoever holds it hovers it, too.
        if (obj.HoveringInteractors is [] || (obj.HoveringInteractors is [var last] && last == obj.GetInteractor()))
            Highlight(false);
    }

    void HideHighlight(VXInteractiveObjectBase obj, VXInteractorBase interactor) => Highlight(false);
}
