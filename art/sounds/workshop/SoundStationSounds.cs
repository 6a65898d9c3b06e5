using static SoundKit.Signal;

namespace SoundKit;

/// <summary>The sounds of the workshop's sound station. Each station has a table of its own in this folder.</summary>
public sealed class SoundStationSounds() : SoundTable("workshop")
{
    public override Sound[] Sounds =>
    [
        new("Music_Workshop", MUSIC, 1, WorkshopTune),
        new("Garden_Ambience_Loop", AMBIENCE, 1, Garden),
    ];

    /// <summary>A breeze in leaves, with a bird, a dripping tap and a wind chime.</summary>
    static Clip Garden(Random random)
    {
        const double LOOP = 20;
        var events = Silence(LOOP + 4);
        foreach (var call in new[] { 1.5, 7.8, 9, 15.2 })
        {
            var pitch = random.Between(2300, 2900);
            for (var chirp = random.Next(2, 5); chirp > 0; chirp--)
                events.Add(Elements.Bubble(pitch, 0.11, chirp == 1 ? 0.4 : -0.25), call + 0.14 * chirp, 0.12);
        }

        for (var drip = 0.7; drip < LOOP - 1; drip += random.Between(2, 3.4))
            events.Add(Elements.Bubble(random.Between(700, 900)), drip, 0.1);

        foreach (var (at, note) in new[] { (4.4, 84), (4.7, 89), (5.3, 81), (12.5, 86), (12.9, 84) })
            events.Add(new Body(Material.Bell with { Pitch = Band.Frequency(note) }).Strike(random, 2).Normalize(0.05), at);

        var reverb = Elements.Reverb(events, 0.9, 3500);
        return new Clip(Side(reverb.Left), Side(reverb.Right));

        double[] Side(double[] echo)
        {
            var gusts = random.SmoothNoise(LOOP, 0.4);
            var breeze = Elements.Wind(random, LOOP + 3, time => 380 + 420 * gusts(time), time => 0.5 + 0.5 * gusts(time), 0.6).CrossfadeLoop(LOOP);
            var leaves = Elements.Wind(random, LOOP + 3, _ => 3200, time => 0.4 + 0.6 * gusts(time), 0.6).CrossfadeLoop(LOOP);
            return breeze.Normalize(0.13).Add(leaves, 0, 0.03).Add(echo.Add(events, 0, 2).WrapLoop(LOOP), 0, 0.5);
        }
    }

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
