/*
 * Lays a line of points out as quads in the caller's ShapeBatcher, with the DOT shape giving the
 * soft edge. Write has ComputeSides work out one sideways offset for each point before it writes
 * any quad; neighbouring segments share these offsets and so meet without a gap. Four points give
 * five quads when open, three segments and two caps, but four when closed. Points and eye must be
 * in the same space.
 */
namespace Engine;

internal struct StripPoint
{
    public Vector3 Position;
    public float Width;
    public Color Color;
}

/// <summary>Writes a polyline as a camera-facing ribbon with round caps and soft edges.</summary>
internal sealed class Strip
{
    // Lower limit of the miter's cosine. Without it a sharp corner would reach far beyond its point.
    const float MITER_LIMIT = 0.4f;

    readonly DistanceField _shape = Sprite.DOT.Shape!;
    /// <summary>
    /// Only grows, so entries past the current points may be left from a longer line; hence the
    /// index points.Length - 1 instead of ^1.
    /// </summary>
    Vector3[] _sides = [];
    Vector2 _atlasOrigin;
    Vertex _template;

    public void Write(ShapeBatcher writer, ReadOnlySpan<StripPoint> points, Vector3 eye, bool isClosed, Shading shading)
    {
        if (points.Length < 2)
            return;

        var region = ShapeAtlas.Current.GetOrAdd(_shape);
        // Where the shape's pixel (0, 0) lies in the atlas; SetVertex counts from there.
        _atlasOrigin = new Vector2(region.X - _shape.Left, region.Y + _shape.Height + _shape.Bottom);
        _template = new Vertex { BakedLight = region.ChannelMask, Shading = shading };
        ComputeSides(points, eye, isClosed);
        for (var i = 1; i < points.Length; i++)
            WriteSegment(writer.NextQuad(), points[i - 1], _sides[i - 1], points[i], _sides[i]);

        if (isClosed)
        {
            WriteSegment(writer.NextQuad(), points[^1], _sides[points.Length - 1], points[0], _sides[0]);
            return;
        }

        WriteCap(writer.NextQuad(), points[0], _sides[0], points[0].Position - points[1].Position);
        WriteCap(writer.NextQuad(), points[^1], _sides[points.Length - 1], points[^1].Position - points[^2].Position);
    }

    void ComputeSides(ReadOnlySpan<StripPoint> points, Vector3 eye, bool isClosed)
    {
        if (_sides.Length < points.Length)
            _sides = new Vector3[points.Length * 2];

        for (var i = 0; i < points.Length; i++)
        {
            // An open end stands in for its missing neighbour, so that the one real segment alone
            // gives the tangent.
            var before =
                i > 0 ? points[i - 1]
                : isClosed ? points[^1]
                : points[i];
            var after =
                i + 1 < points.Length ? points[i + 1]
                : isClosed ? points[0]
                : points[i];
            var arriving = (points[i].Position - before.Position).Normalized();
            var leaving = (after.Position - points[i].Position).Normalized();
            var tangent = (arriving + leaving).Normalized();
            // A right-angled corner has cosine 0.71 and lengthens its side 1.41 times; the limit
            // of 0.4 caps that at 2.5 times.
            var miterCosine = MathF.Max(MITER_LIMIT, MathF.Max(Vector3.Dot(tangent, arriving), Vector3.Dot(tangent, leaving)));
            // Slightly more than half the width, to include the soft edge.
            var extent = points[i].Width * _shape.MaxPixel.X / _shape.Scale;
            // Square to both the line and the view, so that the ribbon turns its flat side to the
            // eye.
            _sides[i] = Vector3.Cross(tangent, points[i].Position - eye).Normalized() * (extent / miterCosine);
        }
    }

    void WriteSegment(Span<Vertex> quad, in StripPoint from, Vector3 fromSide, in StripPoint to, Vector3 toSide)
    {
        // Pixel row 0 is used from end to end, so the soft profile runs only across the ribbon.
        var edge = _shape.MaxPixel.X;
        SetVertex(ref quad[0], from, -fromSide, new Vector2(-edge, 0));
        SetVertex(ref quad[1], to, -toSide, new Vector2(-edge, 0));
        SetVertex(ref quad[2], to, toSide, new Vector2(edge, 0));
        SetVertex(ref quad[3], from, fromSide, new Vector2(edge, 0));
    }

    void WriteCap(Span<Vertex> quad, in StripPoint point, Vector3 side, Vector3 outwards)
    {
        var edge = _shape.MaxPixel.X;
        // Reaches as far outwards as to the side, so that half the shape makes a round end.
        var extent = outwards.Normalized() * side.Length();
        SetVertex(ref quad[0], point, -side, new Vector2(-edge, 0));
        SetVertex(ref quad[1], point, extent - side, new Vector2(-edge, edge));
        SetVertex(ref quad[2], point, extent + side, new Vector2(edge, edge));
        SetVertex(ref quad[3], point, side, new Vector2(edge, 0));
    }

    void SetVertex(ref Vertex vertex, in StripPoint point, Vector3 offset, Vector2 pixel)
    {
        // Overwrites the whole vertex first, so nothing remains from earlier use of the quad.
        vertex = _template;
        vertex.Position = point.Position + offset;
        vertex.Color = point.Color;
        vertex.Uv = _atlasOrigin + pixel;
    }
}
