/// <summary>
/// Holds the mix settings of the museum's sounds as a list of presets, which it gives to its
/// MixTable base along with the key "museum". Entries start from a factory for their kind, such as
/// speech, loop or one-shot, and a `with` expression replaces the values that should differ here. A
/// name is exact or has asterisks, so that one entry covers a family of sounds. The names must
/// match those that the level's components play, such as Dino_Move.
/// </summary>
internal sealed class MuseumMix() : MixTable("museum")
{
    /// <summary>
    /// Each read builds a new array. Values that an entry leaves out stay as its factory set them.
    /// Some names fit several entries: Dino_Marimba_Chord fits both Dino_*Marimba* and Dino_*. The
    /// narrower entries stand ahead of the broad one, so add new ones there too. Decibels are
    /// logarithmic: 6 about doubles the amplitude, -12 leaves about a quarter.
    /// </summary>
    protected override SoundPreset[] Presets =>
        [
            // Its tune is played on tiptoe.
            Ambience("Museum_Ambience_Loop") with
            {
                Decibels = -16,
            },
            // Also from below the shower.
            Speech("Babble_Guard") with
            {
                MinDistance = 3,
                MaxDistance = 20,
            },
            // The game plays these at a fraction of their volume.
            Tuned("MetalDetector_Pass") with
            {
                Decibels = 2,
                MinDistance = 2,
            },
            Tuned("MetalDetector_Fail") with
            {
                Decibels = 2,
                MinDistance = 2,
            },
            Tuned("Security_Ding") with
            {
                Decibels = 2,
            },
            OneShot("TimeCapsule_Change") with
            {
                Decibels = 0,
            },
            Loop("Mummy_Twirl_Loop") with
            {
                Decibels = 8,
                MinDistance = 2,
            },
            Loop("Fire_Cook") with
            {
                Decibels = -3,
            },
            Loop("Campfire_Loop") with
            {
                Decibels = -5,
            },
            Loop("Booth_Shutter_Loop") with
            {
                Decibels = -4,
            },
            Loop("Security_Alarm_Loop") with
            {
                Decibels = 6,
                MinDistance = 3,
                MaxDistance = 30,
            },
            Loop("Dino_Scaffolding_Movement_Loop") with
            {
                Decibels = 4,
                MinDistance = 2.5f,
            },
            Tuned("Dino_*Marimba*") with
            {
                MinDistance = 2,
            },
            Tuned("Dino_Bone_Attached"),
            OneShot("Dino_Roar") with
            {
                Decibels = -5,
                MinDistance = 3,
                MaxDistance = 40,
            },
            OneShot("Dino_Move") with
            {
                Decibels = -13,
                MinDistance = 2,
            },
            OneShot("Dino_*") with
            {
                MinDistance = 2,
            },
            OneShot("Caveman_*") with
            {
                Decibels = -12,
                MinDistance = 1.5f,
            },
            OneShot("Guard_Yelp") with
            {
                Decibels = -12,
            },
            Tuned("Dance_Cowbell_*") with
            {
                Decibels = -12,
                MinDistance = 3,
            },
            Tuned("ArtifactTable_Solve"),
            Tuned("TimeCapsule_Open"),
            new("Egypt_Lights_Off") { Decibels = -8, IsNonSpatial = true },
            new("Egypt_Spotlight_On") { Decibels = -10, IsNonSpatial = true },
        ];
}
