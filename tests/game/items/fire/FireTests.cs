/// <summary>Striking, spreading, cooking and dousing.</summary>
public sealed class FireTests : IDisposable
{
    readonly Playroom _room = new();

    public void Dispose() => _room.Dispose();

    /// <summary>
    /// Chances of 0 and 1 take luck out of the rows, so each differs in a single cause. At 0.1 the
    /// strike still sparks but stays dark even with chance 1, while 0.4 lights, so the speed limit
    /// for lighting lies between the two. Without a striking collider there is not even a spark.
    /// </summary>
    [Theory]
    [InlineData(0.1f, 1, true, 1, false)]
    [InlineData(0.4f, 1, true, 1, true)]
    [InlineData(0.4f, 0, true, 1, false)]
    [InlineData(0.4f, 1, false, 0, false)]
    public void A_strike_sparks_and_a_fast_one_lights_the_match(float speed, float chance, bool hasStrikingSurface, int sparks, bool isLit)
    {
        var (match, sparkCount) = TakeMatchOverStriker(chance, hasStrikingSurface);

        MoveHand(-0.03f, speed);

        Assert.Equal((sparks, isLit), (sparkCount(), match.IsOnFire));
    }

    [Fact]
    public void A_striker_sparks_once_a_second_and_not_for_a_disabled_action()
    {
        // Chance 0 keeps the match unlit, so the test is about the spark count alone.
        var (match, sparkCount) = TakeMatchOverStriker(chance: 0, hasStrikingSurface: true);
        Strike();
        Strike();
        Assert.Equal(1, sparkCount());

        _room.Play(1);
        Strike();
        Assert.Equal(2, sparkCount());

        // The second's rest has to pass again here; otherwise the pause between sparks could
        // explain the missing one instead of the disabled action.
        _room.Play(1);
        match.Object.Get<SparkAction>()!.SetActionEnabled(false, doToggleBuddies: false);
        Strike();
        Assert.Equal(2, sparkCount());

        // A strike goes down and back up, which returns the hand to its starting height, so the
        // next one covers the same path.
        void Strike()
        {
            MoveHand(-0.03f, 0.4f);
            MoveHand(0.03f, 0.4f);
        }
    }

    [Fact]
    public void Fire_spreads_one_step_a_tick_without_garbage()
    {
        // The boxes stand at 0, 0.8 and 1.6. The first reaches the second but not the third, which
        // has to be lit by its neighbour a tick later.
        var chain = Enumerable.Range(0, 3).Select(i => PlaceBox(x: 0.8f * i).Add(new FlamableProperty())).ToArray();
        var reports = new List<bool>();
        chain[1].OnFireToggled.AddCallback(reports.Add);

        chain[0].ToggleFire(true);
        _room.Tick();
        Assert.Equal([true, true, false], chain.Select(flamable => flamable.IsOnFire));
        _room.Tick();
        Assert.True(chain[2].IsOnFire);

        // Allocation is measured when the whole chain has been burning for a while, so the cost of
        // catching fire is left out. The single report shows that burning neighbours don't light a
        // box again.
        _room.Play(0.5f);
        Assert.Equal(0, Garbage.Of(() => _room.Tick()));
        Assert.Equal([true], reports);
    }

    [Fact]
    public void Any_wetness_puts_a_fire_out_and_so_does_deactivating()
    {
        var log = PlaceBox(x: 0);
        var (wettable, light) = (log.Add(new WettableProperty()), log.Add(new Light()));
        var fire = log.Add(new FlamableProperty { _OptionalWettableProperty = wettable, _OptionalLight = light });
        Assert.False(light.Enabled);

        // Updating the wetness of a dry object must leave the fire burning; wetness above zero is
        // what douses it.
        fire.ForceTriggerReaction();
        wettable.UpdateWetness();
        Assert.Equal((true, true), (fire.IsOnFire, light.Enabled));

        wettable.OverrideWetness(new WetnessInfo { amount = 0.01f, lastLiquidType = LiquidData.Type.Water });
        Assert.Equal((false, false), (fire.IsOnFire, light.Enabled));

        fire.ToggleFire(true);
        log.ActiveSelf = false;
        Assert.False(fire.IsOnFire);
    }

