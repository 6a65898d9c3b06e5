using static BotanyChannels;

/// <summary>What the station says about the plant, its goo, and the planter.</summary>
internal sealed class GardenRemarks(
    SpaceStation station,
    StationVoice voice,
    AlienPlant plant,
    GooWindow window,
    AstronautCharacter astronaut
) : RoomPart(station)
{
    public override void Build()
    {
        StationVoice
            .React(PlantSunlit, voice.Speaker.Remarks("PlantSunlit", reason: () => plant.IsInSunlight))
            .Where(_ => plant.IsInSunlight);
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

        // The planter also takes the stinger.
        static bool IsAnythingPlanted() =>
            AttachPointManager.GetAttachPoint(DozewellItems.Planter)?.AttachedItem is { } item && item.Item.Data != DozewellItems.Stinger;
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
