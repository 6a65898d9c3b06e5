using static SoundKit.Foley;
using static SoundKit.Signal;

namespace SoundKit;

/// <summary>The later customers of the first shift: their voices, and the things that they bring.</summary>
public sealed class CustomerSounds() : SoundTable("customers")
{
    public override Sound[] Sounds =>
        [
            Babble(
                "Arsonist",
                new()
                {
                    Pitch = 148,
                    Size = 0.9,
                    Pace = 4.9,
                    Melody = 11,
                    Breath = 0.22,
                    Consonants = "ylnw",
                    Vowels = "eaie",
                    Mood = Mood.Cheerful,
                }
            ),
            Babble(
                "JigsawCustomer",
                new()
                {
                    Pitch = 272,
                    Size = 0.88,
                    Pace = 3.4,
                    Melody = 6,
                    Breath = 0.14,
                    Buzz = 0.08,
                    Consonants = "mlmd",
                    Vowels = "ouio",
                    Mood = Mood.Pompous,
                }
            ),
            Babble(
                "Cop",
                new()
                {
                    Pitch = 98,
                    Size = 1.12,
                    Pace = 4.3,
                    Melody = 2,
                    Breath = 0.1,
                    Consonants = "rgdn",
                    Vowels = "oaoe",
                    Mood = Mood.Sleepy,
                }
            ),
            // Whoever serves this customer has to notice the ticking.
            new("Toaster_Tick_Loop", PLACE with { MaxCrest = 18 }, 1, Ticking),
            new("Toaster_Pop", WONDER, 1, ToastPop),
            new("Toaster_Vanish", WONDER, 1, Vanish),
            new("Butter_Squish_Loop", DRAG, 1, Squish),
            new("Butter_Melt", CONTROL, 3, Melt),
            new("Storefront_FingerTrap_Stretch_Loop", DRAG, 1, Stretch),
            new("FingerTrap_Break", BREAK, 1, TrapBreak),
            new("Lighter_Open", CONTROL, 1, LighterOpen),
            new("Lighter_Close", CONTROL, 1, LighterClose),
            new("Jigsaw_Complete", SIGNAL, 1, JigsawComplete),
            new("Jigsaw_Jam", COLLIDE, 3, Jam),
            new("Cop_Photo", CONTROL, 1, PhotoFlick),
            new("Cop_Tape", CONTROL, 1, TapeStart),
        ];

    /// <summary>Tick and tock in a tin case, and a loose spring that answers every fourth.</summary>
    static Clip Ticking(Random random)
    {
        const double LOOP = 2;
        var sound = Silence(LOOP + 1);
        for (var beat = 0; beat < 8; beat++)
            sound
                .Add(Hit(random, Material.Wood, beat % 2 == 0 ? 0.4 : 0.55, 1, 1, 2), 0.1 + beat * 0.25)
                .Add(Hit(random, Material.Metal, 1.3, beat % 4 == 0 ? 0.5 : 0.25, 0.5, 2), 0.1 + beat * 0.25);

        return sound.WrapLoop(LOOP);
    }

    /// <summary>The catch lets go, the spring wobbles, and the bell says breakfast.</summary>
    static Clip ToastPop(Random random) =>
        Silence(1.6)
            .Add(Hit(random, Material.Metal, 1.8, 0.8, 0.25))
            .Add(
                Tone(0.5, time => 190 + 260 * time + 45 * Math.Sin(90 * time), time => 0.6 * Math.Min(1, time * 200) * Math.Exp(-time * 9)),
                0.02
            )
            .Add(Hit(random, Material.Bell, 1.5, 0.8, 0.55), 0.16);

    /// <summary>A puff of air, and one screw that stays behind.</summary>
    static Clip Vanish(Random random) =>
        Silence(1.1)
            .Add(Elements.Wind(random, 0.45, Curve((0, 900), (0.45, 220)), Curve((0, 0), (0.02, 1), (0.45, 0))))
            .Add(Hit(random, Material.Metal, 0.45, 0.2, 0.15), 0.55)
            .Add(Hit(random, Material.Metal, 0.45, 0.1, 0.15), 0.72);

