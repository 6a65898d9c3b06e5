internal sealed class CoopMix() : MixTable("swamp")
{
    protected override SoundPreset[] Presets =>
    [
        // She sighs all day, and only her neighbours need to know.
        OneShot("Hen_Sigh") with { Decibels = -18, MaxDistance = 3.5f },
        OneShot("Hen_Squawk*") with { Decibels = -12 },
    ];
}
