using static OfficeChannels;

/// <summary>The lamps go off and on by clapping. Tammy claps them off, and the player is asked to clap them on again.</summary>
internal sealed class LampClapping(CEOOffice office) : RoomPart(office)
{
    public override void Build()
    {
        Place(
            "Clap switch",
            new ClapTracker
            {
                _requiredClapCount = 2,
                _maxTimeBetweenClaps = 10,
                _Listeners = { OnTrainerClapTwice = LightsClappedOff, OnActivate = ClapsWanted },
                _Delegates = { OnClap = SwitchLamps, OnPlayerClap = LightsClappedOn },
            }
        );
        var prompt = Place("Clap prompt", new KeyPrompt(KeyHint.Tap(DesktopAction.Clap, "Finale_Prompt_Clap")));
        prompt.ActiveSelf = false;
        ChannelRelay.On(ClapsWanted).Call(() => prompt.ActiveSelf = true);
        ChannelRelay.On(LightsClappedOn).Call(() => prompt.ActiveSelf = false);
    }
}
