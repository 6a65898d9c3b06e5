using static BotanyChannels;

/// <summary>What the station says about the plant, its goo, and the planter.</summary>
internal sealed class GardenRemarks(
    SpaceStation station,
    StationVoice voice,
    EscapedPlant escaped,
    PlantJar jar,
    GooWindow window,
    AstronautCharacter astronaut
) : RoomPart(station)
{
    public override void Build()
    {
        var plant = escaped.Plant;
        voice.Remark(PlantShrinks, "PlantGone");
        voice.Remark(PlantGrows, "PlantGrows");
        // A flower may be picked before the sprinklers stop.
        var wasPlanted = false;
        ChannelRelay.On(Sprinkle).Call(() => wasPlanted = IsAnythingPlanted());
        voice.Answer(SprinklersOver, "NothingPlanted", () => !wasPlanted && plant.CurrentState == AlienPlant.State.NotGrown);
        voice.Answer(CreatureLeftInSoil, "CreatureLeftInSoil");
        // At once, as a flame reports each tick.
        ChannelRelay
            .On(DozewellChannels.CarrotBurnt)
            .Where(static _ => StationVoice.IsPlayerHere)
            .Call(voice.Speaker.Remarks("CarrotBurnt"));
        AnswerHandsOnGoo();
        AnswerTriesOnPlant();

        // The planter also takes the stinger.
        static bool IsAnythingPlanted() =>
            AttachPointManager.GetAttachPoint(DozewellItems.Planter)?.AttachedItem is { } item && item.Item.Data != DozewellItems.Stinger;
    }

    /// <summary>
    /// Whoever would be rid of the plant, or get the sunlight past it, hears why a try was in vain, and after the second what the plant minds.
    /// </summary>
    void AnswerTriesOnPlant()
    {
        var (touched, offered, striped) = (
            voice.Speaker.Remarks("PlantTouched"),
            voice.Speaker.Remarks("PlantFed"),
            voice.Speaker.Remarks("PlantNoBee")
        );
        var (heated, advice, failures) = (voice.Speaker.Remarks("PlantHeated"), voice.Speaker.Remarks("PlantAdvice"), new FailureCount());
        ChannelRelay.On(escaped.OnHeated).Call(() => Answer(heated));
        ChannelRelay
            .On(escaped.OnTried)
            .Where(static item => item?.Data != DozewellItems.Stinger)
            .Call(item =>
                Answer(
                    item is null ? touched
                    : item.Data == DozewellItems.SmallBattery ? striped
                    : offered
                )
            );

        var blocked = voice.Speaker.Remarks("LidBlocked");
        ChannelRelay.On(jar.OnBlocked).Call(() => Answer(blocked));

        // Whoever tries the mirrors crosses the plant again and again. The first time is news, and the third calls for help.
        var (sunlit, beams) = (voice.Speaker.Remarks("PlantSunlit"), 0);
        StationVoice
            .React(PlantSunlit, () =>
            {
                beams++;
                if (beams == 1)
                    sunlit();
                else if (beams == 3)
                    advice();
            })
            .Where(_ => escaped.Plant.IsInSunlight);

        void Answer(Action remark) => (failures.Add() ? advice : remark)();
    }

    void AnswerHandsOnGoo()
    {
        const float WINDOW_SIZE = 0.8f; // metres
        var answer = voice.Speaker.Answers("GooTouched");
        ReachWatcher
            .Place("Goo tried", window.Transform, WINDOW_SIZE)
            .Where(_ => window.HasGoo && !astronaut.IsVisible && !LooksAtPlant())
            .Call(_ => answer());
    }

    /// <summary>The plant stands before the window. A boil that has just burst is gone, but not its stem.</summary>
    static bool LooksAtPlant()
    {
        const float BOIL_SIZE = 0.15f; // metres
        var (eyes, hits) = (Headset.HeadCamera!.Transform, new RaycastHit[24]);
        var count = Space.SphereCastAll(eyes.Position, BOIL_SIZE, eyes.Forward, ReachWatcher.RANGE, hits, triggers: TriggerMode.Ignore);
        return Array.Exists(hits[..count], static hit => hit.Collider.Object.GetInParents<AlienPlant>() is not null);
    }
}
