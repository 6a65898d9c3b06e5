/// <summary>The conditions on volumes, items and the player, in a room with two hands and a trigger volume.</summary>
public sealed class StockConditionTests : IDisposable
{
    /// <summary>
    /// The unit volume is centred here, so it spans x from -0.5 to 0.5. The other spot, at x = 3,
    /// lies well clear of it.
    /// </summary>
    static readonly Vector3 _inside = new(0, 1, 2),
        _outside = new(3, 1, 2);

    /// <summary>
    /// These three are filled by Enter, not by a constructor. A test has to call Enter before it
    /// touches them, and Dispose relies on the room being there too.
    /// </summary>
    Playroom _room = null!;
    ConditionChecker _checker = null!;
    Item _item = null!;

    /// <summary>
    /// Looked up by name on every use. PlaceItem compares kinds with ==, so repeated look-ups of
    /// one name have to give equal results.
    /// </summary>
    static ItemData Mug => NamedAssets.ItemKind("Mug");

    static ItemData Ball => NamedAssets.ItemKind("Ball");

    bool IsMet => _checker.AllConditionsMet;

    public void Dispose() => _room.Dispose();

    [Fact]
    public void A_body_stays_counted_until_its_last_collider_has_left_or_it_is_destroyed()
    {
        // Mask 1 holds just the bit of layer 0, which is what shuts out the ball on layer 5
        // further down.
        Enter(() => OnVolume(volume => new TriggerCondition { _Collider = volume, _layerMask = 1 }));
        // A second collider, 0.3 to the left of the body's centre. With the body at x = 0.7, past
        // the volume's face at 0.5, this box still spans 0.35 to 0.45 and keeps the body inside.
        _item.Object.Add(new BoxCollider { Size = new Vector3(0.1f), Centre = new Vector3(-0.3f, 0, 0) });
        var updates = 0;
        _checker._Conditions[0].OnConditionUpdated.AddCallback(() => updates++);

        Move(_item, _inside);
        Move(_item, _inside + new Vector3(0.7f, 0, 0));
        // One update for two colliders: the condition reports the body, not its parts.
        Assert.Equal((true, 1), (IsMet, updates));
        Move(_item, _outside);
        Assert.False(IsMet);

        Move(_item, _inside);
        // A destroyed body can't move out of the volume, so its count has to be dropped in another
        // way. The updates add up to 4: in, out, in, destroyed.
        _item.Object.Destroy();
        _room.Tick(3);
        Assert.Equal((false, 4), (IsMet, updates));

        var otherLayer = PlaceItem(Ball);
        otherLayer.Object.Layer = 5;
        Move(otherLayer, _inside);
        Assert.False(IsMet);
    }

    /// <summary>
    /// With 0 ticks the volume goes off and on again with no simulation step between; with 5,
    /// physics has run without it. The mug has to be found either way, though it doesn't move.
    /// </summary>
    [Theory]
    [InlineData(0)]
    [InlineData(5)]
    public void A_reactivated_volume_finds_what_is_already_inside(int ticksOff)
    {
        Enter(() => ItemIn(PlaceVolume(), Mug));
        Move(_item, _inside);
        _checker.SetActive(false);
        // The condition itself has to forget its result at once, not just the checker that reads
        // it.
        Assert.False(_checker._Conditions[0].IsMet);

        _room.Tick(ticksOff);
        _checker.SetActive(true);
        _room.Tick(3);
        Assert.True(IsMet && _checker._Conditions[0].IsMet);
    }

    [Fact]
    public void A_volume_that_is_activated_for_the_first_time_finds_what_is_already_inside()
    {
        // The mug is in place before the condition has ever been active, so there is no earlier
        // result that it could fall back on.
        Enter(() => ItemIn(PlaceVolume(), Mug), startsActive: false);
        Move(_item, _inside);
        _checker.SetActive(true);
        _room.Tick(3);
        Assert.True(IsMet);
    }

