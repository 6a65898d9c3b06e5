using static SoundKit.Foley;
using static SoundKit.Signal;

namespace SoundKit;

/// <summary>The hive's queen, knights and merchant, and its work song.</summary>
public sealed class CourtSounds() : SoundTable("bee-hive")
{
    static readonly Voice MERCHANT = new()
    {
        Pitch = 232,
        Size = 0.84,
        Buzz = 0.6,
        Pace = 8,
        Melody = 2.6,
        Consonants = "dnmb",
        Mood = Mood.Cheerful,
    };
    static readonly Voice KNIGHTS = new()
    {
        Pitch = 118,
        Size = 1.02,
        Buzz = 0.75,
        Pace = 4.6,
        Melody = 0.8,
        Consonants = "bdmn",
        Vowels = "aoao",
        Mood = Mood.Pompous,
    };
    static readonly Voice QUEEN = new()
    {
        Pitch = 176,
        Size = 1.08,
        Buzz = 0.35,
        Breath = 0.14,
        Pace = 3.6,
        Melody = 3.4,
        Consonants = "nmlm",
        Vowels = "oaou",
        Mood = Mood.Pompous,
    };

    public override Sound[] Sounds =>
        [
            Babble("Merchant", MERCHANT),
            Babble("Knights", KNIGHTS),
            Babble("Queen", QUEEN),
            new("Bee_Reach", CREATURE, 3, static random => Offers(random, rises: true)),
            new("Bee_Give", CREATURE, 3, static random => Offers(random, rises: false)),
            new("BeeKnight_RaiseSpear", CONTROL, 1, SpearsCross),
            new("BeeKnight_LowerSpear", CONTROL, 1, SpearsPart),
            new("BeeKnight_Charge", JINGLE, 1, SoundsCharge),
            new("Stinger_Pluck", BREAK, 1, ShoePops),
            new("Honey_Splash_Loop", PLACE, 1, static random => Honey(random, 620, 0.5)),
            new("Honey_Splash_Loop_Hands", PLACE, 1, static random => Honey(random, 330, 0.9)),
            new("Honey_Drip_Loop", PLACE, 1, Drips),
            new("HoneyBall_HitTarget", BREAK, 1, BallBursts),
            new("Candle_Melt", MOTOR_END, 1, CandleSinks),
            new("Music_Hive", MUSIC, 1, static random => WorkSong(random, isDizzy: false)),
            new("Music_Hive_Dizzy", MUSIC, 1, static random => WorkSong(random, isDizzy: true)),
        ];

    /// <summary>"Eh?" as the mitten comes, "Nn!" as it is full.</summary>
    static Clip Offers(Random random, bool rises)
    {
        var top = random.Between(5, 8);
        return rises
            ? MERCHANT.Say(random, [('h', 0), ("eia"[random.Next(3)], 0.03), ('.', 0.24)], Curve((0, -1), (0.24, top)), 0.34)
            : MERCHANT.Say(
                random,
                [('n', 0), ("aeo"[random.Next(3)], 0.09), ('m', 0.2), ('.', 0.34)],
                Curve((0, top), (0.1, top + 2), (0.34, -2)),
                0.44
            );
    }

    /// <summary>Two shafts meet in the middle, and both blades have an opinion.</summary>
    static Clip SpearsCross(Random random) =>
        Silence(1)
            .Add(Elements.Wind(random, 0.2, Curve((0, 500), (0.2, 1500)), Curve((0, 0), (0.15, 1), (0.2, 0))).Normalize(0.4))
            .Add(Hit(random, Material.Wood, 0.9), 0.17)
            .Add(Hit(random, Material.Wood, 0.8, 0.7), 0.2)
            .Add(Hit(random, Material.Metal, 0.8, 0.45, 0.5), 0.185)
            .Add(Hit(random, Material.Metal, 0.95, 0.35, 0.5), 0.23);

    static Clip SpearsPart(Random random) =>
        Silence(0.8)
            .Add(Elements.Rustle(random, 0.22, 900, 18).Normalize(0.5))
            .Add(Hit(random, Material.Wood, 1.3, 0.8, 0.5), 0.2)
            .Add(Hit(random, Material.Metal, 1.2, 0.2, 0.3), 0.22);

    /// <summary>Two reeds, a fifth apart, play a cavalry call.</summary>
    static Clip SoundsCharge(Random random)
    {
        var sound = Silence(2);
        (double, int, double)[] notes = [(0, 65, 0.1), (0.13, 65, 0.1), (0.26, 70, 0.1), (0.39, 74, 0.24), (0.67, 70, 0.1), (0.8, 77, 0.9)];
        foreach (var (time, note, seconds) in notes)
        {
            var start = time + random.Between(0, 0.012);
            sound
                .Add(Instruments.Reed(note, seconds).Normalize(0.8), start)
                .Add(Instruments.Reed(note - 7, seconds).Normalize(0.5), start + 0.008);
        }

        return sound;
    }

