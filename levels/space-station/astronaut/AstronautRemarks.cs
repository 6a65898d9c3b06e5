using static AstronautCharacter;
using static CharacterBase;

/// <summary>What the astronaut says inside the station.</summary>
internal sealed class AstronautRemarks(SpaceStation station, AstronautCharacter astronaut) : RoomPart(station)
{
    public override void Build()
    {
        var speaker = RemarkSpeaker.Place(
            astronaut,
            AstronautGraph.Row,
            new Speaker(Mark("Astronaut's bubble", new Vector3(5.7f, 2.0f, 9.4f), yaw: 148))
            {
                Scale = 0.9f,
                // From above the helmet, whose glass the tail would otherwise go through.
                Mouth = Mark("Over the helmet", 0.3f * Vector3.UnitY, parent: astronaut._AlignmentReferencePoint),
            }
        );
        var greet = speaker.Remarks("Greeting");
        ChannelRelay.On(AstronautChannels.Inside).Call(speaker.Remarks("Landed")).Under(astronaut.Object);
        ChannelRelay.On(AstronautChannels.Inside).After(3.5f).Call(speaker.Remarks("Cube")).Under(astronaut.Object);
        // Inside, with nothing to give away.
        ReachWatcher
            .Place("Astronaut greeted", Mark("Astronaut's heart", new Vector3(0, 0.85f, 0), parent: astronaut.Transform), size: 0.4f)
            .Where(item =>
                item is null
                && astronaut.CurrentState is State.InStation or State.InStationTimeTravel
                && astronaut.GetBodyAttachPoint(BodyPart.HandRight)?.AttachedItem is null
            )
            .Call(_ => greet());
        // What the boy could have kept.
        ReachWatcher
            .Place("Astronaut offered", astronaut.PlaceInHead("Astronaut's face"), size: 0.6f)
            .Where(static item => item?.Object.Get<TimeTravellingItem>() is { Age: TimeTravellingItem.ItemAge.Young })
            .Call(speaker.Remarks("Late"))
            .Under(astronaut.Object);
        RemarkOnKept(ItemKind(Creatures.Yolk.Name), "Yolk");
        RemarkOnKept(DozewellItems.OldCarrot, "Carrot");

        // The item gets into the astronaut's hand before the player has left the elevator, so the remark waits for the player.
        void RemarkOnKept(ItemData kind, string key) =>
            ChannelRelay
                .On(AstronautChannels.PlayerInControlRoom)
                .Where(isThere => isThere && astronaut.GetBodyAttachPoint(BodyPart.HandRight)?.AttachedItem?.Item.Data == kind)
                .After(1)
                .Call(speaker.Remarks(key))
                .Under(astronaut.Object);
    }
}
