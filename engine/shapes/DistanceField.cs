/*
 * Turns a vector path into a grid of bytes that say how far a pixel centre lies from the outline
 * and on which side. FromPath first flattens the path into closed loops of straight edges, in
 * pixels with Y up, and sizes the grid from their bounds. It then fills the grid row by row,
 * handing ComputeRow just the edges near that row. ComputeRow takes the distance from the nearest
 * edge and the sign from a winding count, which is right only if the loops are closed.
 */
using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using SkiaSharp;

namespace Engine;

/// <summary>
/// A signed distance field: each pixel holds its distance to a shape's outline. Unlike a bitmap it is small and stays crisp at
/// any magnification.
/// </summary>
internal sealed class DistanceField
{
    /// <summary>The largest distance encoded, in pixels on either side of the outline.</summary>
    public const int RANGE = 6;

    /// <summary>
    /// Straight pieces per curve, whatever its size or scale, so a large curve gets longer pieces
    /// rather than more of them.
    /// </summary>
    const int CURVE_STEPS = 8;

    DistanceField(float scale, int left, int bottom, int width, int height)
    {
        Scale = scale;
        Left = left;
        Bottom = bottom;
        Width = width;
        Height = height;
        Values = new byte[width * height];
    }

    /// <summary>Pixels per shape unit; for a glyph, the unit is its height.</summary>
    public float Scale { get; }

    /// <summary>Offset of the lower left pixel from the shape's origin, in pixels.</summary>
    public int Left { get; }
    public int Bottom { get; }

    /// <summary>
    /// The corners span whole pixels: MinPixel is the outer corner of the lower left pixel,
    /// MaxPixel lies one past the last column and row.
    /// </summary>
    public Vector2 MinPixel => new(Left, Bottom);
    public Vector2 MaxPixel => new(Left + Width, Bottom + Height);

    public int Width { get; }
    public int Height { get; }

    /// <summary>Encoded distances, row by row from the top: 0 far outside, 255 deep inside.</summary>
    public byte[] Values { get; }

    /// <summary>
    /// Holds just for a path without edges, since the margin makes any other field at least 2 *
    /// RANGE wide.
    /// </summary>
    public bool IsEmpty => Width == 0;

    /// <summary>Computes the field of a vector path whose Y axis points down.</summary>
    public static DistanceField FromPath(SKPath path, float scale = 64)
    {
        var edges = Flatten(path, scale);
        if (edges.Count == 0)
            return new DistanceField(scale, 0, 0, 0, 0);

        var (min, max) = (edges[0].From, edges[0].From);
        foreach (var edge in edges)
        {
            min = Vector2.Min(min, Vector2.Min(edge.From, edge.To));
            max = Vector2.Max(max, Vector2.Max(edge.From, edge.To));
        }

        // The margin leaves room for distances to fall to the far-outside value. Edges from x =
        // 3.2 to 10.5 give left = 3 - 6 = -3 and a width of 11 + 6 + 3 = 20.
        var left = (int)MathF.Floor(min.X) - RANGE;
        var bottom = (int)MathF.Floor(min.Y) - RANGE;
        var field = new DistanceField(
            scale,
            left,
            bottom,
            (int)MathF.Ceiling(max.X) + RANGE - left,
            (int)MathF.Ceiling(max.Y) + RANGE - bottom
        );
        var nearEdges = new List<Edge>();
        for (var row = 0; row < field.Height; row++)
        {
            // Row 0 is the top one while Y runs up, and 0.5 picks the pixel's centre: with bottom
            // -6 and height 20, row 0 is at 13.5 and row 19 at -5.5.
            var y = bottom + field.Height - row - 0.5f;
            nearEdges.Clear();
            foreach (var edge in edges)
            {
                // An edge further than RANGE above or below can't lower the capped distance, nor
                // can it cross this row's ray, so leaving it out changes neither distance nor
                // sign.
                if (Math.Min(edge.From.Y, edge.To.Y) <= y + RANGE && Math.Max(edge.From.Y, edge.To.Y) >= y - RANGE)
                    nearEdges.Add(edge);
            }

            field.ComputeRow(row, y, nearEdges, isEvenOdd: path.FillType == SKPathFillType.EvenOdd);
        }

        return field;
    }

