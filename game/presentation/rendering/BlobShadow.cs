/// <summary>
/// A soft shadow on the surface below an object, thrown aside by the key light. It shows the player what the object stands on, or how
/// high it is.
/// </summary>
internal sealed class BlobShadow : Component
{
    const float MAX_HEIGHT = 1.2f; // metres above the ground at which the shadow vanishes
    const float SURFACE_OFFSET = 0.003f; // metres above the ground, against z-fighting
    const float SIZE_SCALE = 1.45f; // shadow size relative to the object
    const float MAX_ALPHA = 0.72f;
    const float BLUR = 0.6f; // metres by which a shadow grows for each metre of height
    const float MIN_KEY_TURN = 0.05f; // of the key light's direction, for a shadow to follow
    const float MIN_MOVE = 0.0003f; // metres
    const float MIN_MOVE_PER_METRE = 0.0008f; // metres for each metre from the player's eye: less than a pixel
    const float MAX_DISTANCE = 100; // metres from the player's eye, beyond which a shadow stays as it is: on other floors
    const float MAX_STRAY = 0.02f; // metres from where the ground was looked for, within which it stays the same
    const float MAX_STRAY_PER_METRE = 0.003f; // metres for each metre from the player's eye
    const int FAR_PAUSE = 18; // ticks until such a shadow looks again whether the player has come: a ride or a fade takes longer

    // Metres to the side: for each metre of the object's top above the ground, and at most.
    // A longer shadow would leave the table or its object.
    const float THROW = 0.7f,
        MAX_THROW = 0.15f;

    readonly RaycastHit[] _hits = new RaycastHit[8];
    readonly List<(SceneObject Part, Bounds Bounds)> _parts = [];
    Renderer _renderer = null!;
    Bounds _localBounds = Bounds.EMPTY;
    int _lastVersion = -1,
        _pause;
    Vector3 _lastCentre,
        _lastUp,
        _lastForward,
        _lastKey;
    bool _isRound;

    // The ground that was found last, if any, from where, and its version.
    RaycastHit? _ground;
    Vector3? _foundFrom;
    int _groundVersion;

    /// <summary>Local bounds to shade besides those of the mesh renderers, for a skinned model.</summary>
    public Bounds Footprint { get; init; } = Bounds.EMPTY;

    /// <summary>
    /// The object never moves. Its colliders may belong to something else, so only a level surface right below it counts as ground.
    /// </summary>
    public bool IsFixed { get; init; }

    protected override void OnCreate()
    {
        _renderer = new SceneObject($"Shadow of {Object.Name}").Add(
            new MeshRenderer
            {
                Mesh = Run.Get<ShadowGeometry>().Disc,
                Material = Material.Transparent,
                SortingOrder = -1,
                Enabled = false,
            }
        );
        var toLocal = Transform.ToLocal;
        foreach (var part in Object.GetAllInChildren<MeshRenderer>(includeInactive: true))
        {
            if (part.Mesh is { } mesh)
                _parts.Add((part.Object, mesh.Bounds.Transformed(part.Transform.ToWorld * toLocal)));
        }
    }

