using System.Buffers.Binary;
using System.Collections.Immutable;

namespace Engine;

/// <summary>
/// Looks an Ogg Vorbis file over without decoding it. The decoder passes over damaged pages without a word, and does its work
/// when nobody is waiting for the answer: so damage has to show here.
/// </summary>
internal static class OggFile
{
    // Places in the header of a page.
    const int FLAGS = 5, SAMPLES = 6, SUM = 22, SEGMENTS = 26, HEADER = 27;
    const int LAST_PAGE = 4;

    static readonly ImmutableArray<uint> _sums = [.. Enumerable.Range(0, 256).Select(SumOf)];

    /// <exception cref="InvalidDataException">The file holds no sound that we can read.</exception>
    public static (int Channels, int Rate, long Length) Examine(ReadOnlySpan<byte> file)
    {
        // The first page names the format, the last one counts the samples up to its end.
        var format = file.IndexOf("\x01vorbis"u8) + 7;
        if (!file.StartsWith("OggS"u8) || format < 7 || file.Length < format + 9)
            throw new InvalidDataException("expected Ogg Vorbis");

        var channels = file[format + 4];
        var rate = BinaryPrimitives.ReadInt32LittleEndian(file[(format + 5)..]);
        var page = FirstPage(file);
        while ((page[FLAGS] & LAST_PAGE) == 0)
        {
            file = file[page.Length..];
            page = FirstPage(file);
        }

        var length = BinaryPrimitives.ReadInt64LittleEndian(page[SAMPLES..]);
        if (channels is not (1 or 2) || rate <= 0 || length <= 0 || length > Array.MaxLength / channels)
            throw new InvalidDataException($"expected one or two channels and some samples, found {channels} and {length}");

        return (channels, rate, length);
    }

    static ReadOnlySpan<byte> FirstPage(ReadOnlySpan<byte> rest)
    {
        var size = HEADER + Begin(rest, HEADER)[SEGMENTS];
        foreach (var segment in Begin(rest, size)[HEADER..])
            size += segment;

        // The check sum is taken with its own place empty.
        var page = Begin(rest, size);
        var sum = Add(Add(Add(0, page[..SUM]), [0, 0, 0, 0]), page[(SUM + 4)..]);
        return sum == BinaryPrimitives.ReadUInt32LittleEndian(page[SUM..]) ? page : throw new InvalidDataException("it is damaged");
    }

    static ReadOnlySpan<byte> Begin(ReadOnlySpan<byte> rest, int size) =>
        size <= rest.Length ? rest[..size] : throw new InvalidDataException("it ends too early");

    static uint Add(uint sum, ReadOnlySpan<byte> bytes)
    {
        var sums = _sums.AsSpan();
        foreach (var value in bytes)
            sum = (sum << 8) ^ sums[(int)(sum >> 24) ^ value];

        return sum;
    }

    static uint SumOf(int value)
    {
        const uint POLYNOMIAL = 0x04C11DB7;
        var sum = (uint)value << 24;
        for (var bit = 0; bit < 8; bit++)
            sum = (sum << 1) ^ (sum >> 31 == 1 ? POLYNOMIAL : 0);

        return sum;
    }
}
