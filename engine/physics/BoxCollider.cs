namespace Engine;

public sealed class BoxCollider : Collider
{
    Vector3 _size = Vector3.One;

    public Vector3 Size
    {
        get => _size;
        set => SetShapeField(ref _size, value);
    }

    internal override ConvexShape ConvexAt(in Matrix4x4 matrix)
    {
        var half = _size / 2;
        return ConvexShape.Box(
            Vector3.Transform(Centre, matrix),
            Vector3.TransformNormal(new Vector3(half.X, 0, 0), matrix),
            Vector3.TransformNormal(new Vector3(0, half.Y, 0), matrix),
            Vector3.TransformNormal(new Vector3(0, 0, half.Z), matrix));
    }
}
