namespace SoundKit;

public enum Part
{
    Tune,
    Bass,
    Chords,
    Drums,
}

/// <param name="Pitch">A MIDI note, or 0 for a drum.</param>
/// <param name="Length">In beats.</param>
public readonly record struct Note(Part Part, int Pitch, double Beat, double Length)
{
    public double End => Beat + Length;
}

/// <summary>The chords of a piece: "F6 | Gm7 C7" is a bar of one chord, and a bar of two.</summary>
public sealed class Chart(string chords, int beatsPerBar)
{
    readonly int[][][] _bars =
    [
        .. chords.Split('|').Select(bar => bar.Split(' ', StringSplitOptions.RemoveEmptyEntries).Select(Chord).ToArray()),
    ];

    public int BeatsPerBar => beatsPerBar;
    public int Bars => _bars.Length;
    public int Beats => _bars.Length * beatsPerBar;

    /// <summary>The pitch classes of the chord, its root first. The piece goes round.</summary>
    public int[] ChordAt(double beat)
    {
        beat = (beat % Beats + Beats) % Beats;
        var chords = _bars[(int)(beat / beatsPerBar)];
        return chords[(int)(beat % beatsPerBar / beatsPerBar * chords.Length)];
    }

    static int[] Chord(string name)
    {
        var root = name.Length > 1 && name[1] is '#' or 'b' ? 2 : 1;
        int[] steps = name[root..] switch
        {
            "6" => [0, 4, 7, 9],
            "7" => [0, 4, 7, 10],
            "maj7" => [0, 4, 7, 11],
            "m7" => [0, 3, 7, 10],
            "m6" => [0, 3, 7, 9],
            "dim" => [0, 3, 6, 9],
            _ => throw new FormatException($"chord {name}: expected a root and 6, 7, maj7, m7, m6 or dim"),
        };
        return [.. steps.Select(step => (Semitone(name[..root]) + step) % 12)];
    }

    /// <summary>The pitch class of a note's name, such as "C#" or "Bb".</summary>
    public static int Semitone(string name) =>
        (
            "C D EF G A B".IndexOf(name[0])
            + (
                name.EndsWith('#') ? 1
                : name.Length > 1 && name[1] == 'b' ? 11
                : 0
            )
        ) % 12;
}

/// <summary>What the band has played, for the checks.</summary>
public sealed record Score(Chart Chart, IReadOnlyList<Note> Notes);
