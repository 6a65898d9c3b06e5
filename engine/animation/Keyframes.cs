namespace Engine;

/// <summary>Keyframe values at ascending times. The caller interpolates between them.</summary>
internal sealed class Keyframes<T>(float[] times, T[] values, bool isStepped = false)
{
    public static Keyframes<T> Empty => new([], []);

    public bool IsEmpty => times.Length == 0;

    public Keyframes<T> Convert(Converter<T, T> convert) => new(times, Array.ConvertAll(values, convert), isStepped);

    /// <summary>The keyframes on both sides of a time, and the interpolation factor between them, 0 to 1.</summary>
    public (T From, T To, float Fraction) SegmentAt(float time)
    {
        var last = times.Length - 1;
        if (last == 0 || time <= times[0])
            return (values[0], values[0], 0);
        if (time >= times[last])
            return (values[last], values[last], 0);

        var low = 0;
        var high = last;
        while (high - low > 1)
        {
            var middle = (low + high) / 2;
            if (times[middle] <= time)
                low = middle;
            else
                high = middle;
        }

        return (values[low], values[high], isStepped ? 0 : (time - times[low]) / (times[high] - times[low]));
    }
}
