using static SoundKit.Foley;
using static SoundKit.Signal;

namespace SoundKit;

/// <summary>Lobby and hall: the guard's detector is a sheet of tin on F, the ticket booth a wooden box with a brass mouth on C.</summary>
public sealed class MuseumSounds() : SoundTable("museum")
{
    static readonly Material TIN = Material.Metal with { Pitch = 698, Ring = 0.5 };
    static readonly Material MOUTH = Material.Metal with { Pitch = 1046, Ring = 0.4 };
    static readonly Voice GUARD = new()
    {
        Pitch = 168,
        Size = 0.97,
        Pace = 4.7,
        Melody = 5,
        Breath = 0.02,
        Consonants = "dnbdl",
        Vowels = "eiae",
        Mood = Mood.Pompous,
    };
    static readonly Voice CLERK = new()
    {
        Pitch = 222,
        Size = 0.9,
        Pace = 4.2,
        Melody = 5,
        Breath = 0.1,
        Consonants = "mnwm",
        Vowels = "uouo",
        Mood = Mood.Curious,
    };

    public override Sound[] Sounds =>
        [
            new("MetalDetector_Pass", SIGNAL, 1, Nod),
            new("MetalDetector_Fail", SIGNAL, 1, Refuse),
            new("MetalDetector_Laser", WONDER, 1, Laser),
            new("TicketMachine_Feed_Loop", MOTOR, 1, Feed),
            new("Booth_Shutter_Loop", MOTOR, 1, Shutter),
            new("Booth_Shutter_Complete", MOTOR_END, 1, ShutterDown),
            new("Booth_Lever", CONTROL, 1, Lever),
            new("Clerk_EatTicket", CONTROL, 1, EatTicket),
            new("Museum_Gate_Open", MOTOR_END, 1, Gate),
            new("Museum_Tuba", CONTROL, 1, Tuba),
            Varied("Guard_Yelp", CREATURE, Yelp, 15, 10, 19),
            Babble("Guard", GUARD, ThroughTheNose),
            Babble("Clerk", CLERK, WithFullMouth),
            new("Museum_Ambience_Loop", AMBIENCE, 1, Hall),
            Events("Museum_Ambience", 2.6, VisitorPasses, VisitorPasses, Cough, RopeIsHooked, CrateIsSetDown),
            new("Music_Museum", MUSIC, 1, Tiptoe),
        ];

    /// <summary>The arch nods: C, then F, on the same sheet of tin.</summary>
    static Clip Nod(Random random) =>
        Silence(1)
            .Add(Hit(random, TIN, 1.335, 0.7, 0.5, 2))
            .Add(Hit(random, Material.Plastic, 0.8, 0.3))
            .Add(Hit(random, TIN, 1, 1, 1.2, 2), 0.13)
            .Add(Instruments.Chime(89, 0.6, random), 0.13, 0.25);

    /// <summary>A flap falls twice, each time lower, and makes the whole arch rattle.</summary>
    static Clip Refuse(Random random)
    {
        var sound = Silence(0.9);
        foreach (var (at, size) in ((double, double)[])[(0, 1.5), (0.17, 2)])
        {
            sound.Add(Hit(random, TIN, size, 1, 0.25), at).Add(Hit(random, Material.Wood, size, 0.7), at);
            for (var rattle = 1; rattle <= 5; rattle++)
                sound.Add(Hit(random, TIN, 0.8, 0.3 / rattle, 0.06), at + 0.021 * rattle);
        }

        return sound;
    }

    /// <summary>A spark slides down a wire, and what it hits sizzles.</summary>
    static Clip Laser(Random random)
    {
        var sound = Silence(0.7).Add(Hit(random, TIN, 0.5, 0.5, 0.2));
        foreach (var (partial, gain) in ((double, double)[])[(1, 0.7), (1.51, 0.45), (2.74, 0.25)])
            sound.Add(
                Tone(
                    0.24,
                    time => partial * (320 + 1700 * Math.Exp(-time / 0.045)),
                    time => gain * Math.Min(1, time * 900) * Math.Exp(-time / 0.06)
                )
            );

        return sound
            .Add(Effects.Crackle(random, 0.3, 90).Envelope(time => Math.Exp(-time / 0.09)).Normalize(0.5), 0.1)
            .Add(Elements.Wind(random, 0.35, Curve((0, 2800), (0.35, 900)), Curve((0, 0), (0.02, 1), (0.35, 0))).Normalize(0.25), 0.1);
    }