    // A whole alphabet is computed before the first frame, hence SIMD over columns and full optimisation from the first call.
    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    void ComputeRow(int row, float y, List<Edge> nearEdges, bool isEvenOdd)
    {
        var edges = CollectionsMarshal.AsSpan(nearEdges);
        var values = Values.AsSpan(row * Width, Width);
        for (var column = 0; column < Width; column += Vector<float>.Count)
        {
            var x = new Vector<float>(Left + column + 0.5f) + Vector<float>.Indices;
            // Distances stay squared until the end; starting at RANGE squared caps the result at
            // RANGE.
            var distance = new Vector<float>(RANGE * RANGE);
            var winding = Vector<int>.Zero;
            foreach (ref readonly var edge in edges)
            {
                var segment = edge.To - edge.From;
                var fromX = x - new Vector<float>(edge.From.X);
                var fromY = y - edge.From.Y;
                var along = (fromX * segment.X + new Vector<float>(fromY * segment.Y)) * edge.InverseLengthSquared;
                // Clamping keeps the nearest point on the segment instead of on its endless line.
                along = Vector.Min(Vector.Max(along, Vector<float>.Zero), Vector<float>.One);
                var (toX, toY) = (fromX - along * segment.X, new Vector<float>(fromY) - along * segment.Y);
                distance = Vector.Min(distance, toX * toX + toY * toY);

                // Count the edges crossed by a ray from the point to the right.
                var side = new Vector<float>(segment.X * fromY) - fromX * segment.Y;
                // Including one end and excluding the other counts a vertex exactly at y once
                // where two edges pass through it. A true lane is -1, so subtracting adds 1 for an
                // upward edge, and adding takes 1 off for a downward one.
                if (edge.From.Y <= y && edge.To.Y > y)
                    winding -= Vector.GreaterThan(side, Vector<float>.Zero);
                else if (edge.From.Y > y && edge.To.Y <= y)
                    winding += Vector.LessThan(side, Vector<float>.Zero);
            }

            if (isEvenOdd)
                winding &= Vector<int>.One;

            var root = Vector.SquareRoot(distance);
            var toEdge = Vector.ConditionalSelect(Vector.Equals(winding, Vector<int>.Zero), -root, root);
            // One pixel is 21.25 steps and the outline is 128: 3 pixels inside gives 191, 6
            // outside gives 0, and 6 inside is clamped from 255.5 to 255.
            var value = toEdge * (127.5f / RANGE) + new Vector<float>(128);
            for (var i = 0; i < Vector<float>.Count && column + i < Width; i++)
                values[column + i] = (byte)Math.Clamp(value[i], 0, 255);
        }
    }

    static List<Edge> Flatten(SKPath path, float scale)
    {
        var edges = new List<Edge>();
        using var iterator = path.CreateRawIterator();
        Span<SKPoint> p = stackalloc SKPoint[4];
        Vector2 start = default,
            pen = default;
        while (iterator.Next(p) is var verb && verb != SKPathVerb.Done)
        {
            switch (verb)
            {
                case SKPathVerb.Move:
                    // Closes the previous contour, as fills do even when the path leaves it open.
                    // Before the first contour pen equals start, so nothing is added.
                    LineTo(start);
                    start = pen = ToPixels(p[0]);
                    break;

                case SKPathVerb.Line:
                    LineTo(ToPixels(p[1]));
                    break;

                case SKPathVerb.Quad:
                    Curve(ToPixels(p[1]), ToPixels(p[1]), ToPixels(p[2]), 1, isCubic: false);
                    break;

                case SKPathVerb.Conic:
                    Curve(ToPixels(p[1]), ToPixels(p[1]), ToPixels(p[2]), iterator.ConicWeight(), isCubic: false);
                    break;

                case SKPathVerb.Cubic:
                    Curve(ToPixels(p[1]), ToPixels(p[2]), ToPixels(p[3]), 1, isCubic: true);
                    break;

                default:
                    LineTo(start);
                    break;
            }
        }

        LineTo(start);
        return edges;

        // Negating Y mirrors the contours and so flips the winding's sign, which is harmless
        // because only zero or parity is tested.
        Vector2 ToPixels(SKPoint point) => new Vector2(point.X, -point.Y) * scale;

        void LineTo(Vector2 to)
        {
            // A zero-length edge would have an infinite inverse length and spoil the projection in
            // ComputeRow.
            if (to != pen)
                edges.Add(new Edge(pen, to, 1 / Vector2.DistanceSquared(pen, to)));

            pen = to;
        }

        // A quadratic is a conic of weight 1, whose divisor is then 1; both ignore secondControl.
        // From (0, 0) via (4, 8) to (8, 0), t = 0.5 gives (4, 4).
        void Curve(Vector2 control, Vector2 secondControl, Vector2 end, float weight, bool isCubic)
        {
            // Saved because LineTo moves pen at each step.
            var from = pen;
            for (var i = 1; i <= CURVE_STEPS; i++)
            {
                var t = i / (float)CURVE_STEPS;
                var u = 1 - t;
                LineTo(
                    isCubic
                        ? u * u * u * from + 3 * u * u * t * control + 3 * u * t * t * secondControl + t * t * t * end
                        : (u * u * from + 2 * u * t * weight * control + t * t * end) / (u * u + 2 * u * t * weight + t * t)
                );
            }
        }
    }

    readonly record struct Edge(Vector2 From, Vector2 To, float InverseLengthSquared);
}
