namespace SoundKit;

public sealed class LobbySounds() : SoundTable("lobby")
{
    public override Sound[] Sounds =>
    [
        new("Bell_Desk", CONTROL, 3, Machines.DeskBell),
        new("Duck_Squeak", WONDER, 3, Effects.RubberDuck),
        new("Music_Lobby", MUSIC, 1, LobbyTune),
    ];

    /// <summary>Elevator music that thinks it is an overture. 36 bars: theme, theme, bridge, theme, and a bow.</summary>
    static Clip LobbyTune(Random random)
    {
        const string THEME = "F6 | D7 | Gm7 | C7 | Am7 | D7 | Gm7 C7 |";
        const string BRIDGE = "Bb6 | Bdim | F6 | D7 | G7 | G7 | C7 | C7 |";
        const string OPENING = "C5/1 C5/.5 D5/.5 F5/1 A5/1 | A5/1.5 F#5/.5 D5/2 | D5/1 D5/.5 E5/.5 G5/1 A#5/1 | A#5/1.5 G5/.5 E5/2 |";
        const string ANSWER = "C6/1.5 A5/.5 G5/1 E5/1 | F#5/1 A5/1 C6/1.5 A5/.5 | A#5/1 G5/1 E5/.5 F5/.5 G5/.5 E5/.5 |";
        const string TURN = "C6/.5 B5/.5 C6/.5 A5/.5 G5/1 E5/1 | F#5/.5 G5/.5 A5/.5 B5/.5 C6/1.5 A5/.5 | A#5/.5 A5/.5 G5/1 E5/.5 F5/.5 G5/.5 E5/.5 |";
        const string SONG = "D5/3 C5/.5 D5/.5 | F5/3 G#5/1 | A5/3 G5/.5 A5/.5 | C6/2 A5/1 F#5/1 | B5/3 A5/.5 B5/.5 | D6/2 B5/1 G5/1 | A#5/1 A5/1 G5/1 F5/1 | E5/2.5 -/1.5";

        var band = new Band(random, $"{THEME} F6 C7 | {THEME} F6 F7 | {BRIDGE} {THEME} F6 | Gm7 | C7 | F6 D7 | Gm7 C7", 4, 116, 0.63);
        band.Mallets(0, $"{OPENING} {ANSWER} F5/2 -/2");
        band.Mallets(8, $"{OPENING} {TURN} F5/1 A5/.5 C6/.5 F6/1 -/1");
        band.Whistle(16, SONG);
        band.Mallets(17, "-/3 B4/.5 D5/.5 | -/4 | -/2 C5/1 D5/1 | -/4 | -/3 G4/.5 B4/.5 | -/4 | -/2 G4/.5 A4/.5 A#4/.5 B4/.5", 0.34);
        band.Mallets(24, $"{OPENING} {TURN} F5/2 -/2", 0.46);
        band.Whistle(24, $"{OPENING} {ANSWER} F5/2.5 -/1.5", 0.1);

        // The bow: the same small phrase from three steps of the stairs, then a hurried way back to the start.
        band.Mallets(32, "A#5/.5 A5/.5 G5/1 -/2 | G5/.5 F5/.5 E5/1 -/2 | F5/1 C5/1 D5/1 F#5/1 | G5/.5 A5/.5 A#5/.5 B5/.5 C6/1 -/1");
        band.Whistle(32, "-/2 D6/1.5 -/.5 | -/2 A#5/1.5 -/.5 | A5/3 -/1 | -/4", 0.12);

        band.Bass(0, 16, walks: false);
        band.Bass(16, 24, walks: true);
        band.Bass(24, 36, walks: false);
        band.Organ(0, 16, "0/.8 1.5/.4");
        band.Organ(16, 24, "0/3.6", 0.032);
        band.Organ(24, 36, "0/.8 1.5/.4 3.5/.3");
        band.Brushes(0, 36, "13");
        return band.Render();
    }
}
