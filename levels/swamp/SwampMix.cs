internal sealed class SwampMix() : MixTable("swamp")
{
    protected override SoundPreset[] Presets =>
        [
            // The gator is talked to from the pier.
            Speech("Babble_Gator") with
            {
                MinDistance = 3,
                MaxDistance = 20,
            },
        ];
}