    /// <summary>Two rubber rollers lick the paper in, over a ratchet.</summary>
    static Clip Feed(Random random)
    {
        const double LOOP = 1.2;
        var sound = Silence(LOOP + 0.5);
        for (var tooth = 0; tooth < 18; tooth++)
            sound.Add(Hit(random, MOUTH, tooth % 6 == 0 ? 0.9 : 0.6, tooth % 6 == 0 ? 0.5 : 0.3, 0.05), LOOP * tooth / 18 + 0.01);
        for (var lick = 0; lick < 3; lick++)
        {
            sound.Add(Elements.Rustle(random, 0.36, 2100, 40).Normalize(0.5), LOOP * lick / 3);
            sound.Add(Tone(0.2, time => 330 + 500 * time, Curve((0, 0), (0.08, 0.1), (0.2, 0))), LOOP * lick / 3 + 0.1);
        }

        // Whole cycles of C.
        return sound.WrapLoop(LOOP).Add(Tone(LOOP, _ => 157 / LOOP, _ => 0.06)).Add(Tone(LOOP, _ => 314 / LOOP, _ => 0.04));
    }

    /// <summary>Wooden slats walk over a roller, one of them loose.</summary>
    static Clip Shutter(Random random)
    {
        const double LOOP = 1;
        var sound = Silence(LOOP + 0.5);
        for (var slat = 0; slat < 10; slat++)
        {
            var at = LOOP * slat / 10 + 0.01;
            sound.Add(Hit(random, Material.Wood, slat % 2 == 0 ? 1.1 : 1.25, random.Between(0.7, 0.9), 0.6), at);
            if (slat % 5 == 3)
                sound.Add(Hit(random, Material.Wood, 0.6, 0.7, 0.5), at + 0.035);
        }

        var rub = random.Noise(LOOP + 0.4).Filter(Pass.Band, 700, 0.6).CrossfadeLoop(LOOP).Normalize(0.12);
        return sound.WrapLoop(LOOP).Add(rub);
    }

    /// <summary>The last slat meets the counter, the others pile up on it, and the booth's bell shivers.</summary>
    static Clip ShutterDown(Random random)
    {
        var sound = Silence(1.1).Add(Hit(random, Material.Wood, 2.3));
        for (var slat = 1; slat <= 5; slat++)
            sound.Add(Hit(random, Material.Wood, 1.4 - 0.1 * slat, 0.6 / slat, 0.5), 0.035 * slat);

        return sound.Add(Instruments.Chime(84, 0.7, random), 0.02, 0.14).Add(Hit(random, MOUTH, 0.7, 0.3, 0.1), 0.3);
    }

    /// <summary>Four bites with good manners, a gulp, and approval.</summary>
    static Clip EatTicket(Random random)
    {
        var sound = Silence(1.7);
        for (var bite = 0; bite < 4; bite++)
        {
            var crunch = random
                .Impulses(0.09, 2600)
                .Filter(Pass.Band, 3000 - 450 * bite, 0.9)
                .Envelope(Curve((0, 0), (0.006, 1), (0.09, 0)))
                .Normalize(1 - 0.15 * bite);
            sound.Add(crunch, 0.17 * bite).Add(Hit(random, Material.Cardboard, 0.4, 0.4, 0.4), 0.17 * bite);
        }

        sound.Add(Elements.Bubble(random.Between(170, 190), 0.12, 1.4), 0.78, 0.45);
        return sound.Add(CLERK.Say(random, [('m', 0), ('m', 0.2), ('.', 0.5)], Curve((0, 0), (0.2, 5), (0.5, 1)), 0.6).Normalize(0.32), 1);
    }

    /// <summary>
    /// Two panes roll into the wall: their rims sing, each wheel has a flat spot, and felt receives them one after the other.
    /// </summary>
    static Clip Gate(Random random)
    {
        const double TRAVEL = 1.8;
        var speed = Curve((0, 0), (0.9, 1), (TRAVEL, 0));
        var song = new Body(Material.Glass, 3)
            .Excite(random.Noise(TRAVEL + 0.3).Filter(Pass.Low, 2500).Envelope(speed), 0.2, 0.35)
            .Normalize(0.5);
        var sound = Silence(2.5).Add(Hit(random, Material.Metal, 1, 0.5, 0.1)).Add(song, 0.03);
        foreach (var at in (double[])[0.4, 0.48, 0.7, 0.77, 0.95, 1.02, 1.24, 1.32])
            sound.Add(Hit(random, Material.Wood, 1.9, 0.28, 0.8, 2), at);

        foreach (var (at, size) in ((double, double)[])[(TRAVEL, 2.8), (TRAVEL + 0.09, 2.5)])
            sound
                .Add(Hit(random, Material.Wood, size, 1, 1, 2.5), at)
                .Add(Hit(random, Material.Glass, 0.8 * size, 0.35, 0.6, 2), at + 0.01);

        return sound.WithReverb(0.9, 0.12);
    }

