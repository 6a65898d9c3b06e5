internal sealed class HandSkinMix() : MixTable("skins")
{
    protected override SoundPreset[] Presets =>
        [
            // These are heard for hours, at arm's length: they stay well below speech, and below the sounds of what is held.
            Loop("HandSkin_Scream_Open_Loop") with
            {
                Decibels = -13,
                MinDistance = 0.3f,
            },
            Loop("HandSkin_Scream_Muffled_Loop") with
            {
                Decibels = -18,
                MinDistance = 0.3f,
            },
            Impact("HandSkin_*_Grab") with
            {
                Decibels = -15,
            },
            Impact("HandSkin_*_Release") with
            {
                Decibels = -20,
            },
            Impact("HandSkin_*_Clap"),
        ];
}
