/// <summary>The stock actions of items: eating, filling and stabbing.</summary>
public sealed class StockItemActionTests : IDisposable
{
    readonly Playroom _room = new();

    public void Dispose() => _room.Dispose();

    [Fact]
    public void A_mouth_refuses_what_it_excludes_and_learns_what_it_ate_before_that_is_removed()
    {
        // The sandwich is refused through this shared ID. The pepper has no ID at all, and the
        // second excluded one belongs to nothing here, yet neither may get in the way.
        var id = new VXInstanceIDData { Name = "Sandwich" };
        var sandwich = new SceneObject("Sandwich").Add(new EdibleProperty()).Object;
        sandwich.Add(new VXInstanceID { _Data = id });
        var pepper = new SceneObject("Pepper").Add(new EdibleProperty { _edibleType = EdibleProperty.Type.Spicy });
        var mouth = new SceneObject("Mouth").Add(new EatAction { _ExcludedEdibleIDs = [id, new() { Name = "Unknown" }] });
        var heard = new List<string>();
        // Both listeners write to one list, which fixes the order: first the mouth reports, then
        // the pepper, while it is still active. It is switched off only afterwards.
        mouth.OnObjectEaten.Subscribe(edible => heard.Add($"{edible.EdibleType}"));
        pepper.OnEaten.Subscribe(() => heard.Add($"active {pepper.Object.ActiveSelf}"));

        mouth.TriggerAction(sandwich, null);
        mouth.TriggerAction(pepper.Object, null);

        Assert.Equal(["Spicy", "active True"], heard);
        Assert.Equal((true, false), (sandwich.ActiveSelf, pepper.Object.ActiveSelf));
    }

    [Fact]
    public void A_second_pepper_restarts_the_flame_and_a_mild_bite_ends_it()
    {
        GameLayers.Define();
        PlayerRig.PlaceMouth();
        var mouth = Scenes.FindFirst<PlayerMouth>()!;
        var flame = mouth._FlameBreath;

        Eat(EdibleProperty.Type.Spicy);
        // Four seconds pass after the first pepper but only two after the second, so a flame that
        // kept to its first end would have less time to last.
        _room.Play(2);
        Eat(EdibleProperty.Type.Spicy);
        _room.Play(2);
        Assert.Equal((true, true), (flame.BurnAction.IsActivated(), flame.Particles.IsPlaying));

        // Checked without a tick in between, so the flame has to go out during the bite itself.
        Eat(EdibleProperty.Type.Rotten);
        Assert.Equal((false, false), (flame.BurnAction.IsActivated(), flame.Particles.IsPlaying));

        // Each bite is a new object, because eating switches the old one off.
        void Eat(EdibleProperty.Type type) =>
            mouth._EatAction.TriggerAction(new SceneObject("Bite").Add(new EdibleProperty { _edibleType = type }).Object, null);
    }

    /// <summary>
    /// A quarter of size 2 is 0.5, and half a second of filling adds another 0.5, which makes 1. A
    /// tub loaded from a save skips the starting amount and so has only 0.5.
    /// </summary>
    [Theory]
    [InlineData(false, 1)]
    [InlineData(true, 0.5f)]
    public void A_container_fills_from_its_starting_amount_up_to_its_size(bool isLoaded, float afterHalfASecond)
    {
        var tub = new SceneObject("Tub").Add(
            new FillableProperty
            {
                _totalFillSize = 2,
                _startingNormalizedFillAmount = 0.25f,
                LoadedFromSave = isLoaded,
            }
        );
        var source = new SceneObject("Source").Add(new FillAction());
        var last = (0f, 0f);
        tub.OnFillUpdated.Subscribe((amount, normalized) => last = (amount, normalized));

        Fill(seconds: 0.5f);
        Assert.Equal(afterHalfASecond, tub.CurrentFillAmount, 0.001f);
        // Unlimited, two more seconds would bring the tubs to 3 and 2.5. Both must stop at 2,
        // which is 1 when normalised.
        Fill(seconds: 2);
        Assert.Equal((2, 1), last);

        void Fill(float seconds)
        {
            // Triggers once per tick, because a single action adds only one tick's worth.
            for (var ticks = seconds * Time.Rate; ticks > 0; ticks--)
            {
                _room.Tick();
                source.TriggerAction(tub.Object, null);
            }
        }
    }

