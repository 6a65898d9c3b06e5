using Jitter2.Collision.Shapes;
using Jitter2.LinearMath;

namespace Engine;

/// <summary>The convex hull of a point set. Immutable: keep one per model and share it between colliders.</summary>
public sealed class ConvexHull
{
    /// <summary>Above this many vertices, only a sample of the extreme ones is kept.</summary>
    const int SIMPLIFY_THRESHOLD = 32;

    public ConvexHull(ReadOnlySpan<Vector3> points)
    {
        if (points.IsEmpty)
            throw new ArgumentException("A hull needs points", nameof(points));

        (Min, Max) = (points[0], points[0]);
        foreach (var point in points)
        {
            Min = Vector3.Min(Min, point);
            Max = Vector3.Max(Max, point);
        }

        // A flat point set is extruded to the minimum thickness.
        var extrusion = Vector3.Max(Vector3.Zero, new Vector3(ConvexShape.MIN_THICKNESS) - (Max - Min));
        Max += extrusion;
        Radius = Math.Max(ConvexShape.MIN_THICKNESS, (Max - Min).Length() / 2);
        Support = new VertexSupportMap(HullVertices(points, extrusion));
        ShapeHelper.CalculateMassInertia(Support, out var inertia, out var centre, out var mass);
        if (mass > Radius * Radius * Radius * 1e-4f)
        {
            // Converts the inertia about the origin to second moments about the centroid.
            (Volume, Centroid) = (mass, centre);
            SecondMoments = JSymmetricMatrix.Identity * (inertia.Trace() / 2) - inertia - JSymmetricMatrix.Outer(centre) * mass;
        }
        else
        {
            var half = (Max - Min) / 2;
            (Volume, Centroid) = (8 * half.X * half.Y * half.Z, (Min + Max) / 2);
            SecondMoments = JSymmetricMatrix.CreateScale(half * half * (Volume / 3));
        }
    }

    internal VertexSupportMap Support { get; }
    internal Vector3 Min { get; }
    internal Vector3 Max { get; }
    internal float Radius { get; }
    internal float Volume { get; }
    internal Vector3 Centroid { get; }
    internal JSymmetricMatrix SecondMoments { get; }

    static JVector[] HullVertices(ReadOnlySpan<Vector3> points, Vector3 extrusion)
    {
        var vertices = new HashSet<JVector>();
        foreach (var point in points)
            vertices.Add(point);

        if (vertices.Count > SIMPLIFY_THRESHOLD)
            vertices = [.. ShapeHelper.SampleHull(vertices)];

        return extrusion == Vector3.Zero ? [.. vertices] : [.. vertices, .. vertices.Select(vertex => vertex + extrusion)];
    }
}
