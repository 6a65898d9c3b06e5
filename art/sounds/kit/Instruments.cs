using static SoundKit.Signal;

namespace SoundKit;

/// <summary>Single notes and strokes of the <see cref="Band"/>: first those of the house, then its guests.</summary>
public static class Instruments
{
    /// <summary>A bar of hard wood over a tube, and a soft stick.</summary>
    public static double[] Mallet(Random random, int pitch)
    {
        var frequency = Band.Frequency(pitch);
        var bar = new Material
        {
            Modes = [1, 3.98, 9.6],
            Pitch = frequency,
            Ring = 1.9 * Math.Sqrt(440 / frequency),
            Damping = 0.4,
            Contact = 0.36 / frequency,
            Grit = 0.06,
        };
        return new Body(bar).Strike(random);
    }

    /// <summary>A gut string on a body as tall as its player.</summary>
    public static double[] Bass(Random random, int pitch, double seconds)
    {
        var modes = Enumerable.Range(1, 16).Select(n => n * Math.Sqrt(1 + 0.0002 * n * n)).ToArray();
        var gut = new Material
        {
            Modes = modes,
            Pitch = Band.Frequency(pitch),
            Ring = 3.2,
            Damping = 0.3,
            Contact = 0.0012,
            Grit = 0.05,
        };
        var wood = new Body(Material.Wood, 3.4).Strike(random, 5);
        var note = new Body(gut).Strike(random).Normalize();
        return note.Add(wood.Normalize(0.2)).Envelope(Curve((0, 0), (0.006, 1), (Math.Max(0.02, seconds - 0.05), 1), (seconds + 0.05, 0)));
    }

    public static double[] Organ(int pitch, double seconds)
    {
        (double Ratio, double Gain)[] bars = [(0.5, 0.25), (1, 0.9), (1.5, 0.2), (2, 0.6), (3, 0.3), (4, 0.26), (6, 0.1), (8, 0.07)];
        var frequency = Band.Frequency(pitch);
        var note = Silence(seconds + 0.08);
        foreach (var (ratio, gain) in bars)
            note.Add(Tone(seconds + 0.08, time => frequency * ratio * (1 + 0.0022 * Math.Sin(Math.Tau * 6.1 * time)), _ => gain));
        return note.Envelope(time => 1 + 0.13 * Math.Sin(Math.Tau * 6.1 * time))
            .Envelope(Curve((0, 0), (0.018, 1), (seconds, 1), (seconds + 0.075, 0)));
    }

    /// <summary>Wire bristles on a drum: a tap, or a stroke around it.</summary>
    public static double[] Brush(Random random, double seconds, bool isTap)
    {
        var bristles = random.Noise(seconds).Filter(Pass.Band, isTap ? 3200 : 4600, 0.6).Filter(Pass.Low, 8500);
        return isTap
            ? bristles
                .Envelope(time => Math.Min(1, time / 0.003) * Math.Exp(-time / 0.035))
                .Add(new Body(Material.Cardboard).Strike(random, 2).Normalize(0.25))
            : bristles.Envelope(time => Math.Pow(Math.Sin(Math.PI * time / seconds), 2));
    }

    /// <summary>An old upright: hammers on pairs of strings that nobody has tuned lately.</summary>
    public static double[] Piano(Random random, int pitch, double seconds) =>
        String(random, pitch, seconds + 0.06, 10, stiffness: 0.0005, ring: 2.6, contact: 0.0011, beating: 0.0007)
            .Add(new Body(Material.Wood, 1.6).Strike(random, 3, 0.4).Normalize(0.12));

    /// <summary>A quill plucks each string, and falls back with a click.</summary>
    public static double[] Harpsichord(Random random, int pitch, double seconds) =>
        String(random, pitch, seconds + 0.04, 26, stiffness: 0.00002, ring: 2, contact: 0.00024, beating: 0)
            .Add(new Body(Material.Wood, 0.5).Strike(random, 1, 0.2).Normalize(0.05))
            .Add(new Body(Material.Wood, 0.4).Strike(random, 1, 0.2).Normalize(0.04), seconds);

