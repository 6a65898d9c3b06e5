using static SoundKit.Signal;

namespace SoundKit;

/// <summary>What the creatures say besides the cast's common lines, and their chute: a length of enamelled pipe, tuned to C.</summary>
public sealed class CreatureSounds() : SoundTable("creatures")
{
    static readonly Material PIPE = Material.Metal with { Pitch = 523, Ring = 0.4 };

    public override Sound[] Sounds =>
        [
            Varied("zedAveve_impact_short", CREATURE, Oof, 'u', 'a', 'e'),
            Varied("zedAveve_impact", CREATURE, Ouch, 14, 10, 18),
            Varied("zedAveve_found", CREATURE, TaDa, 7, 9.5, 12),
            new("zedAveve_giggle", CREATURE, 3, Giggle),
            new("zedAveve_sneeze", CREATURE, 1, Sneeze),
            new("zedAveve_hmph", CREATURE, 1, Hmph),
            new("zedAveve_purr_muffled", PLACE, 1, MuffledPurr),
            new("DuvuvChute_Lock", CONTROL, 1, Lock),
            new("DuvuvChute_Process", MOTOR_END, 1, Process),
            new("DuvuvChute_Suction", WONDER, 1, Suction),
            new("DuvuvChute_Ding", SIGNAL, 1, Ding),
        ];

    static Clip Oof(Random random, char vowel) =>
        Effects.CREATURE.Say(
            random,
            [('b', 0), (vowel, 0.02), ('h', 0.09), ('.', 0.14)],
            Curve((0, random.Between(1, 4)), (0.12, -5)),
            0.22
        );

    /// <summary>A squeak, then a wail that wobbles.</summary>
    static Clip Ouch(Random random, int top)
    {
        var fall = Curve((0, top), (0.1, top - 5), (0.55, -1));
        return Effects.CREATURE.Say(
            random,
            [('i', 0), ('a', 0.07), ('w', 0.24), ('a', 0.32), ('u', 0.48), ('.', 0.58)],
            time => fall(time) + 5 * time * Math.Sin(Math.Tau * 11 * time),
            0.7
        );
    }

    static Clip TaDa(Random random, double top) =>
        Effects.CREATURE.Say(
            random,
            [('d', 0), ('u', 0.03), ('.', 0.13), ('d', 0.19), ('a', 0.22), ('i', 0.56), ('.', 0.66)],
            Curve((0.15, 1), (0.26, top), (0.5, top + 1), (0.66, top - 1)),
            0.78
        );

    static Clip Giggle(Random random)
    {
        var (pace, top) = (random.Between(0.1, 0.125), random.Between(9, 13));
        (char, double)[] letters =
        [
            .. Enumerable.Range(0, 4).SelectMany(i => ((char, double)[])[('h', i * pace), ('i', (i + 0.4) * pace)]),
            ('.', 4.2 * pace),
        ];
        return Effects.CREATURE.Say(random, letters, time => top - 13 * time + 1.5 * Math.Sin(Math.Tau * time / pace), 0.62);
    }

    /// <summary>Two breaths in, and the sneeze 0.7 s after the first.</summary>
    static Clip Sneeze(Random random)
    {
        var sound = Effects
            .CREATURE.Say(
                random,
                [('h', 0), ('a', 0.05), ('.', 0.18), ('h', 0.36), ('a', 0.42), ('.', 0.62), ('i', 0.76), ('u', 0.83), ('.', 0.96)],
                Curve((0, 1), (0.18, 4), (0.4, 5), (0.62, 10), (0.76, 15), (0.96, 3)),
                1.1
            )
            .Envelope(Curve((0.6, 0.45), (0.72, 1)))
            .Normalize();
        return sound.Add(Elements.Wind(random, 0.12, _ => 3800, Curve((0, 0), (0.01, 1), (0.12, 0))).Normalize(0.6), 0.7);
    }

