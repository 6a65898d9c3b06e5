/// <summary>
/// A tube that the surface shader bends along a Bezier curve, so that a moving one costs no more than one at rest. It does nothing by
/// itself: a stream, a flame or a bubble's tail gives it the points. A scene builder makes one with <see cref="Create"/>.
/// </summary>
internal sealed class BezierMesh : VXObjectBase
{
    public static readonly int START_END_RADIUS = ShaderProperty.Id("_StartEndRadius");

    /// <summary>Draws a <see cref="Mesh.Tube"/> with <see cref="Surface.BEND"/>. Its object is switched off to hide the tube.</summary>
    internal required MeshRenderer _Renderer;
    internal MeshInstanceCreator? _OptionalInstanceCreator;

    /// <summary>The largest radius that the tube will have, in metres. The bounds are padded by it.</summary>
    internal float _maxRadius = 1;
    internal bool _deparentOnStart = true;
    internal bool _updateTransformPositionBasedOnControlPoints = true;

    /// <summary>A setter whose feature is off does nothing.</summary>
    internal ShaderFeatures _shaderFeatures;

    (Vector3 Start, Vector3 StartHandle, Vector3 EndHandle, Vector3 End)? _bezierPoints;
    float _currentVisibility;
    bool _isVisible = true;

    public VXCallback<bool> OnRendererToggled { get; } = new();

    /// <summary>The larger of the two radii that were last set.</summary>
    public float MaxRadius =>
        Math.Max(_Renderer.Properties.GetVector(START_END_RADIUS).X, _Renderer.Properties.GetVector(START_END_RADIUS).Y);

    // Each tube needs a mesh of its own, to hold its bounds.
    Mesh OwnMesh =>
        field ??= (_OptionalInstanceCreator ?? _Renderer.Object.Add(new MeshInstanceCreator { _FilterToCopy = _Renderer })).InstancedMesh;

    /// <summary>
    /// Makes a tube with all its setters on. It is destroyed with its owner, but isn't a child, so no highlight picks it up.
    /// </summary>
    /// <param name="mesh">A <see cref="Mesh.Tube"/>; a glossy white one by default.</param>
    /// <param name="material">The default is the opaque one. <see cref="Surface.BEND"/> is added.</param>
    public static BezierMesh Create(SceneObject owner, float startRadius, float endRadius, Mesh? mesh = null, Material? material = null)
    {
        var root = new SceneObject($"Tube of {owner.Name}");
        var renderer = new MeshRenderer
        {
            Mesh = mesh ?? Mesh.Tube(new Shading(Gloss: 0.8f, Rim: 0.5f)),
            Material = material ?? Material.Opaque,
        };
        new SceneObject("Tube", root.Transform).Add(renderer).EnableFeature(Surface.BEND);
        var tube = root.Add(
            new BezierMesh
            {
                _Renderer = renderer,
                _maxRadius = 2 * Math.Max(startRadius, endRadius),
                _shaderFeatures = new(true, true, true, true),
            }
        );
        tube.SetStartEndRadius(new Vector2(startRadius, endRadius));
        owner.Add(new Owner(root));
        return tube;
    }

    // Until it has points, the tube has no place to be drawn in.
    protected override void OnCreate()
    {
        if (_bezierPoints is null)
            OwnMesh.Bounds = default;
    }

    protected override void OnStart()
    {
        if (!_deparentOnStart)
            return;

        Transform.Parent?.Object.Add(new Owner(Object));
        Transform.SetParent(null);
        if (_updateTransformPositionBasedOnControlPoints)
            Transform.SetPose(Vector3.Zero, Quaternion.Identity);

        Refresh();
    }

    /// <summary>Sets the curve, in world space.</summary>
    public void SetBezierPoints(Vector3 startPoint, Vector3 startHandle, Vector3 endHandle, Vector3 endPoint)
    {
        _bezierPoints = (startPoint, startHandle, endHandle, endPoint);
        if (_updateTransformPositionBasedOnControlPoints)
            Transform.Position = (startPoint + endPoint) / 2;

        _Renderer.SetInstancedProperty(ShaderProps.BEZIER_START_POINT, startPoint);
        _Renderer.SetInstancedProperty(ShaderProps.BEZIER_START_HANDLE, startHandle);
        _Renderer.SetInstancedProperty(ShaderProps.BEZIER_END_HANDLE, endHandle);
        _Renderer.SetInstancedProperty(ShaderProps.BEZIER_END_POINT, endPoint);

        // A Bezier curve stays within the bounds of its four points.
        var bounds = Bounds.EMPTY;
        foreach (var point in (ReadOnlySpan<Vector3>)[startPoint, startHandle, endHandle, endPoint])
            bounds = bounds.Including(_Renderer.Transform.PointToLocal(point));

        OwnMesh.Bounds = bounds.Expanded(_maxRadius);
    }

    public void Refresh()
    {
        if (_bezierPoints is { } points)
            SetBezierPoints(points.Start, points.StartHandle, points.EndHandle, points.End);
    }

    public void SetColor(Color color)
    {
        if (_shaderFeatures.instancedTinting)
            _Renderer.SetInstancedProperty(ShaderProps.COLOR, color);
    }

    /// <summary>Multiplies the radius.</summary>
    public void SetScale(float scale)
    {
        if (_shaderFeatures.instancedScale)
            _Renderer.SetInstancedProperty(ShaderProps.SCALE, scale);
    }

    public void SetStartEndRadius(Vector2 radii)
    {
        if (_shaderFeatures.instancedStartEndRadius)
            _Renderer.SetInstancedProperty(START_END_RADIUS, radii);
    }

    /// <summary>Grows the tube from its start, 0 to 1; or dissolves it, if its material does that.</summary>
    public void SetVisibility(float visibility)
    {
        if (!_shaderFeatures.visibility)
            return;

        _currentVisibility = visibility;
        _Renderer.SetInstancedProperty(ShaderProps.VISIBILITY, visibility);
    }

    public void SetVisibilityInstantly(float visibility)
    {
        KillTweens();
        SetVisibility(visibility);
    }

    /// <summary>Shows or hides the tube gradually. The renderer is switched off only when hiding completes.</summary>
    /// <param name="speed">Visibility per second.</param>
    public Tween TweenVisibility(bool visible, float speed, Ease ease)
    {
        SetVisibilityInstantly(_currentVisibility);
        if (visible)
            ToggleRenderer(true);

        var tween = Tween.Value(_currentVisibility, visible ? 1 : 0, speed, SetVisibility).SpeedBased().Ease(ease).Id(Id).Target(this);
        return visible ? tween : tween.OnComplete(() => ToggleRenderer(false));
    }

    public void KillTweens() => Tween.Kill(Id);

    public void ToggleRenderer(bool visible)
    {
        if (visible == _isVisible)
            return;

        _isVisible = visible;
        _Renderer.Live()?.Object.ActiveSelf = visible;
        OnRendererToggled.Run(visible);
    }

    internal readonly record struct ShaderFeatures(
        bool instancedTinting = false,
        bool instancedStartEndRadius = false,
        bool instancedScale = false,
        bool visibility = false
    );

    /// <summary>Destroys a tube with the object that it belongs to but is no child of.</summary>
    sealed class Owner(SceneObject tube) : Component
    {
        protected override void OnDestroy() => tube.Live()?.Destroy();
    }
}
