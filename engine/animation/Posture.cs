namespace Engine;

/// <summary>How one joint stands. Of a blend shape only the position's X counts.</summary>
internal struct Stand
{
    public Vector3 Position;
    public Quaternion Rotation;
    public Vector3 Scale;

    /// <summary>How much has been gathered of it; 0 where no clip says anything.</summary>
    public float Weight;
}

/// <summary>How all joints of a rig stand, gathered from several clips by their weights.</summary>
internal sealed class Posture
{
    Stand[] _stands = [];

    public ReadOnlySpan<Stand> Stands => _stands;

    /// <summary>Makes room for so many joints.</summary>
    public void Fit(int joints) => Array.Resize(ref _stands, joints);

    public void Clear(int joints)
    {
        Fit(joints);
        Array.Clear(_stands);
    }

    public void Add(int joint, Vector3 position, Quaternion rotation, Vector3 scale, float weight)
    {
        ref var stand = ref _stands[joint];
        stand.Position += position * weight;
        // Two opposite quaternions are one rotation: they must not cancel out.
        stand.Rotation += rotation * (Quaternion.Dot(stand.Rotation, rotation) < 0 ? -weight : weight);
        stand.Scale += scale * weight;
        stand.Weight += weight;
    }

    /// <summary>Adds a settled posture.</summary>
    public void Add(Posture other, float weight)
    {
        for (var i = 0; i < other._stands.Length; i++)
        {
            ref readonly var stand = ref other._stands[i];
            if (stand.Weight > 0)
                Add(i, stand.Position, stand.Rotation, stand.Scale, weight * stand.Weight);
        }
    }

    /// <summary>Turns the gathered sums into places to stand at.</summary>
    public void Settle()
    {
        foreach (ref var stand in _stands.AsSpan())
        {
            if (stand.Weight <= 0)
                continue;

            stand.Position /= stand.Weight;
            stand.Rotation = Quaternion.Normalize(stand.Rotation);
            stand.Scale /= stand.Weight;
        }
    }

    /// <summary>Lays a settled posture over this one, as far as it has something to say and the mask lets it through.</summary>
    public void Cover(Posture upper, float weight, bool[]? mask = null)
    {
        for (var i = 0; i < _stands.Length; i++)
        {
            ref readonly var above = ref upper._stands[i];
            var share = weight * Math.Min(1, above.Weight);
            if (share <= 0 || mask?[i] == false)
                continue;

            ref var stand = ref _stands[i];
            stand.Position = Vector3.Lerp(stand.Position, above.Position, share);
            stand.Rotation = Quaternion.Lerp(stand.Rotation, above.Rotation, share);
            stand.Scale = Vector3.Lerp(stand.Scale, above.Scale, share);
        }
    }

    public void CopyFrom(Posture other)
    {
        Fit(other._stands.Length);
        other._stands.CopyTo(_stands, 0);
    }
}
