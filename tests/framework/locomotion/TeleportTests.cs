/*
 * Checks teleporting from the player's side: aiming, focus, fades, event order, locks, regions,
 * the beacon and the components that react to a point. The constructor builds a small map inside
 * the playroom and puts the player at the first point, so tests start from there with an empty
 * event log. Tests either call VXTeleportManager directly or go through Look and Aim, which steer
 * the simulated headset and stick; releasing the stick is what starts the teleport. Time passes
 * only through Tick and Play, so a check made straight after a call sees just what that call did
 * at once.
 */
using static OptionsManager;
using static Vorlix.Locomotion.VXTeleportPoint;

/// <summary>Four teleport points, each connected to its neighbours. The player starts at the first.</summary>
public sealed class TeleportTests : IDisposable
{
    readonly Playroom _room;
    /// <summary>
    /// Callbacks append to this log and tests compare it as a whole, so a missing, extra or
    /// misplaced event fails. The test runner creates a new instance for each case, so it starts
    /// empty.
    /// </summary>
    readonly List<string> _events = [];
    /// <summary>
    /// These are filled by the callback given to Playroom, which has to run before that constructor
    /// returns, since the first teleport below already uses _here.
    /// </summary>
    VXTeleportRegion _hall = null!,
        _yard = null!;
    VXTeleportPoint _here = null!,
        _near = null!,
        _far = null!,
        _side = null!;

    public TeleportTests()
    {
        _room = new Playroom(() =>
        {
            // The layers must exist before the manager and the gaze controller look one up by
            // name.
            GameLayers.Define();
            // Two clearly different colours let tests tell from the colour alone which
            // accessibility is being shown.
            var colors = new VXTeleportAccessibilityData
            {
                _Settings = [new(Accessibility.Available, Color.Hex("#00FF00")), new(Accessibility.Blocked, Color.Hex("#FF0000"))],
            };
            new SceneObject("Ways").Add(
                new VXTeleportManager { _TeleportPointLayer = Layers.Find(GameLayers.TELEPORT_POINT), _AccessibilityData = colors }
            );
            _hall = new SceneObject("Hall").Add(new VXTeleportRegion { _Data = new VXTeleportRegionData { Name = "Hall" } });
            _yard = new SceneObject("Yard").Add(new VXTeleportRegion { _Data = new VXTeleportRegionData { Name = "Yard" } });
            // Near and Far lie straight ahead of Here at 3 and 8 metres, while Side is 3 metres to
            // the right. Near therefore stands between Here and Far, and a look at Side is a
            // quarter turn away.
            _here = AddPoint("Here", Vector3.Zero, _hall);
            _near = AddPoint("Near", new Vector3(0, 0, 3), _hall);
            _far = AddPoint("Far", new Vector3(0, 0, 8), _yard);
            _side = AddPoint("Side", new Vector3(3, 0, 0), _hall);
            // The links form the chain Side, Here, Near, Far. Here and Far aren't linked, nor are
            // Near and Side, and several tests rely on those gaps.
            VXTeleportPointData.LinkAll(_here.Data, _near.Data);
            VXTeleportPointData.LinkAll(_near.Data, _far.Data);
            VXTeleportPointData.LinkAll(_here.Data, _side.Data);
            // The button has to match the stick that Aim presses, or no test could aim.
            new SceneObject("Gaze").Add(
                new VXTeleportGazeController
                {
                    selectButton = VXInput.Button.Joystick,
                    layerMask = Layers.Mask(GameLayers.TELEPORT_POINT) | 1,
                }
            );
        });
        // Gives the manager a current point, so that later events have a point to leave. It
        // happens before a test subscribes and so leaves nothing in the log.
        VXTeleportManager.TeleportToPoint(_here, instantly: true);
        _room.Tick(2);
    }

    public void Dispose() => _room.Dispose();

