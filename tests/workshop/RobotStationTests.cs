/// <summary>
/// Checks that a robot arm follows a glove, worn on the left hand or steered by mouse at a desk,
/// and that it stops when the glove comes off. xUnit builds a new instance for each test, so each
/// has its own visit, in which the constructor finds the claw, the glove and the arm. Two tests
/// begin with PutGloveOn and then give angles relative to the arm, through TurnGlove alone or
/// through Steer, which adds the time to settle.
/// </summary>
public sealed class RobotStationTests : IDisposable
{
    // The spring has covered all but 2 % of a turn by then.
    const float SETTLE_TIME = 6;

    readonly Visit _visit = Visit.To<Workshop>("Gym_Robot");
    readonly RoboHandInteractor _claw;
    readonly Transform _glove,
        _arm;

    public RobotStationTests()
    {
        _claw = _visit.Find<RoboHandInteractor>();
        _glove = _visit.Find<PowerGlove>().Transform;
        _arm = _visit.Find<RoboHand>().Transform;
    }

    public void Dispose() => _visit.Dispose();

    [Fact]
    public void The_robots_joints_share_the_gloves_turn_and_the_glove_rumbles_until_they_arrive()
    {
        var grip = _claw.interactionCenter;
        var resting = grip.Position;
        PutGloveOn();
        Assert.Near(resting, grip.Position, 0.1f);
        // Settling at zero first lets the turn below start from the arm's own forward direction.
        Steer(yaw: 0, pitch: 0);

        // TurnGlove and not Steer, because the next checks need the joints while they are still
        // under way.
        TurnGlove(yaw: 45, pitch: 0);
        _visit.Wait(0.5f);
        // This joint ends at 45 degrees, so 5 to 30 shows that it has started and not yet arrived.
        Assert.InRange(Yaw("arm_3"), 5, 30);
        Assert.InRange(Headset.Left.Rumble, 0.05f, 0.5f);

        _visit.Wait(10);
        // The angles are measured from the arm's base, so they add up along the chain: each of the
        // three joints contributes 45 / 3 = 15 degrees, and the claw adds nothing to the last.
        Assert.Equal([15, 30, 45, 45], [Yaw("arm_1"), Yaw("arm_2"), Yaw("arm_3"), Yaw("claw")]);
        Assert.Equal(0, Headset.Left.Rumble, 0.001f);

        float Yaw(string part) => MathF.Round(Vectors.SignedAngle(_arm.Forward, _arm.Object.Part(part).Transform.Forward, Vector3.UnitY));
    }

    [Fact]
    public void At_a_desk_the_robot_stacks_two_blocks_and_the_button_tidies_them()
    {
        // Turns degrees into mouse travel: 22 degrees are 22 * 6.25 = 137.5 pixels.
        const float PIXELS_PER_DEGREE = 6.25f;
        var player = new DeskPlayer(_visit);
        var (top, bottom) = (Visit.FindObject("block_2").Transform, Visit.FindObject("block_3").Transform);
        var home = top.Position;
        player.Grab("power_glove");
        player.Use();
        player.LookAt("block_2");
        Assert.False(player.Desk.Hints.Contains("Desk_Fetch"));

        // The glove points where the player looks, which is 7 degrees to the right.
        TurnWithMouse(right: -50, down: 0);
        // The yaw is now 7 - 50 = -43 degrees, close to the -44 at which PickUpSecondBlock finds
        // the same block.
        TurnWithMouse(right: 0, down: 42);
        // The claw stays closed while this is held. The block goes up 22 degrees, 22 to the right
        // and down 9, so it is let go 13 degrees higher than it was gripped.
        player.Hold(DesktopAction.LeftHand);
        TurnWithMouse(right: 0, down: -22);
        TurnWithMouse(right: 22, down: 0);
        TurnWithMouse(right: 0, down: 9);
        player.Release(DesktopAction.LeftHand);
        player.Use();
        Assert.Equal(0.13f, top.Position.Y - bottom.Position.Y, 0.01f);
        Assert.Equal(("power_glove", false), (DeskPlayer.HeldBy(), _claw.IsActive));

        player.PutOn("glove_seat");
        player.Click("tidy_place");
        _visit.Until(() => Vector3.Distance(home, top.Position) < 0.01f, seconds: 1);
        Assert.Empty(_visit.Errors);

        void TurnWithMouse(float right, float down)
        {
            player.TurnHand(right * PIXELS_PER_DEGREE, down * PIXELS_PER_DEGREE);
            _visit.Wait(SETTLE_TIME);
        }
    }

