namespace Engine;

/// <summary>A stick with round ends.</summary>
public sealed class CapsuleCollider : Collider
{
    float _radius = 0.5f;
    float _height = 2;
    Vector3 _along = Vector3.UnitY;

    public float Radius
    {
        get => _radius;
        set => Change(ref _radius, value);
    }

    /// <summary>From end to end, round parts included.</summary>
    public float Height
    {
        get => _height;
        set => Change(ref _height, value);
    }

    /// <summary>Where the stick points on its object: X, Y or Z.</summary>
    public Vector3 Along
    {
        get => _along;
        set => Change(ref _along, value);
    }

    internal override Form FormAt(in Matrix4x4 place)
    {
        var across = SizeOf(place) * (Vector3.One - Vector3.Abs(_along));
        var radius = _radius * Math.Max(across.X, Math.Max(across.Y, across.Z));
        var half = Vector3.TransformNormal(_along * (_height / 2), place);
        var length = half.Length();
        return Form.Capsule(Vector3.Transform(Centre, place), half.Direction() * Math.Max(0, length - radius), radius);
    }
}
