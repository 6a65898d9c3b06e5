using System.Buffers.Binary;
using System.IO.Compression;

namespace SoundKit;

/// <summary>Pictures of rows and columns of grey pixels, with small capitals, as PNG files.</summary>
public static class GreyPicture
{
    // A font of 3 by 5 pixels: each glyph is five octal digits, a row each.
    const string LETTERS = "ABCDEFGHIJKLMNOPQRSTUVWXYZ0123456789_.";
    const string GLYPHS =
        "25755 65656 34443 65556 74647 74644 34553 55755 72227 11152 55655 44447 57755 65555 25552 65644 25563 65655 34216 "
        + "72222 55557 55552 55775 55255 55222 71247 75557 26227 61247 61216 55711 74616 34757 71222 75757 75716 00007 00002";

    /// <param name="width">Pixels that the text may take.</param>
    public static void DrawText(byte[,] pixels, int left, int top, int width, string text)
    {
        const int SCALE = 2,
            ADVANCE = 4 * SCALE;
        foreach (var (index, letter) in text.ToUpperInvariant().Take(width / ADVANCE - 1).Index())
        {
            var glyph = LETTERS.IndexOf(letter);
            for (var y = 0; glyph >= 0 && y < 5 * SCALE; y++)
            {
                for (var x = 0; x < 3 * SCALE; x++)
                    pixels[top + y, left + index * ADVANCE + x] = (byte)(
                        ((GLYPHS[glyph * 6 + y / SCALE] - '0') >> (2 - x / SCALE) & 1) * byte.MaxValue
                    );
            }
        }
    }

    public static void Write(string path, byte[,] pixels)
    {
        var (height, width) = (pixels.GetLength(0), pixels.GetLength(1));
        using var compressed = new MemoryStream();
        using (var stream = new ZLibStream(compressed, CompressionLevel.Fastest))
        {
            // Each row starts with its filter type, 0 for none.
            foreach (var row in pixels.Cast<byte>().Chunk(width))
                stream.Write([0, .. row]);
        }

        File.WriteAllBytes(
            path,
            [
                0x89,
                .. "PNG\r\n\x1a\n"u8,
                .. Chunk([.. "IHDR"u8, .. BigEndian((uint)width), .. BigEndian((uint)height), 8, 0, 0, 0, 0]),
                .. Chunk([.. "IDAT"u8, .. compressed.ToArray()]),
                .. Chunk([.. "IEND"u8]),
            ]
        );
    }

    static byte[] Chunk(byte[] typeAndData)
    {
        var crc = uint.MaxValue;
        foreach (var value in typeAndData)
        {
            crc ^= value;
            for (var bit = 0; bit < 8; bit++)
                crc = (crc >> 1) ^ ((crc & 1) * 0xEDB88320);
        }

        return [.. BigEndian((uint)typeAndData.Length - 4), .. typeAndData, .. BigEndian(~crc)];
    }

    static byte[] BigEndian(uint value)
    {
        var bytes = new byte[4];
        BinaryPrimitives.WriteUInt32BigEndian(bytes, value);
        return bytes;
    }
}
