/*
 * Ties lines of the station's voice to events of the airlock, the beam and the moon. Build
 * registers the handlers once; each condition is tested when its event comes, so it sees the
 * power, moon state and aim of that moment. The boat's location and the aim live in two locals
 * that the handlers share.
 */
using static SpaceStationPowerController;
using static TractorBeamChannels;

/// <summary>What the station says in the control room, about the moon and the airlock.</summary>
internal sealed class ControlRoomRemarks(SpaceStation station, StationVoice voice, SpaceStationPowerController grid, TractorBeamTarget moon)
    : RoomPart(station)
{
    public override void Build()
    {
        voice.Answer(AstronautChannels.AirlockRefused, "AirlockRefused");

        // The moon should be pushed away only once the boat is over the gator.
        var (boat, isAimedAtMoon) = (0, false);
        ChannelRelay.On(DozewellChannels.BoatArrived).Call(location => boat = location);
        ChannelRelay.On(AimedAtMoon).Call(() => isAimedAtMoon = true);
        ChannelRelay.On(AimedAtSatellite).Call(() => isAimedAtMoon = false);
        // Location 0 stands until a boat arrival is heard. Gator states 0 and 1 pass; a missing
        // gator fails the pattern and silences the line.
        voice.Answer(AimedAtMoon, "BoatAstray", () =>
            boat != Swamp.AT_CHIMNEY && CharacterManager.GetCharacter(DozewellCast.Gator) is { CurrentStateIndex: <= 1 }
        );
        voice.Remark(AimTried, "MoonRefused", () => grid.CurrentPowerLevel == Power.None);
        voice.Remark(Pushed, "MoonRefused", () => isAimedAtMoon && !HasFullPower());
        voice.Remark(Pulled, "MoonRefused", () => isAimedAtMoon && !HasFullPower());
        voice.Answer(Pulled, "MoonNear", () => isAimedAtMoon && HasFullPower() && moon.CurrentState == TractorBeamTarget.State.Close);
        voice.Remark(DozewellChannels.MoonFar, "MoonFiled", static () =>
            CharacterManager.GetCharacter(DozewellCast.BeeKeeper) is { CurrentStateIndex: (int)BeeKeeperCharacter.State.Normal }
        );

        bool HasFullPower() => grid.CurrentPowerLevel == Power.Full;
    }
}
