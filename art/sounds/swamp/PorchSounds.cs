using static SoundKit.Signal;

namespace SoundKit;

/// <summary>The swamp's porch: a frog, his flies, and a radio that plays all night.</summary>
public sealed class PorchSounds() : SoundTable("swamp")
{
    public override Sound[] Sounds =>
        [
            Babble(
                "Frog",
                new()
                {
                    Pitch = 98,
                    Size = 1.12,
                    Pace = 3.4,
                    Melody = 4,
                    Buzz = 0.35,
                    Consonants = "bgwbr",
                    Vowels = "oauo",
                    Mood = Mood.Sleepy,
                }
            ),
            Varied("Frog_Snore", CREATURE, Snore, 1, 0.75, 0.56),
            new("Frog_Purr", CREATURE, 1, Purr),
            new("Frog_Tongue", CREATURE, 3, Tongue),
            new("Frog_Eat_Loop", PLACE, 1, Eat),
            new("Frog_Gulp", CREATURE, 1, Gulp),
            new("Frog_Leap", CREATURE, 1, Leap),
            new("Frog_Splash", BREAK, 1, Splash),
            new("Frog_Sick", CREATURE, 1, Sick),
            Varied("Fly_Attach", CREATURE, Buzz, 220, 175, 277),
            new("Flies_Loop", PLACE, 1, Flies),
            new("Radio_Night_Loop", PLACE, 1, Lullaby),
            new("Radio_Shatter", BREAK, 1, Shatter),
            new("Porch_Lock_Turn", CONTROL, 1, Lock),
            new("Porch_Door_Open", CONTROL, 1, Door),
        ];

    /// <summary>A throat that rattles on the way in, and whistles a little on the way out.</summary>
    static Clip Snore(Random random, double size)
    {
        var pitch = random.Between(62, 70) / size;
        var rattle = Tone(
                0.95,
                time => pitch * (1 + 0.15 * time),
                time => Math.Sin(Math.PI * Math.Min(1, time / 0.95)) * (0.35 + 0.65 * Math.Pow(Math.Sin(Math.Tau * 13 * time), 2))
            )
            .Filter(Pass.Low, 900, 0.8)
            .Normalize();
        var overtone = Tone(
                0.95,
                time => 3.02 * pitch * (1 + 0.15 * time),
                time => Math.Sin(Math.PI * time / 0.95) * Math.Pow(Math.Sin(Math.Tau * 13 * time), 2)
            )
            .Normalize(0.5);
        return Silence(2.1)
            .Add(rattle)
            .Add(overtone)
            .Add(
                Elements.Wind(random, 0.8, Curve((0, 900 / size), (0.8, 500 / size)), Curve((0, 0), (0.25, 1), (0.8, 0))).Normalize(0.3),
                1.15
            );
    }

    static Clip Purr(Random random) =>
        Silence(1.6)
            .Add(
                Tone(
                        1.5,
                        time => 74 + 8 * Math.Sin(Math.Tau * 0.8 * time),
                        time => Math.Sin(Math.PI * time / 1.5) * (0.5 + 0.5 * Math.Sin(Math.Tau * 22 * time))
                    )
                    .Normalize()
            )
            .Add(
                Tone(
                        1.5,
                        time => 223 + 20 * Math.Sin(Math.Tau * 0.8 * time),
                        time => Math.Sin(Math.PI * time / 1.5) * (0.5 + 0.5 * Math.Sin(Math.Tau * 22 * time))
                    )
                    .Normalize(0.45)
            )
            .Add(random.Noise(1.5).Filter(Pass.Band, 500, 1).Envelope(time => Math.Sin(Math.PI * time / 1.5)).Normalize(0.12));

    /// <summary>Shoots out with a pop, and slaps back.</summary>
    static Clip Tongue(Random random) =>
        Silence(0.5)
            .Add(Elements.Bubble(random.Between(250, 330), 0.06, 1.6).Normalize())
            .Add(Effects.Whoosh(random, 0.16, 900).Left.Normalize(0.3), 0.02)
            .Add(Elements.Squelch(random, 0.14, random.Between(650, 800)).Normalize(0.8), 0.26);