    [Fact]
    public void An_item_volume_counts_accepted_items_and_forgets_one_that_is_pocketed_inside_it()
    {
        Enter(() => ItemIn(PlaceVolume(), Mug));
        var condition = (ItemTriggerCondition)_checker._Conditions[0];
        var heard = new List<string>();
        condition.OnItemIntersect.AddCallback(item => heard.Add($"in {item.Data.Name}"));
        condition.OnItemRemoved.AddCallback(item => heard.Add($"out {item.Data.Name}"));

        // 0.3 above the centre is still within the half height of 0.5, and it leaves the centre
        // free for the mug.
        Move(PlaceItem(Ball), _inside + new Vector3(0, 0.3f, 0));
        Assert.False(IsMet);
        Move(_item, _inside);
        Assert.True(IsMet);

        // Pocketing alone has to raise the removal. The two moves that follow carry the pocketed
        // mug out and in again, and the list shows that neither is heard.
        Inventory.AddItem(_item);
        Move(_item, _outside);
        Move(_item, _inside);
        Assert.False(IsMet);
        Assert.Equal(["in Mug", "out Mug"], heard);
    }

    [Fact]
    public void A_hand_in_a_volume_counts_and_rumbles_but_only_an_empty_one_meets_it()
    {
        Enter(() =>
            OnVolume(volume => new PlayerHandTriggerCondition
            {
                _Collider = volume,
                _hapticSettings =
                {
                    vibrateOnEnter = true,
                    type = PlayerHandTriggerCondition.VibrationType.Continuous,
                    continuousIntensity = 0.5f,
                },
            })
        );
        // An item without a hand doesn't count here, but it stays in the volume as something for
        // the hand to grab.
        Move(_item, _inside);
        Assert.False(IsMet);

        // Stops 0.1 beside the mug, near enough for the squeeze to pick it up. The hand then stays
        // inside but is no longer empty, so the condition is unmet until the release.
        MoveRight(_inside + new Vector3(0.1f, 0, 0));
        Assert.True(IsMet && Headset.Right.Rumble > 0);
        _room.SqueezeRight();
        Assert.False(IsMet);
        _room.SqueezeRight(false);
        Assert.True(IsMet);

        MoveRight(_outside);
        Assert.Equal((false, 0), (IsMet, Headset.Right.Rumble));
    }

    /// <summary>
    /// The target is straight ahead, so pitch and yaw are the error of the gaze. In the one cone of
    /// 15 degrees, 12 and 12 combine to about 17 and fail, though each alone would pass. Taken
    /// apart, yaw is held to 15 and pitch to 30.
    /// </summary>
    [Theory]
    [InlineData(true, 0, 14, true)]
    [InlineData(true, 12, 12, false)]
    [InlineData(false, 0, 14, true)]
    [InlineData(false, 0, 16, false)]
    [InlineData(false, 25, 0, true)]
    [InlineData(false, 35, 0, false)]
    public void A_gaze_is_limited_by_one_cone_or_by_yaw_and_pitch(bool isOneCone, float pitch, float yaw, bool isMet)
    {
        Enter(() =>
            new PlayerGazeTargetCondition
            {
                _GazeTarget = new SceneObject("Target")
                {
                    Transform = { Position = DeviceState.Standing.Head.Position + 5 * Vector3.UnitZ },
                }.Transform,
                _lateralAngleForBoth = isOneCone,
                _lateralAngleThreshold = 15,
                _pitchAngleThreshold = 30,
            }
        );
        Assert.False(IsMet, "a checker that starts active doesn't start the polling");

        _room.Device.Head = _room.Device.Head with { Rotation = Rotations.Euler(pitch, yaw, 0) };
        // Going off and on is what starts the polling. The head is turned first, so the first poll
        // already sees the final gaze.
        _checker.SetActive(false);
        _checker.SetActive(true);
        _room.Tick(2);
        Assert.Equal(isMet, IsMet);
    }

