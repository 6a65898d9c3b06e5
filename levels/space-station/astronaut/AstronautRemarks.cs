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
        var (greet, late, refuse, cube) = (
            speaker.Remarks("Greeting"),
            speaker.Remarks("Late"),
            speaker.Remarks("Refused"),
            speaker.Remarks("Cube")
        );
        ChannelRelay.On(AstronautChannels.Inside).Call(speaker.Remarks("Landed")).Under(astronaut.Object);
        ChannelRelay.On(AstronautChannels.Inside).After(3.5f).Call(cube).Under(astronaut.Object);
        Dictionary<ItemData, Action> gifts = new()
        {
            [PuzzleCube.Kind] = cube,
            [ItemKind(Creatures.Yolk.Name)] = speaker.Remarks("Yolk"),
            [DozewellItems.OldCarrot] = speaker.Remarks("Carrot"),
        };
        ReachWatcher
            .Place("Astronaut touched", Mark("Astronaut's heart", new Vector3(0, 0.95f, 0), parent: astronaut.Transform), size: 0.5f)
            .Where(_ => astronaut.CurrentState != State.InSpace)
            .Call(item =>
                (
                    item is null ? FindGift() ?? greet
                    // What the boy could have kept.
                    : item.Object.Get<TimeTravellingItem>() is { Age: TimeTravellingItem.ItemAge.Young } ? late
                    : refuse
                )()
            )
            .Under(astronaut.Object);
        // The item gets into the astronaut's hand before the player has left the elevator, so the remark waits for the player.
        ChannelRelay
            .On(AstronautChannels.PlayerInControlRoom)
            .Where(isThere => isThere && astronaut.CurrentState == State.InStationTimeTravel)
            .After(1)
            .Call(() => FindGift()?.Invoke())
            .Under(astronaut.Object);

        // What is said of the thing that he holds out.
        Action? FindGift() =>
            astronaut.GetBodyAttachPoint(BodyPart.HandRight)?.AttachedItem is { } held ? gifts.GetValueOrDefault(held.Item.Data) : null;
    }
}
