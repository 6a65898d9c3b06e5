/// <summary>The Kitchen station, played with mouse and keyboard.</summary>
public sealed class KitchenStationTests : IDisposable
{
    /// <summary>
    /// xUnit builds a new instance for each test, so each one starts with a visit of its own. The
    /// player needs that visit, which is why it is made in the constructor, after this initializer
    /// has run.
    /// </summary>
    readonly Visit _visit = Visit.To<Workshop>("Workshop_Kitchen");
    readonly DeskPlayer _player;

    public KitchenStationTests() => _player = new DeskPlayer(_visit);

    FlamableProperty Campfire => _visit.Find<FlamableProperty>("campfire");

    /// <summary>
    /// The visit ends first and its errors are read afterwards, so an error raised while the scene
    /// is torn down fails the test too.
    /// </summary>
    public void Dispose()
    {
        _visit.Dispose();
        Assert.Empty(_visit.Errors);
    }

    [Fact]
    public void A_struck_match_lights_candle_and_campfire_and_the_box_offers_the_next()
    {
        var match = _visit.Find<FlamableProperty>("match");
        var drawer = _visit.Find<ItemAttachPoint>("MatchBox");

        _player.Grab("match");
        Assert.False(match.IsOnFire);
        _player.BringTo("matchbox_striker");
        Assert.True(match.IsOnFire);
        Assert.Contains("Match_Strike", _visit.PlayedSounds);

        _player.BringTo("candle_flame");
        Assert.Equal((true, false), (_visit.Find<FlamableProperty>("candle").IsOnFire, Campfire.IsOnFire));
        _player.BringTo("campfire");
        Assert.True(Campfire.IsOnFire);

        _player.BringTo("memo");
        Assert.InRange(_visit.Find<MeshRenderer>("memo").Properties.GetFloat(ShaderProps.BURN_AMOUNT), 0.3f, 1);

        _player.PutOn("Fork");
        // The burnt match is put down and must vanish within three seconds. The box then has to
        // hold a different object, so laying the old match back would not pass.
        _visit.Until(() => !match.Object.ActiveSelf, seconds: 3);
        Assert.False(match.IsOnFire);
        Assert.NotNull(drawer.AttachedItem);
        Assert.NotEqual(match.Object, drawer.AttachedItem.Object);
    }

    [Fact]
    public void The_box_can_be_taken_from_under_its_match()
    {
        _player.Take("matchbox");
        _player.PutOn("plate");
    }

    [Fact]
    public void A_match_burns_until_it_is_thrown_away()
    {
        var match = _visit.Find<FlamableProperty>("match");
        _player.Grab("match");
        _player.BringTo("matchbox_striker");
        _visit.Wait(90);
        Assert.True(match.IsOnFire);
        _player.Click(DesktopAction.Throw);
        _visit.Until(() => !match.IsOnFire, seconds: 5);
    }

    [Fact]
    public void A_sausage_is_stabbed_cooked_and_eaten_off_the_fork_and_comes_back_raw()
    {
        var sausage = _visit.Find<CookableProperty>("sausage");
        var home = sausage.Transform.Position;
        Campfire.ToggleFire(true);

        _player.Grab("fork");
        _player.BringTo("sausage");
        Assert.Equal(sausage.Object, _visit.Find<Skewer>()._Tip.AttachedItem?.Object);
        Assert.Equal(0, sausage.CookedAmount);
        Assert.True(_player.Desk.Hints.Contains("Desk_Eat"));

        _player.BringTo("campfire", seconds: 2);
        Assert.InRange(sausage.CookedAmount, 0.4f, 0.7f);

        _player.Click(DesktopAction.Use);
        _visit.Wait(0.3f);
        Assert.False(sausage.Object.ActiveSelf);

        _visit.Wait(3);
        // Eating hides the sausage and does not replace it: the same reference must become active
        // again, with its cooking set back to 0 and close to where it first lay.
        Assert.Equal((true, 0), (sausage.Object.ActiveSelf, sausage.CookedAmount));
        Assert.Near(home, sausage.Transform.Position, 0.02f);
    }

    [Fact]
    public void The_jug_douses_the_campfire()
    {
        var jug = _visit.Find<FillableProperty>("jug");
        Campfire.ToggleFire(true);

        _player.Grab("jug");
        _player.LookAt("campfire");
        Assert.Equal(1, jug.NormalizedCurrentFillAmount);
        _player.Use();

        _visit.Until(() => !Campfire.IsOnFire, seconds: 1);
        Assert.InRange(jug.NormalizedCurrentFillAmount, 0.5f, 0.99f);
    }

    [Fact]
    public void After_a_chilli_the_player_breathes_fire_at_what_they_look_at()
    {
        _player.Grab("chilli");
        // The chilli is eaten with the aim 0.8 above the campfire, which therefore stays out.
        // Turning the aim down is then what lights it.
        _player.Click(Campfire.Transform.Position + new Vector3(0, 0.8f, 0), DesktopAction.Use);
        _visit.Wait(0.3f);
        Assert.False(Campfire.IsOnFire);

        _player.LookAt("campfire");
        Assert.True(Campfire.IsOnFire);

        _visit.Wait(2);
        // The aim still rests on the campfire, so it would catch again if the breath went on.
        // Staying out shows that the breath has ended.
        Campfire.ToggleFire(false);
        _visit.Wait(0.1f);
        Assert.False(Campfire.IsOnFire);
        Assert.NotNull(_visit.Find<ItemAttachPoint>("Workshop_ChilliPlate").AttachedItem);
    }

    [Fact]
    public void A_chilli_that_was_eaten_out_of_the_hand_is_served_again_as_good_as_new()
    {
        var plate = _visit.Find<ItemAttachPoint>("Workshop_ChilliPlate");
        var first = plate.AttachedItem!;
        Take();
        _visit.Until(() => plate.AttachedItem is not null, seconds: 2);
        _player.Click(DesktopAction.Use);
        _visit.Wait(0.3f);
        Take();
        _player.PutOn("Fork");
        // The first serving is eaten, the second put on the fork, and the third must be the first
        // object again, so whatever eating changed on it has to be undone. The steps below check
        // that it can be held and falls freely.
        _visit.Until(() => plate.AttachedItem is not null, seconds: 2);
        Assert.Equal(first, plate.AttachedItem);

        Take();
        Assert.True(first.InteractiveObject.HasInteractor());
        _player.Put();
        Assert.True(first.InteractiveObject.Rigidbody is { HasRigidbody: true, isKinematic: false, useGravity: true });

        void Take()
        {
            // The click goes to the place and not to a name, since a different chilli may lie
            // there each time.
            _player.Click(plate.Transform.Position + new Vector3(0, 0.02f, 0));
            _visit.Wait(0.5f);
        }
    }

    [Fact]
    public void A_fork_that_is_thrown_away_comes_back_to_the_bench()
    {
        var fork = _visit.Find<VXPhysicsInteractiveObject>("fork").Transform;
        var home = fork.Position;

        // Moving the fork directly by 40 units takes the place of a throw. It may come back up to
        // 0.8 from its old position.
        fork.Position = home + new Vector3(0, 0, 40);

        _visit.Until(() => Vector3.Distance(fork.Position, home) < 0.8f, seconds: 15);
    }
}
