/// <summary>Has a creature that is put into a chute look up at the player.</summary>
internal sealed class ZedAveveAttachReaction : AttachReactionBase
{
    internal required ZedAveveBase _ZedAveve;

    protected override IEnumerator GetReactionRoutine(AttachSettings settings) =>
        settings.ReactionRoutine == nameof(ZedAveveChute) ? ZedAveveChute(settings) : base.GetReactionRoutine(settings);

    IEnumerator ZedAveveChute(AttachSettings settings)
    {
        yield return null;
        _ZedAveve.LookAt.SetLookingAtPlayer(true, playerInPosition: true);
        yield return Settle(settings);
    }
}
