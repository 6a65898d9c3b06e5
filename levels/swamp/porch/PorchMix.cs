/// <summary>
/// Sets the levels of the swamp's sounds: two loops, which also get a distance limit, and three
/// kinds of one-shot.
/// </summary>
internal sealed class PorchMix() : MixTable("swamp")
{
    /// <summary>
    /// Values not named in a with block stay as Loop or OneShot set them.
    /// </summary>
    protected override SoundPreset[] Presets =>
        [
            Loop("Radio_Night_Loop") with
            {
                Decibels = -17,
                MaxDistance = 9,
            },
            Loop("Flies_Loop") with
            {
                Decibels = -15,
                MaxDistance = 7,
            },
            OneShot("Frog_Snore*") with
            {
                Decibels = -13,
            },
            OneShot("Frog_Tongue*") with
            {
                Decibels = -10,
            },
            OneShot("Fly_Attach*") with
            {
                Decibels = -12,
            },
        ];
}
