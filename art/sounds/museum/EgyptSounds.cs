using static SoundKit.Foley;
using static SoundKit.Signal;

namespace SoundKit;

/// <summary>The Egyptian wing: stone in a large room, dusty cloth, and a cowbell for whoever can dance.</summary>
public sealed class EgyptSounds() : SoundTable("museum")
{
    const double COWBELL = 880; // Hz: the game plays it at 0.8, 0.9 and 1, which are F, G and A

    static readonly Voice SLEEPER = new()
    {
        Pitch = 122,
        Size = 1.1,
        Breath = 0.5,
    };

    public override Sound[] Sounds =>
        [
            new("ArtifactTable_Solve", SIGNAL, 1, Solve),
            new("ArtifactTable_Quack", SIGNAL, 1, Quack),
            new("Egypt_Lights_Off", CONTROL, 1, Lights),
            new("Egypt_Spotlight_On", CONTROL, 1, Spotlight),
            new("Dance_Cowbell_Beat", SIGNAL, 1, Beat),
            new("Dance_Cowbell_Complete", SIGNAL, 1, Complete),
            new("Mummy_Twirl_Loop", DRAG, 1, Twirl),
            new("Mummy_Snore_Loop", PLACE, 1, Snore),
            new("Mummy_Wake", CREATURE, 1, Wake),
            new("Egypt_Ambience_Loop", AMBIENCE, 1, Tomb),
            Events("Egypt_Ambience", 2.2, SandRuns, SandRuns, StonesSettle, StonesSettle),
        ];

    /// <summary>Two stone rings turn home and lock, and the gold inside them rings up to F.</summary>
    static Clip Solve(Random random)
    {
        var sound = Silence(2.8);
        foreach (var (at, length, size) in ((double, double, double)[])[(0, 0.4, 2.4), (0.45, 0.3, 1.9)])
        {
            var grind = random
                .Noise(length)
                .Envelope(_ => 0.3)
                .Add(random.Impulses(length, 1200), 0, 2)
                .Filter(Pass.Low, 2200)
                .Envelope(Curve((0, 0), (0.05, 1), (length, 0.6)));
            sound
                .Add(new Body(Material.Stone, size).Excite(grind, 0.3, 1).Normalize(0.45), at)
                .Add(Hit(random, Material.Stone, size, 1, 1, 2), at + length)
                .Add(Hit(random, Material.Wood, size, 0.5), at + length);
        }

        foreach (var (i, note) in ((int[])[74, 77, 81, 84, 89]).Index())
            sound.Add(Instruments.Chime(note, 1.6, random), 0.82 + 0.07 * i, 0.4);

        return sound.WithReverb(1.1, 0.14);
    }

    /// <summary>The duck on top knows that this is wrong. It says so once, and flat.</summary>
    static Clip Quack(Random random)
    {
        var duck = new Voice
        {
            Pitch = 208,
            Size = 0.72,
            Breath = 0.1,
            Buzz = 0.5,
        };
        return Silence(0.6)
            .Add(Hit(random, Material.Stone, 2, 0.5))
            .Add(
                duck.Say(random, [('w', 0), ('a', 0.03), ('e', 0.16), ('g', 0.27), ('.', 0.29)], Curve((0, 4), (0.06, 3), (0.29, -5)), 0.4),
                0.07
            );
    }

    /// <summary>A knife switch as long as an arm, and a hall that takes note. It serves for dark and for light.</summary>
    static Clip Lights(Random random) =>
        Silence(1.4)
            .Add(Hit(random, Material.Metal, 2, 0.8, 0.12))
            .Add(Hit(random, Material.Wood, 3, 1, 1.3, 2), 0.02)
            .Add(Hit(random, Material.Metal, 1.2, 0.4, 0.1), 0.06)
            .Add(Tone(0.6, time => 100 * (1 - 0.45 * time), Curve((0, 0), (0.03, 0.2), (0.6, 0))), 0.04)
            .WithReverb(1.8, 0.2);

    /// <summary>A shutter snaps open in front of a lamp that is already hot.</summary>
    static Clip Spotlight(Random random) =>
        Silence(1.2)
            .Add(Hit(random, Material.Metal, 1, 1, 0.1))
            .Add(Hit(random, Material.Metal, 0.8, 0.7, 0.1), 0.045)
            .Add(Hit(random, Material.Wood, 1.6, 0.7), 0.045)
            .Add(Hit(random, Material.Glass, 1.3, 0.5, 0.7), 0.09)
            .Add(Elements.Wind(random, 0.7, Curve((0, 400), (0.7, 2600)), Curve((0, 0), (0.1, 1), (0.7, 0)), 5).Normalize(0.25), 0.06)
            .WithReverb(1.2, 0.12);

    static Clip Beat(Random random) =>
        Silence(0.9)
            .Add(Instruments.Cowbell(random, COWBELL, 1.4))
            .Add(Instruments.HandDrum(random, isLow: true), 0, 0.35)
            .WithReverb(0.6, 0.08);

