internal sealed class GalleryMix() : MixTable("gallery")
{
    protected override SoundPreset[] Presets =>
    [
        // It greets over a stinger, from above the gate.
        Speech("Babble_GateLoudspeaker") with { Decibels = 3, MinDistance = 4, MaxDistance = 24 },
    ];
}
