namespace Engine;

/// <summary>A ball. It stays one however its object is stretched, and takes the largest measure.</summary>
public sealed class SphereCollider : Collider
{
    float _radius = 0.5f;

    public float Radius
    {
        get => _radius;
        set => Change(ref _radius, value);
    }

    internal override Form FormAt(in Matrix4x4 place)
    {
        var size = SizeOf(place);
        return Form.Ball(Vector3.Transform(Centre, place), _radius * Math.Max(size.X, Math.Max(size.Y, size.Z)));
    }
}
