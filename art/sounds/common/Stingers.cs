namespace SoundKit;

/// <summary>Short rewards, played by the band. Each chart ends in empty bars for the last notes to ring out.</summary>
public sealed class Stingers() : SoundTable("common")
{
    public override Sound[] Sounds =>
        [
            new("Stinger_Big_01", JINGLE, 1, Big),
            new("Stinger_Mystical_01", JINGLE, 1, Mystical),
            new("Stinger_Whimsical_01", JINGLE, 1, Whimsical),
            new("Stinger_Small_01", JINGLE, 1, Done),
            new("Stinger_Small_02", JINGLE, 1, Aha),
            new("Stinger_Small_03", JINGLE, 1, WellDone),
        ];

    /// <summary>The whole band climbs a cadence and lands on a rolled chord.</summary>
    static Clip Big(Random random)
    {
        var band = new Band(random, "Bb6 C7 | F6 | F6 | F6", 4, 152, 0.5);
        band.Mallets(0, "D5/.5 F5/.5 A#5/.5 D6/.5 E5/.5 G5/.5 C6/.5 E6/.5 | F6/.25 C6/.25 F6/.25 C6/.25 F6/.25 C6/.25 F6/1", 0.42);
        band.Whistle(0, "F5/2 G5/2 | A5/.5 C6/2.2", 0.13);
        band.Organ(0, 1, "0/1.7 2/1.7");
        band.Organ(1, 2, "0/2.8", 0.06);
        band.Bass(0, 2, walks: false);
        band.Brushes(0, 1, "0123");
        return band.Render();
    }

    /// <summary>D minor opens slowly over a held organ, and ends on a question.</summary>
    static Clip Mystical(Random random)
    {
        var band = new Band(random, "Dm6 | Dm6 | Dm6", 4, 96, 0.5);
        band.Organ(0, 1, "0/3.4", 0.035);
        band.Mallets(0, "D4/.5 A4/.5 F5/.5 B5/1 E6/1", 0.34);
        foreach (var (beat, note) in new[] { (2.75, 93), (3, 98), (3.3, 95), (3.7, 100) })
            band.Play(new Body(Material.Bell with { Pitch = Band.Frequency(note) }).Strike(random, 2).Normalize(), beat, 0, 0.05, 0.7);

        return band.Render();
    }

    /// <summary>Somebody tiptoes downstairs, misses a step, and whistles as if nothing had happened.</summary>
    static Clip Whimsical(Random random)
    {
        var band = new Band(random, "C7 | F6 | F6", 4, 168, 0.64);
        band.Mallets(0, "C6/.5 B5/.5 A#5/.5 G5/.5 E5/.5 -/1.5 | -/1.5 F4/.5", 0.45);
        band.Play(Elements.Bubble(330, 0.16, 1.4), 3, 0, 0.25, 0.1);
        band.Whistle(1, "C6/.4 F6/.7", 0.13);
        return band.Render();
    }

    /// <summary>Three quick notes up the chord, the last with a wood block.</summary>
    static Clip Done(Random random)
    {
        var band = new Band(random, "F6 | F6", 4, 150, 0.5);
        band.Mallets(0, "A5/.25 C6/.25 F6/.5");
        band.Play(new Body(Material.Wood, 0.5).Strike(random).Normalize(), 0.5, -0.25, 0.3, 0.1);
        return band.Render();
    }

    /// <summary>A whistled fourth over one chord.</summary>
    static Clip Aha(Random random)
    {
        var band = new Band(random, "F6 | F6", 4, 150, 0.5);
        band.Whistle(0, "C5/.5 F5/1.4", 0.1);
        band.Organ(0, 1, ".5/1.3", 0.07);
        band.Chimes(0, 1, ".5/.5", 0.12);
        return band.Render();
    }

    /// <summary>A turn on the mallets, and two chords that nod.</summary>
    static Clip WellDone(Random random)
    {
        var band = new Band(random, "C7 F6 | F6 | F6", 4, 176, 0.5);
        band.Mallets(0, "G5/.33 A5/.33 G5/.34 E5/1 F5/1");
        band.Chimes(0, 1, "1/.5 2/.5", 0.2);
        band.Bass(0, 1, walks: false, 0.45);
        return band.Render();
    }
}
