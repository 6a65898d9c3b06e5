/*
 * Checks liquids on single components in a bare room, where time passes when a test ticks or plays
 * it. Wetness comes about in two ways: Pour fires a source at one target once a tick, and
 * OverrideWetness sets the amount outright. At the default rate a second of pouring adds 1, so
 * seconds can be read as amounts. The tests then follow the result outwards, from the stored
 * amounts and colours to renderers, particles and the search by which followers choose a target.
 */
using static LiquidData.Type;

/// <summary>Wetting, washing out, drying, and the followers of a liquid.</summary>
public sealed class LiquidTests : IDisposable
{
    readonly Playroom _room = new();

    public void Dispose() => _room.Dispose();

    [Fact]
    public void A_liquid_adds_itself_and_washes_the_others_out_at_the_same_rate()
    {
        var (cloth, bystander) = (PlaceWettable(), PlaceWettable());

        Pour(Water, cloth, seconds: 0.5f);
        Assert.Equal(Water, cloth.WetnessInfo.lastLiquidType);
        Assert.Equal(0.5f, cloth.WetnessInfo.color.A, 0.001f);

        // A third of a second adds 0.333 honey and takes as much from the water: 0.5 - 0.333 =
        // 0.167. The total is expected to be 0.333, the larger of the two amounts and not their
        // sum.
        Pour(Honey, cloth, seconds: 1 / 3f);
        Assert.Equal(0.167f, cloth.GetLiquidOfType(Water)!.Amount, 0.001f);
        Assert.Equal(0.333f, cloth.WetnessInfo.amount, 0.001f);
        // The alpha of the colour carries the amount, so it is set to 1 to compare the tint alone.
        Assert.Equal(LiquidData.Standard.GetSettingsForType(Honey).Color, cloth.WetnessInfo.color.WithAlpha(1));
        Assert.Equal(0, bystander.WetnessInfo.amount);
    }

    [Theory]
    [InlineData(Water, true, 0.4f)]
    [InlineData(Honey, true, 0.5f)]
    [InlineData(Water, false, 0.5f)]
    internal void Water_dries_where_it_can_and_honey_never(LiquidData.Type liquid, bool canDry, float left)
    {
        var cloth = PlaceWettable(new() { _canDry = canDry });
        Pour(liquid, cloth, seconds: 0.5f);

        // Water loses 0.1 in 100 ticks, or 0.001 a tick. The tolerance is a tenth of that, so
        // drying for one tick too many would show.
        _room.Tick(100);

        Assert.Equal(left, cloth.WetnessInfo.amount, 0.0001f);
    }

    [Fact]
    public void A_binary_wettable_is_soaked_by_one_firing_and_dry_after_a_tick_without()
    {
        var pipe = PlaceWettable(new() { _wetnessIsBinary = true, _overrideWetnessIncreaseSpeed = true });
        var changes = new List<float>();
        pipe.OnWetnessUpdated.AddCallback(info => changes.Add(info.change));

        // One tick's worth of seconds, which Pour rounds to a single firing. An ordinary wettable
        // would gain a fraction from it; this one goes straight to 1.
        Pour(Water, pipe, seconds: 1 / Time.Rate);
        Assert.Equal(1, pipe.WetnessInfo.amount);
        _room.Tick(5);

        // Two reports in all: full, then dry. The remaining ticks must not report again.
        Assert.Equal([1, -1], changes);
        Assert.Null(pipe.GetLastLiquidToHit());
    }

    [Fact]
    public void A_stream_fades_from_liquid_to_liquid_but_never_out_of_black()
    {
        var (slush, honey) = (LiquidData.Standard.GetSettingsForType(Slushie).Color, LiquidData.Standard.GetSettingsForType(Honey).Color);
        var tap = new SceneObject("Tap").Add(new WetAction { _liquidRenderType = WetAction.LiquidRenderType.None });
        _room.Tick();
        // Nothing has flowed yet, so there is no colour to fade from. Although a fade is asked
        // for, the slush colour has to be complete after half a second.
        tap.SetLiquidType(Slushie, instantly: false);
        _room.Play(0.5f);
        Assert.Equal(slush, tap.CurrentColor.WithAlpha(1));

        _room.Play(0.6f);
        tap.SetLiquidType(Honey, instantly: false);
        _room.Play(0.5f);
        // Half a second into the change the green value lies strictly between both liquids, 0.05
        // away from either, which shows that this fade is still under way.
        Assert.InRange(tap.CurrentColor.G, slush.G + 0.05f, honey.G - 0.05f);
    }

