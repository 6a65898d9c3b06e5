/*
 * Tests the player's right hand in a simulated room: what it holds, what it flies out for, what it
 * touches and what it wears. The test framework constructs the class anew for each case, so each
 * gets its own Playroom, and Dispose fails the case if that room has collected errors. A test
 * places items or controls, sets the device's pose, trigger, grip or stick, lets the room tick,
 * and then reads the state of the hand and the items. Durations given in ticks are multiples of
 * Time.Rate, the ticks in one second.
 */
using static OptionsManager;

/// <summary>Carrying, the distance grab, and what a hand wears. The right hand starts palm down, at <see cref="_rest"/>.</summary>
public sealed class HavrelHandTests : IDisposable
{
    static readonly Vector3 _rest = new(0.2f, 1, 0.4f);
    /// <summary>
    /// Pitches the palm from facing down to facing along +Z, the direction in which the far targets
    /// are placed.
    /// </summary>
    static readonly Quaternion _palmAhead = Rotations.Euler(-90, 0, 0);

    readonly Playroom _room;
    Shaft _shaft = null!;

    public HavrelHandTests()
    {
        // The shaft is created inside the callback, so _shaft is null until the Playroom has run
        // it.
        _room = new Playroom(() => _shaft = new Shaft(2), hasPlayerHands: true);
        _room.Device.Head = new Pose(new Vector3(0, 1.2f, 0), Quaternion.Identity);
    }

    HavrelHand Hand => _room.Right;

    public void Dispose()
    {
        _room.Dispose();
        // Read after the room is disposed, so errors raised while it is torn down fail the test
        // too.
        Assert.Empty(_room.Errors);
    }

    /// <summary>
    /// Crosses eight ways with two kinds of item, which makes 16 cases. The test picks its action
    /// from the end of the name, so a new way must end in "teleport" or "ride", or it is run as a
    /// turn.
    /// </summary>
    public static IEnumerable<object[]> WaysOfMoving =>
        from way in (string[])
            ["teleport", "turning teleport", "instant teleport", "smooth teleport", "snap turn", "smooth turn", "ride", "instant ride"]
        from isParented in (bool[])[false, true]
        select new object[] { way, isParented };

    [Theory]
    [MemberData(nameof(WaysOfMoving))]
    public void What_is_held_keeps_its_place_in_the_hand_however_the_player_moves(string way, bool isParented)
    {
        var item = PlaceItem(_rest - 0.1f * Vector3.UnitY, isParented);
        var far = new SceneObject("Far").Add(new VXTeleportPoint { _Data = new() { Name = "Far" } });
        far.Transform.SetPose(new Vector3(-7, 0, -7), Rotations.Euler(0, 120, 0));
        // With the rig as a child of the cabin, a ride carries the player along.
        VXCameraRig.instance.Transform.SetParent(_shaft.Cabin.Transform);
        _room.Tick(2);
        _room.SqueezeRight();
        _room.Play(0.5f);
        // Measured after half a second of holding, so the item's first movement into the grip
        // isn't taken for slipping.
        var (start, inHand) = (Hand.Transform.Position, InHand());

        // Both settings are static, so they are assigned in every case and not just in the one
        // that needs them; otherwise one case could pass its value on to the next.
        VXTeleportManager.USE_ROTATION_OVERRIDE = way == "turning teleport";
        VXTeleportManager.MOVEMENT_TYPE =
            way == "smooth teleport" ? VXTeleportManager.MovementType.Smooth : VXTeleportManager.MovementType.Fade;
        if (way.EndsWith("teleport", StringComparison.Ordinal))
            VXTeleportManager.TeleportToPoint(far, instantly: way == "instant teleport");
        else if (way.EndsWith("ride", StringComparison.Ordinal))
            _shaft.Cabin.MoveToFloor(_shaft.Floors[1].Data, instantly: way == "instant ride");
        else
            StartTurning(way == "snap turn" ? VXTurningMode.Snap : VXTurningMode.Smooth);

        // Until a second after the hand has got away.
        for (var (tick, ticksAway) = (0, 0); ticksAway < Time.Rate; tick++)
        {
            Assert.True(tick < 15 * Time.Rate, "The player didn't move");
            _room.Tick();
            // The count never goes back, so a smooth turn that brings the hand round to its start
            // again only pauses it. The loop ends after one second's worth of ticks spent more
            // than 0.2 m away.
            ticksAway += Vector3.Distance(start, Hand.Transform.Position) > 0.2f ? 1 : 0;
            // Checked in every tick, also during the move itself, because an item that lags for
            // one tick and then catches up would pass a check at the end.
            Assert.True(
                Vector3.Distance(inHand.Position, InHand().Position) < 0.005f && Rotations.Angle(inHand.Rotation, InHand().Rotation) < 2,
                $"In tick {tick} it is at {InHand()}, not at {inHand}"
            );
        }

        Assert.Same(item, Hand.HeldItem);
        _room.SqueezeRight(false);
        Assert.False(item.InteractiveObject.Rigidbody.isKinematic);
        // The player may just have jumped several metres, and that jump must not be handed to the
        // item as a throw.
        Assert.InRange(item.InteractiveObject.Rigidbody.velocity.Length(), 0, 0.5f);

        // Expresses the item's pose in the hand's own space, where it stays constant if the two
        // move as one. The conjugate of a unit quaternion is its inverse.
        Pose InHand() =>
            new(
                Hand.Transform.PointToLocal(item.Transform.Position),
                Quaternion.Conjugate(Hand.Transform.Rotation) * item.Transform.Rotation
            );
    }

