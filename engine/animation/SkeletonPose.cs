namespace Engine;

/// <summary>How one joint stands. Of a blend shape only the position's X counts.</summary>
internal struct JointPose
{
    public Vector3 Position;
    public Quaternion Rotation;
    public Vector3 Scale;

    /// <summary>How much has been gathered of it; 0 where no clip says anything.</summary>
    public float Weight;
}

/// <summary>How all joints of a rig stand, gathered from several clips by their weights.</summary>
internal sealed class SkeletonPose
{
    JointPose[] _joints = [];

    public ReadOnlySpan<JointPose> Joints => _joints;

    /// <summary>Makes room for so many joints.</summary>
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
        // Two opposite quaternions are one rotation: they must not cancel out.
        jointPose.Rotation += rotation * (Quaternion.Dot(jointPose.Rotation, rotation) < 0 ? -weight : weight);
        jointPose.Scale += scale * weight;
        jointPose.Weight += weight;
    }

    /// <summary>Adds a settled posture.</summary>
    public void Add(SkeletonPose other, float weight)
    {
        for (var i = 0; i < other._joints.Length; i++)
        {
            ref readonly var jointPose = ref other._joints[i];
            if (jointPose.Weight > 0)
                Add(i, jointPose.Position, jointPose.Rotation, jointPose.Scale, weight * jointPose.Weight);
        }
    }

    /// <summary>Turns the gathered sums into places to stand at.</summary>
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

    /// <summary>Lays a settled posture over this one, as far as it has something to say and the mask lets it through.</summary>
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
