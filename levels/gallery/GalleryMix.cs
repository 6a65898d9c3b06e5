internal sealed class GalleryMix() : MixTable("gallery")
{
    protected override SoundPreset[] Presets =>
        [
            // It greets over a stinger, from above the gate.
            Speech("Babble_GateLoudspeaker") with
            {
                MinDistance = 4,
                MaxDistance = 24,
            },
        ];
}
