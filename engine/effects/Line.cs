namespace Engine;

/// <summary>A line through points that always shows its full width to the eye: beams, strings, drawn paths.</summary>
public sealed class Line : Renderer
{
    readonly ShapeBatcher _writer = new("Line");
    readonly Strip _strip = new();
    Vector3[] _points = [];
    StripPoint[] _stripPoints = [];
    bool _isDirty;

    public Line() => Material = ShapeAtlas.Current.Material;

    /// <summary>To read and to write, in the world or in the object's own space. See <see cref="SetPoints"/> for another number of them.</summary>
    public Span<Vector3> Points
    {
        get
        {
            _isDirty = true;
            return _points;
        }
    }

    /// <summary>The points move along with the object.</summary>
    public bool IsLocal { get; set; }

    /// <summary>Comes back to where it began.</summary>
    public bool IsClosed { get; set => Change(ref field, value); }

    /// <summary>Metres.</summary>
    public float Width { get; set => Change(ref field, value); } = 0.01f;

    /// <summary>Times the width, from 0 at the first point to 1 at the last.</summary>
    public Curve? WidthCurve { get; set => Change(ref field, value); }

    /// <summary>From 0 at the first point to 1 at the last.</summary>
    public Gradient? ColorGradient { get; set => Change(ref field, value); }

    /// <summary>By default it shows its colours as they are.</summary>
    public Shading Shading { get; set => Change(ref field, value); } = Shading.FLAT;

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
