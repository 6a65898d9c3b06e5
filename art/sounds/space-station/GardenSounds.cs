using static SoundKit.Foley;
using static SoundKit.Signal;

namespace SoundKit;

/// <summary>
/// The station's garden and what keeps it going: a plant of rubber and syrup, sprinklers, a wiper, and a beam that hums at moons.
/// </summary>
public sealed class GardenSounds() : SoundTable("space-station")
{
    public override Sound[] Sounds =>
        [
            new("AlienPlant_Grow_Start", CREATURE, 1, GrowStart),
            new("AlienPlant_Grow_Loop", MOTOR, 1, GrowLoop),
            new("AlienPlant_Metal", BREAK, 1, RubOnPipes),
            new("AlienPlant_Shrink_Finish", COLLIDE, 1, BackInJar),
            new("AlienPlant_Splatter", BREAK, 1, Splatter),
            new("AlienPlant_Pop", WONDER, 3, PopBoil),
            new("AlienPlant_Sigh", CREATURE, 1, Sigh),
            Varied("AlienPlant_Squeak", COLLIDE, Squeak, 415, 311, 523),
            new("DirtBox_Stab", COLLIDE, 1, random =>
                Silence(0.4).Add(Hit(random, Material.Cloth, 1.1, 1, 0.6)).Add(Elements.Rustle(random, 0.22, 900).Normalize(0.5), 0.02)
            ),
            new("DirtBox_Emerge", CREATURE, 1, Emerge),
            new("DirtBox_Shake", COLLIDE, 1, ShakeSoil),
            new("Jar_Open", CONTROL, 1, random =>
                Silence(0.9)
                    .Add(Hit(random, Material.Metal, 0.8, 0.7, 0.15))
                    .Add(Hit(random, Material.Glass, 1.5, 0.8, 0.7), 0.07)
                    .Add(Elements.Bubble(330, 0.09, 1.4), 0.05, 0.6)
            ),
            new("Jar_Shut", CONTROL, 1, random =>
                Silence(0.8)
                    .Add(Hit(random, Material.Glass, 1.7, 0.9, 0.25))
                    .Add(Hit(random, Material.Metal, 1.2, 0.8, 0.2), 0.015)
                    .Add(Hit(random, Material.Metal, 0.6, 0.5, 0.1), 0.16)
            ),
            new("Sprinklers_Start", CONTROL, 1, SprinklersStart),
            new("Sprinklers_Loop", PLACE, 1, Sprinklers),
            new("Sprinklers_Stop", CONTROL, 1, SprinklersStop),
            new("WindshieldWiper", CONTROL, 1, Wipe),
            new("TractorBeam_Move_Start", MOTOR_END, 1, Fire),
            new("TractorBeam_Move_Loop", MOTOR, 1, BeamHum),
            new("TractorBeam_Rotate_Start", MOTOR_END, 1, random => Turn(random, starts: true)),
            new("TractorBeam_Rotate_Loop", MOTOR, 1, TurnLoop),
            new("TractorBeam_Rotate_Stop", MOTOR_END, 1, random => Turn(random, starts: false)),
        ];

    /// <summary>A point skids over taut rubber.</summary>
    static Clip Squeak(Random random, int pitch)
    {
        var rubber = new Voice
        {
            Pitch = pitch,
            Size = 0.5,
            Breath = 0.25,
            Buzz = 0.5,
        };
        return Silence(0.45)
            .Add(Elements.Squelch(random, 0.12, 700).Normalize(0.45))
            .Add(rubber.Say(random, [('i', 0), ('u', 0.1), ('.', 0.2)], Curve((0, -5), (0.08, 8), (0.2, -3)), 0.28).Normalize(), 0.02);
    }

    /// <summary>A yawn out of a hose.</summary>
    static Clip GrowStart(Random random)
    {
        var plant = new Voice
        {
            Pitch = 74,
            Size = 1.6,
            Breath = 0.4,
            Buzz = 0.25,
        };
        return Silence(1.5)
            .Add(Elements.Squelch(random, 0.3, 210).Normalize(0.6))
            .Add(
                plant.Say(random, [('m', 0), ('u', 0.12), ('a', 0.5), ('u', 1), ('.', 1.25)], Curve((0, -4), (0.6, 7), (1.25, -2)), 1.35),
                0.1
            );
    }

    /// <summary>Rubber under tension, one sticky cell after the other.</summary>
    static Clip GrowLoop(Random random)
    {
        const double LOOP = 2.4;
        var cells = Silence(LOOP + 0.6);
        for (var time = 0.0; time < LOOP - 0.02; time += random.Between(0.07, 0.16))
            cells.Add(
                Elements.Squelch(random, random.Between(0.08, 0.16), random.Between(180, 420)).Normalize(random.Between(0.3, 1)),
                time
            );

        var strain = new Body(Material.Wood, 1.9)
            .Excite(random.Impulses(LOOP + 0.8, 60), 0.3, 0.5)
            .Filter(Pass.Low, 1600)
            .CrossfadeLoop(LOOP)
            .Normalize(0.35);
        return cells.WrapLoop(LOOP).Add(strain);
    }

