namespace Engine;

/// <summary>The joints that clips animate below one root: nodes, found by name, and the blend shapes of their meshes.</summary>
internal sealed class Rig
{
    readonly Transform _root;
    readonly Dictionary<string, List<Transform>> _nodesByName = [];
    readonly List<Joint> _joints = [];

    public Rig(Transform root)
    {
        _root = root;
        foreach (var child in root.Children)
            Register(child);
    }

    public int Count => _joints.Count;

    /// <summary>Binds a clip's tracks to joints. Tracks without a matching node are skipped.</summary>
    public BoundClip Bind(Clip clip)
    {
        var joints = new int[clip.NodeTracks.Length];
        var matches = new int[clip.NodeTracks.Length];
        for (var i = 0; i < joints.Length; i++)
        {
            joints[i] = Find(clip.NodeTracks[i].Path, out matches[i]) is { } node ? GetOrAddJoint(node) : -1;
            // Both hands of a pair use the same bone names. A hand placed alone takes the track whose path matches best.
            var duplicate = Array.IndexOf(joints, joints[i], 0, i);
            if (duplicate >= 0)
                joints[matches[duplicate] < matches[i] ? duplicate : i] = -1;
        }

        return new BoundClip(this, clip, joints, [.. clip.ShapeTracks.Select(BindShapes)]);
    }

    public JointPose GetRestPose(int joint) => _joints[joint].RestPose;

    /// <summary>Fills the pose with the transforms that the joints had when they were first bound.</summary>
    public void GetRestPose(SkeletonPose pose)
    {
        pose.Clear(Count);
        for (var i = 0; i < _joints.Count; i++)
        {
            var rest = _joints[i].RestPose;
            pose.Add(i, rest.Position, rest.Rotation, rest.Scale, 1);
        }
    }

    /// <summary>Writes every joint that has weight in the pose.</summary>
    public void Apply(SkeletonPose pose)
    {
        for (var i = 0; i < _joints.Count; i++)
        {
            ref readonly var jointPose = ref pose.Joints[i];
            if (jointPose.Weight > 0)
                _joints[i].Apply(jointPose);
        }
    }

    /// <summary>A joint mask that includes the named nodes and their descendants.</summary>
    public bool[] BuildMask(IReadOnlyList<string> nodes)
    {
        var roots = nodes.Select(name => _nodesByName.GetValueOrDefault(name)?[0]).OfType<Transform>().ToList();
        return [.. _joints.Select(joint => roots.Exists(joint.Node.IsSelfOrDescendantOf))];
    }

    void Register(Transform node)
    {
        if (!_nodesByName.TryGetValue(node.Object.Name, out var nodes))
            _nodesByName[node.Object.Name] = nodes = [];

        nodes.Add(node);
        foreach (var child in node.Children)
            Register(child);
    }

    /// <summary>
    /// The node with the path's last name whose ancestors match the most of the path. A path of the root's name alone is the root.
    /// </summary>
    Transform? Find(string[] path, out int match)
    {
        Transform? found = null;
        match = 0;
        foreach (var node in _nodesByName.GetValueOrDefault(path[^1]) ?? [])
        {
            var depth = 0;
            for (
                var ancestor = node;
                ancestor is not null && depth < path.Length && ancestor.Object.Name == path[^(depth + 1)];
                ancestor = ancestor == _root ? null : ancestor.Parent
            )
                depth++;

            if (depth > match)
                (found, match) = (node, depth);
        }

        return found ?? (path is [var only] && only == _root.Object.Name ? _root : null);
    }

    int GetOrAddJoint(Transform node, SkinnedRenderer? renderer = null, int shape = 0)
    {
        var index = _joints.FindIndex(joint => joint.Node == node && joint.Renderer == renderer && joint.Shape == shape);
        if (index >= 0)
            return index;

        _joints.Add(new Joint(node, renderer, shape));
        return _joints.Count - 1;
    }

    /// <summary>
    /// Binds the shape on every mesh that has one of its name: the clip may come from another model, or the mesh be a merged one.
    /// </summary>
    int[] BindShapes(ShapeTrack track)
    {
        var joints = new List<int>();
        foreach (var node in _nodesByName.Values.SelectMany(nodes => nodes).Append(_root))
        {
            if (node.Object.Get<SkinnedRenderer>() is { } renderer && renderer.FindBlendShape(track.Shape) is >= 0 and var shape)
                joints.Add(GetOrAddJoint(node, renderer, shape));
        }

        return [.. joints];
    }

    /// <summary>A node, or one blend shape of the node's mesh.</summary>
    sealed class Joint(Transform node, SkinnedRenderer? renderer, int shape)
    {
        public Transform Node => node;
        public SkinnedRenderer? Renderer => renderer;
        public int Shape => shape;

        public JointPose RestPose { get; } =
            new()
            {
                Position = renderer is null ? node.LocalPosition : new Vector3(renderer.GetBlendShape(shape), 0, 0),
                Rotation = node.LocalRotation,
                Scale = node.LocalScale,
            };

        public void Apply(in JointPose jointPose)
        {
            if (node.IsDestroyed)
                return;

            if (renderer is not null)
            {
                renderer.SetBlendShape(shape, jointPose.Position.X);
                return;
            }

            node.SetLocalPose(jointPose.Position, jointPose.Rotation);
            if (node.LocalScale != jointPose.Scale)
                node.LocalScale = jointPose.Scale;
        }
    }
}

/// <summary>A clip with its tracks bound to the joints of a rig.</summary>
internal sealed class BoundClip(Rig rig, Clip clip, int[] nodes, int[][] shapes)
{
    public Clip Clip => clip;

    /// <summary>Samples the clip at a time in seconds and accumulates the result into the pose.</summary>
    public void SampleInto(SkeletonPose pose, float time, float weight)
    {
        for (var i = 0; i < nodes.Length; i++)
        {
            if (nodes[i] < 0)
                continue;

            var track = clip.NodeTracks[i];
            var rest = rig.GetRestPose(nodes[i]);
            pose.Add(
                nodes[i],
                track.Positions.IsEmpty ? rest.Position : Sample(track.Positions, time),
                track.Rotations.IsEmpty ? rest.Rotation : Sample(track.Rotations, time),
                track.Scales.IsEmpty ? rest.Scale : Sample(track.Scales, time),
                weight
            );
        }

        for (var i = 0; i < shapes.Length; i++)
        {
            var (from, to, t) = clip.ShapeTracks[i].Weights.SegmentAt(time);
            foreach (var joint in shapes[i])
                pose.Add(joint, new Vector3(float.Lerp(from, to, t), 0, 0), Quaternion.Identity, Vector3.One, weight);
        }
    }

    static Vector3 Sample(Keyframes<Vector3> keys, float time)
    {
        var (from, to, t) = keys.SegmentAt(time);
        return t == 0 ? from : Vector3.Lerp(from, to, t);
    }

    static Quaternion Sample(Keyframes<Quaternion> keys, float time)
    {
        var (from, to, t) = keys.SegmentAt(time);
        return t == 0 ? from : Quaternion.Lerp(from, to, t);
    }
}