    /// <summary>The brass lever falls through its slot, and a bell inside the box says that this is official.</summary>
    static Clip Lever(Random random) =>
        Silence(0.8)
            .Add(Hit(random, MOUTH, 1.3, 0.5, 0.1))
            .Add(Hit(random, MOUTH, 1.1, 0.5, 0.1), 0.06)
            .Add(Hit(random, Material.Wood, 1.7), 0.12)
            .Add(Hit(random, MOUTH, 1.7, 0.6, 0.2), 0.12)
            .Add(Instruments.Chime(84, 0.5, random), 0.14, 0.4);

    /// <summary>A low F that nobody has blown for years: it starts flat, and the air rattles in the bell.</summary>
    static Clip Tuba(Random random)
    {
        const double LENGTH = 0.75; // seconds
        var tuba = Silence(LENGTH);
        for (var partial = 1; partial <= 9; partial++)
        {
            var number = partial;
            tuba.Add(Tone(LENGTH, time => number * 87.3 * (1 - 0.09 * Math.Exp(-16 * time)), _ => 1.0 / Math.Pow(number, 0.8)));
        }

        return tuba.Filter(Pass.Low, 900, 0.8)
            .Add(random.Noise(LENGTH).Filter(Pass.Band, 420, 1.5).Normalize(0.08))
            .Envelope(Curve((0, 0), (0.05, 0.8), (0.12, 1), (0.45, 0.85), (LENGTH, 0)));
    }

    /// <summary>Dignity, interrupted.</summary>
    static Clip Yelp(Random random, int top) =>
        GUARD.Say(random, [('w', 0), ('a', 0.03), ('u', 0.2), ('.', 0.3)], Curve((0, 2), (0.09, top), (0.3, top - 9)), 0.4);

    static double[] ThroughTheNose(double[] voice) =>
        voice.Add(((double[])voice.Clone()).Filter(Pass.Band, 980, 5), 0, 1.6).Filter(Pass.High, 260);

    /// <summary>The clerk never quite finishes a ticket before she speaks.</summary>
    static double[] WithFullMouth(double[] voice)
    {
        var random = new Random(7);
        var paper = Silence((double)voice.Length / RATE);
        for (var at = 0.3; at < (double)voice.Length / RATE - 0.2; at += random.Between(0.5, 0.9))
            paper.Add(random.Impulses(0.08, 2200).Filter(Pass.Band, 2400, 1).Normalize(random.Between(0.1, 0.22)), at);

        return voice.Filter(Pass.Low, 1900, 1.1).Normalize().Add(paper);
    }

    /// <summary>The air of a long hall.</summary>
    static Clip Hall(Random random)
    {
        const double LOOP = 12;
        return new Clip(Air(), Air());

        double[] Air() =>
            random
                .Noise(LOOP + 3)
                .Filter(Pass.Low, 180)
                .Filter(Pass.High, 60)
                .CrossfadeLoop(LOOP)
                .Normalize(0.05)
                .Add(random.Noise(LOOP + 3).Filter(Pass.Band, 520, 3).CrossfadeLoop(LOOP).Normalize(0.02));
    }

    static double[] VisitorPasses(Random random)
    {
        var (steps, pace) = (random.Next(5, 9), random.Between(0.5, 0.62));
        var sound = Silence(steps * pace + 0.4);
        for (var step = 0; step < steps; step++)
            sound.Add(Hit(random, Material.Stone, 2.2, 0.3 + 0.7 * Math.Sin(Math.PI * (step + 1) / (steps + 1)), 1, 2), pace * step);

        return sound.Filter(Pass.Low, 2000);
    }

    static double[] Cough(Random random) =>
        new Voice
        {
            Pitch = 120,
            Size = 1.05,
            Breath = 0.6,
        }
            .Say(random, [('h', 0), ('a', 0.03), ('.', 0.12), ('h', 0.3), ('o', 0.33), ('.', 0.45)], Curve((0, 2), (0.5, -4)), 0.6)
            .Filter(Pass.Low, 2000);

    /// <summary>The rope of a barrier, back on its post.</summary>
    static double[] RopeIsHooked(Random random) =>
        Silence(0.5)
            .Add(Hit(random, Material.Metal, 0.8, 1, 0.2))
            .Add(Hit(random, Material.Metal, 0.9, 0.7, 0.2), 0.12)
            .Filter(Pass.Low, 2500);

