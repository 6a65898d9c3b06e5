/// <summary>The hips, the waistcoat and the trousers, under a head and hands that are posed directly.</summary>
public sealed class BodyTests : IDisposable
{
    /// <summary>
    /// xUnit makes a new instance of the class for each case, so the room, the player and its
    /// outfit start afresh each time and no pose carries over.
    /// </summary>
    readonly Playroom _room = new(static () => OutfitBuilder.Place(Playroom.AddPlayer()));

    static Transform Hips => Player.instance!.Hips;

    static Transform Trousers => Scenes.FindObject("trousers")!.Transform;

    static Transform Waistcoat => Scenes.FindObject("waistcoat")!.Transform;

    public void Dispose()
    {
        // A test that provokes an error on purpose has to clear the list itself, or it fails here.
        Assert.Empty(_room.Errors);
        _room.Dispose();
    }

    [Theory]
    [InlineData(0, 40, 40, 40)] // head and hands agree
    [InlineData(0, 70, -20, 0)] // hands at right angles to the view: the head has 80 degrees of play
    [InlineData(0, 95, 170, 22)] // beyond that the hips turn towards the hands, until the head is within 80 degrees again
    [InlineData(-10, 160, 160, 160)] // a quick turn with the chin up
    [InlineData(110, 30, 30, 30)] // looking down past the vertical
    public void The_hips_turn_by_head_and_hands(float pitch, float headYaw, float handsYaw, float hipsYaw)
    {
        // The hips do not turn in the first second after a load, so that second is played out
        // before the pose changes.
        _room.Play(1);
        Stand(pitch, headYaw, handsYaw);
        _room.Play(2);
        // Comparing through the angle difference keeps a yaw such as 359 close to 0; the hips may
        // be 5 degrees off.
        Assert.Equal(0, Scalars.DeltaAngle(Hips.Euler.Y, hipsYaw), 5f);
    }

    [Fact]
    public void After_a_load_the_hips_follow_the_head_at_once_but_turn_only_after_a_second()
    {
        // Lifting the rig by 10 shows that the hips follow the head in the world and not just in
        // tracking space.
        VXCameraRig.instance.Transform.Position = new Vector3(0, 10, 0);
        Stand(0, 60, 60, head: new Vector3(0.3f, 1, 0));
        _room.Play(0.5f);
        // The head is at 10 + 1 = 11, and the hips hang 0.35 below it at 10.65, with the same 0.3
        // to the side.
        Assert.Near(new Vector3(0.3f, 10.65f, 0), Hips.Position);
        // Head and hands agree on 60 degrees, yet only half a second has passed, so the yaw is
        // still 0.
        Assert.Equal(0, Hips.Euler.Y, 0.01f);
    }

    /// <summary>
    /// The share of the hands grows with the disagreement: at 60 degrees apart the waistcoat is
    /// halfway, at 30, and at 100 degrees apart it has gone over to the hands' yaw of 0.
    /// </summary>
    [Theory]
    [InlineData(40, 40, 40)]
    [InlineData(60, 0, 30)]
    [InlineData(100, 0, 0)]
    public void The_waistcoat_follows_the_hands_the_more_they_disagree_with_the_head(float headYaw, float handsYaw, float expectedYaw)
    {
        Stand(0, headYaw, handsYaw);
        _room.Play(1);
        Assert.Equal(0, Scalars.DeltaAngle(Waistcoat.Euler.Y, expectedYaw), 1f);
    }

    [Fact]
    public void The_trousers_tip_during_a_lean_and_straighten_afterwards()
    {
        Stand(0, 0, 0, head: new Vector3(0, 1.6f, 0.4f));
        // Three ticks catch the trousers while the head's sudden move of 0.4 forwards still has
        // its effect; an up vector with Z from 0.15 to 0.35 is a tip of roughly 9 to 20 degrees.
        _room.Tick(3);
        Assert.InRange(Trousers.Up.Z, 0.15f, 0.35f);

        // The head stays where it is, so the trousers straighten by the passing of time and not
        // because the lean is undone.
        _room.Play(4);
        Assert.Equal(0, Trousers.Up.Z, 0.01f);
    }

