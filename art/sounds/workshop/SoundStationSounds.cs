namespace SoundKit;

/// <summary>The sounds of the workshop's sound station. Each station has a table of its own in this folder.</summary>
public sealed class SoundStationSounds() : SoundTable("workshop")
{
    public override Sound[] Sounds =>
    [
        new("Music_Workshop", MUSIC, 1, WorkshopTune),
    ];

    /// <summary>A work song at 120 beats a minute, played straight so that a lamp can blink to it. 8 bars, with a hammer on the last.</summary>
    static Clip WorkshopTune(Random random)
    {
        var band = new Band(random, "F6 | Bb6 | F6 | C7 | F6 | Bb6 | Gm7 C7 | F6 C7", 4, 120, 0.5);
        band.Mallets(0, "F5/1 A5/.5 A5/.5 C6/1 A5/1 | A#5/1 G5/.5 G5/.5 D5/2 | C5/1 F5/.5 G5/.5 A5/1 F5/1 | G5/2 -/2");
        band.Whistle(3, "-/2 C6/1 A#5/1 | A5/2 C6/1.5 -/.5 | D6/2 A#5/1.5 -/.5 | G5/1 A#5/1 G5/1 E5/1 | F5/1.5 -/2.5", 0.13);
        band.Bass(0, 8, walks: true, 0.55);
        band.Chimes(0, 8, "1/.5 3/.5", 0.12);
        band.Brushes(0, 8, "13", 0.34);
        foreach (var beat in new[] { 30, 30.5, 31 })
            band.Play(new Body(Material.Metal, 0.67).Strike(random, 1, 0.4).Normalize(), beat, 0.4, 0.14, 0.3);

        return band.Render();
    }
}
