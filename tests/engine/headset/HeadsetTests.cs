/// <summary>
/// Drives a simulated headset through a scripted player and checks what the headset, the input
/// functions and the application report. A call such as reaching, grabbing or waiting runs to its
/// end before it returns, and on the way invokes the callback given to the player, which ticks the
/// run and takes measurements. The assertions after the call then judge what the callback gathered.
/// Tests that pass no callback rely on the player to advance time.
/// </summary>
public sealed class HeadsetTests
{
    [Fact]
    public void A_hand_moves_at_a_human_pace_and_reports_the_motion_it_makes()
    {
        using var run = new Run();
        var fastest = 0f;
        var before = Headset.Right.Pose.Position;
        var player = new ScriptedPlayer(() =>
        {
            run.Tick();
            var now = Headset.Right.Pose.Position;
            // The reported velocity must equal the change of position since the last tick, so the
            // position before is updated only after this check.
            Assert.Near((now - before) * Time.Rate, Headset.Right.Velocity);
            fastest = Math.Max(fastest, Headset.Right.Velocity.Length());
            before = now;
        });

        var point = new Vector3(-0.3f, 1.7f, 0.5f);
        player.RightHand.ReachFor(point);
        Assert.InRange(fastest, 1.5f, 2.501f);
        // The hand stops a few centimetres short of the point instead of reaching it exactly.
        Assert.InRange(Vector3.Distance(player.RightHand.Position, point), 0.03f, 0.045f);

        player.RightHand.Turn(Vector3.UnitZ, -170);
        // The hand has just been rolled almost upside down, yet the move must still go down in the
        // world: 1.7 - 0.3 = 1.4.
        player.RightHand.Move(0, -0.3f, 0);
        Assert.Equal(1.4f, player.RightHand.Position.Y, 0.03f);
        // A point 3 metres ahead is out of reach and must raise an error rather than stretch the
        // arm.
        Assert.Throws<InvalidOperationException>(() => player.RightHand.ReachFor(new Vector3(0, 1.5f, 3)));
    }

    [Theory]
    [InlineData(Gesture.ThumbsUp, 1)]
    [InlineData(Gesture.ThumbsDown, -1)]
    public void A_thumb_sign_is_a_fist_with_the_thumb_out_and_takes_hold_of_nothing(Gesture gesture, float direction)
    {
        using var run = new Run();
        foreach (var isRight in (bool[])[true, false])
        {
            // Seconds for which the full sign is visible, added up tick by tick and started again
            // for each hand.
            var shown = 0f;
            var player = new ScriptedPlayer(() =>
            {
                run.Tick();
                var hand = isRight ? Headset.Right : Headset.Left;
                // The thumbs point towards each other, so the right hand's is opposite to its
                // right axis. A height above 0.8 keeps it within about 37 degrees of vertical.
                var thumb = hand.Pose.Right * (isRight ? -1 : 1);
                // The analogue values below exceed 0.9, yet the buttons must not count as pressed,
                // or the sign would grab things.
                Assert.False(hand.IsDown(HandButtons.Trigger | HandButtons.Grip));
                if (hand.Trigger > 0.9f && hand.Grip > 0.9f && !hand.IsTouched(HandButtons.Thumb) && thumb.Y * direction > 0.8f)
                    shown += Time.UnscaledDelta;
            });
            (isRight ? player.RightHand : player.LeftHand).Perform(gesture);
            Assert.InRange(shown, 0.8f, 2.4f);
        }
    }

    [Fact]
    public void Clapping_hands_meet_open_and_fast()
    {
        using var run = new Run();
        var nearest = float.MaxValue;
        var speed = 0f;
        new ScriptedPlayer(() =>
        {
            run.Tick();
            Assert.True(Headset.Left.Grip <= 0.35f && Headset.Right.Grip <= 0.35f);
            var gap = Vector3.Distance(Headset.Left.Pose.Position, Headset.Right.Pose.Position);
            // Keeps the right hand's speed from the tick with the smallest gap, which is the
            // moment of the clap.
            if (gap < nearest)
                (nearest, speed) = (gap, Headset.Right.Velocity.Length());
        }).RightHand.Perform(Gesture.Clap);

        Assert.InRange(nearest, 0, 0.045f);
        Assert.InRange(speed, 0.9f, 2.5f);
    }

