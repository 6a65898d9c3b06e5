/// <summary>
/// Checks that the swamp's surroundings react to the player and to loose things, and settle again
/// afterwards. xUnit makes a new instance for each test, so each one begins at the door in a visit
/// of its own. The tests move the player or an object, let game time pass with Wait or Until, and
/// compare positions, angles or sizes with those noted before. Dispose ends the visit and then
/// fails the test if any error was logged.
/// </summary>
public sealed class SceneryTests : IDisposable
{
    readonly Walkthrough _walk = Walkthrough.StartIn<Dozewell>("Swamp_Door");

    Visit Visit => _walk.Visit;

    public void Dispose()
    {
        _walk.Dispose();
        // Checked after the walkthrough is disposed of, so errors that arise while it shuts down
        // count too.
        Assert.Empty(Visit.Errors);
    }

    [Fact]
    public void Plants_shrink_from_whoever_comes_and_recover()
    {
        // Taking the flower with the smallest X makes the choice independent of the order in which
        // the scene lists them.
        var flower = Scenes.FindAll<ProximityFlower>().MinBy(static flower => flower.Transform.Position.X)!._Flower;
        var (reeds, caps) = (Visit.FindObject("shy_reeds").Transform, Visit.FindObject("shy_caps").Transform);
        var rest = flower.Position;
        _walk.Player.TeleportTo("Swamp_Landing");
        Visit.Wait(1);
        Assert.True(Vector3.Distance(flower.Position, rest) > 0.25f, $"The flower leans from {rest} to {flower.Position}");
        Assert.InRange(caps.LocalScale.Y, 0.3f, 0.5f);

        _walk.Player.TeleportTo("Swamp_Door");
        Visit.Wait(2.5f);
        Assert.Near(rest, flower.Position, 0.01f);
        Assert.InRange(caps.LocalScale.Y, 0.99f, 1.01f);
        // They stand by the door.
        Assert.InRange(reeds.LocalScale.Y, 0.3f, 0.4f);
    }

    [Fact]
    public void The_boot_in_the_dry_pond_says_why_it_stays_there()
    {
        _walk.Player.TeleportTo("Swamp_Landing");
        _walk.Player.TeleportTo("Swamp_Pier");
        // Sent before the player goes to the bed, with six seconds for the pond to fall dry.
        DozewellChannels.MoonFar.Invoke();
        Visit.Wait(6);
        _walk.Player.TeleportTo("Swamp_Bed");
        _walk.Player.Click("boot");
        Visit.Until(() => _walk.Player.Desk.Hints.Contains("Swamp_BootStuck"), seconds: 1);
    }

    /// <summary>Whoever comes back to the landing goes on looking ahead, so that a second tap leads nowhere else.</summary>
    [Theory]
    [InlineData("Swamp_Coop")]
    [InlineData("Swamp_Pier")]
    [InlineData("Swamp_Door")]
    public void A_second_tap_leads_on_ahead_or_nowhere(string place)
    {
        foreach (var point in (string[])["Swamp_Landing", place, "Swamp_Landing"])
            _walk.Player.TeleportTo(point);

        var (from, here) = (
            Visit.Find<VXTeleportPoint>(place).Transform.Position,
            Visit.Find<VXTeleportPoint>("Swamp_Landing").Transform.Position
        );
        // Taps without aiming, so the target depends only on where the last arrival left the
        // player looking.
        _walk.Player.Click(DesktopAction.Teleport);
        Visit.Wait(1);
        var way = VXTeleportManager.GetCurrentPoint()!.Transform.Position - here;
        // Staying put gives a zero vector, which has no direction, so it is accepted first.
        // Otherwise, after arriving along (0, 0, 4), a way of (3, 0, 4) is 37 degrees aside and
        // passes, while (4, 0, 3) is 53 and fails.
        Assert.True(
            way == Vector3.Zero || Vectors.Angle(here - from, way) < 45,
            $"It leads {Vectors.Angle(here - from, way):0} degrees aside"
        );
    }

    [Fact]
    public void The_battery_hens_sign_rattles_when_something_hits_it()
    {
        var sign = Visit.FindObject("battery_sign").Transform;
        var rest = sign.Up;
        // Starts 0.4 metres beside the sign and flies towards it at five metres a second, so it
        // hits after about 0.08 seconds.
        var pebble = new SceneObject("Pebble") { Transform = { Position = sign.Position + new Vector3(0.4f, -0.1f, 0) } };
        pebble.Add(new SphereCollider { Radius = 0.03f });
        pebble.Add(new Body { Mass = 0.1f }).Velocity = new Vector3(-5, 0.5f, 0);
        Visit.Until(() => Vectors.Angle(sign.Up, rest) > 2, seconds: 1);

        Visit.Wait(2);
        Assert.InRange(Vectors.Angle(sign.Up, rest), 0, 0.1f);
    }

