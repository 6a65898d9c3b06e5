namespace Engine;

/// <summary>A keyframe of a curve. Tangents are slopes; an infinite one makes a step.</summary>
public readonly record struct CurveKey(float Time, float Value, float InTangent, float OutTangent)
{
    public CurveKey(float time, float value, float slope = 0)
        : this(time, value, slope, slope) { }
}

/// <summary>How a curve is evaluated outside its keyframes.</summary>
public enum CurveWrap
{
    Clamp,
    Repeat,
    Mirror,
}

/// <summary>An animation curve: a cubic Hermite spline through keyframes. Immutable, so it can be shared.</summary>
public sealed class Curve
{
    readonly CurveKey[] _keys;

    public Curve(params ReadOnlySpan<CurveKey> keys)
    {
        if (keys.Length == 0)
            throw new ArgumentException("A curve needs at least one key", nameof(keys));

        _keys = [.. keys.ToArray().OrderBy(key => key.Time)];
    }

    public CurveWrap WrapBefore { get; init; }
    public CurveWrap WrapAfter { get; init; }

    public float StartTime => _keys[0].Time;
    public float EndTime => _keys[^1].Time;

    /// <summary>A smooth curve through the points, with flat tangents at the extremes so that it never overshoots.</summary>
    public static Curve Smooth(params ReadOnlySpan<(float Time, float Value)> points) => FromPoints(points, isSmooth: true);

    /// <summary>A piecewise linear curve through the points.</summary>
    public static Curve Linear(params ReadOnlySpan<(float Time, float Value)> points) => FromPoints(points, isSmooth: false);

    public float Evaluate(float time)
    {
        time = WrapTime(time);
        var next = 0;
        while (next < _keys.Length && _keys[next].Time <= time)
            next++;

        if (next == 0)
            return _keys[0].Value;
        if (next == _keys.Length)
            return _keys[^1].Value;

        return Hermite(_keys[next - 1], _keys[next], time);
    }

    static float Hermite(in CurveKey from, in CurveKey to, float time)
    {
        if (float.IsInfinity(from.OutTangent) || float.IsInfinity(to.InTangent))
            return from.Value;

        var length = to.Time - from.Time;
        var t = (time - from.Time) / length;
        var rest = 1 - t;
        return rest * rest * ((1 + 2 * t) * from.Value + t * length * from.OutTangent)
            + t * t * ((1 + 2 * rest) * to.Value - rest * length * to.InTangent);
    }

    static Curve FromPoints(ReadOnlySpan<(float Time, float Value)> points, bool isSmooth)
    {
        var keys = new CurveKey[points.Length];
        for (var i = 0; i < points.Length; i++)
        {
            var before = i > 0 ? Slope(points[i - 1], points[i]) : 0;
            var after = i < points.Length - 1 ? Slope(points[i], points[i + 1]) : 0;
            if (isSmooth)
                before = after = before * after <= 0 ? 0 : 2 * before * after / (before + after);

            keys[i] = new CurveKey(points[i].Time, points[i].Value, before, after);
        }

        return new Curve(keys);
    }

    static float Slope((float Time, float Value) from, (float Time, float Value) to) => (to.Value - from.Value) / (to.Time - from.Time);

    /// <summary>Maps a time outside the keyframes into their range by the wrap mode.</summary>
    float WrapTime(float time)
    {
        var length = EndTime - StartTime;
        var wrap =
            time < StartTime ? WrapBefore
            : time > EndTime ? WrapAfter
            : CurveWrap.Clamp;
        return wrap switch
        {
            CurveWrap.Repeat => StartTime + Scalars.Wrap(time - StartTime, length),
            CurveWrap.Mirror => StartTime + length - MathF.Abs(Scalars.Wrap(time - StartTime, 2 * length) - length),
            _ => time,
        };
    }
}
