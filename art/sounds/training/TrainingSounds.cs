namespace SoundKit;

public sealed class TrainingSounds() : SoundTable("training")
{
    public override Sound[] Sounds => [new("Music_Practice", MUSIC, 1, PracticeTune)];

    /// <summary>
    /// The classroom's upright plays a waltz on tiptoe that keeps looking into drawers. 48 bars: questions, a song, more questions;
    /// then as many with a clarinet.
    /// </summary>
    static Clip PracticeTune(Random random)
    {
        const string SEARCH = "C6 | Cmaj7 | D7 | D7 | Dm7 | G7 | C6 | G7 | C6 | E7 | Am7 | D7 | F6 | Fm6 | C6 | G7";
        const string DREAM = "Fmaj7 | G7 | Em7 | Am7 | Dm7 | G7 | C6 | C7 | F6 | Fm6 | C6 | A7 | D7 | D7 | G7 | G7";
        const string QUESTION = "-/1 E5/1 G5/1 | B5/2 -/1 | -/1 F#5/1 A5/1 | C6/2 -/1 | -/1 A5/.5 G5/.5 F5/1 | B4/1 D5/1 F5/1 | E5/2 -/1 |";
        const string FIND = "G5/1 E5/1 G5/1 | G#5/2 B5/1 | C6/1 B5/1 A5/1 | F#5/2 -/1 | A5/1 C6/1 A5/1 | G#5/1 C6/1 D6/1 |";
        const string SONG =
            "C6/2 A5/1 | B5/3 | G5/2 B5/1 | A5/3 | F5/2 A5/1 | G5/2 F5/1 | E5/2.5 -/.5 | -/1 E5/1 G5/1 | A5/2 C6/1 | G#5/2 F5/1 | G5/2 E5/1 | C#5/2 E5/1 | F#5/1 A5/1 C6/1 | C6/2 A5/1 | B5/2 G5/1 | D5/1.5 -/1.5";

        const string ASKED = $"{QUESTION} -/1 D5/.5 E5/.5 F5/.5 F#5/.5 | {FIND} G5/2 E5/1 | D5/1 -/2",
            ASKED_AGAIN = $"{QUESTION} -/1.5 D6/.5 B5/.5 G5/.5 | {FIND} G5/1 E5/1 C5/1 | -/1 D5/.5 F5/.5 B5/1";
        const string ONCE = $"{SEARCH} | {DREAM} | {SEARCH}";

        var band = new Band(random, $"{ONCE} | {ONCE}", 3, 134, 0.54);
        band.Melody(0, ASKED, Piano, -0.2, 0.54);
        band.Melody(16, SONG, (pitch, seconds) => Instruments.Hum(random, pitch - 12, seconds), 0.15, 0.2, 0.25);
        band.Melody(32, ASKED_AGAIN, Piano, -0.2, 0.54);
        band.Whistle(33, "-/1 D6/2 | -/3 | -/1 E6/2 | -/3 | -/3 | -/1 C6/1 G5/1", 0.1);

        // Then it is somebody else's turn, and the piano may dream.
        band.Melody(48, ASKED, Clarinet, 0.15, 0.2);
        band.Melody(64, SONG, Piano, -0.2, 0.54);
        band.Melody(80, ASKED_AGAIN, Clarinet, 0.15, 0.2);

        band.Bass(0, 96, walks: false, 0.5);
        band.Chords(0, 96, "1/.5 2/.5", Piano, 0.1, 0.08);
        band.Brushes(0, 96, "2", 0.26);

        // Somebody knocks on the drawers. Nobody is in.
        foreach (var bar in (int[])[3, 7, 15, 23, 35, 39, 47, 51, 63, 83, 87, 95])
        {
            band.Play(new Body(Material.Wood, 0.42).Strike(random).Normalize(), bar * 3 + 2, -0.5, 0.09, 0.3);
            band.Play(new Body(Material.Wood, 0.36).Strike(random).Normalize(), bar * 3 + 2.5, -0.5, 0.12, 0.3);
        }

        return band.Render();

        double[] Piano(int pitch, double seconds) => Instruments.Piano(random, pitch, seconds);
        double[] Clarinet(int pitch, double seconds) => Instruments.Clarinet(random, pitch - 12, seconds);
    }
}
