namespace Engine;

/// <summary>A shared volume control for a set of sounds, such as those of one floor.</summary>
public sealed class SoundBus
{
    readonly List<Voice> _voices = [];
    Fader _volume = new(1);

    internal SoundBus(string name) => Name = name;

    public string Name { get; }

    /// <summary>The active voices on this bus, including paused ones.</summary>
    public IReadOnlyList<Voice> Voices => _voices;

    public float Volume
    {
        get => _volume.Value;
        set => _volume.Set(value);
    }

    public void FadeTo(float volume, float seconds) => _volume.Start(volume, seconds);

    internal void Add(Voice voice) => _voices.Add(voice);

    internal void Remove(Voice voice) => _voices.Remove(voice);

    internal void Advance() => _volume.Advance();
}