    /// <summary>Nylon strings, and the flesh of a thumb.</summary>
    public static double[] Guitar(Random random, int pitch, double seconds) =>
        String(random, pitch, seconds + 0.05, 12, stiffness: 0.00003, ring: 1.3, contact: 0.0005, beating: 0)
            .Add(new Body(Material.Wood, 1.8).Strike(random, 2, 0.5).Normalize(0.14));

    static double[] String(
        Random random,
        int pitch,
        double seconds,
        int partials,
        double stiffness,
        double ring,
        double contact,
        double beating
    )
    {
        var frequency = Band.Frequency(pitch);
        var material = new Material
        {
            Modes = [.. Enumerable.Range(1, partials).Select(n => n * Math.Sqrt(1 + stiffness * n * n))],
            Pitch = frequency,
            Ring = ring * Math.Sqrt(262 / frequency),
            Damping = 0.12,
            Contact = contact,
            Grit = 0.03,
            Beating = beating,
        };
        var note = new Body(material).Strike(random).Normalize();
        return Silence(seconds).Add(note).Envelope(Curve((seconds - 0.06, 1), (seconds, 0)));
    }

    /// <summary>A single reed in a wooden pipe: hollow, round, and in no hurry to begin.</summary>
    public static double[] Clarinet(Random random, int pitch, double seconds)
    {
        var frequency = Band.Frequency(pitch);
        var note = random.Noise(seconds + 0.06).Filter(Pass.Band, 1900, 0.8).Normalize(0.018);
        foreach (var (partial, gain) in ((int, double)[])[(1, 1), (2, 0.07), (3, 0.62), (4, 0.09), (5, 0.4), (6, 0.08), (7, 0.2), (9, 0.1)])
        {
            var place = partial * frequency;
            note.Add(
                Tone(
                    seconds + 0.06,
                    time =>
                        place
                        * (1 - 0.012 * Math.Exp(-time / 0.03))
                        * (1 + 0.0035 * Math.Min(1, time / 0.6) * Math.Sin(Math.Tau * 5 * time)),
                    _ => gain * Math.Exp(-place / 4200)
                )
            );
        }

        return note.Envelope(Curve((0, 0), (0.028, 1), (0.12, 0.86), (seconds * 0.85, 0.8), (seconds + 0.05, 0))).Normalize();
    }

    /// <summary>Two free reeds that don't quite agree, on one pair of bellows.</summary>
    public static double[] Accordion(int pitch, double seconds)
    {
        var note = Silence(seconds + 0.06);
        foreach (var (tuning, gain) in ((double, double)[])[(0.9982, 1), (1.0022, 0.55)])
        {
            for (var partial = 1; partial * Band.Frequency(pitch) < 6500; partial++)
            {
                var place = partial * Band.Frequency(pitch) * tuning;
                note.Add(Tone(seconds + 0.06, _ => place, _ => gain * Math.Exp(-place / 2600) / Math.Sqrt(partial)));
            }
        }

        return note.Envelope(Curve((0, 0), (0.03, 0.9), (seconds * 0.5, 1), (seconds * 0.9, 0.85), (seconds + 0.05, 0))).Normalize();
    }

    /// <summary>A tooth of a music box's steel comb.</summary>
    public static double[] Comb(Random random, int pitch)
    {
        var comb = new Material
        {
            Modes = [1, 6.27],
            Pitch = Band.Frequency(pitch),
            Ring = 1.3,
            Damping = 0.5,
            Contact = 0.0004,
            Grit = 0.12,
        };
        return new Body(comb).Strike(random).Normalize();
    }

    /// <summary>A thin cymbal that a brush has touched.</summary>
    public static double[] Cymbal(Random random) =>
        random
            .Noise(0.9)
            .Filter(Pass.Band, 5600, 0.9)
            .Filter(Pass.Low, 8000)
            .Envelope(static time => Math.Min(1, time / 0.004) * Math.Exp(-time / 0.16))
            .Normalize();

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
