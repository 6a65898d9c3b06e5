internal sealed class OfficeMix() : MixTable("ceo-office")
{
    protected override SoundPreset[] Presets =>
        [
            // Tammy has to be heard over the storm at the other end of the office.
            Speech("Babble_Tammy") with
            {
                MinDistance = 5,
                MaxDistance = 24,
            },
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
