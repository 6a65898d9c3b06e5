using System.IO.Enumeration;

namespace Engine;

/// <summary>How a family of sounds is played: one line of the game's sound table.</summary>
/// <param name="Names">The sounds that the line is about; * stands for any letters. Of several lines that fit a sound, the first counts.</param>
public sealed record SoundKind(string Names)
{
    public static readonly SoundKind PLAIN = new("*");

    /// <summary>How much louder or softer than the file.</summary>
    public float Decibels { get; init; }

    /// <summary>Metres up to which it is heard in full.</summary>
    public float Near { get; init; } = 1;

    /// <summary>Metres from which it isn't heard at all.</summary>
    public float Far { get; init; } = 20;

    /// <summary>It has no place in the room: music, ambience, a voice in the head.</summary>
    public bool IsEverywhere { get; init; }

    public bool Loops { get; init; }

    /// <summary>Each play is up to this much higher or lower, so that no two footsteps are the same.</summary>
    public float PitchSpread { get; init; }

    /// <summary>Seconds that it takes to end when it is faded out without saying how long.</summary>
    public float FadeOut { get; init; } = 0.1f;

    public string Bus { get; init; } = "";

    /// <summary>How many decibels the music makes room while it plays.</summary>
    public float DucksMusic { get; init; }

    internal bool Fits(string sound) => FileSystemName.MatchesSimpleExpression(Names, sound);

    /// <summary>What is left of it at a distance: half at twice the near one, and nothing more at the far one.</summary>
    internal float GainAt(float distance)
    {
        if (distance >= Far)
            return 0;

        var towardsFar = distance / Far;
        var window = 1 - towardsFar * towardsFar * towardsFar * towardsFar;
        return Near / Math.Max(distance, Near) * window * window;
    }

    internal static float ToGain(float decibels) => MathF.Pow(10, decibels / 20);
}

/// <summary>Everything that plays under one name: a recording, or several of the same event that take turns.</summary>
public sealed class SoundGroup
{
    readonly List<SoundClip> _clips;
    readonly float _kindGain;
    int _last = -1;

    internal SoundGroup(string name, SoundKind kind, SoundBus bus, List<SoundClip> clips)
    {
        Name = name;
        Kind = kind;
        Bus = bus;
        _clips = clips;
        _kindGain = SoundKind.ToGain(kind.Decibels);
    }

    public string Name { get; }
    public SoundKind Kind { get; }
    public SoundBus Bus { get; }
    public IReadOnlyList<SoundClip> Clips => _clips;

    /// <summary>0 to 1, also for what is playing already.</summary>
    public float Volume { get; set; } = 1;

    internal float Gain => _kindGain * Volume;

    internal SoundClip? Pick(string? variation) => variation is null ? PickAny() : Find(variation);

    SoundClip? Find(string variation) => _clips.Find(clip => clip.Name == variation);

    SoundClip? PickAny()
    {
        if (_clips.Count == 0)
            return null;

        // Any but the last one: the ear notices a repetition at once.
        var isFirst = _last < 0;
        var pick = Dice.Show.Range(0, isFirst ? _clips.Count : Math.Max(1, _clips.Count - 1));
        _last = isFirst || _clips.Count == 1 || pick < _last ? pick : pick + 1;
        return _clips[_last];
    }
}
