/// <summary>
/// Feeds poses and tracked flags from a fake headset through the tracking layer and checks the node
/// transforms that come out. A test changes _headset.State, calls _run.Tick() so that the change
/// reaches the nodes, and then reads VXTracking or VXInput. The constructor enters scene One, so
/// the head and hand nodes exist and _events holds their names before a test begins. Entering
/// another scene makes new nodes, so a transform fetched earlier is out of date from then on.
/// </summary>
public sealed class TrackingTests : IDisposable
{
    readonly Run _run = new();
    readonly FakeHeadset _headset = new();
    readonly List<string> _events = [];

    public TrackingTests()
    {
        Log.IsSilent = true;
        // Subscribed before the scene is entered, because the nodes are created on entry and their
        // events would otherwise be missed.
        VXTracking.OnNodeCreated.Subscribe((node, _) => _events.Add($"{node}"));
        TestScene.Enter("One");
    }

    public void Dispose() => _run.Dispose();

    /// <summary>
    /// Looked up on each use, since a scene change replaces the transform.
    /// </summary>
    static Transform RightHand => VXTracking.GetTransformForNode(VXNode.RightHand)!;

    [Fact]
    public void Every_scene_tracks_head_and_hands_anew()
    {
        Assert.Equal(["Head", "TrackingVolume", "RightHand", "LeftHand"], _events);
        var before = RightHand;
        TestScene.Enter("Two");
        // Four names from scene One and four from scene Two, as the list isn't cleared in between.
        Assert.Equal(8, _events.Count);
        Assert.NotSame(before, RightHand);
        Assert.Same(VXCameraRig.instance.GetCenter(), VXTracking.GetTransformForNode(VXNode.Head));
        // Asking for a node that has no device gives null and doesn't throw.
        Assert.Null(VXTracking.GetTransformForNode(VXNode.Gamepad));
    }

    [Fact]
    public void Head_and_hands_go_with_the_rig_however_it_is_turned_and_scaled()
    {
        var rig = VXCameraRig.instance.Transform;
        // A quarter turn about Y takes local (x, y, z) to (z, y, -x). The head at (0, 1.6, 0.2) is
        // scaled to (0, 2.4, 0.3), turned to (0.3, 2.4, 0) and moved to (5.3, 2.4, 0).
        rig.SetPose(new Vector3(5, 0, 0), Rotations.Euler(0, 90, 0));
        rig.LocalScale = new Vector3(1.5f);
        _headset.State.Head = new Pose(new Vector3(0, 1.6f, 0.2f), Quaternion.Identity);
        _headset.State.Right.Pose = new Pose(new Vector3(0.3f, 1, 0.5f), Rotations.Euler(0, 0, 30));
        _run.Tick();

        // Forward in tracking space is to the right in the world.
        Assert.Near(new Vector3(5.3f, 2.4f, 0), VXCameraRig.instance.GetCenter().Position);
        Assert.Near(new Vector3(5.75f, 1.5f, -0.45f), RightHand.Position);
        // The hand's own roll of 30 degrees is about its forward axis, so only the turn of the rig
        // shows here.
        Assert.Near(Vector3.UnitX, RightHand.Forward);
        Assert.Near(VXInput.GetPosition(VXInput.Controller.RHandController), RightHand.LocalPosition);
    }

