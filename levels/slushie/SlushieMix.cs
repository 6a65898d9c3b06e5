/// <summary>
/// Supplies the presets of the "slushie" mix: two loops and a one-shot, each with a level in
/// decibels and some with distance limits.
/// </summary>
internal sealed class SlushieMix() : MixTable("slushie")
{
    protected override SoundPreset[] Presets =>
        [
            Loop("Slushie_Fill_Loop") with
            {
                Decibels = 10,
            },
            Loop("Slushie_Drip_Loop") with
            {
                Decibels = -3,
                MinDistance = 0.7f,
                MaxDistance = 5,
            },
            OneShot("Chicken_Cluck") with
            {
                Decibels = -18,
                MaxDistance = 5,
            },
        ];
}