    /// <summary>
    /// The faded teleport gives all nine entries. The instant one skips the fade to black, and it
    /// logs no entering or leaving because those two callbacks listen only for entering Far and
    /// leaving Here.
    /// </summary>
    [Fact]
    public void Teleport_events_are_raised_in_the_order_that_the_game_relies_on()
    {
        VXTeleportManager.OnTeleportStart.AddCallback((from, to) => Tell("start", from, to));
        VXTeleportManager.OnTeleportFadedToBlack.AddCallback((from, to) => Tell("black", from, to));
        VXTeleportManager.OnPlayerMoveStart.AddCallback(to => Tell("move", to));
        VXTeleportManager.OnPlayerMoveEnd.AddCallback(to => Tell("moved", to));
        VXTeleportManager.OnActivePointChanged.AddCallback(to => Tell("point", to));
        VXTeleportManager.OnRegionChanged.AddCallback((from, to) => _events.Add($"region {from?.Data.Name} {to?.Data.Name}"));
        VXTeleportManager.OnTeleportComplete.AddCallback((from, to) => Tell("complete", from, to));
        _far.OnPointEntered.AddCallback(() => _events.Add("enters"));
        _here.OnPointExited.AddCallback(() => _events.Add("leaves"));

        var ticks = 0;
        VXTeleportManager.TeleportToPoint(_far, instantly: false);
        Assert.True(VXTeleportManager.instance.IsTeleporting);
        // Counts the ticks until the teleport ends; divided by the tick rate they give the seconds
        // to compare with the announced duration.
        for (; VXTeleportManager.instance.IsTeleporting; ticks++)
            _room.Tick();

        Assert.Equal(
            [
                "start Here Far",
                "black Here Far",
                "move Far",
                "moved Far",
                "enters",
                "point Far",
                "leaves",
                "region Hall Yard",
                "complete Here Far",
            ],
            _events
        );
        Assert.Equal(VXTeleportManager.GetTeleportDuration(), ticks / (float)Time.Rate, 0.07f);

        _events.Clear();
        VXTeleportManager.TeleportToPoint(_here, instantly: true);
        Assert.Equal(["start Far Here", "move Here", "moved Here", "point Here", "region Yard Hall", "complete Far Here"], _events);

        // Neither a teleport to the current point nor one to data without a point may raise an
        // event, so the count stays at the six from before. The first also writes a log line.
        VXTeleportManager.TeleportToPoint(_here, instantly: true);
        VXTeleportManager.TeleportToPoint(new VXTeleportPointData(), instantly: false);
        Assert.Equal(6, _events.Count);
        Assert.Contains("Attempted to teleport, but the destination point is the same as the current point.", _room.LogLines);

        // A null point becomes an empty name instead of throwing.
        void Tell(string what, params VXTeleportPoint?[] points) =>
            _events.Add($"{what} {string.Join(' ', points.Select(static point => point?.Data.Name))}");
    }

    /// <summary>
    /// Runs with and without collision against static geometry, because a colliding item could be
    /// caught by the wall if it were dragged to the destination instead of being moved along with
    /// the hand.
    /// </summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void A_held_item_teleports_along_and_keeps_its_pose_in_the_hand(bool collides)
    {
        var box = Playroom.AddItem(
            new VXPhysicsInteractiveObject { physicsOptions = new() { collideWithStaticGeoWhileHeld = collides } },
            new Vector3(0.25f, 1, 0.4f)
        );
        _room.Tick(3);
        _room.SqueezeRight();
        // The position is taken in the hand's own space, so moving or turning the whole player
        // leaves it unchanged as long as the grip holds.
        var place = InHand();

        // Five metres, past a wall.
        Playroom.Box("Wall", new Vector3(0, 1, 4), new Vector3(9, 2, 0.2f));
        VXTeleportManager.TeleportToPoint(_far, instantly: false);
        _room.Play(0.7f);
        Check();

        TurningMode = VXTurningMode.Snap;
        var turning = new SceneObject("Turning").Add(new PlayerSnapTurnController());
        _room.Tick(2);
        // The stick is held for one tick, and the item is let go straight after the turn. If the
        // jump of the hand counted as motion, the item would be thrown, which the velocity check
        // below would show.
        _room.Device.Right.Stick = Vector2.UnitX;
        _room.Tick(1);
        _room.SqueezeRight(false);
        Assert.True(turning.Enabled);
        Assert.True(box.Rigidbody.velocity.Length() < 0.2f, $"It flies off with {box.Rigidbody.velocity}");
        Check();

        void Check() => Assert.Near(place, InHand(), 0.01f);

        Vector3 InHand() => _room.Right.Transform.PointToLocal(box.Transform.Position);
    }