    /// <summary>The same bell, a roll on it, and everything that glitters in the room.</summary>
    static Clip Complete(Random random)
    {
        var sound = Silence(1.8);
        (double, double, double)[] strokes = [(0, 1, 0.7), (0.08, 1, 0.55), (0.16, 1.189, 0.75), (0.25, 1.587, 1)];
        foreach (var (at, pitch, level) in strokes)
            sound.Add(Instruments.Cowbell(random, COWBELL * pitch, 1.4), at, level);
        foreach (var (i, note) in ((int[])[89, 93, 96, 101]).Index())
            sound.Add(Instruments.Chime(note, 0.9, random), 0.27 + 0.045 * i, 0.28);

        return sound.Add(Instruments.HandDrum(random, isLow: true), 0.25, 0.6).WithReverb(0.8, 0.1);
    }

    /// <summary>Three thousand years of linen, twice round in two beats, with the loose end slapping behind.</summary>
    static Clip Twirl(Random random)
    {
        const double LOOP = 0.9375;
        var sound = Silence(LOOP + 0.4);
        for (var turn = 0; turn < 2; turn++)
        {
            var at = LOOP * turn / 2;
            sound.Add(Elements.Wind(random, 0.46, Curve((0, 480), (0.22, 1250), (0.46, 520)), Curve((0, 0), (0.2, 1), (0.46, 0)), 1.6), at);
            sound
                .Add(Elements.Rustle(random, 0.3, 2000, 34).Normalize(0.6), at + 0.08)
                .Add(Hit(random, Material.Cloth, 0.5, 0.35, 0.6), at + 0.3);
        }

        return sound.WrapLoop(LOOP);
    }

    /// <summary>In through the nose, out through the bandages, which whistle a little on F.</summary>
    static Clip Snore(Random random)
    {
        const double LOOP = 5;
        var sound = Silence(LOOP + 1);
        var rasp = SLEEPER.Say(random, [('h', 0), ('r', 0.1), ('o', 0.3), ('r', 1.1), ('.', 1.6)], Curve((0, -8), (1, -4), (1.6, -6)), 1.8);
        sound.Add(rasp.Envelope(time => 0.3 + 0.7 * Math.Pow(Math.Sin(Math.PI * 19 * time), 2)).Normalize(), 0.2);
        sound.Add(
            Elements
                .Wind(random, 1.9, Curve((0, 900), (0.4, 1397), (1.5, 1397), (1.9, 1050)), Curve((0, 0), (0.5, 1), (1.9, 0)), 16)
                .Normalize(0.3),
            2.3
        );
        return sound.Add(Elements.Wind(random, 1.9, _ => 1100, Curve((0, 0), (0.3, 1), (1.9, 0)), 0.8).Normalize(0.2), 2.3).WrapLoop(LOOP);
    }

    /// <summary>Linen cracks along its folds, a little dust is coughed up, and something is not pleased.</summary>
    static Clip Wake(Random random)
    {
        var sound = Silence(1.7)
            .Add(Elements.Rustle(random, 0.5, 1500, 16).Normalize(0.6))
            .Add(Effects.Crackle(random, 0.4, 40).Filter(Pass.Low, 3000).Normalize(0.4));
        sound.Add(
            SLEEPER
                .Say(random, [('h', 0), ('o', 0.02), ('.', 0.08), ('h', 0.2), ('o', 0.22), ('.', 0.3)], Curve((0, 6), (0.3, 3)), 0.35)
                .Normalize(0.7),
            0.42
        );
        return sound.Add(SLEEPER.Say(random, [('m', 0), ('m', 0.3), ('.', 0.5)], Curve((0, 3), (0.2, 9), (0.5, -1)), 0.6).Normalize(), 0.9);
    }

    /// <summary>A draught in a shaft.</summary>
    static Clip Tomb(Random random)
    {
        const double LOOP = 12;
        return new Clip(Air(), Air());

        double[] Air() =>
            Elements
                .Wind(random, LOOP + 3, _ => 175, _ => 1, 2.5)
                .CrossfadeLoop(LOOP)
                .Normalize(0.05)
                .Add(random.Noise(LOOP + 3).Filter(Pass.Low, 220).Filter(Pass.High, 70).CrossfadeLoop(LOOP).Normalize(0.025));
    }

    /// <summary>A thin stream of sand out of a wall.</summary>
    static double[] SandRuns(Random random)
    {
        var seconds = random.Between(2.5, 4);
        return random
            .Impulses(seconds, 1500)
            .Filter(Pass.Band, random.Between(2600, 3600), 0.9)
            .Filter(Pass.Low, 6000)
            .Envelope(Curve((0, 0), (0.7, 1), (seconds * 0.7, 0.6), (seconds, 0)));
    }

    static double[] StonesSettle(Random random) =>
        Silence(0.9)
            .Add(Hit(random, Material.Stone, random.Between(3.8, 4.4), 1, 1, 4))
            .Add(Hit(random, Material.Stone, 3.4, 0.7, 1, 4), random.Between(0.25, 0.45));
}
