namespace Engine;

/// <summary>A finger pose, expressed as controller input.</summary>
/// <param name="Trigger">Curl of the index finger, 0 to 1.</param>
/// <param name="Grip">Curl of the middle, ring and little fingers, 0 to 1.</param>
/// <param name="Thumb">The sensor that the thumb rests on. With none, the thumb is extended.</param>
internal readonly record struct FingerPose(float Trigger, float Grip, HandButtons Thumb)
{
    public static FingerPose Relaxed => new(0.15f, 0.25f, HandButtons.Primary);
    public static FingerPose Open => new(0, 0, HandButtons.None);

    /// <summary>Nearly open, about to take something. Unlike a flat hand, it pushes nothing.</summary>
    public static FingerPose Reaching => new(0.1f, 0.15f, HandButtons.None);

    public static FingerPose Fist => new(1, 1, HandButtons.Primary);

    /// <summary>Thumb and index finger hold a thing, and the others are free: what it touches now, it is meant to push.</summary>
    public static FingerPose Pinch => new(1, 0, HandButtons.Primary);

    public static FingerPose Pointing => new(0, 0.9f, HandButtons.Primary);

    /// <summary>Pointing with the trigger pulled.</summary>
    public static FingerPose Pressing => Pointing with { Trigger = 1 };

    /// <summary>A fist with the thumb extended, just below the press threshold so that it grabs nothing.</summary>
    public static FingerPose ThumbOut => new(0.93f, 0.93f, HandButtons.None);
}
