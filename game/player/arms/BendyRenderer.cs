using static PlayerGiantModeController;

/// <summary>Draws a tube around a cubic Bezier curve, rebuilt in place whenever <see cref="UpdateMesh"/> is called.</summary>
internal sealed class BendyRenderer : Component
{
    internal Material _material = Material.Opaque;
    internal Color _color = Color.WHITE;
    internal Shading _shading;
    internal int _sides = 10,
        _segments = 10;
    internal float _radius = 1; // metres

    /// <summary>Draws only the part of the curve between the two weights.</summary>
    internal bool _remapSplineWeights;

    internal float _minSplineWeight,
        _maxSplineWeight = 1;

    readonly BezierCurve _curve = new();
    Mesh _mesh = null!;
    float _radiusMultiplier = 1;

    public MeshRenderer Renderer => Object.Get<MeshRenderer>() ?? Object.Add(new MeshRenderer());

    /// <summary>Builds the mesh around the current curve. A change of sides or segments needs another call.</summary>
    public void Init()
    {
        _mesh = new Mesh("Bendy tube") { IsDynamic = true };
        TubeSweep.Layout(_mesh, _sides, _segments, _shading, static (around, along) => new Vector2(along, around), _ => _color);
        (Renderer.Mesh, Renderer.Material) = (_mesh, _material);
        Sweep(Transform);
    }

    public void UpdateMesh(Transform startPoint, Transform startHandle, Transform endHandle, Transform endPoint)
    {
        _curve.SetPoints(startPoint.Position, startHandle.Position, endHandle.Position, endPoint.Position);
        Sweep(startPoint);
    }

    /// <summary>Cancels the rig's scale on this object, and thickens the tube instead.</summary>
    public void OnGiantModeToggled(bool giantModeEnabled)
    {
        _radiusMultiplier = giantModeEnabled ? SCALE_GIANT : SCALE_NORMAL;
        Transform.LocalScale = Vector3.One / _radiusMultiplier;
    }

    protected override void OnCreate()
    {
        var (centre, forward) = (Transform.Position, Transform.Forward);
        _curve.SetPoints(centre - forward, centre - forward / 2, centre + forward / 2, centre + forward);
        Init();
    }

    protected override void OnEnable()
    {
        Hear(OptionsManager.OnGiantModeToggled, OnGiantModeToggled);
        OnGiantModeToggled(OptionsManager.CameraScaleBoost);
    }

    void Sweep(Transform startFrame)
    {
        var (first, last) = _remapSplineWeights ? (_minSplineWeight, _maxSplineWeight) : (0, 1);
        var sweep = new TubeSweep(_mesh, _sides, Transform, startFrame);
        for (var ring = 0; ring <= _segments; ring++)
        {
            var t = float.Lerp(first, last, (float)ring / _segments);
            sweep.AddRing(_curve.GetPoint(t), _curve.GetTangent(t), _radius * _radiusMultiplier);
        }
    }
}
