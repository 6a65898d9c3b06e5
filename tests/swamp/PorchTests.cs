/// <summary>The cabin, the lamp and the frog. What comes from other floors is given by the test.</summary>
public sealed class PorchTests : IDisposable
{
    /// <summary>
    /// Unset until Start runs, which each test calls first with its own place and level. xUnit
    /// builds a new instance for each test, so no visit carries over.
    /// </summary>
    Walkthrough _walk = null!;

    Visit Visit => _walk.Visit;

    DeskPlayer Player => _walk.Player;

    FrogCharacter Frog => Visit.Find<FrogCharacter>();

    /// <summary>
    /// Looked up at each use, so no hand from before a reload is kept. It needs a running visit.
    /// </summary>
    static HavrelHand RightHand => (HavrelHand)HandWatcher.FindHand(VXInput.Controller.RHandController)!;

    /// <summary>
    /// If Start throws, there is no walkthrough to dispose of, and the null check keeps a second
    /// exception from joining the first.
    /// </summary>
    public void Dispose() => _walk?.Dispose();

    [Fact]
    public void The_frog_trades_his_battery_for_flies()
    {
        Start("Swamp_Door");
        Player.Receive("cabin_key");
        _walk.OpenCabin();
        Player.Receive("reactor_bulb");
        _walk.LightLamp();
        PourHoney();
        _walk.FeedFrog();
        Assert.True(VXTeleportManager.CanTeleport());
        // Inactive effects count too, so the splash is still found when it has already played out
        // and been switched off.
        Assert.Contains(Scenes.FindAll<Pooled>(includeInactive: true), static effect =>
            effect.Name == InteractiveLiquidSurface.BigSplash.Name
        );

        // From here on the scene is loaded afresh, so the checks show what was saved and not what
        // the running scene still remembers.
        Visit.Reload("Swamp_Door");
        Assert.Equal(FrogCharacter.State.InWater, Frog.CurrentState);
        // False for the "or" means that both are off: the frog and his radio.
        Assert.False(Frog.Object.ActiveSelf || Visit.Find<Radio>().Object.ActiveSelf);
        Player.TeleportTo("Swamp_Porch");
        Player.Take("big_battery");
        Assert.Empty(Visit.Errors);
    }

    [Theory]
    [InlineData(DesktopAction.LeftHand)]
    [InlineData(DesktopAction.RightHand)]
    public void Either_hand_takes_the_bulb_out_of_the_lamp_again(DesktopAction hand)
    {
        Start("Swamp_Door");
        Player.Receive("cabin_key");
        _walk.OpenCabin();
        Player.Receive("reactor_bulb");
        _walk.LightLamp();
        PourHoney();
        _walk.FeedFrog();
        Player.Pocket();
        // Take itself asserts that the named hand ends up holding the bulb, which is the point of
        // this test.
        Player.Take("reactor_bulb", hand);
    }

    [Fact]
    public void The_frog_shares_his_seeds_but_not_his_radio_and_misses_a_bulb()
    {
        Start("Swamp_Porch");
        Player.Take("sunflower_seed");
        Player.Pocket();
        // Gives a wrongly triggered line two seconds to appear. Without the wait the check would
        // pass before anybody could speak.
        Visit.Wait(2);
        Assert.False(Visit.IsSaid("Frog_Radio_Line"));

        Player.Hold("frog_radio");
        Visit.UntilSaid("Frog_Radio_Line");
        Player.Release();
        Player.Hold("Frog's head");
        Visit.UntilSaid("Frog_Petted_Line");
        Player.Release();
        // Pulls the door 500 pixels to the left, which opens the lamp while no bulb is in it.
        Player.Drag("lamp_door", -500, 0);
        Visit.UntilSaid("Frog_NoBulb_Line", seconds: 10);
        Assert.Empty(Visit.Errors);
    }