    [Fact]
    public void A_thrown_item_lands_on_its_target()
    {
        using var run = new Run();
        var target = new Vector3(0.5f, 0.2f, 4);
        var positions = new List<Vector3>();
        Vector3? place = null;
        var velocity = Vector3.Zero;
        var player = new ScriptedPlayer(() =>
        {
            run.Tick();
            positions.Add(Headset.Right.Pose.Position);
            // A released item gets the hand's mean velocity over the last five steps.
            if (Headset.Right.WentUp(HandButtons.Trigger) && place is null)
                (place, velocity) = (positions[^1], (positions[^1] - positions[^6]) / 5 * Time.Rate);
        });
        player.LookAt(target);
        player.RightHand.Grab();
        player.RightHand.ThrowAt(target);

        // Fails clearly if the trigger was never released, before the value is read.
        Assert.NotNull(place);
        var flown = place.Value;
        // Simulates free flight: the body of the loop applies gravity, then the iterator moves the
        // item, until it has sunk to the target's height.
        for (; flown.Y > target.Y; flown += velocity * Time.Step)
            velocity.Y -= 9.81f * Time.Step;

        Assert.Near(target, flown, 0.25f);
    }

    [Fact]
    public void Recentring_centres_the_player_and_keeps_the_hands_relative_to_the_head()
    {
        using var run = new Run();
        var eyes = new SceneObject("Eyes").Add(new Camera { IsHeadTracked = true });
        var manager = eyes.Object.Add(new HmdManager());
        var player = new ScriptedPlayer();
        var recentred = 0;
        // The display is read after the manager has been added to the eyes.
        HmdManager.display!.RecenteredPose.AddCallback(() => recentred++);

        // Moves and turns the player away from the centre, so that recentring has something to
        // undo.
        player.StepTo(0.3f, 0.2f);
        player.LookAt(new Vector3(5, 1.6f, 0.2f));
        player.Wait(0.3f);
        // The hand as seen from the head, to be compared after the whole space has shifted.
        var seen = Headset.Head.ToLocal(Headset.Right.Pose);
        Assert.True(Xr.DeviceAt(XrNode.Head).TryRecentre());
        run.Tick();

        Assert.Equal(1, recentred);
        Assert.Near(new Vector3(0, Headset.STANDING_HEIGHT, 0), eyes.Transform.LocalPosition, 0.01f);
        Assert.Equal(0, Rotations.Angle(eyes.Transform.LocalRotation, Quaternion.Identity), 1f);
        Assert.Near(seen.Position, Headset.Head.ToLocal(Headset.Right.Pose).Position, 0.01f);
        // The jump of the tracking space must not be reported as motion of the hand, or a held
        // item could be flung.
        Assert.InRange(Headset.Right.Velocity.Length(), 0, 0.1f);

        manager.trackingOriginType = HmdManager.TrackingOriginType.EyeLevel;
        // Checked before the next tick: right after the change of origin, the interpolated head
        // must already agree with the current one.
        Assert.Near(Headset.Head.Position, Headset.InterpolatedHead(0.5f).Position, 0.01f);
        run.Tick();
        // With the origin at eye level, the height of the eyes is counted from 0 instead of the
        // floor.
        Assert.Equal(0, eyes.Transform.LocalPosition.Y, 0.01f);
    }

    [Fact]
    public void The_runtime_reports_a_press_once_and_for_the_right_controller()
    {
        using var run = new Run();
        var downs = 0;
        var player = new ScriptedPlayer(() =>
        {
            run.Tick();
            // Counts ticks that report a new press; holding the trigger through the wait must not
            // add any.
            downs += HmdInput.GetDown(HmdInput.RawButton.RIndexTrigger, HmdInput.Controller.RWand) ? 1 : 0;
            Assert.False(HmdInput.Get(HmdInput.RawButton.LIndexTrigger, HmdInput.Controller.LWand));
            // The right trigger asked of the left controller has to read as not pressed.
            Assert.False(HmdInput.Get(HmdInput.RawButton.RIndexTrigger, HmdInput.Controller.LWand));
        });
        player.RightHand.Grab();
        player.Wait(0.2f);

        Assert.Equal(1, downs);
        Assert.Equal(1, HmdInput.Get(HmdInput.RawAxis1D.RHandTrigger, HmdInput.Controller.RWand));
        Assert.Equal(0, HmdInput.Get(HmdInput.RawAxis1D.None, HmdInput.Controller.RWand));
    }

    [Fact]
    public void The_game_is_told_when_focus_is_lost_and_regained()
    {
        using var run = new Run();
        var player = new ScriptedPlayer();
        var heard = new List<bool>();
        // Registered first on purpose: its exception must not keep the second listener from
        // hearing the change. The log is silenced because this failure is expected.
        Application.FocusChanged.AddCallback(_ => throw new InvalidOperationException("one listener fails"));
        Application.FocusChanged.AddCallback(heard.Add);
        Log.IsSilent = true;

        player.HasFocus = false;
        player.Wait(0.1f);
        player.HasFocus = true;
        player.Wait(0.1f);
        Assert.Equal([false, true], heard);
    }
}
