/// <summary>Mouse and keyboard controls, with the player at a table that has a box on it.</summary>
public sealed class MouseAndKeyboardTests : IDisposable
{
    readonly Run _run = new();
    readonly DesktopInput _desk = new();
    readonly SceneObject _box, _hand;
    /// <summary>
    /// Highest speed of the right hand's pose, in metres per second, since a test last set it to
    /// zero. Wait keeps it up to date.
    /// </summary>
    float _fastest;

    /// <summary>
    /// The table's top is at 0.5 + 0.5 = 1 m. The box starts with its underside at 1.001 m, and the
    /// wait at the end lets it settle to the centre height of 1.05 that the tests compare with. The
    /// hand has a kinematic body, so it can push the box without being pushed back.
    /// </summary>
    public MouseAndKeyboardTests()
    {
        Block("Floor", new Vector3(0, -0.1f, 0), new Vector3(9, 0.2f, 9));
        Block("Table", new Vector3(0, 0.5f, 0.75f), new Vector3(2, 1, 0.7f));
        _box = Block("Box", new Vector3(0, 1.051f, 0.65f), new Vector3(0.1f));
        _box.Add(new Body { Mass = 0.3f });

        var player = new SceneObject("Player");
        new SceneObject("Eyes", player.Transform).Add(new Camera { IsHeadTracked = true });
        _hand = new SceneObject("Hand", player.Transform);
        _hand.Add(new BoxCollider { Size = new Vector3(0.09f, 0.04f, 0.1f) });
        _hand.Add(new Body { IsKinematic = true });
        Headset.Source = new MouseAndKeyboard(_desk);
        Wait(1);
    }

    public void Dispose() => _run.Dispose();

    [Fact]
    public void A_hand_hovers_beside_the_gaze_target_and_reaches_in_on_a_click()
    {
        LookAt(_box);
        Wait(1);
        // Near enough to show what is aimed at, but the box must not have been touched: the next
        // check allows it 2 mm.
        Assert.InRange(Gap, 0.06f, 0.16f);
        Assert.Equal(0, Vector3.Distance(_box.Transform.Position, new Vector3(0, 1.05f, 0.65f)), 0.002f);
        Assert.False(Headset.Right.IsDown(HandButtons.Trigger));

        // Clears the speed that the hand gained while following the gaze, so that only the reach
        // is measured.
        _fastest = 0;
        _desk.Press(DesktopAction.RightHand);
        Wait(1);
        Assert.InRange(Gap, 0.01f, 0.06f);
        Assert.True(Headset.Right.IsDown(HandButtons.Trigger) && Headset.Right.IsDown(HandButtons.Grip));
        // The lower bound proves that the hand travelled, the upper one that it kept to 2.5 m/s
        // instead of jumping to the box.
        Assert.InRange(_fastest, 0.3f, 2.501f);

        _desk.Release(DesktopAction.RightHand);
        Wait(0.5f);
        Assert.False(Headset.Right.IsDown(HandButtons.Trigger));
    }

    [Fact]
    public void The_player_leans_towards_a_distant_item_and_stays_while_holding_it()
    {
        // Kinematic, so that the box stays where it is put and a touch cannot shift it during the
        // reach.
        _box.Get<Body>()!.IsKinematic = true;
        _box.Transform.Position = new Vector3(0.2f, 1.051f, 1);
        LookAt(_box);
        _desk.Press(DesktopAction.RightHand);
        Wait(1.5f);
        Assert.InRange(Gap, 0.01f, 0.06f);
        Assert.True(Headset.Head.Position.Z > 0.1f);

        _desk.Release(DesktopAction.RightHand);
        Wait(1);
        // The lean belongs to the reach: once the button is up, the head returns to where it
        // stood.
        Assert.Equal(0, Headset.Head.Position.Z, 0.01f);
    }

