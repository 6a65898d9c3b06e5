namespace Engine;

/// <summary>A convex hull collider. Combine several for a concave object.</summary>
public sealed class ConvexCollider(ConvexHull hull) : Collider
{
    public ConvexCollider(ReadOnlySpan<Vector3> points)
        : this(new ConvexHull(points)) { }

    internal override ConvexShape ConvexAt(in Matrix4x4 matrix) => ConvexShape.FromHull(hull, Matrix4x4.CreateTranslation(Centre) * matrix);
}
