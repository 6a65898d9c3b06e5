using static SoundKit.Signal;

namespace SoundKit;

/// <summary>The room: a tube of glass and air, a cannon of wood and cork, and those who sleep through it.</summary>
public sealed class DaycareSounds() : SoundTable("daycare")
{
    static readonly Voice SLEEPER = new()
    {
        Pitch = 380,
        Size = 0.56,
        Breath = 0.5,
    };

    public override Sound[] Sounds =>
        [
            new("Daycare_Tube_Vacuum_Start", MOTOR_END, 1, random => VacuumRamp(random, starts: true)),
            new("Daycare_Tube_Vacuum_Loop", MOTOR, 1, VacuumLoop),
            new("Daycare_Tube_Vacuum_End", MOTOR_END, 1, random => VacuumRamp(random, starts: false)),
            new("Daycare_Tube_Travel_Loop", MOTOR, 1, TravelLoop),
            new("DaycareCannon_Aim", MOTOR, 1, CannonRatchet),
            Varied("DaycareCannon_Fire", WONDER, CannonShot, 12, 7, 16),
            new("Daycare_Crate_Shake", COLLIDE, 3, CrateShake),
            new("Daycare_Nametag", SIGNAL, 1, Nametag),
            new("Daycare_Tape_Break", BREAK, 1, TapeBreak),
            new("Daycare_Ambience_Loop", AMBIENCE, 1, NapTime),
            Events(
                "Daycare_Ambience",
                0.7,
                random => Snore(random, 420),
                random => Snore(random, 240),
                random => Snore(random, 700),
                PipeKnocks,
                MusicBoxRunsDown
            ),
            new("Music_Daycare", MUSIC, 1, ToyMarch),
        ];

    /// <summary>A flap claps open and a fan winds up to F; or the fan sinks, and the flap falls shut.</summary>
    static Clip VacuumRamp(Random random, bool starts)
    {
        var speed = starts ? Curve((0, 0.25), (0.7, 1)) : Curve((0, 1), (0.7, 0.2));
        var level = starts ? Curve((0, 0), (0.4, 1), (0.62, 0.7), (0.8, 0)) : Curve((0, 0), (0.03, 1), (0.7, 0));
        var sound = Silence(starts ? 0.8 : 1).Add(Elements.Wind(random, 0.8, time => 1100 * speed(time), level, 2).Normalize(0.7));
        foreach (var partial in (int[])[1, 2, 3])
            sound.Add(Tone(0.8, time => 175 * partial * speed(time), time => 0.2 / partial * level(time)));

        return sound.Add(new Body(Material.Plastic, 1.7).Strike(random, 2).Normalize(0.8), starts ? 0 : 0.66);
    }

    static Clip VacuumLoop(Random random)
    {
        const double LOOP = 4;
        var air = Elements
            .Wind(random, LOOP + 1, time => 1100 + 160 * Math.Sin(Math.Tau * time), _ => 1, 2)
            .CrossfadeLoop(LOOP)
            .Normalize(0.7);
        foreach (var partial in (int[])[1, 2, 3])
            air.Add(Tone(LOOP, _ => 175 * partial, time => 0.14 / partial * (1 + 0.3 * Math.Sin(Math.Tau * 11 * time))));

        return air;
    }

    /// <summary>Rubber squeaks along glass, and bumps over a collar three times a second.</summary>
    static Clip TravelLoop(Random random)
    {
        const double LOOP = 2;
        var sound = Silence(LOOP + 1);
        for (var collar = 0; collar < 6; collar++)
        {
            var (at, pitch) = (LOOP * collar / 6, random.Between(620, 900));
            sound.Add(Elements.Bubble(pitch / 2.4, 0.09).Normalize(0.8), at);
            sound.Add(new Body(Material.Glass, 1.5).Strike(random, 3, 0.2).Normalize(0.2), at);
            sound.Add(
                Tone(0.24, time => pitch * (1 + time + 0.03 * Math.Sin(Math.Tau * 38 * time)), Curve((0, 0), (0.1, 0.16), (0.24, 0))),
                at + 0.07
            );
        }

        return sound.WrapLoop(LOOP).Add(Elements.Wind(random, LOOP + 1, _ => 520, _ => 1, 4).CrossfadeLoop(LOOP).Normalize(0.3));
    }

