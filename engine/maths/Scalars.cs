namespace Engine;

public static class Scalars
{
    /// <summary>Where the value lies between two ends, 0 to 1; 0 if they are equal.</summary>
    public static float InverseLerp(float from, float to, float value) => from == to ? 0 : Math.Clamp((value - from) / (to - from), 0, 1);

    public static float Remap(float value, float fromLow, float fromHigh, float toLow, float toHigh) =>
        float.Lerp(toLow, toHigh, InverseLerp(fromLow, fromHigh, value));

    public static float Towards(float from, float to, float maxChange) =>
        MathF.Abs(to - from) <= maxChange ? to : from + MathF.Sign(to - from) * maxChange;

    /// <summary>The shortest signed difference between two angles, -180 to 180 degrees.</summary>
    public static float DeltaAngle(float from, float to)
    {
        var difference = Wrap(to - from, 360);
        return difference > 180 ? difference - 360 : difference;
    }

    /// <summary>Wraps the value into [0, length).</summary>
    public static float Wrap(float value, float length)
    {
        var wrapped = length == 0 ? 0 : value - MathF.Floor(value / length) * length;
        // A value just below zero rounds up to length.
        return wrapped == length ? 0 : wrapped;
    }
}
