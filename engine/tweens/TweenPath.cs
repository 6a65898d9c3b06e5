namespace Engine;

/// <summary>Moves a transform along a Catmull-Rom spline at constant speed.</summary>
internal sealed class TweenPath(Transform transform, Vector3[] points, float lookAhead, bool isUpright)
{
    const int SAMPLES_PER_SEGMENT = 10;

    // The first point is the transform's position, filled in when the tween begins.
    readonly Vector3[] _points = [default, .. points];
    readonly float[] _lengths = new float[points.Length * SAMPLES_PER_SEGMENT + 1];

    public float Length => _lengths[^1];

    public void Begin()
    {
        _points[0] = transform.Position;
        var before = _points[0];
        for (var i = 1; i < _lengths.Length; i++)
        {
            var point = Evaluate(i / (float)SAMPLES_PER_SEGMENT);
            _lengths[i] = _lengths[i - 1] + Vector3.Distance(before, point);
            before = point;
        }
    }

    /// <summary>Moves the transform to this fraction of the path's length.</summary>
    public void MoveTo(float progress)
    {
        var position = PointAtDistance(progress * Length);
        transform.Position = position;
        if (lookAhead <= 0)
            return;

        var ahead = PointAtDistance((progress + lookAhead) * Length) - position;
        if (isUpright)
            ahead.Y = 0;

        // At the end of the path the look-ahead vector is zero.
        if (ahead.LengthSquared() > 1e-8f)
            transform.Rotation = Rotations.Look(ahead);
    }

    Vector3 PointAtDistance(float length)
    {
        if (length >= Length)
            return _points[^1];

        var next = 1;
        while (next < _lengths.Length - 1 && _lengths[next] < length)
            next++;

        return Evaluate((next - 1 + Scalars.InverseLerp(_lengths[next - 1], _lengths[next], length)) / SAMPLES_PER_SEGMENT);
    }

    /// <summary>Evaluates the spline; whole numbers give the control points.</summary>
    Vector3 Evaluate(float parameter)
    {
        var segment = Math.Clamp((int)parameter, 0, _points.Length - 2);
        var t = parameter - segment;
        var (from, to) = (_points[segment], _points[segment + 1]);
        var before = segment > 0 ? _points[segment - 1] : from - (to - from);
        var after = segment < _points.Length - 2 ? _points[segment + 2] : to + (to - from);
        var (slope, nextSlope) = ((to - before) / 2, (after - from) / 2);
        var rest = 1 - t;
        return rest * rest * ((1 + 2 * t) * from + t * slope) + t * t * ((1 + 2 * rest) * to - rest * nextSlope);
    }
}

/// <summary>Interpolates progress along a path. Distances are metres.</summary>
internal sealed class PathInterpolator : TweenInterpolator
{
    public static readonly PathInterpolator INSTANCE = new();

    public override Vector4 Read(ValueTween tween)
    {
        ((TweenPath)tween.Subject).Begin();
        return Vector4.Zero;
    }

    public override void Write(ValueTween tween, Vector4 value) => ((TweenPath)tween.Subject).MoveTo(value.X);

    public override float Distance(ValueTween tween) => ((TweenPath)tween.Subject).Length;
}
