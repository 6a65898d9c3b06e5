namespace Engine;

/// <summary>The local transform of one joint. A blend shape stores its weight in the position's X.</summary>
internal struct JointPose
{
    public Vector3 Position;
    public Quaternion Rotation;
    public Vector3 Scale;

    /// <summary>Accumulated blend weight; 0 if no clip animates the joint.</summary>
    public float Weight;
}

/// <summary>The pose of all joints of a rig, accumulated as a weighted sum of clips.</summary>
internal sealed class SkeletonPose
{
    JointPose[] _joints = [];

    public ReadOnlySpan<JointPose> Joints => _joints;

    public void Resize(int jointCount) => Array.Resize(ref _joints, jointCount);

    public void Clear(int jointCount)
    {
        Resize(jointCount);
        Array.Clear(_joints);
    }

    public void Add(int joint, Vector3 position, Quaternion rotation, Vector3 scale, float weight)
    {
        ref var jointPose = ref _joints[joint];
        jointPose.Position += position * weight;
        // q and -q are the same rotation: keep to one hemisphere, or they cancel out.
        jointPose.Rotation += rotation * (Quaternion.Dot(jointPose.Rotation, rotation) < 0 ? -weight : weight);
        jointPose.Scale += scale * weight;
        jointPose.Weight += weight;
    }

    /// <summary>Accumulates a pose that has been normalized.</summary>
    public void Add(SkeletonPose other, float weight)
    {
        for (var i = 0; i < other._joints.Length; i++)
        {
            ref readonly var jointPose = ref other._joints[i];
            if (jointPose.Weight > 0)
                Add(i, jointPose.Position, jointPose.Rotation, jointPose.Scale, weight * jointPose.Weight);
        }
    }

    /// <summary>Turns the weighted sums into final joint transforms.</summary>
    public void Normalize()
    {
        foreach (ref var jointPose in _joints.AsSpan())
        {
            if (jointPose.Weight <= 0)
                continue;

            jointPose.Position /= jointPose.Weight;
            jointPose.Rotation = Quaternion.Normalize(jointPose.Rotation);
            jointPose.Scale /= jointPose.Weight;
        }
    }

    /// <summary>Blends a normalized layer pose over this one, for the joints that the layer animates and the mask includes.</summary>
    public void BlendLayer(SkeletonPose layer, float weight, bool[]? mask = null)
    {
        for (var i = 0; i < _joints.Length; i++)
        {
            ref readonly var layerJoint = ref layer._joints[i];
            var t = weight * Math.Min(1, layerJoint.Weight);
            if (t <= 0 || mask?[i] == false)
                continue;

            ref var jointPose = ref _joints[i];
            jointPose.Position = Vector3.Lerp(jointPose.Position, layerJoint.Position, t);
            jointPose.Rotation = Quaternion.Lerp(jointPose.Rotation, layerJoint.Rotation, t);
            jointPose.Scale = Vector3.Lerp(jointPose.Scale, layerJoint.Scale, t);
        }
    }

    public void CopyFrom(SkeletonPose other)
    {
        Resize(other._joints.Length);
        other._joints.CopyTo(_joints, 0);
    }
}
