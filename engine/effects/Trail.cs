namespace Engine;

/// <summary>Leaves a line behind its object that fades away.</summary>
public sealed class Trail : Renderer
{
    readonly ShapeWriter _writer = new("Trail");
    readonly Strip _strip = new();
    readonly List<Mark> _marks = [];
    StripPoint[] _drawn = [];
    Vector3? _left;
    Vector3 _lastStep;

    public Trail() => Material = ShapeSheet.Current.Material;

    /// <summary>Off, it leaves nothing new; what is there fades as before.</summary>
    public bool IsEmitting { get; set; } = true;

    /// <summary>Until a point of it is gone.</summary>
    public float Seconds { get; set; } = 0.5f;

    /// <summary>Metres.</summary>
    public float Width { get; set; } = 0.05f;

    /// <summary>Metres between two points of it.</summary>
    public float Spacing { get; set; } = 0.02f;

    /// <summary>Times the width, from 0 at the object to 1 at the end. By default it runs out to a tip.</summary>
    public Curve WidthAlong { get; set; } = Curve.Straight((0, 1), (1, 0));

    /// <summary>From 0 at the object to 1 at the end.</summary>
    public Gradient ColorAlong { get; set; } = new(Color.WHITE, Color.WHITE.WithAlpha(0));

    public Look Look { get; set; } = Look.FLAT;

    protected internal override Mesh? Shown => _marks.Count > 1 ? _writer.Mesh : null;

    protected internal override Matrix4x4 Place => Matrix4x4.Identity;

    /// <summary>Takes away what was left behind: after a jump, for one.</summary>
    public void Clear()
    {
        _marks.Clear();
        _left = null;
    }

    protected internal override void OnDisable()
    {
        base.OnDisable();
        Clear();
    }

    protected internal override void OnLate()
    {
        if (_marks.Count == 0 && !IsEmitting)
            return;

        _marks.RemoveAll(static mark => mark.End <= Time.Now);
        if (IsEmitting)
            Leave(Transform.Position);
        else
            _left = null;

        if (_marks.Count > 1)
            Surround();
    }

    protected internal override void Prepare(Camera camera)
    {
        if (_marks.Count < 2)
            return;

        if (_drawn.Length < _marks.Count)
            _drawn = new StripPoint[_marks.Count * 2];

        for (var i = 0; i < _marks.Count; i++)
        {
            var age = 1 - Math.Clamp((_marks[i].End - Time.Now) / Seconds, 0, 1);
            var width = _marks[i].IsGap ? 0 : Width * WidthAlong.At(age);
            _drawn[i] = new StripPoint { Position = _marks[i].Position, Width = width, Color = ColorAlong.At(age) };
        }

        // The object may be drawn where it was a moment before the last tick: its trail must not run ahead of it.
        if (IsEmitting)
            _drawn[_marks.Count - 1].Position -= _lastStep * (1 - Run.Get<Drawing>().Share);

        _writer.Begin();
        _strip.Write(_writer, _drawn.AsSpan(0, _marks.Count), camera.Transform.Position, isClosed: false, Look);
        _writer.End();
    }

    /// <summary>The newest point rides on the object until it is far enough from the one before.</summary>
    void Leave(Vector3 position)
    {
        var mark = new Mark(position, Time.Now + Seconds);
        _lastStep = position - (_left ?? position);
        if (_left is null && _marks.Count > 0)
        {
            // What lies between the old part and the new one has no width.
            _marks[^1] = _marks[^1] with { IsGap = true };
            _marks.Add(mark with { IsGap = true });
        }

        var hasMoved = _marks.Count < 2 || Vector3.Distance(_marks[^2].Position, position) >= Spacing;
        if (hasMoved)
            _marks.Add(mark);
        else
            _marks[^1] = mark;

        _left = position;
    }

    void Surround()
    {
        var bounds = Bounds.EMPTY;
        foreach (var mark in _marks)
            bounds = bounds.With(mark.Position);

        _writer.Mesh.Bounds = bounds.Padded(Width);
    }

    readonly record struct Mark(Vector3 Position, float End, bool IsGap = false);
}
