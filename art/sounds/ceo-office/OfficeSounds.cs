using static SoundKit.Foley;
using static SoundKit.Signal;

namespace SoundKit;

/// <summary>
/// The CEO's office: heavy wood and low thuds, popcorn, fire and ice, a small game, and the tunes that say how things stand.
/// </summary>
public sealed class OfficeSounds() : SoundTable("ceo-office")
{
    static readonly Material SLATE = Material.Stone with { Pitch = 880, Ring = 0.12, Contact = 0.00014 };
    static readonly Material TIN = Material.Metal with { Pitch = 440, Ring = 0.5 };

    public override Sound[] Sounds =>
        [
            new("PopcornMachine_ShredCorn", MOTOR_END, 1, CornIsGround),
            new("PopcornMachine_Pop_Loop", PLACE, 1, CornPops),
            new("PopcornMachine_Dispense_Full", MOTOR_END, 1, MachinePours),
            new("PopcornMachine_Dispense_Empty", MOTOR_END, 1, MachineCoughs),
            new("Balloon_Pop", BREAK, 3, BalloonBursts),
            Varied("Chalkboard_Tap", COLLIDE, TapsBoard, 1, 0.8, 1.26),
            new("Chalkboard_Scratch_Loop", DRAG, 1, BoardScreeches),
            new("Hat_Ignite", BREAK, 1, StrawCatches),
            new("Hat_Fire_Loop", PLACE, 1, StrawBurns),
            new("Ice_Melt_Loop", PLACE, 1, IceMelts),
            new("ProjectorScreen_Burn", BREAK, 1, ScreenBurns),
            new("Office_Safe_Open", CONTROL, 1, SafeOpens),
            new("Office_Safe_Fail", SIGNAL, 1, SafeRefuses),
            new("Office_Scroll_Pull", CONTROL, 1, static random => Roll(random, 0.45, 1.1)),
            new("Office_Desk_Open", MOTOR_END, 1, static random => DeskMoves(random, opens: true)),
            new("Office_Desk_Close", MOTOR_END, 1, static random => DeskMoves(random, opens: false)),
            new("Office_Screen_Roll", MOTOR_END, 1, static random => Roll(random, 2.2, 2.4)),
            new("Office_Projector_Loop", MOTOR, 1, ProjectorRuns),
            new("Office_Doors_Break", BREAK, 1, DoorsFly),
            new("Office_Throne_Fall", COLLIDE, 1, ThroneFalls),
            new("Office_Lunch_Fall", COLLIDE, 1, static random =>
                Silence(0.6).Add(Machines.Thud(random, 2.6, 0).Left.Normalize()).Add(Hit(random, Material.Wood, 2.4, 0.4), 0.16)
            ),
            new("Office_Window_Splat", BREAK, 1, WindowIsHit),
            new("ButterGame_Start", JINGLE, 1, static random => Game(random, 0.085, 65, 69, 72, 77, 0, 72, 77, 81, 84, 0)),
            new("ButterGame_Jump", CONTROL, 1, static random => Chirp(random, 300, 780, 0.16)),
            new("ButterGame_Hit", BREAK, 1, static random => Chirp(random, 620, 110, 0.3)),
            new("ButterGame_Fall", SIGNAL, 1, static random => Game(random, 0.11, 77, 76, 74, 72, 70, 65, 53, 0)),
            new("Music_CEO", MUSIC, 1, OfficeHours),
            new("Music_CEO_Boss", MUSIC, 1, Possession),
            new("Music_CEO_Fast", MUSIC, 1, Review),
            new("Jingle_Morning", JINGLE, 1, Morning),
            new("CEO_Ambience_Loop", AMBIENCE, 1, LongClock),
            Events("CEO_Ambience", 1.8, Gust, Gust, CablesRun),
            new("CEO_Storm_Ambience_Loop", AMBIENCE, 1, Storm),
            Events("CEO_Storm_Ambience", 1.8, PapersFly, PapersFly),
            Events("CEO_Thunder", 1.8, random => Thunder(random, 240), random => Thunder(random, 480)),
        ];

