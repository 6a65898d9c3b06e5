/// <summary>A tool for authors: finds the point of a spline that is closest to this object, every tick.</summary>
internal sealed class SplineClosestPointTester : Component
{
    internal Spline? _spline;
    internal int iterations = 10;
    internal Vector3 closestPoint;

    /// <summary>Moved to the closest point, to show it.</summary>
    internal Transform? _Marker;

    protected override void OnTick()
    {
        if (_spline is null)
            return;

        _spline.GetClosestPoint(Transform.Position, iterations, out closestPoint, out _);
        _Marker?.Position = closestPoint;
    }
}