    [Fact]
    public void The_left_trigger_calibrates_and_the_clothes_meet_at_the_hips_in_any_posture()
    {
        var calibrator = Scenes.FindFirst<PlayerIKBodyCalibrator>()!;
        // The repeated 1.8 shows that a second calibration in the same posture gives the same
        // scale instead of building on the first.
        foreach (var height in (float[])[0.8f, 1.8f, 1.8f])
        {
            Stand(0, 0, 0, head: new Vector3(0.2f, height, 0));
            _room.SqueezeLeft();
            // The trigger is let go so that the next round begins with a new press.
            _room.SqueezeLeft(false);

            Assert.Equal(height / Headset.STANDING_HEIGHT, calibrator.CalibratedScale, 0.001f);
            // The calibrated scale belongs to the body; the trousers must keep their own size
            // whatever the player's height.
            Assert.Equal(1, Trousers.Scale.X, 0.001f);
            Assert.Near(Hips.Position, Trousers.Position, 0.01f);
            Assert.Near(Hips.Position, Waistcoat.Position, 0.01f);
        }
    }

    /// <summary>
    /// With the eyes at 1.6, a thing 0.66 ahead is hidden by the body and one at 0.8 is not. With
    /// the eyes at 1 the body fades although the thing is at 0.8, because the player crouches.
    /// </summary>
    [Theory]
    [InlineData(1.6f, 0.4f, true)]
    [InlineData(1.6f, 0.66f, true)]
    [InlineData(1.6f, 0.8f, false)]
    [InlineData(1, 0.8f, true)]
    public void The_body_fades_in_a_crouch_and_when_it_hides_a_thing_until_the_player_looks_up(
        float eyeHeight,
        float thingDistance,
        bool fades
    )
    {
        var thing = Playroom.AddItem(new VXPhysicsInteractiveObject(), new Vector3(0, 0.06f, thingDistance)).Object;
        thing.SetLayer(GameLayers.INTERACTABLE);
        Stand(65, 0, 0, head: new Vector3(0, eyeHeight, 0));
        AssertVisible(!fades);

        // The thing is gone and the head is back at standing height, but the view still points 65
        // degrees down, so the body has to stay as it was. Only the view at 20 degrees brings it
        // back.
        thing.Destroy();
        Stand(65, 0, 0);
        AssertVisible(!fades);
        Stand(20, 0, 0);
        AssertVisible(true);

        void AssertVisible(bool isVisible)
        {
            // Half a second lets the fade run before the value is read.
            _room.Play(0.5f);
            Assert.All([Waistcoat, Trousers], part =>
                Assert.Equal(isVisible, part.Object.Get<Renderer>()!.GetValue(ShaderProperty.VISIBILITY, Vector4.One).X > 0.3f)
            );
        }
    }

    [Fact]
    public void The_body_is_back_where_nothing_is_hidden_though_the_player_still_looks_down()
    {
        var thing = Playroom.AddItem(new VXPhysicsInteractiveObject(), new Vector3(0, 0.06f, 0.4f)).Object;
        thing.SetLayer(GameLayers.INTERACTABLE);
        Stand(65, 0, 0);
        _room.Play(0.5f);
        Assert.Equal(0, Visibility());

        // The thing stays and the pitch is unchanged; the head moves 1.5 to the side, so the body
        // no longer covers the thing and has to return without a look upwards.
        Stand(65, 0, 0, head: new Vector3(1.5f, 1.6f, 0));
        _room.Play(0.5f);
        Assert.Equal(1, Visibility());

        static float Visibility() => Trousers.Object.Get<Renderer>()!.GetValue(ShaderProperty.VISIBILITY, Vector4.One).X;
    }

    [Fact]
    public void A_failed_calibration_keeps_the_last_record()
    {
        var body = Scenes.FindFirst<PlayerIKBody>()!;
        // Without a head target the calibration has no head tracker to measure from, so it reports
        // an error and leaves the scale at 1.
        body.BodySolver.Spine.HeadTarget = null;
        _room.SqueezeLeft();

        Assert.Equal(1, body.Calibrator.CalibratedScale);
        Assert.Contains("head tracker", Assert.Single(_room.Errors));
        // Dispose expects an empty list, so the error that was wanted is removed.
        _room.Errors.Clear();
    }

