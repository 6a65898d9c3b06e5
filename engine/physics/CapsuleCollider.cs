/*
 * Turns a radius, a total height and a local axis into a capsule placed by the given matrix.
 */
namespace Engine;

public sealed class CapsuleCollider : Collider
{
    float _radius = 0.5f;
    float _height = 2;
    Vector3 _axis = Vector3.UnitY;

    public float Radius
    {
        get => _radius;
        set => SetShapeField(ref _radius, value);
    }

    /// <summary>Total length, including both caps.</summary>
    public float Height
    {
        get => _height;
        set => SetShapeField(ref _height, value);
    }

    /// <summary>The capsule's long axis in local space: the unit X, Y or Z vector.</summary>
    public Vector3 Axis
    {
        get => _axis;
        set => SetShapeField(ref _axis, value);
    }

    internal override ConvexShape ConvexAt(in Matrix4x4 matrix)
    {
        // The axis's own component becomes zero, so only scale across it widens the capsule: axis
        // Y, scale (2, 5, 3) and radius 0.5 give 1.5.
        var radialScale = ScaleOf(matrix) * (Vector3.One - Vector3.Abs(_axis));
        var radius = _radius * Math.Max(radialScale.X, Math.Max(radialScale.Y, radialScale.Z));
        var half = Vector3.TransformNormal(_axis * (_height / 2), matrix);
        var length = half.Length();
        // Half the height less one cap, 1 - 0.5 = 0.5 by default; zero, a sphere, if the caps need
        // it all.
        return ConvexShape.Capsule(Vector3.Transform(Centre, matrix), half.Normalized() * Math.Max(0, length - radius), radius);
    }
}
