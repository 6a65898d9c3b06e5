namespace Engine;

/// <summary>One hand controller's state in the current tick. Pose and motion are in tracking space.</summary>
public sealed class Hand
{
    // Trigger and grip press only at the end of their travel, so that the thumb gestures can make a fist without pressing them.
    const float PRESS_THRESHOLD = 0.96f;
    const float RELEASE_THRESHOLD = 0.6f;

    HandState _state;
    HandButtons _previousPressed,
        _previousTouched;

    internal Hand(HandState state) => (_state, Pose) = (state, state.Pose);

    public Pose Pose { get; private set; }

    /// <summary>In metres per second.</summary>
    public Vector3 Velocity { get; private set; }

    /// <summary>The rotation axis scaled by the speed in radians per second.</summary>
    public Vector3 AngularVelocity { get; private set; }

    public Vector3 Acceleration { get; private set; }

    public float Trigger => _state.Trigger;
    public float Grip => _state.Grip;
    public Vector2 Stick => _state.Stick;
    public bool IsTracked => _state.IsTracked;

    /// <summary>Rumble amplitude, 0 to 1. Persists until it is set again.</summary>
    public float Rumble { get; private set; }

    /// <summary>Normalized rumble frequency, 0 to 1.</summary>
    public float RumbleFrequency { get; private set; }

    public bool IsDown(HandButtons buttons) => (_state.Pressed & buttons) != 0;

    /// <summary>Whether any of the buttons was pressed in this tick.</summary>
    public bool WentDown(HandButtons buttons) => (_state.Pressed & ~_previousPressed & buttons) != 0;

    /// <summary>Whether any of the buttons was released in this tick.</summary>
    public bool WentUp(HandButtons buttons) => (_previousPressed & ~_state.Pressed & buttons) != 0;

    public bool IsTouched(HandButtons buttons) => (_state.Touched & buttons) != 0;

    public bool TouchBegan(HandButtons buttons) => (_state.Touched & ~_previousTouched & buttons) != 0;

    public bool TouchEnded(HandButtons buttons) => (_previousTouched & ~_state.Touched & buttons) != 0;

    public void SetRumble(float strength, float frequency = 0.5f)
    {
        Rumble = Math.Clamp(strength, 0, 1);
        RumbleFrequency = Math.Clamp(frequency, 0, 1);
    }

    /// <param name="state">The raw controller state, in room space.</param>
    /// <param name="trackingOrigin">The origin of tracking space, in room space.</param>
    internal void Latch(HandState state, Pose trackingOrigin, float seconds)
    {
        var (last, toTracking) = (_state, Quaternion.Conjugate(trackingOrigin.Rotation));
        (_previousPressed, _previousTouched) = (last.Pressed, last.Touched);
        state.Pressed = WithAnalogButton(state.Pressed, HandButtons.Trigger, state.Trigger);
        state.Pressed = WithAnalogButton(state.Pressed, HandButtons.Grip, state.Grip);
        state.Touched |= state.Pressed | (state.Stick == Vector2.Zero ? 0 : HandButtons.Stick);
        _state = state;
        Pose = trackingOrigin.ToLocal(state.Pose);

        var velocity = Vector3.Transform((state.Pose.Position - last.Pose.Position) / seconds, toTracking);
        Acceleration = (velocity - Velocity) / seconds;
        Velocity = velocity;
        var (axis, degrees) = Rotations.ToAxisAngle(state.Pose.Rotation * Quaternion.Conjugate(last.Pose.Rotation));
        AngularVelocity = Vector3.Transform(axis, toTracking) * (float.DegreesToRadians(degrees) / seconds);
    }

    /// <summary>Moves the pose in tracking space without counting it as motion.</summary>
    internal void Shift(Vector3 offset) => Pose = Pose with { Position = Pose.Position + offset };

    HandButtons WithAnalogButton(HandButtons pressed, HandButtons button, float value)
    {
        var isDown = value > ((_previousPressed & button) != 0 ? RELEASE_THRESHOLD : PRESS_THRESHOLD);
        return isDown ? pressed | button : pressed & ~button;
    }
}
