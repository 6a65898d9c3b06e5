namespace Engine;

/// <summary>An axis-aligned bounding box. Start from <see cref="EMPTY"/> to accumulate points or boxes.</summary>
public readonly record struct Bounds(Vector3 Min, Vector3 Max)
{
    public static readonly Bounds EMPTY = new(new Vector3(float.PositiveInfinity), new Vector3(float.NegativeInfinity));

    public bool IsEmpty => Min.X > Max.X || Min.Y > Max.Y || Min.Z > Max.Z;
    public Vector3 Centre => (Min + Max) / 2;
    public Vector3 Size => Max - Min;

    public static Bounds FromCentre(Vector3 centre, Vector3 size) => new(centre - size / 2, centre + size / 2);

    public bool Contains(Vector3 point) => Vector3.Clamp(point, Min, Max) == point;

    public bool Overlaps(Bounds other) => Vector3.LessThanOrEqualAll(Min, other.Max) && Vector3.LessThanOrEqualAll(other.Min, Max);

    /// <summary>The nearest point of the box; the point itself if it is inside.</summary>
    public Vector3 ClosestPoint(Vector3 point) => Vector3.Clamp(point, Min, Max);

    public Bounds Including(Vector3 point) => new(Vector3.Min(Min, point), Vector3.Max(Max, point));

    public Bounds Including(Bounds other) => new(Vector3.Min(Min, other.Min), Vector3.Max(Max, other.Max));

    /// <param name="distance">To where the ray enters the box, in lengths of the direction; 0 from inside.</param>
    public bool Raycast(Vector3 origin, Vector3 direction, out float distance)
    {
        var (toMin, toMax) = ((Min - origin) / direction, (Max - origin) / direction);
        var (enter, exit) = (Vector3.MinNumber(toMin, toMax), Vector3.MaxNumber(toMin, toMax));
        distance = Math.Max(0, Math.Max(enter.X, Math.Max(enter.Y, enter.Z)));
        return distance <= Math.Min(exit.X, Math.Min(exit.Y, exit.Z));
    }

    /// <summary>The box with every face moved outwards by the distance.</summary>
    public Bounds Expanded(float distance) => new(Min - new Vector3(distance), Max + new Vector3(distance));

    /// <summary>The axis-aligned box that encloses this one after the transformation.</summary>
    public Bounds Transformed(in Matrix4x4 matrix)
    {
        if (IsEmpty)
            return this;

        var half = Size / 2;
        var extents =
            Vector3.Abs(new Vector3(matrix.M11, matrix.M12, matrix.M13)) * half.X
            + Vector3.Abs(new Vector3(matrix.M21, matrix.M22, matrix.M23)) * half.Y
            + Vector3.Abs(new Vector3(matrix.M31, matrix.M32, matrix.M33)) * half.Z;
        var centre = Vector3.Transform(Centre, matrix);
        return new Bounds(centre - extents, centre + extents);
    }
}