    /// <summary>Rubber holds on to a heel for as long as it can.</summary>
    static Clip ShoePops(Random random)
    {
        var stretch = Tone(0.16, time => 190 + 900 * time * time / 0.02, Curve((0, 0), (0.12, 0.5), (0.16, 0))).Filter(Pass.Band, 700, 0.7);
        return Silence(0.7)
            .Add(stretch.Normalize(0.4))
            .Add(Elements.Bubble(260, 0.07, 2.2).Normalize(), 0.15)
            .Add(Hit(random, Material.Plastic, 0.8, 1.1), 0.155)
            .Add(Tone(0.35, time => 150 + 30 * Math.Sin(time * 90) * Math.Exp(-time * 9), Curve((0, 0.5), (0.35, 0))), 0.17);
    }

    /// <summary>A rope that folds up where it lands.</summary>
    static Clip Honey(Random random, double colour, double slap)
    {
        const double LOOP = 4;
        var folds = Silence(LOOP + 0.6);
        for (var fold = 0; fold < 18; fold++)
            folds.Add(
                Elements.Squelch(random, 0.28, random.Between(0.7, 1.2) * colour).Normalize(random.Between(0.75, 1) * slap),
                LOOP * (fold + random.Between(0, 0.3)) / 18
            );

        return folds
            .WrapLoop(LOOP)
            .Add(Elements.Bubbles(random, LOOP, 16, 0.3 * colour, 1.2 * colour, _ => 1).WrapLoop(LOOP).Normalize(0.5))
            .Add(random.Noise(LOOP + 1).Filter(Pass.Band, colour, 0.8).CrossfadeLoop(LOOP).Normalize(0.08));
    }

    /// <summary>One fat drop, and the one that has been waiting behind it.</summary>
    static Clip Drips(Random random)
    {
        const double LOOP = 4.8;
        var sound = Silence(LOOP + 0.5);
        foreach (var (time, pitch) in ((double, double)[])[(0.2, 250), (0.46, 330), (1.9, 230), (3.3, 270), (3.52, 360)])
            sound
                .Add(Elements.Bubble(pitch, 0.11, 0.9).Normalize(0.8), time)
                .Add(Elements.Squelch(random, 0.16, 480).Normalize(0.35), time - 0.02);

        return sound.WrapLoop(LOOP);
    }

    static Clip BallBursts(Random random)
    {
        var sound = Silence(1).Add(Hit(random, Material.Cardboard, 1.1, 0.9)).Add(Elements.Squelch(random, 0.34, 420).Normalize(), 0.005);
        // The cell fills up, and says so.
        int[] notes = [60, 64, 67, 72];
        for (var i = 0; i < notes.Length; i++)
            sound.Add(Elements.Bubble(Band.Frequency(notes[i]), 0.08, 0.5).Normalize(0.6), 0.16 + 0.075 * i);

        return sound;
    }

    /// <summary>Wax gives way from the top, sighs, and is a puddle.</summary>
    static Clip CandleSinks(Random random)
    {
        const double SECONDS = 4;
        var sigh = Elements
            .Wind(random, SECONDS, Curve((0, 900), (SECONDS, 260)), Curve((0, 0), (0.6, 0.7), (3.4, 1), (SECONDS, 0)), 1.4)
            .Normalize(0.4);
        var sound = Silence(SECONDS + 0.4).Add(sigh);
        for (var (time, gap) = (0.2, 0.42); time < SECONDS - 0.2; time += gap, gap *= 0.93)
            sound.Add(Elements.Squelch(random, 0.24, 600 - 90 * time).Normalize(0.3 + 0.1 * time), time);

        return sound.Add(Elements.Bubble(110, 0.2, 1.3).Normalize(), SECONDS - 0.1);
    }

