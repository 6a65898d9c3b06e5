namespace Engine;

/// <summary>The convex hull of a shape. Make hollow things of several.</summary>
public sealed class ConvexCollider(Hull hull) : Collider
{
    Hull _hull = hull;

    public ConvexCollider(ReadOnlySpan<Vector3> points)
        : this(new Hull(points))
    {
    }

    public Hull Hull
    {
        get => _hull;
        set => Change(ref _hull, value);
    }

    internal override Form FormAt(in Matrix4x4 place) =>
        Form.Of(_hull, Matrix4x4.CreateTranslation(Centre) * place);
}
