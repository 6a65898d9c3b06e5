/// <summary>A cubic Bezier curve.</summary>
internal sealed class BezierCurve
{
    Vector3 _start, _startHandle, _endHandle, _end;

    public void SetPoints(Vector3 start, Vector3 startHandle, Vector3 endHandle, Vector3 end) =>
        (_start, _startHandle, _endHandle, _end) = (start, startHandle, endHandle, end);

    /// <param name="t">Curve parameter from 0 to 1; not proportional to arc length.</param>
    public Vector3 GetPoint(float t)
    {
        var u = 1 - t;
        return u * u * u * _start + 3 * u * u * t * _startHandle + 3 * u * t * t * _endHandle + t * t * t * _end;
    }

    /// <summary>The curve's derivative at t, not normalized.</summary>
    public Vector3 GetTangent(float t)
    {
        var u = 1 - t;
        return 3 * u * u * (_startHandle - _start) + 6 * u * t * (_endHandle - _startHandle) + 3 * t * t * (_end - _endHandle);
    }
}
