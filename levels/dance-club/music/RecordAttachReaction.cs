/// <summary>Lays a record on the club's turntable without a motion of its own: the player's mover carries it in.</summary>
internal sealed class RecordAttachReaction : AttachReactionBase
{
    protected override IEnumerator GetReactionRoutine(AttachSettings settings) =>
        settings.ReactionRoutine == nameof(DanceClubRecordPlayer) ? NoReactionRoutine() : base.GetReactionRoutine(settings);
}
