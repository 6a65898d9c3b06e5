/// <summary>
/// The mix settings of all sounds. A sound takes the first entry whose pattern matches its name, so most new files in
/// assets/sounds need no entry of their own.
/// </summary>
public static class SoundTable
{
    // Random pitch variation, so that repeats of a sound differ.
    const float PITCH_VARIATION = 0.03f;

    public static readonly SoundPreset[] ALL =
    [
        new("Jingle_*") { Decibels = -6, IsNonSpatial = true },
        new("Music_*") { Decibels = -9, IsNonSpatial = true, Loops = true, FadeOutSeconds = 1 },
        new("*_Ambience_Loop") { Decibels = -4, IsNonSpatial = true, Loops = true, FadeOutSeconds = 1.5f, Bus = "FloorAmbiance" },
        new("Babble_*") { Loops = true, MinDistance = 1.2f, MaxDistance = 14, MusicDucking = 6, FadeOutSeconds = 0.08f },

        // Drag loops: their volume follows the sliding speed.
        new("Drag_*") { Loops = true, MinDistance = 0.6f, MaxDistance = 10, FadeOutSeconds = 0.08f },
        // Positional loops: water, fire, steam, motors, purring.
        new("*_Loop*") { Loops = true, MinDistance = 1, MaxDistance = 12, FadeOutSeconds = 0.3f },
        new("zedAveve_purr") { Loops = true, MinDistance = 0.4f, MaxDistance = 5, FadeOutSeconds = 0.3f },

        new("zedAveve_*") { Decibels = -12, MinDistance = 1, MaxDistance = 14, PitchSpread = PITCH_VARIATION },
        new("Grab_*") { Decibels = -12, MinDistance = 0.7f, MaxDistance = 10, PitchSpread = PITCH_VARIATION },
        new("Collide_*") { Decibels = -10, MinDistance = 0.7f, MaxDistance = 14, PitchSpread = PITCH_VARIATION },
        new("Hand_*") { Decibels = -10, MinDistance = 0.7f, MaxDistance = 14, PitchSpread = PITCH_VARIATION },
        new("FS_*") { Decibels = -14, MinDistance = 1, MaxDistance = 12, PitchSpread = PITCH_VARIATION },

        // Bells are tuned to the music, so they get no pitch variation.
        new("Bell_*") { Decibels = -5, MinDistance = 1, MaxDistance = 20 },
        new("Elevator_*") { Decibels = -9, MinDistance = 1.5f, MaxDistance = 25 },
        new("Button_*") { Decibels = -9, MinDistance = 0.8f, MaxDistance = 14, PitchSpread = PITCH_VARIATION },
        new("Lever_*") { Decibels = -9, MinDistance = 0.8f, MaxDistance = 14, PitchSpread = PITCH_VARIATION },
        new("Dial_*") { Decibels = -9, MinDistance = 0.8f, MaxDistance = 14, PitchSpread = PITCH_VARIATION },
        new("Attach_*") { Decibels = -9, MinDistance = 0.8f, MaxDistance = 14, PitchSpread = PITCH_VARIATION },
        new("wood_stop") { Decibels = -9, MinDistance = 0.8f, MaxDistance = 14, PitchSpread = PITCH_VARIATION },

        // Fallback for all other sounds, such as magic and weather.
        new("*") { Decibels = -10, MinDistance = 1, MaxDistance = 20, PitchSpread = PITCH_VARIATION },
    ];
}
