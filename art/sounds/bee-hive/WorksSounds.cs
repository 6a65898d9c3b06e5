using static SoundKit.Foley;
using static SoundKit.Signal;

namespace SoundKit;

/// <summary>The hive's lift and its bee, the keeper, and the hall itself.</summary>
public sealed class WorksSounds() : SoundTable("bee-hive")
{
    static readonly Voice CONSTRUCTION_BEE = new()
    {
        Pitch = 128,
        Size = 1.06,
        Buzz = 0.7,
        Pace = 5,
        Melody = 1.2,
        Consonants = "mbdn",
        Mood = Mood.Pompous,
    };
    static readonly Voice KEEPER = new()
    {
        Pitch = 66,
        Size = 1.5,
        Breath = 0.5,
        Pace = 3.2,
        Melody = 3,
        Consonants = "mnlm",
        Vowels = "uoou",
        Mood = Mood.Curious,
    };
    static readonly Material TIN = Material.Metal with { Pitch = 349, Ring = 0.6 };

    public override Sound[] Sounds =>
        [
            Varied("Bee_Hit", CREATURE, BeeIsHit, 349, 262, 440),
            new("Bee_Barf_Loop", PLACE, 1, BeePours),
            new("BeeLift_Launch", MOTOR_END, 1, LiftThrows),
            new("BeeLift_Move_Loop", MOTOR, 1, LiftRuns),
            new("Smoker_Plug", BREAK, 1, SmokerPlugs),
            new("Bee_Lift_Hammer_Open", CONTROL, 1, static random => Flap(random, opens: true)),
            new("Bee_Lift_Hammer_Close", CONTROL, 1, static random => Flap(random, opens: false)),
            new("Bee_Lift_Hammer_Transform", CONTROL, 1, static random => Swing(random, 300, 900)),
            new("Bee_Lift_Hammer_Retract", CONTROL, 1, static random => Swing(random, 800, 330)),
            new("Bee_Lift_Hammer_Hit", COLLIDE, 3, HardHatRings),
            new("BeeConsole_Light_On", CONTROL, 1, static random =>
                Silence(0.3).Add(Hit(random, Material.Glass, 1.5, 1, 0.12)).Add(Hit(random, Material.Cardboard, 0.5, 0.5, 0.3))
            ),
            new("BeeConsole_Light_Off", CONTROL, 1, static random =>
                Silence(0.3).Add(Hit(random, Material.Glass, 1.9, 0.7, 0.3)).Add(Hit(random, Material.Cardboard, 1.4))
            ),
            new("BeeSmoker_Smoke_Loop", PLACE, 1, SmokerBreathes),
            new("Beekeeper_Smoker_Remove", MOTOR_END, 1, SmokerUnhooked),
            new("Beekeeper_Wall_Remove", MOTOR_END, 1, CombComesFree),
            new("Hive_Lid_Open", MOTOR_END, 1, LidGroans),
            new("Hive_Comb_Full", SIGNAL, 1, CombIsFull),
            new("Hive_SandGlass", CONTROL, 1, SandGlassTurns),
            Babble("ConstructionBee", CONSTRUCTION_BEE),
            Babble("Keeper", KEEPER),
            new("BeeHive_Ambience_Loop", AMBIENCE, 1, Hall),
            Events("BeeHive_Ambience", 0.8, BeePasses, BeePasses, HoneyDrips, WallSettles),
        ];

    /// <summary>Whole partials, so that whole cycles make a loop.</summary>
    static double[] Buzz(double seconds, Func<double, double> pitch, Func<double, double> gain)
    {
        var sound = Silence(seconds);
        foreach (var (partial, level) in new[] { (1, 1.0), (2, 0.6), (3, 0.45), (5, 0.22), (8, 0.08) })
            sound.Add(Tone(seconds, time => partial * pitch(time), time => level * gain(time)));

        return sound;
    }

    /// <summary>A stout body gives, the hat knocks, and its owner finds a higher note than usual.</summary>
    static Clip BeeIsHit(Random random, int top) =>
        Silence(0.6)
            .Add(Hit(random, Material.Cloth, 1.1))
            .Add(Hit(random, Material.Plastic, 1.5, 0.5, 0.3), 0.01)
            .Add(
                Buzz(0.36, Curve((0, top * 0.7), (0.07, top), (0.36, top * 0.55)), Curve((0, 0), (0.03, 1), (0.2, 0.6), (0.36, 0)))
                    .Normalize(0.8),
                0.04
            );

