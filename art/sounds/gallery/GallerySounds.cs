using static SoundKit.Signal;

namespace SoundKit;

public sealed class GallerySounds() : SoundTable("gallery")
{
    const double GATE_LOOP = 15; // seconds
    const double MUFFLED = 1500; // Hz: what comes through a gate

    static readonly Voice PILLOW = new()
    {
        Pitch = 205,
        Size = 0.86,
        Breath = 0.3,
    };

    public override Sound[] Sounds =>
        [
            new("Entry_Door", CONTROL, 1, Machines.DoubleDoors),
            new("Music_Gallery", MUSIC, 1, MuseumTune),
            new("Gate_Doors_Open", CONTROL, 1, random => GateDoors(random, opens: true)),
            new("Gate_Doors_Close", CONTROL, 1, random => GateDoors(random, opens: false)),
            new("Gate_Lid", CONTROL, 1, Lid),
            new("Gate_Confetti", WONDER, 1, Confetti),
            new("Pillow_Mumble", CREATURE, 3, PillowMumbles),
            new("StaffCamera_Timer", CONTROL, 1, WindUp),
            new("StaffCamera_Flash", CONTROL, 1, Flash),
            new("AnnexGate_Ambience_Loop", AMBIENCE, 1, random => BehindDoor(random, Silence(GATE_LOOP), air: 260)),
            Events("AnnexGate_Ambience", 2.6, GuardWalks, GuardWalks, GuardCoughs, KeysJingle),
            new("DozewellGate_Ambience_Loop", AMBIENCE, 1, random => BehindDoor(random, LongClock(random), air: 180)),
            Events("DozewellGate_Ambience", 0.5, random => SleeperSnores(random, 1), random => SleeperSnores(random, 0.75), CricketsSing),
            new("TrainingGate_Ambience_Loop", AMBIENCE, 1, random => BehindDoor(random, Silence(GATE_LOOP), air: 640)),
            Events(
                "TrainingGate_Ambience",
                0.6,
                random => SlideChanges(random, 1),
                random => SlideChanges(random, 0.7),
                MugsAreStacked,
                CustomerComesIn
            ),
            Babble(
                "GateLoudspeaker",
                new Voice
                {
                    Pitch = 135,
                    Melody = 3,
                    Pace = 4.6,
                    Buzz = 0.25,
                    Mood = Mood.Pompous,
                    Consonants = "bdnl",
                    Vowels = "aoe",
                },
                static voice => voice.Filter(Pass.High, 450).Filter(Pass.Low, 2600)
            ),
        ];

    /// <summary>Heavy wood on a stone sill, and a weight on a chain that runs the other way.</summary>
    static Clip GateDoors(Random random, bool opens)
    {
        const double TRAVEL = 1;
        var speed = Curve((0, 0), (0.45, 1), (TRAVEL, 0));
        var wood = new Body(Material.Wood, 3.2)
            .Excite(random.Impulses(TRAVEL, 340).Filter(Pass.Low, 1100).Envelope(speed), 0.3, 0.1)
            .Normalize(0.45);
        var sound = Silence(1.8).Add(wood, 0.04);
        for (var link = 0; link < 9; link++)
        {
            var clink = new Body(Material.Metal, 0.9 + 0.06 * (opens ? 8 - link : link))
                .Strike(random, 1.6, 0.08)
                .Normalize(0.25 * speed(0.1 + link * 0.1));
            sound.Add(clink, 0.1 + link * 0.1);
        }

        sound.Add(Machines.Detent(random, 2.2).Left.Normalize(opens ? 0.9 : 0.3));
        return sound.Add(new Body(Material.Wood, 3.5).Strike(random, 3.4, 1.3).Normalize(opens ? 0.5 : 1), TRAVEL).WithReverb(0.6, 0.1);
    }

    /// <summary>The lid of a biscuit tin, on a dry hinge.</summary>
    static Clip Lid(Random random) =>
        Silence(0.7)
            .Add(new Body(Material.Metal, 1.5).Strike(random, 1.4, 0.1).Normalize(0.7))
            .Add(
                Tone(0.25, Curve((0, 820), (0.25, 1240)), time => Math.Sin(Math.PI * time / 0.25) * (1 + Math.Sin(time * 380)))
                    .Normalize(0.15),
                0.05
            )
            .Add(new Body(Material.Metal, 2.1).Strike(random, 1.8, 0.2).Normalize(), 0.36);

