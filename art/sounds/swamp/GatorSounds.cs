using static SoundKit.Foley;
using static SoundKit.Signal;

namespace SoundKit;

/// <summary>The swamp's gator, who is pleased with himself, and three hens, who aren't.</summary>
public sealed class GatorSounds() : SoundTable("swamp")
{
    public override Sound[] Sounds =>
        [
            Babble(
                "Gator",
                new()
                {
                    Pitch = 82,
                    Size = 1.3,
                    Pace = 3.6,
                    Melody = 6,
                    Buzz = 0.2,
                    Consonants = "mnrdl",
                    Vowels = "aoea",
                    Mood = Mood.Pompous,
                }
            ),
            new("Gator_Snap", BREAK, 1, Snap),
            new("Gator_Whip", CREATURE, 1, Whip),
            new("Gator_Joy", CREATURE, 1, Joy),
            new("Gator_Mud", CREATURE, 3, Mud),
            Varied("Hen_Squawk", CREATURE, Squawk, 587, 466, 698),
            new("Hen_Sigh", CREATURE, 1, Sigh),
            new("Egg_Appear", CONTROL, 1, Egg),
        ];

    /// <summary>A jaw like the lid of a trunk, with one hollow tooth.</summary>
    static Clip Snap(Random random) =>
        Silence(0.7)
            .Add(Hit(random, Material.Wood, 1.7, 1, 0.4))
            .Add(Hit(random, Material.Plastic, 1.2, 0.7, 0.3), 0.012)
            .Add(Elements.Bubbles(random, 0.4, 40, 200, 700, time => 1 - time / 0.4).Normalize(0.3), 0.05);

    /// <summary>A wet tail goes round, and meets a stump.</summary>
    static Clip Whip(Random random) =>
        Silence(0.9)
            .Add(Effects.Whoosh(random, 0.3, 700).Left.Normalize(0.6))
            .Add(new Body(Material.Wood, 2).Strike(random, 1.3).Normalize(), 0.1)
            .Add(Elements.Squelch(random, 0.25, 520).Normalize(0.6), 0.1);

    /// <summary>Two notes up, from the bottom of a long throat.</summary>
    static Clip Joy(Random random) =>
        Silence(1.3)
            .Add(Growl(0.34, 105, 150).Normalize(0.8))
            .Add(Growl(0.7, 150, 212).Normalize(), 0.36)
            .Add(random.Noise(0.8).Filter(Pass.Band, 900, 1.4).Envelope(time => Math.Sin(Math.PI * time / 0.8)).Normalize(0.1), 0.3);

    static double[] Growl(double seconds, double from, double to)
    {
        return Tone(seconds, Pitch, Gain)
            .Add(Tone(seconds, time => 2 * Pitch(time), time => 0.7 * Gain(time)))
            .Add(Tone(seconds, time => 3 * Pitch(time), time => 0.4 * Gain(time)));

        double Pitch(double time) => from + (to - from) * time / seconds;
        double Gain(double time) => Math.Sin(Math.PI * time / seconds) * (0.7 + 0.3 * Math.Sin(Math.Tau * 27 * time));
    }

    static Clip Mud(Random random) =>
        Silence(0.6)
            .Add(Elements.Squelch(random, 0.32, random.Between(260, 340)).Normalize())
            .Add(Elements.Bubble(random.Between(90, 120), 0.12, 0.8).Normalize(0.6), 0.18);

    /// <summary>Woken, and it isn't even morning. Feathers.</summary>
    static Clip Squawk(Random random, int pitch)
    {
        var sound = Silence(1).Add(Cluck(0.34, time => pitch * (1 + 0.5 * Math.Sin(Math.PI * time / 0.34))).Normalize());
        for (var (at, i) = (0.38, 0); i < 3; at += random.Between(0.11, 0.15), i++)
            sound.Add(Cluck(0.07, time => 0.72 * pitch * (1 - time)).Normalize(0.5 - 0.1 * i), at);

        var feathers = random
            .Noise(0.5)
            .Filter(Pass.Band, 1600, 0.8)
            .Envelope(time => (1 - time / 0.5) * Math.Pow(Math.Sin(Math.Tau * 7 * time), 2))
            .Normalize(0.25);
        return sound.Add(feathers, 0.04);
    }

    static double[] Cluck(double seconds, Func<double, double> pitch)
    {
        return Tone(seconds, pitch, Gain)
            .Add(Tone(seconds, time => 2 * pitch(time), time => 0.8 * Gain(time)))
            .Add(Tone(seconds, time => 3 * pitch(time), time => 0.45 * Gain(time)));

        double Gain(double time) => Math.Sin(Math.PI * time / seconds) * (0.65 + 0.35 * Math.Sin(Math.Tau * 46 * time));
    }

    /// <summary>One long cluck that gives up on the way.</summary>
    static Clip Sigh(Random random) =>
        Silence(1.4)
            .Add(Cluck(1.1, time => 470 - 170 * time).Normalize())
            .Add(Elements.Wind(random, 0.9, Curve((0, 1100), (0.9, 500)), Curve((0, 0), (0.2, 1), (0.9, 0))).Normalize(0.25), 0.2);

    /// <summary>Something round, and not quite of this trade.</summary>
    static Clip Egg(Random random) =>
        Silence(0.8)
            .Add(Elements.Bubble(240, 0.1, 1.8).Normalize())
            .Add(Hit(random, Material.Plastic, 0.8, 0.5, 0.5), 0.08)
            .Add(Tone(0.4, _ => 1397, time => Math.Exp(-time / 0.09)).Normalize(0.25), 0.1);
}
