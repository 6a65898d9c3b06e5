namespace Engine;

/// <summary>A box along the axes, from its lowest corner to its highest. <see cref="EMPTY"/> holds nothing and grows by what is added.</summary>
public readonly record struct Bounds(Vector3 Min, Vector3 Max)
{
    public static readonly Bounds EMPTY = new(new Vector3(float.PositiveInfinity), new Vector3(float.NegativeInfinity));

    public bool IsEmpty => Min.X > Max.X || Min.Y > Max.Y || Min.Z > Max.Z;
    public Vector3 Centre => (Min + Max) / 2;
    public Vector3 Size => Max - Min;

    public static Bounds Around(Vector3 centre, Vector3 size) => new(centre - size / 2, centre + size / 2);

    public bool Contains(Vector3 point) => Vector3.Clamp(point, Min, Max) == point;

    public bool Overlaps(Bounds other) => Vector3.LessThanOrEqualAll(Min, other.Max) && Vector3.LessThanOrEqualAll(other.Min, Max);

    /// <summary>The point itself if it lies inside.</summary>
    public Vector3 Closest(Vector3 point) => Vector3.Clamp(point, Min, Max);

    public Bounds With(Vector3 point) => new(Vector3.Min(Min, point), Vector3.Max(Max, point));

    public Bounds With(Bounds other) => new(Vector3.Min(Min, other.Min), Vector3.Max(Max, other.Max));

    /// <summary>Moves every side outwards.</summary>
    public Bounds Padded(float distance) => new(Min - new Vector3(distance), Max + new Vector3(distance));

    /// <summary>The box that holds this one after it was moved, turned and sized.</summary>
    public Bounds In(in Matrix4x4 place)
    {
        if (IsEmpty)
            return this;

        var half = Size / 2;
        var reach = Vector3.Abs(new Vector3(place.M11, place.M12, place.M13)) * half.X
            + Vector3.Abs(new Vector3(place.M21, place.M22, place.M23)) * half.Y
            + Vector3.Abs(new Vector3(place.M31, place.M32, place.M33)) * half.Z;
        var centre = Vector3.Transform(Centre, place);
        return new Bounds(centre - reach, centre + reach);
    }
}
