/// <summary>Lays the points of a <see cref="Line"/> along a spline. The line decides how many there are.</summary>
internal sealed class SplineLineRenderer : Component
{
    internal Spline? _Spline;
    internal Line? _LineRenderer;

    protected override void OnStart() => UpdateLineRenderer();

    public void UpdateLineRenderer()
    {
        if (_Spline is null || _LineRenderer is null)
            return;

        var points = _LineRenderer.Points;
        for (var i = 0; i < points.Length; i++)
        {
            var point = _Spline.GetPoint(i / Math.Max(1f, points.Length - 1));
            points[i] = _LineRenderer.IsLocal ? _LineRenderer.Transform.PointToLocal(point) : point;
        }
    }
}