    /// <summary>
    /// Follows one long aim through its cases: a linked point, an unlinked one, a blocked one and a
    /// lock. The rig's Z of 3 is Near's position.
    /// </summary>
    [Fact]
    public void Releasing_the_aim_teleports_to_the_point_being_looked_at()
    {
        Look(_near);
        Aim();
        Assert.True(VXTeleportManager.IsFocusing());
        Assert.True(_near.IsFocused());
        Aim(false);
        _room.Play(0.7f);
        Assert.Same(_near, VXTeleportManager.GetCurrentPoint());
        Assert.Equal(3, VXCameraRig.instance.Transform.Position.Z, 0.001f);

        // The side point isn't connected to this one, and nothing in between occludes the far point.
        Look(_side);
        Aim();
        Assert.Null(VXTeleportManager.GetFocusedPoint());
        // The stick is still held here, so focus has to follow the gaze without a new press.
        Look(_far);
        _room.Tick(2);
        Assert.Same(_far, VXTeleportManager.GetFocusedPoint());

        // A blocked point can still be focused, but not while teleporting is locked.
        _far.SetPointAccessibility(Accessibility.Blocked);
        // Releasing on a blocked point must leave the player at Near, even though the point had
        // the focus.
        Aim(false);
        _room.Play(0.7f);
        Assert.Same(_near, VXTeleportManager.GetCurrentPoint());
        Aim();
        Assert.Same(_far, VXTeleportManager.GetFocusedPoint());
        // The lock clears the focus at once: no tick lies between this call and the check.
        VXTeleportManager.AddLock(this);
        Assert.Null(VXTeleportManager.GetFocusedPoint());
    }

    /// <summary>
    /// The second aim starts while the first teleport is still running, as the check on
    /// IsTeleporting confirms. The stick isn't pressed again afterwards, so the held press must be
    /// picked up once the teleport ends. The added link makes Far reachable from both Here and
    /// Near.
    /// </summary>
    [Fact]
    public void Aiming_during_the_fade_in_focuses_the_next_point_as_soon_as_teleporting_is_allowed()
    {
        VXTeleportManager.CreateTwoWayLink(_here, _far);
        Look(_near);
        Aim();
        Aim(false);
        _room.Play(0.35f);
        Look(_far);
        Aim();
        Assert.True(VXTeleportManager.instance.IsTeleporting);
        _room.Play(0.2f);
        Assert.Same(_far, VXTeleportManager.GetFocusedPoint());
    }

    /// <summary>
    /// The point that the player stands at reports Inactive. If the doubled request took that for
    /// the point's own state, Near would stay Inactive after the player has left.
    /// </summary>
    [Fact]
    public void A_point_requested_twice_at_once_can_be_left_and_revisited()
    {
        VXTeleportManager.TeleportToPoint(_near, instantly: false);
        VXTeleportManager.TeleportToPoint(_near, instantly: false);
        _room.Play(0.7f);
        VXTeleportManager.TeleportToPoint(_here, instantly: true);
        Assert.Equal(Accessibility.Available, _near.GetAccessibility());
    }

    [Fact]
    public void A_scene_change_during_a_teleport_stays_faded_out()
    {
        Scenes.Add(new TestScene("Next"));
        VXTeleportManager.TeleportToPoint(_near, instantly: false);
        _room.Play(0.3f);
        VXSceneManager.instance.ChangeScene("Next", 0.3f);
        var lastSeen = 0f;
        // Each pass reads the fade before it ticks, so lastSeen ends as the opacity just before
        // the scene was swapped. Anything below 1 would mean that the teleport's own fade-in had
        // started to show the old scene again.
        for (var scene = Scenes.Active; Scenes.Active == scene; _room.Tick())
            lastSeen = VXFade.screenFade!.Color.A;

        Assert.Equal(1, lastSeen);
    }

    [Fact]
    public void A_connection_that_opens_at_the_current_point_can_be_used_at_once()
    {
        Look(_far);
        // Near stands between the player and Far, so it's hidden to clear the line of sight. The
        // missing link is then the only reason why Far has no focus.
        _near.SetPointAccessibility(Accessibility.Hidden);
        Aim();
        Assert.Null(VXTeleportManager.GetFocusedPoint());
        VXTeleportManager.CreateTwoWayLink(_here, _far);
        _room.Tick(2);
        Assert.Same(_far, VXTeleportManager.GetFocusedPoint());
        // The aim is still held, so removing the link must also take away a focus that was already
        // given.
        VXTeleportManager.DestroyTwoWayLink(_here, _far);
        _room.Tick(2);
        Assert.Null(VXTeleportManager.GetFocusedPoint());
    }

    /// <summary>
    /// The limit lies between 49 and 51 degrees. At 51 degrees the line of sight passes about 3.7
    /// metres beside Near's centre at its distance of 3, still within the half width of 4.5 that
    /// the collider gets below. Only the angle can cancel the teleport, not a missed collider.
    /// </summary>
    [Theory]
    [InlineData(49, true)]
    [InlineData(51, false)]
    public void Looking_away_from_a_point_cancels_the_teleport(float degrees, bool goes)
    {
        Look(_near);
        Aim();
        // The ray still hits the point's collider, but away from its centre.
        _near.Object.Get<BoxCollider>()!.Size = new Vector3(9, 3, 3);
        // Near lies straight ahead of Here, so this yaw is also the angle between the gaze and the
        // point.
        TurnHead(Rotations.Euler(0, degrees, 0));
        _room.Tick();
        Aim(false);
        Assert.Equal(goes, VXTeleportManager.instance.IsTeleporting);
    }