    /// <summary>Of the seed itself, only the tip shows.</summary>
    [Theory]
    [InlineData(0, 60)]
    [InlineData(25, 50)]
    [InlineData(-25, 50)]
    public void A_click_on_the_frogs_bag_takes_a_seed_out_of_it(float right, float down)
    {
        Start("Swamp_Porch");
        Player.LookAt("sunflower_seed");
        // Shifts the crosshair off the seed before the click. At ten pixels per degree, (0, 60)
        // aims six degrees below it, and (25, 50) two and a half to the right and five below.
        Player.MoveMouse(right, down);
        Player.Click();
        Visit.Wait(1);
        Assert.Equal("sunflower_seed", DeskPlayer.HeldBy());
    }

    [Fact]
    public void A_bulb_that_is_pulled_while_the_frog_licks_locks_nobody_in()
    {
        Start("Swamp_Porch");
        LightLampAndGatherFlies();
        Player.Hold("Frog's head");
        // Waits until the tongue is more than halfway given over to its target, so that the bulb
        // is pulled in the middle of a lick and not before it.
        Visit.Until(() => Visit.Find<FrogTongueController>().IKWeight > 0.5f, seconds: 3);
        // Proves that the lick does block teleporting. Otherwise the check for its release further
        // down would pass without showing anything.
        Assert.False(VXTeleportManager.CanTeleport());
        Assert.True(
            Vector3.Distance(RightHand.Transform.Position, Visit.FindObject("Frog's head").Transform.Position) > 0.35f,
            "the hand hides neither the frog's face nor his tongue"
        );

        // Detaches the bulb by code, because a player can't select it behind the closed lamp door.
        Visit.FindObject("reactor_bulb").Get<AttachableItem>()!.ForceDetach();
        Visit.Until(() => Frog.CurrentState == FrogCharacter.State.InWater, seconds: 15);
        Visit.Wait(4);
        Assert.True(VXTeleportManager.CanTeleport());
        var battery = Visit.FindObject("big_battery").Get<AttachableItem>()!;
        Assert.True(battery.CanBeSelected);
        var eyes = VXCameraRig.instance.GetCenter();
        // The head hasn't turned since it aimed at the frog's head, so the eyes' forward direction
        // still marks where he was. The angle from there to the battery tells whether the player
        // has it in view.
        var angle = Vectors.Angle(eyes.Forward, battery.Transform.Position - eyes.Position);
        Assert.True(angle < 35, $"The battery lies {angle:0} degrees from where the frog was seen last");
        Assert.Empty(Visit.Errors);
    }

    [Fact]
    public void The_lamp_keeps_the_frog_awake_on_the_next_visit()
    {
        Start("Swamp_Porch");
        // Reloads once without a bulb, so that the sleeping frog here and the waking one below
        // differ only by the lamp.
        Visit.Reload("Swamp_Porch");
        Assert.Equal(FrogCharacter.State.Asleep, Frog.CurrentState);
        Assert.Equal(DozewellItems.Radio, Visit.FindObject("big_battery").Get<AttachableItem>()!.PointData());
        Player.Receive("reactor_bulb");
        _walk.LightLamp();
        Visit.Reload("Swamp_Porch");
        Assert.Equal(FrogCharacter.State.Awake, Frog.CurrentState);
        Assert.NotEmpty(Visit.Find<FlySwarm>().ActiveFlies);

        // Only the open door gives the bulb back.
        var bulb = Visit.FindObject("reactor_bulb").Get<AttachableItem>()!;
        Assert.False(bulb.CanBeSelected);
        // The left hand opens the door, which leaves the right one free for the bulb.
        Player.Drag("lamp_door", -500, 0, DesktopAction.LeftHand);
        Player.Take("reactor_bulb");
        Visit.Wait(1.5f);
        Assert.Equal(FrogCharacter.State.Asleep, Frog.CurrentState);
        Assert.Empty(Visit.Find<FlySwarm>().ActiveFlies);
        Assert.Empty(Visit.Errors);
    }

