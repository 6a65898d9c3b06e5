namespace Engine;

/// <summary>Draws a fading ribbon behind its moving object.</summary>
public sealed class Trail : Renderer
{
    readonly ShapeBatcher _writer = new("Trail");
    readonly Strip _strip = new();
    readonly List<TrailPoint> _points = [];
    StripPoint[] _stripPoints = [];
    Vector3? _lastPosition;
    Vector3 _lastStep;

    public Trail() => Material = ShapeAtlas.Current.Material;

    /// <summary>While false, no points are added; the existing ones keep fading.</summary>
    public bool IsEmitting { get; set; } = true;

    /// <summary>Seconds until a point of the trail disappears.</summary>
    public float Lifetime { get; set; } = 0.5f;

    /// <summary>Width in metres.</summary>
    public float Width { get; set; } = 0.05f;

    /// <summary>Minimum distance between points in metres.</summary>
    public float Spacing { get; set; } = 0.02f;

    /// <summary>Width multiplier, sampled from 0 at the object to 1 at the tail. By default the trail tapers to a tip.</summary>
    public Curve WidthCurve { get; set; } = Curve.Linear((0, 1), (1, 0));

    /// <summary>Colour, sampled from 0 at the object to 1 at the tail.</summary>
    public Gradient ColorGradient { get; set; } = new(Color.WHITE, Color.WHITE.WithAlpha(0));

    public Shading Shading { get; set; } = Shading.FLAT;

    protected internal override Mesh? CurrentMesh => _points.Count > 1 ? _writer.Mesh : null;

    protected internal override Matrix4x4 LocalToWorld => Matrix4x4.Identity;

    /// <summary>Removes the existing trail, for example after a teleport.</summary>
    public void Clear()
    {
        _points.Clear();
        _lastPosition = null;
    }

    protected internal override void OnDisable()
    {
        base.OnDisable();
        Clear();
    }

    protected internal override void OnLate()
    {
        if (_points.Count == 0 && !IsEmitting)
            return;

        _points.RemoveAll(static point => point.ExpiryTime <= Time.Now);
        if (IsEmitting)
            AddPoint(Transform.Position);
        else
            _lastPosition = null;

        if (_points.Count > 1)
            UpdateBounds();
    }

    protected internal override void PrepareToRender(Camera camera)
    {
        if (_points.Count < 2)
            return;

        if (_stripPoints.Length < _points.Count)
            _stripPoints = new StripPoint[_points.Count * 2];

        for (var i = 0; i < _points.Count; i++)
        {
            var age = 1 - Math.Clamp((_points[i].ExpiryTime - Time.Now) / Lifetime, 0, 1);
            var shrink = Math.Min(1, Vector3.Distance(_points[i].Position, camera.Transform.Position) / ParticleMeshBuilder.NEAR);
            var width = _points[i].IsGap ? 0 : Width * WidthCurve.Evaluate(age) * shrink;
            _stripPoints[i] = new StripPoint
            {
                Position = _points[i].Position,
                Width = width,
                Color = ColorGradient.Evaluate(age),
            };
        }

        // The object is drawn interpolated, a little before the last tick: the trail must not run ahead of it.
        if (IsEmitting)
            _stripPoints[_points.Count - 1].Position -= _lastStep * (1 - Run.Get<RenderSystem>().Interpolation);

        _writer.Begin();
        _strip.Write(_writer, _stripPoints.AsSpan(0, _points.Count), camera.Transform.Position, isClosed: false, Shading);
        _writer.End();
    }

    /// <summary>The newest point follows the object until it is <see cref="Spacing"/> away from the one before.</summary>
    void AddPoint(Vector3 position)
    {
        var point = new TrailPoint(position, Time.Now + Lifetime);
        _lastStep = position - (_lastPosition ?? position);
        if (_lastPosition is null && _points.Count > 0)
        {
            // Emission has resumed: bridge the gap with a segment of zero width.
            _points[^1] = _points[^1] with { IsGap = true };
            _points.Add(point with { IsGap = true });
        }

        var hasMoved = _points.Count < 2 || Vector3.Distance(_points[^2].Position, position) >= Spacing;
        if (hasMoved)
            _points.Add(point);
        else
            _points[^1] = point;

        _lastPosition = position;
    }

    void UpdateBounds()
    {
        var bounds = Bounds.EMPTY;
        foreach (var point in _points)
            bounds = bounds.Including(point.Position);

        _writer.Mesh.Bounds = bounds.Expanded(Width);
    }

    readonly record struct TrailPoint(Vector3 Position, float ExpiryTime, bool IsGap = false);
}
