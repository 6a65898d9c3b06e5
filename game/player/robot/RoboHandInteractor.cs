/// <summary>
/// A robot's hand. It hovers, grabs and lets go like the player's, but at the select button of one of the player's controllers, and
/// it stays on its arm. Leave <c>controller</c> at <c>None</c>: the player's controllers each have a hand already.
/// </summary>
internal sealed class RoboHandInteractor : VXInteractorHand
{
    internal required VXInput.Controller _buttonInputController;

    protected override VXInput.Controller SelectController => _buttonInputController;

    protected override bool FollowsTrackedNode => false;

    /// <summary>Switching off also ends the hover, which only an update would otherwise do.</summary>
    public override void SetActive(bool active)
    {
        base.SetActive(active);
        if (!active)
            OnHoverEnter(null);
    }
}
