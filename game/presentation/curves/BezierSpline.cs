/// <summary>A chain of Bezier curves under one parameter. Every curve takes an equal share of it, whatever its length.</summary>
internal sealed class BezierSpline
{
    /// <summary>A list of points has four for each curve: where two curves meet, the point is listed twice.</summary>
    public const int POINTS_PER_CURVE = 4;

    readonly BezierCurve[] _Curves;

    public BezierSpline(int curveCount) => _Curves = [.. Enumerable.Range(0, curveCount).Select(_ => new BezierCurve())];

    /// <summary>Builds a normalized spline. The curves share the resolution by their lengths.</summary>
    public BezierSpline(Transform[] allPoints, int resolution)
        : this(allPoints.Length / POINTS_PER_CURVE)
    {
        SetPoints(allPoints);
        foreach (var (curve, share) in _Curves.Zip(CalculateCurvePercentages(resolution)))
            curve.InitNormalizedCurve((int)MathF.Ceiling(share * resolution));

        (IsNormalized, Resolution) = (true, resolution);
    }

    public bool IsNormalized { get; set; }

    /// <summary>The resolution that a normalized spline was built with; otherwise 0.</summary>
    public int Resolution { get; set; }

    public int CurveCount => _Curves.Length;

    public void SetPoints(Vector3[] points)
    {
        for (int i = 0, first = 0; i < CurveCount; i++, first += POINTS_PER_CURVE)
            _Curves[i].SetPoints(points[first], points[first + 1], points[first + 2], points[first + 3]);
    }

    public void SetPoints(Transform[] points)
    {
        for (int i = 0, first = 0; i < CurveCount; i++, first += POINTS_PER_CURVE)
            _Curves[i]
                .SetPoints(points[first].Position, points[first + 1].Position, points[first + 2].Position, points[first + 3].Position);
    }

    public void ConvertSplineToCurveT(float splineT, out float curveT, out int curveIndex)
    {
        var scaled = Math.Clamp(splineT, 0, 1) * CurveCount;
        curveIndex = Math.Min((int)scaled, CurveCount - 1);
        curveT = scaled - curveIndex;
    }

    public float ConvertCurveToSplineT(float curveT, int curveIndex) => (curveIndex + Math.Clamp(curveT, 0, 1)) / CurveCount;

    public Vector3 GetPoint(float t, bool normalized = false)
    {
        ConvertSplineToCurveT(t, out var curveT, out var index);
        return _Curves[index].GetPoint(curveT, normalized);
    }

    public Vector3 GetTangent(float t, bool normalizeLength = false)
    {
        ConvertSplineToCurveT(t, out var curveT, out var index);
        return _Curves[index].GetTangent(curveT, normalizeLength);
    }

    public float CalculateLength(int resolution)
    {
        var length = 0f;
        foreach (var curve in _Curves)
            length += curve.CalculateLength(resolution);

        return length;
    }

    public float CalculateSqrLength(int resolution)
    {
        var sum = 0f;
        foreach (var curve in _Curves)
            sum += curve.CalculateSqrLength(resolution);

        return sum;
    }

    /// <summary>Each curve's share of the length. The curves of a spline without length share equally.</summary>
    public float[] CalculateCurvePercentages(int resolution)
    {
        var total = CalculateLength(resolution);
        return [.. _Curves.Select(curve => total > 0 ? curve.CalculateLength(resolution) / total : 1f / CurveCount)];
    }

    public void GetClosestPoint(Vector3 sourcePoint, int iterations, out Vector3 closestPoint, out float closestT)
    {
        (closestPoint, closestT) = (Vector3.Zero, 0);
        var nearest = float.PositiveInfinity;
        for (var i = 0; i < CurveCount; i++)
        {
            _Curves[i].GetClosestPoint(sourcePoint, iterations, out var point, out var curveT);
            var distance = Vector3.DistanceSquared(sourcePoint, point);
            if (distance < nearest)
            {
                nearest = distance;
                closestPoint = point;
                closestT = ConvertCurveToSplineT(curveT, i);
            }
        }
    }
}
