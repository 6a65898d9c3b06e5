/// <summary>
/// Sets how the boat's motor and the fishing rod sound.
/// </summary>
internal sealed class BoatMix() : MixTable("swamp")
{
    /// <summary>
    /// The * spans Move and Idle, so both of FishingBoat's loops share one preset.
    /// </summary>
    protected override SoundPreset[] Presets =>
        [
            // Heard across the whole pond.
            Loop("MotorBoat_*_Loop") with
            {
                Decibels = 6,
                MinDistance = 2,
                MaxDistance = 26,
            },
            OneShot("Rod_Cast"),
        ];
}
