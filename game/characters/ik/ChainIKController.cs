/// <summary>Controls a chain of any length, whose bones can be stiffened one by one.</summary>
internal abstract class ChainIKController<T> : IKControllerBase<T>
    where T : IterativeChainSolver
{
    float[] _defaultBoneWeights = [];

    protected override void OnCreate()
    {
        base.OnCreate();
        _defaultBoneWeights = [.. _IK.Bones.Select(bone => bone.Weight)];
    }

    public void SetBoneWeight(int boneIndex, float weight) => SetBoneWeight(_IK.Bones[boneIndex], weight);

    public void SetBoneWeight(ChainBone bone, float weight) => bone.Weight = weight;

    /// <summary>Blends linearly over seconds, and replaces a running blend of that bone.</summary>
    public void BlendBoneWeight(int boneIndex, float targetWeight, float blendTime)
    {
        var bone = _IK.Bones[boneIndex];
        Tween.Kill(bone);
        Tween
            .Of(bone, static bone => bone.Weight, static (bone, weight) => bone.Weight = weight, targetWeight, blendTime)
            .Ease(Ease.Linear);
    }

    /// <summary>Ends all blends of bones, and restores the authored weights.</summary>
    public void ResetAllBoneWeights()
    {
        for (var i = 0; i < _defaultBoneWeights.Length; i++)
        {
            Tween.Kill(_IK.Bones[i]);
            SetBoneWeight(i, _defaultBoneWeights[i]);
        }
    }
}

/// <summary>Controls a chain that bends evenly: a neck, a tail.</summary>
internal sealed class FABRIKController : ChainIKController<FABRIKSolver>;

/// <summary>Controls a chain that bends most near its tip: a pointing arm, a finger.</summary>
internal sealed class CCDIKController : ChainIKController<CCDSolver>;
