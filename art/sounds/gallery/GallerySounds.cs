namespace SoundKit;

public sealed class GallerySounds() : SoundTable("gallery")
{
    public override Sound[] Sounds =>
    [
        new("Entry_Door", CONTROL, 1, Machines.DoubleDoors),
        new("Music_Museum", MUSIC, 1, MuseumTune),
    ];

    /// <summary>A minuet for portraits that look at one another. 32 bars, and in the last ones somebody has dropped his hat.</summary>
    static Clip MuseumTune(Random random)
    {
        const string BOW = "F6 | C7 | Dm7 | Am7 | Bb6 | F6 | Gm7 | C7";
        const string GOSSIP = "Dm7 | Gm7 | A7 | Dm7 | Bb6 | G7 | C7 | C7";
        const string GREETING = "F5/1 A5/.5 G5/.5 A5/1 | E5/1 G5/.5 F5/.5 G5/1 | D5/1 F5/.5 E5/.5 F5/1 | C5/2 -/1 |";

        var band = new Band(random, $"{BOW} | {GOSSIP} | {BOW} | {BOW}", 3, 104, 0.5);
        band.Mallets(0, $"{GREETING} D5/1 F5/1 A#5/1 | A5/1.5 G5/.5 F5/1 | G5/.5 A5/.5 A#5/1 D5/1 | E5/2 -/1", 0.4);
        band.Whistle(8, "D6/2 A5/1 | A#5/2 G5/1 | C#6/1 A5/1 E5/1 | F5/2 -/1 | F5/1 A#5/1 D6/1 | B5/2 G5/1 | C6/2 A#5/1 | G5/1 E5/1 -/1", 0.13);
        band.Mallets(16, $"{GREETING} A#5/1 A5/.5 G5/.5 F5/1 | A5/2 C6/1 | A#5/1 G5/1 E5/1 | C5/2 -/1", 0.4);
        band.Mallets(24, $"{GREETING} D5/1 F5/1 A#5/1 | A5/1 F5/1 -/1 | -/3 | -/1 E5/.5 G5/.5 C6/1", 0.4);
        band.Bass(0, 32, walks: false, 0.5);
        band.Chimes(0, 32, "1/.5 2/.5", 0.1);
        band.Organ(8, 16, "0/2.8", 0.03);

        // The hat: it falls, and rolls a little.
        foreach (var beat in new[] { 90.0, 90.6, 90.95, 91.15, 91.25 })
            band.Play(new Body(Material.Cardboard, 1.3).Strike(random).Normalize(), beat, 0.4, 0.12, 0.35);

        return band.Render();
    }
}