    [Fact]
    public void Pulling_the_glove_off_stops_the_robot_and_drops_its_load()
    {
        PutGloveOn();
        PickUpSecondBlock();
        Steer(yaw: 0, pitch: 10);

        // The right hand takes hold of the glove on the left hand and pulls it sideways, which is
        // what takes it off.
        _visit.RightHand.ReachFor(_glove.Position);
        _visit.RightHand.Grab();
        _visit.RightHand.Move(0.2f * _arm.Right);
        // Read after the pull and before the next turn, so the exact comparison below covers just
        // the time without the glove.
        var stopped = _claw.Transform.Position;
        TurnGlove(yaw: 40, pitch: 30);
        _visit.Wait(2);

        Assert.False(_claw.HasSelectedInteractiveObject());
        Assert.Equal(stopped, _claw.Transform.Position);
    }

    [Fact]
    public void Another_item_on_the_hand_leaves_the_robot_asleep()
    {
        var hand = AttachPointManager.GetAttachPoint(PlayerHands.AttachPoint(isRight: false))!;
        var ring = LooseItems
            .Place("workshop/limbs", "yarn", hand.Transform, mass: 0.1f)
            .Fits(new AttachSettings { _AttachPoint = hand.Data });

        // Without this wait the check below would also pass if the ring had not reached the hand
        // at all.
        _visit.Until(() => hand.AttachedItem == ring, seconds: 1);

        Assert.False(_claw.IsActive);
    }

    void PutGloveOn()
    {
        _visit.Player.LookAt(Visit.FindObject("block_1").Transform.Position);
        _visit.LeftHand.MoveTo(_glove.Position + _arm.DirectionToWorld(new Vector3(0.35f, 0.1f, -0.2f)));
        _visit.RightHand.ReachFor(_glove.Position);
        _visit.RightHand.Grab();
        _visit.RightHand.Move(0, 0.15f, 0);
        // Moving by the difference brings the glove itself to the left hand, wherever on the glove
        // the right hand has gripped it.
        _visit.RightHand.Move(_visit.LeftHand.Position - _glove.Position);
        _visit.RightHand.Release();
        _visit.Until(() => _claw.IsActive, seconds: 1);
        _visit.RightHand.Rest();
    }

    void PickUpSecondBlock()
    {
        // The yaw is reached at a shallow pitch first, so that the second step only lowers the
        // claw onto the block.
        Steer(yaw: -44, pitch: 20);
        Steer(yaw: -44, pitch: 42);
        _visit.LeftHand.Grab();
        Assert.Equal("block_2", _claw.GetSelectedInteractiveObject()?.Object.Name);
    }

    void Steer(float yaw, float pitch)
    {
        TurnGlove(yaw, pitch);
        _visit.Wait(SETTLE_TIME);
    }

    /// <summary>
    /// The angles are absolute, relative to the arm. The wanted rotation times the inverse of the
    /// glove's present one gives the turn still missing, so asking for yaw 45 when the glove is
    /// already there turns the hand by nothing.
    /// </summary>
    void TurnGlove(float yaw, float pitch)
    {
        var (axis, degrees) = Rotations.ToAxisAngle(_arm.Rotation * Rotations.Euler(pitch, yaw, 0) * Quaternion.Conjugate(_glove.Rotation));
        _visit.LeftHand.Turn(axis, degrees);
    }
}