    [Fact]
    public void A_teleport_takes_the_hand_off_a_lever_and_nothing_is_grabbed_on_the_way()
    {
        var mount = new SceneObject("Mount") { Transform = { Position = _rest - 0.3f * Vector3.UnitY } };
        var lever = Controls.Place("lever", mount.Transform, new AnchoredLever { _Movement = Controls.LeverSwing });
        _room.Tick(2);
        _room.SqueezeRight();
        Assert.True(lever.HasInteractor());

        // The point has no pose of its own set, and the lever is in reach again afterwards, so the
        // last grab can succeed without moving the hand.
        VXTeleportManager.TeleportToPoint(
            new SceneObject("Here").Add(new VXTeleportPoint { _Data = new() { Name = "Here" } }),
            instantly: false
        );
        // No tick is run after the call, so the teleport has to release the lever at once and not
        // when the fade ends.
        Assert.False(lever.HasInteractor());
        // A fresh squeeze while the teleport is still under way. Without opening first, the
        // trigger would simply stay closed and prove nothing.
        _room.SqueezeRight(false);
        _room.SqueezeRight();
        Assert.False(lever.HasInteractor());

        _room.SqueezeRight(false);
        _room.Play(1);
        _room.SqueezeRight();
        Assert.True(lever.HasInteractor());
    }