    /// <summary>Two seconds of a cob on its way down, in a machine that is really meant for coffee.</summary>
    static Clip CornIsGround(Random random)
    {
        const double TIME = 2;
        var load = Curve((0, 0.2), (0.2, 1), (1.6, 0.8), (TIME, 0));
        var motor = Silence(TIME + 0.3);
        foreach (var (partial, level) in ((int, double)[])[(1, 0.5), (2, 0.4), (3, 0.25), (5, 0.12)])
            motor.Add(Tone(TIME, time => partial * (87.3 + 40 * time - 22 * load(time)), time => level * load(time)));

        for (var time = 0.05; time < TIME - 0.15; time += random.Between(0.02, 0.045))
            motor.Add(Hit(random, Material.Plastic, random.Between(0.4, 0.9), random.Between(0.15, 0.6) * load(time), 0.4), time);

        return motor.Add(Hit(random, TIN, 2, 0.5), 0).Add(Elements.Rustle(random, TIME, 2300, 60).Normalize(0.25));
    }

    /// <summary>One corn is first, then nobody wants to be last.</summary>
    static Clip CornPops(Random random)
    {
        const double LOOP = 5;
        var (sound, eager) = (Silence(LOOP + 0.6), random.SmoothNoise(LOOP, 1.6));
        for (var i = 0; i < 130; i++)
        {
            var at = LOOP * (i + random.NextDouble()) / 130;
            var level = (0.6 + 0.4 * eager(at)) * random.Between(0.4, 1);
            sound
                .Add(Elements.Bubble(random.Between(330, 760), 0.035, 1.6), at, level)
                .Add(Hit(random, random.Next(4) == 0 ? TIN : Material.Cardboard, random.Between(0.5, 1), 0.6 * level, 0.3), at + 0.001);
        }

        return sound.WrapLoop(LOOP).Add(random.Noise(LOOP + 0.6).Filter(Pass.Band, 900, 0.6).CrossfadeLoop(LOOP).Normalize(0.05));
    }

    /// <summary>A flap, then a second of very light gravel.</summary>
    static Clip MachinePours(Random random)
    {
        var sound = Silence(1.5).Add(Hit(random, TIN, 1.6, 0.8, 0.4));
        for (var i = 0; i < 110; i++)
            sound.Add(
                Hit(random, Material.Cardboard, random.Between(0.35, 0.8), random.Between(0.15, 0.6), 0.5),
                0.06 + random.NextDouble()
            );

        return sound.Add(Elements.Rustle(random, 1, 1700, 30).Normalize(0.4), 0.05).Add(Hit(random, TIN, 1.9, 0.7, 0.4), 1.1);
    }

    /// <summary>The same flap, a dry throat, and one husk that had been hiding.</summary>
    static Clip MachineCoughs(Random random) =>
        Silence(1.3)
            .Add(Hit(random, TIN, 1.6, 0.8, 0.4))
            .Add(Elements.Wind(random, 0.22, Curve((0, 900), (0.22, 420)), Curve((0, 0), (0.02, 1), (0.22, 0)), 1.4).Normalize(0.8), 0.1)
            .Add(Elements.Wind(random, 0.34, Curve((0, 700), (0.34, 300)), Curve((0, 0), (0.02, 1), (0.34, 0)), 1.4).Normalize(0.6), 0.38)
            .Add(Hit(random, Material.Plastic, 0.5, 0.5), 0.78)
            .Add(Hit(random, Material.Plastic, 0.5, 0.3), 0.87)
            .Add(Hit(random, TIN, 1.9, 0.7, 0.4), 1);

    /// <summary>A bang, and what is left of it flies off, rudely.</summary>
    static Clip BalloonBursts(Random random)
    {
        var flutter = random.Between(38, 52);
        var bang = random
            .Noise(0.16)
            .Envelope(time => Math.Min(1, time * 4000) * Math.Exp(-time / 0.03))
            .Filter(Pass.Band, 1500, 0.5)
            .Filter(Pass.Low, 6500)
            .Normalize();
        return Silence(0.8)
            .Add(bang)
            .Add(Elements.Bubble(310, 0.14, -0.5), 0, 0.9)
            .Add(Hit(random, Material.Cardboard, 0.8, 0.7))
            .Add(
                Elements
                    .Wind(random, 0.36, Curve((0, 700), (0.36, 260)), Curve((0, 0), (0.03, 1), (0.36, 0)), 1.6)
                    .Envelope(time => 0.5 + 0.5 * Math.Sin(Math.Tau * flutter * time))
                    .Normalize(0.75),
                0.07
            );
    }

