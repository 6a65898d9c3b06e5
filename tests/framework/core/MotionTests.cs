/// <summary>
/// Checks the motion and helper maths: damped springs, projectile arcs, seeded random values, range
/// wrapping and the splitting of names. The spring tests move a value from 0 towards 1 in small
/// steps and compare it with another step size or with the exact formula. The arc tests compute a
/// launch with ProjectileMotion and read the position at the end of its travel time.
/// </summary>
public sealed class MotionTests : IDisposable
{
    readonly Run _run = new();

    public void Dispose() => _run.Dispose();

    /// <summary>
    /// The damping values cover a spring that overshoots (0.2), a critically damped one (1) and a
    /// slow, overdamped one (3).
    /// </summary>
    [Theory]
    [InlineData(0.2f, 20)]
    [InlineData(1, 20)]
    [InlineData(3, 20)]
    public void A_spring_comes_to_its_target_at_the_same_pace_whatever_the_step(float damping, float frequency)
    {
        // 36 steps of 1/72 s and 72 steps of 1/144 s both make half a second.
        var coarse = SimulateSpring(damping, frequency, 1 / 72f, 36);
        var fine = SimulateSpring(damping, frequency, 1 / 144f, 72);
        Assert.Equal(coarse, fine, 0.001f);
        // Ten seconds are enough for all three springs to settle.
        Assert.Equal(1, SimulateSpring(damping, frequency, 1 / 72f, 720), 0.01f);
    }

    /// <summary>Much of the game updates its springs once per frame.</summary>
    [Theory]
    [InlineData(30)]
    [InlineData(60)]
    [InlineData(144)]
    public void A_spring_takes_the_same_time_at_every_frame_rate(int framesPerSecond)
    {
        var (place, speed, pace) = (0f, 0f, new TickAccumulator());
        var spring = HarmonicMotion.CalcDampedSpringMotionParams(1, 10);
        // A sixth of a second at each rate: 5, 10 or 24 frames.
        for (var i = 0; i < framesPerSecond / 6; i++)
        {
            pace.AddTime(1d / framesPerSecond);
            // A frame may yield no tick, one or several, so the spring's parameters stay the same
            // at every frame rate.
            while (pace.TryConsumeTick())
                HarmonicMotion.Calculate(ref place, ref speed, 1, spring);
        }

        // A critically damped spring after a sixth of a second.
        const float PHASE = 10 / 6f;
        // The exact value is 1 - 2.667 * e^-1.667, about 0.496. The spring moves at about 3.1 per
        // second there, so the tolerance allows for some 0.019 s of difference in timing.
        Assert.Equal(1 - (1 + PHASE) * MathF.Exp(-PHASE), place, 0.06f);
    }

    [Fact]
    public void A_spring_without_frequency_rests()
    {
        // A negative frequency counts as zero, and these parameters leave place and speed
        // unchanged.
        Assert.Equal(new HarmonicMotion.DampenedSpringMotionParams(1, 0, 0, 1), HarmonicMotion.CalcDampedSpringMotionParams(1, -5));
        Assert.Equal(0, SimulateSpring(1, 0, 1 / 72f, 100));
    }

    /// <summary>
    /// At 45 degrees both speeds are equal. For height 0 the launch speed is √(9.81 * 10), about
    /// 9.9, which gives 7.004 per axis and 1.428 s of flight.
    /// </summary>
    [Theory]
    [InlineData(2, 7.735f, 7.735f, 1.262f, 9.758f, 1.952f)]
    [InlineData(-2, 6.341f, 6.341f, 1.551f, 9.838f, -1.968f)]
    [InlineData(0, 7.004f, 7.004f, 1.428f, 10, 0)]
    public void An_arc_leaves_upwards_and_ends_near_its_destination(float height, float vx, float vy, float seconds, float endX, float endY)
    {
        var arc = ProjectileMotion.CalculateMotion(Vector3.Zero, new Vector3(10, height, 0), 45);
        Assert.Equal(vx, arc.initialVelocity.X, 0.01f);
        Assert.Equal(vy, arc.initialVelocity.Y, 0.01f);
        Assert.Equal(seconds, arc.totalTravelTime, 0.002f);

        // Normalized time 1 stands for the whole travel time.
        var end = ProjectileMotion.GetPosition(arc, 1, timeIsNormalized: true);
        Assert.Equal(endX, end.X, 0.01f);
        Assert.Equal(endY, end.Y, 0.01f);
    }

    [Fact]
    public void Seeded_values_repeat_and_leave_the_games_random_state_unchanged()
    {
        // Taken before the seeded calls, so that the last assertion shows they draw nothing from
        // the gameplay source.
        var state = RandomSource.Gameplay.State;
        var code = SequenceGenerator.GenerateRandom(4, 0, 10, "slot 1", allowRepeatValues: false);

        Assert.Equal(code, SequenceGenerator.GenerateRandom(4, 0, 10, "slot 1", allowRepeatValues: false));
        Assert.Equal(4, code.Distinct().Count());
        Assert.Equal(VXMathHelper.SeededRandomRange(0, 1, "a"), VXMathHelper.SeededRandomRange(0, 1, "a"));
        Assert.Equal(state, RandomSource.Gameplay.State);
    }

    /// <summary>
    /// The range repeats every 3, not every 4: 4 becomes 1 and -1 becomes 2. The upper end stays 3
    /// when passed in, while 6 becomes 0.
    /// </summary>
    [Theory]
    [InlineData(4, 1)]
    [InlineData(3, 3)]
    [InlineData(6, 0)]
    [InlineData(-1, 2)]
    public void Loop_wraps_values_into_the_range(int value, int expected) => Assert.Equal(expected, VXMathHelper.Loop(value, 0, 3));

    /// <summary>
    /// A run of capitals stays together up to the one that starts the next word, and a digit starts
    /// a word of its own.
    /// </summary>
    [Theory]
    [InlineData("levelName", "level Name")]
    [InlineData("ABTest", "AB Test")]
    [InlineData("level2", "level 2")]
    [InlineData("HTMLParser", "HTML Parser")]
    public void Camel_case_names_split_into_words(string name, string words) => Assert.Equal(words, name.SplitCamelCase());

    /// <summary>At these angles no throw reaches the target: unclamped, the arc has NaN positions.</summary>
    [Theory]
    [InlineData(0, 2, 3)]
    [InlineData(90, 2, 3)]
    [InlineData(40, 2, 3)] // below the line of sight
    [InlineData(0, 1, -3)]
    [InlineData(-30, 2, 0)]
    public void Any_launch_angle_is_turned_into_one_that_has_an_arc(float angle, float distance, float height)
    {
        var target = new Vector3(distance, height, 0);
        var arc = ProjectileMotion.CalculateMotion(Vector3.Zero, target, ProjectileMotion.ClampLaunchAngle(Vector3.Zero, target, angle));

        var end = ProjectileMotion.GetPosition(arc, 1, timeIsNormalized: true);
        // NaN compares as less than any number in .NET, so these ranges reject it too.
        Assert.InRange(arc.totalTravelTime, 0.05f, 10);
        Assert.InRange(end.Length(), 0.1f, 10);
    }

    static float SimulateSpring(float damping, float frequency, float step, int steps)
    {
        // Neither the spring nor Calculate is given the step, so it has to be set here before they
        // are used.
        Time.Step = step;
        var spring = new HarmonicMotion.SpringSettings(damping, frequency);
        var (value, velocity) = (0f, 0f);
        for (var i = 0; i < steps; i++)
            HarmonicMotion.Calculate(ref value, ref velocity, 1, spring.MotionParams);

        return value;
    }
}
