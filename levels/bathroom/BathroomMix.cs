/// <summary>
/// Gives one-shot presets their levels, from -9 to -6 decibels; the entry ending in a star covers
/// the sounds of both the padlock and the cabinet's key.
/// </summary>
internal sealed class BathroomMix() : MixTable("bathroom")
{
    protected override SoundPreset[] Presets =>
        [
            OneShot("Sink_Water_End") with
            {
                Decibels = -8,
            },
            OneShot("Bathroom_Turn") with
            {
                Decibels = -6,
                MinDistance = 4,
                MaxDistance = 30,
            },
            OneShot("Bathroom_Lock_*") with
            {
                Decibels = -9,
            },
        ];
}
