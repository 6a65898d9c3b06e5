using static SoundKit.Signal;

namespace SoundKit;

public sealed class SnackBarSounds() : SoundTable("snackbar")
{
    // Everything that runs on the rail is this one long brass bar, on F.
    static readonly Body RAIL = new(Material.Metal, 932 / 174.6);

    public override Sound[] Sounds =>
        [
            new("Storefront_Rail_Move_Loop", MOTOR, 1, RailRun),
            new("Storefront_Rail_Stop", MOTOR_END, 1, RailStop),
            new("Storefront_Rail_Zoom", MOTOR_END, 1, RailZoom),
            new("Storefront_ShopBell", SIGNAL, 1, ShopBell),
            new("Storefront_Shutter", MOTOR_END, 1, Shutter),
            new("Storefront_Cashier_Rise", MOTOR_END, 1, CashierRise),
            new("Storefront_Cashier_Scan", SIGNAL, 1, Scan),
            new("Storefront_ShiftOver", JINGLE, 1, ShiftOver),
            new("SimonSays_Beep", SIGNAL, 1, random => ToyNote(random, 349.2, 0.42)),
            new("SimonSays_Solved", SIGNAL, 1, ToyCheer),
            new("JellyJar_Open", CONTROL, 1, JarOpen),
            new("SnackBar_Ambience_Loop", AMBIENCE, 1, Fridge),
            Events("SnackBar_Ambience", 0.8, FridgeGurgles, FridgeGurgles, UrnTicks, UrnTicks, ChairIsShunted),
            new("Music_Shift", MUSIC, 1, ShiftTune),
            Babble(
                "MemoryCustomer",
                new()
                {
                    Pitch = 286,
                    Size = 0.8,
                    Pace = 7.2,
                    Melody = 9,
                    Breath = 0.14,
                    Consonants = "dlwb",
                    Vowels = "ieoi",
                    Mood = Mood.Nervous,
                }
            ),
            Babble(
                "PetCustomer",
                new()
                {
                    Pitch = 126,
                    Size = 1.05,
                    Pace = 3.2,
                    Melody = 7,
                    Breath = 0.24,
                    Consonants = "mwnb",
                    Vowels = "ouoa",
                    Mood = Mood.Sleepy,
                }
            ),
            Babble(
                "Megaphone",
                new()
                {
                    Pitch = 184,
                    Size = 0.9,
                    Pace = 4.6,
                    Melody = 2,
                    Buzz = 0.45,
                    Consonants = "bdgr",
                    Vowels = "aaeo",
                    Mood = Mood.Pompous,
                },
                voice => voice.Filter(Pass.Band, 1150, 1.3).Add(((double[])voice.Clone()).Filter(Pass.Band, 2100, 4), 0, 0.5)
            ),
        ];

    /// <summary>Rollers, the joints of the rail in pairs, and one wheel that wants oil.</summary>
    static Clip RailRun(Random random)
    {
        const double LOOP = 2;
        var force = random.Noise(LOOP + 1).Envelope(_ => 0.25).Add(random.Impulses(LOOP + 1, 140), 0, 2).Filter(Pass.Low, 900);
        var joints = Silence(LOOP + 1);
        for (var time = 0.05; time < LOOP; time += 0.25)
            joints.Add(new Body(Material.Wood, time % 0.5 < 0.25 ? 1.3 : 1.6).Strike(random, 2, 0.5).Normalize(0.7), time);

        joints.Add(Tone(0.16, time => 1500 + 2200 * time, Curve((0, 0), (0.06, 0.05), (0.16, 0))), 1.2);
        var hum = Tone(LOOP, _ => 87.5, _ => 0.12).Add(Tone(LOOP, _ => 262, _ => 0.04));
        return RAIL.Excite(force, 0.3, 0.08)
            .Normalize(0.3)
            .Add(random.Noise(LOOP + 1).Filter(Pass.Band, 1300, 0.8).Normalize(0.12))
            .Filter(Pass.High, 55)
            .CrossfadeLoop(LOOP)
            .Add(joints.WrapLoop(LOOP))
            .Add(hum);
    }

