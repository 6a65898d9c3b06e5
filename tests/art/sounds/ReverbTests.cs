using SoundKit;

/// <summary>The room in which music is played.</summary>
public sealed class ReverbTests
{
    /// <summary>A sound has all notes, a tune has few: a room that rings on one side for some of them lets the tune lean.</summary>
    [Theory]
    [InlineData(41)]
    [InlineData(65)]
    [InlineData(77)]
    public void Each_note_is_as_loud_on_the_left_as_on_the_right(int note)
    {
        var played = Signal.Silence(3).Add(Instruments.Hum(new Random(1), note, seconds: 1));
        var (left, right) = Elements.Reverb(played, seconds: 2);
        Assert.Equal(0, 10 * Math.Log10(Power(left) / Power(right)), 0.5);

        // Without being the same, or it would sound narrow.
        Assert.InRange(left.Zip(right, static (a, b) => a * b).Sum() / Math.Sqrt(Power(left) * Power(right)), -0.98, 0.98);

        static double Power(double[] side) => side.Sum(static sample => sample * sample);
    }
}
