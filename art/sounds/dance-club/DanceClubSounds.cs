using static SoundKit.Foley;
using static SoundKit.Signal;

namespace SoundKit;

/// <summary>The club by day, and the night nursery that it is after closing.</summary>
public sealed class DanceClubSounds() : SoundTable("dance-club")
{
    static readonly Material LUNG = Material.Metal with { Pitch = 587, Ring = 0.4 };
    static readonly Voice DEEJAY = new()
    {
        Pitch = 132,
        Size = 0.98,
        Breath = 0.16,
    };
    static readonly Voice DANCER = new()
    {
        Pitch = 186,
        Size = 0.92,
        Breath = 0.1,
        Buzz = 0.15,
    };
    static readonly Voice BABY = new()
    {
        Pitch = 380,
        Size = 0.58,
        Breath = 0.4,
    };

    public override Sound[] Sounds =>
        [
            new("Bar_Bottle_Break", BREAK, 3, BottleBreaks),
            new("Club_Fountain_Loop", PLACE, 1, Fountain),
            new("Fog_Machine_Start", MOTOR_END, 1, random => Fog(random, starts: true)),
            new("Fog_Machine_Loop", MOTOR, 1, FogRuns),
            new("Fog_Machine_Stop", MOTOR_END, 1, random => Fog(random, starts: false)),
            Babble(
                "Bouncer",
                new()
                {
                    Pitch = 79,
                    Size = 1.24,
                    Pace = 3.5,
                    Melody = 1.5,
                    Breath = 0.2,
                    Consonants = "mnmb",
                    Vowels = "uouo",
                    Mood = Mood.Sleepy,
                },
                Murmur
            ),
            Varied("Deejay_Murmur", CREATURE, DeejayMurmurs, 'a', 'o', 'u'),
            Varied("Dancer_Grumble", CREATURE, DancerGrumbles, 'u', 'e', 'a'),
            new("Cot_Snore_Loop", PLACE, 1, CotSnore),
            new("Cot_Raspberry", CREATURE, 1, Raspberry),
            new("Cot_Hood_Open", CONTROL, 1, HoodOpens),
            new("Bottle_Full", CONTROL, 1, BottleFills),
            new("Club_Ambience_Loop", AMBIENCE, 1, Bar),
            Events("Club_Ambience", 1.1, GlassesMeet, GlassesMeet, GlassesMeet, DrinkIsShaken),
            new("Nursery_Ambience_Loop", AMBIENCE, 1, Nursery),
            Events("Nursery_Ambience", 0.9, BabyDreams, BabyDreams, MobileTurns, MobileTurns),
        ];

    /// <summary>The belly goes first, its note still in the air; the neck rolls along the bar and stops against something.</summary>
    static Clip BottleBreaks(Random random)
    {
        var bottle = Material.Glass with { Pitch = random.Between(1320, 1560) };
        var sound = Silence(2).Add(Hit(random, bottle, 1.6)).Add(Elements.Bubble(random.Between(260, 300), 0.09, 0.9), 0, 0.5);
        for (var (time, gap) = (0.012, 0.01); time < 0.7; time += gap * random.Between(0.6, 1.4), gap *= 1.2)
            sound.Add(Hit(random, bottle, random.Between(0.7, 1.4), 0.6 * (0.8 - time), 0.3), time);

        var neck = random.Between(0.95, 1.15);
        for (var (time, gap) = (0.55, 0.075); time < 1.3; time += gap, gap *= 1.12)
            sound.Add(Hit(random, bottle, neck, 0.22, 0.12), time);

        return sound.Add(Hit(random, bottle, neck, 0.35, 0.4), 1.45);
    }

    /// <summary>Slush falls in lazy ropes, and folds up before it finds the drain. Milk does the same by night.</summary>
    static Clip Fountain(Random random)
    {
        const double LOOP = 5;
        var ropes = Silence(LOOP + 0.6);
        for (var fold = 0; fold < 22; fold++)
            ropes.Add(
                Elements.Squelch(random, 0.3, random.Between(240, 420)).Normalize(random.Between(0.3, 0.7)),
                LOOP * (fold + random.Between(0, 0.6)) / 22
            );

        return ropes
            .WrapLoop(LOOP)
            .Add(Elements.Bubbles(random, LOOP, 40, 170, 700, _ => 1).WrapLoop(LOOP).Normalize())
            .Add(random.Noise(LOOP + 1).Filter(Pass.Band, 800, 0.8).CrossfadeLoop(LOOP).Normalize(0.1));
    }

    /// <summary>A tin lung on D. It coughs twice and breathes out; or it sags, with a wheeze that knows it will be missed.</summary>
    static Clip Fog(Random random, bool starts)
    {
        if (starts)
            return Silence(1.2)
                .Add(Hit(random, LUNG, 1.4, 0.6, 0.2))
                .Add(Breath(random, 0.12, 900, 500), 0.03, 0.8)
                .Add(Breath(random, 0.14, 1000, 600), 0.2, 0.9)
                .Add(Breath(random, 0.75, 700, 2300), 0.4);

        return Silence(1.2)
            .Add(Hit(random, LUNG, 1.2, 0.6, 0.2))
            .Add(Breath(random, 0.85, 2200, 330), 0.02)
            .Add(Tone(0.8, time => 587 - 330 * time + 14 * Math.Sin(time * 60), Curve((0, 0), (0.15, 0.2), (0.8, 0))), 0.06)
            .Add(Hit(random, LUNG, 1.7, 0.3, 0.3), 0.85);
    }

