/// <summary>What Bud says once he is back from the video game, with his hair on fire.</summary>
internal sealed class BudsAdvice(CEOOffice office, Bud bud, KarenTestSubjectCharacter karen, Balloon lunchBalloon) : OfficeAdvice(office)
{
    const float HAND_AT_FLAME = 0.35f; // metres from the middle of Bud's quiff

    public override void Build()
    {
        // Seconds. Without this hint nobody thinks of the hat as a torch.
        const float THAW_PATIENCE = 4;
        var speaker = RemarkSpeaker.Place(bud.Character, VolunteerGraphs.Bud, bud.Speaker);
        speaker.AnswerHits(bud.Character);
        var thawHere = HintAt(OfficePlaces.Console, VolunteerGraphs.Bud, speaker, "Thaw", NeedsFlame, THAW_PATIENCE);
        // Bud calls it over to Karen's place, too.
        var thaw = StuckAt(OfficePlaces.Ice, $"{VolunteerGraphs.Bud.Name}_Thaw", NeedsFlame, THAW_PATIENCE);
        ChannelRelay.On(OfficeChannels.IceTried).Where(_ => NeedsFlame()).Raise(thaw);
        var darts = HintAt(OfficePlaces.Console, VolunteerGraphs.Bud, speaker, "Darts", NeedsLunch);
        // The idea was right, so whoever misses is told at once.
        ChannelRelay.On(OfficeChannels.LunchMissed).Where(static _ => !VXTeleportManager.GetLocked()).Call(speaker.Remarks("DartsAdvice"));

        const float BUTTER_SIZE = 0.14f; // metres
        var butter = bud.Character._HeldButterObj;
        ReachWatcher
            .Place("Bud's butter tried", butter.Transform, BUTTER_SIZE)
            .Where(_ => butter.ActiveInHierarchy)
            .Call(speaker.Remarks("Butter"));

        // One game was enough.
        var isOver = speaker.Remarks("GameOver");
        foreach (var push in (BasicEventData[])[OfficeChannels.ConsoleButtonPushed, OfficeChannels.ConsoleRefused])
            ChannelRelay.On(push).Where(_ => bud.Character.IsReleased).After(0.4f).Call(isOver);

        AnswerAtFace(bud.Character, speaker, isOver, (NeedsFlame, thawHere), (NeedsLunch, darts));

        // Not in the last scene, in which the burning hat is put away.
        ChannelRelay
            .On(OfficeChannels.HatBurns)
            .UnlessRestoring()
            .Is(false)
            .Where(_ => bud.Character.IsReleased && !VXTeleportManager.GetLocked())
            .Call(speaker.Remarks("HatOut"));

        var handAtFlame = Channel("Office_HandAtFlame");
        When(
                "Bud_HandAtFlame",
                new PlayerProximityCondition
                {
                    _OptionalProximityCenter = bud.Character._HairFlames.Transform,
                    _radius = HAND_AT_FLAME,
                    _trackHead = false,
                    _activatesItself = true,
                }
            )
            .Raises(handAtFlame);
        ChannelRelay
            .On(handAtFlame)
            .Where(_ => bud.Character._HairFlames.IsBurning && !HoldsFuel(isRight: false) && !HoldsFuel(isRight: true))
            .Call(speaker.Answers("Flame"));

        bool NeedsLunch() => bud.Character.IsReleased && karen.IsReleased && !lunchBalloon.IsPopped;
        bool NeedsFlame() =>
            bud.Character.IsReleased
            && !karen.IsReleased
            && ItemManager.GetComponentOnItem<FlamableProperty>(OfficeItems.StrawHat) is { IsOnFire: false };
        static bool HoldsFuel(bool isRight) => AvatarHands.On(isRight)?.Held?.Get<FlamableProperty>() is not null;
    }
}
