using static SoundKit.Signal;

namespace SoundKit;

/// <summary>What items do to each other: fire that catches and goes out, spray, a fork, a bite.</summary>
public sealed class ItemSounds() : SoundTable("common")
{
    public override Sound[] Sounds =>
        [
            new("Fire_Catch", WONDER, 3, Catch),
            Varied("Fire_Douse", WONDER, Douse, 1, 1.7, 2.8),
            new("Flame_Breath", WONDER, 1, FlameBreath),
            new("Fog_Machine_Spray_Loop", PLACE, 1, Spray),
            new("Fork_Stab", COLLIDE, 3, Stab),
            new("Eat_Munch", CONTROL, 3, Munch),
            new("Lightbulb_Attach", WONDER, 1, BulbAttach),
        ];

    /// <summary>A soft thump of air, and the first crackles.</summary>
    static Clip Catch(Random random) =>
        Silence(0.9)
            .Add(Elements.Wind(random, 0.7, Curve((0, 110), (0.1, 520), (0.7, 170)), Curve((0, 0), (0.07, 1), (0.25, 0.45), (0.7, 0)), 0.9))
            .Add(Effects.Crackle(random, 0.5, 30).Normalize(0.3), 0.08);

    /// <summary>A hiss that sinks, with water spitting on the embers.</summary>
    static Clip Douse(Random random, double size)
    {
        var hiss = Elements
            .Wind(
                random,
                1,
                Curve((0, 4600 / size), (0.25, 3400 / size), (1, 1300 / size)),
                Curve((0, 0), (0.03, 1), (0.3, 0.45), (1, 0)),
                0.9
            )
            .Filter(Pass.Low, 7000);
        return Silence(1.2)
            .Add(hiss)
            .Add(Elements.Bubbles(random, 0.8, 70, 900 / size, 3400 / size, time => Math.Exp(-time / 0.3)).Normalize(0.45), 0.04);
    }

    /// <summary>Three seconds of a roaring jet that flutters, and runs out of breath.</summary>
    static Clip FlameBreath(Random random)
    {
        const double SECONDS = 3.2;
        var flutter = random.SmoothNoise(SECONDS, 14);
        var breath = Curve((0, 0), (0.12, 1), (2.5, 0.7), (SECONDS, 0));
        var jet = Elements.Wind(
            random,
            SECONDS,
            time => 220 + 420 * flutter(time) * breath(time),
            time => breath(time) * (0.6 + 0.4 * flutter(time)),
            0.7
        );
        return Silence(SECONDS + 0.1)
            .Add(jet)
            .Add(Elements.Wind(random, SECONDS, _ => 1500, breath, 2), 0, 0.22)
            .Add(Effects.Crackle(random, 2.7, 30).Normalize(0.3), 0.1);
    }

    /// <summary>Gas through a brass horn, which gives the hiss a note.</summary>
    static Clip Spray(Random random)
    {
        const double LOOP = 3;
        var sputter = random.SmoothNoise(LOOP, 19);
        return random
            .Noise(LOOP + 0.8)
            .Filter(Pass.Band, 2300, 0.7)
            .Normalize()
            .Add(random.Noise(LOOP + 0.8).Filter(Pass.Band, time => 690 + 30 * sputter(time % LOOP), 9).Normalize(0.7))
            .Filter(Pass.Low, 6000)
            .Envelope(time => 0.8 + 0.2 * sputter(time % LOOP))
            .CrossfadeLoop(LOOP);
    }

    /// <summary>The skin gives, and the tines ring for a moment.</summary>
    static Clip Stab(Random random) =>
        Silence(0.45)
            .Add(Elements.Bubble(random.Between(380, 460), 0.05, 1.2))
            .Add(Elements.Squelch(random, 0.16, 420).Normalize(0.6), 0.01)
            .Add(new Body(Material.Metal, 0.7).Strike(random, 1.5, 0.3).Normalize(0.25));

    /// <summary>Three bites, each duller than the last, and a gulp.</summary>
    static Clip Munch(Random random)
    {
        var sound = Silence(1.1);
        for (var bite = 0; bite < 3; bite++)
        {
            var crunch = random
                .Impulses(0.13, 1500)
                .Filter(Pass.Band, 2400 / (1 + 0.6 * bite), 0.8)
                .Envelope(Curve((0, 0), (0.008, 1), (0.13, 0)))
                .Normalize();
            sound.Add(crunch, 0.22 * bite, 1 - 0.2 * bite).Add(Elements.Squelch(random, 0.12, 260).Normalize(0.4), 0.22 * bite);
        }

        return sound.Add(Elements.Bubble(random.Between(140, 170), 0.14, 1.6), 0.76, 0.7);
    }

    /// <summary>Two turns of the thread, and the filament's ping.</summary>
    static Clip BulbAttach(Random random) =>
        Silence(1)
            .Add(new Body(Material.Metal, 0.6).Strike(random, 1, 0.1).Normalize(0.5))
            .Add(new Body(Material.Metal, 0.5).Strike(random, 1, 0.1).Normalize(0.6), 0.07)
            .Add(new Body(Material.Glass, 0.75).Strike(random).Normalize(), 0.16);
}
