/// <summary>
/// Checks that looping movers keep time while enabled and stop or restart with Enabled, by playing
/// a Run and reading the rotation.
/// </summary>
public sealed class LoopingMoverTests : IDisposable
{
    readonly Run _run = new();

    public void Dispose() => _run.Dispose();

    [Fact]
    public void A_spinner_loops_and_starts_anew_when_it_is_enabled_again()
    {
        var fan = new SceneObject("Fan").Add(new LoopingSpinner { _movement = new(0, 360, 0), _loopTimeOrSpeed = 2 });
        _run.Play(2.5f);
        // At 2 seconds a turn, 2.5 seconds are a full turn and a quarter.
        Assert.Equal(90, fan.Transform.Euler.Y, 6f);

        fan.Enabled = false;
        _run.Play(0.5f);
        fan.Enabled = true;
        _run.Play(0.25f);
        // A quarter of a second gives 45 degrees from a fresh start; going on from the old angle
        // would give about 135.
        Assert.Equal(45, fan.Transform.Euler.Y, 6f);
    }

    [Fact]
    public void A_floating_object_stops_turning_when_it_is_disabled()
    {
        var floating = new SceneObject("Rock").Add(new AmbientFloatTween());
        _run.Play(5);
        Assert.InRange(floating.Transform.LocalEuler.Y, 10, 30);
        floating.Enabled = false;
        var rotation = floating.Transform.Rotation;
        _run.Play(1);
        Assert.Equal(rotation, floating.Transform.Rotation);
    }
}
