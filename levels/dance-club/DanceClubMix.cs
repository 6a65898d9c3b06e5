internal sealed class DanceClubMix() : MixTable("dance-club")
{
    protected override SoundPreset[] Presets =>
        [
            // Quiet, since the fountain never stops, and stands beside the player at the bar.
            Loop("Club_Fountain_Loop") with
            {
                Decibels = -10,
                MinDistance = 0.6f,
                MaxDistance = 6,
            },
            // A murmur, against a dance floor.
            Speech("Babble_Bouncer") with
            {
                Decibels = 2,
            },
            OneShot("Deejay_Murmur") with
            {
                Decibels = -14,
            },
            OneShot("Dancer_Grumble") with
            {
                Decibels = -16,
            },
        ];
}
