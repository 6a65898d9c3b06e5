using System.Collections.Concurrent;
using NVorbis;

namespace Engine;

/// <summary>
/// One recording. How long it is stands at the end of its file, so that is known at once; the samples come from another thread,
/// and a long piece of music keeps nobody waiting.
/// </summary>
public sealed class SoundClip
{
    [ProcessWide("clips are immutable, so all runs share them")]
    static readonly ConcurrentDictionary<string, SoundClip> _cache = new();

    readonly short[] _samples;
    readonly Task _decoding;
    long _decodedLength;

    SoundClip(string name, string path)
    {
        Name = name;
        var file = File.ReadAllBytes(path);
        (Channels, SampleRate, Length) = OggFile.ReadInfo(file);
        _samples = new short[Length * Channels];
        _decoding = Task.Run(() => Decode(file));
    }

    public string Name { get; }

    /// <summary>Samples a second.</summary>
    public int SampleRate { get; }

    /// <summary>1 for what has a place in the room, 2 for music and ambience.</summary>
    public int Channels { get; }

    /// <summary>In samples of each channel.</summary>
    public long Length { get; }

    public float Seconds => Length / (float)SampleRate;

    /// <summary>How many samples of each channel are there by now. A damaged file never gets to its end.</summary>
    internal long DecodedLength => Interlocked.Read(ref _decodedLength);

    /// <summary>What was wrong with the samples, once that has shown.</summary>
    internal string? DecodeError => _decoding.Exception?.InnerException?.Message;

    /// <summary>All channels in turn; silence beyond <see cref="DecodedLength"/>.</summary>
    internal ReadOnlySpan<short> Samples => _samples;

    internal void WaitUntilDecoded() => _decoding.ConfigureAwait(ConfigureAwaitOptions.SuppressThrowing).GetAwaiter().GetResult();

    /// <exception cref="InvalidDataException">The file holds no sound that we can read.</exception>
    internal static SoundClip Load(string asset) =>
        _cache.GetOrAdd(AssetFiles.PathOf(asset), static (path, name) => new SoundClip(name, path), Path.GetFileNameWithoutExtension(asset));

    void Decode(byte[] file)
    {
        using var reader = new VorbisReader(new MemoryStream(file));
        var chunk = new float[16384];
        var filled = 0;
        while (filled < _samples.Length && reader.ReadSamples(chunk, 0, chunk.Length) is > 0 and var count)
        {
            count = Math.Min(count, _samples.Length - filled);
            for (var i = 0; i < count; i++)
                _samples[filled + i] = (short)(Math.Clamp(chunk[i], -1, 1) * short.MaxValue);

            filled += count;
            Interlocked.Exchange(ref _decodedLength, filled / Channels);
        }

        // A last page may promise more than comes: the rest is silence.
        Interlocked.Exchange(ref _decodedLength, Length);
    }
}
