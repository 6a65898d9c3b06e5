using static SoundKit.Foley;
using static SoundKit.Signal;

namespace SoundKit;

/// <summary>The voices of those who meet in the CEO's office. The CEO's own babble belongs to the cast.</summary>
public sealed class OfficeVoices() : SoundTable("ceo-office")
{
    static readonly Voice BUD = new()
    {
        Pitch = 150,
        Size = 1.03,
        Pace = 4.6,
        Melody = 10,
        Breath = 0.12,
        Consonants = "wblm",
        Vowels = "ouao",
        Mood = Mood.Curious,
    };
    static readonly Family DRAG_END = new("DragEnd", -17);
    static readonly Voice GIANT_PERK = new()
    {
        Pitch = 128,
        Size = 1.5,
        Breath = 0.16,
    };

    public override Sound[] Sounds =>
        [
            Babble(
                "Tammy",
                new()
                {
                    Pitch = 204,
                    Size = 0.93,
                    Pace = 5.5,
                    Melody = 4,
                    Breath = 0.06,
                    Consonants = "bdgnr",
                    Vowels = "aeoa",
                    Mood = Mood.Cheerful,
                }
            ),
            Babble(
                "Karen",
                new()
                {
                    Pitch = 252,
                    Size = 0.82,
                    Pace = 4.9,
                    Melody = 2,
                    Consonants = "dndl",
                    Vowels = "ieie",
                    Mood = Mood.Pompous,
                }
            ),
            Babble("Bud", BUD),
            new("CEO_SurgePower_Chant", CREATURE, 1, static random => Chant(random, 88, 1.17, 0.62, "gobamorudagoramo")),
            new("CEO_SurgePower_Chant_Evil", CREATURE, 1, static random => Chant(random, 49, 1.9, 0.5, "gomoru")),
            new("VO_ButterGuy_Misery", CREATURE, 1, Misery),
            new("ZedAveve_Window_Purr", CREATURE, 1, LargePurr),
            new("ZedAveve_Window_Jump", CREATURE, 1, Leap),
            new("ZedAveve_Window_Slide", DRAG_END, 1, SlideDown),
            new("ZedAveve_Window_Fall", CREATURE, 1, Fall),
        ];

    /// <summary>The CEO reads a spell off the page, on two notes and with growing conviction. Something deeper reads along.</summary>
    static Clip Chant(Random random, double pitch, double size, double step, string letters)
    {
        var voice = new Voice
        {
            Pitch = pitch,
            Size = size,
            Breath = 0.05,
            Buzz = 0.12,
        };
        var seconds = step * letters.Length / 2 + 0.3;
        (char, double)[] spoken =
        [
            .. letters.Select((letter, i) => (letter, 0.05 + step * (i / 2) + (i % 2 == 0 ? 0 : 0.07))),
            ('.', seconds - 0.25),
        ];
        (double, double)[] melody =
        [
            .. Enumerable
                .Range(0, letters.Length / 2)
                .SelectMany(i => ((double, double)[])[(0.1 + step * i, Note(i)), (step * (i + 0.9), Note(i))]),
        ];
        var sound = Silence(seconds + 0.2).Add(voice.Say(random, spoken, Curve(melody), seconds).Normalize());
        var below = new Voice
        {
            Pitch = pitch / 2,
            Size = size * 1.35,
            Buzz = 0.3,
        };
        return sound.Add(below.Say(random, spoken, Curve(melody), seconds).Normalize(0.5), 0.03).WithReverb(1.6, 0.25);

        // D and A, then a step up for the last word.
        double Note(int i) =>
            2 * i >= letters.Length - 4 ? 5
            : i % 4 == 2 ? 7
            : 0;
    }

    /// <summary>"Ohhh. Ow." Mostly about the butter.</summary>
    static Clip Misery(Random random) =>
        BUD.Say(
            random,
            [('o', 0.02), ('u', 0.6), ('.', 0.95), ('a', 1.1), ('u', 1.25), ('.', 1.55)],
            Curve((0, 2), (0.2, 9), (0.9, -4), (1.1, 6), (1.5, -5)),
            1.7
        );

    /// <summary>The purr of something that fits in a hand, from something that doesn't fit in the window.</summary>
    static Clip LargePurr(Random random)
    {
        const double SLOWER = 1.7,
            SECONDS = 1.7;
        var small = Effects.Purr(random).Left;
        var large = Silence(SECONDS);
        for (var i = 0; i < large.Length; i++)
            large[i] = small[(int)(i / SLOWER)];

        return large.Filter(Pass.Low, 1800).Envelope(Curve((0, 0), (0.2, 1), (1.4, 0.9), (SECONDS, 0)));
    }

    /// <summary>A wish comes true, four metres high: "Uuu-iii!"</summary>
    static Clip Leap(Random random)
    {
        var wish = GIANT_PERK
            .Say(random, [('u', 0.02), ('i', 0.34), ('.', 0.95)], Curve((0, -3), (0.3, 2), (0.6, 14), (0.95, 11)), 1.05)
            .Normalize();
        return Silence(1.3)
            .Add(wish)
            .Add(
                Elements.Wind(random, 0.8, Curve((0, 200), (0.7, 900), (0.8, 400)), Curve((0, 0), (0.65, 1), (0.8, 0)), 1).Normalize(0.5),
                0.3
            );
    }

    /// <summary>From where Perk, as a giant, hits the window: two licks, and then four and a half seconds of belly on glass.</summary>
    static Clip SlideDown(Random random)
    {
        const double TIME = 6.6,
            START = 2.1;
        var sound = Silence(TIME + 0.2)
            .Add(Elements.Squelch(random, 0.9, 260).Normalize(0.8), 0.2)
            .Add(Elements.Squelch(random, 0.7, 320).Normalize(0.6), 1.2);
        for (var (time, held) = (START, 0.5); time < TIME - 0.3; time += held + 0.12, held = random.Between(0.25, 0.75))
        {
            var (length, top) = (held, random.Between(330, 520) * (1 - 0.06 * (time - START)));
            var squeak = Silence(length);
            foreach (var (partial, level) in ((int, double)[])[(1, 1), (2, 0.5), (3, 0.35), (5, 0.12)])
                squeak.Add(
                    Tone(
                        length,
                        at => partial * (top - 0.35 * top * at / length) * (1 + 0.015 * Math.Sin(at * 160)),
                        Curve((0, 0), (0.04, level), (length - 0.05, 0.7 * level), (length, 0))
                    )
                );

            sound.Add(squeak.Normalize(0.55), time).Add(Hit(random, Material.Glass, 5, 0.12, 0.3), time);
        }

        return sound.Filter(Pass.Low, 4500);
    }

    /// <summary>Out of sight, but not out of hearing; then something soft, a long way down.</summary>
    static Clip Fall(Random random)
    {
        var scream = GIANT_PERK
            .Say(random, [('a', 0.02), ('o', 0.6), ('u', 1.1), ('.', 1.5)], Curve((0, 13), (0.5, 8), (1.5, -8)), 1.6)
            .Envelope(Curve((0, 1), (1.6, 0.25)))
            .Normalize();
        return Silence(2.6)
            .Add(scream)
            .Add(Hit(random, Material.Cloth, 3, 0.35), 1.95)
            .Add(Elements.Rustle(random, 0.5, 1500, 40).Normalize(0.14), 1.96);
    }
}
