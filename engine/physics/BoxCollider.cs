/*
 * Passes its size and the inherited centre on as a convex box under the given matrix.
 */
namespace Engine;

public sealed class BoxCollider : Collider
{
    Vector3 _size = Vector3.One;

    public Vector3 Size
    {
        get => _size;
        set => SetShapeField(ref _size, value);
    }

    internal override ConvexShape ConvexAt(in Matrix4x4 matrix) => ConvexShape.Box(Centre, _size, matrix);
}