    static double[] CrateIsSetDown(Random random) => Machines.Thud(random, 2.6, 0).Left.Filter(Pass.Low, 500);

    /// <summary>Somebody walks on tiptoe past things that must not be touched. 24 bars; touches one near the end, and is hushed.</summary>
    static Clip Tiptoe(Random random)
    {
        const string ROOM = "Dm6 | Dm6 | A7 | Dm6 | Gm6 | Dm6 | A7 | A7",
            GALLERY = "F6 | F6 | C7 | F6 | Gm6 | Dm6 | Em7 | A7";
        const string STEPS = "D4/.5 -/.5 F4/.5 -/.5 A4/.5 -/1.5 | B4/.5 A4/.5 -/3 | C#4/.5 -/.5 E4/.5 -/.5 G4/.5 -/1.5 | F4/.5 D4/.5 -/3 |";
        const string TURN = "G4/.5 -/.5 A#4/.5 -/.5 D5/.5 -/1.5 | F5/.5 D5/.5 -/1 A4/.5 -/1.5 | E5/.5 C#5/.5 A4/.5 G4/.5 E4/.5 -/1.5 |";
        const string LOOKS =
            "A4/.5 -/.5 C5/.5 -/.5 F5/.5 -/1.5 | E5/.5 F5/.5 -/3 | G4/.5 -/.5 A#4/.5 -/.5 E5/.5 -/1.5 | D5/.5 C5/.5 -/3 | A#4/.5 -/.5 D5/.5 -/.5 G5/.5 -/1.5 | F5/.5 D5/.5 -/3";

        const string ONCE = $"{ROOM} | {GALLERY} | {ROOM}";
        const string WHISTLED = "-/2 C6/1 A5/1 | -/4 | -/2 A5/2 | -/4 | -/2 A5/1 F5/1 | E5/2 -/2 | -/4";

        var band = new Band(random, $"{ONCE} | {ONCE}", 4, 92, 0.6) { RoomSeconds = 2, RoomLevel = 1.3 };
        band.Melody(0, $"{STEPS} {TURN} -/2 A4/.5 -/1.5", Pluck, -0.2, 0.42, 0.22);
        band.Melody(8, $"{LOOKS} | G4/.5 -/.5 B4/.5 -/.5 E5/.5 -/1.5 | -/2 C#5/.5 -/1.5", Pluck, -0.2, 0.42, 0.22);
        band.Whistle(9, WHISTLED, 0.06);
        band.Melody(16, $"{STEPS} {TURN}", Pluck, -0.2, 0.42, 0.22);
        band.Mallets(16, "-/4 | -/2 F5/.5 A5/.5 -/1 | -/4 | -/2 D5/.5 F5/.5 -/1 | -/4 | -/2 F5/.5 D5/.5 -/1", 0.2);

        // The second round is a guard's, who has heavier shoes, and whistles while nobody is there.
        band.Melody(24, $"{STEPS} {TURN} -/4", (pitch, seconds) => Instruments.Reed(pitch - 12, seconds), 0.15, 0.22, 0.22);
        band.Whistle(33, WHISTLED, 0.1);
        band.Mallets(40, $"{STEPS} {TURN}", 0.3);
        foreach (var bar in (int[])[0, 24])
        {
            band.Bass(bar, bar + 23, walks: false, 0.4);
            band.Drum(bar, bar + 22, "1 3", () => Hit(random, Material.Wood, bar == 0 ? 0.4 : 0.7, 1, 0.4, 2), 0.35, 0.2, 0.2);
        }

        // Somebody dusts the exhibits.
        band.Brushes(0, 48, "3", 0.2);

        band.Play(Hit(random, Material.Metal, 2.2, 1, 0.9), 92, 0.4, 0.2, 0.5);
        band.Play(
            Elements.Wind(random, 0.55, Curve((0, 2600), (0.55, 3100)), Curve((0, 0), (0.06, 1), (0.4, 0.8), (0.55, 0)), 1.5),
            93.5,
            -0.5,
            0.1,
            0.2
        );
        // And put back.
        foreach (var beat in (double[])[188, 189, 189.25])
            band.Play(Hit(random, Material.Metal, 1.8, 1, 0.3), beat, 0.4, 0.1, 0.4);

        return band.Render();

        double[] Pluck(int pitch, double seconds) => Instruments.Pluck(random, pitch);
    }
}
