internal sealed class OfficeMix() : MixTable("ceo-office")
{
    protected override SoundPreset[] Presets =>
        [
            // What changes the story is louder than what surrounds it.
            OneShot("Office_Doors_Break") with
            {
                Decibels = 0,
                MinDistance = 4,
                MaxDistance = 40,
            },
            OneShot("ProjectorScreen_Burn") with
            {
                Decibels = 0,
                MinDistance = 4,
                MaxDistance = 40,
            },
        ];
}