    /// <summary>
    /// 28 bars for three reeds who carry things: one calls, and two answer. Then as many in which the caller has his mouth full, and hums. In smoke, the same bars sag, and the drummer has sat down.
    /// </summary>
    static Clip WorkSong(Random random, bool isDizzy)
    {
        const string VERSE = "Bb6 | Bb6 | Eb6 | Bb6 | Gm7 | C7 | F7 | F7",
            BRIDGE = "Eb6 | Edim | Bb6 | G7 | C7 | C7 | F7 | F7";
        const string CALL =
            "A#4/1 D5/.5 F5/.5 G5/1 F5/1 | -/4 | A#5/1 G5/.5 D#5/.5 F5/2 | -/4 | A#4/1 D5/.5 F5/.5 G5/1 A#5/1 | A#5/1 G5/1 E5/2 | F5/1 D#5/.5 D5/.5 C5/2 | -/4";
        const string REPLY =
            "-/4 | D4/1 F4/1 G4/.5 F4/1.5 | -/4 | D4/1 F4/1 G4/.5 F4/1.5 | -/4 | -/2 E4/1 G4/1 | -/4 | A4/.5 A4/.5 C5/1 A4/.5 F4/1.5";
        const string BASS_REPLY =
            "-/4 | A#3/1 A#3/1 A#3/.5 A#3/1.5 | -/4 | A#3/1 A#3/1 A#3/.5 A#3/1.5 | -/4 | -/2 C4/1 C4/1 | -/4 | F3/.5 F3/.5 A3/1 F3/.5 C4/1.5";
        const string SONG =
            "G5/2 F5/1 D#5/1 | E5/2 G5/2 | F5/2 D5/1 A#4/1 | B4/1.5 D5/.5 F5/2 | E5/1.5 G5/.5 A#5/2 | G5/1 E5/1 C5/2 | A4/1 C5/1 D#5/1 F5/1 | F5/1.5 D#5/.5 C5/1 -/1";

        const string BREAK = "D5/1 F5/1 A#5/1.5 -/.5 | B4/1 D5/1 G5/1.5 -/.5 | E5/1 G5/1 A#5/1 G5/1 | F5/.5 D#5/.5 C5/.5 A4/.5 F4/1 -/1";
        const string ONCE = $"{VERSE} | {BRIDGE} | {VERSE} | Bb6 | G7 | C7 | F7";
        var band = new Band(random, $"{ONCE} | {ONCE}", 4, 120, 0.6);
        foreach (var bar in (int[])[0, 16, 28, 44])
        {
            if (bar < 28)
                band.Melody(bar, CALL, Instruments.Reed, -0.3, 0.27);
            else
                band.Melody(bar, CALL, Hum, -0.3, 0.27);

            band.Melody(bar, REPLY, Instruments.Reed, 0.35, 0.19);
            band.Melody(bar, BASS_REPLY, Instruments.Reed, 0.1, 0.19);
        }

        band.Mallets(8, SONG, 0.55);
        band.Melody(12, "-/2 E4/1 G4/1 | A#4/1 G4/1 E4/2 | -/2 C4/1 D#4/1 | A4/2 -/2", Instruments.Reed, 0.35, 0.12);
        band.Melody(24, BREAK, Instruments.Reed, -0.3, 0.25);
        band.Melody(36, SONG, Instruments.Reed, -0.1, 0.24);
        band.Melody(40, "-/2 E4/1 G4/1 | A#4/1 G4/1 E4/2 | -/2 C4/1 D#4/1 | A4/2 -/2", Hum, 0.35, 0.12);
        band.Mallets(52, BREAK, 0.55);
        band.Bass(0, 56, walks: false, 0.5);
        band.Chimes(0, 56, isDizzy ? "2/.5" : "1/.5 3/.5", 0.08);
        if (!isDizzy)
            band.Brushes(0, 56, "13", 0.34);

        var song = band.Render();
        return isDizzy ? song with { Left = Sag(song.Left), Right = Sag(song.Right!) } : song;

        double[] Hum(int pitch, double seconds) => Instruments.Hum(random, pitch, seconds);
    }

    /// <summary>Runs the tape late and early by turns, a bar each way, so that it stays in step on the whole.</summary>
    static double[] Sag(double[] tape)
    {
        const double BAR = 2; // seconds
        const double LATENESS = 0.011; // seconds
        // Twice round, so that the filter has settled where the loop begins.
        var sagged = new double[2 * tape.Length];
        for (var i = 0; i < sagged.Length; i++)
        {
            var time = (double)i / RATE;
            var place = i - RATE * LATENESS * (1 + Math.Sin(Math.Tau * time / (2 * BAR)) + 0.3 * Math.Sin(Math.Tau * time / BAR * 1.5));
            var before = (int)Math.Floor(place);
            var share = place - before;
            sagged[i] = At(before) * (1 - share) + At(before + 1) * share;
        }

        return sagged.Filter(Pass.Low, 3400)[tape.Length..].BreatheAtSeam(2 * LATENESS);

        double At(int sample) => tape[(sample % tape.Length + tape.Length) % tape.Length];
    }
}