    /// <summary>Honey leaves in one thick rope, and something hums at the back of it.</summary>
    static Clip BeePours(Random random)
    {
        const double LOOP = 2.4;
        var gulps = Silence(LOOP + 0.5);
        for (var gulp = 0; gulp < 14; gulp++)
            gulps.Add(
                Elements.Squelch(random, 0.22, random.Between(180, 300)).Normalize(random.Between(0.5, 0.7)),
                LOOP * (gulp + random.Between(0.1, 0.3)) / 14
            );

        return gulps
            .WrapLoop(LOOP)
            .Add(Elements.Bubbles(random, LOOP, 26, 130, 420, _ => 1).WrapLoop(LOOP).Normalize(0.6))
            .Add(Buzz(LOOP, _ => 117.5, time => 0.6 + 0.2 * Math.Sin(Math.Tau * 5 * time / LOOP)).Normalize(0.25));
    }

    /// <summary>
    /// The carriage stops, and its passenger doesn't: a stop, a spring, and a whistle that goes up and thinks better of it.
    /// </summary>
    static Clip LiftThrows(Random random)
    {
        var sound = Silence(1.5).Add(Hit(random, TIN, 2.2)).Add(Hit(random, Material.Wood, 2.4, 0.8));
        for (var (time, gap) = (0.05, 0.07); time < 0.6; time += gap, gap *= 0.9)
            sound.Add(Hit(random, TIN, 0.7, 0.3 * (1 - time), 0.2), time);

        return sound.Add(
            Tone(1, time => 420 + 900 * Math.Sin(Math.PI * 0.62 * time), Curve((0, 0), (0.08, 0.35), (0.8, 0.2), (1, 0))),
            0.06
        );
    }

    /// <summary>A tin motor on F, with a tooth missing from one of its wheels.</summary>
    static Clip LiftRuns(Random random)
    {
        const double LOOP = 2;
        var teeth = Silence(LOOP + 0.4);
        for (var tooth = 0; tooth < 32; tooth++)
        {
            if (tooth % 8 != 5)
                teeth.Add(Hit(random, TIN, 0.9, tooth % 8 == 0 ? 0.5 : 0.25, 0.1), LOOP * tooth / 32);
        }

        return teeth
            .WrapLoop(LOOP)
            .Add(Buzz(LOOP + 1, _ => 87.5, _ => 1).Filter(Pass.Low, 900)[Samples(0.2)..].CrossfadeLoop(LOOP).Normalize(0.5));
    }

    /// <summary>A cork the size of a bee.</summary>
    static Clip SmokerPlugs(Random random) =>
        Silence(1.5)
            .Add(Elements.Bubble(150, 0.12, -0.5), 0, 1.2)
            .Add(Hit(random, Material.Cloth, 1.6))
            .Add(Hit(random, TIN, 3, 0.8), 0.02)
            .Add(Elements.Squelch(random, 0.3, 240).Normalize(0.6), 0.08)
            .Add(
                Buzz(0.5, Curve((0, 300), (0.2, 240), (0.5, 170)), Curve((0, 0), (0.05, 1), (0.5, 0))).Filter(Pass.Low, 500).Normalize(0.4),
                0.3
            );

    static Clip Flap(Random random, bool opens) =>
        Silence(0.5)
            .Add(Hit(random, TIN, opens ? 0.8 : 1.3, opens ? 0.6 : 1, 0.4))
            .Add(Hit(random, Material.Cardboard, 1, 0.7), opens ? 0.05 : 0)
            .Add(Hit(random, TIN, opens ? 0.6 : 1, 0.5, 0.3), opens ? 0.1 : 0.06);

    static Clip Swing(Random random, double from, double to) =>
        Silence(0.5)
            .Add(Elements.Wind(random, 0.24, Curve((0, from), (0.24, to)), Curve((0, 0), (0.12, 1), (0.24, 0)), 1.4).Normalize(0.8))
            .Add(Hit(random, Material.Wood, 0.8, 0.6, 0.4), 0.2);

    /// <summary>A rubber mallet on a hard hat. What is under the hat is softer.</summary>
    static Clip HardHatRings(Random random) =>
        Silence(0.7)
            .Add(Hit(random, Material.Plastic with { Ring = 0.4 }, random.Between(1.5, 1.7)))
            .Add(Hit(random, Material.Cloth, 0.8, 0.7))
            .Add(Hit(random, Material.Wood, 1.2, 0.4), 0.02);

    /// <summary>Bellows that nobody works: in, and out, with embers in between.</summary>
    static Clip SmokerBreathes(Random random)
    {
        const double LOOP = 4;
        return Elements
            .Wind(
                random,
                LOOP + 1,
                time => 620 - 240 * Math.Cos(Math.Tau * time / LOOP * 2),
                time => 0.65 - 0.35 * Math.Cos(Math.Tau * time / LOOP * 2),
                0.8
            )
            .CrossfadeLoop(LOOP)
            .Normalize(0.8)
            .Add(Effects.Crackle(random, LOOP, 9).WrapLoop(LOOP).Normalize(0.3));
    }

