/// <summary>What is built on attach points: reactions, watchers, dispensers and time travel.</summary>
public sealed class AttachPointUseTests : IDisposable
{
    /// <summary>
    /// The dispenser's jar stands at _hand, and Take squeezes before its first move, so the right
    /// hand must already be at this spot when a test begins to take something.
    /// </summary>
    static readonly Vector3 _hand = new(0.2f, 1, 0.4f),
        _farAway = new(3, 1, 3);

    /// <summary>
    /// The dispenser tests need a pool in the room: a dropped mint goes back to it, and the same
    /// object is handed out again later.
    /// </summary>
    readonly Playroom _room = new(static () => new SceneObject("Pool").Add(new PoolManager()));

    public void Dispose() => _room.Dispose();

    [Fact]
    public void Glasses_change_their_look_on_the_head_and_a_watcher_reports_only_them()
    {
        var head = PlacePoint("PlayerHead_Glasses", _farAway);
        var (folded, worn) = (new SceneObject("Folded"), new SceneObject("Worn") { ActiveSelf = false });
        var glasses = PlaceItem("glasses", new GlassesAttachReaction { _RegularObjects = [folded], _WearableObjects = [worn] }, Seat(head));
        var hat = PlaceItem("hat", null, Seat(head));
        var heard = new List<string>();
        Channel("On").Subscribe(() => heard.Add("on"));
        Channel("Off").Subscribe(() => heard.Add("off"));
        head.Object.Add(
            new CheckForItemAttach
            {
                _AttachPointData = head.Data,
                _ItemToAttachData = ItemKind("glasses"),
                _Delegates = { OnItemAttached = Channel("On"), OnItemDetached = Channel("Off") },
            }
        );

        // No time passes between these four calls. The change of look therefore has to happen
        // inside ForceAttach and ForceDetach, not at the end of a timed reaction. The hat must
        // leave first so that the seat is free for the glasses.
        hat.ForceAttach(head);
        hat.ForceDetach();
        glasses.ForceAttach(head);
        Assert.Equal((false, true), (folded.ActiveSelf, worn.ActiveSelf));
        glasses.ForceDetach();

        Assert.Equal((true, false), (folded.ActiveSelf, worn.ActiveSelf));
        // The hat used the same point before the glasses did. A watcher that ignored
        // _ItemToAttachData would have reported on, off, on, off.
        Assert.Equal(["on", "off"], heard);
    }

