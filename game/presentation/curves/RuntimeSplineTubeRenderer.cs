/// <summary>A tube that follows a spline whose control points move: a cable on a plug, a hose. It adds its own renderer.</summary>
internal sealed class RuntimeSplineTubeRenderer : VXObjectBase
{
    internal required Spline _Spline;
    internal Material? _material;
    internal int _sides = 10;
    internal int _segments = 10;
    internal float _radius = 1;
    internal bool _applyVertexColors;
    internal Gradient? _vertColorsAlongLength,
        _alphaAlongLength;
    internal Shading _shading = TubeSweep.LACQUER;

    /// <summary>u always runs along the tube. This makes v = 1, as surface features need it, instead of running around.</summary>
    internal bool _featureUV;
    internal UpdateType _updateType;

    /// <summary>After the first build, the tube covers only the stretch of the spline between the two weights.</summary>
    internal bool _remapSplineWeights;
    internal float _minSplineWeight,
        _maxSplineWeight = 1;

    Mesh? _mesh;
    int _builtSides,
        _builtSegments;

    public enum UpdateType
    {
        None,
        Update,
        LateUpdate,
    }

    public Gradient? VertColorsAlongLength => _vertColorsAlongLength;

    protected override void OnEnable()
    {
        SubscribeToUpdate(_updateType == UpdateType.Update);
        SubscribeToLateUpdate(_updateType == UpdateType.LateUpdate);
    }

    protected override void OnDisable()
    {
        SubscribeToUpdate(false);
        SubscribeToLateUpdate(false);
    }

    protected override void OnStart() => Init();

    protected override void OnUpdate()
    {
        _Spline.UpdateSpline();
        UpdateMesh();
    }

    protected override void OnLateUpdate() => OnUpdate();

    /// <summary>Builds the mesh. A change of sides or segments shows only after a forced build.</summary>
    public void Init(bool force = false)
    {
        if (_mesh is not null && !force)
            return;

        _mesh = new Mesh("Runtime spline tube") { IsDynamic = true };
        _builtSides = _sides;
        _builtSegments = _segments;
        TubeSweep.Layout(
            _mesh,
            _sides,
            _segments,
            _shading,
            (around, along) => new(along, _featureUV ? 1 : around),
            _applyVertexColors ? GetColor : null
        );
        Sweep(_mesh, Transform, 0, 1);

        var renderer = Object.Get<MeshRenderer>() ?? Object.Add(new MeshRenderer());
        renderer.Mesh = _mesh;
        renderer.Material = _material ?? renderer.Material;
    }

    /// <summary>Moves the vertices to the shape that the spline had at its last update.</summary>
    public void UpdateMesh()
    {
        if (_mesh is not null)
            Sweep(_mesh, _Spline.Transform, _remapSplineWeights ? _minSplineWeight : 0, _remapSplineWeights ? _maxSplineWeight : 1);
    }

    void Sweep(Mesh mesh, Transform startFrame, float from, float to)
    {
        var sweep = new TubeSweep(mesh, _builtSides, Transform, startFrame);
        for (var ring = 0; ring <= _builtSegments && _builtSegments > 0; ring++)
        {
            var t = float.Lerp(from, to, (float)ring / _builtSegments);
            sweep.AddRing(_Spline.GetPoint(t), _Spline.GetTangent(t), _radius);
        }
    }

    Color GetColor(float along) =>
        (_vertColorsAlongLength?.Evaluate(along) ?? Color.WHITE).WithAlpha(_alphaAlongLength?.Evaluate(along).A ?? 1);
}
