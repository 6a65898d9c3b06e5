namespace SoundKit;

/// <summary>The voices of those who meet in the CEO's office. His own is the cast's.</summary>
public sealed class OfficeVoices() : SoundTable("ceo-office")
{
    public override Sound[] Sounds =>
    [
        Babble("Tammy", new() { Pitch = 204, Size = 0.93, Pace = 5.5, Melody = 4, Breath = 0.06, Consonants = "bdgnr", Vowels = "aeoa", Mood = Mood.Cheerful }),
        Babble("Karen", new() { Pitch = 252, Size = 0.82, Pace = 4.9, Melody = 2, Consonants = "dndl", Vowels = "ieie", Mood = Mood.Pompous }),
        Babble("Bud", new() { Pitch = 150, Size = 1.03, Pace = 4.6, Melody = 10, Breath = 0.12, Consonants = "wblm", Vowels = "ouao", Mood = Mood.Curious }),
    ];
}
