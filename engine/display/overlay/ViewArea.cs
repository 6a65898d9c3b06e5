namespace Engine;

/// <summary>A rectangle as the eyes see it, right and up: in metres on a pane that stands a metre before them.</summary>
public readonly record struct ViewArea(Vector2 Low, Vector2 High)
{
    public static readonly ViewArea EMPTY = new(new Vector2(float.PositiveInfinity), new Vector2(float.NegativeInfinity));

    public Vector2 Size => High - Low;

    public Vector2 Centre => (Low + High) / 2;

    public static ViewArea FromCentre(Vector2 centre, Vector2 size) => new(centre - size / 2, centre + size / 2);

    /// <summary>What a thing covers. Glass, light and smoke don't count. Null for one that is unseen or reaches behind the eyes.</summary>
    /// <param name="parts">A buffer that the caller keeps.</param>
    public static ViewArea? Of(SceneObject thing, Transform eyes, List<Renderer> parts)
    {
        parts.Clear();
        thing.CollectInChildren(parts);
        var (seen, toEyes) = (EMPTY, eyes.ToLocal);
        foreach (var part in parts)
        {
            if (part is { IsActive: true, Material.IsOpaque: true, CurrentMesh.Bounds: { IsEmpty: false } bounds })
                seen = seen.Including(bounds, part.LocalToWorld * toEyes);
        }

        // One that stayed there would keep its whole scene in memory.
        parts.Clear();
        return float.IsFinite(seen.Size.X) ? seen : null;
    }

    public ViewArea Including(Vector2 point) => new(Vector2.Min(Low, point), Vector2.Max(High, point));

    /// <summary>What reaches behind the eyes makes it infinite.</summary>
    /// <param name="toEyes">From the space of the bounds to the eyes'.</param>
    public ViewArea Including(in Bounds bounds, in Matrix4x4 toEyes)
    {
        var area = this;
        for (var corner = 0; corner < 8; corner++)
        {
            var share = new Vector3(corner & 1, corner >> 1 & 1, corner >> 2);
            var point = Vector3.Transform(bounds.Min + share * bounds.Size, toEyes);
            area = area.Including(point.Z > 0 ? point.AsVector2() / point.Z : new Vector2(float.PositiveInfinity));
        }

        return area;
    }

    public ViewArea Moved(Vector2 shift) => new(Low + shift, High + shift);

    public ViewArea Grown(float gap) => new(Low - new Vector2(gap), High + new Vector2(gap));

    /// <summary>The part in another area, which must overlap this one.</summary>
    public ViewArea CutTo(in ViewArea other) => new(Vector2.Max(Low, other.Low), Vector2.Min(High, other.High));

    public bool Contains(Vector2 point) => point.X >= Low.X && point.Y >= Low.Y && point.X <= High.X && point.Y <= High.Y;

    /// <summary>The shortest way to another area, 0 if they touch.</summary>
    public float GapTo(in ViewArea other) => Vector2.Max(Vector2.Zero, Vector2.Max(other.Low - High, Low - other.High)).Length();

    /// <summary>The share of this area that another one covers, 0 to 1.</summary>
    public float ShareCoveredBy(in ViewArea other)
    {
        var common = Vector2.Min(High, other.High) - Vector2.Max(Low, other.Low);
        return common is { X: > 0, Y: > 0 } ? common.X * common.Y / (Size.X * Size.Y) : 0;
    }
}
