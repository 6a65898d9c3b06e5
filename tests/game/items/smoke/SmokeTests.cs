/// <summary>The rates of smoke, and the reach of a canister.</summary>
public sealed class SmokeTests : IDisposable
{
    readonly Playroom _room = new();

    public void Dispose() => _room.Dispose();

    [Theory]
    [InlineData(false, 0.5f)]
    [InlineData(true, 0.4f)]
    public void Smoke_gathers_with_each_firing_and_clears_only_where_it_should(bool clears, float left)
    {
        var smoke = new SceneObject("Smoke").Add(new SmokeAction());
        var beam = new SceneObject("Beam").Add(new SmokableProperty { _smokedAmountDecreasesWithoutSmokePresent = clears });
        // Fifty firings make 0.5, so each adds 0.01, and nothing is lost as long as there is smoke
        // in every frame.
        for (var i = 0; i < 50; i++)
        {
            smoke.TriggerAction(beam.Object, null);
            _room.Tick();
        }

        Assert.Equal(0.5f, beam.SmokedAmount, 0.0001f);
        // Without smoke, 100 ticks take 0.1 from the clearing beam, 0.001 per tick, and nothing
        // from the other.
        _room.Tick(100);
        Assert.Equal(left, beam.SmokedAmount, 0.0001f);
    }

    [Fact]
    public void The_spray_grows_to_its_full_length_and_radius_in_a_second()
    {
        var can = new SceneObject("Can") { Transform = { Position = new Vector3(0, 3, 0) } };
        var canister = can.Add(
            new SmokeCanister
            {
                _SmokeAction = can.Add(new SmokeAction()),
                _SpherecastSettings = new()
                {
                    _distance = 2,
                    _radius = 0.4f,
                    _LayerMask = Layers.ALL,
                },
                _Valve = new AnchoredSpinner { _Movement = new() },
            }
        );
        // After half a second the spray is 1 long and 0.2 wide in radius, so it reaches about 1.2:
        // 1.1 is hit, 1.4 is not, and 0.3 to the side is too far. Fully grown it reaches 2 + 0.4 =
        // 2.4, still short of 2.6.
        var targets = new (float X, float Z)[] { (0, 0.05f), (0, 1.1f), (0, 1.4f), (0.3f, 0.5f), (0, 2.6f) }
            .Select(at => Playroom.Box("Target", new Vector3(at.X, 3, at.Z), new Vector3(0.02f)).Add(new SmokableProperty()))
            .ToArray();

        canister.OnSwitchSettle(2);
        _room.Play(0.5f);
        Assert.Equal([true, true, false, false, false], targets.Select(target => target.SmokedAmount > 0));
        _room.Play(1);
        Assert.Equal([true, true, true, true, false], targets.Select(target => target.SmokedAmount > 0));
        Assert.Equal(1, targets[0].SmokedAmount);
        // A frame of spraying must not allocate.
        Assert.Equal(0, Garbage.Of(() => _room.Tick()));

        canister.OnSwitchSettle(0);
        Assert.False(canister.IsSpraying);
    }
}