    static double[] Breath(Random random, double seconds, double from, double to) =>
        Elements.Wind(random, seconds, Curve((0, from), (seconds, to)), Curve((0, 0), (seconds * 0.2, 1), (seconds, 0)), 0.9);

    /// <summary>It breathes out for as long as anybody lets it, and its lid keeps time.</summary>
    static Clip FogRuns(Random random)
    {
        const double LOOP = 3;
        var lid = Silence(LOOP + 0.5);
        for (var tap = 0; tap < 12; tap++)
            lid.Add(Hit(random, LUNG, 1.1, tap % 4 == 0 ? 0.3 : 0.14, 0.08), LOOP * tap / 12 + 0.02);

        return Elements
            .Wind(random, LOOP + 1, time => 1500 + 350 * Math.Sin(Math.Tau * time / LOOP * 2), _ => 1, 0.8)
            .CrossfadeLoop(LOOP)
            .Normalize(0.7)
            .Add(lid.WrapLoop(LOOP))
            .Add(Tone(LOOP, _ => 147, _ => 0.05));
    }

    /// <summary>The bouncer's words leave through the chest.</summary>
    static double[] Murmur(double[] voice) => voice.Filter(Pass.Low, 1300).Add(((double[])voice.Clone()).Filter(Pass.Band, 260, 2), 0, 0.8);

    /// <summary>Half a word into a microphone, and a thumb on its head.</summary>
    static Clip DeejayMurmurs(Random random, char vowel)
    {
        var word = DEEJAY.Say(
            random,
            [('y', 0), (vowel, 0.05), ('m', 0.3), ('.', 0.5)],
            Curve((0, -2), (0.15, random.Between(2, 5)), (0.5, -5)),
            0.6
        );
        return Silence(0.9)
            .Add(Hit(random, Material.Plastic, 1.6, 0.3))
            .Add(word.Envelope(_ => 1.8).Filter(Pass.High, 300).Filter(Pass.Low, 3200, 1.1).Normalize(), 0.06)
            .WithReverb(0.5, 0.12);
    }

    static Clip DancerGrumbles(Random random, char vowel)
    {
        var fall = random.Between(4, 8);
        return DANCER.Say(
            random,
            [('h', 0), (vowel, 0.04), ('r', 0.22), ('m', 0.38), ('.', 0.52)],
            Curve((0, fall), (0.2, fall - 2), (0.5, -3)),
            0.6
        );
    }

    /// <summary>A very small mouth that has not had its milk.</summary>
    static Clip Raspberry(Random random)
    {
        const double SECONDS = 0.8;
        var lips = Silence(SECONDS);
        for (var time = 0.01; time < SECONDS - 0.02; time += random.Between(0.9, 1.1) / (46 - 18 * time))
            lips[Samples(time)] = random.Between(0.7, 1);

        var flap = lips.Filter(Pass.Band, time => 620 - 200 * time, 1.6)
            .Normalize()
            .Add(random.Noise(SECONDS).Filter(Pass.Band, 1900, 0.8).Normalize(0.12));
        return Silence(1.5)
            .Add(flap.Envelope(Curve((0, 0), (0.04, 1), (0.55, 0.8), (SECONDS, 0))))
            .Add(BABY.Say(random, [('m', 0), ('i', 0.05), ('.', 0.25)], Curve((0, 8), (0.25, 1)), 0.35).Normalize(0.45), 0.95);
    }

    /// <summary>Breath in over a tiny rattle, breath out through a smile; every other time the smile says something.</summary>
    static Clip CotSnore(Random random)
    {
        const double LOOP = 5.6;
        var sound = Silence(LOOP + 0.8);
        for (var breath = 0; breath < 2; breath++)
        {
            var at = 0.1 + LOOP / 2 * breath;
            var rattle = random
                .Noise(0.85)
                .Filter(Pass.Band, 620, 2.2)
                .Envelope(time => Math.Sin(Math.PI * time / 0.85) * Math.Pow(Math.Sin(Math.PI * 27 * time), 2));
            sound
                .Add(rattle.Normalize(0.9), at)
                .Add(
                    Elements.Wind(random, 1.1, Curve((0, 1500), (1.1, 800)), Curve((0, 0), (0.25, 1), (1.1, 0)), 2.5).Normalize(0.5),
                    at + 1.2
                );
        }

        var mumble = BABY.Say(random, [('m', 0), ('y', 0.12), ('a', 0.2), ('m', 0.36), ('.', 0.5)], Curve((0, 3), (0.25, 7), (0.5, 1)), 0.6)
            .Normalize(0.55);
        return sound.Add(mumble, 4.1).WrapLoop(LOOP);
    }