    [Fact]
    public void Wetness_restored_on_an_inactive_object_shows_once_it_wakes()
    {
        var cloth = new SceneObject("Cloth") { ActiveSelf = false };
        var (wettable, renderer) = (cloth.Add(new WettableProperty()), cloth.Add(new MeshRenderer()));
        var drips = new ParticleSystem { Rate = 10 }.PlaceUnder(cloth.Transform);
        cloth.Add(
            new WettableObject
            {
                _WettableProperty = wettable,
                _Renderers = [renderer],
                _Particles = [drips],
            }
        );

        // Set while the object is inactive, so the renderer and particles have to catch up on
        // waking, without a tick in between. The drip rate scales with the amount: 10 * 0.7 = 7.
        wettable.OverrideWetness(new WetnessInfo { amount = 0.7f, lastLiquidType = Honey });
        cloth.ActiveSelf = true;
        Assert.Equal((0.7f, 7, true), (renderer.Properties.GetColor(ShaderProps.WETNESS_COLOR).A, drips.Rate, drips.IsPlaying));

        wettable.OverrideWetness(default);
        Assert.Equal((0, false), (renderer.Properties.GetColor(ShaderProps.WETNESS_COLOR).A, drips.Object.ActiveSelf));
    }

    [Fact]
    public void The_most_important_wettable_within_reach_is_chosen_and_of_equals_the_latest()
    {
        // Within a radius of 5, the nearest at 1 loses by importance and the one at 9 is too far
        // to count. Those at 2 and 3 tie, and the later wins although it is farther away.
        PlaceHoneyed(x: 1, importance: 2);
        PlaceHoneyed(x: 2, importance: 5);
        var later = PlaceHoneyed(x: 3, importance: 5);
        PlaceHoneyed(x: 9, importance: 9);

        Assert.Equal(later, WettableManager.GetNearestWettableWithType(Vector3.Zero, Honey, 5));
        Assert.Null(WettableManager.GetNearestWettableWithType(Vector3.Zero, Water, 5));
    }

    [Fact]
    public void A_follower_jumps_after_its_target_and_releases_it_on_every_change()
    {
        var first = PlaceHoneyed(x: 1, importance: 1);
        var swarm = new SceneObject("Swarm");
        var follower = swarm.Add(
            new FollowLiquid { _Particles = new ParticleSystem().PlaceUnder(swarm.Transform), _liquidToFollow = Honey }
        );
        _room.Tick(2);
        // After two ticks the swarm is on its way to x = 1 but not there: it glides to a target
        // that is near.
        Assert.InRange(swarm.Transform.Position.X, 0.1f, 0.5f);

        // Now the target itself is suddenly far off, and a single tick has to bring the follower
        // all the way.
        first.Transform.Position = new Vector3(20, 0, 0);
        _room.Tick();
        Assert.Equal(20, swarm.Transform.Position.X);

        var second = PlaceHoneyed(x: 21, importance: 2);
        // A better target is not taken up at once, so the wait gives the follower time to choose
        // again. The old target must then be free for others.
        _room.Play(1.1f);
        Assert.Equal((second, false, true), (follower.Target, first.FollowTarget!.IsFollowed, second.FollowTarget!.IsFollowed));

        swarm.ActiveSelf = false;
        Assert.False(second.FollowTarget.IsFollowed);
    }

    static WettableProperty PlaceWettable(WettableProperty? wettable = null) => new SceneObject("Cloth").Add(wettable ?? new());

    /// <summary>
    /// The follow target is added first because the wettable needs it when it is created. Full
    /// wetness makes the toast a candidate straight away.
    /// </summary>
    static WettableProperty PlaceHoneyed(float x, int importance)
    {
        var toast = new SceneObject("Toast") { Transform = { Position = new Vector3(x, 0, 0) } };
        var wettable = toast.Add(new WettableProperty { _FollowTarget = toast.Add(new FollowTarget { _importance = importance }) });
        wettable.OverrideWetness(new WetnessInfo { amount = 1, lastLiquidType = Honey });
        return wettable;
    }

    /// <summary>
    /// Fires once and then ticks, so the firings are spread over time as in play. The count is
    /// rounded, since a third of a second need not be a whole number of ticks. A new source for
    /// each call keeps one liquid from fading into the next.
    /// </summary>
    void Pour(LiquidData.Type liquid, WettableProperty target, float seconds)
    {
        var source = new SceneObject("Source").Add(
            new WetAction { _StartingLiquidType = liquid, _liquidRenderType = WetAction.LiquidRenderType.None }
        );
        for (var i = 0; i < MathF.Round(seconds * Time.Rate); i++)
        {
            source.TriggerAction(target.Object, null);
            _room.Tick();
        }
    }
}