    protected override void OnLate()
    {
        if (_pause > 0)
        {
            _pause--;
            return;
        }

        // A blend between two rooms' light turns the key a little in each tick, and there are hundreds of shadows.
        var key = SceneLighting.KeyDirection;
        var hasKeyTurned = Vector3.DistanceSquared(key, _lastKey) > MIN_KEY_TURN * MIN_KEY_TURN;
        if (Transform.Version == _lastVersion && !hasKeyTurned)
            return;

        MeasureParts();
        if (_localBounds.IsEmpty)
        {
            _renderer.Enabled = false;
            return;
        }

        var centre = Transform.PointToWorld(_localBounds.Centre);
        var distance = Headset.HeadCamera is { } eye ? Vector3.Distance(eye.Transform.Position, centre) : 0;
        if (distance > MAX_DISTANCE)
        {
            _pause = FAR_PAUSE;
            return;
        }

        var looksAsBefore = _lastVersion >= 0 && !hasKeyTurned && HasHardlyMoved(centre, Math.Max(MIN_MOVE, MIN_MOVE_PER_METRE * distance));
        _lastVersion = Transform.Version;
        if (looksAsBefore)
            return;

        _lastCentre = centre;
        _lastUp = Transform.Up;
        _lastForward = Transform.Forward;
        _lastKey = key;
        // Half the object's sides, in the world.
        var size = _localBounds.Size * Transform.Scale / 2;
        var (x, y, z) = (Transform.Right * size.X, Transform.Up * size.Y, Transform.Forward * size.Z);
        var halfHeight = MathF.Abs(x.Y) + MathF.Abs(y.Y) + MathF.Abs(z.Y);
        // Of the ellipse, not of the box, which would be wider than a table when something round is turned.
        var breadth = 2 * MathF.Max(new Vector3(x.X, y.X, z.X).Length(), new Vector3(x.Z, y.Z, z.Z).Length());
        var from = IsFixed ? centre - new Vector3(0, halfHeight - 0.02f, 0) : centre;
        if (!IsSameGround(from, Math.Max(MAX_STRAY, MAX_STRAY_PER_METRE * distance)))
        {
            _ground = FindGround(from, breadth);
            _foundFrom = from;
            _groundVersion = _ground?.Collider.Transform.Version ?? 0;
        }

        _renderer.Enabled = _ground is not null;
        if (_ground is not { } ground)
            return;

        // Right below the object, also where the ground is a slope.
        var below = (centre - ground.Point) with { Y = 0 };
        var point = ground.Point + below - Vector3.Dot(below, ground.Normal) / ground.Normal.Y * Vector3.UnitY;

        var height = Math.Max(0, centre.Y - point.Y - halfHeight);
        // A shadow that is thrown over the edge of a narrow surface would hang in the air.
        var room = Math.Max(0, (NarrowSide(ground.Collider) - breadth) / 2);
        var aside = -(key with { Y = 0 }).Normalized() * Math.Min(Math.Min(MAX_THROW, room), THROW * (height + 2 * halfHeight));
        var (along, length, width) = Ellipse(x, y, z, aside / 2);
        var nearness = 1 - Math.Min(1, height / MAX_HEIGHT);
        _renderer.Transform.SetPose(
            point + aside / 2 + ground.Normal * SURFACE_OFFSET,
            Rotations.FromTo(Vector3.UnitY, ground.Normal) * Rotations.Look(along)
        );
        // The higher the object, the softer, rounder and fainter its shadow.
        _renderer.Transform.LocalScale = 2 * SIZE_SCALE * new Vector3(width, 0, length) + new Vector3(BLUR * height, 1, BLUR * height);
        _renderer.Color = Color.WHITE.WithAlpha(MAX_ALPHA * MathF.Pow(nearness, 7));
    }

    protected override void OnDisable() => _renderer.Enabled = false;

    protected override void OnEnable()
    {
        _lastVersion = -1;
        _pause = 0;
        _foundFrom = null;
    }

    protected override void OnDestroy() => _renderer?.Object.Destroy();

    /// <summary>Some of the object may be gone since, like the meat of a drumstick.</summary>
    void MeasureParts()
    {
        _localBounds = Footprint;
        foreach (var (part, bounds) in _parts)
        {
            if (part.ActiveInHierarchy)
                _localBounds = _localBounds.Including(bounds);
        }

        _isRound = MathF.Abs(_localBounds.Size.X - _localBounds.Size.Z) < 0.05f * _localBounds.Size.X;
    }

    /// <summary>Whether nobody would see the shadow follow. A round object may spin in place.</summary>
    bool HasHardlyMoved(Vector3 centre, float tolerance)
    {
        return IsNear(centre, _lastCentre) && IsNear(Transform.Up, _lastUp) && (_isRound || IsNear(Transform.Forward, _lastForward));

        bool IsNear(Vector3 a, Vector3 b) => Vector3.DistanceSquared(a, b) < tolerance * tolerance;
    }

