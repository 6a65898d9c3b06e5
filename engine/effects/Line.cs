namespace Engine;

/// <summary>A camera-facing polyline, for beams, strings and drawn paths.</summary>
public sealed class Line : Renderer
{
    readonly ShapeBatcher _writer = new("Line");
    readonly Strip _strip = new();
    Vector3[] _points = [];
    StripPoint[] _stripPoints = [];
    bool _isDirty;

    public Line() => Material = ShapeAtlas.Current.Material;

    /// <summary>The writable points, in world space unless <see cref="IsLocal"/>. <see cref="SetPoints"/> changes their number.</summary>
    public Span<Vector3> Points
    {
        get
        {
            _isDirty = true;
            return _points;
        }
    }

    /// <summary>The points are in the object's local space.</summary>
    public bool IsLocal { get; set; }

    /// <summary>Joins the last point to the first.</summary>
    public bool IsClosed
    {
        get;
        set => Change(ref field, value);
    }

    /// <summary>Width in metres.</summary>
    public float Width
    {
        get;
        set => Change(ref field, value);
    } = 0.01f;

    /// <summary>Width multiplier, sampled from 0 at the first point to 1 at the last.</summary>
    public Curve? WidthCurve
    {
        get;
        set => Change(ref field, value);
    }

    /// <summary>Colour, sampled from 0 at the first point to 1 at the last.</summary>
    public Gradient? ColorGradient
    {
        get;
        set => Change(ref field, value);
    }

    /// <summary>The line's shading; unlit by default.</summary>
    public Shading Shading
    {
        get;
        set => Change(ref field, value);
    } = Shading.FLAT;

    protected internal override Mesh? CurrentMesh
    {
        get
        {
            if (_isDirty)
                UpdateBounds();

            return _points.Length > 1 && Width > 0 ? _writer.Mesh : null;
        }
    }

    protected internal override Matrix4x4 LocalToWorld => IsLocal ? base.LocalToWorld : Matrix4x4.Identity;

    public void SetPoints(params ReadOnlySpan<Vector3> points)
    {
        if (_points.Length != points.Length)
            _points = new Vector3[points.Length];

        points.CopyTo(Points);
    }

    protected internal override void PrepareToRender(Camera camera)
    {
        if (CurrentMesh is null)
            return;

        if (_stripPoints.Length != _points.Length)
            _stripPoints = new StripPoint[_points.Length];

        for (var i = 0; i < _points.Length; i++)
        {
            var t = i / (float)(_points.Length - 1);
            _stripPoints[i] = new StripPoint
            {
                Position = _points[i],
                Width = Width * (WidthCurve?.Evaluate(t) ?? 1),
                Color = ColorGradient?.Evaluate(t) ?? Color.WHITE,
            };
        }

        var eye = camera.Transform.Position;
        _writer.Begin();
        _strip.Write(_writer, _stripPoints, IsLocal ? Transform.PointToLocal(eye) : eye, IsClosed, Shading);
        _writer.End();
    }

    void UpdateBounds()
    {
        _isDirty = false;
        var bounds = Bounds.EMPTY;
        foreach (var point in _points)
            bounds = bounds.Including(point);

        _writer.Mesh.Bounds = bounds.Expanded(Width);
    }

    void Change<T>(ref T field, T value)
    {
        field = value;
        _isDirty = true;
    }
}