    [Fact]
    public void An_open_hand_pushes_movable_objects()
    {
        LookAt(_box);
        // Touch is pressed before the hand's button, so the whole reach is made with an open hand.
        _desk.Press(DesktopAction.Touch);
        _desk.Press(DesktopAction.RightHand);
        Wait(1.5f);
        Assert.False(Headset.Right.IsDown(HandButtons.Trigger | HandButtons.Grip));
        Assert.True(Vector3.Distance(_box.Transform.Position, new Vector3(0, 1.05f, 0.65f)) > 0.05f, $"The box still stands at {_box.Transform.Position}");
    }

    [Fact]
    public void A_fixed_hand_keeps_its_place_and_its_grip_while_the_other_one_works()
    {
        LookAt(_box);
        _desk.Press(DesktopAction.RightHand);
        Wait(1);
        // The lock is set while the button is still down. Letting go of the button afterwards must
        // then not open the hand.
        Tap(DesktopAction.LockHand);
        _desk.Release(DesktopAction.RightHand);
        var place = Headset.Right.Pose;

        // A large turn of the view, which would carry a hand that still followed the gaze far away
        // from its place.
        _desk.MoveMouse(600, -200);
        Wait(0.5f);
        _desk.Press(DesktopAction.LeftHand);
        Wait(1);
        Assert.Equal(0, Vector3.Distance(place.Position, Headset.Right.Pose.Position), 0.002f);
        Assert.True(Headset.Right.IsDown(HandButtons.Trigger) && Headset.Left.IsDown(HandButtons.Trigger));

        // Another press of the hand's own button ends the lock, and the grip with it.
        Tap(DesktopAction.RightHand);
        Wait(0.5f);
        Assert.False(Headset.Right.IsDown(HandButtons.Trigger));
    }

    [Fact]
    public void The_mouse_turns_a_gripping_hand_in_place_of_the_head()
    {
        LookAt(_box);
        _desk.Press(DesktopAction.RightHand);
        Wait(1);
        var (head, hand) = (Headset.Head, Headset.Right.Pose);

        _desk.Press(DesktopAction.TurnHand);
        // 150 units of mouse movement become 60 degrees, 0.4 per unit, while looking around takes
        // 0.1 degrees per unit.
        _desk.MoveMouse(150, 0);
        Wait(0.6f);
        Assert.Equal(head, Headset.Head);
        Assert.Equal(0, Vector3.Distance(hand.Position, Headset.Right.Pose.Position), 0.005f);
        // Clockwise, like turning a dial.
        Assert.Equal(60, Vectors.SignedAngle(hand.Forward, Headset.Right.Pose.Forward, hand.Up), 2f);
    }

    [Fact]
    public void Frames_are_rendered_with_the_latest_mouse_look()
    {
        var before = Headset.Head;
        _desk.MoveMouse(120, 30);
        // The interpolated head already includes mouse movement that no tick has handled yet,
        // while Headset.Head stays as it was. The next tick must arrive at exactly the pose that
        // was shown, or the view would jerk.
        var seen = Headset.InterpolatedHead(1);
        Assert.Equal(before, Headset.Head);
        _run.Tick();
        Assert.Equal(seen, Headset.Head);
    }

    [Fact]
    public void Hands_keep_what_they_hold_while_the_player_is_elsewhere()
    {
        _box.Get<Body>()!.IsKinematic = true;
        LookAt(_box);
        _desk.Press(DesktopAction.RightHand);
        Wait(1);
        _desk.HasFocus = false;
        Wait(0.5f);
        Assert.False(Headset.HasFocus);
        _desk.HasFocus = true;
        // The button is not pressed again after focus returns, so the grip must have been kept
        // over the pause.
        Wait(0.5f);
        Assert.True(Headset.Right.IsDown(HandButtons.Trigger));
    }

