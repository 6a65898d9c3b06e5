using static SpaceStationPowerController;

/// <summary>What the station says about mirrors, and about the toy that teaches them.</summary>
/// <param name="handles">Of the mirrors.</param>
/// <param name="plant">May stand in their light.</param>
internal sealed class MirrorRemarks(
    SpaceStation station,
    StationVoice voice,
    SpaceStationPowerController grid,
    AnchoredInteractiveObject[] handles,
    AlienPlant plant
) : RoomPart(station)
{
    bool IsDark => grid.CurrentPowerLevel == Power.None;

    public override void Build()
    {
        // The toy's panel is lit much sooner than the station's, and gives no power.
        var isToyNews = true;
        ChannelRelay
            .On(BeamChannels.WindmillLit)
            .Is(true)
            .UnlessRestoring()
            .Where(_ => isToyNews && IsDark)
            .After(1)
            .Call(() => isToyNews = false)
            .Call(voice.Speaker.Remarks("ToyLit"));

        // Once a stay, since whoever tries the mirrors meets their ends again and again.
        var isEndNews = true;
        ChannelRelay.On(Point(StationPlaces.Mirrors).OnPointEntered).Call(() => isEndNews = true);
        voice
            .Answer(BeamChannels.MirrorStopped, "MirrorStopped", () =>
                isEndNews && IsDark && plant.CurrentState == AlienPlant.State.NotGrown
            )
            .Call(() => isEndNews = false);

        RemarkOnPlant();
        voice.Remark(BeamChannels.HandMirrorReturned, "ToyMirrorBack");
        ChannelRelay
            .On(Point(StationPlaces.Mirrors).OnPointEntered)
            .Where(static _ => HoldsMirror(isRight: false) || HoldsMirror(isRight: true))
            .After(1.5f)
            .Call(voice.Speaker.Remarks("ToyMirror"));
    }

    /// <summary>Whoever turns the beam on the plant a third time is told, once a stay, that it stands before the panel.</summary>
    void RemarkOnPlant()
    {
        var (remark, failures, isTold) = (voice.Speaker.Answers("PlantInLight"), new FailureCount(), false);
        ChannelRelay.On(Point(StationPlaces.Mirrors).OnPointEntered).Call(() => isTold = false);
        foreach (var handle in handles)
            ChannelRelay
                .On(handle.OnDeselectByInteractor)
                .Where(_ => plant.IsInSunlight && failures.Add() && !isTold)
                .Call(() => isTold = true)
                .Call(remark);
    }

    static bool HoldsMirror(bool isRight) => AvatarHands.On(isRight)?.Held?.Get<BeamReflectorInteractiveObject>() is not null;
}