    /// <summary>Sticks, slips, and sticks again, some 1,500 times a second. Tammy drops everything.</summary>
    static Clip BoardScreeches(Random random)
    {
        const double LOOP = 2.4,
            SECONDS = LOOP + 0.5;
        var (rate, press) = (random.SmoothNoise(LOOP, 6), random.SmoothNoise(LOOP, 9));
        var slips = Silence(SECONDS);
        for (var time = 0.0; time < SECONDS - 0.001; time += random.Between(0.992, 1.008) / (1250 + 620 * rate(time)))
            slips[Samples(time)] = 0.75 + 0.25 * press(time);

        var shriek = new Body(SLATE, 1.1).Excite(slips.Filter(Pass.Low, 5200), 0.2, 0.05).Filter(Pass.High, 700).Normalize();
        return shriek
            .Add(random.Noise(SECONDS).Filter(Pass.Band, 2600, 0.8).Filter(Pass.Low, 6000).Normalize(0.16))[Samples(0.1)..]
            .CrossfadeLoop(LOOP);
    }

    static Clip StrawCatches(Random random) =>
        Silence(1.5)
            .Add(
                Elements
                    .Wind(random, 1.1, Curve((0, 260), (0.18, 1400), (1.1, 420)), Curve((0, 0), (0.12, 1), (0.4, 0.5), (1.1, 0)), 0.6)
                    .Normalize()
            )
            .Add(Effects.Crackle(random, 1, 70).Normalize(0.6), 0.05)
            .Add(Hit(random, Material.Cloth, 1.4, 0.8), 0.02);

    /// <summary>Fine, dry stalks: it crackles faster and higher than wood.</summary>
    static Clip StrawBurns(Random random)
    {
        const double LOOP = 4;
        var draught = random.SmoothNoise(LOOP, 7);
        var sound = random
            .Noise(LOOP + 0.8)
            .Filter(Pass.Low, time => 300 + 500 * draught(time % LOOP))
            .Filter(Pass.High, 90)
            .CrossfadeLoop(LOOP)
            .Normalize(0.35);
        var stalks = Silence(LOOP + 0.3);
        for (var i = 0; i < 190; i++)
            stalks.Add(
                Hit(random, Material.Cardboard, random.Between(0.1, 0.35), 0.1 + 0.5 * Math.Pow(random.NextDouble(), 3), 0.25, 0.6),
                random.NextDouble() * LOOP
            );

        return sound.Add(stalks.WrapLoop(LOOP));
    }

    /// <summary>Drops into brass, a trickle, and now and then the ice has to change its mind.</summary>
    static Clip IceMelts(Random random)
    {
        const double LOOP = 5;
        var sound = Silence(LOOP + 1);
        for (var drop = 0; drop < 20; drop++)
        {
            var at = LOOP * (drop + random.Between(0, 0.8)) / 20;
            sound
                .Add(Elements.Bubble(random.Between(620, 1300), 0.05, 0.9), at, random.Between(0.4, 0.9))
                .Add(Hit(random, TIN, random.Between(0.8, 1.3), 0.14, 0.5), at);
        }

        foreach (var at in (double[])[0.9, 2.6, 4.1])
            sound
                .Add(Hit(random, Material.Glass, 1.9, 0.5, 0.08), at)
                .Add(Hit(random, Material.Glass, 2.3, 0.35, 0.08), at + 0.03)
                .Add(Hit(random, Material.Stone, 1.2, 0.3), at);

        return sound.WrapLoop(LOOP).Add(Elements.Bubbles(random, LOOP, 60, 700, 2400, _ => 1).WrapLoop(LOOP).Normalize(0.25));
    }

    /// <summary>It did say so on its hem.</summary>
    static Clip ScreenBurns(Random random)
    {
        var flames = Elements
            .Wind(random, 2.8, Curve((0, 180), (0.3, 1500), (1.4, 700), (2.8, 240)), Curve((0, 0), (0.2, 1), (1.4, 0.6), (2.8, 0)), 0.5)
            .Normalize();
        return Silence(3.2)
            .Add(flames)
            .Add(Effects.Crackle(random, 2.4, 60).Normalize(0.7), 0.1)
            .Add(Hit(random, Material.Cloth, 2.4, 0.9), 0.05)
            .Add(Elements.Rustle(random, 1.2, 900, 16).Normalize(0.4), 1.4)
            .Add(Hit(random, Material.Wood, 2.2, 0.5), 2.3);
    }