    /// <summary>A wooden ratchet with one cracked tooth.</summary>
    static Clip CannonRatchet(Random random)
    {
        const double LOOP = 1;
        var sound = Silence(LOOP + 1);
        for (var tooth = 0; tooth < 18; tooth++)
            sound.Add(
                new Body(Material.Wood, tooth % 6 == 3 ? 0.9 : 0.6).Strike(random, 1.2, 0.4).Normalize(random.Between(0.6, 1)),
                0.01 + LOOP * tooth / 18
            );

        return sound.WrapLoop(LOOP).Add(Tone(LOOP, _ => 131, _ => 0.08));
    }

    /// <summary>A cork leaves a wide barrel, and the passenger enjoys it.</summary>
    static Clip CannonShot(Random random, int top)
    {
        var whee = SLEEPER.Say(random, [('w', 0), ('i', 0.08), ('i', 0.7), ('.', 0.9)], Curve((0, 0), (0.35, top), (0.9, top - 8)), 1);
        return Silence(1.15)
            .Add(Elements.Bubble(random.Between(120, 140), 0.2, 1.4).Normalize())
            .Add(new Body(Material.Wood, 2.4).Strike(random, 2).Normalize(0.7))
            .Add(Elements.Wind(random, 0.4, Curve((0, 1500), (0.4, 400)), Curve((0, 0), (0.01, 1), (0.4, 0))).Normalize(0.5))
            .Add(whee.Normalize(0.45), 0.1);
    }

    /// <summary>Slats that rock from foot to foot, ever faster.</summary>
    static Clip CrateShake(Random random)
    {
        var sound = Silence(0.85);
        var (at, gap, level) = (0.0, random.Between(0.14, 0.17), 1.0);
        for (var rock = 0; rock < 7; rock++, at += gap, gap *= 0.78, level *= 0.7)
            sound.Add(new Body(Material.Wood, rock % 2 == 0 ? 1.5 : 1.25).Strike(random, 1.3, 0.7).Normalize(level), at);

        return sound;
    }

    /// <summary>A card clicks onto a brass peg, and two small bells agree.</summary>
    static Clip Nametag(Random random) =>
        Silence(1)
            .Add(new Body(Material.Cardboard, 0.5).Strike(random).Normalize(0.8))
            .Add(Instruments.Chime(84, 0.8, random), 0.06, 0.5)
            .Add(Instruments.Chime(89, 0.8, random), 0.17, 0.6);

    /// <summary>Plastic stretches, snaps in three places and flutters down.</summary>
    static Clip TapeBreak(Random random)
    {
        var sound = Silence(1)
            .Add(Elements.Wind(random, 0.2, Curve((0, 600), (0.2, 2200)), Curve((0, 0), (0.17, 1), (0.2, 0)), 9).Normalize(0.5));
        foreach (var at in (double[])[0.19, 0.24, 0.32])
            sound.Add(new Body(Material.Plastic, random.Between(0.4, 0.7)).Strike(random, 0.7).Normalize(), at);

        return sound.Add(Elements.Rustle(random, 0.7, 2600, 20).Envelope(Curve((0, 1), (0.7, 0))).Normalize(0.5), 0.25);
    }

    /// <summary>Air in the pipe, and the breath of many small sleepers.</summary>
    static Clip NapTime(Random random)
    {
        const double LOOP = 16;
        var breaths = Silence(LOOP + 2);
        for (var breath = 0; breath < 20; breath++)
            breaths.Add(
                Elements.Wind(random, 1.4, _ => 420 + 60 * (breath % 5), time => Math.Sin(Math.PI * time / 1.4), 2).Normalize(0.03),
                LOOP * breath / 20
            );

        return Elements.Ambience(breaths, LOOP, 0.7, 0.3, () =>
            Elements
                .Wind(random, LOOP + 3, time => 262 + 25 * Math.Sin(Math.Tau * time / 8), _ => 1, 3)
                .CrossfadeLoop(LOOP)
                .Normalize(0.09)
                .Add(random.Noise(LOOP + 3).Filter(Pass.Band, 1800, 0.5).CrossfadeLoop(LOOP).Normalize(0.012))
        );
    }