    /// <summary>A buffer, and the chair's spring.</summary>
    static Clip RailStop(Random random)
    {
        var sound = Silence(0.9)
            .Add(new Body(Material.Wood, 2.4).Strike(random, 2.5).Normalize())
            .Add(RAIL.Strike(random, 2, 0.3).Normalize(0.5), 0.005);
        return sound.Add(
            Tone(
                0.7,
                time => 196 * (1 + 0.16 * Math.Sin(time * 52) * Math.Exp(-3 * time)),
                time => 0.35 * Math.Min(1, time * 60) * Math.Exp(-7 * time)
            ),
            0.04
        );
    }

    /// <summary>The joints run together, and the chair is gone.</summary>
    static Clip RailZoom(Random random)
    {
        var sound = Silence(1.5)
            .Add(
                Elements.Wind(random, 1.2, Curve((0, 300), (0.7, 2400), (1.2, 900)), Curve((0, 0), (0.65, 1), (1.2, 0)), 2.5).Normalize(0.8)
            );
        for (var (time, gap) = (0.0, 0.16); time < 0.9; time += gap, gap = Math.Max(0.025, gap * 0.8))
            sound.Add(new Body(Material.Wood, 1.5 - time).Strike(random, 2, 0.4).Normalize(0.5 * (1 - time)), time);

        return sound.Add(Tone(0.9, time => 350 + 1100 * time * time, Curve((0, 0), (0.6, 0.16), (0.9, 0))), 0.1);
    }

    /// <summary>A small bell on a spring: it swings on, ever softer.</summary>
    static Clip ShopBell(Random random)
    {
        var sound = Silence(2);
        for (var swing = 0; swing < 7; swing++)
            sound.Add(
                new Body(Material.Bell, swing % 2 == 0 ? 1.498 : 1.189).Strike(random, 1, 0.4).Normalize(Math.Pow(0.7, swing)),
                swing * 0.115 + random.Between(0, 0.02)
            );

        return sound;
    }

    /// <summary>Slats over a drum, for the 1.4 s of the way up.</summary>
    static Clip Shutter(Random random)
    {
        var sound = Silence(2);
        for (var slat = 1; slat < 20; slat++)
            sound.Add(
                new Body(Material.Metal, 2.6 - slat * 0.05).Strike(random, 2, 0.08).Normalize(random.Between(0.3, 0.5)),
                1.4 * Math.Acos(1 - slat / 10.0) / Math.PI
            );

        return sound.Add(new Body(Material.Wood, 2.8).Strike(random, 2).Normalize(), 1.4);
    }

    /// <summary>A ratchet winds her up to a slide whistle, and the till's drawer rings.</summary>
    static Clip CashierRise(Random random)
    {
        var whistle = Tone(
            0.85,
            time => 420 * Math.Pow(2.5, time) + 9 * Math.Sin(time * 40),
            Curve((0, 0), (0.15, 0.1), (0.75, 0.13), (0.85, 0))
        );
        var sound = Silence(2).Add(whistle, 0.2);
        for (var tooth = 0; tooth < 14; tooth++)
            sound.Add(new Body(Material.Plastic, 0.8).Strike(random).Normalize(0.7), 0.05 + tooth * 0.07);

        return sound
            .Add(new Body(Material.Bell, 1).Strike(random, 1, 0.3).Normalize(0.7), 1.08)
            .Add(new Body(Material.Wood, 1.5).Strike(random).Normalize(0.6), 1.05);
    }

    /// <summary>The hammer, a ricochet, and the till's approval.</summary>
    static Clip Scan(Random random)
    {
        var sound = Silence(1).Add(new Body(Material.Plastic, 0.7).Strike(random).Normalize(0.7));
        foreach (var partial in (double[])[1, 1.5, 2.02])
            sound.Add(
                Tone(
                    0.42,
                    time => partial * (700 + 1500 * Math.Exp(-9 * time)),
                    time => 0.4 / partial * Math.Min(1, time * 200) * Math.Exp(-9 * time)
                ),
                0.02
            );

        return sound.Add(ToyNote(random, 1397, 0.12), 0.36, 0.5);
    }