    static Clip SafeOpens(Random random) =>
        Silence(1.4)
            .Add(Hit(random, Material.Metal, 1.2, 0.5, 0.1))
            .Add(Hit(random, Material.Metal, 1.6, 0.6, 0.1), 0.11)
            .Add(Hit(random, Material.Metal, 3.4, 1, 0.35), 0.25)
            .Add(Hit(random, Material.Wood, 2.8, 0.7), 0.255)
            .Add(Squeak(random).Left.Normalize(0.16), 0.45)
            .Add(Instruments.Chime(77, 0.8, random).Normalize(0.3), 0.5)
            .Add(Instruments.Chime(81, 0.8, random).Normalize(0.3), 0.6);

    /// <summary>A bolt that stays where it is, and a note that flaps about it.</summary>
    static Clip SafeRefuses(Random random)
    {
        var sound = Silence(0.9);
        foreach (var (at, level) in ((double, double)[])[(0, 1), (0.1, 0.75), (0.19, 0.5)])
            sound.Add(Hit(random, Material.Metal, 3, level, 0.1), at).Add(Hit(random, Material.Wood, 2.6, 0.6 * level), at);

        return sound.Add(Elements.Rustle(random, 0.4, 2600, 50).Normalize(0.3), 0.15);
    }

    /// <summary>Cloth or parchment leaves its roller, and the spring counts along.</summary>
    static Clip Roll(Random random, double seconds, double size)
    {
        var sound = Silence(seconds + 0.7).Add(Elements.Rustle(random, seconds, 1500 / Math.Sqrt(size), 12).Normalize(0.5));
        for (var (time, gap) = (0.0, 0.03 * size); time < seconds; time += gap)
            sound.Add(Hit(random, Material.Wood, 0.5 * size, 0.3, 0.3), time).Add(Hit(random, Material.Metal, 0.5 * size, 0.08, 0.1), time);

        return sound.Add(Hit(random, Material.Wood, 1.5 * size), seconds).Add(Hit(random, Material.Cloth, size, 0.6), seconds + 0.01);
    }

    /// <summary>Two lids, and a lift that is proud of its load.</summary>
    static Clip DeskMoves(Random random, bool opens)
    {
        const double TRAVEL = 1.1;
        var (lids, start) = (opens ? 0.0 : TRAVEL + 0.1, opens ? 0.2 : 0.0);
        var pitch = opens ? Curve((0, 70), (0.3, 117), (TRAVEL, 131)) : Curve((0, 131), (TRAVEL, 78));
        var hum = Silence(TRAVEL);
        foreach (var (partial, level) in ((int, double)[])[(1, 0.5), (2, 0.4), (4, 0.2), (6, 0.08)])
            hum.Add(Tone(TRAVEL, time => partial * pitch(time), Curve((0, 0), (0.1, level), (TRAVEL - 0.1, level), (TRAVEL, 0))));

        return Silence(2)
            .Add(Hit(random, Material.Wood, 1.8, 0.8), lids)
            .Add(Hit(random, Material.Wood, 2, 0.7), lids + 0.07)
            .Add(hum.Normalize(0.4), start)
            .Add(Hit(random, Material.Wood, 3, 1), start + TRAVEL)
            .Add(Hit(random, Material.Metal, 1.8, 0.35, 0.3), start + TRAVEL + 0.01);
    }

    /// <summary>A fan, and a shutter that nobody needs any more.</summary>
    static Clip ProjectorRuns(Random random)
    {
        const double LOOP = 2;
        var ticks = Silence(LOOP + 0.2);
        for (var tick = 0; tick < 24; tick++)
            ticks.Add(Hit(random, Material.Plastic, tick % 2 == 0 ? 0.7 : 0.9, tick % 6 == 0 ? 0.5 : 0.3, 0.2), LOOP * tick / 24);

        return ticks
            .WrapLoop(LOOP)
            .Add(random.Noise(LOOP + 0.6).Filter(Pass.Band, 620, 0.7).CrossfadeLoop(LOOP).Normalize(0.4))
            .Add(Tone(LOOP, _ => 174.5, _ => 0.14))
            .Add(Tone(LOOP, _ => 349, _ => 0.07));
    }

