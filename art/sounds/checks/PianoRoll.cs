namespace SoundKit;

/// <summary>Draws a piece, eight bars to a row: the tune white, chords grey, the bass below, and drums as ticks at the bottom.</summary>
public static class PianoRoll
{
    const int BARS = 8,
        BEAT_WIDTH = 44, // pixels
        NOTE_HEIGHT = 4, // pixels
        LOWEST = 28, // MIDI notes
        HIGHEST = 100,
        LABEL_HEIGHT = 16, // pixels
        ROW_HEIGHT = (HIGHEST - LOWEST) * NOTE_HEIGHT + LABEL_HEIGHT;

    public static void Write(string path, string name, Score score)
    {
        var row = BARS * score.Chart.BeatsPerBar;
        var pixels = new byte[(score.Chart.Beats + row - 1) / row * ROW_HEIGHT, row * BEAT_WIDTH];
        for (var beat = 0; beat < score.Chart.Beats; beat++)
        {
            var isBar = beat % score.Chart.BeatsPerBar == 0;
            Fill(beat, beat + 0.03, 0, ROW_HEIGHT - LABEL_HEIGHT, (byte)(isBar ? 80 : 40));
        }

        // The tune last, so that nothing covers it.
        foreach (var note in score.Notes.OrderByDescending(static note => note.Part))
        {
            var bottom = (note.Pitch - LOWEST) * NOTE_HEIGHT;
            if (note.Part == Part.Drums)
                Fill(note.Beat, note.Beat + 0.08, 0, 8, 200);
            else
                Fill(note.Beat, note.End - 0.05, bottom, bottom + NOTE_HEIGHT - 1, (byte)(note.Part == Part.Tune ? 255 : 130));
        }

        for (var line = 0; line * row < score.Chart.Beats; line++)
            GreyPicture.DrawText(pixels, 2, line * ROW_HEIGHT + 3, row * BEAT_WIDTH, $"{name} {line * BARS + 1}");

        GreyPicture.Write(path, pixels);

        void Fill(double from, double to, int low, int high, byte grey)
        {
            from = (from % score.Chart.Beats + score.Chart.Beats) % score.Chart.Beats;
            var line = (int)(from / row);
            var right = Math.Min(row, from % row + to - from + (from > to ? score.Chart.Beats : 0));
            for (var y = Math.Max(0, low); y < Math.Min(high, ROW_HEIGHT - LABEL_HEIGHT); y++)
            {
                for (var x = (int)(from % row * BEAT_WIDTH); x < (int)(right * BEAT_WIDTH); x++)
                    pixels[(line + 1) * ROW_HEIGHT - 1 - y, x] = grey;
            }
        }
    }
}