    /// <summary>Slurps, one for each lick.</summary>
    static Clip Eat(Random random)
    {
        const double LOOP = 3.2,
            LICK = 0.4;
        var sound = Silence(LOOP + 0.5);
        for (var lick = 0; lick < LOOP / LICK; lick++)
        {
            sound
                .Add(Elements.Squelch(random, 0.26, random.Between(420, 700)).Normalize(random.Between(0.7, 1)), lick * LICK)
                .Add(Elements.Bubble(random.Between(160, 260), 0.08, 1.1).Normalize(0.5), lick * LICK + 0.2);
        }

        return sound.WrapLoop(LOOP).Normalize();
    }

    static Clip Gulp(Random random) =>
        Silence(0.8)
            .Add(Elements.Bubble(180, 0.13, -0.4).Normalize())
            .Add(Elements.Bubble(96, 0.2, 0.9).Normalize(0.9), 0.14)
            .Add(Elements.Squelch(random, 0.2, 380).Normalize(0.35), 0.05)
            .Add(Elements.Bubble(140, 0.1, 0.8).Normalize(0.5), 0.48);

    /// <summary>A spring of wet rubber, and cloth in the wind.</summary>
    static Clip Leap(Random random)
    {
        var spring = Tone(0.5, time => 120 + 520 * time, time => Math.Exp(-time / 0.16) * (0.6 + 0.4 * Math.Sin(Math.Tau * 24 * time)))
            .Normalize();
        return Silence(1.1)
            .Add(spring)
            .Add(new Body(Material.Wood, 2).Strike(random, 1.4).Normalize(0.6))
            .Add(Effects.Whoosh(random, 0.9, 500).Left.Normalize(0.5), 0.05);
    }

    static Clip Splash(Random random) =>
        Silence(2)
            .Add(Elements.Bubble(62, 0.3, 0.5).Normalize())
            .Add(Effects.Splash(random).Left.Normalize(0.9))
            .Add(
                Elements.Wind(random, 1.2, Curve((0, 2400), (1.2, 500)), Curve((0, 0), (0.05, 1), (0.4, 0.4), (1.2, 0))).Normalize(0.6),
                0.03
            )
            .Add(Elements.Bubbles(random, 1.4, 60, 180, 900, time => 1 - time / 1.4).Normalize(0.5), 0.3);

    static Clip Sick(Random random) =>
        Silence(1.3)
            .Add(
                Tone(0.7, Curve((0, 130), (0.25, 190), (0.7, 84)), time =>
                        Math.Sin(Math.PI * time / 0.7) * (0.55 + 0.45 * Math.Sin(Math.Tau * 31 * time))
                    )
                    .Filter(Pass.Low, 1400, 0.8)
                    .Normalize()
            )
            .Add(Elements.Squelch(random, 0.5, 420).Normalize(0.8), 0.22)
            .Add(Elements.Bubbles(random, 0.8, 40, 200, 900, time => 1 - time / 0.8).Normalize(0.5), 0.35);

    /// <summary>A short, indignant buzz.</summary>
    static Clip Buzz(Random _, int pitch) =>
        Silence(0.4)
            .Add(Wings(0.34, pitch, time => Math.Sin(Math.PI * time / 0.34) * (0.7 + 0.3 * Math.Sin(Math.Tau * 17 * time))).Normalize());

    /// <summary>A few of them, near and far.</summary>
    static Clip Flies(Random random)
    {
        const double LOOP = 4;
        var sound = Silence(LOOP + 1.5);
        for (var fly = 0; fly < 9; fly++)
        {
            var (pitch, length) = (random.Between(170, 260), random.Between(0.8, 1.5));
            sound.Add(
                Wings(length, pitch, time => Math.Pow(Math.Sin(Math.PI * time / length), 2)).Normalize(random.Between(0.35, 1)),
                random.Between(0, LOOP)
            );
        }

        return sound.WrapLoop(LOOP).Normalize();
    }

    static double[] Wings(double seconds, double pitch, Func<double, double> gain) =>
        Tone(seconds, time => pitch * (1 + 0.03 * Math.Sin(Math.Tau * 5 * time)), gain)
            .Add(Tone(seconds, time => 2.01 * pitch * (1 + 0.03 * Math.Sin(Math.Tau * 5 * time)), time => 0.7 * gain(time)))
            .Add(Tone(seconds, time => 3.99 * pitch, time => 0.35 * gain(time)));

