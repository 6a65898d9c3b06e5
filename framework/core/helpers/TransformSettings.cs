/*
 * Keeps the rotation as Euler angles and converts whenever Rotation is read or set, so angles read
 * back after setting a quaternion may differ from those it was built from.
 */
namespace Vorlix;

/// <summary>An authored local position, rotation and scale.</summary>
internal sealed class TransformSettings
{
    internal Vector3 _position;
    internal Vector3 _rotation;
    internal Vector3 _scale = Vector3.One;

    public Vector3 Position
    {
        get => _position;
        set => _position = value;
    }

    public Quaternion Rotation
    {
        get => Rotations.Euler(_rotation);
        set => _rotation = Rotations.ToEuler(value);
    }

    public Vector3 Scale
    {
        get => _scale;
        set => _scale = value;
    }

    public Vector3 EulerAngles => _rotation;
}