    [Fact]
    public void Listeners_hear_of_each_item_that_is_taken_and_let_go()
    {
        var (first, second) = (PlaceItem(_rest - 0.1f * Vector3.UnitY), PlaceItem(_rest + 0.25f * Vector3.UnitX));
        var heard = new List<(string, Item)>();
        Hand.OnSelectItem.AddCallback(item => heard.Add(("take", item)));
        Hand.OnDeselectItem.AddCallback(item => heard.Add(("drop", item)));
        _room.Tick(2);

        _room.SqueezeRight();
        // Selects the second item while the first is still held, which must let go of the first
        // before the second is announced.
        Hand.ForceSelect(second.InteractiveObject);
        Assert.Same(second, Hand.HeldItem);
        _room.SqueezeRight(false);

        Assert.Equal([("take", first), ("drop", first), ("take", second), ("drop", second)], heard);
        Assert.False(Hand.IsHoldingItem);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void The_hand_flies_out_for_what_its_palm_points_at_unless_it_opens_on_the_way(bool opensEarly)
    {
        // The neighbour is nearer, 1.1 m against 1.3 m, but about 3 degrees off the palm's axis
        // (0.06 / 1.1), so choosing by distance alone would fetch the wrong one.
        var (place, aside) = (_rest + new Vector3(0, 0, 1.3f), _rest + new Vector3(0.06f, 0, 1.1f));
        var (item, neighbour) = (PlaceItem(place), PlaceItem(aside));
        _room.MoveRight(_rest, _palmAhead);
        _room.Tick(3);
        _room.SqueezeRight();
        var (farthest, fastestAtHome) = (0f, 0f);
        for (var tick = 0; tick < Time.Rate; tick++)
        {
            var before = Hand.Transform.Position;
            // For an early opening the trigger is closed in ticks 0 to 2 and open from tick 3,
            // while the hand is still on its way out.
            _room.Device.Right.Trigger = opensEarly && tick > 2 ? 0 : 1;
            _room.Tick();
            farthest = Math.Max(farthest, Vector3.Distance(_rest, Hand.Transform.Position));
            // Skipping the first ticks leaves out the departure, so this measures the step per
            // tick in the last 0.1 m of the return.
            if (tick > 5 && Vector3.Distance(_rest, before) < 0.1f)
                fastestAtHome = Math.Max(fastestAtHome, Vector3.Distance(before, Hand.Transform.Position));
        }

        Assert.InRange(farthest, opensEarly ? 0.3f : 1.1f, opensEarly ? 1 : 1.25f);
        // The upper bound demands that the hand slows down instead of snapping home. The lower
        // bound fails if no step was measured, since the value then stays 0.
        Assert.InRange(fastestAtHome, 0.001f, 0.03f);
        Assert.Equal((false, _rest), (Hand.IsFlying, Hand.Transform.Position));
        Assert.Same(opensEarly ? null : item, Hand.HeldItem);
        Assert.Near(opensEarly ? place : _rest, item.Transform.Position, opensEarly ? 0.001f : 0.12f);
        Assert.Near(aside, neighbour.Transform.Position);
        // The two items must still collide with each other once the flight is over.
        Assert.False(item.Object.Get<Collider>()!.Ignores(neighbour.Object.Get<Collider>()!));
    }

    [Fact]
    public void A_hand_in_flight_comes_along_when_the_player_is_moved()
    {
        PlaceItem(_rest + new Vector3(0, 0, 1.3f));
        var far = new SceneObject("Far") { Transform = { Position = new Vector3(-7, 0, -7) } }.Add(
            new VXTeleportPoint { _Data = new() { Name = "Far" } }
        );
        _room.MoveRight(_rest, _palmAhead);
        _room.Tick(3);
        _room.SqueezeRight();
        _room.Tick(4);
        Assert.True(Hand.IsFlying);

        VXTeleportManager.TeleportToPoint(far, instantly: true);
        for (var tick = 0; tick < Time.Rate; tick++)
        {
            _room.Tick();
            // The teleport shifts the player by about 9.9 m, so a hand that flew on in the old
            // place would be far outside this range.
            Assert.InRange(Vector3.Distance(far.Transform.Position + _rest, Hand.Transform.Position), 0, 1.3f);
        }

        Assert.False(Hand.IsFlying);
    }

    [Theory]
    [InlineData(0, 1)]
    [InlineData(0.3f, 1)]
    [InlineData(0.4f, 0)]
    public void Open_and_relaxed_hands_clap_and_closed_ones_do_not(float grip, int expectedClaps)
    {
        const float SPEED = 1.5f; // metres a second
        var claps = 0;
        PlayerHandSelfActions.OnClap.AddCallback(() => claps++);
        (_room.Device.Right.Grip, _room.Device.Left.Grip) = (grip, grip);
        // Each hand covers half of the step, hence the factor 2: both move at 1.5 m/s and the gap
        // of 0.4 m closes in about 0.13 s.
        for (var distance = 0.4f; distance > 0; distance -= 2 * SPEED / Time.Rate)
        {
            _room.MoveRight(new Vector3(distance / 2, 1, 0.4f), Rotations.Euler(0, 0, -90));
            _room.MoveLeft(new Vector3(-distance / 2, 1, 0.4f), Rotations.Euler(0, 0, 90));
            _room.Tick();
        }

        // Leaves time for a late or a second clap, which would spoil the count.
        _room.Play(0.2f);
        Assert.Equal(expectedClaps, claps);
    }

    [Theory]
    [InlineData(false, 0)]
    [InlineData(true, 2)]
    public void A_far_button_is_pushed_only_with_the_option_for_it(bool isAllowed, int expectedPushes)
    {
        var mount = new SceneObject("Mount");
        mount.Transform.SetPose(_rest + new Vector3(0, 0, 1.2f), Rotations.Euler(-90, 0, 0));
        var button = Controls.Place("button_large", mount.Transform, static move => new PushButton
        {
            _ButtonMoveParams = move,
            _deactivateAutomatically = true,
        });
        var pushes = 0;
        button.OnActivate.Subscribe(() => pushes++);
        StretchyPush = isAllowed;
        _room.MoveRight(_rest, _palmAhead);
        _room.Play(0.5f);
        // Taken before the first press, so it is the face of the button at rest.
        var surface = button.GetClosestPointOnObject(Hand.interactionCenter.Position);

        for (var press = 0; press < 2; press++)
        {
            _room.SqueezeRight();
            _room.Play(1);
            // When allowed, the palm ends 2.5 cm past the resting face, with the button pushed in.
            // Otherwise it stays 2 cm ahead of the hand's resting position, which means the hand
            // hasn't moved.
            Assert.Equal(isAllowed ? surface.Z + 0.025f : _rest.Z + 0.02f, Hand.PalmLocation.Position.Z, 0.002f);
            _room.SqueezeRight(false);
            _room.Play(1.5f);
        }

        Assert.Equal((expectedPushes, _rest), (pushes, Hand.Transform.Position));
    }

    [Theory]
    [InlineData(0, 20, true)]
    [InlineData(0.25f, 20, false)]
    [InlineData(0.25f, 0, true)]
    public void A_slack_hand_hovers_a_far_thing_only_while_it_is_looked_at(float grip, float degreesAside, bool isHovered)
    {
        var item = PlaceItem(_rest + new Vector3(0, 0, 1.3f));
        _room.MoveRight(_rest, _palmAhead);
        _room.Device.Right.Grip = grip;
        // Look aims the head straight at the item and the yaw is applied after it, so degreesAside
        // is how far the gaze is swung round the vertical. The open hand of the first case hovers
        // in spite of 20 degrees; at a grip of 0.25 the same angle loses the item.
        _room.Device.Head = _room.Device.Head with
        {
            Rotation = Rotations.Euler(0, degreesAside, 0) * Rotations.Look(item.Transform.Position - _room.Device.Head.Position),
        };
        _room.Tick(3);
        Assert.Equal(isHovered, Hand.HasHoveredInteractiveObject());
    }

    [Fact]
    public void A_hand_that_wears_a_glove_grabs_nothing_even_after_a_teleport()
    {
        var (glove, other) = (PlaceItem(new Vector3(-0.2f, 0.9f, 0.4f)), PlaceItem(new Vector3(0.6f, 0.88f, 0.4f)));
        var worn = glove.Fits(new AttachSettings { _AttachPoint = PlayerHands.AttachPoint(isRight: true), _noReactionRoutine = true });
        _room.Play(0.3f);
        _room.SqueezeLeft();
        // The left hand carries the glove over the middle first and then to a point above the
        // right hand, where opening it attaches the glove.
        _room.MoveLeft(new Vector3(0, 1.15f, 0.4f));
        _room.Play(0.3f);
        _room.MoveLeft(_rest + 0.15f * Vector3.UnitY);
        _room.Play(0.5f);
        _room.SqueezeLeft(false);
        _room.Play(0.3f);
        Assert.True(worn.IsAttached && glove.Transform.IsSelfOrDescendantOf(Hand.Transform));

        VXTeleportManager.TeleportToPoint(
            new SceneObject("Here").Add(new VXTeleportPoint { _Data = new() { Name = "Here" } }),
            instantly: true
        );
        Assert.False(GrabsOther());
        worn.Detach();
        glove.Object.Destroy();
        // The same placement and squeeze now succeed, which shows that the glove, and not the
        // distance, prevented the grab before.
        Assert.True(GrabsOther());

        bool GrabsOther()
        {
            // Placed relative to the hand's present position, because the teleport may have moved
            // it.
            other.Transform.Position = Hand.Transform.Position - 0.12f * Vector3.UnitY;
            _room.SqueezeRight(false);
            _room.SqueezeRight();
            return Hand.HeldItem == other;
        }
    }

    [Fact]
    public void The_system_menu_hides_the_hands()
    {
        var skin = Hand.Object.GetInChildren<SkinnedRenderer>()!;
        FocusManager.OnSystemPause.Run(true);
        Assert.False(skin.IsActive);
        FocusManager.OnSystemPause.Run(false);
        Assert.True(skin.IsActive);
    }

    /// <summary>
    /// With isParented the item doesn't collide with static geometry while it is held; by default
    /// it does.
    /// </summary>
    static Item PlaceItem(Vector3 position, bool isParented = false)
    {
        var thing = Playroom
            .AddItem(new VXPhysicsInteractiveObject { physicsOptions = new() { collideWithStaticGeoWhileHeld = !isParented } }, position)
            .Object;
        thing.SetLayer(GameLayers.INTERACTABLE);
        return thing.Add(new Item { _Data = new ItemData() });
    }

    void StartTurning(VXTurningMode mode)
    {
        TurningMode = mode;
        new SceneObject("Turning").Add<PlayerTurnControllerBase>(
            mode == VXTurningMode.Snap ? new PlayerSnapTurnController() : new PlayerSmoothTurnController()
        );
        // The controller gets one tick with the stick at rest before the stick is pushed. The
        // stick then stays pushed, so turning goes on for as long as the caller ticks.
        _room.Tick();
        _room.Device.Right.Stick = Vector2.UnitX;
    }
}
