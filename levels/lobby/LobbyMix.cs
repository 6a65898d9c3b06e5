internal sealed class LobbyMix() : MixTable("lobby")
{
    protected override SoundPreset[] Presets =>
    [
        Tuned("Bell_Desk") with { Decibels = -5 },
    ];
}
