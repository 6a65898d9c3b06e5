/// <summary>The Sink station, played with mouse and keyboard.</summary>
public sealed class SinkStationTests : IDisposable
{
    readonly Visit _visit = Visit.To<Workshop>("Workshop_Sink");
    readonly DeskPlayer _player;

    public SinkStationTests() => _player = new DeskPlayer(_visit);

    public void Dispose()
    {
        // The visit is closed first, so that a failing check cannot leave it open.
        _visit.Dispose();
        Assert.Empty(_visit.Errors);
    }

    [Fact]
    public void The_tap_fills_the_cup_until_it_is_shut()
    {
        var cup = _visit.Find<FillableProperty>("cup");
        _player.Grab("cup");
        _player.PutOn("basin_drain");
        Assert.Equal(0, cup.CurrentFillAmount);

        PullTap(300);
        _visit.Until(() => cup.NormalizedCurrentFillAmount == 1, seconds: 3);

        // Twice the opening pull in the other direction, so the lever is pushed back beyond where
        // it started. The cup is then emptied by hand, and any water still running would show in
        // it within the half second.
        PullTap(-600);
        cup.SetCurrentFillAmount(0);
        _visit.Wait(0.5f);
        Assert.Equal(0, cup.CurrentFillAmount);
    }

    [Fact]
    public void Honey_on_the_sponge_draws_gnats_and_water_washes_it_out()
    {
        var sponge = _visit.Find<WettableProperty>("sponge");
        _player.Grab("sponge");
        _player.PutOn("basin_drain");
        // The toggle is set before the tap opens, so that honey and not water is the first to
        // reach the sponge.
        FlipToggle(300);
        PullTap(300);

        // Both must hold at once: the sponge is soaked through, and honey was the last thing to
        // touch it.
        _visit.Until(() => sponge.WetnessInfo is { amount: 1, lastLiquidType: LiquidData.Type.Honey }, seconds: 2);
        _visit.Wait(1);
        var gnats = _visit.Find<FollowLiquid>();
        Assert.Near(sponge.Transform.Position, gnats.Transform.Position, 0.01f);

        // The tap is still open, so turning the toggle back sends water over the sponge. The gnats
        // are gone once their object is switched off.
        FlipToggle(-300);
        _visit.Until(() => !gnats.Object.ActiveSelf, seconds: 3);
        Assert.Equal(LiquidData.Type.Water, sponge.WetnessInfo.lastLiquidType);
    }

    [Fact]
    public void The_canister_shows_the_beam_until_it_is_put_back()
    {
        var (canister, beam) = (_visit.Find<SmokeCanister>("canister"), _visit.Find<SmokableProperty>("beam"));
        Assert.Equal((false, 0), (canister.IsSpraying, beam.SmokedAmount));

        _player.Grab("canister");
        _player.LookAt(beam.Transform.Position - new Vector3(0, 0.2f, 0));
        _visit.Until(() => beam.SmokedAmount == 1, seconds: 3);

        _player.PutOn("Workshop_FogMachine");
        _visit.Wait(1);
        Assert.False(canister.IsSpraying);
        // A second after the canister is put back the beam has begun to fade, so the amount is
        // below 1, but at least half is left.
        Assert.InRange(beam.SmokedAmount, 0.5f, 0.99f);
    }

    [Fact]
    public void The_valve_shuts_and_opens_a_canister_that_stands_on_the_bench()
    {
        var canister = _visit.Find<SmokeCanister>("canister");
        _player.Grab("canister");
        // The place on the bench is given in the local space of the fog object, so it moves along
        // if that object is moved in the scene.
        _player.PutOn(Scenes.FindObject("Fog")!.Transform.PointToWorld(new Vector3(-0.06f, 0, -0.3f)));
        _visit.Wait(1);
        Assert.True(canister.IsSpraying);

        TurnValve(-12);
        Assert.False(canister.IsSpraying);
        TurnValve(12);
        Assert.True(canister.IsSpraying);

        void TurnValve(int notches)
        {
            // The player has to look at the valve before scrolling, because the wheel acts on what
            // is in view. Negative notches shut it and positive ones open it.
            _player.LookAt("canister_valve");
            _player.Scroll(notches);
            _visit.Wait(2);
        }
    }

    [Fact]
    public void A_can_that_goes_into_the_pack_open_comes_out_shut_and_sprays_at_the_next_use()
    {
        _visit.StandAt("Gym_Things");
        var can = _visit.Find<SmokeCanister>("spray_can");
        _player.Grab("spray_can");
        _player.Use();
        Assert.True(can.IsSpraying);

        _player.Pocket();
        _player.TakeFromPocket("spray_can");
        // The can went in while spraying, so both values show that pocketing shuts the valve
        // itself and does not merely stop the spray.
        Assert.Equal((false, 0), (can.IsSpraying, can._Valve.CurrentMovementAmount));
        _player.Use();
        Assert.True(can.IsSpraying);

        // Whatever else switches it off and on, the valve tells what it does.
        can.Object.ActiveSelf = false;
        _visit.Wait(0.2f);
        can.Object.ActiveSelf = true;
        // There is no wait after switching on, so the can must already be spraying again when the
        // assignment returns.
        Assert.True(can.IsSpraying);
    }

    [Fact]
    public void A_click_on_a_valve_takes_the_whole_canister()
    {
        // The valve is named here, yet the item that ends up in the hand is the canister it
        // belongs to.
        _player.Grab("canister_valve");
        Assert.Equal("canister", DeskPlayer.HeldBy());
    }

    [Fact]
    public void The_bulb_shines_while_it_is_in_the_lamp_post()
    {
        var light = _visit.Find<Lightbulb>("bulb")._PointLight;
        Assert.False(light.Enabled);

        _player.Grab("bulb");
        _player.PutOn("LampPost");
        Assert.True(light.Enabled);

        _player.Grab("bulb");
        Assert.False(light.Enabled);
    }

    [Fact]
    public void The_acorn_grows_into_an_oak_and_can_be_taken_back()
    {
        var (then, now) = (_visit.Find<ItemAttachPoint>("Workshop_Then"), _visit.Find<ItemAttachPoint>("Workshop_Now"));

        _player.Grab("acorn");
        _player.PutOn("Workshop_Then");
        // An empty attach point gives null through the ?. operators, so one comparison checks what
        // stands in one place and that the other is empty.
        Assert.Equal(("acorn", null), (then.AttachedItem?.Object.Name, now.AttachedItem?.Object.Name));

        _player.Click("years");
        _visit.Wait(1);
        Assert.Equal((null, "oak"), (then.AttachedItem?.Object.Name, now.AttachedItem?.Object.Name));

        // The way back needs no button: putting the oak into the earlier place is enough to turn
        // it into the acorn.
        _player.Grab("oak");
        _player.PutOn("Workshop_Then");
        _visit.Wait(1);
        Assert.Equal(("acorn", null), (then.AttachedItem?.Object.Name, now.AttachedItem?.Object.Name));
    }

    void PullTap(float down) => Drag("tap", down);

    void FlipToggle(float down) => Drag("honey", down);

    /// <summary>
    /// Finds the lever below the named object and aims at its knob, since Hold takes what the
    /// player looks at. A positive amount pulls down, a negative one pushes up, and the lever is
    /// let go at the end.
    /// </summary>
    void Drag(string locator, float down)
    {
        _player.LookAtKnob(Scenes.FindObject(locator)!.GetInChildren<AnchoredLever>()!.Object);
        _player.Hold();
        _player.MoveMouse(0, down);
        _player.Release();
    }
}
