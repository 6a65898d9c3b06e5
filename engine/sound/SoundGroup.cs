using System.IO.Enumeration;

namespace Engine;

/// <summary>Playback settings for a family of sounds: one row of a mixing table.</summary>
/// <param name="NamePattern">The sound groups that the preset applies to; * is a wildcard. The first matching preset wins.</param>
public sealed record SoundPreset(string NamePattern)
{
    public static readonly SoundPreset DEFAULT = new("*");

    /// <summary>The folder of assets/sounds that the preset is limited to, or null for all.</summary>
    public string? Folder { get; init; }

    /// <summary>Gain relative to the file.</summary>
    public float Decibels { get; init; }

    /// <summary>The distance in metres up to which the sound is at full volume.</summary>
    public float MinDistance { get; init; } = 1;

    /// <summary>The distance in metres beyond which the sound is silent.</summary>
    public float MaxDistance { get; init; } = 20;

    /// <summary>The sound is never spatialized, as for music, ambience or a voice-over.</summary>
    public bool IsNonSpatial { get; init; }

    public bool Loops { get; init; }

    /// <summary>The largest random pitch offset per play, so that repeated sounds such as footsteps vary.</summary>
    public float PitchSpread { get; init; }

    /// <summary>The default duration of a fade-out.</summary>
    public float FadeOutSeconds { get; init; } = 0.1f;

    public string Bus { get; init; } = "";

    /// <summary>Decibels by which the music is ducked while the sound plays.</summary>
    public float MusicDucking { get; init; }

    /// <summary>The sound is ducked with the music.</summary>
    public bool StepsBack { get; init; }

    internal bool Matches(string sound) => FileSystemName.MatchesSimpleExpression(NamePattern, sound);

    internal static float DecibelsToGain(float decibels) => MathF.Pow(10, decibels / 20);
}

/// <summary>The clips that play under one name: a single clip, or variations that are picked at random.</summary>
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

    /// <summary>0 to 1. Also affects voices that are already playing.</summary>
    public float Volume { get; set; } = 1;

    internal int VoiceCount { get; set; }

    /// <summary>The group is unloaded when its last voice has ended.</summary>
    internal bool IsUnwanted { get; set; }

    internal float Gain => _presetGain * Volume;

    internal SoundClip? Pick(string? variation) => variation is null ? PickRandom() : Find(variation);

    SoundClip? Find(string variation) => _clips.Find(clip => clip.Name == variation);

    SoundClip? PickRandom()
    {
        if (_clips.Count == 0)
            return null;

        // Never pick the same clip twice in a row: repeats are easy to hear.
        var isFirst = _lastIndex < 0;
        var pick = RandomSource.Cosmetic.Range(0, isFirst ? _clips.Count : Math.Max(1, _clips.Count - 1));
        _lastIndex = isFirst || _clips.Count == 1 || pick < _lastIndex ? pick : pick + 1;
        return _clips[_lastIndex];
    }
}