    /// <summary>The carrots come from the station, and are given by the test.</summary>
    [Fact]
    public void At_night_the_frog_swallows_a_creature_and_an_old_carrot_brings_it_up()
    {
        // The level is passed as a function, so it is read when the walkthrough asks for it and
        // not while the arguments are put together.
        Start("Swamp_Porch", () => Levels.DozewellOvertime);
        Visit.Reload("Swamp_Porch");
        Assert.Equal(FrogCharacter.State.HoldingDuvuv, Frog.CurrentState);
        _walk.ShowFrogHisCreature();
        Visit.Reload("Swamp_Door");
        Assert.Equal(FrogCharacter.State.DuvuvEaten, Frog.CurrentState);

        Player.TeleportTo("Swamp_Porch");
        Visit.UntilSaid("Frog_Swallowed_Line", seconds: 3);
        // The carrot has grown from the only seed.
        var seed = Visit.FindObject("sunflower_seed");
        // Puts the scene by hand into the state that growing would leave: the seed is gone and the
        // old carrot is there.
        seed.ActiveSelf = false;
        Visit.FindObject("old_carrot").ActiveSelf = true;
        Visit.Wait(0.2f);
        Player.Receive("old_carrot");
        Player.Use();
        // Using the old carrot must not consume it, unlike the fresh one in the next test, or
        // nothing would be left to feed the frog.
        Assert.Equal("old_carrot", DeskPlayer.HeldBy());
        _walk.FeedFrogOldCarrot();
        Assert.True(VXTeleportManager.CanTeleport());
        // The seed that was switched off above has to be back in its bag once the frog has had the
        // carrot.
        Assert.Equal(DozewellItems.SeedBag, seed.Get<AttachableItem>()!.PointData());

        Visit.Reload("Swamp_Door");
        Assert.Equal(FrogCharacter.State.DuvuvReleased, Frog.CurrentState);
        Assert.True(Visit.Find<OldFoodZedAveve>().Object.ActiveSelf && !Visit.FindObject("old_carrot").ActiveSelf);
        Assert.Empty(Visit.Errors);
    }

    [Fact]
    public void A_carrot_that_the_player_eats_while_the_frog_still_swallows_locks_nothing()
    {
        Start("Swamp_Door", () => Levels.DozewellOvertime);
        Visit.Reload("Swamp_Door");
        Visit.FindObject("sunflower_seed").ActiveSelf = false;
        Player.Receive("carrot");
        // AimTeleport doesn't wait for the arrival, unlike TeleportTo. The glances that follow
        // must fall into the time in which the frog is still swallowing.
        Player.AimTeleport("Swamp_Porch");
        Glance("Frog's left hand");
        // The state changes as soon as the swallowing begins, so it can't tell whether the frog
        // has finished.
        Assert.Equal(FrogCharacter.State.DuvuvEaten, Frog.CurrentState);
        Glance("Frog's head");
        // Presses where the last glance left the crosshair. Passing a target would call LookAt,
        // which takes about a second.
        Player.Hold();
        Player.Release();
        Player.Use();
        Assert.False(Visit.FindObject("carrot").ActiveSelf);

        Visit.Wait(4);
        // Both locks must be open again. Compared as a pair, a failure shows the two values at
        // once.
        Assert.Equal((true, true), (SessionManager.IsSavingEnabled, VXTeleportManager.CanTeleport()));
        // The visit must also remain solvable: the old carrot still has to work after the fresh
        // one was eaten.
        Visit.FindObject("old_carrot").ActiveSelf = true;
        Player.Receive("old_carrot");
        _walk.FeedFrogOldCarrot();

        // The frog swallows for two seconds and a half, and a careful look takes one.
        void Glance(string target)
        {
            // Twenty waits of 0.01 seconds make about 0.2 seconds, against roughly one second for
            // LookAt, which turns for 0.5 and rests for 0.5.
            for (var tick = 0; tick < 20; tick++)
            {
                Player.Desk.TurnTowards(Visit.FindObject(target).Transform.Position);
                Visit.Wait(0.01f);
            }
        }
    }