    static double[] Snore(Random random, double throat)
    {
        var snore = random
            .Noise(0.9)
            .Filter(Pass.Band, throat, 2)
            .Envelope(time => Math.Sin(Math.PI * time / 0.9) * Math.Pow(0.5 + 0.5 * Math.Sin(Math.Tau * 31 * time), 2));
        var sigh = SLEEPER.Say(
            random,
            [('m', 0), ('i', 0.1), ('m', 0.22), ('i', 0.32), ('.', 0.6)],
            Curve((0, 9), (0.6, random.Between(2, 5))),
            0.7
        );
        return Silence(2).Add(snore.Normalize()).Add(sigh.Normalize(0.4), 1.2);
    }

    /// <summary>Glass, far up the pipe.</summary>
    static double[] PipeKnocks(Random random) =>
        Silence(0.9)
            .Add(new Body(Material.Glass, 4).Strike(random, 4).Normalize())
            .Add(new Body(Material.Glass, 4).Strike(random, 4).Normalize(0.7), 0.25);

    static double[] MusicBoxRunsDown(Random random) =>
        Silence(3.6)
            .Add(Instruments.Chime(91, 1.2, random))
            .Add(Instruments.Chime(88, 1.2, random), 0.9)
            .Add(Instruments.Chime(84, 1.2, random), 2.3);

    /// <summary>A march for very short legs, 28 bars in C. In the last ones the band falls asleep, and the cannon wakes it.</summary>
    static Clip ToyMarch(Random random)
    {
        const string MARCH = "C6 | C6 | G7 | C6 | F6 | C6 | D7 | G7",
            TRIO = "F6 | F6 | C6 | C6 | Dm7 | G7 | Em7 A7 | Dm7 G7";
        const string CALL =
            "C5/.75 C5/.25 E5/1 G5/1 E5/1 | A5/.75 A5/.25 G5/1 E5/2 | F5/.75 F5/.25 D5/1 B4/1 D5/1 | E5/.75 F5/.25 G5/1 C5/2 |";
        const string ANSWER =
            "A5/.75 A5/.25 C6/1 A5/1 F5/1 | G5/.75 G5/.25 C6/1 G5/1 E5/1 | F#5/.5 G5/.5 A5/1 D5/1 F#5/1 | G5/1 G4/1 G5/1 -/1";

        var band = new Band(random, $"{MARCH} | {TRIO} | {MARCH} | F6 | Fm6 | C6 | G7", 4, 112, 0.5);
        band.Mallets(0, $"{CALL} {ANSWER}", 0.36, transpose: 12);
        band.Whistle(
            8,
            "A5/2 C6/1.5 A5/.5 | F5/3 -/1 | G5/2 C6/1.5 G5/.5 | E5/3 -/1 | F5/1 A5/1 D6/1 C6/1 | B5/2 G5/2 | G5/1 E5/1 A5/1 G5/1 | F5/1 A5/1 G5/1.5 -/.5",
            0.12
        );
        band.Mallets(16, $"{CALL} {ANSWER}", 0.42);
        band.Whistle(24, "A5/2 F5/2 | G#5/2 F5/2 | E5/3.5 -/.5", 0.09);
        band.Mallets(27, "-/2 G4/.5 A4/.5 B4/.5 D5/.5", 0.42);
        band.Bass(0, 25, walks: false, 0.5);
        band.Chimes(0, 24, "1/.5 3/.5", 0.09);
        band.Organ(24, 27, "0/3.8", 0.026);
        band.Drum(0, 24, "0 2", () => WoodBlock(0.5), -0.4, 0.1);
        band.Drum(0, 24, "1 3", () => WoodBlock(0.38), -0.4, 0.1);
        band.Brushes(8, 24, "13", 0.2);
        band.Melody(
            16,
            "C7/4 | E7/4 | B6/4 | C7/4 | A6/4 | G6/4 | F#6/4 | G6/4",
            (pitch, _) => Instruments.Chime(pitch, 1.6, random),
            0.4,
            0.1,
            0.3
        );

        band.Play(Elements.Bubble(130, 0.2, 1.4).Normalize(), 27 * 4 + 1, 0, 0.4, 0.3);
        return band.Render();

        double[] WoodBlock(double size) => new Body(Material.Wood, size).Strike(random, 1.2, 0.5).Normalize();
    }
}
