/*
 * Stores stereo float samples as a WAV file and hands back stretches of it as clips, even while
 * more is appended. Append and Read share one stream, so each sets the position first, counted in
 * frames of left and right. The header is written at once with a data size of zero, and Dispose
 * writes it again when Length is final.
 */
using System.Runtime.InteropServices;
using System.Text;
using Clip = SoundKit.Clip;

/// <summary>A WAV file of stereo floats that can be read while it grows.</summary>
internal sealed class WaveFile : IDisposable
{
    public const int RATE = SoundKit.Signal.RATE;

    const int HEADER_SIZE = 44,
        CHANNELS = 2,
        FRAME_SIZE = CHANNELS * sizeof(float);

    readonly FileStream _stream;

    public WaveFile(string path)
    {
        _stream = File.Create(path);
        WriteHeader();
    }

    /// <summary>In samples per channel, as are all places in the file.</summary>
    public long Length { get; private set; }

    public void Dispose()
    {
        _stream.Position = 0;
        WriteHeader();
        _stream.Dispose();
    }

    /// <param name="samples">Left and right in turn.</param>
    public void Append(ReadOnlySpan<float> samples)
    {
        // Read may have left the stream elsewhere, so the end is worked out from Length: after 10
        // frames it is byte 44 + 10 * 8 = 124.
        _stream.Position = HEADER_SIZE + Length * FRAME_SIZE;
        _stream.Write(MemoryMarshal.AsBytes(samples));
        Length += samples.Length / CHANNELS;
    }

    /// <summary>Reads as much from each of these places, and joins it.</summary>
    public Clip Read(int length, params ReadOnlySpan<long> starts)
    {
        var samples = new float[starts.Length * length * CHANNELS];
        for (var i = 0; i < starts.Length; i++)
        {
            _stream.Position = HEADER_SIZE + starts[i] * FRAME_SIZE;
            // Place i fills its own stretch of the array. A stretch that runs past the end of the
            // file throws.
            _stream.ReadExactly(MemoryMarshal.AsBytes(samples.AsSpan(i * length * CHANNELS, length * CHANNELS)));
        }

        return ToClip(samples);
    }

    /// <inheritdoc cref="Append"/>
    public static Clip ToClip(ReadOnlySpan<float> samples)
    {
        var (left, right) = (new double[samples.Length / CHANNELS], new double[samples.Length / CHANNELS]);
        for (var i = 0; i < left.Length; i++)
            (left[i], right[i]) = (samples[i * CHANNELS], samples[i * CHANNELS + 1]);

        return new Clip(left, right);
    }

    void WriteHeader()
    {
        const short FLOATS = 3;
        var size = (uint)(Length * FRAME_SIZE);
        using var writer = new BinaryWriter(_stream, Encoding.ASCII, leaveOpen: true);
        writer.Write("RIFF"u8);
        // The RIFF size leaves out its own tag and size field, 8 bytes: 10 frames give 36 + 80 =
        // 116.
        writer.Write(HEADER_SIZE - 8 + size);
        writer.Write("WAVEfmt "u8);
        writer.Write(16);
        writer.Write(FLOATS);
        writer.Write((short)CHANNELS);
        writer.Write(RATE);
        writer.Write(RATE * FRAME_SIZE);
        writer.Write((short)FRAME_SIZE);
        writer.Write((short)(8 * sizeof(float)));
        writer.Write("data"u8);
        writer.Write(size);
    }
}