    /// <summary>
    /// The ellipse on the ground that fits round a box and its throw, which are given by half their sides: its long direction, and half its
    /// length and width.
    /// </summary>
    static (Vector3 Along, float Length, float Width) Ellipse(Vector3 x, Vector3 y, Vector3 z, Vector3 aside)
    {
        // The eigenvectors of the sides' covariance.
        var (xx, xz, zz) = (0f, 0f, 0f);
        foreach (var side in (ReadOnlySpan<Vector3>)[x, y, z, aside])
        {
            xx += side.X * side.X;
            xz += side.X * side.Z;
            zz += side.Z * side.Z;
        }

        var (mean, difference) = ((xx + zz) / 2, (zz - xx) / 2);
        var spread = MathF.Sqrt(difference * difference + xz * xz);
        var (sine, cosine) = MathF.SinCos(MathF.Atan2(xz, difference) / 2);
        return (new Vector3(sine, 0, cosine), MathF.Sqrt(mean + spread), MathF.Sqrt(Math.Max(0, mean - spread)));
    }

    static float NarrowSide(Collider collider) => MathF.Min(collider.Bounds.Size.X, collider.Bounds.Size.Z);

    /// <summary>Whether object and ground are where they were when the ground was looked for. Casts for all shadows in each tick are slow.</summary>
    bool IsSameGround(Vector3 from, float maxStray) =>
        _foundFrom is { } before
        && Vector3.DistanceSquared(from, before) < maxStray * maxStray
        && (_ground is not { } ground || (ground.Collider.IsActive && ground.Collider.Transform.Version == _groundVersion));

    /// <param name="breadth">Of the object.</param>
    RaycastHit? FindGround(Vector3 from, float breadth)
    {
        // The keys of a panel stand above each other, not on each other.
        var (reach, minUpwards, layers) = IsFixed
            ? (0.05f, 0.97f, ~Layers.Mask(GameLayers.INTERACTABLE, GameLayers.NO_HAND_PUSH))
            : (MAX_HEIGHT, 0.5f, Layers.ALL);
        var count = Space.SphereCastAll(from, 0.004f, -Vector3.UnitY, reach, _hits, layers, TriggerMode.Ignore);
        foreach (var hit in _hits.AsSpan(0, count))
        {
            var isOwn = hit.Collider.Transform.IsSelfOrDescendantOf(Transform);
            var isSomebody = hit.Collider.Object.Get<BodyPartCollider>() is not null;
            // The shadow would hang in the air beyond the edges of a smaller thing.
            if (!isOwn && !isSomebody && NarrowSide(hit.Collider) >= breadth && hit.Normal.Y > minUpwards)
                return hit;
        }

        return null;
    }

    /// <summary>A disc a metre wide that fades towards its rim.</summary>
    sealed class ShadowGeometry
    {
        const int SIDES = 20;

        /// <summary>Darker than all it may lie on, or black seams in a floor would turn lighter below it.</summary>
        static readonly Color _shade = Color.Hex("#0C060A");

        public Mesh Disc { get; } = Make();

        static Mesh Make()
        {
            // Two rings of vertices: opaque at the centre, transparent at the rim.
            var vertices = new Vertex[1 + 2 * SIDES];
            vertices[0] = MakeVertex(0, 0, 1);
            var triangles = new List<int>();
            for (var i = 0; i < SIDES; i++)
            {
                var angle = i * MathF.Tau / SIDES;
                vertices[1 + i] = MakeVertex(angle, 0.26f, 0.62f);
                vertices[1 + SIDES + i] = MakeVertex(angle, 0.5f, 0);
                var next = (i + 1) % SIDES;
                triangles.AddRange([0, 1 + i, 1 + next]);
                triangles.AddRange([1 + i, 1 + SIDES + i, 1 + SIDES + next, 1 + i, 1 + SIDES + next, 1 + next]);
            }

            return Mesh.Of("Blob shadow", vertices, [.. triangles]);
        }

        static Vertex MakeVertex(float angle, float radius, float alpha) =>
            new(new Vector3(MathF.Sin(angle) * radius, 0, MathF.Cos(angle) * radius), Vector3.UnitY, _shade.WithAlpha(alpha))
            {
                Shading = Shading.FLAT,
            };
    }
}