    /// <summary>
    /// While the player is at a point it reports Inactive, and changes are only remembered. Of the
    /// two made here, the last one, Blocked, is announced on leaving. Coming back announces
    /// Inactive and leaving again Blocked, so the remembered value survives further visits.
    /// </summary>
    [Fact]
    public void A_change_to_the_current_point_shows_after_the_player_leaves()
    {
        _here.OnPointAccessibilityChanged.AddCallback(now => _events.Add($"{now}"));
        _here.SetPointAccessibility(Accessibility.Available);
        _here.SetPointAccessibility(Accessibility.Blocked);
        Assert.Equal(Accessibility.Inactive, _here.GetAccessibility());
        VXTeleportManager.TeleportToPoint(_near, instantly: true);
        Assert.Equal(["Blocked"], _events);
        VXTeleportManager.TeleportToPoint(_here, instantly: true);
        VXTeleportManager.TeleportToPoint(_near, instantly: true);
        Assert.Equal(["Blocked", "Inactive", "Blocked"], _events);
    }

    [Fact]
    public void A_lock_lasts_until_all_its_owners_have_gone_and_makes_available_points_look_blocked()
    {
        // One owner is a component that can be destroyed with its object, the other a plain object
        // that can only give up its lock explicitly.
        var (guard, dog) = (new SceneObject("Guard").Add(new VXTeleportPoint { _Data = new() { Name = "Post" } }), new object());
        VXTeleportManager.AddLock(guard);
        VXTeleportManager.AddLock(guard);
        VXTeleportManager.AddLock(dog);
        // Under a lock, asking for the Available settings yields the red of Blocked; green returns
        // once the last lock is gone.
        Assert.Equal(Color.Hex("#FF0000"), VXTeleportManager.instance.GetSettingsForAccessibility(Accessibility.Available)?.Color);
        VXTeleportManager.SetFocusing(true);
        Assert.False(VXTeleportManager.IsFocusing());

        VXTeleportManager.RemoveLock(dog);
        // A second removal by the same owner does nothing, and the guard's lock still holds.
        VXTeleportManager.RemoveLock(dog);
        Assert.False(VXTeleportManager.CanTeleport());
        // The guard locked twice and never unlocks. Its destruction must release both, which is
        // checked after a tick so that the destruction has taken effect.
        guard.Object.Destroy();
        _room.Tick();
        Assert.True(VXTeleportManager.CanTeleport());

        VXTeleportManager.AddLock(dog);
        VXTeleportManager.RemoveAllLocks();
        Assert.True(VXTeleportManager.CanTeleport());
        Assert.Equal(Color.Hex("#00FF00"), VXTeleportManager.instance.GetSettingsForAccessibility(Accessibility.Available)?.Color);
    }

    /// <summary>
    /// The lock arrives while the screen is still fading out. A teleport that the player chose by
    /// aiming is called off and completes as Here to Here, while one started by a script goes
    /// through to Near.
    /// </summary>
    [Theory]
    [InlineData(true, "Here")]
    [InlineData(false, "Near")]
    public void A_player_who_is_locked_in_on_the_way_out_stays_unless_a_script_moves_them(bool isChosen, string end)
    {
        VXTeleportManager.OnTeleportComplete.AddCallback((from, to) => _events.Add($"{from?.Data.Name} {to.Data.Name}"));
        if (isChosen)
        {
            Look(_near);
            Aim();
            Aim(false);
        }
        else
        {
            VXTeleportManager.TeleportToPoint(_near, instantly: false);
        }

        _room.Play(0.15f);
        Assert.True(VXTeleportManager.instance.IsTeleporting);
        VXTeleportManager.AddLock(this);
        _room.Play(0.6f);
        // In both cases the fade must be fully undone, or a cancelled teleport would leave the
        // player in the dark.
        Assert.Equal((end, 0), (VXTeleportManager.GetCurrentPoint()?.Data.Name, VXFade.screenFade!.Color.A));
        Assert.Equal([$"Here {end}"], _events);
    }

