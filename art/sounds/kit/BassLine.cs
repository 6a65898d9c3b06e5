namespace SoundKit;

/// <summary>
/// Finds the notes of an upright bass: the root on each first beat, then chord notes, and a step from which the next root is near.
/// </summary>
public sealed class BassLine(Chart chart, Random random)
{
    const int LOWEST = 31, // G1, since small speakers have nothing below
        HIGHEST = 47;

    int _last = 38;

    /// <summary>A note on every beat.</summary>
    public IEnumerable<Note> Walk(int bar)
    {
        var start = bar * chart.BeatsPerBar;
        for (var beat = start; beat < start + chart.BeatsPerBar; beat++)
        {
            var chord = chart.ChordAt(beat);
            var isNew = beat == start || chord[0] != chart.ChordAt(beat - 1)[0];
            var isLeaving = beat == start + chart.BeatsPerBar - 1 || chart.ChordAt(beat + 1)[0] != chord[0];
            yield return new Note(
                Part.Bass,
                isNew ? Near(chord[0])
                    : isLeaving ? Approach(beat + 1)
                    : Step(chord, beat - start),
                beat,
                0.94
            );
        }
    }

    /// <summary>Two notes to a bar, or one in a waltz. Each fourth bar has a step to the next root, and some have a short one.</summary>
    public IEnumerable<Note> Stroll(int bar)
    {
        var start = bar * chart.BeatsPerBar;
        var (chord, isWaltz) = (chart.ChordAt(start), chart.BeatsPerBar == 3);
        // In a waltz the fifth may have a bar of its own.
        var isSame = isWaltz && bar % 2 == 1 && chart.ChordAt(start - 1)[0] == chord[0];
        yield return new Note(Part.Bass, Near(isSame ? chord[2] : chord[0]), start, isWaltz ? 2 : 1.85);

        if (!isWaltz)
        {
            var second = chart.ChordAt(start + 2);
            yield return new Note(Part.Bass, Near(second[0] == chord[0] ? chord[2] : second[0]), start + 2, bar % 4 == 3 ? 0.92 : 1.4);
        }

        var end = start + chart.BeatsPerBar;
        if (bar % 4 == 3)
            yield return new Note(Part.Bass, Approach(end), end - 1, 0.9);
        else if (bar % 4 == 1 || random.Next(4) == 0)
            yield return new Note(Part.Bass, Approach(end), end - 0.5, 0.4);
    }

    /// <summary>The root with its fifth, each with a short note before it: long, short, long, short.</summary>
    public IEnumerable<Note> Sway(int bar)
    {
        var start = bar * chart.BeatsPerBar;
        var (first, second) = (chart.ChordAt(start), chart.ChordAt(start + 2));
        var coming = chart.ChordAt(start + 4);
        var fifth = second[0] == first[0] ? first[2] : second[0];
        yield return new Note(Part.Bass, Near(first[0]), start, 1.4);
        yield return new Note(Part.Bass, Near(fifth), start + 1.5, 0.4);
        yield return new Note(Part.Bass, Near(fifth), start + 2, 1.4);
        yield return new Note(Part.Bass, bar % 2 == 0 ? Near(coming[0]) : Approach(start + 4), start + 3.5, 0.4);
    }

    /// <summary>The nearest octave of a pitch class, seen from the last note.</summary>
    int Near(int pitchClass) => _last = Nearest(pitchClass);

    int Nearest(int pitchClass) =>
        Enumerable.Range(LOWEST, HIGHEST - LOWEST + 1).Where(pitch => pitch % 12 == pitchClass).MinBy(pitch => Math.Abs(pitch - _last));

    /// <summary>Up through the chord from a low root, and down from a high one.</summary>
    int Step(int[] chord, int beat)
    {
        var isUp = _last < 38;
        var tone = chord[
            isUp ? Math.Min(beat, 2)
            : beat == 1 ? 3
            : 2
        ];
        return Near(tone);
    }

    /// <summary>A semitone from the root of the coming beat, on the side where the line is.</summary>
    int Approach(int beat)
    {
        var root = Nearest(chart.ChordAt(beat)[0]);
        return _last = root > LOWEST && (_last < root || _last == root && random.Next(2) == 0) ? root - 1 : root + 1;
    }
}
