namespace Engine;

/// <summary>A convex hull collider. Combine several for a concave object.</summary>
public sealed class ConvexCollider(ConvexHull hull) : Collider
{
    ConvexHull _hull = hull;

    public ConvexCollider(ReadOnlySpan<Vector3> points)
        : this(new ConvexHull(points))
    {
    }

    public ConvexHull Hull
    {
        get => _hull;
        set => SetShapeField(ref _hull, value);
    }

    internal override ConvexShape ConvexAt(in Matrix4x4 matrix) =>
        ConvexShape.FromHull(_hull, Matrix4x4.CreateTranslation(Centre) * matrix);
}
