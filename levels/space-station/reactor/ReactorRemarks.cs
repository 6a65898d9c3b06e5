/// <summary>
/// What the station says about its reactor: that a battery isn't full, that the handle is in tune, or what is missing. And, at night, why the
/// creature on the column won't come.
/// </summary>
internal sealed class ReactorRemarks(SpaceStation station, StationVoice voice, ReactorConsole reactor, ReactorCreature creature)
    : RoomPart(station)
{
    public override void Build()
    {
        ChannelRelay
            .On(reactor.Compartment.OnItemAttached)
            .UnlessRestoring()
            .Where(static item => item.Object.Get<Battery>() is { CurrentState: not Battery.State.Full })
            .After(0.8f)
            .Call(voice.Speaker.Remarks("BatteryRefused"));

        var besideHandle = Mark("Bubble", new Vector3(-12.55f, 1.7f, 4.25f));
        var adjuster = reactor.Adjuster;
        var isOutOfTune = voice.Speaker.Answers("ReactorOutOfTune", reason: () => !adjuster.IsHandleInWindow, at: besideHandle);
        var isDark = voice.Speaker.Answers("ReactorDark", reason: () => !adjuster.HasBulb, at: besideHandle);
        StationVoice.React(DozewellChannels.Tuned, voice.Speaker.Remarks("ReactorInTune", at: besideHandle));
        ChannelRelay
            .On(reactor.Handle.OnDeselectByInteractor)
            .Where(_ => adjuster.IsPowered && !reactor.IsTuned)
            .After(0.6f)
            .Call(() => (adjuster.HasBulb ? isOutOfTune : isDark)());
        ChannelRelay
            .On(creature.OnTriedTooEarly)
            .Where(_ => VXTeleportManager.GetCurrentPoint()?.Data == StationPlaces.Reactor)
            .Call(voice.Speaker.Remarks("WattHugs", at: besideHandle));
    }
}