    [Fact]
    public void A_hand_can_be_pinned_to_a_target_and_returns_to_its_device()
    {
        var thing = new SceneObject("Thing").Transform;
        var node = VXTracking.GetNode(VXNode.RightHand)!;
        _run.Tick();
        // Kept before the device turns, as the paused rotation has to stay at this value.
        var turned = RightHand.Rotation;
        node.TogglePositionOverride(true, thing);
        node.PauseRotationTracking(true);
        _headset.State.Right.Pose = new Pose(new Vector3(0.1f, 1.2f, 0.3f), Rotations.Euler(40, 0, 0));
        // The target moves in each round, so copying its position just once would fail from the
        // second round on.
        for (var i = 1; i < 4; i++)
        {
            thing.Position = new Vector3(i, 2, 3);
            _run.Tick();
            Assert.Equal((thing.Position, turned), (RightHand.Position, RightHand.Rotation));
        }

        // The raw position still comes from the device while the transform is pinned elsewhere.
        Assert.Equal(_headset.State.Right.Pose.Position, node.GetRawTrackedPosition());
        node.TogglePositionOverride(false);
        node.PauseRotationTracking(false);
        _run.Tick();
        Assert.Near(_headset.State.Right.Pose.Position, RightHand.LocalPosition);
        // The device's pitch of 40 degrees tilts the up axis, so this fails if rotation is still
        // paused.
        Assert.Near(_headset.State.Right.Pose.Up, RightHand.Up);
    }

    [Fact]
    public void An_attachment_finds_its_hand_in_any_creation_order()
    {
        SceneObject? early = null;
        Scenes.Add(new TestScene("Two", () =>
            {
                early = new SceneObject("Early");
                early.Transform.LocalScale = new Vector3(0.5f);
                // This helper is added while the scene is being populated, the one on Late after
                // the scene was entered.
                early.Add(new VXTrackedNodeHelper { nodeToAttachWith = VXNode.LeftHand, positionOffset = Vector3.UnitY });
            }));
        TestScene.Enter("Two");
        var late = new SceneObject("Late");
        late.Add(new VXTrackedNodeHelper { nodeToAttachWith = VXNode.RightHand, rotationOffset = new Vector3(0, 90, 0) });

        Assert.Same(VXTracking.GetTransformForNode(VXNode.LeftHand), early!.Transform.Parent);
        Assert.Equal((Vector3.UnitY, new Vector3(0.5f)), (early.Transform.LocalPosition, early.Transform.LocalScale));
        Assert.Same(RightHand, late.Transform.Parent);
        // The offset of 90 degrees about Y turns the forward axis onto the hand's right.
        Assert.Near(RightHand.Right, late.Transform.Forward);
    }

    [Fact]
    public void Lost_and_regained_tracking_are_raised_once_each()
    {
        _run.Tick();
        VXTracking.OnNodeTrackingChanged.Subscribe((node, isTracked) => _events.Add($"{node} {isTracked}"));
        _events.Clear();
        _headset.State.Left.IsTracked = false;
        _run.Tick();
        // A second tick with the same state must not raise the event again.
        _run.Tick();
        _headset.State.Left.IsTracked = true;
        _run.Tick();
        Assert.Equal(["LeftHand False", "LeftHand True"], _events);
    }

    [Fact]
    public void The_play_area_moves_with_the_player()
    {
        Assert.True(VXTracking.HasPlayspaceBounds());
        // Height doesn't count: a point 7 metres up is still inside.
        Assert.True(VXTracking.IsPointWithinPlayspaceBounds(new Vector3(0.4f, 7, -0.4f)));
        VXCameraRig.instance.Transform.Position = new Vector3(3, 0, 0);
        // With the rig at x = 3 this point is 2.6 metres from the centre, while 3.4 is only 0.4
        // away.
        Assert.False(VXTracking.IsPointWithinPlayspaceBounds(new Vector3(0.4f, 0, 0)));
        Assert.True(VXTracking.IsPointWithinPlayspaceBounds(new Vector3(3.4f, 0, 0)));
    }

    [Fact]
    public void A_node_that_is_already_tracked_is_not_created_again()
    {
        var before = RightHand;
        VXTracking.AddTrackedDeviceForNode(XrNode.RightHand);
        VXTracking.AddTrackedDeviceForNode(XrNode.GameController);
        Assert.Same(before, VXTracking.GetTransformForNode(XrNode.RightHand));
        // Counted after both calls, so a component added by either would show.
        Assert.Equal(2, Scenes.FindAll<VXTrackingNodeBase>().Count);
    }
}