    /// <summary>
    /// The first place is 1.5 metres from both Here and Near, and the tie goes to Here, which
    /// counts as current although it isn't Available. With Near blocked, even a place right on top
    /// of it yields Here.
    /// </summary>
    [Fact]
    public void Lost_items_are_recalled_to_the_nearest_available_or_current_point()
    {
        var (between, hall) = (new Vector3(0, 0, 1.5f), _hall.GetPoints().ToArray());
        Assert.Same(_here, Nearest(between));
        Assert.Same(_near, Nearest(between, banned: _here.Data));
        _near.SetPointAccessibility(Accessibility.Blocked);
        Assert.Same(_here, Nearest(new Vector3(0, 0, 3)));
        Assert.Same(_far, Nearest(between, _yard));
        Assert.Same(_side, Nearest(between, _hall, _here.Data));
        // Searching with a region and banned points must not change the region's own list.
        Assert.Equal(hall, _hall.GetPoints());

        // An inactive point can be looked up by its data but is passed over in the search for the
        // nearest. Once active it wins at a distance of 0.
        var dormant = new SceneObject("Dormant") { ActiveSelf = false, Transform = { Position = between } }.Add(
            new VXTeleportPoint
            {
                _Data = new() { Name = "Dormant" },
                _Region = _hall,
            }
        );
        Assert.Same(dormant, VXTeleportManager.GetPoint(dormant.Data));
        Assert.Same(_here, Nearest(between));
        dormant.Object.ActiveSelf = true;
        Assert.Same(dormant, Nearest(between));

        VXTeleportPoint? Nearest(Vector3 place, VXTeleportRegion? region = null, params VXTeleportPointData[] banned) =>
            VXTeleportManager.GetNearestActiveTeleportPointToPosition(place, region, banned);
    }

    /// <summary>
    /// Moving Side to the yard and back must leave it in the hall alone, at the end of the list.
    /// </summary>
    [Fact]
    public void A_point_belongs_to_one_region_and_a_duplicate_name_to_none()
    {
        _side.SetRegion(_yard);
        _side.SetRegion(_hall);
        Assert.Equal([_here, _near, _side], _hall.GetPoints());
        Assert.Equal([_far], _yard.GetPoints());

        // The twin shares Side's data, so the lookup keeps the point that came first, and the twin
        // isn't put on the teleport layer where the gaze could find it.
        var twin = new SceneObject("Twin").Add(new VXTeleportPoint { _Data = _side.Data, _Region = _hall });
        Assert.Same(_side, VXTeleportManager.GetPoint(_side.Data));
        Assert.Equal((Layers.Find(GameLayers.TELEPORT_POINT), Layers.DEFAULT), (_side.Object.Layer, twin.Object.Layer));
        twin.Object.Destroy();
        _room.Tick();
        // Destroying the twin must not remove the entry that belongs to Side.
        Assert.Same(_side, VXTeleportManager.GetPoint(_side.Data));
    }

    /// <summary>
    /// Each config places one child collider for players who come from that point, here 2 metres to
    /// the right for Here and 4 for Near. Only the collider for the current point is enabled, and
    /// none while the point is hidden.
    /// </summary>
    [Fact]
    public void A_point_uses_its_authored_aim_target_for_each_side()
    {
        var data = new VXTeleportPointData { _allPossibleConnectionConfigs = [From(_here, 2), From(_near, 4)] };
        // The links are set before the component is created from this data.
        data._defaultLinkedPoints.AddRange([_here.Data, _near.Data]);
        var shelf = new SceneObject("Shelf").Add(
            new VXTeleportPoint
            {
                _Data = data,
                _useSingleCollider = false,
                _Region = _hall,
            }
        );
        Assert.Equal(["Here_Connection True", "Near_Connection False"], Triggers());
        VXTeleportManager.TeleportToPoint(_near, instantly: true);
        Assert.Equal(["Here_Connection False", "Near_Connection True"], Triggers());
        Assert.Equal(4, shelf.Transform.Children[1].Position.X);
        shelf.SetPointAccessibility(Accessibility.Hidden);
        Assert.Equal(["Here_Connection False", "Near_Connection False"], Triggers());

        // Reads the children afresh at each call, in the order of the configs.
        IEnumerable<string> Triggers() =>
            shelf.Transform.Children.Select(static child => $"{child.Object.Name} {child.Object.Get<BoxCollider>()!.Enabled}");

        static PointConnectionConfig From(VXTeleportPoint point, float right) =>
            new(point.Data, new TransformSettings { Position = new Vector3(right, 0, 0), Scale = Vector3.One });
    }