    /// <summary>It leans on the pipes, and they complain in turn.</summary>
    static Clip RubOnPipes(Random random)
    {
        var sound = Silence(1.6);
        foreach (var (at, size, level) in ((double, double, double)[])[(0, 2.6, 1), (0.11, 2.1, 0.5), (0.5, 2.9, 0.6)])
            sound.Add(Hit(random, Material.Metal, size, level, 0.6, 1.5), at);

        return sound.Add(Tone(0.8, time => 290 + 160 * time + 14 * Math.Sin(time * 190), Curve((0, 0), (0.3, 0.2), (0.8, 0))), 0.15);
    }

    static Clip BackInJar(Random random) =>
        Silence(0.8)
            .Add(Elements.Squelch(random, 0.2, 260).Normalize(0.8))
            .Add(Elements.Bubble(196, 0.16, -0.4), 0.12, 0.9)
            .Add(Hit(random, Material.Glass, 1.9, 0.4, 0.3), 0.2);

    /// <summary>Three ladles of syrup, and what runs off them.</summary>
    static Clip Splatter(Random random)
    {
        var sound = Silence(1.9);
        foreach (var (at, level) in ((double, double)[])[(0, 1), (0.16, 0.8), (0.36, 0.7), (0.6, 0.5)])
            sound
                .Add(Hit(random, Material.Cloth, 1.8, level, 0.8, 0.7), at)
                .Add(Elements.Squelch(random, 0.22, random.Between(190, 330)).Normalize(level), at + 0.01);

        return sound.Add(Elements.Bubbles(random, 1, 16, 240, 620, Curve((0, 0.6), (1, 0))).Normalize(0.35), 0.75);
    }

    /// <summary>A taut balloon full of jam.</summary>
    static Clip PopBoil(Random random) =>
        Silence(0.8)
            .Add(Hit(random, Material.Plastic, 0.7, 0.9, 0.15, 0.4))
            .Add(Elements.Bubble(random.Between(500, 640), 0.05, 1.6), 0.004)
            .Add(Elements.Squelch(random, 0.24, random.Between(300, 400)).Normalize(0.75), 0.02)
            .Add(Elements.Bubbles(random, 0.4, 22, 400, 1100, Curve((0, 0.5), (0.4, 0))).Normalize(0.3), 0.18);

    /// <summary>Somebody has turned over in the sun.</summary>
    static Clip Sigh(Random random)
    {
        var plant = new Voice
        {
            Pitch = 98,
            Size = 1.5,
            Breath = 0.6,
            Buzz = 0.12,
        };
        return plant.Say(random, [('h', 0), ('a', 0.1), ('a', 0.6), ('m', 1), ('.', 1.3)], Curve((0, 4), (0.4, 6), (1.3, -6)), 1.4);
    }

    static Clip Emerge(Random random) =>
        Silence(1.3)
            .Add(Elements.Rustle(random, 0.9, 700).Normalize(0.5))
            .Add(Elements.Bubble(240, 0.14, 1.3), 0.85, 0.8)
            .Add(Hit(random, Material.Cloth, 0.7, 0.5, 0.5), 0.95);

    static Clip ShakeSoil(Random random)
    {
        var sound = Silence(1.1);
        for (var time = 0.0; time < 0.95; time += random.Between(0.035, 0.06))
            sound.Add(Hit(random, Material.Stone, random.Between(0.4, 0.9), random.Between(0.25, 0.6), 0.2), time);

        return sound.Add(Elements.Rustle(random, 1, 1100).Normalize(0.4));
    }

    /// <summary>A valve, air in the pipe, and then it means it.</summary>
    static Clip SprinklersStart(Random random) =>
        Silence(0.9)
            .Add(Hit(random, Material.Metal, 1.3, 0.8, 0.3))
            .Add(Elements.Bubbles(random, 0.3, 30, 300, 900, Curve((0, 0.3), (0.3, 1))).Normalize(0.6), 0.05)
            .Add(
                Elements.Wind(random, 0.6, Curve((0, 900), (0.2, 2600), (0.6, 2200)), Curve((0, 0), (0.1, 1), (0.6, 0))).Normalize(0.7),
                0.22
            );

    /// <summary>Fine rain on metal leaves, with the head going round.</summary>
    static Clip Sprinklers(Random random)
    {
        const double LOOP = 3;
        var turn = 0.0;
        var spray = random.Noise(LOOP + 1).Filter(Pass.Band, 2500, 0.7).CrossfadeLoop(LOOP);
        for (var i = 0; i < spray.Length; i++)
        {
            turn += 4 / LOOP / RATE;
            spray[i] *= 0.6 + 0.4 * Math.Pow(Math.Cos(Math.PI * turn), 2);
        }

        return spray
            .Normalize(0.5)
            .Add(Elements.Bubbles(random, LOOP, 55, 700, 1900, _ => 1).WrapLoop(LOOP).Normalize(0.5))
            .Filter(Pass.Low, 7000);
    }

