/*
 * Adds component-wise, distance and averaging helpers to Vector3.
 */
namespace Vorlix;

internal static class VectorExtensions
{
    public static Vector3 Abs(this Vector3 v) => Vector3.Abs(v);

    public static float AddComponents(this Vector3 v) => v.X + v.Y + v.Z;

    public static float SqrDistance(this Vector3 v, Vector3 otherPoint) => Vector3.DistanceSquared(v, otherPoint);

    /// <summary>The point closest to <paramref name="worldPoint"/> on a line with direction <paramref name="v"/>.</summary>
    public static Vector3 ClosestPointOnLine(this Vector3 v, Vector3 pointOnLine, Vector3 worldPoint)
    {
        // Normalised so that the dot product is a distance along the line. For v (2, 0, 0) through
        // the origin, the point (3, 4, 0) gives (3, 0, 0).
        var direction = v.Normalized();
        return pointOnLine + direction * Vector3.Dot(worldPoint - pointOnLine, direction);
    }

    /// <summary>
    /// Compares signed values, not magnitudes: (-5, 1, 2) gives 2.
    /// </summary>
    public static float MaxComponent(this Vector3 v) => Math.Max(Math.Max(v.X, v.Y), v.Z);

    public static Vector3 Average(this Vector3[] values) => values.Average(values.Length);

    /// <summary>
    /// A length of 0 divides zero by zero and gives NaN components.
    /// </summary>
    public static Vector3 Average(this Vector3[] values, int length)
    {
        var sum = Vector3.Zero;
        foreach (var value in values.AsSpan(0, length))
            sum += value;

        return sum / length;
    }
}
