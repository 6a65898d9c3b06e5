namespace Engine;

/// <summary>A soft line through points, and who travels along it at an even pace.</summary>
internal sealed class PathRide(Transform traveller, Vector3[] points, float lookAhead, bool isUpright)
{
    const int STEPS = 10;

    // The line begins where the traveller stands when it sets out; that place is known only then.
    readonly Vector3[] _points = [default, .. points];
    readonly float[] _lengths = new float[points.Length * STEPS + 1];

    public float Length => _lengths[^1];

    public void SetOut()
    {
        _points[0] = traveller.Position;
        var before = _points[0];
        for (var i = 1; i < _lengths.Length; i++)
        {
            var point = At(i / (float)STEPS);
            _lengths[i] = _lengths[i - 1] + Vector3.Distance(before, point);
            before = point;
        }
    }

    /// <summary>Goes to this share of the way.</summary>
    public void GoTo(float way)
    {
        var position = AtLength(way * Length);
        traveller.Position = position;
        if (lookAhead <= 0)
            return;

        var ahead = AtLength((way + lookAhead) * Length) - position;
        if (isUpright)
            ahead.Y = 0;

        // At the end there is nothing ahead any more.
        if (ahead.LengthSquared() > 1e-8f)
            traveller.Rotation = Rotations.Look(ahead);
    }

    Vector3 AtLength(float length)
    {
        if (length >= Length)
            return _points[^1];

        var next = 1;
        while (next < _lengths.Length - 1 && _lengths[next] < length)
            next++;

        return At((next - 1 + Scalars.InverseLerp(_lengths[next - 1], _lengths[next], length)) / STEPS);
    }

    /// <summary>Catmull-Rom: whole numbers are the points themselves.</summary>
    Vector3 At(float place)
    {
        var piece = Math.Clamp((int)place, 0, _points.Length - 2);
        var t = place - piece;
        var (from, to) = (_points[piece], _points[piece + 1]);
        var before = piece > 0 ? _points[piece - 1] : from - (to - from);
        var after = piece < _points.Length - 2 ? _points[piece + 2] : to + (to - from);
        var (slope, nextSlope) = ((to - before) / 2, (after - from) / 2);
        var rest = 1 - t;
        return rest * rest * ((1 + 2 * t) * from + t * slope) + t * t * ((1 + 2 * rest) * to - rest * nextSlope);
    }
}

/// <summary>The share of a path that is travelled. Distances are metres.</summary>
internal sealed class PathKind : TweenKind
{
    public static readonly PathKind INSTANCE = new();

    public override Vector4 Read(Motion motion)
    {
        ((PathRide)motion.Subject).SetOut();
        return Vector4.Zero;
    }

    public override void Write(Motion motion, Vector4 value) => ((PathRide)motion.Subject).GoTo(value.X);

    public override float Distance(Motion motion) => ((PathRide)motion.Subject).Length;
}