    static Clip SprinklersStop(Random random)
    {
        var sound = Silence(1.3)
            .Add(Elements.Wind(random, 0.4, Curve((0, 2300), (0.4, 700)), Curve((0, 1), (0.4, 0))).Normalize(0.5))
            .Add(Hit(random, Material.Metal, 1.2, 0.6, 0.3), 0.3);
        foreach (var (at, pitch) in ((double, double)[])[(0.55, 880), (0.8, 698), (1.1, 1047)])
            sound.Add(Elements.Bubble(pitch, 0.04, 0.9), at, 0.4);

        return sound;
    }

    /// <summary>A rubber lip on glass. It squeaks at the far end.</summary>
    static Clip Wipe(Random random)
    {
        const double SECONDS = 1.2;
        var speed = Curve((0, 0.1), (SECONDS / 2, 1), (SECONDS, 0.1));
        return Silence(SECONDS + 0.1)
            .Add(Elements.Wind(random, SECONDS, time => 500 + 900 * speed(time), speed).Normalize(0.5))
            .Add(Elements.Squelch(random, 0.5, 230).Normalize(0.5), 0.25)
            .Add(Tone(0.26, time => 620 + 900 * time + 30 * Math.Sin(time * 230), Curve((0, 0), (0.1, 0.3), (0.26, 0))), SECONDS - 0.3)
            .Add(Hit(random, Material.Plastic, 1.4, 0.5, 0.4), SECONDS - 0.04);
    }

    /// <summary>Something large takes a breath.</summary>
    static Clip Fire(Random random)
    {
        var pitch = Curve((0, 87), (0.5, 174), (0.9, 174));
        var sound = Silence(1.2).Add(Hit(random, Material.Metal, 2, 0.7, 0.3));
        foreach (var (partial, gain) in ((double, double)[])[(1, 0.6), (2, 0.35), (3.01, 0.2)])
            sound.Add(Tone(0.9, time => partial * pitch(time), Curve((0, 0), (0.45, gain), (0.9, 0))));

        return sound.Add(Effects.Whoosh(random, 0.5, 900).Left.Normalize(0.5), 0.1);
    }

    /// <summary>F, very low, with its fifth; it wobbles like a saw.</summary>
    static Clip BeamHum(Random random)
    {
        const double LOOP = 2;
        var sound = Silence(LOOP);
        // Whole cycles, so that the seam doesn't show.
        (double, double, double)[] partials = [(87, 0.7, 3), (131, 0.35, 4), (174, 0.3, 6), (262, 0.16, 8), (523, 0.05, 10)];
        foreach (var (pitch, gain, wobble) in partials)
            sound.Add(Tone(LOOP, _ => pitch, time => gain * (0.75 + 0.25 * Math.Cos(Math.Tau * wobble / LOOP * time))));

        return sound.Add(random.Noise(LOOP + 0.6).Filter(Pass.Band, 900, 3).CrossfadeLoop(LOOP).Normalize(0.12));
    }

    /// <summary>A heavy bearing lets go of its catch, or finds it.</summary>
    static Clip Turn(Random random, bool starts) =>
        starts
            ? Silence(0.7)
                .Add(Hit(random, Material.Metal, 2.2, 0.9, 0.3))
                .Add(Tone(0.4, time => 90 + 160 * time, Curve((0, 0), (0.3, 0.35), (0.4, 0))), 0.05)
            : Silence(0.8)
                .Add(Tone(0.2, time => 170 - 300 * time, Curve((0, 0.35), (0.2, 0))))
                .Add(Hit(random, Material.Metal, 2.4, 1, 0.25), 0.14)
                .Add(Hit(random, Material.Plastic, 1.6, 0.5, 0.4), 0.2);

    static Clip TurnLoop(Random random)
    {
        const double LOOP = 1.5;
        const int TEETH = 12;
        var teeth = Silence(LOOP + 0.4);
        for (var tooth = 0; tooth < TEETH; tooth++)
            teeth.Add(Hit(random, Material.Metal, 1.1, tooth % 4 == 0 ? 0.6 : 0.35, 0.12), LOOP * tooth / TEETH);

        return teeth
            .WrapLoop(LOOP)
            .Add(Tone(LOOP, static _ => 110, static _ => 0.25))
            .Add(Tone(LOOP, static _ => 220, static _ => 0.1))
            .Add(random.Noise(LOOP + 0.6).Filter(Pass.Band, 600, 1).CrossfadeLoop(LOOP).Normalize(0.15));
    }
}