    /// <summary>
    /// The head is 0.6 to the right of the rig's origin, so at Side it would end up at 3.6. It's
    /// held to 0.25 from the centre, at 3.25, which puts the rig at 3.25 - 0.6 = 2.65.
    /// </summary>
    [Fact]
    public void The_head_of_an_off_centre_player_stays_within_the_points_area()
    {
        _room.Device.Head = _room.Device.Head with { Position = new Vector3(0.6f, Headset.STANDING_HEIGHT, 0) };
        _room.Tick(2);
        Assert.True(_side.GetCorrectedRigPosition(out var rig, out var head));
        Assert.Equal((2.65f, 3.25f), (rig.X, head.X));
        VXTeleportManager.TeleportToPoint(_side, instantly: true);
        Assert.Equal(3.25f, VXCameraRig.instance.GetCenter().Position.X, 0.001f);

        // With snap turning the rig lands exactly on the point. The correction used above would
        // have put it at -0.35 instead.
        TurningMode = VXTurningMode.Snap;
        VXTeleportManager.TeleportToPoint(_here, instantly: true);
        Assert.Equal(Vector3.Zero, VXCameraRig.instance.Transform.Position);
    }

    /// <summary>
    /// The rig becomes a child of the point, so it has moved by the time of the check without a
    /// tick. Leaving must detach it, or the cabin would go on carrying a player who is elsewhere.
    /// </summary>
    [Fact]
    public void The_player_rides_along_with_a_moving_point()
    {
        var cabin = AddPoint("Cabin", new Vector3(1, 0, 0), _hall);
        cabin._setAsPlayerParent = true;
        VXTeleportManager.TeleportToPoint(cabin, instantly: true);
        cabin.Transform.Position += new Vector3(0, 4, 0);
        Assert.Equal(4, VXCameraRig.instance.Transform.Position.Y);
        VXTeleportManager.TeleportToPoint(_near, instantly: true);
        Assert.Null(VXCameraRig.instance.Transform.Parent);
    }

    [Fact]
    public void Items_are_placed_at_a_free_spot_or_beside_the_player()
    {
        // Without authored spots the item goes toward the place asked for, but no further than
        // 0.25 sideways from the point: an X of 9 becomes 0.25 and an X of 0 stays. The height is
        // 0.25 whatever was asked.
        Assert.Equal(new Vector3(0.25f, 0.25f, 3), _near.GetItemRetrievalPoint(new Vector3(9, 5, 3)));
        Assert.Equal(new Vector3(0, 0.25f, 3), _near.GetItemRetrievalPoint(new Vector3(0, 5, 3)));

        var spots = new[] { Spot(1), Spot(2) };
        _near._retrievalPoints = [.. spots.Select(static spot => new ItemRetrievalPoint(spot))];
        Assert.Equal(new Vector3(1, 0.2f, 3), _near.GetItemRetrievalPoint(Vector3.Zero));
        // An item at 1.1 is close enough to occupy the spot at 1, so the one at 2 is used. With
        // both taken the first spot is returned again, this time without the lift of 0.2.
        PutItem(1.1f);
        Assert.Equal(new Vector3(2, 0.2f, 3), _near.GetItemRetrievalPoint(Vector3.Zero));
        PutItem(2);
        Assert.Equal(new Vector3(1, 0, 3), _near.GetItemRetrievalPoint(Vector3.Zero));

        static Transform Spot(float x) => new SceneObject("Spot") { Transform = { Position = new Vector3(x, 0, 3) } }.Transform;

        static void PutItem(float x) =>
            Playroom
                .AddItem(new VXPhysicsInteractiveObject(), new Vector3(x, 0, 3))
                .Object.Add(new Item { _Data = NamedAssets.ItemKind("Mug") });
    }

