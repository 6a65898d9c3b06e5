using static SoundKit.Signal;

namespace SoundKit;

/// <summary>Single notes of the guests of the <see cref="Band"/>.</summary>
public static class Instruments
{
    public static double[] Chime(int note, double ring, Random random) =>
        new Body(Material.Bell with { Pitch = Band.Frequency(note), Ring = ring }).Strike(random).Normalize();

    /// <summary>A short, bright string.</summary>
    public static double[] Pluck(Random random, int pitch)
    {
        var note = Silence(0.7).Add(new Body(Material.Wood, 0.6).Strike(random, 1, 0.2).Normalize(0.12));
        for (var partial = 1; partial <= 6 && partial * Band.Frequency(pitch) < 6000; partial++)
        {
            var (frequency, gain, decay) = (partial * Band.Frequency(pitch), Math.Sin(partial * 0.7) / partial, 6 + 3.5 * partial);
            note.Add(Tone(0.7, _ => frequency, time => gain * Math.Min(1, time * 500) * Math.Exp(-decay * time)));
        }

        return note;
    }

    /// <summary>A double reed: nasal, slid into from below, with a vibrato that wakes up late.</summary>
    public static double[] Reed(int pitch, double seconds)
    {
        var frequency = Band.Frequency(pitch);
        var note = Silence(seconds + 0.05);
        for (var partial = 1; partial * frequency < 7000; partial++)
        {
            var place = partial * frequency;
            var gain = 0.16 * Math.Exp(-place / 1800) + Formant(place, 1150, 380) + 0.35 * Formant(place, 2600, 600);
            note.Add(
                Tone(
                    seconds + 0.05,
                    time =>
                        place
                        * (1 - 0.05 * Math.Exp(-time / 0.02))
                        * (1 + 0.007 * Math.Min(1, time / 0.35) * Math.Sin(Math.Tau * 5.8 * time)),
                    _ => gain
                )
            );
        }

        return note.Envelope(Curve((0, 0), (0.007, 1), (0.08, 0.78), (seconds * 0.88, 0.7), (seconds + 0.03, 0))).Normalize();

        static double Formant(double frequency, double centre, double width) => Math.Exp(-Math.Pow((frequency - centre) / width, 2));
    }

    /// <summary>Somebody hums behind closed lips.</summary>
    public static double[] Hum(Random random, int pitch, double seconds)
    {
        var frequency = Band.Frequency(pitch);
        var sway = random.SmoothNoise(seconds + 0.2, 5);
        var note = random.Noise(seconds + 0.2).Filter(Pass.Band, 700, 1.5).Normalize(0.03);
        foreach (var (partial, gain) in ((int, double)[])[(1, 1), (2, 0.42), (3, 0.16), (4, 0.05)])
            note.Add(
                Tone(
                    seconds + 0.2,
                    time => partial * frequency * (1 - 0.03 * Math.Exp(-time / 0.05) + 0.006 * (sway(time) - 0.5)),
                    _ => gain
                )
            );

        return note.Envelope(Curve((0, 0), (0.09, 0.9), (seconds * 0.5, 1), (seconds * 0.9, 0.75), (seconds + 0.18, 0))).Normalize();
    }

    /// <summary>Folded sheet metal, struck with a stick on its rim.</summary>
    /// <param name="held">Below 1 when a hand lies on it.</param>
    public static double[] Cowbell(Random random, double pitch, double held = 1)
    {
        var bell = new Material
        {
            Modes = [1, 1.482, 2.62, 3.91, 5.3],
            Pitch = pitch,
            Ring = 0.42,
            Damping = 0.35,
            Contact = 0.0003,
            Grit = 0.1,
        };
        return new Body(bell).Strike(random, 1, held).Normalize();
    }

    public static double[] Kick(Random random) =>
        Silence(0.3)
            .Add(Tone(0.3, time => 52 + 130 * Math.Exp(-time / 0.016), time => Math.Min(1, time * 900) * Math.Exp(-time / 0.085)))
            .Add(new Body(Material.Cardboard, 0.6).Strike(random, 0.7, 0.4).Normalize(0.6));

    /// <summary>A clay drum with a skin: the palm in its middle, or the fingers at its edge.</summary>
    public static double[] HandDrum(Random random, bool isLow)
    {
        var slap = random
            .Noise(0.05)
            .Filter(Pass.Band, isLow ? 700 : 2400, 0.8)
            .Envelope(time => Math.Min(1, time * 3000) * Math.Exp(-time / 0.009))
            .Normalize(isLow ? 0.25 : 0.8);
        var pitch = isLow ? 98 : 294;
        var skin = Tone(
            0.35,
            time => pitch * (1 + 0.35 * Math.Exp(-time / 0.02)),
            time => Math.Min(1, time * 800) * Math.Exp(-time / (isLow ? 0.09 : 0.025))
        );
        return Silence(0.35).Add(skin).Add(slap).Normalize();
    }

    /// <summary>Seeds in a small gourd.</summary>
    public static double[] Shaker(Random random, double seconds = 0.07) =>
        random
            .Impulses(seconds, 6000)
            .Filter(Pass.Band, 5200, 0.9)
            .Filter(Pass.Low, 8000)
            .Envelope(time => Math.Sin(Math.PI * Math.Sqrt(time / seconds)))
            .Normalize();
}
