/// <summary>
/// The station's voice, which comes through the grilles in its walls. What it has to say of a machine is in that machine's remarks.
/// </summary>
internal sealed class StationVoice(SpaceStation station) : RoomPart(station)
{
    const float START_TIME = 2; // seconds after loading, in which restored states are announced and get no remark

    public RemarkSpeaker Speaker { get; private set; } = null!;

    public static bool IsPlayerHere => ElevatorManager.ActiveElevator?.CurrentFloor?.Data.Name == nameof(SpaceStation);

    public override void Build() =>
        Speaker = RemarkSpeaker.Place(
            Place("Station's voice"),
            "Station",
            new Speaker(PlaceBubble(new Vector3(-1.5f, 2.25f, 7.3f)))
            {
                Voice = "Babble_Station",
                // It comes from above, in every room.
                Mouth = PlaceBubble(new Vector3(-2, 40, 6)),
                Elsewhere =
                [
                    new(StationPlaces.Mirrors, PlaceBubble(new Vector3(-6.4f, 2.25f, 2.5f))),
                    new(StationPlaces.Lab, PlaceBubble(new Vector3(-7.7f, 2.35f, 5.7f))),
                    new(StationPlaces.Keypad, PlaceBubble(new Vector3(-9.8f, 2, 5.8f))),
                    new(StationPlaces.Reactor, PlaceBubble(new Vector3(-12.7f, 2.1f, 2.5f))),
                    new(StationPlaces.Control, PlaceBubble(new Vector3(2.7f, 2, 7.3f))),
                    new(StationPlaces.Tractor, PlaceBubble(new Vector3(5.7f, 2.4f, 11.9f))),
                ],
            }
        );

    /// <summary>Makes a remark when a channel is raised while the player is here.</summary>
    /// <param name="isDue">What else must hold then.</param>
    public ChannelRelay<ValueTuple> Remark(BasicEventData channel, string remark, Func<bool>? isDue = null) =>
        React(channel, Speaker.Remarks(remark), isDue);

    /// <summary>Answers a failure of the player's, and from the third one on gives advice.</summary>
    /// <inheritdoc cref="Remark"/>
    public ChannelRelay<ValueTuple> Answer(BasicEventData failed, string remark, Func<bool>? isDue = null) =>
        React(failed, Speaker.Answers(remark), isDue);

    /// <inheritdoc cref="Remark"/>
    public static ChannelRelay<ValueTuple> React(BasicEventData channel, Action say, Func<bool>? isDue = null) =>
        ChannelRelay.On(channel).Where(_ => IsPlayerHere && Time.SinceLoad > START_TIME && isDue?.Invoke() != false).After(0.6f).Call(say);

    Transform PlaceBubble(Vector3 position) => Mark("Bubble", position);
}