    [Fact]
    public void A_tongue_that_is_half_bent_to_its_target_does_not_tremble()
    {
        Start("Swamp_Porch");
        var tongue = Visit.Find<FrogTongueController>();
        var target = new SceneObject("Target")
        {
            Transform = { Position = Visit.FindObject("Swamp").Transform.PointToWorld(new Vector3(6, 1.4f, 7.9f)) },
        };
        // With the animation paused, only the tongue's own bending can move the bones, so any
        // movement measured below comes from it.
        Frog.Anim.Pause();
        tongue.SetTarget(target.Transform);
        tongue.SetIKWeight(0.5f);
        Visit.Wait(3);

        // ToList reads the positions now. A lazy query would read them during the comparison, and
        // compare each bone with itself.
        var bones = tongue._Bones.Select(static bone => bone.Position).ToList();
        Visit.Wait(100 * Time.Step);
        foreach (var (bone, before) in tongue._Bones.Zip(bones))
            Assert.Near(before, bone.Position, 0.0005f);
    }

    /// <summary>The grower stands on another floor; here it is put before the player.</summary>
    [Fact]
    public void The_plant_grower_turns_a_seed_into_a_flower_and_sends_it_home()
    {
        Start("Swamp_Porch");
        var stand = new SceneObject("Grower")
        {
            Transform = { Position = VXCameraRig.instance.GetCenter().PointToWorld(new Vector3(0, -0.5f, 0.7f)) },
        };
        var pad = LooseItems.PlaceSeat(stand.Transform, DozewellItems.GrowerPad);
        // The flower is made beforehand and handed out by _SpawnSunflower, so the test knows the
        // very object that should appear on the pad.
        var flower = LooseItems
            .Place("swamp/porch_things", "carrot", locator: null, mass: 0.1f, kind: "flower")
            .Fits(new AttachSettings { _AttachPoint = pad.Data });
        var button = Controls.PlaceButton("button_small", stand.Transform, pushed: null);
        var laser = new SceneObject("Laser", stand.Transform).Add(new Line { IsLocal = true });
        laser.SetPoints(Vector3.Zero, Vector3.UnitY);
        stand.Add(
            new PlantGrower
            {
                _Button = button,
                _SeedAttachPoint = pad,
                _LineRenderer = laser,
                _Light = laser.Object.Add(new Light()),
                _SpawnSunflower = () => flower,
            }
        );
        var seed = Visit.Find<SunflowerSeed>().AttachableItem;

        // The first push is made with an empty pad, and must bring no flower.
        button.ForceActivate();
        Visit.Wait(1.5f);
        Assert.False(flower.IsAttached);

        // The seed may still be attached elsewhere, so it is detached first.
        seed.ForceAttach(pad, forceDetachFirst: true);
        button.ForceActivate();
        Visit.Wait(1.5f);
        // Halfway through, 1.5 seconds after the push, the flower is on the pad and the laser
        // still burns. At three seconds the laser is off and the seed is in its bag.
        Assert.Equal((pad, true), (flower.AttachPoint, laser.Enabled));
        Visit.Wait(1.5f);
        Assert.Equal((DozewellItems.SeedBag, false), (seed.PointData(), laser.Enabled));
        Assert.True(flower.CanBeSelected);
        Assert.Empty(Visit.Errors);
    }

    void Start(string place, Func<LevelData>? level = null) => _walk = Walkthrough.StartIn<Dozewell>(place, level: level);

    void LightLampAndGatherFlies()
    {
        Player.Receive("reactor_bulb");
        _walk.LightLamp();
        PourHoney();
        Player.Hold("lamp_post");
        // Three followers on the hand's target are the flies that the honey draws, so the hand has
        // to stay at the lamp until they have gathered.
        Visit.Until(() => RightHand.FollowTarget!.FollowerCount == 3, seconds: 6);
        Player.Release();
    }

    /// <summary>
    /// Wets the right hand directly instead of fetching honey in the scene. The hand must exist, so
    /// Start comes first.
    /// </summary>
    static void PourHoney() =>
        RightHand.Object.Get<WettableProperty>()!.OverrideWetness(new WetnessInfo { amount = 1, lastLiquidType = LiquidData.Type.Honey });
}
