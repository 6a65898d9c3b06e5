namespace Engine;

/// <summary>How a hand is closed, in the terms of its controller.</summary>
/// <param name="Trigger">How far the trigger is pulled, 0 to 1.</param>
/// <param name="Grip">How far the grip is pulled, 0 to 1.</param>
/// <param name="Thumb">What the thumb lies on; it stands out from the hand if that is nothing.</param>
internal readonly record struct FingerPose(float Trigger, float Grip, HandButtons Thumb)
{
    public static FingerPose Relaxed => new(0.15f, 0.25f, HandButtons.Primary);
    public static FingerPose Open => new(0, 0, HandButtons.None);
    public static FingerPose Fist => new(1, 1, HandButtons.Primary);

    /// <summary>The index finger says where.</summary>
    public static FingerPose Pointing => new(0, 0.9f, HandButtons.Primary);

    /// <summary>The same, with the trigger pulled.</summary>
    public static FingerPose Pressing => Pointing with { Trigger = 1 };

    /// <summary>Closed but for the thumb, and not so tight that it takes hold of anything.</summary>
    public static FingerPose ThumbOut => new(0.93f, 0.93f, HandButtons.None);
}
