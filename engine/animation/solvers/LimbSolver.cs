namespace Engine;

/// <summary>
/// Two-bone IK for an arm or a leg, solved exactly by the law of cosines. Its three <see cref="ChainSolver.Bones"/> are shoulder,
/// elbow and hand. The elbow only opens and closes, in the plane in which the animation has bent it.
/// </summary>
public sealed class LimbSolver : ChainSolver
{
    const int SHOULDER = 0,
        ELBOW = 1,
        HAND = 2;

    // The sine of the angle below which a limb counts as straight, and has no plane of its own.
    const float MIN_BEND = 0.001f;

    /// <summary>How far the hand takes the target's rotation, 0 to 1. Independent of the position weight.</summary>
    public float RotationWeight { get; set; }

    /// <summary>What the elbow points at; null lets it swing along with the shoulder.</summary>
    public Transform? BendGoal { get; set; }

    protected override bool HasEffect => Weight > 0 || RotationWeight > 0;

    protected internal override void OnCreate()
    {
        if (Bones.Length != 3)
            throw new InvalidOperationException($"{this} has {Bones.Length} bones; a limb needs shoulder, elbow and hand");
    }

    protected override void OnSolve()
    {
        if (Weight > 0)
            base.OnSolve();

        if (RotationWeight > 0 && Target.Live() is { } target)
            SetBoneRotation(Tip, Quaternion.Slerp(Tip.Rotation, target.Rotation, Math.Min(RotationWeight, 1)));
    }

    protected override void Reach(Vector3 target)
    {
        var shoulder = PositionOf(SHOULDER);
        BendElbow(Vector3.Distance(shoulder, target));
        Swing(SHOULDER, PositionOf(HAND), target);
        if (BendGoal.Live() is not { } goal)
            return;

        var axis = target - shoulder;
        var toElbow = Vectors.ProjectOnPlane(PositionOf(ELBOW) - shoulder, axis);
        var toGoal = Vectors.ProjectOnPlane(ToChainSpace(goal.Position) - shoulder, axis);
        Turn(SHOULDER, Rotations.AxisAngle(axis, Vectors.SignedAngle(toElbow, toGoal, axis)));
    }

    /// <summary>Opens or closes the elbow until the hand is this far from the shoulder, or as near to that as it can be.</summary>
    void BendElbow(float reach)
    {
        var (upper, lower) = (PositionOf(SHOULDER) - PositionOf(ELBOW), PositionOf(HAND) - PositionOf(ELBOW));
        var lengths = upper.Length() * lower.Length();
        if (lengths == 0)
            return;

        var axis = Vector3.Cross(upper, lower) / lengths;
        if (axis.Length() < MIN_BEND)
            axis = Vector3.Transform(Vectors.AnyPerpendicular(Tip.LocalPosition), RotationOf(ELBOW));

        var cosine = (upper.LengthSquared() + lower.LengthSquared() - reach * reach) / (2 * lengths);
        var opening = float.RadiansToDegrees(MathF.Acos(Math.Clamp(cosine, -1, 1)));
        Turn(ELBOW, Rotations.AxisAngle(axis, opening - Vectors.Angle(upper, lower)));
    }
}