    [Fact]
    public void Each_sigh_of_the_sad_hen_swings_her_sign_away_from_the_wall()
    {
        var sign = Visit.FindObject("mains_sign").Transform;
        var rest = sign.Up;
        for (var sigh = 0; sigh < 2; sigh++)
        {
            // The lower edge comes out towards the player.
            Visit.Until(() => -sign.Up.X > 0.05f, seconds: 6);
            // Waits for rest before the next round, or one long swing would count as two sighs.
            Visit.Until(() => Vectors.Angle(sign.Up, rest) < 0.1f, seconds: 2.5f);
        }
    }

    [Fact]
    public void Whoever_breathes_fire_at_the_pier_scorches_the_tide_table()
    {
        _walk.Player.TeleportTo("Swamp_Pier");
        _walk.Player.LookAt("tide_table");
        // Makes sure that the scorch isn't there from the start, so that only the flame can
        // explain it later.
        Assert.False(Visit.FindObject("tide_scorch").ActiveSelf);
        var mouth = Visit.Find<PlayerMouth>();
        mouth.StartRoutine(mouth.FlameRoutine());
        Visit.Wait(1);
        _walk.Picture("Fire");
        Visit.Wait(3);
        _walk.Picture("Scorched");
        Assert.True(Visit.FindObject("tide_scorch").ActiveSelf);
    }

    [Fact]
    public void A_floater_that_was_switched_off_goes_on_from_its_place()
    {
        var tyre = Visit.Find<TarPitFloater>("float_tyre");
        var lowest = tyre.Transform.Position.Y;
        for (var i = 0; i < 5; i++)
        {
            Visit.Wait(1.1f);
            tyre.Enabled = false;
            // Read while the floater is off, and taken as the bottom of its path. This holds only
            // if switching off puts it back there; a floater that kept its height would leave the
            // range below.
            lowest = tyre.Transform.Position.Y;
            tyre.Enabled = true;
        }

        // Samples four seconds of movement, so that a drift gathered over the five interruptions
        // would show.
        for (var i = 0; i < 20; i++)
        {
            Visit.Wait(0.2f);
            Assert.InRange(tyre.Transform.Position.Y, lowest - 0.001f, lowest + tyre._distance + 0.001f);
        }
    }

    /// <summary>In open water, and over the boards on which one stands at low tide.</summary>
    [Theory]
    [InlineData(1.5f, 10)]
    [InlineData(-2.5f, 10)]
    public void What_falls_into_the_pond_comes_back_to_the_pier(float x, float z)
    {
        _walk.Player.TeleportTo("Swamp_Pier");
        var key = ItemManager.GetItem(DozewellItems.CabinKey)!;
        key.AttachableItem!.ForceDetach();
        // A kinematic body ignores gravity, so the key would hang in the air and never splash.
        key.InteractiveObject.SetKinematic(false, applyChachedVelocities: false);
        key.Transform.Position = Visit.Find<SwampWater>().Transform.Parent!.PointToWorld(new Vector3(x, 0.4f, z));
        Visit.Until(() => Visit.PlayedSounds.Contains("Water_Splash"), seconds: 2, "the key splashes");
        var pier = Visit.Find<Vorlix.Locomotion.VXTeleportPoint>("Swamp_Pier").Transform.Position;
        Visit.Until(() => Vector3.Distance(key.Transform.Position, pier) < 1.5f, seconds: 15, "the key is back on the pier");
        Assert.True(key.InteractiveObject.CanBeSelected());
    }

    /// <summary>At a near lily pad, and at the water's edge.</summary>
    [Theory]
    [InlineData(-1.9f, 5.5f)]
    [InlineData(1.6f, 4.5f)]
    public void A_worm_splashes_where_it_is_thrown_and_stays_there(float x, float z)
    {
        _walk.Player.TeleportTo("Swamp_Pier");
        _walk.Player.Take("worm");
        // Fetched while the hand still holds the worm, because after the throw Held no longer
        // leads to it.
        var worm = AvatarHands.On(isRight: true)!.Held!.Transform;
        var aim = Visit.Find<SwampWater>().Transform.Parent!.PointToWorld(new Vector3(x, -0.35f, z));
        Vector3? splash = null;
        // Subscribed before the throw so that no splash is missed. Only the first position is
        // kept, so a later splash can't replace it.
        SwampChannels.ItemHitWater.Subscribe(item => splash ??= item!.Transform.Position);
        _walk.Player.ThrowAt(aim);
        Visit.Until(() => splash is not null, seconds: 2);
        Visit.Wait(1);
        Assert.Near(aim, splash!.Value, 0.25f);
        // A second later the worm must still lie within 0.25 metres of the aim, so it neither
        // drifts off nor returns to the pier.
        Assert.Near(aim, worm.Position, 0.25f);
    }
}
