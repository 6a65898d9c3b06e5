namespace Engine;

/// <summary>The shape of what a hand carries, and how it sits in the hand. Local points are in the thing's frame, in room metres.</summary>
internal sealed class CarriedThing(IAvatarHand hand, SceneObject thing)
{
    const float FLAT_RATIO = 0.35f; // of height to width
    const float LONG_RATIO = 2.2f; // of length to the next largest side

    readonly List<Collider> _colliders = [];
    readonly List<Usable> _usables = [];
    bool _hasComeToHand;

    public SceneObject Object => thing;

    /// <summary>The local box around the thing's colliders, as last measured.</summary>
    public Bounds Bounds { get; private set; }

    public float Radius => Bounds.Size.Length() / 2;

    /// <summary>The thing's pose in room space.</summary>
    public Pose Pose => Headset.ToRoom(thing.Transform);

    /// <summary>The thing's pose relative to the hand.</summary>
    public Pose InHand => hand.HeldPose;

    /// <summary>The uses of the thing, and of whatever is stuck on it.</summary>
    public List<Usable> Usables => _usables;

    /// <summary>The local direction from the hand to the tip of a long thing, such as a match or a fork. Null for a compact one.</summary>
    public Vector3? TipDirection
    {
        get
        {
            var size = Bounds.Size;
            var axis =
                size.Y >= Math.Max(size.X, size.Z) ? Vector3.UnitY
                : size.Z >= size.X ? Vector3.UnitZ
                : Vector3.UnitX;
            var across = size * (Vector3.One - axis);
            if (Vector3.Dot(size, axis) < LONG_RATIO * Math.Max(across.X, Math.Max(across.Y, across.Z)))
                return null;

            // A thing that is held by its middle points up or ahead.
            const float MIDDLE = 0.015f;
            return Vector3.Dot(Bounds.Centre - InHand.ToLocal(EmulatedBody.GripCentre), axis) < -MIDDLE ? -axis : axis;
        }
    }

    /// <summary>Whether the player would see the thing edge-on, like a card, while the hand has the given rotation.</summary>
    public bool IsFlatAt(Quaternion handRotation)
    {
        var size = Bounds.Transformed(Matrix4x4.CreateFromQuaternion(RotationAt(handRotation))).Size;
        return size.Y < FLAT_RATIO * Math.Max(size.X, size.Z);
    }

    /// <summary>Refreshes <see cref="Usables"/>. Call each tick: a fork gains a use with the sausage on it.</summary>
    public void FindUsables()
    {
        _usables.Clear();
        thing.CollectInChildren(_usables);
    }

    /// <summary>Refreshes <see cref="Bounds"/>.</summary>
    public void Measure()
    {
        _colliders.Clear();
        thing.CollectInChildren(_colliders);
        _colliders.RemoveAll(static collider => collider.IsTrigger);
        var min = new Vector3(Extreme(-Vector3.UnitX).X, Extreme(-Vector3.UnitY).Y, Extreme(-Vector3.UnitZ).Z);
        var max = new Vector3(Extreme(Vector3.UnitX).X, Extreme(Vector3.UnitY).Y, Extreme(Vector3.UnitZ).Z);
        Bounds = new Bounds(min, max);
    }

    /// <summary>The local point of the thing's surface that lies farthest in a local direction.</summary>
    public Vector3 Extreme(Vector3 direction)
    {
        const float FAR = 5; // metres
        var pose = Pose;
        var far = Headset.ToWorld(pose.ToParent(Bounds.Centre + direction * FAR));
        var (extreme, farthest) = (Vector3.Zero, float.NegativeInfinity);
        foreach (var collider in _colliders)
        {
            if (collider.Live() is null)
                continue;

            var point = pose.ToLocal(Headset.ToRoom(collider.ClosestPoint(far)));
            if (Vector3.Dot(point, direction) > farthest)
                (extreme, farthest) = (point, Vector3.Dot(point, direction));
        }

        return extreme;
    }

    /// <summary>
    /// Whether the thing is held back by a table's edge or the like, and a move of the hand would pull at it even more. Once free, it would
    /// be flung away.
    /// </summary>
    public bool IsCaught(Pose hand, Pose next)
    {
        const float MAX_LAG = 0.25f; // metres; any farther, and the thing would soon slip out of the hand
        var (place, inHand) = (Pose.Position, InHand.Position);
        var (lag, nextLag) = (Vector3.Distance(place, hand.ToParent(inHand)), Vector3.Distance(place, next.ToParent(inHand)));
        // A thing that still flies into the hand isn't caught. Waiting for it would press it on whatever is in between.
        _hasComeToHand |= lag < MAX_LAG;
        return _hasComeToHand && nextLag > MAX_LAG && nextLag > lag;
    }

    /// <summary>Whether something stands on or in the thing, and goes along with it.</summary>
    public bool Supports(Collider other)
    {
        var centre = Pose.ToLocal(Headset.ToRoom(other.Bounds.Centre));
        return centre.Y > Bounds.Min.Y && Bounds.Contains(centre with { Y = Bounds.Max.Y });
    }

    public Vector3 ToLocal(Transform part) => Pose.ToLocal(Headset.ToRoom(part.Position));

    /// <summary>The thing's rotation while the hand has the given one.</summary>
    public Quaternion RotationAt(Quaternion handRotation) => Quaternion.Normalize(handRotation * InHand.Rotation);

    /// <summary>The hand pose that gives the thing a rotation, and brings one of its local points to a position.</summary>
    public Pose HandPoseFor(Vector3 localPoint, Vector3 position, Quaternion rotation)
    {
        var inHand = InHand;
        var handRotation = Quaternion.Normalize(rotation * Quaternion.Conjugate(inHand.Rotation));
        return new Pose(position - Vector3.Transform(inHand.ToParent(localPoint), handRotation), handRotation);
    }
}
