namespace Engine;

/// <summary>One point of a line.</summary>
internal struct StripPoint
{
    public Vector3 Position;
    public float Width;
    public Color Color;
}

/// <summary>Writes a line through points as a band that faces the eye, with round ends and soft edges.</summary>
internal sealed class Strip
{
    // Where the line turns sharply its corner is cut off, or it would run far beyond the point.
    const float SHARPEST = 0.4f;

    readonly DistanceField _shape;
    Vector3[] _sides = [];
    Vector2 _pixel;
    Vertex _corner;

    /// <param name="isBroad">Never only a few pixels wide on the screen: then its edge may change its width without a ripple.</param>
    public Strip(bool isBroad = false) => _shape = (isBroad ? Sprite.DISC : Sprite.DOT).Shape!;

    public void Write(ShapeWriter writer, ReadOnlySpan<StripPoint> points, Vector3 eye, bool isClosed, Look look)
    {
        if (points.Length < 2)
            return;

        var place = ShapeSheet.Current.Find(_shape);
        _pixel = new Vector2(place.X - _shape.Left, place.Y + _shape.Height + _shape.Bottom);
        _corner = new Vertex { Shade = place.Mask, Look = look };
        FindSides(points, eye, isClosed);
        for (var i = 1; i < points.Length; i++)
            Join(writer.NextQuad(), points[i - 1], _sides[i - 1], points[i], _sides[i]);

        if (isClosed)
        {
            Join(writer.NextQuad(), points[^1], _sides[points.Length - 1], points[0], _sides[0]);
            return;
        }

        End(writer.NextQuad(), points[0], _sides[0], points[0].Position - points[1].Position);
        End(writer.NextQuad(), points[^1], _sides[points.Length - 1], points[^1].Position - points[^2].Position);
    }

    void FindSides(ReadOnlySpan<StripPoint> points, Vector3 eye, bool isClosed)
    {
        if (_sides.Length < points.Length)
            _sides = new Vector3[points.Length * 2];

        for (var i = 0; i < points.Length; i++)
        {
            var before = i > 0 ? points[i - 1] : isClosed ? points[^1] : points[i];
            var after = i + 1 < points.Length ? points[i + 1] : isClosed ? points[0] : points[i];
            var arriving = (points[i].Position - before.Position).Direction();
            var leaving = (after.Position - points[i].Position).Direction();
            var way = (arriving + leaving).Direction();
            var turn = MathF.Max(SHARPEST, MathF.Max(Vector3.Dot(way, arriving), Vector3.Dot(way, leaving)));
            // A little beyond its width, where the soft edge ends.
            var reach = points[i].Width * _shape.HighPixel.X / _shape.Scale;
            _sides[i] = Vector3.Cross(way, points[i].Position - eye).Direction() * (reach / turn);
        }
    }

    void Join(Span<Vertex> quad, in StripPoint from, Vector3 fromSide, in StripPoint to, Vector3 toSide)
    {
        var edge = _shape.HighPixel.X;
        Set(ref quad[0], from, -fromSide, new Vector2(-edge, 0));
        Set(ref quad[1], to, -toSide, new Vector2(-edge, 0));
        Set(ref quad[2], to, toSide, new Vector2(edge, 0));
        Set(ref quad[3], from, fromSide, new Vector2(edge, 0));
    }

    void End(Span<Vertex> quad, in StripPoint point, Vector3 side, Vector3 outwards)
    {
        var edge = _shape.HighPixel.X;
        var reach = outwards.Direction() * side.Length();
        Set(ref quad[0], point, -side, new Vector2(-edge, 0));
        Set(ref quad[1], point, reach - side, new Vector2(-edge, edge));
        Set(ref quad[2], point, reach + side, new Vector2(edge, edge));
        Set(ref quad[3], point, side, new Vector2(edge, 0));
    }

    void Set(ref Vertex vertex, in StripPoint point, Vector3 aside, Vector2 pixel)
    {
        vertex = _corner;
        vertex.Position = point.Position + aside;
        vertex.Color = point.Color;
        vertex.Uv = _pixel + pixel;
    }
}