    static Clip DoorsFly(Random random)
    {
        var sound = Silence(2.8).Add(Hit(random, Material.Metal, 5, 1, 0.5)).Add(Hit(random, Material.Wood, 4.6));
        (double, double, double)[] hits = [(0.5, 4.4, 0.9), (0.72, 4.8, 0.8), (0.95, 4.2, 0.4), (1.08, 4.6, 0.3)];
        foreach (var (at, size, level) in hits)
            sound.Add(Hit(random, Material.Metal, size, level, 0.4), at).Add(Hit(random, Material.Wood, size, level), at);

        return sound
            .Add(Hit(random, Material.Metal, 0.7, 0.3, 0.3), 1.6)
            .Add(Hit(random, Material.Metal, 0.7, 0.2, 0.3), 1.76)
            .Add(Hit(random, Material.Metal, 0.7, 0.13, 0.3), 1.87);
    }

    static Clip ThroneFalls(Random random) =>
        Silence(1.8)
            .Add(Hit(random, Material.Wood, 5))
            .Add(Hit(random, Material.Cloth, 2.2, 0.9), 0.01)
            .Add(Hit(random, Material.Wood, 4.2, 0.5), 0.16)
            .Add(Hit(random, Material.Bell, 3, 0.2, 0.3), 0.17)
            .Add(Cushion(random).Left.Normalize(0.4), 0.2);

    /// <summary>Something soft, as tall as a door, meets a window that was paid extra for.</summary>
    static Clip WindowIsHit(Random random) =>
        Silence(2.4)
            .Add(Hit(random, Material.Cloth, 3))
            .Add(Elements.Squelch(random, 0.5, 170).Normalize(0.8), 0.01)
            .Add(Hit(random, Material.Glass, 6, 0.7, 0.8), 0.005)
            .Add(Hit(random, Material.Wood, 4.4, 0.8), 0.01)
            .Add(Hit(random, Material.Metal, 3, 0.2, 0.6), 0.08);

    /// <summary>A chip with three voices in a set with one loudspeaker. 0 is a rest.</summary>
    static Clip Game(Random random, double step, params int[] notes)
    {
        var sound = Silence(step * notes.Length + 0.25);
        for (var i = 0; i < notes.Length; i++)
        {
            if (notes[i] == 0)
                continue;

            var pitch = Band.Frequency(notes[i]);
            foreach (var harmonic in (int[])[1, 3, 5])
                sound.Add(Tone(0.2, _ => harmonic * pitch, Curve((0, 0), (0.004, 1), (step, 0.6), (0.2, 0))), step * i, 1.0 / harmonic);

            sound.Add(Hit(random, Material.Plastic, 1, 0.2, 0.2), step * i);
        }

        return sound.Filter(Pass.High, 260).Filter(Pass.Low, 4600);
    }

    static Clip Chirp(Random random, double from, double to, double seconds)
    {
        var sound = Silence(seconds + 0.15).Add(Hit(random, Material.Plastic, 1, 0.3, 0.2));
        foreach (var harmonic in (int[])[1, 3, 5])
            sound.Add(
                Tone(
                    seconds,
                    time => harmonic * (from + (to - from) * Math.Sqrt(time / seconds)),
                    Curve((0, 0), (0.004, 1.0 / harmonic), (seconds * 0.7, 0.7 / harmonic), (seconds, 0))
                )
            );

        if (to < from)
            sound.Add(random.Noise(seconds).Filter(Pass.Low, 2600).Envelope(Curve((0, 1), (seconds, 0))).Normalize(0.5));

        return sound.Filter(Pass.High, 220).Filter(Pass.Low, 4600);
    }

    const string OPENING = "C4/1 C4/.5 D4/.5 F4/1 A4/1 | A4/1.5 F#4/.5 D4/2 | D4/1 D4/.5 E4/.5 G4/1 A#4/1 | A#4/1.5 G4/.5 E4/2 |";
    const string ANSWER = "C5/1.5 A4/.5 G4/1 E4/1 | F#4/1 A4/1 C5/1.5 A4/.5 | A#4/1 G4/1 E4/.5 F4/.5 G4/.5 E4/.5 |";

