namespace Engine;

/// <summary>Sounds that get louder and softer together: those of a floor, for one.</summary>
public sealed class SoundBus
{
    readonly List<Voice> _voices = [];
    Fader _volume = new(1);

    internal SoundBus(string name) => Name = name;

    public string Name { get; }

    /// <summary>What plays on the bus right now, paused voices included.</summary>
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
