/*
 * Drives horizontal stick input through both turning controllers and checks how far the player's
 * rig rotates in snap, smooth and disabled mode. A test calls Choose first, which sets the mode
 * and adds the controllers, then Push, which writes both sticks and ticks the shared playroom. Yaw
 * reads the result from the turn assist container.
 */
using static OptionsManager;

public sealed class TurningTests : IDisposable
{
    readonly Playroom _room = new();

    public void Dispose() => _room.Dispose();

    [Fact]
    public void A_sideways_stick_push_snap_turns_the_player_once_around_the_head()
    {
        // The head stands away from the origin, so a turn around the origin would move it and fail
        // the position check below.
        _room.Device.Head = _room.Device.Head with { Position = new Vector3(0.3f, 1.6f, 0.2f) };
        Choose(VXTurningMode.Snap);
        var head = VXCameraRig.instance.GetCenter().Position;
        Push(0.9f);
        _room.Tick(20);
        Assert.Equal(45, Yaw(), 0.01f);
        Assert.Near(head, VXCameraRig.instance.GetCenter().Position);

        Push(0.5f);
        Push(0.9f);
        Assert.Equal(90, Yaw(), 0.01f);
        // Exactly at the threshold the stick doesn't count, and both hands are read at once.
        Push(0.8f);
        Push(0);
        Push(-1, -1);
        // Each hand contributes one snap to the left: 90 - 2 * 45 = 0.
        Assert.Equal(0, Yaw(), 0.01f);

        SnapMode = VXSnapMode.Snap15;
        Push(0);
        Push(1);
        Assert.Equal(15, Yaw(), 0.01f);
        VXCore.Internal.SetTrackingReset();
        Assert.Equal((0, Vector3.Zero), (Yaw(), VXCameraRig.instance.GetTurnAssistContainer().LocalPosition));
    }

    [Theory]
    [InlineData(1, 0, 1, 200)]
    [InlineData(1, 1, 0.5f, 100)]
    [InlineData(0.5f, 0, 1, 100)]
    [InlineData(1, -1, 1, 0)]
    [InlineData(1, 0, 0, 0)]
    public void Smooth_turning_is_proportional_to_stick_deflection(float right, float left, float sensitivity, float degreesPerSecond)
    {
        SmoothSensitivity = sensitivity;
        Choose(VXTurningMode.Smooth);
        Push(right, left);
        // Read after Push, whose two ticks have already turned the player.
        var start = Yaw();
        _room.Tick(36);
        // The expected half of a second's turn in 36 ticks means 72 ticks per second; full
        // deflection gives 100 degrees.
        Assert.Equal(degreesPerSecond / 2, Yaw() - start, 0.5f);
    }

    [Fact]
    public void The_stick_does_nothing_when_turning_is_off()
    {
        Choose(VXTurningMode.None);
        Push(1);
        _room.Tick(10);
        Assert.Equal(0, Yaw());
    }

    void Choose(VXTurningMode mode)
    {
        TurningMode = mode;
        var player = new SceneObject("Turning");
        player.Add(new PlayerSnapTurnController());
        player.Add(new PlayerSmoothTurnController());
        _room.Tick(2);
    }

    void Push(float right, float left = 0)
    {
        _room.Device.Right.Stick = new Vector2(right, 0);
        _room.Device.Left.Stick = new Vector2(left, 0);
        _room.Tick(2);
    }

    static float Yaw() => VXCameraRig.instance.GetTurnAssistContainer().LocalEuler.Y;
}
