using static SoundKit.Foley;
using static SoundKit.Signal;

namespace SoundKit;

/// <summary>
/// The spell book, the possession, and all that is summoned. The book's magic is in D minor, and everything it touches hums along.
/// </summary>
public sealed class SpellSounds() : SoundTable("ceo-office")
{
    static readonly Material BRONZE = Material.Bell with { Pitch = 294, Ring = 2.8, Damping = 0.8 };
    static readonly int[] CHORD = [50, 57, 62, 65, 69, 74]; // D minor

    public override Sound[] Sounds =>
        [
            new("Tome_Key_Field_Loop", PLACE, 1, KeyHums),
            new("Tome_Key_Insert", CONTROL, 1, KeyGoesIn),
            new("Tome_Rune", WONDER, 1, RuneLights),
            new("Tome_Unlock", WONDER, 1, ClaspsSpring),
            new("Tome_Open", MOTOR_END, 1, CoverTurns),
            new("MagicCube_Shake", CONTROL, 3, CubeRattles),
            Varied("Spell_Shackle", WONDER, ShackleCatches, 62, 69, 55),
            new("Spell_Shackle_Left_Pull", MOTOR_END, 1, static random => ShackleTightens(random, 62)),
            new("Spell_Shackle_Right_Pull", MOTOR_END, 1, static random => ShackleTightens(random, 65)),
            new("Spell_Explode", BREAK, 1, SpellBursts),
            new("Spell_Rise", WONDER, 1, CeoRises),
            new("Spell_Whiteout", WONDER, 1, Whiteout),
            new("Spell_Earthquake", MOTOR_END, 1, GiantRises),
            new("CrystalBall_OK", SIGNAL, 1, static random => BallAnswers(random, [74, 77, 81, 89], 1)),
            new("CrystalBall_Fail", SIGNAL, 1, static random => BallAnswers(random, [74, 73, 68], 0.16)),
            new("SummoningTable_Cast_Loop", MOTOR, 1, TableCasts),
            new("SummoningTable_Appear", WONDER, 1, ThingAppears),
            new("CEO_Portal_Open", WONDER, 1, static random => Portal(random, opens: true)),
            new("CEO_Portal_Close", WONDER, 1, static random => Portal(random, opens: false)),
            new("CEO_Portal_Loop", PLACE, 1, PortalTurns),
            new("TV_Zap_Start", BREAK, 1, SetZaps),
            new("TV_Zap_Loop", PLACE, 1, BeamBuzzes),
            new("Bud_Phase_In", WONDER, 1, BudGathers),
            new("Bud_Phase_Finish", WONDER, 1, BudIsWhole),
        ];

    static double[] Bronze(Random random, int note, double level, double ring = 1) =>
        Hit(random, BRONZE with { Pitch = Band.Frequency(note), Ring = 2.8 * ring }, 1, level);

    /// <summary>The book's chord, as voices without breath. In a loop each tone turns a whole number of times.</summary>
    static double[] Chord(double seconds, Func<double, double> gain, double loop = 0)
    {
        var sound = Silence(seconds);
        for (var i = 0; i < CHORD.Length; i++)
        {
            var (frequency, sway) = (Band.Frequency(CHORD[i]), i + 1);
            frequency = loop > 0 ? Math.Round(frequency * loop) / loop : frequency;
            foreach (var (partial, level) in ((int, double)[])[(1, 1), (2, 0.3), (3, 0.22), (5, 0.06)])
                sound.Add(
                    Tone(
                        seconds,
                        _ => partial * frequency,
                        time => level * gain(time) * (0.8 + 0.2 * Math.Cos(Math.Tau * sway * time / (loop > 0 ? loop : 4)))
                    ),
                    0,
                    1.0 / (i + 2)
                );
        }

        return sound;
    }

    /// <summary>Lock and key know each other, and have been apart for a long time.</summary>
    static Clip KeyHums(Random random)
    {
        const double LOOP = 4;
        var glints = Silence(LOOP + 2);
        for (var glint = 0; glint < 9; glint++)
            glints.Add(
                Bronze(random, CHORD[glint % CHORD.Length] + 24, random.Between(0.06, 0.12), 0.3),
                LOOP * (glint + random.Between(0.2, 0.6)) / 9
            );

        return Chord(LOOP, _ => 1, LOOP).Normalize(0.6).Add(glints.WrapLoop(LOOP));
    }