    /// <summary>The lobby's theme, four floors of carpet higher: slow, low, and in no doubt.</summary>
    static Clip OfficeHours(Random random)
    {
        const string THEME = "F6 | D7 | Gm7 | C7 | Am7 | D7 | Gm7 C7 |",
            MIDDLE = "Bb6 | Bdim | F6 | D7 | Gm7 | C7 | F6 | C7";
        var band = new Band(random, $"{THEME} F6 F7 | {MIDDLE} | {THEME} F6", 4, 88, 0.6) { RoomSeconds = 2.2, RoomLevel = 1.3 };
        foreach (var bar in (int[])[0, 16])
            band.Mallets(bar, $"{OPENING} {ANSWER} F4/2 -/2", 0.6);

        band.Melody(
            8,
            "D4/3 C4/.5 D4/.5 | F4/3 G#4/1 | A4/3 G4/.5 A4/.5 | C5/2 A4/1 F#4/1 | A#4/2 G4/2 | E4/2 G4/2 | F4/3 -/1 | -/4",
            (note, seconds) => Instruments.Hum(random, note, seconds),
            0.15,
            0.24,
            0.3
        );
        band.Bass(0, 24, walks: false);
        band.Organ(0, 24, "0/3.6", 0.035);
        band.Chimes(8, 16, "1/.5 3/.5", 0.1);
        // A clock of the better sort agrees with every second beat.
        band.Drum(0, 24, "1 3", () => Hit(random, Material.Wood, 0.7, 1, 0.4), 0.4, 0.11, 0.3);
        band.Brushes(0, 24, "13", 0.42);
        return band.Render();
    }

    /// <summary>The same theme after the wish: D minor, with feet twelve times the size.</summary>
    static Clip Possession(Random random)
    {
        const string DARK = "Dm6 | Dm6 | Gm6 | A7 | Dm6 | Bb7 | Gm6 A7 |",
            CLIMB = "Gm6 | Gm6 | Dm6 | Dm7 | Bb7 | Bb7 | A7 | A7";
        const string MINOR = "A4/1 A4/.5 A#4/.5 D5/1 F5/1 | F5/1.5 D5/.5 A4/2 | A#4/1 A#4/.5 C5/.5 D5/1 G5/1 | G5/1.5 E5/.5 C#5/2 |";
        const string REPLY = "A5/1.5 F5/.5 D5/1 A4/1 | A#4/1 D5/1 F5/1.5 D5/.5 | G5/1 E5/1 C#5/.5 D5/.5 E5/.5 C#5/.5 |";
        const string RUNS =
            "D5/.5 E5/.5 F5/.5 G5/.5 A#5/2 | A5/.5 G5/.5 F5/.5 E5/.5 D5/2 | F5/.5 G5/.5 A5/.5 B5/.5 D6/2 | C6/.5 A5/.5 F5/.5 E5/.5 D5/2 | F5/2 A#5/2 | G#5/2 F5/2 | E5/2 G5/2 | A5/2 C#5/2";
        const string FLOOR = "D4/4 | G4/4 | F4/4 | A4/4 | A#4/4 | G#4/4 | G4/4 | A4/2 C#5/2";
        const string ONCE = $"{DARK} Dm6 | {CLIMB} | {DARK} Dm6 | {CLIMB}";
        var band = new Band(random, $"{ONCE} | {ONCE} | {ONCE}", 4, 138, 0.5)
        {
            RoomSeconds = 2,
            RoomLevel = 1.2,
            Lateness = 0.004,
        };
        foreach (var bar in (int[])[0, 16])
        {
            band.Melody(bar, $"{MINOR} {REPLY} D5/2 -/2", Instruments.Organ, -0.2, 0.12, 0.25);
            band.Mallets(bar, $"{MINOR} {REPLY} D5/2 -/2", 0.34, -12);
        }

        band.Melody(8, RUNS, Instruments.Organ, 0.2, 0.14, 0.25);
        band.Melody(24, FLOOR, Instruments.Reed, 0.1, 0.22, 0.35);

        // The second time the organ only keeps time. A reed takes the theme, then bells, and between them the feet are alone.
        band.Melody(32, $"{MINOR} {REPLY} D5/2 -/2", (pitch, seconds) => Instruments.Reed(pitch - 12, seconds), 0.1, 0.34, 0.3);
        band.Melody(48, $"{MINOR} {REPLY} D5/2 -/2", (pitch, _) => Instruments.Chime(pitch, 0.9, random), -0.2, 0.42, 0.3);
        band.Mallets(56, RUNS, 0.5, -12);

        // The third time it has found the harpsichord, and voices that hum along from under the floor.
        band.Melody(64, $"{MINOR} {REPLY} D5/2 -/2", Quill, -0.2, 0.4, 0.3);
        band.Melody(72, FLOOR, (pitch, seconds) => Instruments.Hum(random, pitch - 12, seconds), 0.2, 0.2, 0.35);
        band.Melody(72, RUNS, Quill, -0.2, 0.34, 0.3);
        band.Melody(80, $"{MINOR} {REPLY} D5/2 -/2", Quill, -0.2, 0.34, 0.3);
        band.Melody(80, $"{MINOR} {REPLY} D5/2 -/2", (pitch, seconds) => Instruments.Reed(pitch - 12, seconds), 0.1, 0.17, 0.3);
        band.Melody(88, RUNS, Instruments.Organ, 0.2, 0.14, 0.25);
        band.OctaveBass(0, 96, 0.52);
        band.Organ(0, 96, "0/.4 1.5/.4 3/.4", 0.05);
        band.Drum(0, 96, "0 1 2 3", () => Instruments.Kick(random), 0, 0.55, 0.04);
        band.Drum(0, 96, "1 3", () => Hit(random, Material.Wood, 3, 1, 0.6), 0.1, 0.2, 0.2);
        foreach (var (from, to) in ((int, int)[])[(8, 32), (40, 64), (72, 96)])
            band.Drum(from, to, ".5 1.5 2.5 3.5", () => Instruments.Shaker(random), -0.3, 0.1);

        band.Drum(40, 48, "0 .5 1.5 2 2.5 3.5", () => Hit(random, Material.Wood, 2.2, 1, 0.4), -0.2, 0.16, 0.25);
        return band.Render();

        double[] Quill(int pitch, double seconds) => Instruments.Harpsichord(random, pitch, seconds);
    }