    [Fact]
    public void A_gesture_lasts_while_its_key_is_held_whatever_else_is_pressed()
    {
        _desk.Press(DesktopAction.ThumbsUp);
        Wait(2);
        _desk.Press(DesktopAction.ThumbsDown);
        _desk.Press(DesktopAction.Clap);
        // With the thumb up, the right hand's own right side points down; below -0.8 means within
        // about 37 degrees of straight down.
        Assert.True(Headset.Right.Grip > 0.9f && Headset.Right.Pose.Right.Y < -0.8f);

        _desk.ReleaseAll();
        Wait(2.5f);
        Assert.True(Headset.Right.Grip < 0.5f && Headset.Left.Grip < 0.5f);
    }

    [Fact]
    public void Small_steps_stay_in_the_play_area()
    {
        _desk.Press(DesktopAction.Right);
        Wait(3);
        // Three seconds of walking end at half a metre from the centre, and the hint context tells
        // the player why.
        Assert.Equal(0.5f, Headset.Head.Position.X, 0.01f);
        Assert.Equal(0, Headset.Head.Position.Z, 0.01f);
        Assert.Equal(HintContext.AtBoundary, _desk.HintContext);
    }

    [Fact]
    public void After_a_teleport_the_player_can_step_to_every_side_again()
    {
        _desk.Press(DesktopAction.Right);
        Wait(1);
        _desk.Release(DesktopAction.Right);
        var player = Headset.HeadCamera!.Transform.Parent!;
        // Moving the player's object alone leaves the head's offset within the play area at 0.5.
        // The same move after the Teleport control, further down, has to bring it back to 0, which
        // gives room for steps again.
        player.Position += Vector3.UnitX;
        Wait(0.1f);
        Assert.Equal(0.5f, Headset.Head.Position.X, 0.01f);

        Tap(DesktopAction.Teleport);
        player.Position += Vector3.UnitX;
        Wait(0.1f);
        Assert.Equal(0, Headset.Head.Position.X, 0.01f);
    }

    /// <summary>
    /// Measured from the hand's object, which only Wait moves, so it is out of date until a Wait
    /// has run.
    /// </summary>
    float Gap => Vector3.Distance(_box.Get<Collider>()!.ClosestPoint(_hand.Transform.Position), _hand.Transform.Position);

    /// <summary>
    /// The position is the block's centre. Without a Body it stays fixed; the box gets its own in
    /// the constructor.
    /// </summary>
    static SceneObject Block(string name, Vector3 position, Vector3 size)
    {
        var block = new SceneObject(name);
        block.Transform.Position = position;
        block.Add(new BoxCollider { Size = size });
        return block;
    }

    /// <summary>
    /// Runs whole ticks until the time is used up, so it may overshoot by part of a tick, and zero
    /// runs none. The hand's object takes the new pose after each tick, so physics meets it there
    /// in the following one.
    /// </summary>
    void Wait(float seconds)
    {
        for (var left = seconds; left > 0; left -= Time.UnscaledDelta)
        {
            _run.Tick();
            _hand.Transform.SetLocalPose(Headset.Right.Pose.Position, Headset.Right.Pose.Rotation);
            _fastest = Math.Max(_fastest, Headset.Right.Velocity.Length());
        }
    }

    /// <summary>
    /// Press and release happen without a tick between them, so a tap must count even though no
    /// tick sees the button down.
    /// </summary>
    void Tap(DesktopAction control)
    {
        _desk.Press(control);
        _desk.Release(control);
        Wait(0.1f);
    }

    /// <summary>
    /// Works only from a level gaze straight ahead with the player at the origin, because the mouse
    /// movement is relative while the angles are absolute. At 0.1 degrees per unit, a target 30
    /// degrees below needs 300 units; positive pitch looks down.
    /// </summary>
    void LookAt(SceneObject target)
    {
        var way = target.Transform.Position - Headset.Head.Position;
        var turn = Rotations.ToEuler(Rotations.Look(way));
        _desk.MoveMouse(turn.Y / 0.1f, turn.X / 0.1f);
        Wait(0.5f);
    }
}