    static Clip SmokerUnhooked(Random random) =>
        Silence(1.3)
            .Add(Hit(random, TIN, 3))
            .Add(Hit(random, TIN, 2.1, 0.6), 0.12)
            .Add(Elements.Wind(random, 0.7, Curve((0, 300), (0.7, 900)), Curve((0, 0), (0.3, 1), (0.7, 0))).Normalize(0.3), 0.2);

    /// <summary>Wood that has been glued in by bees: it creaks, lets go at both ends, and a hundred cells pop.</summary>
    static Clip CombComesFree(Random random)
    {
        var sound = Silence(1.9)
            .Add(Creak(random, 0.7, 90, 150).Normalize(0.7))
            .Add(Hit(random, Material.Wood, 3.4), 0.62)
            .Add(Hit(random, Material.Wood, 3, 0.8), 0.76);
        return sound
            .Add(Elements.Bubbles(random, 0.6, 60, 200, 600, Curve((0, 1), (0.6, 0))).Normalize(0.45), 0.66)
            .Add(Elements.Squelch(random, 0.5, 200).Normalize(0.4), 0.64);
    }

    /// <summary>Ten metres of lid on a hinge that is opened once a summer.</summary>
    static Clip LidGroans(Random random) =>
        Silence(3.2)
            .Add(Hit(random, Material.Wood, 4.2))
            .Add(Creak(random, 2.3, 62, 128).Normalize(0.8), 0.1)
            .Add(
                Elements.Wind(random, 2.4, Curve((0, 200), (1.6, 900), (2.4, 500)), Curve((0, 0), (1.2, 1), (2.4, 0))).Normalize(0.35),
                0.3
            )
            .Add(Hit(random, Material.Wood, 3.4, 0.5), 2.5);

    static double[] Creak(Random random, double seconds, double low, double high)
    {
        var slips = Silence(seconds + 0.1);
        var pace = random.SmoothNoise(seconds, 5);
        for (
            var time = 0.0;
            time < seconds;
            time += random.Between(0.97, 1.03) / (low + (high - low) * (0.5 + 0.5 * pace(time)) * Math.Sin(Math.PI * time / seconds) + 8)
        )
            slips[Samples(time)] = random.Between(0.7, 1);

        return new Body(Material.Wood, 2.2).Excite(slips.Filter(Pass.Low, 2200), 0.3, 0.15);
    }

    /// <summary>Three wax cells, struck in the order of a dinner bell.</summary>
    static Clip CombIsFull(Random random)
    {
        var sound = Silence(1.8);
        foreach (var (note, at) in new[] { (77, 0.0), (81, 0.13), (84, 0.26), (89, 0.4) })
            sound.Add(Hit(random, Material.Bell with { Pitch = Band.Frequency(note), Ring = 1.2 }, 1, 0.8), at);

        return sound.Add(Elements.Bubble(300, 0.08, 0.6), 0.5, 0.4);
    }

    static Clip SandGlassTurns(Random random) =>
        Silence(1.1)
            .Add(Hit(random, Material.Wood, 1.2))
            .Add(Elements.Rustle(random, 0.7, 2600, 40).Normalize(0.4), 0.15)
            .Add(Hit(random, Material.Glass, 1.4, 0.5, 0.3), 0.6)
            .Add(Hit(random, Material.Wood, 1.4, 0.8), 0.78);

    /// <summary>A drone on F, of some thousand wings.</summary>
    static Clip Hall(Random random)
    {
        const double LOOP = 12;
        return new Clip(Wings(cycles: 1047), Wings(cycles: 1053));

        // Skips the start, where the filter is still settling.
        double[] Wings(double cycles) =>
            Buzz(LOOP + 0.2, _ => cycles / LOOP, time => 0.75 + 0.2 * Math.Sin(Math.Tau * 3 * time / LOOP)).Filter(Pass.Low, 700)[
                Samples(0.2)..
            ];
    }

    static double[] BeePasses(Random random)
    {
        var pitch = random.Between(190, 240);
        return Buzz(2.2, time => pitch * (1.04 - 0.035 * time), Curve((0, 0), (1, 1), (2.2, 0)));
    }

    static double[] HoneyDrips(Random random) =>
        Silence(1)
            .Add(Elements.Bubble(random.Between(300, 420), 0.09, 0.5))
            .Add(Elements.Bubble(random.Between(240, 300), 0.09, 0.5), random.Between(0.5, 0.8));

    static double[] WallSettles(Random random) => Creak(random, 0.8, 50, 80).Envelope(Curve((0, 0), (0.15, 1), (0.6, 1), (0.9, 0)));
}
