/// <summary>A cubic Bezier curve. A normalized one has an arc-length table, with which it can be travelled at an even speed.</summary>
internal sealed class BezierCurve
{
    float[] _arcLengths = [];
    bool _arcLengthsDirty;
    float? _length;

    public BezierCurve() { }

    public BezierCurve(Vector3 startPoint, Vector3 startHandle, Vector3 endHandle, Vector3 endPoint) =>
        SetPoints(startPoint, startHandle, endHandle, endPoint);

    public Vector3 startPoint { get; private set; }
    public Vector3 startHandle { get; private set; }
    public Vector3 endHandle { get; private set; }
    public Vector3 endPoint { get; private set; }

    // A table of fewer than two entries maps nothing.
    bool HasArcLengths => _arcLengths.Length >= 2;

    public void SetPoints(Vector3 startPoint, Vector3 startHandle, Vector3 endHandle, Vector3 endPoint)
    {
        this.startPoint = startPoint;
        this.startHandle = startHandle;
        this.endHandle = endHandle;
        this.endPoint = endPoint;
        (_length, _arcLengthsDirty) = (null, true);
    }

    /// <summary>Gives the curve an arc-length table with this many entries.</summary>
    public void InitNormalizedCurve(int resolution) => (_arcLengths, _arcLengthsDirty) = (new float[Math.Max(0, resolution)], true);

    /// <param name="normalized">On a normalized curve, takes <paramref name="t"/> as a fraction of the length.</param>
    public Vector3 GetPoint(float t, bool normalized = false) =>
        Bezier.GetPoint(startPoint, startHandle, endHandle, endPoint, normalized ? GetT(t) : t);

    /// <param name="t">Always a fraction of the length on a normalized curve.</param>
    /// <param name="normalizeLength">Returns a unit vector instead of the derivative.</param>
    public Vector3 GetTangent(float t, bool normalizeLength = false)
    {
        var derivative = Bezier.GetFirstDerivative(startPoint, startHandle, endHandle, endPoint, GetT(t));
        return normalizeLength ? derivative.Normalized() : derivative;
    }

    /// <summary>The curve parameter at a fraction of the length. A curve that isn't normalized returns the fraction.</summary>
    public float GetT(float tInput)
    {
        if (!HasArcLengths || GetLength() <= 0)
            return tInput;

        var target = GetLength() * Math.Clamp(tInput, 0, 1);
        var found = _arcLengths.AsSpan().BinarySearch(target);
        var entry = found >= 0 ? found : ~found - 1 + Scalars.InverseLerp(_arcLengths[~found - 1], _arcLengths[~found], target);
        return entry / (_arcLengths.Length - 1);
    }

    /// <summary>
    /// The length, cached until the points change. Only the first call's resolution counts, and none on a normalized curve.
    /// </summary>
    public float GetLength(int resolution = 10)
    {
        if (!HasArcLengths)
            return _length ??= CalculateLength(resolution);

        if (_arcLengthsDirty)
            CalculateArcLengths();

        return _arcLengths[^1];
    }

    public float CalculateLength(int resolution) => CalculateLength(0, 1, resolution);

    /// <summary>The length between two curve parameters, as the sum of this many chords.</summary>
    public float CalculateLength(float tStart, float tEnd, int resolution)
    {
        var length = 0f;
        for (var i = 0; i < resolution; i++)
            length += Chord(tStart, tEnd, i, resolution).Length();

        return length;
    }

    /// <summary>The sum of the squared lengths of this many chords.</summary>
    public float CalculateSqrLength(int resolution)
    {
        var sum = 0f;
        for (var i = 0; i < resolution; i++)
            sum += Chord(0, 1, i, resolution).LengthSquared();

        return sum;
    }

    /// <summary>The speed along the curve at a curve parameter.</summary>
    public float GetArcLengthIntegrand(float t) => Bezier.GetFirstDerivative(startPoint, startHandle, endHandle, endPoint, t).Length();

    /// <summary>Searches by bisection, keeping the half with the nearer end. On a tightly bent curve it may find a local minimum.</summary>
    /// <param name="closestT">A curve parameter, also on a normalized curve.</param>
    public void GetClosestPoint(Vector3 sourcePoint, int iterations, out Vector3 closestPoint, out float closestT)
    {
        (closestPoint, closestT) = (Vector3.Zero, 0);
        var (low, high) = (0f, 1f);
        for (var i = 0; i < iterations; i++)
        {
            var (lowPoint, highPoint, middle) = (GetPoint(low), GetPoint(high), (low + high) / 2);
            if (Vector3.DistanceSquared(sourcePoint, lowPoint) < Vector3.DistanceSquared(sourcePoint, highPoint))
            {
                closestPoint = lowPoint;
                closestT = low;
                high = middle;
            }
            else
            {
                closestPoint = highPoint;
                closestT = high;
                low = middle;
            }
        }
    }

    Vector3 Chord(float tStart, float tEnd, int index, int count) =>
        GetPoint(float.Lerp(tStart, tEnd, (index + 1f) / count)) - GetPoint(float.Lerp(tStart, tEnd, (float)index / count));

    void CalculateArcLengths()
    {
        for (var i = 1; i < _arcLengths.Length; i++)
            _arcLengths[i] = _arcLengths[i - 1] + Chord(0, 1, i - 1, _arcLengths.Length - 1).Length();

        _arcLengthsDirty = false;
    }
}
