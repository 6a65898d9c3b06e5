using System.Collections.Concurrent;
using NVorbis;

namespace Engine;

/// <summary>
/// One audio file. Its format and length are known as soon as it loads; the samples are decoded on a worker thread, so a long song
/// doesn't block the game.
/// </summary>
public sealed class SoundClip
{
    [ProcessWide("read files never change")]
    static readonly ConcurrentDictionary<string, (int Channels, int Rate, long Length)> _formats = new();

    readonly string _path;
    byte[]? _file;
    short[] _samples = [];
    Task? _decoding;
    long _decodedLength;

    /// <exception cref="InvalidDataException">The file is corrupt or not mono or stereo Ogg Vorbis.</exception>
    internal SoundClip(string asset)
    {
        Name = Path.GetFileNameWithoutExtension(asset);
        _path = AssetFiles.PathOf(asset);
        if (!_formats.TryGetValue(_path, out var format))
        {
            _file = File.ReadAllBytes(_path);
            _formats[_path] = format = OggFile.ReadInfo(_file);
        }

        (Channels, SampleRate, Length) = format;
    }

    public string Name { get; }

    /// <summary>In hertz.</summary>
    public int SampleRate { get; }

    /// <summary>1 for spatial sounds, 2 for music and ambience.</summary>
    public int Channels { get; }

    /// <summary>The length in samples per channel.</summary>
    public long Length { get; }

    public float Seconds => Length / (float)SampleRate;

    /// <summary>The memory that the file or its decoded samples take.</summary>
    public long Bytes => (_file?.Length ?? 0) + _samples.Length * (long)sizeof(short);

    /// <summary>Samples per channel decoded so far. Never reaches <see cref="Length"/> if decoding fails.</summary>
    internal long DecodedLength => Interlocked.Read(ref _decodedLength);

    /// <summary>The decoder's error message, or null if it hasn't failed.</summary>
    internal string? DecodeError => _decoding?.Exception?.InnerException?.Message;

    /// <summary>Interleaved samples. Those that aren't decoded yet are zero.</summary>
    internal ReadOnlySpan<short> Samples => _samples;

    /// <summary>
    /// The seconds at which the clip is quietest between louder stretches, such as syllables. The first call waits for the decoder.
    /// </summary>
    public IReadOnlyList<float> Pauses => field ??= FindPauses();

    internal void StartDecoding() => _decoding ??= Decode();

    internal void WaitUntilDecoded()
    {
        StartDecoding();
        _decoding!.ConfigureAwait(ConfigureAwaitOptions.SuppressThrowing).GetAwaiter().GetResult();
    }

    /// <summary>Drops the samples, because finished voices may keep the clip itself alive for long.</summary>
    internal void Unload() => (_file, _samples) = (null, []);

    Task Decode()
    {
        var (file, samples) = (_file, _samples = new short[Length * Channels]);
        _file = null;
        return Task.Run(() => Decode(file ?? File.ReadAllBytes(_path), samples));
    }

    void Decode(byte[] file, short[] samples)
    {
        OggFile.RemoveEnd(file);
        using var reader = new VorbisReader(new MemoryStream(file));
        var chunk = new float[16384];
        var filled = 0;
        while (filled < samples.Length && reader.ReadSamples(chunk, 0, chunk.Length) is > 0 and var count)
        {
            count = Math.Min(count, samples.Length - filled);
            for (var i = 0; i < count; i++)
                samples[filled + i] = (short)(Math.Clamp(chunk[i], -1, 1) * short.MaxValue);

            filled += count;
            Interlocked.Exchange(ref _decodedLength, filled / Channels);
        }

        // The last page may declare more samples than the file holds: the rest stays silent.
        Interlocked.Exchange(ref _decodedLength, Length);
    }

    List<float> FindPauses()
    {
        const float WINDOW = 0.02f; // seconds
        const int NEIGHBOURS = 5; // windows on either side
        const int MAX_STRETCH = 13; // windows: a voice that is to stop has fallen silent a quarter of a second later
        WaitUntilDecoded();
        var size = (int)(WINDOW * SampleRate) * Channels;
        var levels = new long[_samples.Length / size];
        for (var i = 0; i < levels.Length * size; i++)
            levels[i / size] += Math.Abs((int)_samples[i]);

        var quiet = levels.Sum() / Math.Max(1, levels.Length) / 2;
        var pauses = new List<int>();
        for (var i = NEIGHBOURS; i < levels.Length - NEIGHBOURS; i++)
        {
            if (
                levels[i] < quiet
                && levels[(i - NEIGHBOURS)..i].Min() >= levels[i]
                && levels[(i + 1)..(i + 1 + NEIGHBOURS)].Min() > levels[i]
            )
                pauses.Add(i);
        }

        // Who speaks fast leaves no pauses between syllables, but each has an end.
        for (var i = 0; i <= pauses.Count; i++)
        {
            var (start, end) = (i == 0 ? 0 : pauses[i - 1], i == pauses.Count ? levels.Length : pauses[i]);
            if (end - start <= MAX_STRETCH)
                continue;

            var first = start + NEIGHBOURS;
            var last = Math.Min(start + MAX_STRETCH, end - 2);
            pauses.Insert(i, Enumerable.Range(first, last - first + 1).MinBy(window => levels[window]));
        }

        return pauses.ConvertAll(static window => (window + 0.5f) * WINDOW);
    }
}