    /// <summary>Teeth pass one ward after the other, and a quarter turn settles it.</summary>
    static Clip KeyGoesIn(Random random)
    {
        var sound = Silence(1.1);
        for (var ward = 0; ward < 4; ward++)
            sound.Add(Hit(random, Material.Metal, 0.8 + 0.08 * ward, 0.35 + 0.1 * ward, 0.1), 0.05 * ward);

        return sound
            .Add(Hit(random, Material.Metal, 1.8, 1, 0.3), 0.26)
            .Add(Hit(random, Material.Wood, 2.6, 0.9), 0.265)
            .Add(Bronze(random, 74, 0.3, 0.4), 0.28);
    }

    static Clip RuneLights(Random random)
    {
        var sound = Silence(2.2)
            .Add(Elements.Wind(random, 0.6, Curve((0, 400), (0.6, 2600)), Curve((0, 0), (0.5, 1), (0.6, 0)), 1.8).Normalize(0.35));
        for (var i = 0; i < CHORD.Length; i++)
            sound.Add(Bronze(random, CHORD[i] + 12, 0.45), 0.075 * i);

        return sound.Add(Chord(1.8, Curve((0, 0), (0.5, 1), (1.8, 0))).Normalize(0.35), 0.1).WithReverb(1.4, 0.18);
    }

    /// <summary>Two clasps that have been under tension since the last employee asked.</summary>
    static Clip ClaspsSpring(Random random)
    {
        var sound = Silence(2.6);
        foreach (var at in (double[])[0, 0.16])
        {
            sound.Add(Hit(random, Material.Metal, 1.5, 0.9, 0.5), at).Add(Hit(random, Material.Wood, 2.4, 0.8), at + 0.01);
            for (var shake = 1; shake < 8; shake++)
                sound.Add(Hit(random, Material.Metal, 1.1, 0.3 / shake, 0.2), at + 0.05 * shake);
        }

        for (var i = 0; i < CHORD.Length; i++)
            sound.Add(Bronze(random, CHORD[i] + 12, 0.4), 0.3 + 0.012 * i);

        return sound
            .Add(
                Elements.Wind(random, 1.6, Curve((0, 300), (0.5, 1900), (1.6, 500)), Curve((0, 0), (0.4, 1), (1.6, 0)), 1.2).Normalize(0.4),
                0.25
            )
            .WithReverb(1.6, 0.2);
    }

    /// <summary>A board bound in leather groans open, and pages fall after it.</summary>
    static Clip CoverTurns(Random random)
    {
        var sound = Silence(1.9)
            .Add(Creak(random, 0.9, 60, 140).Normalize(0.6))
            .Add(Hit(random, Material.Wood, 3.2), 1.05)
            .Add(Hit(random, Material.Cardboard, 2.2, 0.7), 1.06);
        for (var page = 0; page < 9; page++)
            sound.Add(Elements.Rustle(random, 0.16, 2200 - 90 * page, 40).Normalize(0.4 - 0.03 * page), 0.95 + 0.075 * page);

        return sound;
    }

    static double[] Creak(Random random, double seconds, double low, double high)
    {
        var slips = Silence(seconds + 0.1);
        var pace = random.SmoothNoise(seconds, 5);
        for (
            var time = 0.0;
            time < seconds;
            time += random.Between(0.97, 1.03) / (low + (high - low) * pace(time) * Math.Sin(Math.PI * time / seconds))
        )
            slips[Samples(time)] = random.Between(0.7, 1);

        return new Body(Material.Wood, 2.4).Excite(slips.Filter(Pass.Low, 2000), 0.3, 0.15);
    }

    /// <summary>Three layers, none of which is quite lined up.</summary>
    static Clip CubeRattles(Random random)
    {
        var sound = Silence(0.9);
        for (var knock = 0; knock < 7; knock++)
            sound.Add(
                Hit(random, knock % 2 == 0 ? Material.Plastic : Material.Metal, random.Between(1.1, 1.7), random.Between(0.4, 0.9), 0.25),
                knock * random.Between(0.065, 0.08)
            );

        return sound.Add(Bronze(random, 86, 0.25, 0.3), 0.3);
    }

