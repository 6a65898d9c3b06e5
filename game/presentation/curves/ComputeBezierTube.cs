/// <summary>
/// A tube round one Bezier curve, which its owner bends again whenever the curve moves; see <see cref="Rope"/>. Unlike a
/// <see cref="BezierMesh"/> its vertices really move, so it takes any material and any number of segments.
/// </summary>
internal sealed class ComputeBezierTube : Component
{
    internal required MeshRenderer _Filter;
    internal float _radius = 1;
    internal int _sides = 10;
    internal int _segments = 50;

    /// <summary>The range of the second texture coordinate, which runs along the tube unless <see cref="_flipUV"/> is set.</summary>
    internal float _minUV,
        _maxUV = 1;
    internal bool _flipUV;
    internal Shading _shading = TubeSweep.LACQUER;

    readonly BezierCurve _curve = new();
    Mesh? _mesh;

    public void InitMesh(BezierCurve curve)
    {
        _Filter.Mesh = _mesh = new Mesh("Bezier tube") { IsDynamic = true };
        TubeSweep.Layout(_mesh, _sides, _segments, _shading, GetUv);
        SetBezierPoints(curve.startPoint, curve.startHandle, curve.endHandle, curve.endPoint);
    }

    /// <summary>Bends the mesh that <see cref="InitMesh"/> has built, to a curve in world space.</summary>
    public void SetBezierPoints(Vector3 startPoint, Vector3 startHandle, Vector3 endHandle, Vector3 endPoint)
    {
        _curve.SetPoints(startPoint, startHandle, endHandle, endPoint);
        if (_mesh is not null)
            CalculateBezierTube(_mesh);
    }

    void CalculateBezierTube(Mesh mesh)
    {
        var sweep = new TubeSweep(mesh, _sides, _Filter.Transform, Transform);
        for (var ring = 0; ring <= _segments && _segments > 0; ring++)
        {
            var t = (float)ring / _segments;
            sweep.AddRing(_curve.GetPoint(t), _curve.GetTangent(t), _radius);
        }
    }

    Vector2 GetUv(float around, float along) =>
        _flipUV ? new(along, float.Lerp(_minUV, _maxUV, around)) : new(around, float.Lerp(_minUV, _maxUV, along));
}
