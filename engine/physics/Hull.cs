using Jitter2.Collision.Shapes;
using Jitter2.LinearMath;

namespace Engine;

/// <summary>The convex hull of some points. It never changes: keep one with the model, and share it among all colliders made from it.</summary>
public sealed class Hull
{
    /// <summary>As many corners as are looked at one by one; of more, only those are kept that stand out.</summary>
    const int MANY = 32;

    public Hull(ReadOnlySpan<Vector3> points)
    {
        if (points.IsEmpty)
            throw new ArgumentException("A hull needs points", nameof(points));

        (Min, Max) = (points[0], points[0]);
        foreach (var point in points)
            (Min, Max) = (Vector3.Min(Min, point), Vector3.Max(Max, point));

        // Something flat gets a back.
        var back = Vector3.Max(Vector3.Zero, new Vector3(Form.THINNEST) - (Max - Min));
        Max += back;
        Reach = Math.Max(Form.THINNEST, (Max - Min).Length() / 2);
        Support = new VertexSupportMap(Corners(points, back));
        ShapeHelper.CalculateMassInertia(Support, out var inertia, out var centre, out var mass);
        if (mass > Reach * Reach * Reach * 1e-4f)
        {
            // From moments of inertia about the origin to second moments about the middle.
            (Volume, Middle) = (mass, centre);
            Spread = JSymmetricMatrix.Identity * (inertia.Trace() / 2) - inertia - JSymmetricMatrix.Outer(centre) * mass;
        }
        else
        {
            var half = (Max - Min) / 2;
            (Volume, Middle) = (8 * half.X * half.Y * half.Z, (Min + Max) / 2);
            Spread = JSymmetricMatrix.CreateScale(half * half * (Volume / 3));
        }
    }

    internal VertexSupportMap Support { get; }
    internal Vector3 Min { get; }
    internal Vector3 Max { get; }
    internal float Reach { get; }
    internal float Volume { get; }
    internal Vector3 Middle { get; }
    internal JSymmetricMatrix Spread { get; }

    static JVector[] Corners(ReadOnlySpan<Vector3> points, Vector3 back)
    {
        var corners = new HashSet<JVector>();
        foreach (var point in points)
            corners.Add(point);

        if (corners.Count > MANY)
            corners = [.. ShapeHelper.SampleHull(corners)];

        return back == Vector3.Zero ? [.. corners] : [.. corners, .. corners.Select(corner => corner + back)];
    }
}
