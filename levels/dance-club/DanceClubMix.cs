internal sealed class DanceClubMix() : MixTable("dance-club")
{
    protected override SoundPreset[] Presets =>
    [
        // It never stops, beside the place where the bar is served.
        Loop("Club_Fountain_Loop") with { Decibels = -10, MinDistance = 0.6f, MaxDistance = 6 },
        // A murmur, against a dance floor.
        Speech("Babble_Bouncer") with { Decibels = 2 },
        OneShot("Deejay_Murmur") with { Decibels = -14 },
        OneShot("Dancer_Grumble") with { Decibels = -16 },
    ];
}
