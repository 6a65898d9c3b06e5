using System.Buffers.Binary;
using System.IO.Compression;

namespace SoundKit;

/// <summary>
/// Draws labelled spectrograms, 24 to a page, as greyscale PNG files. Of variations that share a recipe only the first is drawn.
/// </summary>
public static class SpectrogramSheet
{
    const int COLUMNS = 4,
        ROWS = 6;
    const int CELL_WIDTH = 400; // pixels
    const int CELL_HEIGHT = 170; // pixels
    const int LABEL_HEIGHT = 20; // pixels
    const int GAP = 8; // pixels
    const double RANGE = 60; // decibels from black to white

    // A font of 3 by 5 pixels: each glyph is five octal digits, a row each.
    const string LETTERS = "ABCDEFGHIJKLMNOPQRSTUVWXYZ0123456789_.";
    const string GLYPHS =
        "25755 65656 34443 65556 74647 74644 34553 55755 72227 11152 55655 44447 57755 65555 25552 65644 25563 65655 34216 "
        + "72222 55557 55552 55775 55255 55222 71247 75557 26227 61247 61216 55711 74616 34757 71222 75757 75716 00007 00002";

    /// <returns>The paths of the pages.</returns>
    public static List<string> Write(IEnumerable<Recording> recordings, string pathPrefix)
    {
        var paths = new List<string>();
        foreach (var page in recordings.DistinctBy(recording => (recording.Sound.Name, recording.Recipe)).Chunk(COLUMNS * ROWS))
        {
            var pixels = new byte[(page.Length + COLUMNS - 1) / COLUMNS * CELL_HEIGHT, COLUMNS * CELL_WIDTH];
            Parallel.For(0, page.Length, i => DrawCell(pixels, i % COLUMNS * CELL_WIDTH, i / COLUMNS * CELL_HEIGHT, page[i]));
            paths.Add($"{pathPrefix}-{paths.Count + 1}.png");
            WritePng(paths[^1], pixels);
        }

        return paths;
    }

    static void DrawCell(byte[,] pixels, int left, int top, Recording recording)
    {
        const int WIDTH = CELL_WIDTH - GAP,
            HEIGHT = CELL_HEIGHT - LABEL_HEIGHT;
        var (once, isLoop) = (recording.Clip.Left, recording.Sound.Family.IsLoop);
        var sound = isLoop ? [.. once, .. once] : once;
        // A short window for a short sound, or its attack would smear over the whole picture.
        var window = Math.Clamp(sound.Length / 24, 512, Spectrogram.WINDOW);
        var frames = Enumerable
            .Range(0, WIDTH)
            .Select(x => Spectrogram.Frame(sound, (int)((long)x * sound.Length / WIDTH), window))
            .ToArray();
        var strongest = frames.Max(frame => frame.Max());
        for (var y = 0; y < HEIGHT; y++)
        {
            var (low, high) = (Spectrogram.BandEdge(y, HEIGHT), Spectrogram.BandEdge(y + 1, HEIGHT));
            for (var x = 0; x < WIDTH; x++)
            {
                var decibels = 10 * Math.Log10(Spectrogram.Band(frames[x], low, high) / strongest);
                pixels[top + CELL_HEIGHT - 1 - y, left + x] = (byte)(25 + 230 * Math.Clamp(1 + decibels / RANGE, 0, 1));
            }
        }

        DrawText(pixels, left + 2, top + 5, $"{recording.Name} {(double)once.Length / Signal.RATE:0.00}S");
        for (var y = 1; isLoop && y <= 4; y++)
            pixels[top + LABEL_HEIGHT - y, left + WIDTH / 2] = byte.MaxValue;
    }

    static void DrawText(byte[,] pixels, int left, int top, string text)
    {
        const int SCALE = 2,
            ADVANCE = 4 * SCALE;
        foreach (var (index, letter) in text.ToUpperInvariant().Take(CELL_WIDTH / ADVANCE - 1).Index())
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

    static void WritePng(string path, byte[,] pixels)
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