    /// <summary>Two corks, a paper trumpet, and a long flutter.</summary>
    static Clip Confetti(Random random)
    {
        var sound = Silence(2.4).Add(Effects.Pop(random).Left.Normalize()).Add(Effects.Pop(random).Left.Normalize(0.8), 0.13);
        foreach (var harmonic in new[] { 1, 2, 3, 4, 5 })
            sound.Add(
                Tone(0.55, time => harmonic * 349 * Math.Min(1, 0.8 + 2 * time), Curve((0, 0), (0.05, 1), (0.45, 0.8), (0.55, 0))),
                0.2,
                0.12 / harmonic
            );

        return sound.Add(Elements.Rustle(random, 2, 2400).Envelope(Curve((0, 1), (2, 0))).Normalize(0.3), 0.1);
    }

    /// <summary>Somebody under a glass dome wants five more minutes.</summary>
    static Clip PillowMumbles(Random random)
    {
        var height = random.Between(2, 5);
        var word = PILLOW.Say(
            random,
            [('m', 0), ("uo"[random.Next(2)], 0.16), ('m', 0.34), ('n', 0.5), ('.', 0.74)],
            Curve((0, 0), (0.22, height), (0.7, -4)),
            0.8
        );
        return Silence(1.3).Add(word.Filter(Pass.Low, 1300).Normalize(), 0.02).WithReverb(0.3, 0.1);
    }

    /// <summary>A clockwork is wound, three turns of the key.</summary>
    static Clip WindUp(Random random)
    {
        var sound = Silence(1.1);
        for (var click = 0; click < 12; click++)
            sound.Add(
                Machines.Detent(random, 0.75 - 0.015 * click).Left.Normalize(0.6 + 0.1 * (click % 4)),
                0.035 * click + 0.14 * (click / 4)
            );

        return sound;
    }

    /// <summary>The shutter opens and shuts around a puff of flash powder.</summary>
    static Clip Flash(Random random) =>
        Silence(1)
            .Add(Machines.Detent(random, 0.6).Left.Normalize())
            .Add(Machines.Detent(random, 0.8).Left.Normalize(0.8), 0.09)
            .Add(Elements.Wind(random, 0.5, Curve((0, 2600), (0.5, 300)), Curve((0, 0), (0.02, 1), (0.5, 0))).Normalize(0.6), 0.03)
            .Add(Effects.Crackle(random, 0.5, 40).Filter(Pass.Low, 5000).Normalize(0.15), 0.15);

    /// <summary>The air of the level behind a gate, and of the gallery before it.</summary>
    /// <param name="air">The highest frequency of the air, in Hz.</param>
    static Clip BehindDoor(Random random, double[] clock, double air) =>
        Elements.Ambience(
            clock,
            GATE_LOOP,
            0.5,
            0.4,
            () =>
                random
                    .Noise(GATE_LOOP + 3)
                    .Filter(Pass.Low, air)
                    .Filter(Pass.High, 70)
                    .CrossfadeLoop(GATE_LOOP)
                    .Normalize(0.09)
                    .Add(random.Noise(GATE_LOOP + 3).Filter(Pass.Band, 5 * air, 0.4).CrossfadeLoop(GATE_LOOP).Normalize(0.014)),
            brightness: 1500
        );

    static double[] GuardWalks(Random random)
    {
        var (steps, sound) = (random.Next(6, 10), Silence(7));
        for (var step = 0; step < steps; step++)
        {
            var footstep = new Body(Material.Stone, step % 2 == 0 ? 2.6 : 2.9)
                .Strike(random, 2)
                .Normalize(0.2 + 0.8 * Math.Sin(Math.PI * (step + 1) / (steps + 1)));
            sound.Add(footstep, 0.72 * step);
        }

        return sound.Filter(Pass.Low, MUFFLED);
    }

    static double[] GuardCoughs(Random random) =>
        new Voice { Pitch = 120, Breath = 0.7 }
            .Say(random, [('h', 0), ('a', 0.03), ('.', 0.14), ('h', 0.24), ('u', 0.27), ('.', 0.42)], Curve((0, 3), (0.45, -4)), 0.5)
            .Filter(Pass.Low, MUFFLED);

    static double[] KeysJingle(Random random)
    {
        var sound = Silence(0.9);
        for (var key = 0; key < 6; key++)
            sound.Add(new Body(Material.Metal, random.Between(0.7, 1.1)).Strike(random, 1, 0.2).Normalize(), random.Between(0, 0.4));

        return sound.Filter(Pass.Low, MUFFLED);
    }

    static double[] LongClock(Random random)
    {
        var clock = Silence(GATE_LOOP + 1);
        for (var swing = 0; swing < 12; swing++)
            clock.Add(new Body(Material.Wood, swing % 2 == 0 ? 0.9 : 1.1).Strike(random, 1.6, 0.5).Normalize(0.12), 0.3 + 1.25 * swing);

        return clock.Filter(Pass.Low, MUFFLED);
    }

