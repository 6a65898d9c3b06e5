/// <summary>
/// Checks how curves and colour gradients are evaluated between their keys, at them and outside
/// their range.
/// </summary>
public sealed class CurveTests
{
    static readonly Curve _hill = Curve.Smooth((0, 0), (1, 2), (3, 2), (4, -1));

    /// <summary>
    /// At 0.5 the curve is halfway from 0 to 2, so 1; between the equal keys at 1 and 3 it must
    /// stay flat at 2 without bulging.
    /// </summary>
    [Theory]
    [InlineData(-5, 0)]
    [InlineData(0, 0)]
    [InlineData(0.5f, 1)]
    [InlineData(1, 2)]
    [InlineData(2, 2)]
    [InlineData(3.5f, 0.5f)]
    [InlineData(9, -1)]
    public void A_smooth_curve_goes_through_its_points_and_never_beyond_them(float time, float value) =>
        Assert.Equal(value, _hill.At(time), 1e-5f);

    /// <summary>
    /// The ramp is value = 2 × time from 0 to 2. Time 2.5 is held at 2 (4), wraps to 0.5 (1) or
    /// mirrors to 1.5 (3).
    /// </summary>
    [Theory]
    [InlineData(CurveEnd.Hold, 2.5f, 4)]
    [InlineData(CurveEnd.Repeat, 2.5f, 1)]
    [InlineData(CurveEnd.Mirror, 2.5f, 3)]
    [InlineData(CurveEnd.Hold, -0.25f, 0)]
    [InlineData(CurveEnd.Repeat, -0.25f, 3.5f)]
    [InlineData(CurveEnd.Mirror, -0.25f, 0.5f)]
    public void Beyond_its_ends_a_curve_goes_on_as_it_is_told(CurveEnd end, float time, float value)
    {
        // Keys may come in any order.
        var ramp = new Curve(new CurveKey(2, 4, 2), new CurveKey(0, 0, 2)) { Before = end, After = end };
        Assert.Equal(value, ramp.At(time), 1e-5f);
    }

    /// <summary>
    /// The first key's value holds right up to the next key, whose own value applies from its exact
    /// time.
    /// </summary>
    [Fact]
    public void An_infinite_slope_makes_a_step()
    {
        var step = new Curve(new CurveKey(0, 1, float.PositiveInfinity), new CurveKey(1, 5, 0));
        Assert.Equal((1, 5), (step.At(0.99f), step.At(1)));
    }

    [Fact]
    public void Gradients_blend_between_their_colours_or_keep_to_them()
    {
        (float, Color)[] stops = [(0.2f, Color.BLACK), (0.6f, Color.WHITE), (1, new Color(4, 0, 0, 0))];
        var soft = new Gradient(stops);
        var hard = new Gradient(stops) { IsStepped = true };

        Assert.Equal(Color.BLACK, soft.At(0));
        Assert.Equal(0.5f, soft.At(0.4f).G, 1e-5f);
        Assert.Equal(2.5f, soft.At(0.8f).R, 1e-5f);
        Assert.Equal(0, soft.At(3).A);
        // A stepped gradient takes the colour of the next stop at or after the time, so 0.4 is
        // already white.
        Assert.Equal([Color.BLACK, Color.WHITE, Color.WHITE], new[] { 0.2f, 0.4f, 0.6f }.Select(hard.At));
    }
}
