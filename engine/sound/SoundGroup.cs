using System.IO.Enumeration;

namespace Engine;

/// <summary>How a family of sounds is played: one line of the game's sound table.</summary>
/// <param name="NamePattern">The sounds that the line is about; * stands for any letters. Of several lines that fit a sound, the first counts.</param>
public sealed record SoundPreset(string NamePattern)
{
    public static readonly SoundPreset DEFAULT = new("*");

    /// <summary>How much louder or softer than the file.</summary>
    public float Decibels { get; init; }

    /// <summary>Metres up to which it is heard in full.</summary>
    public float MinDistance { get; init; } = 1;

    /// <summary>Metres from which it isn't heard at all.</summary>
    public float MaxDistance { get; init; } = 20;

    /// <summary>It has no place in the room: music, ambience, a voice in the head.</summary>
    public bool IsNonSpatial { get; init; }

    public bool Loops { get; init; }

    /// <summary>Each play is up to this much higher or lower, so that no two footsteps are the same.</summary>
    public float PitchSpread { get; init; }

    /// <summary>Seconds that it takes to end when it is faded out without saying how long.</summary>
    public float FadeOutSeconds { get; init; } = 0.1f;

    public string Bus { get; init; } = "";

    /// <summary>How many decibels the music makes room while it plays.</summary>
    public float MusicDucking { get; init; }

    internal bool Matches(string sound) => FileSystemName.MatchesSimpleExpression(NamePattern, sound);

    /// <summary>What is left of it at a distance: half at twice the near one, and nothing more at the far one.</summary>
    internal float AttenuationAt(float distance)
    {
        if (distance >= MaxDistance)
            return 0;

        var normalizedDistance = distance / MaxDistance;
        var window = 1 - normalizedDistance * normalizedDistance * normalizedDistance * normalizedDistance;
        return MinDistance / Math.Max(distance, MinDistance) * window * window;
    }

    internal static float DecibelsToGain(float decibels) => MathF.Pow(10, decibels / 20);
}

/// <summary>Everything that plays under one name: a recording, or several of the same event that take turns.</summary>
public sealed class SoundGroup
{
    readonly List<SoundClip> _clips;
    readonly float _presetGain;
    int _lastIndex = -1;

    internal SoundGroup(string name, SoundPreset preset, SoundBus bus, List<SoundClip> clips)
    {
        Name = name;
        Preset = preset;
        Bus = bus;
        _clips = clips;
        _presetGain = SoundPreset.DecibelsToGain(preset.Decibels);
    }

    public string Name { get; }
    public SoundPreset Preset { get; }
    public SoundBus Bus { get; }
    public IReadOnlyList<SoundClip> Clips => _clips;

    /// <summary>0 to 1, also for what is playing already.</summary>
    public float Volume { get; set; } = 1;

    internal float Gain => _presetGain * Volume;

    internal SoundClip? Pick(string? variation) => variation is null ? PickRandom() : Find(variation);

    SoundClip? Find(string variation) => _clips.Find(clip => clip.Name == variation);

    SoundClip? PickRandom()
    {
        if (_clips.Count == 0)
            return null;

        // Any but the last one: the ear notices a repetition at once.
        var isFirst = _lastIndex < 0;
        var pick = RandomSource.Cosmetic.Range(0, isFirst ? _clips.Count : Math.Max(1, _clips.Count - 1));
        _lastIndex = isFirst || _clips.Count == 1 || pick < _lastIndex ? pick : pick + 1;
        return _clips[_lastIndex];
    }
}
