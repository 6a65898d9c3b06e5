namespace Engine;

/// <summary>How a hand is closed, in the terms of its controller.</summary>
/// <param name="Index">How far the trigger is pulled, 0 to 1.</param>
/// <param name="Others">How far the grip is pulled, 0 to 1.</param>
/// <param name="Thumb">What the thumb lies on; it stands out from the hand if that is nothing.</param>
internal readonly record struct Fingers(float Index, float Others, HandButtons Thumb)
{
    public static Fingers Relaxed => new(0.15f, 0.25f, HandButtons.First);
    public static Fingers Open => new(0, 0, HandButtons.None);
    public static Fingers Fist => new(1, 1, HandButtons.First);

    /// <summary>The index finger says where.</summary>
    public static Fingers Pointing => new(0, 0.9f, HandButtons.First);

    /// <summary>The same, with the trigger pulled.</summary>
    public static Fingers Pressing => Pointing with { Index = 1 };

    /// <summary>Closed but for the thumb, and not so tight that it takes hold of anything.</summary>
    public static Fingers ThumbOut => new(0.93f, 0.93f, HandButtons.None);
}
