/// <summary>The booth's machine draws a ticket in. One that it doesn't keep comes out again.</summary>
internal sealed class MuseumTicketAttachReaction : AttachReactionBase
{
    const float FEED_DISTANCE = 0.3f; // metres

    // Seconds.
    const float FEED_TIME = 1,
        RETURN_TIME = 0.5f,
        FADE_TIME = 0.2f;

    [SoundName]
    const string FEED_SOUND = "TicketMachine_Feed_Loop";

    static readonly Vector3 _feed = -FEED_DISTANCE * Vector3.UnitZ;

    Voice? _soundLoop;

    protected override IEnumerator GetReactionRoutine(AttachSettings settings) =>
        settings.ReactionRoutine == nameof(TicketTaker) ? TicketTaker(settings) : base.GetReactionRoutine(settings);

    protected override void ReactionComplete()
    {
        base.ReactionComplete();
        // Attached items snap to their seat, which is the slot's mouth. One that was kept stays inside.
        if (_currentAttachSettings.IsFinalAttachPoint)
            Transform.LocalPosition += _feed;
    }

    protected override void OnDisable()
    {
        base.OnDisable();
        _soundLoop?.Stop();
    }

    IEnumerator TicketTaker(AttachSettings settings)
    {
        // The player lets go somewhere near the slot.
        yield return Settle(settings);

        _soundLoop?.Stop();
        _soundLoop = VXAudioManager.PlaySound3DAtTransform(FEED_SOUND, Transform);
        yield return Move(_feed, FEED_TIME);
        if (!settings.IsFinalAttachPoint)
        {
            Move(-_feed, RETURN_TIME);
            yield return null;
        }

        _soundLoop?.FadeOut(FADE_TIME);
    }

    Tween Move(Vector3 offset, float seconds) =>
        Tween.LocalPosition(Transform, Transform.LocalPosition + offset, seconds).Ease(Ease.Linear);
}