    static double[] SleeperSnores(Random random, double size) =>
        Silence(3.2)
            .Add(
                Elements.Wind(
                    random,
                    1.5,
                    Curve((0, 190 / size), (1.5, 330 / size)),
                    time => Math.Sin(Math.PI * time / 1.5) * (1 + Math.Sin(Math.Tau * 27 * time)),
                    3
                )
            )
            .Add(
                Elements.Wind(random, 1.2, Curve((0, 1250 / size), (1.2, 700 / size)), Curve((0, 0), (0.2, 1), (1.2, 0)), 9).Normalize(0.4),
                1.9
            )
            .Filter(Pass.Low, MUFFLED);

    static double[] CricketsSing(Random random)
    {
        var sound = Silence(1.4);
        for (var song = 0; song < 3; song++)
            sound.Add(Tone(0.16, _ => 2793, time => Math.Pow(Math.Sin(Math.PI * time / 0.04), 2)), 0.42 * song);

        return sound;
    }

    static double[] SlideChanges(Random random, double size) =>
        Silence(1)
            .Add(Machines.Detent(random, 1.5 * size).Left.Normalize(0.8))
            .Add(Machines.Seat(random, size).Left.Normalize(), 0.3)
            .Filter(Pass.Low, MUFFLED);

    static double[] MugsAreStacked(Random random)
    {
        var sound = Silence(2);
        for (var mug = 0; mug < 3; mug++)
            sound.Add(new Body(Material.Glass, 2 - 0.25 * mug).Strike(random, 2, 0.3).Normalize(), 0.7 * mug);

        return sound.Filter(Pass.Low, MUFFLED);
    }

    /// <summary>The bell on the snack bar's door.</summary>
    static double[] CustomerComesIn(Random random)
    {
        var sound = Silence(1.8);
        for (var shake = 0; shake < 4; shake++)
            sound.Add(new Body(Material.Bell, 1.5).Strike(random, 1.5, 0.4).Normalize(1.0 / (shake + 1)), 0.16 * shake);

        return sound.Filter(Pass.Low, MUFFLED);
    }

    /// <summary>A minuet on a harpsichord, for portraits that look at one another. 32 bars, and in the last ones somebody has dropped his hat.</summary>
    static Clip MuseumTune(Random random)
    {
        const string BOW = "F6 | C7 | Dm7 | Am7 | Bb6 | F6 | Gm7 | C7";
        const string GOSSIP = "Dm7 | Gm7 | A7 | Dm7 | Bb6 | G7 | C7 | C7";
        const string GREETING = "F5/1 A5/.5 G5/.5 A5/1 | E5/1 G5/.5 F5/.5 G5/1 | D5/1 F5/.5 E5/.5 F5/1 | C5/2 -/1 |";

        var band = new Band(random, $"{BOW} | {GOSSIP} | {BOW} | {BOW}", 3, 104, 0.5);
        band.Melody(0, $"{GREETING} D5/1 F5/1 A#5/1 | A5/1.5 G5/.5 F5/1 | G5/.5 A5/.5 A#5/1 D5/1 | E5/2 -/1", Quill, -0.2, 0.46);
        band.Melody(
            8,
            "D6/2 A5/1 | A#5/2 G5/1 | C#6/1 A5/1 E5/1 | F5/2 -/1 | F5/1 A#5/1 D6/1 | B5/2 G5/1 | C6/2 A#5/1 | G5/1 E5/1 -/1",
            (pitch, seconds) => Instruments.Reed(pitch - 12, seconds),
            0.25,
            0.2,
            0.25
        );
        band.Melody(16, $"{GREETING} A#5/1 A5/.5 G5/.5 F5/1 | A5/2 C6/1 | A#5/1 G5/1 E5/1 | C5/2 -/1", Quill, -0.2, 0.46);
        band.Melody(24, $"{GREETING} D5/1 F5/1 A#5/1 | A5/1 F5/1 -/1 | -/3 | -/1 E5/.5 G5/.5 C6/1", Quill, -0.2, 0.46);
        band.Bass(0, 32, walks: false, 0.5);
        band.Chords(0, 32, "1/.6 2/.6", Quill, 0.15, 0.06, strum: 0.014);
        // Silk skirts.
        band.Brushes(0, 32, "", 0.12);

        // The hat: it falls, and rolls a little.
        foreach (var beat in new[] { 90.0, 90.6, 90.95, 91.15, 91.25 })
            band.Play(new Body(Material.Cardboard, 1.3).Strike(random).Normalize(), beat, 0.4, 0.12, 0.35);

        return band.Render();

        double[] Quill(int pitch, double seconds) => Instruments.Harpsichord(random, pitch, seconds);
    }
}
