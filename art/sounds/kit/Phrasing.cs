namespace SoundKit;

/// <summary>What a band agrees on by ear: where all come in early, and when the tune leaves room for somebody else.</summary>
public static class Phrasing
{
    const double EARLY = 0.5; // beats
    const double LONG = 1.5; // beats: what may come early, and a rest that asks for an answer

    /// <summary>
    /// Beats whose long notes are played half a beat early. Each new note fits the chord that it comes into, and the one before is
    /// long enough to give way.
    /// </summary>
    public static List<double> FindPushes(Chart chart, IReadOnlyCollection<Note[]> lines)
    {
        var pushes = new List<double>();
        for (var beat = chart.BeatsPerBar; beat < chart.Beats; beat += chart.BeatsPerBar == 4 ? 2 : chart.BeatsPerBar)
        {
            var coming = lines.SelectMany(static line => line).Where(note => note.Beat == beat).ToList();
            if (
                coming.Exists(static note => note.Length >= LONG)
                && coming.TrueForAll(note => note.Length >= 1 && !Rubs(note.Pitch, chart.ChordAt(beat - EARLY)))
                && lines.All(line => !Array.Exists(line, note => note.Beat > beat - 2 * EARLY && note.Beat < beat))
                && (pushes is [] || beat - pushes[^1] > chart.BeatsPerBar)
            )
                pushes.Add(beat);
        }

        return pushes;
    }

    public static Note[] Push(this Note[] line, ICollection<double> pushes) =>
        [
            .. line.Select(note =>
            {
                var (start, end) = (note.Beat, note.End);
                if (pushes.Contains(start))
                    start -= EARLY;
                if (pushes.Contains(end) && Array.Exists(line, next => next.Beat == end))
                    end -= EARLY;

                return note with
                {
                    Beat = start,
                    Length = end - start,
                };
            }),
        ];

    /// <summary>Stretches in which nobody plays the tune, from its last note's end to its next one.</summary>
    public static IEnumerable<(Note Last, double Until)> FindRests(IEnumerable<Note> tune, double end)
    {
        Note? last = null;
        foreach (var note in tune.OrderBy(static note => note.Beat).Append(new Note(Part.Tune, 0, end, 0)))
        {
            if (last is { } heard && note.Beat - heard.End >= LONG)
                yield return (heard, note.Beat);
            if (last is null || note.End > last.Value.End)
                last = note;
        }
    }

    /// <summary>A semitone from one of the chord's notes.</summary>
    static bool Rubs(int pitch, int[] chord) => Array.Exists(chord, tone => (pitch - tone + 120) % 12 is 1 or 11);
}
