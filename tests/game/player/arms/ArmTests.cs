/// <summary>The bendy arms in the Workshop: where they lie in the view, and how they take teleports, rides and levers.</summary>
public sealed class ArmTests : IDisposable
{
    readonly Visit _visit = Visit.To<Workshop>("Workshop_Surfaces");

    BendyLimb Arm => _visit.Find<BendyLimb>("Right arm");

    static Transform Eyes => VXCameraRig.instance.GetCenter();

    public void Dispose()
    {
        // Makes each test fail on errors that were recorded during the visit, even if its own
        // assertions hold.
        Assert.Empty(_visit.Errors);
        _visit.Dispose();
    }

    [Theory]
    [InlineData(0.05f, -0.3f, 0.65f)]
    [InlineData(0.24f, -0.05f, 0.48f)]
    [InlineData(0, 0, 0.6f)]
    [InlineData(0.1f, 0.2f, 0.45f)]
    public void The_sleeve_ends_in_the_cuff_and_enters_the_view_from_its_own_side(float right, float up, float ahead)
    {
        var hand = Player.instance!.Transform.PointToWorld(new Vector3(right, Headset.STANDING_HEIGHT + up, ahead));
        // Turns the head nine tenths of the way towards the hand's side, so the hand stays near
        // the middle of the view.
        _visit.Player.LookAt(hand with { X = Eyes.Position.X + 0.9f * (hand.X - Eyes.Position.X) });
        _visit.RightHand.MoveTo(hand);
        _visit.Wait(1);

        var cuff = Scenes.FindAll<PlayerIKHand>().Single(static model => model.HandInteractor.IsRight).ArmAttachLocation;
        // The last nine vertices are the ring at the wrist end, whose centre has to coincide with
        // the cuff.
        Assert.Near(cuff.Position, RingCentre(^9..), 0.005f);

        // The first point within a view of 70 degrees at 16:9.
        var entry = Enumerable
            .Range(0, 51)
            .Select(i => Eyes.PointToLocal(Arm.Curve.GetPoint(i / 50f)))
            .First(static point => point.X < 1.24f * point.Z && -point.Y < 0.7f * point.Z);
        // Dividing by the depth gives the place in the view. The arm has to come in from the right
        // and from below, not across the middle.
        Assert.True(entry.X > 0.5f * entry.Z && entry.Y < -0.2f * entry.Z, $"enters at {entry / entry.Z}");
        Assert.True(entry.Z > 0.15f, $"{entry.Z} m before the eyes it would fill the view");
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void The_arm_keeps_its_shape_through_a_teleport_and_an_elevator_ride(bool isRide)
    {
        _visit.StandAt(isRide ? "Elevator" : "Workshop_Surfaces");
        _visit.Wait(2);
        // The shape is the middle of the curve in the space of the eyes' parent, so the player's
        // own travel cancels out and only a lag or a stretch of the arm shows.
        var (start, shape) = (Eyes.Position, Shape());
        if (isRide)
            _visit.Find<Elevator>().MoveToNextFloor(1);
        else
            _visit.StandAt("Gym_Wardrobe");

        // Checks after every short wait, because an arm that trails for a single frame would look
        // right again at the end.
        for (var seconds = 0f; seconds < (isRide ? 10 : 1); seconds += Time.UnscaledDelta)
        {
            _visit.Wait(0.01f);
            Assert.Near(shape, Shape(), 0.03f);
        }

        // An unchanged shape proves nothing unless the player has really travelled.
        Assert.True(Vector3.Distance(start, Eyes.Position) > 10);

        Vector3 Shape() => Eyes.Parent!.PointToLocal(Arm.Curve.GetPoint(0.5f));
    }

    [Fact]
    public void A_held_lever_guides_the_wrist_until_it_is_let_go()
    {
        var lever = Scenes.FindAll<AnchoredLever>().MinBy(static lever => Vector3.Distance(lever.Transform.Position, Eyes.Position))!;
        var target = lever.BendyWristGuide!._WristTarget;
        _visit.RightHand.ReachFor(lever.Object.GetInChildren<SphereCollider>()!);
        _visit.RightHand.Grab();
        var before = target.Position;
        Assert.True(
            Vector3.Distance(before, Eyes.Position) < Vector3.Distance(lever.Transform.Position, Eyes.Position),
            "the target is on the player's side"
        );

        // Pulls against the lever's forward direction. The wrist target has to move along with the
        // lever, and the curve has to end at the target, not merely near the hand.
        _visit.RightHand.Move(-0.1f * lever.Transform.Forward);
        _visit.Wait(0.5f);
        Assert.True(Vector3.Distance(before, target.Position) > 0.05f);
        Assert.Near(target.Position, Arm.Curve.endHandle, 0.005f);

        _visit.RightHand.Release();
        // The hand goes to its resting place, so an arm still tied to the target would be caught
        // by the distance below.
        _visit.RightHand.Rest();
        Assert.True(Vector3.Distance(target.Position, Arm.Curve.endHandle) > 0.1f);
    }

    [Theory]
    [InlineData(0.2f, -0.6f, 0.3f, true)]
    [InlineData(0.45f, -0.2f, 0.45f, false)]
    [InlineData(0.1f, 0, 0.65f, false)]
    public void A_sleeve_is_drawn_only_while_its_wrist_is_out_of_the_view(float right, float up, float ahead, bool isDrawn)
    {
        // The view ends at a slope of 1.24 sideways and 0.7 downwards. The first wrist is at
        // 0.6/0.3 = 2 below and out of sight, so its sleeve is drawn; the others, at 1 and 0.15 to
        // the side, are in view.
        _visit.RightHand.MoveTo(Eyes.PointToWorld(new Vector3(right, up, ahead)));
        _visit.Wait(1);
        Assert.Equal(isDrawn, Arm._BendyRenderer.Renderer.Enabled);
    }

    /// <summary>The window's sides are at 1.24.</summary>
    [Theory]
    [InlineData("Workshop_Surfaces", 0.85f, 1.4f)]
    [InlineData("Workshop_Centre", 0.4f, 0.7f)]
    public void Resting_hands_keep_to_the_windows_corners_before_anything_near(string place, float innermost, float outermost)
    {
        _visit.StandAt(place);
        _visit.RightHand.Rest();
        _visit.Wait(1);
        var fingers = Scenes.FindAll<PlayerIKHand>().Single(static model => model.HandInteractor.IsRight).Fingers;
        // Takes the fingertip nearest to the middle as sideways distance over depth, so the result
        // does not depend on how far away the hand rests.
        Assert.InRange(
            fingers.Min(static finger => Eyes.PointToLocal(finger.Tip.Position) is var tip ? tip.X / tip.Z : 0),
            innermost,
            outermost
        );
    }

    [Theory]
    [InlineData(false, 0.032f)]
    [InlineData(true, 0.04f)]
    public void A_giant_has_thicker_sleeves(bool isGiant, float radius)
    {
        OptionsManager.CameraScaleBoost = isGiant;
        _visit.Wait(0.5f);
        var sleeve = Arm._BendyRenderer.Renderer;
        // The radius is measured in the world, from the centre of the last ring to its last
        // vertex, so the scale of the sleeve's transform is included.
        Assert.Equal(
            radius,
            Vector3.Distance(RingCentre(^9..), sleeve.Transform.PointToWorld(sleeve.Mesh!.Vertices[^1].Position)),
            0.0005f
        );
    }

    /// <summary>A ring of the sleeve has nine vertices, of which the first and the fifth face each other.</summary>
    Vector3 RingCentre(Range ring)
    {
        // The midpoint of two opposite vertices is the centre in whatever direction the ring
        // faces. The range has to begin at the start of a ring, or the two would not be opposite.
        var sleeve = Arm._BendyRenderer.Renderer;
        var vertices = sleeve.Mesh!.Vertices[ring];
        return sleeve.Transform.PointToWorld((vertices[0].Position + vertices[4].Position) / 2);
    }
}
