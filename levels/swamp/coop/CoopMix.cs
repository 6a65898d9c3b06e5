internal sealed class CoopMix() : MixTable("swamp")
{
    protected override SoundPreset[] Presets =>
        [
            // One hen sighs in a loop, so it is heard only beside the coop.
            OneShot("Hen_Sigh") with
            {
                Decibels = -18,
                MaxDistance = 3.5f,
            },
            OneShot("Hen_Squawk*") with
            {
                Decibels = -12,
            },
        ];
}
