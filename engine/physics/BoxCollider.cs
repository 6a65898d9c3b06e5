namespace Engine;

public sealed class BoxCollider : Collider
{
    Vector3 _size = Vector3.One;

    public Vector3 Size
    {
        get => _size;
        set => Change(ref _size, value);
    }

    internal override Form FormAt(in Matrix4x4 place)
    {
        var half = _size / 2;
        return Form.Block(
            Vector3.Transform(Centre, place),
            Vector3.TransformNormal(new Vector3(half.X, 0, 0), place),
            Vector3.TransformNormal(new Vector3(0, half.Y, 0), place),
            Vector3.TransformNormal(new Vector3(0, 0, half.Z), place));
    }
}
