namespace Engine;

/// <summary>A line through points that always shows its full width to the eye: beams, strings, drawn paths.</summary>
public sealed class Line : Renderer
{
    readonly ShapeWriter _writer = new("Line");
    readonly Strip _strip = new();
    Vector3[] _points = [];
    StripPoint[] _drawn = [];
    bool _isChanged;

    public Line() => Material = ShapeSheet.Current.Material;

    /// <summary>To read and to write, in the world or in the object's own space. See <see cref="SetPoints"/> for another number of them.</summary>
    public Span<Vector3> Points
    {
        get
        {
            _isChanged = true;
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
    public Curve? WidthAlong { get; set => Change(ref field, value); }

    /// <summary>From 0 at the first point to 1 at the last.</summary>
    public Gradient? ColorAlong { get; set => Change(ref field, value); }

    /// <summary>By default it shows its colours as they are.</summary>
    public Look Look { get; set => Change(ref field, value); } = Look.FLAT;

    protected internal override Mesh? Shown
    {
        get
        {
            if (_isChanged)
                Surround();

            return _points.Length > 1 && Width > 0 ? _writer.Mesh : null;
        }
    }

    protected internal override Matrix4x4 Place => IsLocal ? base.Place : Matrix4x4.Identity;

    public void SetPoints(params ReadOnlySpan<Vector3> points)
    {
        if (_points.Length != points.Length)
            _points = new Vector3[points.Length];

        points.CopyTo(Points);
    }

    protected internal override void Prepare(Camera camera)
    {
        if (Shown is null)
            return;

        if (_drawn.Length != _points.Length)
            _drawn = new StripPoint[_points.Length];

        for (var i = 0; i < _points.Length; i++)
        {
            var way = i / (float)(_points.Length - 1);
            _drawn[i] = new StripPoint
            {
                Position = _points[i],
                Width = Width * (WidthAlong?.At(way) ?? 1),
                Color = ColorAlong?.At(way) ?? Color.WHITE,
            };
        }

        var eye = camera.Transform.Position;
        _writer.Begin();
        _strip.Write(_writer, _drawn, IsLocal ? Transform.PointToLocal(eye) : eye, IsClosed, Look);
        _writer.End();
    }

    void Surround()
    {
        _isChanged = false;
        var bounds = Bounds.EMPTY;
        foreach (var point in _points)
            bounds = bounds.With(point);

        _writer.Mesh.Bounds = bounds.Padded(Width);
    }

    void Change<T>(ref T field, T value)
    {
        field = value;
        _isChanged = true;
    }
}