    /// <summary>Light lashes out, wraps itself round a mitten, and clicks like a seat belt.</summary>
    static Clip ShackleCatches(Random random, int note)
    {
        var top = random.Between(2200, 2800);
        return Silence(1.6)
            .Add(
                Elements.Wind(random, 0.34, Curve((0, 300), (0.3, top), (0.34, 900)), Curve((0, 0), (0.28, 1), (0.34, 0)), 2).Normalize(0.8)
            )
            .Add(Hit(random, Material.Metal, 1.4, 1, 0.4), 0.32)
            .Add(Bronze(random, note, 0.6), 0.32)
            .Add(Bronze(random, note + 7, 0.4), 0.34)
            .Add(Chord(0.9, Curve((0, 0), (0.05, 1), (0.9, 0))).Normalize(0.3), 0.32)
            .WithReverb(1, 0.14);
    }

    /// <summary>A band of light is pulled like a rubber one, up to where it hums.</summary>
    static Clip ShackleTightens(Random random, int note)
    {
        var pitch = Curve((0, 0.5), (0.7, 0.97), (1.1, 1));
        var force = Curve((0, 0), (0.6, 1), (0.9, 0.6), (1.3, 0));
        var sound = Silence(1.5).Add(Creak(random, 0.8, 90, 210).Normalize(0.4));
        foreach (var (partial, level) in ((int, double)[])[(1, 0.6), (2, 0.4), (3, 0.3), (4, 0.15), (6, 0.06)])
            sound.Add(
                Tone(
                    1.3,
                    time => partial * Band.Frequency(note) * pitch(time) * (1 + 0.01 * Math.Sin(time * 44)),
                    time => level * force(time)
                )
            );

        return sound.Add(Hit(random, Material.Metal, 2, 0.6, 0.4), 0.72);
    }

    /// <summary>It breathes in first.</summary>
    static Clip SpellBursts(Random random)
    {
        const double BURST = 0.5;
        var breath = Elements
            .Wind(random, BURST, Curve((0, 3000), (BURST, 300)), Curve((0, 0), (BURST * 0.9, 1), (BURST, 0)), 1.2)
            .Normalize(0.5);
        var sound = Silence(3.4).Add(breath);
        sound
            .Add(Tone(1.6, time => 46 + 90 * Math.Exp(-time / 0.06), time => Math.Min(1, time * 400) * Math.Exp(-time / 0.4)), BURST)
            .Add(Hit(random, Material.Wood, 5, 0.9), BURST)
            .Add(
                Elements
                    .Wind(random, 2.2, Curve((0, 2400), (2.2, 160)), Curve((0, 0), (0.02, 1), (0.5, 0.4), (2.2, 0)), 0.5)
                    .Normalize(0.7),
                BURST
            );
        for (var i = 0; i < 22; i++)
            sound.Add(
                Bronze(random, CHORD[i % CHORD.Length] + 24, 0.26 * (1 - i / 24.0), 0.3),
                BURST + 0.05 + 1.5 * Math.Pow(random.NextDouble(), 1.5)
            );

        return sound.WithReverb(1.8, 0.2);
    }

    /// <summary>Five seconds upwards. The CEO has waited for this for years, and so has the chord.</summary>
    static Clip CeoRises(Random random)
    {
        const double TIME = 5;
        var sound = Chord(TIME + 0.6, Curve((0, 0), (1.5, 0.5), (4.4, 1), (TIME + 0.6, 0))).Normalize(0.7);
        foreach (var (from, to, level) in ((int, int, double)[])[(38, 50, 0.4), (50, 62, 0.3), (57, 69, 0.2)])
            sound.Add(
                Tone(
                    TIME,
                    time => Band.Frequency(from + (to - from) * Math.Pow(time / TIME, 1.4)),
                    Curve((0, 0), (1, level), (4.5, level), (TIME, 0))
                )
            );

        for (var i = 0; i < 34; i++)
            sound.Add(Bronze(random, CHORD[i % CHORD.Length] + 12 * (1 + i / 14), 0.08 + 0.006 * i, 0.4), TIME * Math.Sqrt(i / 34.0));

        return sound
            .Add(Elements.Wind(random, TIME, time => 250 + 400 * time, Curve((0, 0), (4.5, 1), (TIME, 0)), 1).Normalize(0.3))
            .WithReverb(1.6, 0.15);
    }