    [Fact]
    public void Food_cooks_at_its_speed_and_no_further_than_done()
    {
        // One second at speed 0.5 gives 0.5. Two more would make 1.5, so the exact 1 at the end
        // proves the cap.
        var food = PlaceBox(x: 0.5f).Add(new CookableProperty { _cookSpeed = 0.5f });
        PlaceBox(x: 0).Add(new FlamableProperty()).ToggleFire(true);

        _room.Play(1);
        Assert.Equal(0.5f, food.CookedAmount, 0.001f);
        _room.Play(2);
        Assert.Equal(1, food.CookedAmount);
    }

    [Fact]
    public void Food_cooks_even_among_dozens_of_stones()
    {
        // The stones run from z = 0 to 0.39 beside the fire and crowd its surroundings with
        // colliders. A search that gave up after a fixed number of hits could miss the food.
        for (var i = 0; i < 40; i++)
            new SceneObject("Stone") { Transform = { Position = new Vector3(0, 3, 0.01f * i) } }.Add(
                new BoxCollider { Size = new Vector3(0.1f) }
            );

        var food = PlaceBox(x: 0.5f).Add(new CookableProperty());
        PlaceBox(x: 0).Add(new FlamableProperty()).ToggleFire(true);

        _room.Play(0.5f);
        Assert.Equal(0.5f, food.CookedAmount, 0.001f);
    }

    static SceneObject PlaceBox(float x) => Playroom.Box("Box", new Vector3(x, 3, 0), new Vector3(0.1f));

    /// <summary>Leaves the match in the right hand, 2 cm above the striker.</summary>
    (FlamableProperty Match, Func<int> SparkCount) TakeMatchOverStriker(float chance, bool hasStrikingSurface)
    {
        // The template's factory and the returned function share this variable, so a caller sees
        // sparks that were built after this method returned.
        var sparks = 0;
        var spark = new Template(SparkableProperty.SPARK_FX, () => new SceneObject($"Spark {++sparks}"));
        new SceneObject("Pool").Add(new PoolManager { Templates = [spark] });

        var hand = _room.Right.Transform.Position;
        // The striker's top is 0.09 - 0.05 = 0.04 below the hand and the match reaches 0.02 down,
        // which leaves the gap of 0.02. A stroke of 0.03 therefore presses 0.01 into the surface.
        var box = Playroom.Box("Striker", hand - new Vector3(0, 0.09f, 0), new Vector3(0.1f));
        box.Add(
            new SparkableProperty
            {
                _BurnAction = box.Add(new BurnAction()),
                _SparkableColliders = hasStrikingSurface ? [box.Get<Collider>()!] : [],
                _chanceForSparkToCauseFire = chance,
            }
        );

        var match = Playroom.AddItem(new VXPhysicsInteractiveObject(), hand, size: 0.04f).Object;
        match.Add(new SparkAction { _SparkableColliders = [match.Get<Collider>()!] });
        _room.Play(0.3f);
        _room.SqueezeRight();
        return (match.Add(new FlamableProperty()), () => sparks);
    }

    void MoveHand(float height, float speed)
    {
        // Positions are worked out from the starting point instead of being added up, so the last
        // step lands on the full height. At speed 0.4 a stroke of 0.03 lasts 0.075 s. A stroke
        // that rounds to zero ticks would not move the hand.
        var from = _room.Right.Transform.Position;
        var ticks = (int)MathF.Round(MathF.Abs(height) / speed * Time.Rate);
        for (var i = 1; i <= ticks; i++)
        {
            _room.MoveRight(from + new Vector3(0, height * i / ticks, 0));
            _room.Tick();
        }

        _room.Tick(3);
    }
}
