using static SpaceStationPowerController;

/// <summary>What the station says about its power.</summary>
internal sealed class PowerRemarks(
    SpaceStation station,
    StationVoice voice,
    SpaceStationPowerController grid,
    AstronautCharacter astronaut,
    PlasmaBalls plasma
) : RoomPart(station)
{
    public override void Build()
    {
        // It is news once, to whoever comes for the antenna. Later an astronaut may be at the window, and nobody should talk over him.
        var isNews = true;
        ChannelRelay.On(PowerChannels.PowerOut).Call(() => isNews = true);
        ChannelRelay
            .On(Point(StationPlaces.Entry).OnPointEntered)
            .Where(_ => isNews && grid.CurrentPowerLevel == Power.None && !astronaut.IsVisible)
            .After(2)
            .Call(() => isNews = false)
            .Call(voice.Speaker.Remarks("NoPower"));
        // Whoever looks for the tractor beam may take the entry's ball for it.
        ChannelRelay
            .On(plasma.Balls[0].Object.Get<PlasmaBall>()!.OnInteractionStart!)
            .Where(_ => grid.CurrentPowerLevel == Power.None)
            .Call(voice.Speaker.Remarks("BallAsleep"));

        voice.Remark(PowerChannels.PowerLow, "HalfPower");
        voice.Remark(PowerChannels.PowerFull, "FullPower");
    }
}
