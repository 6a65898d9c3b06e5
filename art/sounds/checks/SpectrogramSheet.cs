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

    /// <returns>The paths of the pages.</returns>
    public static List<string> Write(IEnumerable<Recording> recordings, string pathPrefix)
    {
        var paths = new List<string>();
        foreach (var page in recordings.DistinctBy(recording => (recording.Sound.Name, recording.Recipe)).Chunk(COLUMNS * ROWS))
        {
            var pixels = new byte[(page.Length + COLUMNS - 1) / COLUMNS * CELL_HEIGHT, COLUMNS * CELL_WIDTH];
            Parallel.For(0, page.Length, i => DrawCell(pixels, i % COLUMNS * CELL_WIDTH, i / COLUMNS * CELL_HEIGHT, page[i]));
            paths.Add($"{pathPrefix}-{paths.Count + 1}.png");
            GreyPicture.Write(paths[^1], pixels);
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

        GreyPicture.DrawText(pixels, left + 2, top + 5, CELL_WIDTH, $"{recording.Name} {(double)once.Length / Signal.RATE:0.00}S");
        for (var y = 1; isLoop && y <= 4; y++)
            pixels[top + LABEL_HEIGHT - y, left + WIDTH / 2] = byte.MaxValue;
    }
}
