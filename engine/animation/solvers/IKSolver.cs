namespace Engine;

/// <summary>
/// Base of the IK solvers, which adjust bones after animation has posed them: heads, limbs, chains. Solvers run with the late
/// hooks in their class order, or through <see cref="Solve"/>.
/// </summary>
[Order(Order.BODIES)]
public abstract class IKSolver : Component
{
    readonly List<(Transform Bone, BonePose Animated, BonePose Solved)> _modified = [];

    /// <summary>Blend weight against the animated pose, 0 to 1.</summary>
    public float Weight { get; set; } = 1;

    /// <summary>False while all weights are 0.</summary>
    protected virtual bool HasEffect => Weight > 0;

    /// <summary>Solves once, now. Works while the component is disabled or time stands still.</summary>
    public void Solve()
    {
        RestoreBones();
        if (HasEffect)
            OnSolve();
    }

    protected internal override void OnLate() => Solve();

    protected internal override void OnDisable() => RestoreBones();

    /// <summary>
    /// Adjusts the animated pose. Bones must be moved through <see cref="SetBoneRotation"/>, <see cref="SetBoneLocalRotation"/> or
    /// <see cref="SetBonePose"/>.
    /// </summary>
    protected abstract void OnSolve();

    protected void SetBoneRotation(Transform bone, Quaternion rotation)
    {
        var animated = BonePose.Of(bone);
        bone.Rotation = rotation;
        _modified.Add((bone, animated, BonePose.Of(bone)));
    }

    protected void SetBoneLocalRotation(Transform bone, Quaternion rotation)
    {
        var animated = BonePose.Of(bone);
        bone.LocalRotation = rotation;
        _modified.Add((bone, animated, BonePose.Of(bone)));
    }

    protected void SetBonePose(Transform bone, Vector3 position, Quaternion rotation)
    {
        var animated = BonePose.Of(bone);
        bone.SetPose(position, rotation);
        _modified.Add((bone, animated, BonePose.Of(bone)));
    }

    // A bone that no clip has posed since the last tick still holds that tick's correction, which would accumulate.
    void RestoreBones()
    {
        for (var i = _modified.Count - 1; i >= 0; i--)
        {
            var (bone, animated, solved) = _modified[i];
            if (bone.LocalRotation == solved.Rotation)
                bone.LocalRotation = animated.Rotation;
            if (animated.Position != solved.Position && bone.LocalPosition == solved.Position)
                bone.LocalPosition = animated.Position;
        }

        _modified.Clear();
    }

    readonly record struct BonePose(Vector3 Position, Quaternion Rotation)
    {
        public static BonePose Of(Transform bone) => new(bone.LocalPosition, bone.LocalRotation);
    }
}
