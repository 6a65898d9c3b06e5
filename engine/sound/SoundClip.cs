using System.Collections.Concurrent;
using NVorbis;

namespace Engine;

/// <summary>
/// One audio file. Its format and length are known as soon as it loads; the samples are decoded on a worker thread, so a long song
/// doesn't block the game.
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

    /// <summary>In hertz.</summary>
    public int SampleRate { get; }

    /// <summary>1 for spatial sounds, 2 for music and ambience.</summary>
    public int Channels { get; }

    /// <summary>The length in samples per channel.</summary>
    public long Length { get; }

    public float Seconds => Length / (float)SampleRate;

    /// <summary>Samples per channel decoded so far. Never reaches <see cref="Length"/> if decoding fails.</summary>
    internal long DecodedLength => Interlocked.Read(ref _decodedLength);

    /// <summary>The decoder's error message, or null if it hasn't failed.</summary>
    internal string? DecodeError => _decoding.Exception?.InnerException?.Message;

    /// <summary>Interleaved samples. Those that aren't decoded yet are zero.</summary>
    internal ReadOnlySpan<short> Samples => _samples;

    internal void WaitUntilDecoded() => _decoding.ConfigureAwait(ConfigureAwaitOptions.SuppressThrowing).GetAwaiter().GetResult();

    /// <exception cref="InvalidDataException">The file is corrupt or not mono or stereo Ogg Vorbis.</exception>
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

        // The last page may declare more samples than the file holds: the rest stays silent.
        Interlocked.Exchange(ref _decodedLength, Length);
    }
}