    /// <summary>A reedy note from a small speaker in a plastic shell.</summary>
    static double[] ToyNote(Random random, double pitch, double seconds)
    {
        var note = Silence(seconds + 0.1).Add(new Body(Material.Plastic, 0.9).Strike(random).Normalize(0.2));
        foreach (var (partial, gain) in ((int, double)[])[(1, 0.4), (2, 0.22), (3, 0.3), (5, 0.13), (7, 0.05)])
            note.Add(
                Tone(
                    seconds,
                    time => partial * pitch * (1 - 0.06 * Math.Exp(-45 * time) + 0.004 * Math.Sin(time * 42)),
                    Curve((0, 0), (0.012, gain), (seconds * 0.6, gain * 0.6), (seconds, 0))
                )
            );

        return note;
    }

    static Clip ToyCheer(Random random)
    {
        var sound = Silence(1.1);
        (double, double, double)[] notes =
        [
            (349.2, 0, 0.1),
            (440, 0.09, 0.1),
            (523.3, 0.18, 0.1),
            (587.3, 0.27, 0.1),
            (523.3, 0.36, 0.1),
            (698.5, 0.48, 0.45),
        ];
        foreach (var (pitch, at, seconds) in notes)
            sound.Add(ToyNote(random, pitch, seconds), at);

        return sound;
    }

    /// <summary>The thread, the vacuum, and the jelly's wobble.</summary>
    static Clip JarOpen(Random random)
    {
        var sound = Silence(1.1)
            .Add(new Body(Material.Glass, 1.6).Excite(random.Impulses(0.1, 160), held: 0.1).Normalize(0.3))
            .Add(Elements.Bubble(330, 0.09, 1.4).Normalize(), 0.1);
        sound
            .Add(new Body(Material.Metal, 0.8).Strike(random, 2, 0.1).Normalize(0.35), 0.1)
            .Add(Elements.Squelch(random, 0.25, 420).Normalize(0.3), 0.16);
        return sound.Add(
            Tone(0.8, time => 175 + 45 * Math.Sin(time * 22), time => 0.4 * Math.Min(1, time * 20) * Math.Exp(-6 * time)),
            0.2
        );
    }

    /// <summary>A fridge that hums on F.</summary>
    static Clip Fridge(Random random)
    {
        const double LOOP = 12;
        return new Clip(Side(), Side());

        double[] Side()
        {
            // The hum has whole cycles.
            var hum = Tone(LOOP, _ => 1048 / LOOP, time => 0.03 + 0.008 * Math.Sin(Math.Tau * time / 4))
                .Add(Tone(LOOP, _ => 2096 / LOOP, _ => 0.016))
                .Add(Tone(LOOP, _ => 4192 / LOOP, _ => 0.004));
            return hum.Add(random.Noise(LOOP + 3).Filter(Pass.Band, 420, 0.6).CrossfadeLoop(LOOP).Normalize(0.06));
        }
    }

    static double[] FridgeGurgles(Random random) => Elements.Bubbles(random, 1.6, 14, 180, 520, Curve((0, 0), (0.4, 1), (1.6, 0)));

    static double[] UrnTicks(Random random)
    {
        var sound = Silence(2.2);
        for (var (at, ticks) = (0.0, random.Next(1, 4)); ticks > 0; ticks--, at += random.Between(0.4, 0.8))
            sound.Add(new Body(Material.Metal, 0.7).Strike(random, 2, 0.1).Normalize(random.Between(0.6, 1)), at);

        return sound.Filter(Pass.Low, 3000);
    }

    /// <summary>A chair that stops far down the rail.</summary>
    static double[] ChairIsShunted(Random random) => RailStop(random).Left.Filter(Pass.Low, 600);

    static Clip ShiftOver(Random random)
    {
        var sound = Silence(2.6);
        (int, double)[] notes =
        [
            (72, 0),
            (74, 0.14),
            (76, 0.28),
            (77, 0.42),
            (81, 0.7),
            (84, 0.84),
            (65, 1.12),
            (77, 1.12),
            (81, 1.13),
            (89, 1.14),
        ];
        foreach (var (pitch, at) in notes)
            sound.Add(Instruments.Pluck(random, pitch), at, 0.5);

        return sound.Add(new Body(Material.Bell, 0.75).Strike(random, 1, 0.55).Normalize(0.4), 1.12).WithReverb(0.5, 0.1);
    }

