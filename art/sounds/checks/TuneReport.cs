using static SoundKit.Signal;

namespace SoundKit;

/// <summary>Measures how a piece is played: whether the band is awake, and whether the tune comes home. Its notes tell most.</summary>
public sealed class TuneReport(string name, Score score, Clip clip)
{
    public const string HEADER =
        "                       seconds  wrong  pushed  repeated  fills  answers  home  clashes   treble  nearest\n"
        + "                                 bass   notes      bars                                      dB        dB";

    const double LONG = 1.5; // beats
    const int BANDS = 24;

    readonly int _bar = score.Chart.BeatsPerBar;
    readonly Note[] _tune = [.. score.Notes.Where(note => note.Part == Part.Tune).OrderBy(note => note.Beat)];

    // In decibels, around their mean.
    readonly double[] _colour = MeasureColour(clip);

    public static void Print(IEnumerable<SoundTable> tables, string filter)
    {
        var tunes = (
            from table in tables
            from sound in table.Sounds
            where sound.Family.Name == "Music" && sound.Name.Contains(filter, StringComparison.OrdinalIgnoreCase)
            from file in sound.Files
            select (file.Name, sound.Family, file.Recipe)
        )
            .AsParallel()
            .AsOrdered()
            .Select(file => (file.Name, Clip: Mastering.Finish(file.Recipe(Rendering.RandomFor(file.Name)), file.Family)))
            .Where(file => file.Clip.Score is not null)
            .Select(file => new TuneReport(file.Name, file.Clip.Score!, file.Clip))
            .ToList();
        Console.WriteLine(HEADER);
        foreach (var tune in tunes)
            Console.WriteLine(tune.Line(tunes));

        var folder = Directory.CreateDirectory(Path.Combine(Path.GetTempPath(), "tunes")).FullName;
        foreach (var tune in tunes)
            PianoRoll.Write(Path.Combine(folder, $"{tune.Name}.png"), tune.Name, tune.Score);

        Console.WriteLine($"Piano rolls: {folder}");
    }

    /// <summary>Bars that begin without their chord's root, although the bass plays. In a waltz it may alternate.</summary>
    int WrongBass =>
        _bar == 3
            ? 0
            : score.Notes.Count(note =>
                note.Part == Part.Bass && note.Beat % _bar == 0 && note.Pitch % 12 != score.Chart.ChordAt(note.Beat)[0]
            );

    /// <summary>The share of long notes that come off the beat.</summary>
    double Pushed => Share(_tune.Where(note => note.Length >= LONG), note => note.Beat % 1 > 0);

    /// <summary>The share of bars in which bass, chords and drums have the rhythm of the bar before.</summary>
    double Repeated => Share(Enumerable.Range(1, score.Chart.Bars - 1), bar => Rhythm(bar) == Rhythm(bar - 1));

    /// <summary>Of every eighth bar, those in which bass or drums do what they did in neither of the two bars before.</summary>
    double Fills =>
        Share(Enumerable.Range(1, score.Chart.Bars).Where(bar => bar % 8 == 0).Select(bar => bar - 1), bar =>
            Rhythm(bar, isFill: true) != Rhythm(bar - 1, isFill: true) && Rhythm(bar, isFill: true) != Rhythm(bar - 2, isFill: true)
        );

    /// <summary>The share of the tune's rests in which the chords' player has a line instead of chords.</summary>
    double Answers
    {
        get
        {
            var strokes = score.Notes.Where(note => note.Part == Part.Chords).ToLookup(note => note.Beat);
            return Share(Phrasing.FindRests(_tune, score.Chart.Beats), rest =>
                strokes.Any(stroke => stroke.Key >= rest.Last.End && stroke.Key < rest.Until && stroke.Count() == 1)
            );
        }
    }

    /// <summary>How often the tune rests on the note that the piece is built on.</summary>
    int Home =>
        _tune.Count(note =>
            note.Pitch % 12 == score.Chart.ChordAt(0)[0]
            && score.Chart.ChordAt(note.Beat + note.Length / 2).Contains(note.Pitch % 12)
            && (note.Length >= 2 || IsSilent(note.End) && IsSilent(note.End + 0.5))
        );

    /// <summary>Notes on a strong beat, or held into one, that lie a semitone above a note of its chord or below its root.</summary>
    IEnumerable<Note> Clashes =>
        _tune.Where(note =>
        {
            var strong = Math.Ceiling(note.Beat / 2) * 2;
            if (_bar == 3)
                strong = Math.Ceiling(note.Beat / 3) * 3;

            var chord = score.Chart.ChordAt(strong);
            return strong < note.End
                && !chord.Contains(note.Pitch % 12)
                && chord.Any(pitch => (note.Pitch - pitch + 120) % 12 == 1 || pitch == chord[0] && (note.Pitch - pitch + 120) % 12 == 11);
        });

    /// <summary>The level from 4 to 8 kHz below the whole.</summary>
    double Treble
    {
        get
        {
            var frames = Spectrogram.Frames(clip.Left);
            return 10 * Math.Log10(frames.Sum(frame => Spectrogram.Band(frame, 4000, 8000)) / frames.Sum(frame => frame.Sum()));
        }
    }

    string Line(IEnumerable<TuneReport> all)
    {
        var nearest = all.Where(other => other != this).OrderBy(DistanceTo).FirstOrDefault();
        return $"{name, -22}{(double)clip.Left.Length / RATE, 8:0}{WrongBass, 7}{Pushed, 8:P0}{Repeated, 10:P0}{Fills, 7:P0}{Answers, 9:P0}{Home, 6}{Clashes.Count(), 9}{Treble, 9:0.0}"
            + (nearest is null ? "" : $"  {DistanceTo(nearest):0.0} {nearest.Name}");
    }

    string Name => name;
    Score Score => score;

    double DistanceTo(TuneReport other) => Math.Sqrt(_colour.Zip(other._colour, (a, b) => (a - b) * (a - b)).Average());

    bool IsSilent(double beat)
    {
        beat %= score.Chart.Beats;
        return !Array.Exists(_tune, note => note.Beat < beat + 0.5 && note.End > beat + 0.01);
    }

    /// <summary>When each part plays in a bar.</summary>
    string Rhythm(int bar, bool isFill = false) =>
        string.Join(
            ' ',
            from note in score.Notes
            where note.Part != Part.Tune && !(isFill && note.Part == Part.Chords)
            where (int)(note.Beat / _bar) == bar
            let stroke = $"{note.Part}{note.Beat % _bar:0.##}"
            orderby stroke
            select stroke
        );

    static double Share<T>(IEnumerable<T> all, Func<T, bool> fits) => all.Select(item => fits(item) ? 1.0 : 0).DefaultIfEmpty().Average();

    /// <summary>The usual level of each band. Single strokes don't count for more than what is heard all the time.</summary>
    static double[] MeasureColour(Clip clip)
    {
        var frames = Spectrogram.Frames(clip.Left);
        var levels = Enumerable
            .Range(0, BANDS)
            .Select(band => frames.Average(frame => Level(frame, Spectrogram.BandEdge(band, BANDS), Spectrogram.BandEdge(band + 1, BANDS))))
            .ToArray();
        return Array.ConvertAll(levels, level => level - levels.Average());

        static double Level(double[] frame, double low, double high) =>
            10 * Math.Log10(Math.Max(Spectrogram.Band(frame, low, high) / frame.Sum(), 1e-6));
    }
}
