/// <summary>The part of the waistband that a hand grabs. It moves nothing itself: the <see cref="PantsWaist"/> follows the hand.</summary>
internal sealed class PantsWaistInteractiveObject : VXInteractiveObjectBase
{
    internal required PantsWaist _PantsWaist;

    protected override void SetInteractionType() => InteractionType = Type.None;

    protected override void OnHandSelect(VXInteractorBase interactor)
    {
        base.OnHandSelect(interactor);
        if (interactor is HavrelHand hand)
            _PantsWaist.HandGrabbed(hand);
    }

    protected override void OnHandDeselect(VXInteractorBase interactor)
    {
        base.OnHandDeselect(interactor);
        if (interactor is HavrelHand hand)
            _PantsWaist.HandReleased(hand);
    }
}
