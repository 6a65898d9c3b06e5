/// <summary>
/// At night, puts the boy back to waiting for a thing, or to holding one. The television would have him watch whenever the dial or the show
/// changes, and then he would never hold out his hand.
/// </summary>
internal sealed class KidWaitsAgain : Component
{
    internal required KidCharacter _Kid;

    public void WaitAgain() => StartRoutine(WaitAFrame());

    /// <summary>The television tells several listeners, in any order.</summary>
    IEnumerator WaitAFrame()
    {
        yield return null;
        var hand = _Kid.GetBodyAttachPoint(CharacterBase.BodyPart.HandRight);
        _Kid.SetState((int)(hand?.AttachedItem is null ? KidCharacter.State.WaitingForItem : KidCharacter.State.HoldingItem));
    }
}
