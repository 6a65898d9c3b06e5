namespace Engine;

/// <summary>
/// Bends bones towards something after the clips have posed them: heads, limbs, chains. Solvers run with the late hooks in
/// the order of their classes, or by hand.
/// </summary>
[Order(Order.BODIES)]
public abstract class Solver : Component
{
    readonly List<(Transform Bone, Quaternion Posed, Quaternion Bent)> _bent = [];

    /// <summary>How much it counts against the clips, 0 to 1.</summary>
    public float Weight { get; set; } = 1;

    public void Solve()
    {
        Release();
        if (Weight > 0)
            Bend();
    }

    protected internal override void OnLate() => Solve();

    protected internal override void OnDisable() => Release();

    /// <summary>Bends the bones by <see cref="Turn"/>, from the pose that the clips gave them.</summary>
    protected abstract void Bend();

    protected void Turn(Transform bone, Quaternion rotation)
    {
        var posed = bone.LocalRotation;
        bone.Rotation = rotation;
        _bent.Add((bone, posed, bone.LocalRotation));
    }

    // Where no clip has posed a bone afresh since, the bend of the last tick is still in it and would add up.
    void Release()
    {
        for (var i = _bent.Count - 1; i >= 0; i--)
        {
            var (bone, posed, bent) = _bent[i];
            if (bone.LocalRotation == bent)
                bone.LocalRotation = posed;
        }

        _bent.Clear();
    }
}
