namespace Engine;

/// <summary>What the clips of a model move below one object: its nodes, found by their names, and the shapes of its meshes.</summary>
internal sealed class Rig
{
    readonly Transform _top;
    readonly Dictionary<string, List<Transform>> _named = [];
    readonly List<Joint> _joints = [];

    public Rig(Transform top)
    {
        _top = top;
        foreach (var child in top.Children)
            Register(child);
    }

    public int Count => _joints.Count;

    /// <summary>Finds what the clip moves. Its other parts are left out.</summary>
    public BoundClip Bind(Clip clip)
    {
        var joints = new int[clip.Nodes.Length];
        var matches = new int[clip.Nodes.Length];
        for (var i = 0; i < joints.Length; i++)
        {
            joints[i] = Find(clip.Nodes[i].Path, out matches[i]) is { } place ? JointOf(place) : -1;
            // Both hands of a pair have bones of the same names. Placed alone, a hand takes the track that fits it best.
            var rival = Array.IndexOf(joints, joints[i], 0, i);
            if (rival >= 0)
                joints[matches[rival] < matches[i] ? rival : i] = -1;
        }

        return new BoundClip(this, clip, joints, [.. clip.Shapes.Select(ShapesOf)]);
    }

    public Stand Rest(int joint) => _joints[joint].Rest;

    /// <summary>The way everything stood when it was found.</summary>
    public void Rest(Posture posture)
    {
        posture.Clear(Count);
        for (var i = 0; i < _joints.Count; i++)
        {
            var rest = _joints[i].Rest;
            posture.Add(i, rest.Position, rest.Rotation, rest.Scale, 1);
        }
    }

    /// <summary>Moves everything that the posture knows something about.</summary>
    public void Take(Posture posture)
    {
        for (var i = 0; i < _joints.Count; i++)
        {
            ref readonly var stand = ref posture.Stands[i];
            if (stand.Weight > 0)
                _joints[i].Take(stand);
        }
    }

    /// <summary>Lets through these nodes and all below them.</summary>
    public bool[] Mask(IReadOnlyList<string> nodes)
    {
        var tops = nodes.Select(name => _named.GetValueOrDefault(name)?[0]).OfType<Transform>().ToList();
        return [.. _joints.Select(joint => tops.Exists(joint.Place.IsBelow))];
    }

    void Register(Transform place)
    {
        if (!_named.TryGetValue(place.Object.Name, out var places))
            _named[place.Object.Name] = places = [];

        places.Add(place);
        foreach (var child in place.Children)
            Register(child);
    }

    /// <summary>The node of this name whose parents fit the path farthest up.</summary>
    Transform? Find(string[] path, out int match)
    {
        Transform? found = null;
        match = 0;
        foreach (var place in _named.GetValueOrDefault(path[^1]) ?? [])
        {
            var fits = 0;
            for (var up = place; up is not null && fits < path.Length && up.Object.Name == path[^(fits + 1)]; up = up == _top ? null : up.Parent)
                fits++;

            if (fits > match)
                (found, match) = (place, fits);
        }

        return found;
    }

    int JointOf(Transform place, SkinnedRenderer? face = null, int shape = 0)
    {
        var known = _joints.FindIndex(joint => joint.Place == place && joint.Face == face && joint.Shape == shape);
        if (known >= 0)
            return known;

        _joints.Add(new Joint(place, face, shape));
        return _joints.Count - 1;
    }

    int[] ShapesOf(ShapeTrack track)
    {
        var place = Find(track.Path, out _);
        var face = place?.Object.Get<SkinnedRenderer>();
        var count = track.Weights.Around(0).From.Length;
        return face is null ? [] : [.. Enumerable.Range(0, count).Select(shape => JointOf(place!, face, shape))];
    }

    /// <summary>A node, or one blend shape of the mesh there.</summary>
    sealed class Joint(Transform place, SkinnedRenderer? face, int shape)
    {
        public Transform Place => place;
        public SkinnedRenderer? Face => face;
        public int Shape => shape;

        public Stand Rest { get; } = new()
        {
            Position = face is null ? place.LocalPosition : new Vector3(face.GetShape(shape), 0, 0),
            Rotation = place.LocalRotation,
            Scale = place.LocalScale,
        };

        public void Take(in Stand stand)
        {
            if (place.IsDestroyed)
                return;

            if (face is not null)
            {
                face.SetShape(shape, stand.Position.X);
                return;
            }

            place.SetLocalPose(stand.Position, stand.Rotation);
            if (place.LocalScale != stand.Scale)
                place.LocalScale = stand.Scale;
        }
    }
}

/// <summary>A clip together with the joints that it moves here.</summary>
internal sealed class BoundClip(Rig rig, Clip clip, int[] nodes, int[][] shapes)
{
    public Clip Clip => clip;

    /// <summary>Adds how everything stands at this second of the clip.</summary>
    public void AddTo(Posture posture, float second, float weight)
    {
        for (var i = 0; i < nodes.Length; i++)
        {
            if (nodes[i] < 0)
                continue;

            var track = clip.Nodes[i];
            var rest = rig.Rest(nodes[i]);
            posture.Add(
                nodes[i],
                track.Positions.IsEmpty ? rest.Position : At(track.Positions, second),
                track.Rotations.IsEmpty ? rest.Rotation : At(track.Rotations, second),
                track.Scales.IsEmpty ? rest.Scale : At(track.Scales, second),
                weight);
        }

        for (var i = 0; i < shapes.Length; i++)
        {
            var (from, to, way) = clip.Shapes[i].Weights.Around(second);
            for (var shape = 0; shape < shapes[i].Length; shape++)
            {
                var leaning = new Vector3(float.Lerp(from[shape], to[shape], way), 0, 0);
                posture.Add(shapes[i][shape], leaning, Quaternion.Identity, Vector3.One, weight);
            }
        }
    }

    static Vector3 At(Keys<Vector3> keys, float second)
    {
        var (from, to, way) = keys.Around(second);
        return way == 0 ? from : Vector3.Lerp(from, to, way);
    }

    static Quaternion At(Keys<Quaternion> keys, float second)
    {
        var (from, to, way) = keys.Around(second);
        return way == 0 ? from : Quaternion.Lerp(from, to, way);
    }
}
