namespace Engine;

/// <summary>
/// Base of the IK solvers, which adjust bones after animation has posed them: heads, limbs, chains. Solvers run with the late
/// hooks in their class order, or through <see cref="Solve"/>.
/// </summary>
[Order(Order.BODIES)]
public abstract class IKSolver : Component
{
    readonly List<(Transform Bone, Quaternion Animated, Quaternion Solved)> _modified = [];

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
    /// Adjusts the animated pose. Bones must be rotated through <see cref="SetBoneRotation"/> or <see cref="SetBoneLocalRotation"/>.
    /// </summary>
    protected abstract void OnSolve();

    protected void SetBoneRotation(Transform bone, Quaternion rotation)
    {
        var animated = bone.LocalRotation;
        bone.Rotation = rotation;
        _modified.Add((bone, animated, bone.LocalRotation));
    }

    protected void SetBoneLocalRotation(Transform bone, Quaternion rotation)
    {
        var animated = bone.LocalRotation;
        bone.LocalRotation = rotation;
        _modified.Add((bone, animated, bone.LocalRotation));
    }

    // A bone that no clip has posed since the last tick still holds that tick's correction, which would accumulate.
    void RestoreBones()
    {
        for (var i = _modified.Count - 1; i >= 0; i--)
        {
            var (bone, animated, solved) = _modified[i];
            if (bone.LocalRotation == solved)
                bone.LocalRotation = animated;
        }

        _modified.Clear();
    }
}
