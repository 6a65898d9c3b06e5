/// <summary>Builds a fixed tube along a spline, once at load and again on request: pipes and cables.</summary>
internal sealed class SplineTubeRenderer : Component
{
    internal required Spline _Spline;
    internal required MeshRenderer _Filter;
    internal int _sides = 10;
    internal int _segments = 50;
    internal RadiusType _radiusType;
    internal float _radius = 1;

    /// <summary>Multiplies the radius along the tube, with <see cref="RadiusType.Curve"/>.</summary>
    internal Curve _radiusCurve = Curve.Linear((0, 1), (1, 1));

    /// <summary>Lets u run along the tube and v around it.</summary>
    internal bool _flipUV;

    /// <summary>Writes the coordinates that surface features need instead: u along the tube, and v = 1.</summary>
    internal bool _featureUV;
    internal bool _applyVertColors;
    internal Gradient? _vertColors;
    internal Shading _shading = TubeSweep.LACQUER;

    readonly Mesh _mesh = new("Spline tube");

    public enum RadiusType
    {
        Constant,
        Curve,
    }

    protected override void OnCreate() => UpdateMesh();

    public void UpdateMesh()
    {
        TubeSweep.Layout(_mesh, _sides, _segments, _shading, GetUv, _applyVertColors && _vertColors is { } colors ? colors.Evaluate : null);
        var sweep = new TubeSweep(_mesh, _sides, Transform, _Spline.Transform);
        for (var ring = 0; ring <= _segments && _segments > 0; ring++)
        {
            var t = (float)ring / _segments;
            sweep.AddRing(
                _Spline.GetPoint(t),
                _Spline.GetTangent(t),
                _radius * (_radiusType == RadiusType.Curve ? _radiusCurve.Evaluate(t) : 1)
            );
        }

        _Filter.Mesh = _mesh;
    }

    public void ClearMesh() => TubeSweep.Layout(_mesh, 0, 0, _shading, GetUv);

    Vector2 GetUv(float around, float along) =>
        _featureUV ? new(along, 1)
        : _flipUV ? new(along, around)
        : new(around, along);
}
