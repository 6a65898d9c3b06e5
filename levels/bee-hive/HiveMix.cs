/// <summary>
/// Gives the hive's sounds their reach and, for the loops, their loudness and in part their fade.
/// Each preset starts from what OneShot, Speech or Loop returns, and its with expression changes
/// only the values named there, so the rest stay as the helper set them.
/// </summary>
internal sealed class HiveMix() : MixTable("bee-hive")
{
    /// <summary>
    /// Distances grow with the size of the source: the keeper's voice has 6 and 40, the
    /// construction bee's 2 and 20.
    /// </summary>
    protected override SoundPreset[] Presets =>
        [
            // The lid is ten metres long, and the keeper six times life size.
            OneShot("Hive_Lid_Open") with
            {
                MinDistance = 5,
                MaxDistance = 40,
            },
            Speech("Babble_Keeper") with
            {
                MinDistance = 6,
                MaxDistance = 40,
            },
            // They talk from one end of the hall to the other.
            Speech("Babble_Knights") with
            {
                MinDistance = 3,
                MaxDistance = 20,
            },
            Speech("Babble_Queen") with
            {
                MinDistance = 3,
                MaxDistance = 20,
            },
            Speech("Babble_ConstructionBee") with
            {
                MinDistance = 2,
                MaxDistance = 20,
            },
            Loop("BeeSmoker_Smoke_Loop") with
            {
                Decibels = -4,
                MinDistance = 2,
                MaxDistance = 16,
            },
            Loop("Bee_Barf_Loop") with
            {
                Decibels = 2,
                MinDistance = 1.5f,
                MaxDistance = 9,
                FadeOutSeconds = 0.1f,
            },
            Loop("BeeLift_Move_Loop") with
            {
                Decibels = 1,
                MinDistance = 1.5f,
                MaxDistance = 12,
                FadeOutSeconds = 0.08f,
            },
        ];
}