    /// <summary>Eight bars of a waltz for nobody in particular, through a small speaker.</summary>
    static Clip Lullaby(Random random)
    {
        const double BEAT = 60 / 88.0;
        const int BARS = 8;
        int[] roots = [41, 48, 46, 48, 41, 50, 43, 48];
        (int Note, double Beat, double Beats)[] tune =
        [
            (69, 0, 2),
            (72, 2, 1),
            (70, 3, 2),
            (67, 5, 1),
            (65, 6, 1),
            (67, 7, 1),
            (70, 8, 1),
            (67, 9, 3),
            (69, 12, 2),
            (72, 14, 1),
            (74, 15, 2),
            (72, 17, 1),
            (70, 18, 1),
            (67, 19, 1),
            (64, 20, 1),
            (65, 21, 2),
            (67, 23, 1),
        ];
        var sound = Silence(3 * BARS * BEAT + 3);
        foreach (var (note, beat, beats) in tune)
            sound.Add(Instruments.Reed(note, beats * BEAT * 0.95).Normalize(0.7), beat * BEAT);

        for (var bar = 0; bar < BARS; bar++)
        {
            sound.Add(Instruments.Pluck(random, roots[bar]).Normalize(0.7), 3 * bar * BEAT);
            foreach (var beat in (int[])[1, 2])
                sound
                    .Add(Instruments.Pluck(random, roots[bar] + 16 - (roots[bar] == 43 ? 1 : 0)).Normalize(0.3), (3 * bar + beat) * BEAT)
                    .Add(Instruments.Pluck(random, roots[bar] + 19).Normalize(0.3), (3 * bar + beat) * BEAT);
        }

        var length = 3 * BARS * BEAT;
        return sound
            .Filter(Pass.High, 420, 0.9)
            .Filter(Pass.Low, 2800, 0.9)
            .WrapLoop(length)
            .Normalize()
            .Add(random.Noise(length + 1).Filter(Pass.Band, 1500, 0.7).CrossfadeLoop(length).Normalize(0.12));
    }

    /// <summary>Bakelite, valves and a spring that had been waiting for this.</summary>
    static Clip Shatter(Random random)
    {
        var sound = Silence(1.8)
            .Add(new Body(Material.Plastic, 2.4).Strike(random, 0.9, 0.4).Normalize())
            .Add(new Body(Material.Wood, 1.7).Strike(random).Normalize(0.6));
        for (var (time, gap) = (0.03, 0.03); time < 1; time += gap * random.Between(0.7, 1.4), gap *= 1.25)
        {
            var shard = new Body(random.Between(0, 1) < 0.5 ? Material.Plastic : Material.Glass, random.Between(0.6, 1.3))
                .Strike(random, 1.1, 0.4)
                .Normalize(0.6 * (1.1 - time));
            sound.Add(shard, time);
        }

        return sound.Add(
            Tone(0.8, time => 240 * (1 + 0.1 * Math.Sin(Math.Tau * 15 * time)), time => Math.Exp(-time / 0.22)).Normalize(0.3),
            0.08
        );
    }

    static Clip Lock(Random random) =>
        Silence(0.9)
            .Add(new Body(Material.Metal, 0.8).Strike(random, 1.2, 0.2).Normalize(0.6))
            .Add(new Body(Material.Metal, 1.3).Strike(random, 1.1, 0.15).Normalize(), 0.46)
            .Add(new Body(Material.Wood, 1.4).Strike(random, 1.3).Normalize(0.6), 0.47);

    /// <summary>A screen door has one spring, and it sings.</summary>
    static Clip Door(Random random)
    {
        var spring = Tone(
                1.3,
                time => 310 + 190 * Math.Sin(Math.PI * time / 1.9) + 9 * Math.Sin(Math.Tau * 21 * time),
                time => Math.Pow(Math.Sin(Math.PI * time / 1.3), 2) * (0.6 + 0.4 * Math.Sin(Math.Tau * 21 * time))
            )
            .Filter(Pass.Band, 700, 0.6)
            .Normalize(0.6);
        var scrape = random
            .Noise(1.3)
            .Filter(Pass.Band, 900, 1.2)
            .Envelope(time => Math.Sin(Math.PI * time / 1.3) * Math.Pow(Math.Sin(Math.Tau * 10.5 * time), 2))
            .Normalize(0.4);
        return Silence(1.9).Add(spring, 0.1).Add(scrape, 0.1).Add(new Body(Material.Wood, 1.8).Strike(random, 1.5).Normalize(), 1.42);
    }
}