    /// <summary>And once more in F, for people who have been up all night and got away with it.</summary>
    static Clip Review(Random random)
    {
        const string THEME = "F6 | D7 | Gm7 | C7 | Am7 | D7 | Gm7 C7 |",
            TURNS = "Bb6 | Bdim | F6 | D7 | G7 | C7 | F6 | C7";
        var band = new Band(random, $"{THEME} F6 C7 | {THEME} F6 F7 | {TURNS} | {THEME} F6 C7", 4, 152, 0.6);
        foreach (var bar in (int[])[0, 8, 24])
            band.Mallets(bar, $"{OPENING} {ANSWER} F4/2 -/2", 0.5, 12);

        band.Whistle(8, "A5/4 | F#5/4 | A#5/4 | G5/4 | C6/4 | A5/4 | G5/2 E5/2 | F5/3 -/1", 0.1);
        band.Whistle(
            16,
            "D5/3 C5/.5 D5/.5 | F5/3 G#5/1 | A5/3 G5/.5 A5/.5 | C6/2 A5/1 F#5/1 | B5/3 A5/.5 B5/.5 | A#5/2 G5/2 | F5/3 -/1 | -/4",
            0.15
        );
        band.Melody(
            16,
            "-/4 | -/2 B4/1 D5/1 | -/4 | -/2 F#4/1 A4/1 | -/4 | -/2 E5/1 C5/1 | A4/1 C5/1 F5/1 A5/1 | G5/1 E5/1 C5/1 -/1",
            (note, _) => Instruments.Pluck(random, note),
            0.3,
            0.26
        );
        band.Bass(0, 8, walks: false);
        band.Bass(8, 32, walks: true);
        band.Organ(0, 32, "0/.5 1.5/.4 3/.4");
        band.Brushes(0, 32, "13", 0.5);
        return band.Render();
    }

    /// <summary>
    /// The sun takes two bars to come up. Then the theme has the light for itself,
    /// and ends with the run that greets every player at the start.
    /// </summary>
    static Clip Morning(Random random)
    {
        var band = new Band(random, "Bb6 | C7 | F6 | D7 | Gm7 | C7 | F6 | F6", 4, 100, 0.6) { RoomSeconds = 2.4, RoomLevel = 1.3 };
        band.Mallets(0, "D4/.5 F4/.5 G4/.5 A#4/.5 D5/.5 F5/.5 G5/.5 A#5/.5 | C4/.5 E4/.5 G4/.5 A#4/.5 C5/.5 E5/.5 G5/.5 A#5/.5", 0.34);
        (string, double)[] voices =
        [
            ("D4/4 | E4/4 | F4/4 | F#4/4 | G4/4 | G4/4 | A4/4 | A4/4", -0.3),
            ("F4/4 | G4/4 | A4/4 | A4/4 | A#4/4 | A#4/4 | C5/4 | C5/4", 0.3),
            ("A#3/4 | C4/4 | C4/4 | D4/4 | D4/4 | E4/4 | F4/4 | F4/4", 0),
        ];
        foreach (var (voice, pan) in voices)
            band.Melody(0, voice, (note, seconds) => Instruments.Hum(random, note, seconds), pan, 0.16, 0.35);

        band.Mallets(2, OPENING, 0.5, 12);
        band.Whistle(2, "C5/1 C5/.5 D5/.5 F5/1 A5/1 | A5/1.5 F#5/.5 D5/2 | D5/1 D5/.5 E5/.5 G5/1 A#5/1 | A#5/1.5 G5/.5 E5/2", 0.12);
        band.Mallets(6, "F4/.25 A4/.25 C5/.25 D5/.25 F5/.25 A5/.25 C6/.25 F6/.25 -/2 | -/4", 0.5);
        band.Whistle(6, "-/2 C5/.8 F5/1.2 | -/4", 0.13);
        band.Bass(2, 7, walks: false);
        band.Chimes(0, 7, "1/.5 3/.5", 0.12);
        band.Organ(0, 7, "0/3.6", 0.04);
        band.Brushes(2, 6, "13", 0.3);
        return band.Render();
    }

