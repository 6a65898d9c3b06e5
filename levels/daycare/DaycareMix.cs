/// <summary>
/// Sets decibels and minimum distances for the sounds of the tube, cannon, crates, name tags and
/// hand presents machine. An entry is tied to its sound only by the name string, so a sound renamed
/// where it is played must be renamed here too.
/// </summary>
internal sealed class DaycareMix() : MixTable("daycare")
{
    /// <summary>
    /// Both the vacuum and the hum loop stand before a wildcard that their names also fit.
    /// </summary>
    protected override SoundPreset[] Presets =>
        [
            // The tube plays its vacuum at a quarter of this.
            Loop("Daycare_Tube_Vacuum_Loop") with
            {
                Decibels = 0,
                MinDistance = 4,
            },
            Tuned("Daycare_Tube_Vacuum_*") with
            {
                Decibels = 0,
                MinDistance = 3,
            },
            Loop("DaycareCannon_Aim") with
            {
                MinDistance = 2.5f,
            },
            OneShot("DaycareCannon_Fire") with
            {
                Decibels = -8,
                MinDistance = 2.5f,
            },
            OneShot("Daycare_Crate_Shake") with
            {
                MinDistance = 2.5f,
            },
            Tuned("Daycare_Nametag") with
            {
                MinDistance = 3,
            },
            Loop("HandPresentsMachine_LowHum_Loop"),
            Tuned("HandPresentsMachine_*") with
            {
                Decibels = -8,
            },
        ];
}
