namespace Engine;

/// <summary>A sphere collider. Under non-uniform scale it stays a sphere and uses the largest axis.</summary>
public sealed class SphereCollider : Collider
{
    float _radius = 0.5f;

    public float Radius
    {
        get => _radius;
        set => SetShapeField(ref _radius, value);
    }

    internal override ConvexShape ConvexAt(in Matrix4x4 matrix)
    {
        var scale = ScaleOf(matrix);
        return ConvexShape.Sphere(Vector3.Transform(Centre, matrix), _radius * Math.Max(scale.X, Math.Max(scale.Y, scale.Z)));
    }
}