    /// <summary>
    /// Solid touches count for Collision, trigger touches for Trigger, and either for Both. The
    /// last case shows that a target without a body is not stabbed at all.
    /// </summary>
    [Theory]
    [InlineData(StabAction.EventType.Collision, false, true, 1)]
    [InlineData(StabAction.EventType.Collision, true, true, 0)]
    [InlineData(StabAction.EventType.Trigger, false, true, 0)]
    [InlineData(StabAction.EventType.Trigger, true, true, 1)]
    [InlineData(StabAction.EventType.Both, false, true, 1)]
    [InlineData(StabAction.EventType.Both, true, true, 1)]
    [InlineData(StabAction.EventType.Both, false, false, 0)]
    internal void A_stinger_stabs_rigid_bodies_with_the_touches_that_it_is_set_to(
        StabAction.EventType eventType,
        bool isTrigger,
        bool hasBody,
        int stabs
    )
    {
        // The balloon ends at height 1.15 and the stinger begins at 1.17, so the stinger starts
        // clear of it and makes contact by falling. A kinematic body keeps the balloon in the air.
        var balloon = Playroom.Box("Balloon", new Vector3(2, 1, 0), new Vector3(0.3f));
        if (hasBody)
            balloon.Add(new Body { IsKinematic = true });

        var stinger = Playroom.Box("Stinger", new Vector3(2, 1.22f, 0), new Vector3(0.1f));
        stinger.Get<Collider>()!.IsTrigger = isTrigger;
        stinger.Add(new Body());
        var (felt, confirmed) = (0, 0);
        balloon.Add(new StabbableProperty()).OnStabbed.AddCallback((_, _) => felt++);
        stinger.Add(new StabAction { _eventType = eventType }).OnObjectSuccessfullyStabbed.AddCallback(_ => confirmed++);

        _room.Play(0.5f);

        // The side that is stabbed and the side that stabs must agree, so both are counted.
        Assert.Equal((stabs, stabs), (felt, confirmed));
    }

    [Fact]
    public void A_point_stabs_in_the_hand_and_in_flight_but_not_where_it_lies()
    {
        var thorn = Playroom.AddItem(new VXPhysicsInteractiveObject(), new Vector3(0.2f, 1, 0.4f));
        var action = thorn.Object.Add(new StabAction());
        thorn.Object.Add(new StabsFromHand { _InteractiveObject = thorn, _StabAction = action });
        var stabs = 0;
        var balloon = Playroom.Box("Balloon", new Vector3(2, 1, 0), new Vector3(0.3f));
        balloon.Add(new Body { IsKinematic = true });
        balloon.Add(new StabbableProperty()).OnStabbed.AddCallback((_, _) => stabs++);
        _room.Play(0.5f);
        // Touched before it was ever held, the thorn must do nothing. This also shows that the
        // later stabs are owed to the hand.
        Touch();
        Assert.Equal(0, stabs);

        _room.SqueezeRight();
        Touch();
        Assert.Equal(1, stabs);
        _room.SqueezeRight(false);
        // The thorn has just been let go and still counts as in flight.
        Touch();
        Assert.Equal(2, stabs);
        // Stopping it and letting a second pass ends the flight, so the next touch adds nothing.
        thorn.Rigidbody.velocity = Vector3.Zero;
        _room.Play(1);
        Touch();
        Assert.Equal(2, stabs);

        // Brings the balloon to the thorn and not the reverse, which leaves the thorn's grip and
        // motion alone. Taking it away again, with ticks after both moves, makes each call a new
        // contact.
        void Touch()
        {
            balloon.Transform.Position = thorn.Transform.Position;
            _room.Tick(2);
            balloon.Transform.Position = new Vector3(2, 1, 0);
            _room.Tick(2);
        }
    }
}
