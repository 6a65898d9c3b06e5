/// <summary>
/// How the sounds of the game are mixed. A sound belongs to the first line that fits its name; a new one in assets/sounds
/// mostly finds its family here already.
/// </summary>
public static class SoundTable
{
    // Variations of one event: a little higher, a little lower.
    const float LIVELY = 0.03f;

    public static readonly SoundKind[] ALL =
    [
        new("Jingle_*") { Decibels = -6, IsEverywhere = true },
        new("Music_*") { Decibels = -9, IsEverywhere = true, Loops = true, FadeOut = 1 },
        new("*_Ambience_Loop") { Decibels = -4, IsEverywhere = true, Loops = true, FadeOut = 1.5f, Bus = "FloorAmbiance" },
        new("Babble_*") { Loops = true, Near = 1.2f, Far = 14, DucksMusic = 6, FadeOut = 0.08f },

        // Their volume follows the speed of what slides.
        new("Drag_*") { Loops = true, Near = 0.6f, Far = 10, FadeOut = 0.08f },
        // Water, fire, steam, motors, purring: they belong to a place.
        new("*_Loop*") { Loops = true, Near = 1, Far = 12, FadeOut = 0.3f },
        new("zedAveve_purr") { Loops = true, Near = 0.4f, Far = 5, FadeOut = 0.3f },

        new("zedAveve_*") { Decibels = -12, Near = 1, Far = 14, PitchSpread = LIVELY },
        new("Grab_*") { Decibels = -12, Near = 0.7f, Far = 10, PitchSpread = LIVELY },
        new("Collide_*") { Decibels = -10, Near = 0.7f, Far = 14, PitchSpread = LIVELY },
        new("Hand_*") { Decibels = -10, Near = 0.7f, Far = 14, PitchSpread = LIVELY },
        new("FS_*") { Decibels = -14, Near = 1, Far = 12, PitchSpread = LIVELY },

        // A bell is tuned: it never strays from the music.
        new("Bell_*") { Decibels = -5, Near = 1, Far = 20 },
        new("Elevator_*") { Decibels = -9, Near = 1.5f, Far = 25 },
        new("Button_*") { Decibels = -9, Near = 0.8f, Far = 14, PitchSpread = LIVELY },
        new("Lever_*") { Decibels = -9, Near = 0.8f, Far = 14, PitchSpread = LIVELY },
        new("Dial_*") { Decibels = -9, Near = 0.8f, Far = 14, PitchSpread = LIVELY },
        new("Attach_*") { Decibels = -9, Near = 0.8f, Far = 14, PitchSpread = LIVELY },
        new("wood_stop") { Decibels = -9, Near = 0.8f, Far = 14, PitchSpread = LIVELY },

        // Magic, weather and everything that surprises.
        new("*") { Decibels = -10, Near = 1, Far = 20, PitchSpread = LIVELY },
    ];
}
