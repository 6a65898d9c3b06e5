/// <summary>
/// Fixes what Curve and Gradient return at their keys, between them and beyond both ends. The curve
/// _hill is shared by the cases, which works because they only evaluate it.
/// </summary>
public sealed class CurveTests
{
    /// <summary>
    /// Halfway between two keys the value is their mean, such as 0.5 between 2 and -1 at time 3.5.
    /// Between the equal keys at 1 and 3 it must stay at 2, where sloping tangents would bulge
    /// above it.
    /// </summary>
    static readonly Curve _hill = Curve.Smooth((0, 0), (1, 2), (3, 2), (4, -1));

    [Theory]
    [InlineData(-5, 0)]
    [InlineData(0, 0)]
    [InlineData(0.5f, 1)]
    [InlineData(1, 2)]
    [InlineData(2, 2)]
    [InlineData(3.5f, 0.5f)]
    [InlineData(9, -1)]
    public void A_smooth_curve_passes_through_its_keys_without_overshoot(float time, float value) =>
        Assert.Equal(value, _hill.Evaluate(time), 1e-5f);

    /// <summary>
    /// The ramp is twice the time from 0 to 2. At 2.5, Repeat reads time 0.5 and gives 1, while
    /// Mirror runs back to 1.5 and gives 3. At -0.25 they read 1.75 and 0.25.
    /// </summary>
    [Theory]
    [InlineData(CurveWrap.Clamp, 2.5f, 4)]
    [InlineData(CurveWrap.Repeat, 2.5f, 1)]
    [InlineData(CurveWrap.Mirror, 2.5f, 3)]
    [InlineData(CurveWrap.Clamp, -0.25f, 0)]
    [InlineData(CurveWrap.Repeat, -0.25f, 3.5f)]
    [InlineData(CurveWrap.Mirror, -0.25f, 0.5f)]
    public void A_curve_is_extrapolated_by_its_end_mode(CurveWrap end, float time, float value)
    {
        // Keys may come in any order.
        var ramp = new Curve(new CurveKey(2, 4, 2), new CurveKey(0, 0, 2)) { WrapBefore = end, WrapAfter = end };
        Assert.Equal(value, ramp.Evaluate(time), 1e-5f);
    }

    [Fact]
    public void An_infinite_slope_makes_a_step()
    {
        // The first key's value holds until just before the next key, whose own value counts from
        // exactly its time on.
        var step = new Curve(new CurveKey(0, 1, float.PositiveInfinity), new CurveKey(1, 5, 0));
        Assert.Equal((1, 5), (step.Evaluate(0.99f), step.Evaluate(1)));
    }

    [Fact]
    public void Gradients_blend_or_step_between_their_colours()
    {
        (float, Color)[] stops = [(0.2f, Color.BLACK), (0.6f, Color.WHITE), (1, new Color(4, 0, 0, 0))];
        var soft = new Gradient(stops);
        var hard = new Gradient(stops) { IsStepped = true };

        Assert.Equal(Color.BLACK, soft.Evaluate(0));
        Assert.Equal(0.5f, soft.Evaluate(0.4f).G, 1e-5f);
        // Halfway between a red of 1 and one of 4, so colours brighter than 1 must not be clamped.
        Assert.Equal(2.5f, soft.Evaluate(0.8f).R, 1e-5f);
        Assert.Equal(0, soft.Evaluate(3).A);
        // Between two stops a stepped gradient already shows the later one: 0.4 lies between black
        // at 0.2 and white at 0.6 and gives white.
        Assert.Equal([Color.BLACK, Color.WHITE, Color.WHITE], new[] { 0.2f, 0.4f, 0.6f }.Select(hard.Evaluate));
    }
}
