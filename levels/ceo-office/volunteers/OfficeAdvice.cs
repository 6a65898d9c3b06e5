/// <summary>What somebody in the office has to say to a player who is stuck.</summary>
internal abstract class OfficeAdvice(CEOOffice office) : RoomPart(office)
{
    /// <summary>Has a character say something once the player has stood at a point for a while without knowing what to do.</summary>
    /// <returns>Raise it to have the hint said at once.</returns>
    protected BasicEventData HintAt(
        VXTeleportPointData place,
        CharacterRow row,
        RemarkSpeaker speaker,
        string key,
        Func<bool> isStuck,
        float patience = StuckTimer.PATIENCE
    )
    {
        var due = StuckAt(place, $"{row.Name}_{key}", isStuck, patience);
        ChannelRelay.On(due).Call(speaker.Answers(key, reason: isStuck));
        return due;
    }

    /// <summary>Raised once the player has stood at a point for a while without knowing what to do.</summary>
    protected BasicEventData StuckAt(VXTeleportPointData place, string hint, Func<bool> isStuck, float patience = StuckTimer.PATIENCE)
    {
        var due = Channel($"{hint}_Due");
        Place(
            $"{hint}_Timer",
            new StuckTimer
            {
                _TPData = place,
                _isStuck = isStuck,
                _patience = patience,
                _Delegates = { OnStuck = due },
            }
        );
        return due;
    }

    /// <summary>Has a volunteer answer a hand or a gift at their face: with the hint that is due, if there is one.</summary>
    /// <param name="released">Said once they are released and need nothing.</param>
    protected static void AnswerAtFace(
        TestSubjectCharacter volunteer,
        RemarkSpeaker speaker,
        Action released,
        params (Func<bool> IsDue, BasicEventData Hint)[] hints
    )
    {
        const float FACE = 0.3f; // metres
        var (met, offered) = (speaker.Remarks("Met"), speaker.Remarks("Offered"));
        ReachWatcher
            .Place($"{volunteer.Object.Name} asked", volunteer, FACE)
            .Where(_ => volunteer.CurrentState is TestSubjectCharacter.State.TalkedToPlayer or TestSubjectCharacter.State.Released)
            .Call(item =>
            {
                if (item is not null && !volunteer.IsReleased)
                    offered();
                else if (Array.Find(hints, static hint => hint.IsDue()).Hint is { } due)
                    due.Invoke();
                else
                    (volunteer.IsReleased ? released : met)();
            });
    }
}
