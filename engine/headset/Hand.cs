namespace Engine;

/// <summary>One hand of the headset in this tick. Poses and motion are in the tracked space.</summary>
public sealed class Hand
{
    // Trigger and grip click at the very end of their way, so a fist can be made without pressing them: the thumb signs need that.
    const float PRESSED_FROM = 0.96f;
    const float PRESSED_UNTIL = 0.6f;

    HandState _state;
    HandButtons _before;
    Vector3 _velocityBefore;

    internal Hand(HandState state) => _state = state;

    public Pose Pose => _state.Pose;

    /// <summary>Metres a second.</summary>
    public Vector3 Velocity { get; private set; }

    /// <summary>The axis it turns about, as long as the turn in radians a second.</summary>
    public Vector3 AngularVelocity { get; private set; }

    public Vector3 Acceleration { get; private set; }

    public float Trigger => _state.Trigger;
    public float Grip => _state.Grip;
    public Vector2 Stick => _state.Stick;
    public HandButtons Pressed => _state.Pressed;
    public HandButtons Touched => _state.Touched;
    public bool IsTracked => _state.IsTracked;

    /// <summary>How strongly the controller shakes, 0 to 1. Lasts until somebody sets it again.</summary>
    public float Rumble { get; private set; }

    /// <summary>How fine the shaking is, 0 to 1.</summary>
    public float RumbleFrequency { get; private set; }

    public bool IsDown(HandButtons buttons) => (_state.Pressed & buttons) != 0;

    /// <summary>Went down in this very tick.</summary>
    public bool WentDown(HandButtons buttons) => (_state.Pressed & ~_before & buttons) != 0;

    /// <summary>Came up in this very tick.</summary>
    public bool WentUp(HandButtons buttons) => (_before & ~_state.Pressed & buttons) != 0;

    public bool IsTouched(HandButtons buttons) => (_state.Touched & buttons) != 0;

    public void SetRumble(float strength, float frequency = 0.5f)
    {
        Rumble = Math.Clamp(strength, 0, 1);
        RumbleFrequency = Math.Clamp(frequency, 0, 1);
    }

    internal void Latch(HandState state, bool isJump, float seconds)
    {
        var last = _state;
        _before = last.Pressed;
        state.Pressed = WithPull(state.Pressed, HandButtons.Trigger, state.Trigger);
        state.Pressed = WithPull(state.Pressed, HandButtons.Grip, state.Grip);
        state.Touched |= state.Pressed;
        _state = state;
        if (isJump)
            return;

        Velocity = (state.Pose.Position - last.Pose.Position) / seconds;
        Acceleration = (Velocity - _velocityBefore) / seconds;
        _velocityBefore = Velocity;

        var (axis, degrees) = Rotations.ToAxisAngle(state.Pose.Rotation * Quaternion.Conjugate(last.Pose.Rotation));
        AngularVelocity = axis * (float.DegreesToRadians(degrees) / seconds);
    }

    HandButtons WithPull(HandButtons pressed, HandButtons button, float pull)
    {
        var isDown = pull > ((_before & button) != 0 ? PRESSED_UNTIL : PRESSED_FROM);
        return isDown ? pressed | button : pressed & ~button;
    }
}
