internal sealed class OptionsMix() : MixTable("options")
{
    protected override SoundPreset[] Presets =>
        [
            // Not on the floors' ambiance bus, which is silent during a ride.
            new("Options_Ambience_Loop")
            {
                Decibels = -10,
                IsNonSpatial = true,
                Loops = true,
                FadeOutSeconds = 0.3f,
            },
            Control("Options_Steam") with
            {
                Decibels = -16,
            },
            Control("Options_*"),
        ];
}