    /// <summary>Everything becomes light, and then there is nothing left but the ringing.</summary>
    static Clip Whiteout(Random random)
    {
        const double TIME = 8.4;
        var swell = Curve((0, 0), (3, 0.35), (6.2, 1), (7.4, 0.8), (TIME, 0));
        var sound = Chord(TIME, swell)
            .Normalize(0.6)
            .Add(Elements.Wind(random, TIME, Curve((0, 200), (6, 3200), (TIME, 4200)), swell, 0.8).Normalize(0.6));
        for (var i = 0; i < CHORD.Length; i++)
        {
            var note = CHORD[i] + 24;
            sound.Add(
                Tone(TIME, _ => Band.Frequency(note), time => 0.1 * swell(time) * swell(time) * (1 + 0.4 * Math.Sin(time * (5 + i))))
            );
        }

        return sound.WithReverb(1.5, 0.12);
    }

    /// <summary>Twelve metres of chief executive come up past the windows. The crockery on every floor below has a word to say.</summary>
    static Clip GiantRises(Random random)
    {
        const double TIME = 9.5;
        var force = Curve((0, 0), (1, 0.5), (3, 0.7), (6, 1), (8, 0.8), (TIME, 0));
        var heave = random.SmoothNoise(TIME, 3);
        var sound = random
            .Noise(TIME)
            .Filter(Pass.Low, time => 90 + 130 * heave(time))
            .Filter(Pass.Low, 260)
            .Filter(Pass.High, 48)
            .Envelope(time => force(time) * (0.5 + 0.5 * heave(time)))
            .Normalize();
        for (var time = 0.3; time < TIME - 0.8; time += random.Between(0.09, 0.26))
            sound.Add(
                Hit(random, random.Next(3) == 0 ? Material.Glass : Material.Wood, random.Between(1.4, 4), 0.22 * force(time), 0.3),
                time
            );

        for (var step = 0; step < 6; step++)
            sound.Add(Hit(random, Material.Wood, 5.5, 0.7 * force(1.2 + 1.25 * step)), 1.2 + 1.25 * step);

        return sound;
    }

    /// <summary>Yes rises to F. No falls, and a hand is laid on it.</summary>
    static Clip BallAnswers(Random random, int[] notes, double ring)
    {
        var sound = Silence(1.8);
        for (var i = 0; i < notes.Length; i++)
            sound
                .Add(Hit(random, Material.Glass with { Pitch = Band.Frequency(notes[i]), Ring = 1.4 * ring }, 1, 0.8), 0.12 * i)
                .Add(Elements.Bubble(Band.Frequency(notes[i] - 12), 0.07, ring > 0.5 ? 0.5 : -0.3), 0.12 * i, 0.3);

        return sound;
    }

    /// <summary>A glass is rubbed, and something answers from inside. The game turns it up and up.</summary>
    static Clip TableCasts(Random random)
    {
        const double LOOP = 3;
        var rub = random
            .Noise(LOOP + 0.6)
            .Filter(Pass.Band, 1300, 4)
            .CrossfadeLoop(LOOP)
            .Envelope(time => 0.7 + 0.3 * Math.Cos(Math.Tau * 6 * time / LOOP))
            .Normalize(0.25);
        foreach (var (note, turn) in ((int, int)[])[(74, 3), (81, 5), (86, 4), (89, 7)])
        {
            var whole = Math.Round(Band.Frequency(note) * LOOP) / LOOP;
            rub.Add(Tone(LOOP, _ => whole, time => 0.3 * (0.7 + 0.3 * Math.Cos(Math.Tau * turn * time / LOOP))));
        }

        return rub.Add(Elements.Bubbles(random, LOOP, 26, 300, 1200, _ => 1).WrapLoop(LOOP).Normalize(0.2));
    }

    static Clip ThingAppears(Random random)
    {
        var sound = Silence(2).Add(Effects.Pop(random).Left).Add(Hit(random, Material.Wood, 1.8, 0.6), 0.09);
        foreach (var (note, at) in ((int, double)[])[(77, 0.02), (81, 0.06), (84, 0.1), (89, 0.14), (93, 0.18)])
            sound.Add(Bronze(random, note, 0.5, 0.6), at);

        return sound.WithReverb(1.1, 0.16);
    }

