namespace Engine;

/// <summary>A number that is drawn anew each time, between two ends; or always the same one.</summary>
public readonly record struct FloatRange(float Low, float High)
{
    public static implicit operator FloatRange(float value) => new(value, value);

    public float Draw(Dice dice) => Low == High ? Low : dice.Range(Low, High);
}
