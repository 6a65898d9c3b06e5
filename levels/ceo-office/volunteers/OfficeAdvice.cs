/// <summary>What somebody in the office has to say to a player who is stuck.</summary>
internal abstract class OfficeAdvice(CEOOffice office) : RoomPart(office)
{
    /// <summary>Has a character say something once the player has stood at a point for a while without knowing what to do.</summary>
    protected void HintAt(
        VXTeleportPointData place,
        CharacterRow row,
        RemarkSpeaker speaker,
        string key,
        Func<bool> isStuck,
        float patience = StuckTimer.PATIENCE
    ) => ChannelRelay.On(StuckAt(place, $"{row.Name}_{key}", isStuck, patience)).Call(speaker.Answers(key, reason: isStuck));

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