    static Clip Hmph(Random random) =>
        Effects.CREATURE.Say(
            random,
            [('h', 0), ('m', 0.06), ('.', 0.2), ('m', 0.42), ('h', 0.62), ('.', 0.72)],
            Curve((0.05, 0), (0.18, 7), (0.42, 4), (0.66, -6)),
            0.85
        );

    /// <summary>A quick purr with a hum in it, through the wall of the pipe.</summary>
    static Clip MuffledPurr(Random random)
    {
        const double LOOP = 2;
        var throat = random
            .Noise(LOOP + 0.5)
            .Filter(Pass.Band, 300, 1.2)
            .Filter(Pass.Low, 600)
            .CrossfadeLoop(LOOP)
            .Normalize(0.7)
            .Add(Tone(LOOP, _ => 262, _ => 0.4))
            .Add(Tone(LOOP, _ => 131, _ => 0.3));
        return throat.Envelope(time =>
            Math.Pow(0.5 + 0.5 * Math.Sin(Math.Tau * 29 * time), 2) * (0.75 + 0.25 * Math.Sin(Math.Tau * 2 * time))
        );
    }

    /// <summary>The lid lands on its rubber, and a bolt goes home.</summary>
    static Clip Lock(Random random) =>
        Silence(0.6)
            .Add(new Body(PIPE, 2).Strike(random, 4, 0.4).Normalize())
            .Add(Elements.Rustle(random, 0.07, 2400, 90).Normalize(0.2), 0.07)
            .Add(new Body(PIPE, 0.5).Strike(random, 1.2, 0.15).Normalize(0.7), 0.14);

    /// <summary>A pump that gains speed under a kettle's whistle.</summary>
    static Clip Process(Random random)
    {
        var sound = Silence(1.7)
            .Add(
                Elements.Wind(random, 1.5, Curve((0, 1400), (1.3, 2093)), Curve((0, 0), (0.3, 0.4), (1.2, 1), (1.5, 0)), 14).Normalize(0.35)
            );
        for (var (time, stroke) = (0.0, 0); time < 1.25; time += 0.17 - 0.09 * time, stroke++)
            sound.Add(new Body(PIPE, stroke % 2 == 0 ? 2.6 : 2).Strike(random, 3.5, 0.25).Normalize(0.7), time);

        return sound;
    }

    /// <summary>Air rushes off, a cork pops, and a small cheer dwindles down the pipe.</summary>
    static Clip Suction(Random random)
    {
        var cheer = Effects
            .CREATURE.Say(random, [('w', 0), ('i', 0.08), ('.', 0.75)], Curve((0, 4), (0.15, 13), (0.75, 2)), 0.85)
            .Filter(Pass.Low, Curve((0, 4000), (0.8, 600)))
            .Envelope(Curve((0.15, 1), (0.8, 0.1)))
            .Normalize(0.6);
        return Silence(1.2)
            .Add(Elements.Wind(random, 0.3, Curve((0, 300), (0.25, 2200)), Curve((0, 0), (0.22, 1), (0.3, 0)), 3).Normalize(0.6))
            .Add(Elements.Bubble(230, 0.1, 1.6).Normalize(), 0.24)
            .Add(cheer, 0.28)
            .WithReverb(0.5, 0.12);
    }

    /// <summary>A swallow, then two notes up to F.</summary>
    static Clip Ding(Random random) =>
        Silence(1.9)
            .Add(Elements.Bubble(190, 0.11, -0.35).Normalize(0.8))
            .Add(Elements.Bubble(150, 0.12, 1.1).Normalize(0.9), 0.09)
            .Add(new Body(Material.Bell with { Pitch = 1047, Ring = 1.1 }).Strike(random, 1).Normalize(0.5), 0.22)
            .Add(new Body(Material.Bell with { Pitch = 1397, Ring = 1.2 }).Strike(random, 1).Normalize(0.4), 0.35);
}