    /// <summary>High above the street: wind, and a clock with a case like a wardrobe.</summary>
    static Clip LongClock(Random random)
    {
        const double LOOP = 15;
        var clock = Silence(LOOP + 2);
        for (var beat = 0; beat < 6; beat++)
            clock
                .Add(Hit(random, Material.Wood, beat % 2 == 0 ? 3 : 3.4, 0.2), 2.5 * beat + 0.6)
                .Add(Hit(random, Material.Bell with { Pitch = beat % 2 == 0 ? 349 : 294, Ring = 0.9 }, 1, 0.04), 2.5 * beat + 0.62);

        return Elements.Ambience(clock, LOOP, 1.8, 0.5, () =>
            random.Noise(LOOP + 1).Filter(Pass.Band, 420, 0.8).Filter(Pass.High, 90).CrossfadeLoop(LOOP).Normalize(0.1)
        );
    }

    static double[] Gust(Random random)
    {
        var top = random.Between(900, 1300);
        return Elements.Wind(random, 4.4, Curve((0, top * 0.4), (2.2, top), (4.4, top * 0.45)), Curve((0, 0), (2.2, 1), (4.4, 0)), 6);
    }

    /// <summary>The cables of a lift that passes.</summary>
    static double[] CablesRun(Random random)
    {
        var sound = Silence(2.4);
        for (var cable = 0; cable < 14; cable++)
            sound.Add(Hit(random, Material.Metal, 4.5, Math.Sin(Math.PI * (cable + 1) / 15), 0.2), 0.13 * cable);

        return sound.Filter(Pass.Low, 1800);
    }

    /// <summary>Gusts, and papers that fly round the room.</summary>
    static Clip Storm(Random random)
    {
        const double LOOP = 20;
        var papers = Silence(LOOP + 2);
        for (var sheet = 0; sheet < 60; sheet++)
            papers.Add(
                Elements.Rustle(random, random.Between(0.4, 0.9), random.Between(1500, 2800), 26).Normalize(0.1),
                LOOP * (sheet + random.Between(0, 0.9)) / 60
            );

        return Elements.Ambience(papers, LOOP, 1.8, 0.3, () =>
        {
            var gusts = random.SmoothNoise(LOOP, 2);
            return random
                .Noise(LOOP + 1)
                .Filter(Pass.Band, time => 240 + 520 * gusts(time % LOOP), 2)
                .Envelope(time => 0.5 + 0.5 * gusts(time % LOOP))
                .CrossfadeLoop(LOOP)
                .Normalize(0.8);
        });
    }

    static Clip TapsBoard(Random random, double size) =>
        Silence(0.3).Add(Hit(random, SLATE, size)).Add(Hit(random, Material.Wood, 1.7 * size, 0.5), 0.003);

    static double[] Thunder(Random random, double top) =>
        random
            .Noise(3)
            .Filter(Pass.Low, Curve((0, top), (3, 70)))
            .Filter(Pass.High, 48)
            .Envelope(Curve((0, 0), (0.2, 1), (1, 0.5), (3, 0)));

    static double[] PapersFly(Random random)
    {
        var sound = Silence(1.8);
        for (var sheet = 0; sheet < 4; sheet++)
            sound.Add(
                Elements.Rustle(random, random.Between(0.4, 0.8), random.Between(1500, 2800), 26).Normalize(random.Between(0.5, 1)),
                0.3 * sheet
            );

        return sound;
    }
}