    static Clip Squish(Random random)
    {
        const double LOOP = 2;
        var sound = Silence(LOOP + 0.6);
        for (var stroke = 0; stroke < 14; stroke++)
            sound.Add(Elements.Squelch(random, 0.32, random.Between(380, 720)).Normalize(random.Between(0.7, 1)), stroke * LOOP / 14);

        return sound.WrapLoop(LOOP);
    }

    /// <summary>Fat spits, and lets go of something.</summary>
    static Clip Melt(Random random) =>
        Silence(0.7)
            .Add(Elements.Bubbles(random, 0.5, 110, 1400, 3800, time => Math.Exp(-time / 0.2)).Normalize(0.5))
            .Add(Elements.Bubble(random.Between(260, 330), 0.1, 1.5), 0.12);

    /// <summary>Straw that sticks and slips.</summary>
    static Clip Stretch(Random random)
    {
        const double LOOP = 2;
        var (force, wander) = (Silence(LOOP + 0.6), random.SmoothNoise(LOOP, 4));
        for (var time = 0.0; time < LOOP + 0.5; time += 1 / (45 + 60 * wander(time % LOOP)))
            force[Samples(time)] = random.Between(0.6, 1);

        return new Body(Material.Wood, 0.6).Excite(force, held: 0.25).Filter(Pass.Low, 5000).CrossfadeLoop(LOOP);
    }

    /// <summary>Two fingers come out like corks, and the weave unravels.</summary>
    static Clip TrapBreak(Random random) =>
        Silence(0.9)
            .Add(Hit(random, Material.Cardboard, 0.6, 0.8))
            .Add(Elements.Bubble(349, 0.09, 1.4), 0.01)
            .Add(Elements.Bubble(523, 0.09, 1.4), 0.11)
            .Add(Effects.Crackle(random, 0.6, 60).Envelope(time => Math.Exp(-time * 5)).Normalize(0.45), 0.04);

    /// <summary>The cover rings, the wheel rasps, the flame catches.</summary>
    static Clip LighterOpen(Random random) =>
        Silence(0.8)
            .Add(Hit(random, Material.Metal, 0.4, 1, 0.6))
            .Add(random.Impulses(0.07, 1800).Filter(Pass.Band, 3000, 1).Envelope(Curve((0, 0), (0.02, 1), (0.07, 0))).Normalize(0.6), 0.1)
            .Add(
                Elements.Wind(random, 0.4, Curve((0, 200), (0.1, 480), (0.4, 240)), Curve((0, 0), (0.05, 1), (0.4, 0))).Normalize(0.45),
                0.17
            );

    static Clip LighterClose(Random random) =>
        Silence(0.35).Add(Hit(random, Material.Metal, 0.5, 0.4, 0.08)).Add(Hit(random, Material.Metal, 0.9, 1, 0.12), 0.035);

    /// <summary>Four notes on wood, up to F, and a spoon on a teacup.</summary>
    static Clip JigsawComplete(Random random)
    {
        var sound = Silence(1.4);
        foreach (var (i, size) in ((double[])[1, 0.794, 0.667, 0.5]).Index())
            sound.Add(Hit(random, Material.Wood, size, 1), 0.11 * i);

        return sound.Add(Hit(random, Material.Glass, 1, 0.5), 0.55);
    }

    /// <summary>The board hits a door frame, and its pieces rattle.</summary>
    static Clip Jam(Random random)
    {
        var sound = Silence(0.7).Add(Hit(random, Material.Wood, 2.4, 1));
        for (var i = 1; i <= 6; i++)
            sound.Add(Hit(random, Material.Cardboard, random.Between(0.4, 0.6), 0.5 / i), 0.05 * i + random.Between(0, 0.02));

        return sound;
    }

    static Clip PhotoFlick(Random random) =>
        Silence(0.5).Add(Elements.Rustle(random, 0.25, 1900).Normalize(0.6)).Add(Hit(random, Material.Cardboard, 0.7, 1), 0.22);

    /// <summary>A key goes down, and the reels whine up to speed.</summary>
    static Clip TapeStart(Random random) =>
        Silence(0.9)
            .Add(Hit(random, Material.Plastic, 1.4, 1))
            .Add(Hit(random, Material.Plastic, 0.8, 0.6), 0.06)
            .Add(Elements.Wind(random, 0.7, Curve((0, 300), (0.4, 1400)), Curve((0, 0), (0.2, 1), (0.7, 0)), 12).Normalize(0.35), 0.08);
}
