using static SoundKit.Signal;

namespace SoundKit;

/// <summary>The sounds of the workshop's sound station. Each station has a table of its own in this folder.</summary>
public sealed class SoundStationSounds() : SoundTable("workshop")
{
    public override Sound[] Sounds =>
        [
            new("Music_Workshop", MUSIC, 1, WorkshopTune),
            new("Garden_Ambience_Loop", AMBIENCE, 1, Garden),
            Events("Garden_Ambience", 0.9, BirdCalls, BirdCalls, BirdCalls, WindChimes, WindChimes),
        ];

    /// <summary>A breeze in leaves.</summary>
    static Clip Garden(Random random)
    {
        const double LOOP = 20;
        return new Clip(Side(), Side());

        double[] Side()
        {
            var gusts = random.SmoothNoise(LOOP, 1.2);
            var breeze = Elements.Wind(random, LOOP + 3, _ => 420, time => 0.8 + 0.2 * gusts(time % LOOP), 0.6).CrossfadeLoop(LOOP);
            var leaves = Elements.Wind(random, LOOP + 3, _ => 2800, time => 0.7 + 0.3 * gusts(time % LOOP), 0.6).CrossfadeLoop(LOOP);
            return breeze.Normalize(0.13).Add(leaves.Normalize(0.06));
        }
    }

    static double[] BirdCalls(Random random)
    {
        var (chirps, pitch) = (random.Next(2, 5), random.Between(2300, 2900));
        var sound = Silence(0.14 * chirps + 0.1);
        for (var chirp = 0; chirp < chirps; chirp++)
            sound.Add(Elements.Bubble(pitch, 0.11, chirp == chirps - 1 ? 0.4 : -0.25), 0.14 * chirp);

        return sound;
    }

    static double[] WindChimes(Random random)
    {
        var sound = Silence(3);
        foreach (var at in (double[])[0, 0.3, 0.9])
            sound.Add(
                new Body(Material.Bell with { Pitch = Band.Frequency(((int[])[81, 84, 86, 89])[random.Next(4)]) })
                    .Strike(random, 2)
                    .Normalize(random.Between(0.5, 1)),
                at
            );

        return sound;
    }

    /// <summary>
    /// A work song at 120 beats a minute, played straight so that a lamp can blink to it. 8 bars, with a hammer on the last.
    /// </summary>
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
