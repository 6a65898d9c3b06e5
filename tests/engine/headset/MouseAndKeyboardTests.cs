/// <summary>Head, steps and hand signs by mouse and keyboard. Grabbing needs the game's hands: see tests/workshop/actions.</summary>
public sealed class MouseAndKeyboardTests : IDisposable
{
    readonly Run _run = new();
    readonly DesktopInput _desk = new();

    public MouseAndKeyboardTests()
    {
        // The camera hangs below a Player object, because the teleport test moves that parent to
        // shift the player through the world while the head's own pose stays relative to the play
        // area.
        new SceneObject("Eyes", new SceneObject("Player").Transform).Add(new Camera { IsHeadTracked = true });
        Headset.Source = new MouseAndKeyboard(_desk);
        _run.Play(1);
    }

    public void Dispose() => _run.Dispose();

    [Fact]
    public void Frames_are_rendered_with_the_latest_mouse_look()
    {
        // InterpolatedHead already includes the mouse movement that no tick has taken up, while
        // Headset.Head has to wait for the tick. The tick must then arrive at exactly the pose
        // that was shown ahead of it, or the picture would jump.
        var before = Headset.Head;
        _desk.MoveMouse(120, 30);
        var seen = Headset.InterpolatedHead(1);
        Assert.Equal(before, Headset.Head);
        _run.Tick();
        Assert.Equal(seen, Headset.Head);
    }

    /// <summary>Far down, where the picture shows little of a turn, as far up as level.</summary>
    [Theory]
    [InlineData(-60)]
    [InlineData(0)]
    [InlineData(50)]
    [InlineData(65)]
    [InlineData(85)]
    public void The_mouse_turns_the_view_by_as_much_wherever_the_player_looks(float pitch)
    {
        var eyes = Headset.HeadCamera!.Transform;
        // The pitch is reached first, so that the 30 degrees of yaw are made while looking up or
        // down. The whole rotation is compared, so a yaw that shrinks near the poles or tips the
        // view sideways fails too.
        Move(0, pitch);
        Move(30, 0);
        _run.Play(1);
        Assert.InRange(Rotations.Angle(Rotations.Euler(pitch, 30, 0), eyes.Rotation), 0, 0.1f);
        Move(-30, -pitch);
        Assert.Near(Vector3.UnitZ, eyes.Forward, 0.001f);

        void Move(float right, float down)
        {
            const int STEPS = 20,
                COUNTS_PER_DEGREE = 10;
            for (var i = 0; i < STEPS; i++)
            {
                // Ten counts make a degree, so 30 degrees are 300 counts, sent as 20 moves of 15
                // with a tick after each.
                _desk.MoveMouse(right * COUNTS_PER_DEGREE / STEPS, down * COUNTS_PER_DEGREE / STEPS);
                _run.Tick();
            }
        }
    }

    [Fact]
    public void A_sign_leaves_the_view_where_it_is()
    {
        // At ten counts a degree this looks 30 degrees down, so a sign that levels the view would
        // be noticed.
        _desk.MoveMouse(0, 300);
        _run.Tick();
        var view = Headset.Head.Rotation;
        foreach (var key in (ReadOnlySpan<DesktopAction>)[DesktopAction.RaiseHand, DesktopAction.HandToFace, DesktopAction.HandsOut])
        {
            Tap(key);
            _run.Play(1);
            Assert.InRange(Rotations.Angle(view, Headset.Head.Rotation), 0, 0.1f);
        }
    }

    [Fact]
    public void A_sign_lasts_while_its_key_is_held_and_gives_way_to_the_next()
    {
        _desk.Press(DesktopAction.ThumbsUp);
        _run.Play(4);
        // The grip is closed for both thumb signs. What tells them apart is the hand's right axis,
        // which points down for thumbs up and up for thumbs down.
        Assert.True(Headset.Right.Grip > 0.9f && Headset.Right.Pose.Right.Y < -0.8f);

        // ThumbsUp is still held here, so the newer sign has to win over it, and to last beyond
        // its own short tap.
        Tap(DesktopAction.ThumbsDown);
        _run.Play(0.6f);
        Assert.True(Headset.Right.Grip > 0.9f && Headset.Right.Pose.Right.Y > 0.8f);

        _desk.ReleaseAll();
        _run.Play(2.5f);
        Assert.True(Headset.Right.Grip < 0.5f && Headset.Left.Grip < 0.5f);
    }

    [Fact]
    public void Steps_stay_in_the_play_area()
    {
        _desk.Press(DesktopAction.Right);
        _run.Play(3);
        // The key is held for longer than the way needs, so the head stops at the edge, 0.5 from
        // the centre, without drifting along Z.
        Assert.Equal(0.5f, Headset.Head.Position.X, 0.01f);
        Assert.Equal(0, Headset.Head.Position.Z, 0.01f);
        // Long enough to be read by a player who lets go of the key at once.
        _desk.Release(DesktopAction.Right);
        _run.Play(1.5f);
        Assert.True(_desk.Hints.Contains("Desk_GoFarther"));
    }

    [Fact]
    public void After_a_teleport_the_player_can_step_to_every_side_again()
    {
        _desk.Press(DesktopAction.Right);
        _run.Play(1);
        _desk.Release(DesktopAction.Right);
        var player = Headset.HeadCamera!.Transform.Parent!;
        // Moving the parent without the teleport key leaves the head at the edge of the play area.
        // The same move after a tap on that key brings it back to the centre.
        player.Position += Vector3.UnitX;
        _run.Play(0.1f);
        Assert.Equal(0.5f, Headset.Head.Position.X, 0.01f);

        Tap(DesktopAction.Teleport);
        player.Position += Vector3.UnitX;
        _run.Play(0.1f);
        Assert.Equal(0, Headset.Head.Position.X, 0.01f);
    }

    void Tap(DesktopAction control)
    {
        // No tick runs between press and release, so the input has to remember a press that is
        // already over when it is next read.
        _desk.Press(control);
        _desk.Release(control);
        _run.Play(0.1f);
    }
}
