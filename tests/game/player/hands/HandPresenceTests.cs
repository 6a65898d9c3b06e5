/// <summary>How the hand model and its fingers sit on what is held.</summary>
public sealed class HandPresenceTests : IDisposable
{
    /// <summary>
    /// The point where the tests hold a hand; mounts and taps are placed relative to it.
    /// </summary>
    static readonly Vector3 _rest = new(0, 1.2f, 0.5f);

    readonly Playroom _room = new(hasPlayerHands: true);

    public void Dispose()
    {
        // The room goes first, so errors raised while it is torn down are found as well.
        _room.Dispose();
        Assert.Empty(_room.Errors);
    }

    [Theory]
    [InlineData("mug_1", true)]
    [InlineData("mug_1", false)]
    [InlineData("battery", true)]
    [InlineData("box_small", false)]
    [InlineData("block_1", true)]
    [InlineData("crate", true)]
    public void A_taken_item_glides_upright_into_the_hand_however_it_lay(string name, bool isRight)
    {
        var item = Playthings.Create(name);
        var model = Take(item, isRight);

        // Take lays the item askew at (140, 40, 20) degrees. It must be within 3 degrees of
        // upright after 0.2 s, and at the palm after 0.3 s.
        _room.Play(0.2f);
        Assert.InRange(Rotations.Angle(Quaternion.Identity, item.Transform.Rotation), 0, 3);
        _room.Play(0.1f);
        // The palm's local position is applied to the model's transform, which tells where the
        // visible palm is. The check against the interactor's own palm then shows that the model
        // has not drifted from the hand that does the holding.
        var palm = model.Transform.PointToWorld(model.HandInteractor.PalmLocation.LocalPosition);
        Assert.InRange(GapTo(item, palm), 0, 0.02f);
        Assert.Near(palm, model.HandInteractor.PalmLocation.Position, 0.003f);
        // It keeps clear of the player's face, and lies on the palm's side.
        var bounds = item.Get<VXPhysicsInteractiveObject>()!.GetColliderBounds(recalculateFirst: true);
        // The player is on the lower Z side, so this is how far the item reaches back from the
        // palm towards the face: 0.24 at most.
        Assert.InRange(palm.Z - bounds.Min.Z, 0, 0.24f);
        // The right palm faces left, so the item's centre has the smaller X there, and the larger
        // one in the left hand.
        Assert.Equal(isRight, bounds.Centre.X < palm.X);
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void An_authored_grip_puts_the_handle_into_the_fist_and_the_spout_ahead_and_inwards(bool isRight)
    {
        // The handle is given in the jug's own space, and its negative X axis is the direction of
        // the spout.
        var handle = new Vector3(0.094f, 0.085f, 0);
        var jug = LooseItems
            .Place("workshop/kitchen", "jug", locator: null, mass: 0.6f)
            .HeldBy(handle, ahead: -Vector3.UnitX, inwardTurn: 50);
        var model = Take(jug.Object, isRight);
        _room.Play(0.3f);

        // Inwards is to the left for the right hand, hence a yaw of -50 there and 50 for the left.
        Assert.InRange(
            Vectors.Angle(-jug.Transform.Right, Vector3.Transform(Vector3.UnitZ, Rotations.Euler(0, isRight ? -50 : 50, 0))),
            0,
            1
        );
        Assert.Near(jug.Transform.PointToWorld(handle), model.HandInteractor.interactionCenter.Position, 0.005f);
    }

    [Theory]
    [InlineData("bee-hive/goods", "bee_stinger", true)]
    [InlineData("swamp/things", "worm", true)]
    [InlineData("swamp/things", "worm", false)]
    public void No_finger_stands_out_alone_along_a_thin_item(string file, string name, bool isRight)
    {
        var model = Take(LooseItems.Place(file, name, locator: null, mass: 0.05f).Object, isRight);
        _room.Play(0.5f);

        // How far each fingertip is ahead of the palm.
        var lengths = model.Fingers.Skip(1).Select(finger => model.Transform.PointToLocal(finger.Tip.Position).Z).ToList();
        // The thumb comes first among the fingers and is skipped. The other tips may differ by 25
        // mm in how far they reach, so one straight finger beside curled ones fails.
        Assert.True(lengths.Max() - lengths.Min() < 0.025f, $"The fingertips are {string.Join(", ", lengths)} m ahead");
    }

    [Fact]
    public void A_ball_comes_to_the_palm_without_being_turned_upright()
    {
        var ball = Playthings.Create("ball");
        var model = Take(ball, isRight: true);
        // The rotation is noted after the squeeze. Turning the ball upright from a pitch of 140
        // degrees would take far more than the 45 allowed.
        var before = ball.Transform.Rotation;
        _room.Play(0.3f);

        Assert.InRange(Rotations.Angle(before, ball.Transform.Rotation), 0, 45);
        // This measures to the ball's centre, so the distance includes its radius and must not be
        // near zero.
        Assert.InRange(
            Vector3.Distance(
                ball.Get<VXPhysicsInteractiveObject>()!.Colliders[0].bounds.Centre,
                model.HandInteractor.PalmLocation.Position
            ),
            0.05f,
            0.09f
        );
        AssertFingertipsLieOn(ball, model);
    }

    [Theory]
    [InlineData("lever", true, false)]
    [InlineData("lever", false, false)]
    [InlineData("lever", true, true)]
    [InlineData("dial", false, false)]
    public void The_hand_lies_on_a_control_and_stays_there_while_the_controller_strays(string name, bool isRight, bool isPaused)
    {
        // The mount is lowered by 0.32 for the lever and 0.13 for the dial, which brings the part
        // to be gripped up to the resting hand.
        var mount = new SceneObject("Mount")
        {
            Transform = { Position = _rest - (name == "lever" ? 0.32f : 0.13f) * Vector3.UnitY },
        }.Transform;
        var control = Controls.Place<AnchoredInteractiveObject>(
            name,
            mount,
            name == "lever"
                ? new AnchoredLever { _Movement = Controls.LeverSwing }
                : new AnchoredSpinner { _Movement = Controls.DialRotation }
        );
        var model = ModelOf(isRight);
        Move(isRight, _rest, Quaternion.Identity);
        _room.Tick(3);
        // The hand has to reach the control and close on it even while game time stands still.
        if (isPaused)
            Time.Pause(this);

        Squeeze(isRight, true);
        _room.Play(0.2f);
        // The controller moves 0.15 away with the trigger still pulled. The visible palm must stay
        // within 3 mm of the control instead of going along.
        Move(isRight, _rest + new Vector3(0.1f, 0.05f, -0.1f), Quaternion.Identity);
        _room.Play(0.3f);
        Assert.InRange(GapTo(control.Object, model.Transform.PointToWorld(model.HandInteractor.PalmLocation.LocalPosition)), 0, 0.003f);
        AssertFingertipsLieOn(control.Object, model);

        Squeeze(isRight, false);
        // After the release the model has 0.15 s to return to the strayed controller and open.
        _room.Play(0.15f);
        AssertIsOpenOnController(model);
    }

    [Fact]
    public void The_wrist_does_not_go_round_with_a_crank()
    {
        var mount = new SceneObject("Mount") { Transform = { Position = _rest - new Vector3(0, 0.19f, 0.1f) } }.Transform;
        var crank = Controls.Place("crank", mount, new AnchoredLever { _Movement = Controls.DialRotation });
        var model = ModelOf(isRight: true);
        _room.MoveRight(_rest);
        _room.Tick(3);
        _room.SqueezeRight();
        _room.Play(0.2f);
        var (position, rotation) = (model.Transform.Position, model.Transform.Rotation);

        // Half a turn carries the handle to the opposite side of its circle. The hand goes with it
        // by the diameter, 0.22, while its rotation may change by no more than a degree.
        crank.SetCurrentMovementAmount(180);
        _room.Tick(2);
        Assert.Equal(0.22f, Vector3.Distance(position, model.Transform.Position), 0.005f);
        Assert.InRange(Rotations.Angle(rotation, model.Transform.Rotation), 0, 1);
    }

    /// <summary>
    /// Take ends two ticks after the squeeze, so in the first case the mug is let go while it still
    /// glides. In the second the grip is complete and the mug vanishes from the closed hand before
    /// the trigger is released.
    /// </summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void The_hand_opens_after_an_early_release_and_after_its_item_was_destroyed(bool isDestroyed)
    {
        var mug = Playthings.Create("mug_1");
        var model = Take(mug, isRight: true);
        if (isDestroyed)
        {
            _room.Play(0.3f);
            mug.Destroy();
        }

        _room.SqueezeRight(false);
        _room.Play(0.3f);
        AssertIsOpenOnController(model);
    }

    /// <summary>
    /// The trigger curls the index finger and the grip the middle and pinky fingers. The thumb is
    /// expected to curl only in the last case, where it touches a button with both pulled.
    /// </summary>
    [Theory]
    [InlineData(0, 0, false, "")]
    [InlineData(0, 1, false, "middle pinky")]
    [InlineData(0.9f, 0, false, "index")]
    [InlineData(0.93f, 0.93f, false, "index middle pinky")]
    [InlineData(0.93f, 0.93f, true, "thumb index middle pinky")]
    public void Empty_fingers_follow_the_controller(float trigger, float grip, bool isThumbDown, string curled)
    {
        var model = ModelOf(isRight: true);
        _room.Device.Right.Trigger = trigger;
        _room.Device.Right.Grip = grip;
        _room.Device.Right.Touched = isThumbDown ? HandButtons.Primary : HandButtons.None;
        _room.Play(0.2f);

        // A tip more than 25 mm to the palm's side of the model counts as curled; the part of its
        // name before the underscore tells the finger.
        var onPalmSide = model.Fingers.Where(finger => model.Transform.PointToLocal(finger.Tip.Position).Y < -0.025f);
        Assert.Equal(curled, string.Join(' ', onPalmSide.Select(static finger => finger.Tip.Object.Name.Split('_')[0])));
    }

    [Fact]
    public void A_glove_gets_wet_under_a_tap()
    {
        var skin = _room.Right.Object.GetInChildren<SkinnedRenderer>()!;
        Spout
            .Place(
                new SceneObject("Tap") { Transform = { Position = _rest + 0.2f * Vector3.UnitY } }.Transform,
                radius: 0.013f,
                fillSpeed: 0.4f
            )
            .SetFlow(1);
        // The tap already runs but the hand is not under it, so half a second must leave the glove
        // dry. This rules out wetness that comes from the running tap alone.
        _room.Play(0.5f);
        Assert.Equal(0, skin.GetValue(ShaderProps.WETNESS_COLOR).W);

        _room.MoveRight(_rest);
        _room.Play(1);
        Assert.InRange(skin.GetValue(ShaderProps.WETNESS_COLOR).W, 0.5f, 1);
    }

    [Fact]
    public void Taking_and_dropping_leaves_no_garbage()
    {
        var mug = Playthings.Create("mug_1");
        // The first grip happens outside the measurement, so what is allocated only once does not
        // count.
        Take(mug, isRight: true);
        Assert.Equal(
            0,
            Garbage.Of(() =>
            {
                _room.SqueezeRight(false);
                _room.SqueezeRight();
                _room.Tick(15);
            })
        );
        // Had the second squeeze missed the mug, the measurement would have covered only the drop.
        Assert.True(_room.Right.IsHoldingItem);
    }

    /// <summary>Holds a hand out in a handshake, and has it take a thing that lies askew.</summary>
    PlayerIKHand Take(SceneObject thing, bool isRight)
    {
        var model = ModelOf(isRight);
        Move(isRight, _rest, CarryGrip.HandRotation(isRight));
        // The other hand waits one unit behind, where it cannot take the thing as well.
        Move(!isRight, _rest - Vector3.UnitZ, Quaternion.Identity);
        // A kinematic body does not fall or get pushed away before the hand closes.
        thing.Get<Body>()!.IsKinematic = true;
        thing.Transform.Rotation = Rotations.Euler(140, 40, 20);
        _room.Tick(2);

        var (hand, interactive) = (model.HandInteractor, thing.Get<VXInteractiveObjectBase>()!);
        // The thing is first set well out along the palm's direction, so that its closest point is
        // on the side that faces the hand. The second step shifts it until that point is 0.05 from
        // the interaction centre: a point found at 0.8 moves the thing back by 0.75. This works
        // for any shape and size.
        thing.Transform.Position = hand.interactionCenter.Position + hand.GetWorldPalmDirection();
        thing.Transform.Position +=
            hand.interactionCenter.Position
            + 0.05f * hand.GetWorldPalmDirection()
            - interactive.GetClosestPointOnObject(hand.interactionCenter.Position);
        // The hand needs these ticks to notice the thing at its new place before the trigger is
        // pulled.
        _room.Tick(2);
        Squeeze(isRight, true);
        // A grip that failed is reported here and not as a puzzling distance later on.
        Assert.Same(interactive, hand.GetSelectedInteractiveObject());
        return model;
    }

    PlayerIKHand ModelOf(bool isRight) => (isRight ? _room.Right : _room.Left).Object.GetInChildren<PlayerIKHand>()!;

    /// <summary>
    /// The conditional picks a reference, so the pose is written into the device's own state and
    /// not into a copy.
    /// </summary>
    void Move(bool isRight, Vector3 position, Quaternion rotation) =>
        (isRight ? ref _room.Device.Right : ref _room.Device.Left).Pose = new Pose(position, rotation);

    void Squeeze(bool isRight, bool on)
    {
        (isRight ? ref _room.Device.Right : ref _room.Device.Left).Trigger = on ? 1 : 0;
        // Two ticks let the hand react, so callers can check what it holds straight away.
        _room.Tick(2);
    }

    static float GapTo(SceneObject thing, Vector3 point) =>
        Vector3.Distance(point, thing.Get<VXInteractiveObjectBase>()!.GetClosestPointOnObject(point));

    /// <summary>The thumb and an outer finger may have nothing to lie on, but none may be inside.</summary>
    static void AssertFingertipsLieOn(SceneObject thing, PlayerIKHand model)
    {
        // The distance runs from the centre of the fingertip, so its radius is taken off: 0 means
        // touching and a negative gap means sunk in. No tip may sink in by 4 mm, and at least
        // three must lie within 4 mm of the surface.
        var gaps = model.Fingers.Select(finger => GapTo(thing, finger.Tip.Position) - IKFinger.RADIUS).ToList();
        Assert.True(
            gaps.Min() > -0.004f && gaps.Count(static gap => gap < 0.004f) >= 3,
            $"The fingertips are {string.Join(", ", gaps)} m off the surface"
        );
    }

    /// <summary>
    /// Open means three things together: the model is back on the controller, no finger is being
    /// solved towards a surface, and no tip is 10 mm or more to the palm's side.
    /// </summary>
    static void AssertIsOpenOnController(PlayerIKHand model)
    {
        Assert.Near(model.HandInteractor.Transform.Position, model.Transform.Position, 0.0001f);
        Assert.All(model.Fingers, finger =>
            Assert.True(
                !finger.Solver.Enabled && model.Transform.PointToLocal(finger.Tip.Position).Y > -0.01f,
                $"{finger.Tip.Object.Name} is bent"
            )
        );
    }
}
