/// <summary>A soft blob shadow on the surface below a moving object. It shows the player how high the object is.</summary>
internal sealed class BlobShadow : Component
{
    const float MAX_HEIGHT = 1.2f;                 // metres above the ground at which the shadow vanishes
    const float SURFACE_OFFSET = 0.003f;                // metres above the ground, against z-fighting
    const float SIZE_SCALE = 1.3f;                // shadow size relative to the object
    const float MAX_ALPHA = 0.5f;

    readonly RaycastHit[] _hits = new RaycastHit[8];
    Renderer _renderer = null!;
    Bounds _localBounds = Bounds.EMPTY;
    int _lastVersion = -1;
    Vector3 _lastCentre, _lastUp;
    bool _isRound;

    /// <summary>Local bounds to shade besides those of the mesh renderers, for a skinned model.</summary>
    public Bounds Footprint { get; init; } = Bounds.EMPTY;

    protected override void OnCreate()
    {
        _renderer = new SceneObject($"Shadow of {Object.Name}").Add(new MeshRenderer { Mesh = Run.Get<ShadowGeometry>().Disc, Material = Material.Transparent, SortingOrder = -1, Enabled = false });
        Matrix4x4.Invert(Transform.ToWorld, out var toLocal);
        _localBounds = Footprint;
        foreach (var part in Object.GetAllInChildren<MeshRenderer>(includeInactive: true))
        {
            if (part.Mesh is { } mesh)
                _localBounds = _localBounds.Including(mesh.Bounds.Transformed(part.Transform.ToWorld * toLocal));
        }

        _isRound = MathF.Abs(_localBounds.Size.X - _localBounds.Size.Z) < 0.05f * _localBounds.Size.X;
    }

    protected override void OnLate()
    {
        if (Transform.Version == _lastVersion)
            return;

        var centre = Transform.PointToWorld(_localBounds.Centre);
        // A round object that only spins in place keeps its shadow as it is.
        var hasOnlySpun = _lastVersion >= 0 && _isRound && IsNearlyEqual(centre, _lastCentre) && IsNearlyEqual(Transform.Up, _lastUp);
        _lastVersion = Transform.Version;
        if (hasOnlySpun)
            return;

        (_lastCentre, _lastUp) = (centre, Transform.Up);
        var hasGround = FindGround(centre, out var ground);
        _renderer.Enabled = hasGround;
        if (!hasGround)
            return;

        // Align the shadow with the object's longest horizontal extent.
        var size = _localBounds.Size * Transform.Scale;
        var (x, y, z) = (Transform.Right * size.X, Transform.Up * size.Y, Transform.Forward * size.Z);
        var along = Longest(x, Longest(y, z)).Normalized();
        var across = Vector3.Cross(Vector3.UnitY, along);
        var height = Math.Max(0, centre.Y - ground.Point.Y - Extent(Vector3.UnitY) / 2);
        var nearness = 1 - Math.Min(1, height / MAX_HEIGHT);
        _renderer.Transform.SetPose(ground.Point + ground.Normal * SURFACE_OFFSET, Rotations.FromTo(Vector3.UnitY, ground.Normal) * Rotations.Look(along));
        _renderer.Transform.LocalScale = new Vector3(Extent(across), 1, Extent(along)) * (SIZE_SCALE + height);
        _renderer.Color = Color.WHITE.WithAlpha(MAX_ALPHA * nearness * nearness);

        float Extent(Vector3 axis) => MathF.Abs(Vector3.Dot(x, axis)) + MathF.Abs(Vector3.Dot(y, axis)) + MathF.Abs(Vector3.Dot(z, axis));
    }

    protected override void OnDisable() => _renderer.Enabled = false;

    protected override void OnEnable() => _lastVersion = -1;

    protected override void OnDestroy() => _renderer?.Object.Destroy();

    // The tolerance is about a third of a millimetre.
    static bool IsNearlyEqual(Vector3 a, Vector3 b) => Vector3.DistanceSquared(a, b) < 1e-7f;

    static Vector3 Longest(Vector3 a, Vector3 b)
    {
        (a.Y, b.Y) = (0, 0);
        return a.LengthSquared() > b.LengthSquared() ? a : b;
    }

    bool FindGround(Vector3 from, out RaycastHit ground)
    {
        var count = Space.SphereCastAll(from, 0.004f, -Vector3.UnitY, MAX_HEIGHT, _hits, triggers: TriggerMode.Ignore);
        foreach (var hit in _hits.AsSpan(0, count))
        {
            var isOwn = hit.Collider.Transform.IsSelfOrDescendantOf(Transform);
            if (!isOwn && hit.Normal.Y > 0.5f)
            {
                ground = hit;
                return true;
            }
        }

        ground = default;
        return false;
    }

    /// <summary>A disc a metre wide that fades towards its rim.</summary>
    sealed class ShadowGeometry
    {
        const int SIDES = 20;

        static readonly Color _plum = Color.Hex("#4A2A3E");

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
            new(new Vector3(MathF.Sin(angle) * radius, 0, MathF.Cos(angle) * radius), Vector3.UnitY, _plum.WithAlpha(alpha)) { Shading = Shading.FLAT };
    }
}
