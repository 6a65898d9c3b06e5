using static SpaceStationPowerController;

/// <summary>What the station says about its power.</summary>
internal sealed class PowerRemarks(SpaceStation station, StationVoice voice, SpaceStationPowerController grid, AstronautCharacter astronaut)
    : RoomPart(station)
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
        voice.Remark(PowerChannels.PowerLow, "HalfPower");
        voice.Remark(PowerChannels.PowerFull, "FullPower");
    }
}
