using System.Collections.Concurrent;
using NVorbis;

namespace Engine;

/// <summary>
/// One recording. How long it is stands at the end of its file, so that is known at once; the samples come from another thread,
/// and a long piece of music keeps nobody waiting.
/// </summary>
public sealed class SoundClip
{
    [ProcessWide("recordings never change: all runs share them")]
    static readonly ConcurrentDictionary<string, SoundClip> _known = new();

    readonly short[] _samples;
    readonly Task _decoding;
    long _decoded;

    SoundClip(string name, string path)
    {
        Name = name;
        var file = File.ReadAllBytes(path);
        (Channels, Rate, Length) = OggFile.Examine(file);
        _samples = new short[Length * Channels];
        _decoding = Task.Run(() => Decode(file));
    }

    public string Name { get; }

    /// <summary>Samples a second.</summary>
    public int Rate { get; }

    /// <summary>1 for what has a place in the room, 2 for music and ambience.</summary>
    public int Channels { get; }

    /// <summary>In samples of each channel.</summary>
    public long Length { get; }

    public float Seconds => Length / (float)Rate;

    /// <summary>How many samples of each channel are there by now. A damaged file never gets to its end.</summary>
    internal long Decoded => Interlocked.Read(ref _decoded);

    /// <summary>What was wrong with the samples, once that has shown.</summary>
    internal string? Fault => _decoding.Exception?.InnerException?.Message;

    /// <summary>All channels in turn; silence beyond <see cref="Decoded"/>.</summary>
    internal ReadOnlySpan<short> Samples => _samples;

    internal void WaitUntilDecoded() => _decoding.ConfigureAwait(ConfigureAwaitOptions.SuppressThrowing).GetAwaiter().GetResult();

    /// <exception cref="InvalidDataException">The file holds no sound that we can read.</exception>
    internal static SoundClip Load(string asset) =>
        _known.GetOrAdd(AssetFiles.PathOf(asset), static (path, name) => new SoundClip(name, path), Path.GetFileNameWithoutExtension(asset));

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
            Interlocked.Exchange(ref _decoded, filled / Channels);
        }

        // A last page may promise more than comes: the rest is silence.
        Interlocked.Exchange(ref _decoded, Length);
    }
}
