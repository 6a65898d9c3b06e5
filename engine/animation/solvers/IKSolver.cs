namespace Engine;

/// <summary>
/// Bends bones towards something after the clips have posed them: heads, limbs, chains. Solvers run with the late hooks in
/// the order of their classes, or by hand.
/// </summary>
[Order(Order.BODIES)]
public abstract class IKSolver : Component
{
    readonly List<(Transform Bone, Quaternion Animated, Quaternion Solved)> _modified = [];

    /// <summary>How much it counts against the clips, 0 to 1.</summary>
    public float Weight { get; set; } = 1;

    public void Solve()
    {
        RestoreBones();
        if (Weight > 0)
            OnSolve();
    }

    protected internal override void OnLate() => Solve();

    protected internal override void OnDisable() => RestoreBones();

    /// <summary>Bends the bones by <see cref="SetBoneRotation"/>, from the pose that the clips gave them.</summary>
    protected abstract void OnSolve();

    protected void SetBoneRotation(Transform bone, Quaternion rotation)
    {
        var animated = bone.LocalRotation;
        bone.Rotation = rotation;
        _modified.Add((bone, animated, bone.LocalRotation));
    }

    // Where no clip has posed a bone afresh since, the bend of the last tick is still in it and would add up.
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
