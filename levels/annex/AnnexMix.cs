/// <summary>
/// Gives volumes and near distances to the level's own sounds by name; the dance stingers share one
/// preset, since their entry ends in a wildcard.
/// </summary>
internal sealed class AnnexMix() : MixTable("annex")
{
    protected override SoundPreset[] Presets =>
        [
            Jingle("Stinger_Dance*") with
            {
                Decibels = -13,
            },
            Control("Elevator_Crank_Click"),
            Control("Annex_PlanB_Open") with
            {
                Decibels = 0,
                MinDistance = 2,
            },
            OneShot("Elevator_Crank_Crash") with
            {
                Decibels = -6,
                MinDistance = 2,
            },
        ];
}
