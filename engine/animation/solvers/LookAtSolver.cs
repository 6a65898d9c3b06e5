namespace Engine;

/// <summary>
/// Turns a head, and with it a little of what carries it, to something worth looking at. It stands on the body, whose front
/// is where the eyes can go. Who walks behind the body's back is let out of sight.
/// </summary>
public sealed class LookAtSolver : Solver
{
    // Beyond the limits a target is followed from the corner of the eye for so many degrees, then no more.
    const float PATIENCE = 40;

    Vector3 _front, _look;
    float _interest;

    /// <summary>From below up to the head, each with its share of the turn that is left to do; the head's is usually 1.</summary>
    public required (Transform Bone, float Share)[] Bones { get; init; }

    /// <summary>None: the clips have the head to themselves.</summary>
    public Transform? Target { get; set; }

    /// <summary>Degrees to both sides.</summary>
    public float MaxSideways { get; set; } = 70;

    /// <summary>Degrees up and down.</summary>
    public float MaxUpright { get; set; } = 40;

    /// <summary>Seconds in which the eyes do two thirds of their way.</summary>
    public float Softness { get; set; } = 0.15f;

    Transform Head => Bones[^1].Bone;

    /// <summary>At rest the head looks where the body does.</summary>
    protected internal override void OnCreate() => _front = Head.DirectionToLocal(Transform.Forward);

    protected override void Bend()
    {
        var way = Softness > 0 ? 1 - MathF.Exp(-Time.Delta / Softness) : 1;
        var sees = FindLook(out var wanted);
        if (sees)
            _look = _interest < 0.01f ? wanted : Vectors.Slerp(_look, wanted, way);

        _interest = float.Lerp(_interest, sees ? 1 : 0, way);
        foreach (var (bone, share) in Bones)
        {
            var turn = Rotations.FromTo(Head.DirectionToWorld(_front), Transform.DirectionToWorld(_look));
            Turn(bone, Quaternion.Slerp(Quaternion.Identity, turn, share * Weight * _interest) * bone.Rotation);
        }
    }

    /// <summary>The direction to look in, in the body's space and within its limits. False if there is nothing to see.</summary>
    bool FindLook(out Vector3 look)
    {
        look = Vector3.UnitZ;
        if (Target.Live() is not { } target)
            return false;

        var way = Transform.DirectionToLocal(target.Position - Head.Position).Direction();
        var sideways = float.RadiansToDegrees(MathF.Atan2(way.X, way.Z));
        var down = float.RadiansToDegrees(MathF.Asin(Math.Clamp(-way.Y, -1, 1)));
        if (way == Vector3.Zero || MathF.Abs(sideways) > MaxSideways + PATIENCE)
            return false;

        var turn = Rotations.Euler(Math.Clamp(down, -MaxUpright, MaxUpright), Math.Clamp(sideways, -MaxSideways, MaxSideways), 0);
        look = Vector3.Transform(Vector3.UnitZ, turn);
        return true;
    }
}