    [Fact]
    public void A_beacon_shows_the_heads_destination_and_whether_it_is_reachable()
    {
        // The previous scene's beacon is gone.
        PutBeacon().Object.Destroy();
        _room.Tick();
        var beacon = PutBeacon();
        var (light, sparks) = (beacon._BeaconRenderer, beacon._Particles);
        Assert.False(light.Enabled);
        // The head's sideways offset carries over to the destination, so the beacon belongs at
        // (0.2, 0, 3.1) on the floor and not at Near's centre.
        _room.Device.Head = _room.Device.Head with { Position = new Vector3(0.2f, 1.6f, 0.1f) };
        Look(_near);
        Aim();
        // Gives the beacon time to fade in completely before its visibility is compared with 1.
        _room.Play(0.25f);
        Assert.Near(new Vector3(0.2f, 0, 3.1f), beacon.Transform.Position);
        Assert.Equal((true, 1, 0), (light.Enabled, light.Properties.GetFloat(ShaderProps.VISIBILITY), sparks.SpriteIndex));
        Assert.Equal(Color.Hex("#00FF00"), light.Color);

        _near.SetPointAccessibility(Accessibility.Blocked);
        // Colour and sprite must follow the change at once, without a tick: sprite 0 goes with a
        // reachable point and 1 with a blocked one.
        Assert.Equal((Color.Hex("#FF0000"), 1), (light.Color, sparks.SpriteIndex));
        VXTeleportManager.AddLock(this);
        // A lock makes the beacon fade out, so it takes a moment until both the light and the
        // particles are off.
        _room.Play(0.12f);
        Assert.False(light.Enabled || sparks.Object.ActiveSelf);

        VXTeleportManager.RemoveLock(this);
        // The stick has been held all along, so lifting the lock is enough to bring the beacon
        // back.
        _room.Tick(2);
        Assert.True(light.Enabled);

        // A point looked at during a teleport lock shows as blocked for as long as the lock lasts.
        _near.SetPointAccessibility(Accessibility.Available);
        VXTeleportManager.AddLock(this);
        Look(_side);
        Assert.Equal((true, 1), (light.Enabled, sparks.SpriteIndex));
        VXTeleportManager.RemoveLock(this);
        Assert.Equal((Color.Hex("#00FF00"), 0), (light.Color, sparks.SpriteIndex));

        // The beacon must also go out when the point it marks is destroyed while the player is
        // aiming at it.
        _side.Object.Destroy();
        _room.Play(0.15f);
        Assert.False(light.Enabled);

        static VXTeleportBeacon PutBeacon() =>
            new SceneObject("Beacon").Add(
                new VXTeleportBeacon
                {
                    _BeaconRenderer = new SceneObject("Light").Add(new MeshRenderer()),
                    _Particles = new SceneObject("Sparks").Add(new ParticleSystem()),
                }
            );
    }

    /// <summary>
    /// The digits in the size's name are centimetres: 300 by 225 gives a width of 3 and a depth of
    /// 2.25. The component turns itself off once the mesh is built, while its renderer stays on.
    /// </summary>
    [Fact]
    public void The_play_area_is_as_large_as_its_name_says()
    {
        var area = new SceneObject("Area").Add(new VXPlayArea { size = VXPlayArea.Size._300x225, heightOffset = 0.1f });
        var shown = area.Object.Get<MeshRenderer>()!;
        Assert.Equal((3, 2.25f), (area.width, area.depth));
        Assert.Equal(new Vector3(3, 0.5f, 2.25f), shown.Mesh!.Bounds.Size);
        Assert.Equal(
            ["Hidden/VX Play Area Ground", "Hidden/VX Play Area Edges"],
            shown.Materials.Select(static material => material.Shader.Name)
        );
        Assert.Equal((true, false), (shown.Enabled, area.Enabled));
        Assert.Empty(_room.Errors);
    }

    /// <summary>
    /// The delegate is called once at the start with False, since the player is at Here. Going from
    /// Near to Far keeps the lamp on without another call, because both are monitored. The call
    /// precedes each entry with a name, so the lamp has already changed when the teleport returns.
    /// </summary>
    [Fact]
    public void Components_are_enabled_while_the_player_is_at_one_of_their_points()
    {
        var lamp = new SceneObject("Lamp").Add(new Light { Enabled = false });
        var toggle = new VXToggleOnTeleport
        {
            _pointsToMonitor = [_near.Data, _far.Data],
            _componentsToToggle = [lamp],
            _delegates = on => _events.Add($"{on}"),
        };
        new SceneObject("Toggle").Add(toggle);
        foreach (var point in (VXTeleportPoint[])[_near, _far, _here])
        {
            VXTeleportManager.TeleportToPoint(point, instantly: true);
            _events.Add($"{point.Data.Name} {lamp.Enabled}");
        }

        Assert.Equal(["False", "True", "Near True", "Far True", "False", "Here False"], _events);
    }

    /// <summary>
    /// On the faded teleport the follower is already at Near's 3 when the player starts to move. On
    /// the instant one to Far it's still at 3 at that moment, not yet at 8.
    /// </summary>
    [Fact]
    public void A_points_channels_are_raised_and_a_follower_arrives_before_the_fade_in()
    {
        var (focus, enter, exit) = (new BoolEventData(), new BasicEventData(), new BasicEventData());
        focus.Subscribe(on => _events.Add($"focus {on}"));
        enter.Subscribe(() => _events.Add("enter"));
        exit.Subscribe(() => _events.Add("exit"));
        _near.Object.Add(
            new TeleportPointEvents
            {
                _TeleportPoint = _near,
                _Delegates =
                {
                    OnFocusChanged = focus,
                    OnPointEnter = enter,
                    OnPointExit = exit,
                },
            }
        );
        var follower = new SceneObject("Follower").Add(new MoveToActiveTeleportPoint()).Transform;
        VXTeleportManager.OnPlayerMoveStart.AddCallback(_ => _events.Add($"follower at {follower.Position.Z}"));

        Look(_near);
        Aim();
        Aim(false);
        _room.Play(0.7f);
        VXTeleportManager.TeleportToPoint(_far, instantly: true);
        Assert.Equal(["focus True", "focus False", "follower at 3", "enter", "follower at 3", "exit"], _events);
    }

