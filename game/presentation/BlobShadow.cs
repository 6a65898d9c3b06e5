/// <summary>A soft dark spot below a thing that moves, on whatever is under it. It tells how high the thing is.</summary>
public sealed class BlobShadow : Component
{
    const float REACH = 1.2f;                 // metres that a thing can be up and still throw one
    const float LIFT = 0.003f;                // metres above the ground, or the two would flicker
    const float SPREAD = 1.3f;                // how much larger than the thing it is
    const float DARKEST = 0.5f;

    readonly Hit[] _hits = new Hit[8];
    Renderer _spot = null!;
    Bounds _shape = Bounds.EMPTY;
    int _seenVersion = -1;
    Vector3 _seenCentre, _seenUp;
    bool _isRound;

    protected override void OnCreate()
    {
        _spot = new SceneObject($"Shadow of {Object.Name}").Add(new MeshRenderer { Mesh = Run.Get<Shape>().Spot, Material = Material.Clear, SortingOrder = -1 });
        Matrix4x4.Invert(Transform.ToWorld, out var toOwn);
        foreach (var part in Object.GetAllInChildren<MeshRenderer>(includeInactive: true))
        {
            if (part.Mesh is { } mesh)
                _shape = _shape.With(mesh.Bounds.In(part.Transform.ToWorld * toOwn));
        }

        _isRound = MathF.Abs(_shape.Size.X - _shape.Size.Z) < 0.05f * _shape.Size.X;
    }

    protected override void OnLate()
    {
        if (Transform.Version == _seenVersion)
            return;

        var centre = Transform.PointToWorld(_shape.Centre);
        // What spins on the spot like a top keeps the one it has.
        var hasOnlySpun = _seenVersion >= 0 && _isRound && IsSame(centre, _seenCentre) && IsSame(Transform.Up, _seenUp);
        _seenVersion = Transform.Version;
        if (hasOnlySpun)
            return;

        (_seenCentre, _seenUp) = (centre, Transform.Up);
        var isOver = FindGround(centre, out var ground);
        _spot.Enabled = isOver;
        if (!isOver)
            return;

        // A shadow lies along the longest side that isn't upright.
        var size = _shape.Size * Transform.Scale;
        var (x, y, z) = (Transform.Right * size.X, Transform.Up * size.Y, Transform.Forward * size.Z);
        var along = Longest(x, Longest(y, z)).Direction();
        var across = Vector3.Cross(Vector3.UnitY, along);
        var height = Math.Max(0, centre.Y - ground.Point.Y - Extent(Vector3.UnitY) / 2);
        var nearness = 1 - Math.Min(1, height / REACH);
        _spot.Transform.SetPose(ground.Point + ground.Normal * LIFT, Rotations.FromTo(Vector3.UnitY, ground.Normal) * Rotations.Look(along));
        _spot.Transform.LocalScale = new Vector3(Extent(across), 1, Extent(along)) * (SPREAD + height);
        _spot.Color = Color.WHITE.WithAlpha(DARKEST * nearness * nearness);

        float Extent(Vector3 way) => MathF.Abs(Vector3.Dot(x, way)) + MathF.Abs(Vector3.Dot(y, way)) + MathF.Abs(Vector3.Dot(z, way));
    }

    protected override void OnDisable() => _spot.Enabled = false;

    protected override void OnEnable() => _seenVersion = -1;

    protected override void OnDestroy() => _spot?.Object.Destroy();

    // To a third of a millimetre.
    static bool IsSame(Vector3 a, Vector3 b) => Vector3.DistanceSquared(a, b) < 1e-7f;

    static Vector3 Longest(Vector3 a, Vector3 b)
    {
        (a.Y, b.Y) = (0, 0);
        return a.LengthSquared() > b.LengthSquared() ? a : b;
    }

    bool FindGround(Vector3 from, out Hit ground)
    {
        var count = Space.SphereCastAll(from, 0.004f, -Vector3.UnitY, REACH, _hits, triggers: TriggerMode.Ignore);
        foreach (var hit in _hits.AsSpan(0, count))
        {
            var isOwn = hit.Collider.Transform.IsBelow(Transform);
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
    sealed class Shape
    {
        const int SIDES = 20;

        static readonly Color _plum = Color.Hex("#4A2A3E");

        public Mesh Spot { get; } = Make();

        static Mesh Make()
        {
            // Two rings: dark in the middle, nothing at the rim.
            var corners = new Vertex[1 + 2 * SIDES];
            corners[0] = Corner(0, 0, 1);
            var triangles = new List<int>();
            for (var i = 0; i < SIDES; i++)
            {
                var turn = i * MathF.Tau / SIDES;
                corners[1 + i] = Corner(turn, 0.26f, 0.62f);
                corners[1 + SIDES + i] = Corner(turn, 0.5f, 0);
                var next = (i + 1) % SIDES;
                triangles.AddRange([0, 1 + i, 1 + next]);
                triangles.AddRange([1 + i, 1 + SIDES + i, 1 + SIDES + next, 1 + i, 1 + SIDES + next, 1 + next]);
            }

            return Mesh.Of("Blob shadow", corners, [.. triangles]);
        }

        static Vertex Corner(float turn, float radius, float alpha) =>
            new(new Vector3(MathF.Sin(turn) * radius, 0, MathF.Cos(turn) * radius), Vector3.UnitY, _plum.WithAlpha(alpha)) { Look = Look.FLAT };
    }
}