    /// <summary>
    /// Service with a smile, over a walking bass. 64 bars: a string serves first, then a clarinet. The till rings in the last of each
    /// round, though nothing was sold.
    /// </summary>
    static Clip ShiftTune(Random random)
    {
        const string COUNTER = "F6 | D7 | Gm7 | C7 | F6 | D7 | G7 | C7",
            CLOSING = "F6 | D7 | Gm7 | C7 | F6 | D7 | G7 C7 | F6",
            QUEUE = "A7 | A7 | D7 | D7 | G7 | G7 | C7 | C7";
        const string HURRY =
            "C5/1 A4/.5 C5/.5 F5/1 D5/.5 C5/.5 | D5/1 F#5/1 A5/.5 F#5/.5 D5/1 | A#4/1 G4/.5 A#4/.5 F5/1 D5/.5 A#4/.5 | E5/1 C5/1 -/.5 G4/.5 A4/.5 A#4/.5 | "
            + "C5/1 A4/.5 C5/.5 F5/1 A5/.5 F5/.5 | F#5/1 D5/.5 F#5/.5 A5/1 -/1 |";
        const string MORE = "G5/.5 F5/.5 D5/1 B4/1 D5/.5 C5/1.5 -/3",
            THANKS = "G5/.5 F5/.5 D5/1 E5/.5 G5/.5 E5/.5 F5/3.5 -/1";
        const string SMILE = "A5/3 -/1 | F#5/3 -/1 | G5/2 A#5/2 | G5/3 -/1 | A5/2 C6/2 | D6/3 -/1 | B5/2 G5/2 | C6/2 -/2";
        const string ORDERS =
            "C#5/1 E5/1 A5/1 G5/.5 E5/2.5 -/2 | D5/1 F#5/1 A5/1 C6/.5 A5/2.5 -/2 | B4/1 D5/1 G5/1 F5/.5 D5/2.5 -/1 B4/1 | C5/1 E5/1 G5/1 A#5/1 | G5/1 -/3";

        const string ONCE = $"{COUNTER} | {COUNTER} | {QUEUE} | {CLOSING}";
        var band = new Band(random, $"{ONCE} | {ONCE}", 4, 144, 0.56);
        foreach (var bar in (int[])[0, 8])
            band.Melody(bar, $"{HURRY} {MORE}", Pluck, -0.2, 0.56, 0.12);

        band.Whistle(8, SMILE, 0.11);
        band.Mallets(16, ORDERS, 0.5);
        band.Melody(24, $"{HURRY} {THANKS}", Pluck, -0.2, 0.56, 0.12);

        foreach (var bar in (int[])[32, 40])
            band.Melody(bar, $"{HURRY} {MORE}", Clarinet, 0.1, 0.24, 0.12);

        band.Mallets(40, SMILE, 0.3);
        band.Melody(48, ORDERS, Pluck, -0.2, 0.6);
        band.Melody(56, $"{HURRY} {THANKS}", Clarinet, 0.1, 0.22, 0.12);
        band.Melody(56, $"{HURRY} {THANKS}", (pitch, seconds) => Pluck(pitch - 12, seconds), -0.3, 0.3, 0.12);

        foreach (var round in (int[])[0, 32])
        {
            band.Organ(round, round + 16, "1/.3 3/.3", 0.035);
            band.Chimes(round + 16, round + 24, "1/.5 3/.5", 0.1);
            band.Organ(round + 24, round + 32, "1/.3 2.5/.3 3.5/.3", 0.035);
            band.Play(new Body(Material.Wood, 1.4).Strike(random).Normalize(), 4 * round + 126.5, 0.4, 0.2, 0.2);
            band.Play(new Body(Material.Bell, 1).Strike(random, 1, 0.4).Normalize(), 4 * round + 127, 0.4, 0.14, 0.2);
        }

        band.Bass(0, 64, walks: true, 0.5);
        band.Brushes(0, 64, "13", 0.3);
        return band.Render();

        double[] Pluck(int pitch, double seconds) => Instruments.Pluck(random, pitch);
        double[] Clarinet(int pitch, double seconds) => Instruments.Clarinet(random, pitch, seconds);
    }
}
