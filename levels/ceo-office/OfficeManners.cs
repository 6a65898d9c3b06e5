/// <summary>What everybody in the CEO's office does alike.</summary>
internal static class OfficeManners
{
    /// <summary>Has a character say NAME_Hit_Line to whoever throws something at them, except in the middle of a scene.</summary>
    public static void AnswerHits(this RemarkSpeaker speaker, CharacterBase character) =>
        ChannelRelay
            .On(character.Object.Get<BodyCollision>()!.OnHit)
            .Where(static _ => !VXTeleportManager.GetLocked())
            .Call(speaker.Remarks("Hit"));
}