    /// <summary>
    /// The first override for the current level wins: the one for another level is skipped and the
    /// later Available is ignored, which leaves Hidden. A point loaded from a save keeps its own
    /// Blocked.
    /// </summary>
    [Theory]
    [InlineData(false, Accessibility.Hidden)]
    [InlineData(true, Accessibility.Blocked)]
    internal void A_level_overrides_a_points_accessibility_unless_it_was_loaded_from_a_save(bool isLoaded, Accessibility expected)
    {
        var level = new LevelData();
        // The level is set before the point exists, so that the point finds it when it starts.
        new SceneObject("Levels").Add(new LevelManager()).OverrideLevelData(level);
        var data = new VXTeleportPointData
        {
            _accessibility = Accessibility.Blocked,
            _levelAccessibilityOverrides =
            [
                new(new LevelData(), Accessibility.Available),
                new(level, Accessibility.Hidden),
                new(level, Accessibility.Available),
            ],
        };
        var point = new SceneObject("Place").Add(new VXTeleportPoint { _Data = data, LoadedFromSave = isLoaded });
        _room.Tick(3);
        Assert.Equal(expected, point.GetAccessibility());
    }

    /// <summary>
    /// Override with a track plays it at the track's volume. Passthrough keeps the song and here
    /// changes only its volume to 0.25. Override without a track stops the music.
    /// </summary>
    [Fact]
    public void A_point_on_a_floor_starts_keeps_or_stops_the_music()
    {
        new SceneObject("Audio").Add(new VXAudioManager());
        VXMusicManager.OnSceneFadeIn(0);
        var track = new VXMusicTrackData { Name = "Music_Elevator" };
        Enter(
            new()
            {
                _Data = new(),
                _FloorData = new(),
                _musicBehavior = FloorTeleportPoint.MusicBehavior.Override,
                _musicTrack = track,
            }
        );
        Assert.Equal((track.Name, track.Volume), (Music.Song?.Name, Music.Volume));
        Enter(
            new()
            {
                _Data = new(),
                _FloorData = new(),
                _musicBehavior = FloorTeleportPoint.MusicBehavior.Passthrough,
                _overrideMusicVolume = true,
                _musicVol = 0.25f,
            }
        );
        Assert.Equal((track.Name, 0.25f), (Music.Song?.Name, Music.Volume));
        Enter(
            new()
            {
                _Data = new(),
                _FloorData = new(),
                _musicBehavior = FloorTeleportPoint.MusicBehavior.Override,
            }
        );
        Assert.Null(Music.Song);

        void Enter(FloorTeleportPoint point)
        {
            // The new points have no links, which doesn't matter to a teleport requested by
            // script.
            VXTeleportManager.TeleportToPoint(new SceneObject("Place").Add(point), instantly: true);
            _room.Play(1);
        }
    }

    static VXTeleportPoint AddPoint(string name, Vector3 position, VXTeleportRegion region)
    {
        var place = new SceneObject(name);
        // The position is set before the component is added, so the point never starts at the
        // origin.
        place.Transform.Position = position;
        return place.Add(
            new VXTeleportPoint
            {
                _Data = new VXTeleportPointData { Name = name },
                _Region = region,
            }
        );
    }

    /// <summary>
    /// Levels the direction, so the head turns but doesn't tilt. It's measured from the player's
    /// centre, not the rig's origin, so it also fits a head that is off centre. The point must not
    /// be the one right under the player, as the direction would then be zero.
    /// </summary>
    void Look(VXTeleportPoint point)
    {
        TurnHead(Rotations.Look((point.Transform.Position - VXCameraRig.instance.GetCenter().Position) with { Y = 0 }));
        _room.Tick(2);
    }

    /// <summary>
    /// Keeps the head's position and doesn't tick, so the caller has to before the turn has an
    /// effect.
    /// </summary>
    void TurnHead(Quaternion rotation) => _room.Device.Head = _room.Device.Head with { Rotation = rotation };

    /// <summary>
    /// Holds the stick until it's called with false, and that release starts a teleport if a
    /// reachable point has the focus. It overwrites the right hand's other pressed buttons too.
    /// </summary>
    void Aim(bool on = true)
    {
        _room.Device.Right.Pressed = on ? HandButtons.Stick : HandButtons.None;
        _room.Tick(3);
    }
}
