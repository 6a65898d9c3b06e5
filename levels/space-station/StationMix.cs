internal sealed class StationMix() : MixTable("space-station")
{
    protected override SoundPreset[] Presets =>
        [
            // The room tone tells how much power there is.
            Ambience("Station_Hum_*_Loop"),
        ];
}
