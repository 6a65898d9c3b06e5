using static SoundKit.Signal;

namespace SoundKit;

/// <summary>One decoded file of a sound, and what the checks measure on it.</summary>
public sealed class Recording(string name, Sound sound, Func<Random, Clip> recipe, Clip clip)
{
    const int BANDS = 24,
        MOMENTS = 16;
    const double SHAPE_RANGE = 45; // decibels below the strongest cell
    const double LENGTH_WEIGHT = 4; // decibels of distance for twice the length

    readonly double[][] _frames = Spectrogram.Frames(clip.Left);

    public string Name => name;
    public Sound Sound => sound;
    public Func<Random, Clip> Recipe => recipe;
    public Clip Clip => clip;

    double[] Shape => field ??= MeasureShape();

    /// <summary>The share of the energy that lies between two frequencies.</summary>
    public double ShareOf(double low, double high) =>
        _frames.Sum(frame => Spectrogram.Band(frame, low, high)) / _frames.Sum(frame => frame.Sum());

    /// <summary>The share of the energy that lies in each moment's strongest partial.</summary>
    public double Tonality => _frames.Sum(StrongestPartial) / _frames.Sum(frame => frame.Sum());

    /// <summary>
    /// The change of level in decibels across a loop's seam, between quarter seconds. 0 if the loop has greater changes inside.
    /// </summary>
    public double SeamLevelStep
    {
        get
        {
            var count = Samples(0.25);
            double Level(double[] part) => 10 * Math.Log10(part.Sum(sample => sample * sample));

            var levels = clip.Left.Chunk(count).Where(part => part.Length == count).Select(Level).ToArray();
            var step = Math.Abs(Level(clip.Left[..count]) - Level(clip.Left[^count..]));
            return levels.Zip(levels.Skip(1)).Any(pair => Math.Abs(pair.First - pair.Second) >= step) ? 0 : step;
        }
    }

    /// <summary>The RMS difference in decibels between two sounds' shapes, with a penalty for differing lengths.</summary>
    public double DistanceTo(Recording other) =>
        Math.Sqrt(Shape.Zip(other.Shape, (a, b) => (a - b) * (a - b)).Average())
        + LENGTH_WEIGHT * Math.Abs(Math.Log2((double)clip.Left.Length / other.Clip.Left.Length));

    static double StrongestPartial(double[] frame)
    {
        var peak = Array.IndexOf(frame, frame.Max());
        return frame[Math.Max(0, peak - 2)..Math.Min(frame.Length, peak + 3)].Sum();
    }

    double[] MeasureShape()
    {
        var cells = new double[MOMENTS * BANDS];
        for (var moment = 0; moment < MOMENTS; moment++)
        {
            var first = moment * _frames.Length / MOMENTS;
            var frames = _frames[first..Math.Max(first + 1, (moment + 1) * _frames.Length / MOMENTS)];
            for (var band = 0; band < BANDS; band++)
                cells[moment * BANDS + band] = frames.Average(frame =>
                    Spectrogram.Band(frame, Spectrogram.BandEdge(band, BANDS), Spectrogram.BandEdge(band + 1, BANDS))
                );
        }

        var strongest = cells.Max();
        return Array.ConvertAll(cells, cell => Math.Max(-SHAPE_RANGE, 10 * Math.Log10(cell / strongest)));
    }
}