    /// <summary>Quilted canvas goes back in three folds, and a press stud gives up at each end.</summary>
    static Clip HoodOpens(Random random)
    {
        var sound = Silence(1.2).Add(Hit(random, Material.Plastic, 0.5, 0.9, 0.5));
        for (var fold = 0; fold < 3; fold++)
            sound
                .Add(Elements.Rustle(random, 0.28, 1100 - 150 * fold, 20).Normalize(0.8), 0.05 + 0.22 * fold)
                .Add(Hit(random, Material.Cloth, 0.9, 0.45), 0.22 + 0.22 * fold);

        return sound.Add(Hit(random, Material.Plastic, 0.55, 0.9, 0.5), 0.82);
    }

    /// <summary>The air above the milk gets shorter, and its note higher, until there is none: F.</summary>
    static Clip BottleFills(Random random)
    {
        var sound = Silence(0.9);
        for (var glug = 0; glug < 5; glug++)
            sound.Add(Elements.Bubble(262 * Math.Pow(1.19, glug), 0.085, 0.4), 0.08 * glug, 0.8);

        return sound
            .Add(Elements.Wind(random, 0.45, Curve((0, 500), (0.45, 1397)), Curve((0, 0), (0.1, 1), (0.45, 0)), 9).Normalize(0.35))
            .Add(Hit(random, Material.Glass, 1.498, 0.8, 0.4), 0.43);
    }

    /// <summary>A crowd that talks, too large for any voice to be followed.</summary>
    static Clip Bar(Random random)
    {
        const double LOOP = 20;
        var crowd = Silence(LOOP + 7);
        for (var person = 0; person < 12; person++)
        {
            var size = random.Between(0.84, 1.1);
            var talker = new Voice
            {
                Pitch = 125 / size / size,
                Size = size,
                Melody = random.Between(4, 8),
                Pace = random.Between(4.5, 6.5),
                Breath = 0.1,
            };
            for (var at = random.Between(0, 3); at < LOOP - 1; at += random.Between(4.6, 6.2))
                crowd.Add(talker.Babble(random), at, random.Between(0.03, 0.05));
        }

        return Elements.Ambience(crowd.Filter(Pass.Low, 900), LOOP, 1.1, 0.7, () =>
            random.Noise(LOOP + 3).Filter(Pass.Band, 260, 0.7).CrossfadeLoop(LOOP).Normalize(0.05)
        );
    }

    static double[] GlassesMeet(Random random) =>
        Silence(0.9)
            .Add(Hit(random, Material.Glass, random.Between(0.9, 1.5), 1, 0.5, 1.5))
            .Add(Hit(random, Material.Glass, random.Between(0.9, 1.3), 0.8, 0.5, 1.5), random.Between(0.05, 0.3));

    static double[] DrinkIsShaken(Random random)
    {
        var sound = Silence(2);
        for (var shake = 0; shake < 10; shake++)
            sound.Add(Instruments.Shaker(random, 0.1), 0.17 * shake, random.Between(0.7, 1));

        return sound.Filter(Pass.Low, 3500);
    }

    /// <summary>Four cots breathe in turn, and milk runs where slush ran by day.</summary>
    static Clip Nursery(Random random)
    {
        const double LOOP = 20;
        var breaths = Silence(LOOP + 3);
        for (var breath = 0; breath < 8; breath++)
        {
            var (at, pitch) = (0.4 + 2.5 * breath, ((double[])[420, 520, 360, 470])[breath % 4]);
            breaths.Add(
                Elements.Wind(random, 0.9, Curve((0, pitch), (0.9, pitch * 1.3)), Curve((0, 0), (0.5, 1), (0.9, 0)), 3).Normalize(0.03),
                at
            );
            breaths.Add(
                Elements.Wind(random, 1.1, Curve((0, pitch * 1.8), (1.1, pitch)), Curve((0, 0), (0.2, 1), (1.1, 0)), 2).Normalize(0.025),
                at + 1.1
            );
        }

        return Elements.Ambience(breaths, LOOP, 0.9, 0.5, () =>
            Elements
                .Bubbles(random, LOOP, 28, 260, 900, _ => 1)
                .WrapLoop(LOOP)
                .Normalize(0.04)
                .Add(random.Noise(LOOP + 3).Filter(Pass.Band, 300, 0.8).CrossfadeLoop(LOOP).Normalize(0.022))
        );
    }

    static double[] BabyDreams(Random random) =>
        BABY.Say(
            random,
            [('m', 0), ("ai"[random.Next(2)], 0.08), ('m', 0.3), ('.', 0.5)],
            Curve((0, random.Between(2, 6)), (0.5, -2)),
            0.6
        );

    /// <summary>The chimes that hang over a cot.</summary>
    static double[] MobileTurns(Random random) =>
        Silence(2.4)
            .Add(Instruments.Chime(((int[])[93, 96, 98])[random.Next(3)], 1.1, random))
            .Add(Instruments.Chime(101, 1.1, random), random.Between(0.6, 1.1), 0.6);
}