    [Fact]
    public void Proximity_sees_a_hand_and_leaves_no_stale_result_once_deactivated()
    {
        Enter(() => PlayerNear(PlaceVolume().Transform, 0.5f));
        Assert.False(IsMet);
        // 0.4 from the volume's centre, within the distance of 0.5.
        MoveRight(_inside + new Vector3(0.4f, 0, 0));
        Assert.True(IsMet);

        // The hand leaves while nobody is watching. The last assertion comes with no tick after
        // the activation, so a kept result would show as true.
        _checker.SetActive(false);
        MoveRight(_outside);
        _checker.SetActive(true);
        Assert.False(IsMet);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_box_is_checked_at_its_interval(bool includesInventory)
    {
        Enter(() =>
            new AnyItemsWithinBoundsCondition
            {
                _bounds = Bounds.FromCentre(_inside, Vector3.One),
                _checkFrequency = 0.5f,
                _includeInventoryItems = includesInventory,
            }
        );
        // The move's three ticks have to end before the next check is due, which is why the mug is
        // inside and yet not seen. The 0.3 s that follow have to include that check.
        Move(_item, _inside);
        Assert.False(IsMet);
        _room.Play(0.3f);
        Assert.True(IsMet);

        // The pocketed mug is judged at the next check, so a whole interval of 0.5 s is played
        // before the result is read.
        Inventory.AddItem(_item);
        _room.Play(0.5f);
        Assert.Equal(includesInventory, IsMet);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Holding_survives_a_pass_from_hand_to_hand(bool byKind)
    {
        // The choice has to be made inside the callback: Enter creates the mug just before it
        // calls it, and the second form needs the mug's own object.
        Enter(() => byKind ? Holding(Mug) : Holding(_item.InteractiveObject));
        var results = new List<bool>();
        _checker.OnConditionsUpdated.AddCallback(results.Add);
        // Grabs and releases the ball first. Holding an item of another kind must not even raise
        // an update, so the list stays empty.
        Move(PlaceItem(Ball), _inside);
        MoveRight(_inside + new Vector3(0.1f, 0, 0));
        _room.SqueezeRight();
        _room.Play(0.2f);
        _room.SqueezeRight(false);
        Assert.Empty(results);

        // The hands wait on either side of the mug, which has lain at this spot since it was
        // placed.
        _room.MoveLeft(_outside - new Vector3(0.1f, 0, 0));
        MoveRight(_outside + new Vector3(0.1f, 0, 0));
        _room.SqueezeRight();
        _room.Play(0.2f);
        // The left hand takes the mug while the right one is still squeezed. A condition that
        // followed the first hand's release would add a false here, but the list has to hold a
        // single true.
        _room.SqueezeLeft();
        _room.Play(0.2f);
        Assert.Same(_room.Left, _item.InteractiveObject.GetInteractor());
        _room.SqueezeRight(false);
        _room.Play(0.2f);
        Assert.Equal([true], results);

        _room.SqueezeLeft(false);
        _room.Play(0.2f);
        Assert.Equal([true, false], results);
    }

    [Fact]
    public void The_inventory_and_selectability_are_followed_for_one_kind_of_item()
    {
        // Either branch can meet the checker, so the order matters: the mug is taken out of the
        // inventory again before it is made selectable, and the last true can come from the second
        // branch alone.
        Enter(() => AnyOf(InInventory(Mug), new ItemCanBeSelectedCondition { _ItemData = Mug }));
        Inventory.AddItem(PlaceItem(Ball));
        Assert.False(IsMet);
        Inventory.AddItem(_item);
        Assert.True(IsMet);
        Inventory.RemoveItem(_item);
        Assert.False(IsMet);
        _item.InteractiveObject.SetCanBeSelected(true);
        Assert.True(IsMet);
    }

    [Fact]
    public void Points_and_floors_follow_the_player()
    {
        Shaft shaft = null!;
        ConditionChecker upstairs = null!;
        // The second checker is made in the same callback, so that it is set up along with the
        // room and the floors it refers to.
        Enter(() =>
        {
            new SceneObject("Teleports").Add(new VXTeleportManager());
            shaft = new Shaft(2);
            upstairs = When("Upstairs", PlayerOn(shaft.Floors[1].Data));
            return PlayerAt(shaft.Floors[0].ActiveLocation!._EntryTeleportPointData!);
        });

        VXTeleportManager.TeleportToPoint(shaft.Floors[0].ActiveLocation!.EntryTeleportPoint, instantly: true);
        _room.Play(0.5f);
        Assert.Equal((true, false), (IsMet, upstairs.AllConditionsMet));

        // Standing in the cabin isn't standing at the entry point, so the first checker is unmet
        // on both rides. Going up and then down shows the floor condition both gained and lost.
        VXTeleportManager.TeleportToPoint(shaft.Cabin._TeleportPoint, instantly: true);
        foreach (var floor in (int[])[1, 0])
        {
            shaft.Cabin.MoveToFloor(shaft.Floors[floor].Data, instantly: false);
            _room.Play(15);
            Assert.Equal((false, floor == 1), (IsMet, upstairs.AllConditionsMet));
        }
    }

    [Theory]
    [InlineData("held")]
    [InlineData("item held")]
    [InlineData("pocketed")]
    [InlineData("attached")]
    [InlineData("seat taken")]
    [InlineData("selectable")]
    [InlineData("settled")]
    [InlineData("moved")]
    [InlineData("any of them")]
    public void A_condition_takes_up_what_has_happened_while_it_was_inactive(string source)
    {
        ItemAttachPoint seat = null!;
        AnchoredLever lever = null!;
        AttachableItem attachable = null!;
        Enter(() =>
        {
            seat = LooseItems.PlaceSeat(
                new SceneObject("Seat") { Transform = { Position = _inside } }.Transform,
                NamedAssets.AttachPointKind("Seat")
            );
            attachable = _item.Object.Add(
                new AttachableItem { _ItemAttachData = new() { _attachSettings = [new() { _AttachPoint = seat.Data }] } }
            );
            lever = Playroom.AddItem(
                new AnchoredLever
                {
                    _Movement = MovementData.Along(MovementData.MovementAxis.X, 80),
                    _SettleOptions = Controls.SettleAtLimits(),
                },
                2 * _outside
            );
            // "attached", "seat taken" and "any of them" have no case of their own in the second
            // switch: all three are brought about by the forced attachment in its default branch.
            return source switch
            {
                "held" => Holding(Mug),
                "item held" => Holding(_item.InteractiveObject),
                "pocketed" => InInventory(Mug),
                "attached" => Attached(attachable),
                "seat taken" => Attached(seat, Mug),
                "selectable" => new ItemCanBeSelectedCondition { _ItemData = Mug },
                "settled" => SettledAt(lever, 1),
                "moved" => MovedPast(lever, 0.9f),
                _ => AnyOf(Holding(Mug), Attached(seat)),
            };
        });
        // The mug must be selectable to be grabbed, but in the "selectable" case it has to start
        // the other way, so that the change falls into the inactive time.
        _item.InteractiveObject.SetCanBeSelected(source != "selectable");
        _checker.SetActive(false);

        switch (source)
        {
            case "held" or "item held":
                MoveRight(_outside + new Vector3(0.1f, 0, 0));
                _room.SqueezeRight();
                break;
            case "pocketed":
                Inventory.AddItem(_item);
                break;
            case "selectable":
                _item.InteractiveObject.SetCanBeSelected(true);
                break;
            case "settled" or "moved":
                lever.SettleIntoLockLocation(1, instantly: true, speedMultiplier: 1);
                break;
            default:
                attachable.ForceAttach(seat);
                break;
        }

        _room.Play(0.5f);
        Assert.False(IsMet);
        // No tick follows, so the condition has to read the present state as it is activated; the
        // event that led to it has passed.
        _checker.SetActive(true);
        Assert.True(IsMet);
    }

    [Fact]
    public void Visibility_is_read_at_the_start_and_followed_after_a_reactivation()
    {
        CharacterBase trainer = null!;
        Enter(() =>
        {
            trainer = CharacterBuilder.Place(Cast.Trainer, at: null, new Bystander());
            return IsVisible(Cast.Trainer);
        });
        Assert.True(IsMet);
        trainer.ToggleVisibility(false);
        Assert.False(IsMet);

        // Reactivated while the trainer is hidden. The true that follows can only come from
        // hearing the change, so listening has to be taken up again.
        _checker.SetActive(false);
        _checker.SetActive(true);
        trainer.ToggleVisibility(true);
        Assert.True(IsMet);
    }

    [Fact]
    public void A_missing_source_is_logged_and_the_condition_stays_unmet()
    {
        // Enter places a mug and no ball, no point has the given name, and the gaze has no target.
        // The angle of 180 rules out the direction of the gaze as the reason for staying unmet.
        Enter(() =>
            AnyOf(
                new ItemCanBeSelectedCondition { _ItemData = Ball },
                new SelectInteractiveObjectCondition { _ItemData = Ball },
                new TeleportPointFocusCondition { _TeleportPointData = new() { Name = "Nowhere" } },
                new PlayerGazeTargetCondition { _activatesItself = true, _lateralAngleThreshold = 180 }
            )
        );

        Assert.False(IsMet);
        Assert.Equal(4, _room.Errors.Count);
        Assert.All(_room.Errors, error => Assert.Contains("refers to a missing", error));
    }

    static Collider PlaceVolume() =>
        new SceneObject("Volume") { Transform = { Position = _inside } }.Add(new BoxCollider { Size = Vector3.One, IsTrigger = true });

    /// <summary>
    /// The collider is handed to the callback because the condition must refer to it before it is
    /// added to the volume's object.
    /// </summary>
    static ConditionBase OnVolume(Func<Collider, ConditionBase> create)
    {
        var volume = PlaceVolume();
        return volume.Object.Add(create(volume));
    }

    /// <summary>
    /// Other kinds start 1 above the mug, so that they don't overlap. Without gravity on release,
    /// an item stays where a hand or a test has left it.
    /// </summary>
    static Item PlaceItem(ItemData kind) =>
        Playroom
            .AddItem(
                new VXPhysicsInteractiveObject { physicsOptions = new() { enableGravityOnRelease = false } },
                _outside + (kind == Mug ? 0 : 1) * Vector3.UnitY
            )
            .Object.Add(new Item { _Data = kind });

    /// <summary>
    /// Builds the room in a fixed order: player, mug, condition, checker. The callback may
    /// therefore use _item, but not _checker, which is assigned from its result.
    /// </summary>
    void Enter(Func<ConditionBase> createCondition, bool startsActive = true)
    {
        _room = new Playroom(() =>
        {
            Playroom.AddPlayer();
            _item = PlaceItem(Mug);
            _checker = When("Checker", createCondition());
            _checker._startActive = startsActive;
        });
        // Gives the hands something a trigger volume can detect. The radius of 0.02 is small
        // enough for the hand's position to decide whether it is inside.
        foreach (var hand in (VXInteractorHand[])[_room.Left, _room.Right])
            hand.Object.Add(new SphereCollider { Radius = 0.02f, IsTrigger = true });
    }

    /// <summary>
    /// Marks the jump as a teleport and then runs three ticks, so that the volumes have reported by
    /// the time the caller asserts.
    /// </summary>
    void Move(Item item, Vector3 position)
    {
        item.Transform.Position = position;
        item.Transform.MarkTeleport();
        _room.Tick(3);
    }

    void MoveRight(Vector3 position)
    {
        _room.MoveRight(position);
        _room.Tick(8);
    }

    sealed class Bystander : CharacterBase;
}
