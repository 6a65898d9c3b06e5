using System.Buffers.Binary;
using System.Collections.Immutable;

namespace Engine;

/// <summary>
/// Validates an Ogg Vorbis file and reads its format without decoding it. The decoder runs in the background and silently skips
/// corrupt pages, so corruption must be detected here.
/// </summary>
internal static class OggFile
{
    // Byte offsets in a page header.
    const int FLAGS_OFFSET = 5,
        GRANULE_OFFSET = 6,
        CRC_OFFSET = 22,
        SEGMENT_COUNT_OFFSET = 26,
        HEADER_SIZE = 27;
    const int LAST_PAGE_FLAG = 4;

    // Samples: six hours, and no more than the decoder can count.
    const long FAR_AWAY = 1 << 30;

    static readonly ImmutableArray<uint> _crcTable = [.. Enumerable.Range(0, 256).Select(CrcTableEntry)];

    /// <exception cref="InvalidDataException">The file is corrupt or not mono or stereo Ogg Vorbis.</exception>
    public static (int Channels, int Rate, long Length) ReadInfo(ReadOnlySpan<byte> file)
    {
        // The first page holds the format; the last page's granule position is the total sample count.
        var format = file.IndexOf("\x01vorbis"u8) + 7;
        if (!file.StartsWith("OggS"u8) || format < 7 || file.Length < format + 9)
            throw new InvalidDataException("expected Ogg Vorbis");

        var channels = file[format + 4];
        var rate = BinaryPrimitives.ReadInt32LittleEndian(file[(format + 5)..]);
        var page = file[FindLastPage(file)..];
        var length = BinaryPrimitives.ReadInt64LittleEndian(page[GRANULE_OFFSET..]);
        if (channels is not (1 or 2) || rate <= 0 || length <= 0 || length > Array.MaxLength / channels)
            throw new InvalidDataException($"expected one or two channels and some samples, found {channels} and {length}");

        return (channels, rate, length);
    }

    /// <summary>
    /// Moves the sample count that the file declares far beyond its last sample. If it were too low, the decoder would never return
    /// from reading the end.
    /// </summary>
    public static void RemoveEnd(Span<byte> file)
    {
        var start = FindLastPage(file);
        var page = file.Slice(start, ReadPage(file[start..]).Length);
        BinaryPrimitives.WriteInt64LittleEndian(page[GRANULE_OFFSET..], FAR_AWAY);
        BinaryPrimitives.WriteUInt32LittleEndian(page[CRC_OFFSET..], CrcOf(page));
    }

    static int FindLastPage(ReadOnlySpan<byte> file)
    {
        var start = 0;
        for (var page = ReadPage(file); (page[FLAGS_OFFSET] & LAST_PAGE_FLAG) == 0; page = ReadPage(file[start..]))
            start += page.Length;

        return start;
    }

    static ReadOnlySpan<byte> ReadPage(ReadOnlySpan<byte> rest)
    {
        var size = HEADER_SIZE + Take(rest, HEADER_SIZE)[SEGMENT_COUNT_OFFSET];
        foreach (var segment in Take(rest, size)[HEADER_SIZE..])
            size += segment;

        var page = Take(rest, size);
        return CrcOf(page) == BinaryPrimitives.ReadUInt32LittleEndian(page[CRC_OFFSET..])
            ? page
            : throw new InvalidDataException("it is damaged");
    }

    /// <summary>The page's checksum, which counts its own field as zero.</summary>
    static uint CrcOf(ReadOnlySpan<byte> page) =>
        UpdateCrc(UpdateCrc(UpdateCrc(0, page[..CRC_OFFSET]), [0, 0, 0, 0]), page[(CRC_OFFSET + 4)..]);

    static ReadOnlySpan<byte> Take(ReadOnlySpan<byte> rest, int size) =>
        size <= rest.Length ? rest[..size] : throw new InvalidDataException("it ends too early");

    static uint UpdateCrc(uint crc, ReadOnlySpan<byte> bytes)
    {
        var table = _crcTable.AsSpan();
        foreach (var value in bytes)
            crc = (crc << 8) ^ table[(int)(crc >> 24) ^ value];

        return crc;
    }

    static uint CrcTableEntry(int value)
    {
        const uint POLYNOMIAL = 0x04C11DB7;
        var crc = (uint)value << 24;
        for (var bit = 0; bit < 8; bit++)
            crc = (crc << 1) ^ (crc >> 31 == 1 ? POLYNOMIAL : 0);

        return crc;
    }
}