    /// <summary>A hole in the air with a lip of its own: it stretches, overshoots, and says "wop".</summary>
    static Clip Portal(Random random, bool opens)
    {
        var pitch = opens ? Curve((0, 70), (0.2, 330), (0.32, 240), (0.44, 290), (0.6, 262)) : Curve((0, 262), (0.1, 340), (0.45, 70));
        var gain = Curve((0, 0), (0.04, 1), (0.35, 0.7), (0.6, 0));
        var sound = Silence(1.4).Add(Elements.Wind(random, 0.6, time => pitch(time) * 4, gain, 1.2).Normalize(0.7));
        foreach (var (partial, level) in ((int, double)[])[(1, 0.7), (2, 0.35), (3, 0.2)])
            sound.Add(Tone(0.6, time => partial * pitch(time), time => level * gain(time)));

        return sound
            .Add(Elements.Bubble(opens ? 180 : 320, 0.14, opens ? 1.4 : -0.6), opens ? 0.05 : 0.42, 0.9)
            .Add(Bronze(random, opens ? 62 : 50, 0.4, 0.5), opens ? 0.2 : 0.45)
            .WithReverb(0.9, 0.12);
    }

    static Clip PortalTurns(Random random)
    {
        const double LOOP = 3;
        return random
            .Noise(LOOP + 0.8)
            .Filter(Pass.Band, time => 420 + 240 * Math.Sin(Math.Tau * 2 * time / LOOP), 1.6)
            .CrossfadeLoop(LOOP)
            .Normalize(0.6)
            .Add(Chord(LOOP, time => 0.6 + 0.4 * Math.Sin(Math.Tau * 2 * time / LOOP), LOOP).Normalize(0.4));
    }

    /// <summary>The tube warms up, and warms up further than it should.</summary>
    static Clip SetZaps(Random random)
    {
        var sound = Silence(1.3).Add(Hit(random, Material.Plastic, 2.2)).Add(Effects.Crackle(random, 0.7, 70).Normalize(0.6), 0.03);
        foreach (var (partial, level) in ((int, double)[])[(1, 0.5), (2, 0.3), (3, 0.3), (5, 0.2), (7, 0.12)])
            sound.Add(Tone(1, time => partial * (110 + 110 * time), Curve((0, 0), (0.1, level), (0.8, level), (1, 0))), 0.05);

        return sound;
    }

    static Clip BeamBuzzes(Random random)
    {
        const double LOOP = 2;
        var sound = Effects
            .Crackle(random, LOOP, 24)
            .WrapLoop(LOOP)
            .Normalize(0.5)
            .Add(random.Noise(LOOP + 0.5).Filter(Pass.Band, 2400, 1.5).CrossfadeLoop(LOOP).Normalize(0.12));
        foreach (var (partial, level) in ((int, double)[])[(1, 0.5), (2, 0.4), (3, 0.3), (5, 0.2), (7, 0.1), (10, 0.06)])
            sound.Add(Tone(LOOP, _ => partial * 110, time => level * (0.75 + 0.25 * Math.Sin(Math.Tau * 16 * time / LOOP))));

        return sound;
    }

    /// <summary>Pixels come out of the set one by one, and take their places.</summary>
    static Clip BudGathers(Random random)
    {
        var sound = Silence(2.4);
        int[] steps = [65, 69, 72, 77, 81, 84, 89, 93];
        for (var pixel = 0; pixel < 44; pixel++)
        {
            var (way, pitch) = (pixel / 44.0, Band.Frequency(steps[(int)(pixel / 44.0 * 6) + random.Next(3)]));
            sound.Add(
                Tone(0.06, _ => pitch, Curve((0, 0), (0.004, 1), (0.06, 0)))
                    .Add(Tone(0.06, _ => 3 * pitch, Curve((0, 0), (0.004, 0.3), (0.06, 0)))),
                2 * Math.Pow(way, 0.7),
                0.15 + 0.3 * way
            );
        }

        return sound
            .Add(Elements.Wind(random, 2, Curve((0, 3400), (2, 500)), Curve((0, 0), (1.7, 1), (2, 0)), 1.4).Normalize(0.4))
            .Filter(Pass.Low, 7000);
    }

    /// <summary>A long breath in, and a stout man on a stool.</summary>
    static Clip BudIsWhole(Random random) =>
        Silence(3)
            .Add(Chord(2, Curve((0, 0), (1.9, 1), (2, 0))).Normalize(0.35))
            .Add(Cushion(random).Left.Normalize(0.9), 1.95)
            .Add(Hit(random, Material.Wood, 2.4, 0.9), 1.96)
            .Add(Bronze(random, 77, 0.5, 0.5), 2)
            .Add(Bronze(random, 84, 0.4, 0.5), 2.07);
}
