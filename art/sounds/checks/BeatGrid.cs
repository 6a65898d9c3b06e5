using static SoundKit.Signal;

namespace SoundKit;

/// <summary>Whether a piece has a stroke on each of the beats that the game counts, beginning with the first sample.</summary>
public sealed class BeatGrid
{
    const int MAX_OFFSET = 15; // milliseconds
    const int STEP = RATE / 1000;

    readonly double _bars;
    readonly int[] _offsets; // of the beats that have a stroke
    readonly int _beats;

    public BeatGrid(Clip clip, double tempo)
    {
        var beat = 60000 / tempo;
        _bars = clip.Left.Length / (double)STEP / beat / 4;
        _beats = (int)Math.Round(_bars * 4);

        // Between its beats, too, a piece gets louder here and there: a stroke stands out from nineteen twentieths of that.
        var rises = FindRises(clip);
        var usual = rises.Order().ElementAt(rises.Length * 19 / 20);
        _offsets =
        [
            .. from i in Enumerable.Range(0, _beats)
            let offset = Enumerable.Range(-MAX_OFFSET, 2 * MAX_OFFSET + 1).MaxBy(offset => RiseAt(i, offset))
            where RiseAt(i, offset) > usual
            select offset,
        ];

        double RiseAt(int i, int offset) => rises[((int)Math.Round(i * beat) + offset + rises.Length) % rises.Length];
    }

    public bool IsInTime => _offsets.Length == _beats && Math.Abs(_bars - Math.Round(_bars)) < 1e-6;

    public override string ToString() =>
        $"{_bars:0.######} bars, a stroke within {MAX_OFFSET} ms on {_offsets.Length} of {_beats} beats, {_offsets.DefaultIfEmpty().Min()} to {_offsets.DefaultIfEmpty().Max()} ms late";

    /// <summary>
    /// For each millisecond, how much louder the next five are than the last five. Treble counts most: there a stroke is short.
    /// </summary>
    static double[] FindRises(Clip clip)
    {
        var levels = new double[clip.Left.Length / STEP];
        foreach (var channel in clip.Channels)
        {
            for (var i = 1; i < levels.Length * STEP; i++)
                levels[i / STEP] += Math.Pow(channel[i] - channel[i - 1], 2);
        }

        return [.. Enumerable.Range(0, levels.Length).Select(time => Level(time) - Level(time - 5))];

        double Level(int from) => Math.Sqrt(Enumerable.Range(from, 5).Sum(time => levels[(time + levels.Length) % levels.Length]));
    }
}