    [Fact]
    public void Calibration_hangs_new_targets_on_the_trackers_and_the_solver_reaches_them()
    {
        // The bones' local offsets add up: the head is at 1 + 0.1 + 0.9 = 2 above the root and the
        // hand at 1 + 0.1 + 0.7 - 0.4 = 1.4.
        var root = new SceneObject("Root").Transform;
        var pelvis = Child(root, 0, 1, 0);
        var spine = Child(pelvis, 0, 0.1f, 0);
        var shoulder = Child(spine, 0.2f, 0.7f, 0);
        var elbow = Child(shoulder, 0.1f, -0.4f, 0);
        var hand = Child(elbow, 0, 0, 0.4f);
        var arm = root.Object.Add(new LimbSolver { Bones = ChainSolver.BonesOf(shoulder, elbow, hand), Enabled = false });
        var solver = root.Object.Add(
            new VRBodySolver
            {
                Pelvis = pelvis,
                Head = Child(spine, 0, 0.9f, 0),
                RightArm = { Solver = arm },
                LeftArm = { PositionWeight = 1 },
            }
        );
        root.Object.Add(new VRBodyRootController());
        var (headTracker, handTracker) = (Child(null, 5, 1.6f, 0), Child(null, 5.3f, 1.1f, -0.2f));
        headTracker.Rotation = Rotations.Euler(0, 90, 0);
        _room.Tick();

        var settings = new VRBodyCalibrationSettings { HeadOffset = new Vector3(0, -0.1f, -0.1f), HandOffset = new Vector3(0, 0.05f, 0) };
        var record = Scenes.FindFirst<PlayerIKBodyCalibrator>()!.Calibrate(solver, settings, headTracker, null, null, handTracker)!.Value;
        _room.Tick(2);

        // The head target is at 1.6 - 0.1 = 1.5 and the skeleton's head at 2, which gives 1.5 / 2
        // = 0.75.
        Assert.Equal(0.75f, record.Scale, 0.001f);
        // The left arm starts with a weight of 1, so the 0 shows that calibrating without a left
        // tracker switches it off.
        Assert.Equal((null, Vector3.UnitX, 0), (record.LeftHand, record.PelvisTargetRight, solver.LeftArm.PositionWeight));
        Assert.Null(root.Object.Get<VRBodyRootController>());
        Assert.Equal(90, root.Euler.Y, 0.1f);
        // The target is a child of the tracker, so it moves along with it afterwards.
        Assert.Same(headTracker, solver.Spine.HeadTarget!.Parent);
        // The offset is turned with the tracker: at a yaw of 90 degrees, 0.1 backwards becomes 0.1
        // along negative X, from 5 to 4.9.
        Assert.Near(new Vector3(4.9f, 1.5f, 0), solver.Head.Position);
        Assert.Near(new Vector3(5.3f, 1.15f, -0.2f), hand.Position);

        static Transform Child(Transform? parent, float x, float y, float z) =>
            new SceneObject("Bone", parent) { Transform = { LocalPosition = new Vector3(x, y, z) } }.Transform;
    }

    [Fact]
    public void The_options_tracker_follows_the_head_without_turning()
    {
        var tracker = new SceneObject("Tracker").Add(new PlayerHeadOptionsPositionTracker()).Transform;
        Stand(30, 70, 0, head: new Vector3(0.3f, 1.2f, 0));
        _room.Tick(2);
        // The head's pitch of 30 and yaw of 70 must leave no trace, hence the exact identity.
        Assert.Equal((new Vector3(0.3f, 1.2f, 0), Quaternion.Identity), (tracker.Position, tracker.Rotation));
    }

    /// <summary>
    /// Poses the device only; the body reacts in the ticks that the caller plays afterwards. The
    /// hands circle the tracking origin and not the head, so a head that is moved aside leaves them
    /// in place. At a hands' yaw of 90, the right hand goes from (0.3, 1.2, 0.5) to (0.5, 1.2,
    /// -0.3).
    /// </summary>
    void Stand(float pitch, float headYaw, float handsYaw, Vector3? head = null)
    {
        _room.Device.Head = new Pose(head ?? DeviceState.Standing.Head.Position, Rotations.Euler(pitch, headYaw, 0));
        _room.MoveRight(Vector3.Transform(new Vector3(0.3f, 1.2f, 0.5f), Rotations.Euler(0, handsYaw, 0)));
        _room.MoveLeft(Vector3.Transform(new Vector3(-0.3f, 1.2f, 0.5f), Rotations.Euler(0, handsYaw, 0)));
    }
}
