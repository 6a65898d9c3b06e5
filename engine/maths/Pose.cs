namespace Engine;

/// <summary>A position and a rotation.</summary>
public readonly record struct Pose(Vector3 Position, Quaternion Rotation)
{
    public static Pose Identity => new(Vector3.Zero, Quaternion.Identity);

    public Vector3 Forward => Vector3.Transform(Vector3.UnitZ, Rotation);
    public Vector3 Up => Vector3.Transform(Vector3.UnitY, Rotation);
    public Vector3 Right => Vector3.Transform(Vector3.UnitX, Rotation);

    /// <summary>Transforms a point from the pose's local space to the space that the pose is given in.</summary>
    public Vector3 ToParent(Vector3 point) => Position + Vector3.Transform(point, Rotation);

    /// <summary>Transforms a point from the space that the pose is given in to the pose's local space.</summary>
    public Vector3 ToLocal(Vector3 point) => Vector3.Transform(point - Position, Quaternion.Conjugate(Rotation));

    public Pose ToParent(Pose pose) => new(ToParent(pose.Position), Quaternion.Normalize(Rotation * pose.Rotation));

    public Pose ToLocal(Pose pose) => new(ToLocal(pose.Position), Quaternion.Normalize(Quaternion.Conjugate(Rotation) * pose.Rotation));
}
