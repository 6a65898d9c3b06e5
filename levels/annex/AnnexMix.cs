internal sealed class AnnexMix() : MixTable("annex")
{
    protected override SoundPreset[] Presets =>
    [
        Jingle("Stinger_Dance*") with { Decibels = -13 },
        Control("Elevator_Crank_Click"),
        OneShot("Elevator_Crank_Crash") with { Decibels = -6, MinDistance = 2 },
    ];
}