    [Fact]
    public void Glasses_and_bulb_that_are_put_away_while_attached_come_back_as_loose_ones()
    {
        var (head, post) = (PlacePoint("PlayerHead_Glasses", _farAway), PlacePoint("LampPost", 2 * _farAway));
        var (folded, worn) = (new SceneObject("Folded"), new SceneObject("Worn") { ActiveSelf = false });
        var light = new SceneObject("Light").Add(new Light { Enabled = false });
        var lightbulb = light.Object.Add(new Lightbulb { _PointLight = light, _BulbRenderer = light.Object.Add(new MeshRenderer()) });
        var glasses = PlaceItem("glasses", new GlassesAttachReaction { _RegularObjects = [folded], _WearableObjects = [worn] }, Seat(head));
        var bulb = PlaceItem("bulb", new LightbulbAttachReaction { _Lightbulb = lightbulb }, Seat(post));
        glasses.ForceAttach(head);
        bulb.ForceAttach(post);
        _room.Play(0.5f);
        Assert.Equal((true, true), (worn.ActiveSelf, light.Enabled));

        // The items are switched off for two ticks and then on again for two. The checks come
        // after the second round, so they cover the state an item wakes up in, not the one it had
        // while inactive.
        foreach (var isActive in (bool[])[false, true])
        {
            glasses.Object.ActiveSelf = bulb.Object.ActiveSelf = isActive;
            _room.Tick(2);
        }

        Assert.Equal((true, false, false), (folded.ActiveSelf, worn.ActiveSelf, light.Enabled));
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void A_crank_vanishes_only_into_a_final_point(bool isFinal)
    {
        var socket = PlacePoint("Socket", _farAway);
        var crank = PlaceItem(
            "crank",
            new CrankAttachReaction(),
            new AttachSettings { _AttachPoint = socket.Data, _finalAttachPoint = isFinal }
        );

        crank.ForceAttach(socket);
        _room.Play(0.5f);

        Assert.Equal(!isFinal, crank.Object.ActiveSelf);
    }

    [Fact]
    public void A_dispenser_offers_the_next_item_after_its_delay_and_a_dropped_one_returns_to_the_pool()
    {
        // PlaceDispenser has already waited for the first mint, which is why AttachedItem can be
        // read here without another wait.
        var (_, point) = PlaceDispenser();
        var first = point.AttachedItem!;

        Take();
        _room.Play(0.7f);
        // The jar is still empty 0.7 s after the mint was pulled out and is filled by 1.1 s, which
        // brackets the spawner's delay.
        Assert.Null(point.AttachedItem);
        _room.Play(0.4f);
        Assert.NotNull(point.AttachedItem);

        // The delay counts from the last release.
        _room.SqueezeRight(false);
        _room.Play(0.8f);
        _room.SqueezeRight();
        _room.Play(0.8f);
        _room.SqueezeRight(false);
        _room.Play(0.8f);
        // The first release was 2.4 s ago by now (three waits of 0.8 s), but the last one only 0.8
        // s ago. A clock that kept running through the second grab would already have removed the
        // mint. The next 0.3 s bring it to 1.1 s.
        Assert.True(first.Object.ActiveSelf);
        _room.Play(0.3f);
        Assert.False(first.Object.ActiveSelf);

        _room.MoveRight(_hand);
        _room.Play(0.2f);
        Take();
        _room.Play(1.3f);
        // This compares instances: the third mint offered is the very object that was dropped
        // first, so it came out of the pool and was not built anew.
        Assert.Equal(first, point.AttachedItem);
        Assert.Empty(_room.Errors);
    }

    [Fact]
    public void A_dispensed_item_that_somebody_has_taken_stays_until_it_is_loose_again()
    {
        var (_, point) = PlaceDispenser();
        var mint = point.AttachedItem!;
        var palm = PlacePoint("Palm", _farAway);
        // The template gives a mint a seat for the jar only, and an item refuses a point whose
        // kind is not in its settings. The palm's kind has to be added before ForceAttach can
        // work.
        mint.ItemAttachData._attachSettings = [.. mint.ItemAttachData._attachSettings, Seat(palm)];
        Take();
        _room.Play(0.2f);
        _room.SqueezeRight(false);
        mint.ForceAttach(palm);
        // The release just before started the countdown to despawning. Three seconds is well past
        // it, so the mint survives only because it is attached. After ForceDetach the countdown
        // runs afresh.
        _room.Play(3);
        Assert.Equal(mint, palm.AttachedItem);

        mint.ForceDetach();
        _room.Play(1.1f);
        Assert.False(mint.Object.ActiveSelf);
    }

    [Fact]
    public void A_dispenser_that_is_put_away_while_it_waits_offers_one_item_afterwards()
    {
        var (spawner, point) = PlaceDispenser();
        Take();

        spawner.Object.ActiveSelf = false;
        _room.Play(2);
        // The quick on, off, on has no tick in between. If each activation started its own wait
        // and none were cancelled, several mints could arrive, so the test counts the attached
        // items.
        spawner.Object.ActiveSelf = true;
        spawner.Object.ActiveSelf = false;
        spawner.Object.ActiveSelf = true;
        _room.Play(2);

        Assert.Single(point.AttachedItems);
    }

    /// <summary>
    /// The rows cover, in order: a young item replaced by its older form, a young item without
    /// another form that travels itself, an old item that travels without ageing, and a young item
    /// whose other form does not exist in the room. The last stays in the past and logs one error.
    /// </summary>
    [Theory]
    [InlineData(TimeTravellingItem.ItemAge.Young, "hen", "hen", 1)]
    [InlineData(TimeTravellingItem.ItemAge.Young, null, "egg", 1)]
    [InlineData(TimeTravellingItem.ItemAge.Old, "hen", "egg", 0)]
    [InlineData(TimeTravellingItem.ItemAge.Young, "missing", null, 0)]
    internal void An_item_left_in_the_past_is_found_in_the_future(
        TimeTravellingItem.ItemAge age,
        string? otherForm,
        string? found,
        int agings
    )
    {
        var (past, pastFloor) = PlaceTimePoint("Past", "Future", TimeTravelAttachPoint.Period.Past);
        var (future, futureFloor) = PlaceTimePoint("Future", "Past", TimeTravelAttachPoint.Period.Future);
        var egg = PlaceTraveller("egg", age, otherForm);
        // The hen is inactive before the journey, so the lookup of the egg's other form has to
        // find inactive items too.
        PlaceTraveller("hen", TimeTravellingItem.ItemAge.Old, "egg").Object.ActiveSelf = false;
        var aged = 0;
        egg.OnAged.Subscribe(() => aged++);
        egg.MoveToAttachPoint(past);

        // Arriving at the past floor moves nothing. The transfer belongs to the arrival at the
        // future floor, which looks up the connected past point.
        pastFloor.ElevatorArrived();
        Assert.Null(future.AttachedItem);
        futureFloor.ElevatorArrived();
        _room.Play(0.5f);

        Assert.Equal((found, agings), (future.AttachedItem?.Object.Name, aged));
        // For "hen" the expected pair is (false, false): the past point is empty and the egg is
        // switched off. For "egg" it is (false, true), and for null it is (true, true), because
        // the egg never left.
        Assert.Equal((found is null, found != "hen"), (past.AttachedItem is not null, egg.Object.ActiveSelf));
        Assert.Equal(found is null ? 1 : 0, _room.Errors.Count);

        // An occupied future point takes nothing more.
        if (found is null)
            return;

        PlaceTraveller("stone", TimeTravellingItem.ItemAge.Old, null).MoveToAttachPoint(past);
        futureFloor.ElevatorArrived();
        Assert.Equal("stone", past.AttachedItem?.Object.Name);

        TimeTravellingItem PlaceTraveller(string name, TimeTravellingItem.ItemAge itemAge, string? other)
        {
            var item = PlaceItem(name, null, Seat(past), Seat(future));
            return item.Object.Add(
                new TimeTravellingItem
                {
                    _AttachableItem = item,
                    _thisItemAge = itemAge,
                    _ConnectedItemData = other is null ? null : ItemKind(other),
                }
            );
        }
    }

    static AttachSettings Seat(ItemAttachPoint point) => new() { _AttachPoint = point.Data };

    /// <summary>
    /// The name also selects the kind of point, so PlaceTimePoint can connect "Past" to "Future"
    /// before the second point exists.
    /// </summary>
    static ItemAttachPoint PlacePoint(string name, Vector3 position) =>
        LooseItems.PlaceSeat(new SceneObject(name) { Transform = { Position = position } }.Transform, AttachPointKind(name));

    static AttachableItem PlaceItem(string name, AttachReactionBase? reaction, params AttachSettings[] settings)
    {
        // Unary minus binds tighter than "with", so the item appears at (-3, 1, -3), away from the
        // hand and the points. Gravity stays off on release, so a dropped mint remains in reach of
        // an unmoved hand.
        var box = Playroom
            .AddItem(
                new VXPhysicsInteractiveObject { physicsOptions = new() { enableGravityOnRelease = false } },
                -_farAway with
                {
                    Y = 1,
                },
                size: 0.05f
            )
            .Object;
        box.Name = name;
        box.Add(new MeshRenderer { Mesh = Mesh.Quad() });
        var item = box.Add(new Item { _Data = ItemKind(name) });
        // The component joins the object disabled and is enabled only once its reaction is there
        // too. The ??= keeps a default reaction in the parameter, so the instance added to the box
        // is the one the item refers to.
        var attachable = new AttachableItem
        {
            _ItemAttachData = new() { _attachSettings = settings },
            _AttachReaction = reaction ??= new(),
            Enabled = false,
        };
        box.Add(reaction);
        item.Object.Add(attachable);
        attachable.Enabled = true;
        return attachable;
    }

    static (ItemAttachPoint, Floor) PlaceTimePoint(string name, string other, TimeTravelAttachPoint.Period period)
    {
        var floor = new SceneObject(name).Add(new Floor { _Data = new() { Name = name } });
        var point = PlacePoint(name, _farAway + new Vector3(0, (int)period, 0));
        point.Object.Add(
            new TimeTravelAttachPoint
            {
                _AttachPoint = point,
                _ConnectedAttachPointData = AttachPointKind(other),
                _ContainingFloorData = floor.Data,
                _timePeriod = period,
            }
        );
        return (point, floor);
    }

    (ItemSpawner, ItemAttachPoint) PlaceDispenser()
    {
        var point = PlacePoint("Jar", _hand);
        // The factory runs for each mint that has to be built, and gives each its own seat
        // settings and its own DespawnOnRelease.
        var mint = new Template("mint", () =>
        {
            var item = PlaceItem("mint", null, Seat(point));
            return item.Object.Add(new DespawnOnRelease { _InteractiveObject = item.InteractiveObject }).Object;
        });
        // The spawner goes on the parent of the point, so a test that deactivates spawner.Object
        // switches off the branch that holds the point as well.
        var spawner = point.Transform.Parent!.Object.Add(new ItemSpawner { _AttachPoint = point, _itemTemplate = mint });
        _room.Play(0.6f);
        return (spawner, point);
    }

    /// <summary>
    /// Pulls the item 0.3 m sideways in ten ticks and keeps the hand closed. The hand must be at
    /// the jar beforehand and ends at x = 0.5, so a second call needs a move back to _hand first.
    /// </summary>
    void Take()
    {
        _room.SqueezeRight();
        for (var i = 1; i <= 10; i++)
        {
            _room.MoveRight(_hand + new Vector3(0.03f * i, 0, 0));
            _room.Tick();
        }
    }
}
