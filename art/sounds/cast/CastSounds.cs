namespace SoundKit;

/// <summary>The voices of the characters and creatures.</summary>
public sealed class CastSounds() : SoundTable("cast")
{
    public override Sound[] Sounds =>
        [
            Varied("zedAveve_huh", CREATURE, Effects.Huh, 'u', 'e', 'a'),
            new("zedAveve_surprise", CREATURE, 3, Effects.Surprise),
            Varied("zedAveve_peep", CREATURE, Effects.Peep, 0, -5, 5),
            Varied("zedAveve_bark", CREATURE, Effects.Bark, 7, 1, 13),
            new("zedAveve_purr", PLACE, 1, Effects.Purr),
            Babble(
                "Receptionist",
                new()
                {
                    Pitch = 235,
                    Size = 0.87,
                    Pace = 5.2,
                    Melody = 8,
                    Consonants = "dlnbw",
                    Mood = Mood.Cheerful,
                }
            ),
            Babble(
                "Trainer",
                new()
                {
                    Pitch = 175,
                    Size = 0.95,
                    Pace = 5.8,
                    Melody = 5,
                    Consonants = "bdgnm",
                    Mood = Mood.Curious,
                },
                variations: 3
            ),
            Babble(
                "Fisher",
                new()
                {
                    Pitch = 118,
                    Size = 1.08,
                    Pace = 3.7,
                    Melody = 4,
                    Breath = 0.12,
                    Consonants = "bmwlr",
                    Vowels = "aouo",
                    Mood = Mood.Sleepy,
                }
            ),
            Babble(
                "Curator",
                new()
                {
                    Pitch = 142,
                    Size = 1,
                    Pace = 4.4,
                    Melody = 9,
                    Consonants = "mnrdl",
                    Vowels = "aoeu",
                    Mood = Mood.Pompous,
                }
            ),
            Babble(
                "Astronaut",
                new()
                {
                    Pitch = 196,
                    Size = 0.92,
                    Pace = 6.8,
                    Melody = 5,
                    Breath = 0.1,
                    Mood = Mood.Nervous,
                },
                RadioFilter
            ),
            Babble(
                "Bee",
                new()
                {
                    Pitch = 318,
                    Size = 0.66,
                    Pace = 6.4,
                    Melody = 7,
                    Buzz = 0.75,
                    Consonants = "mnbyl",
                    Mood = Mood.Cheerful,
                }
            ),
            Babble(
                "Telly",
                new()
                {
                    Pitch = 156,
                    Size = 0.97,
                    Pace = 6,
                    Melody = 10,
                    Buzz = 0.12,
                    Mood = Mood.Cheerful,
                },
                RadioFilter
            ),
            Babble(
                "Duck",
                new()
                {
                    Pitch = 290,
                    Size = 0.62,
                    Pace = 5,
                    Melody = 5,
                    Buzz = 0.4,
                    Consonants = "wgwb",
                    Vowels = "aea",
                    Mood = Mood.Curious,
                }
            ),
            Babble(
                "Deejay",
                new()
                {
                    Pitch = 132,
                    Size = 0.98,
                    Pace = 5.4,
                    Melody = 6,
                    Breath = 0.16,
                    Consonants = "ybdmw",
                    Mood = Mood.Curious,
                }
            ),
            Babble(
                "Operator",
                new()
                {
                    Pitch = 262,
                    Size = 0.74,
                    Pace = 6.2,
                    Melody = 3,
                    Buzz = 0.3,
                    Consonants = "nmnd",
                    Vowels = "eiea",
                    Mood = Mood.Sleepy,
                },
                RadioFilter,
                variations: 3
            ),
            Babble(
                "Attendant",
                new()
                {
                    Pitch = 208,
                    Size = 0.86,
                    Pace = 4.1,
                    Melody = 3,
                    Breath = 0.18,
                    Consonants = "ylwm",
                    Mood = Mood.Sleepy,
                },
                variations: 3
            ),
            Babble(
                "ButterCustomer",
                new()
                {
                    Pitch = 164,
                    Size = 0.96,
                    Pace = 6.1,
                    Melody = 8,
                    Consonants = "bdbg",
                    Vowels = "uoae",
                    Mood = Mood.Nervous,
                }
            ),
            Babble(
                "Boss",
                new()
                {
                    Pitch = 88,
                    Size = 1.17,
                    Pace = 3.6,
                    Melody = 6,
                    Consonants = "bmgrd",
                    Vowels = "aouo",
                    Mood = Mood.Pompous,
                },
                variations: 3
            ),
        ];

    static double[] RadioFilter(double[] voice) => voice.Envelope(_ => 2.2).Filter(Pass.High, 450, 1.1).Filter(Pass.Low, 2900, 1.2);
}
