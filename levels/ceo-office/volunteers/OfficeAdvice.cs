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
}
