/// <summary>A soft dark spot below a thing that moves, on whatever is under it. It tells how high the thing is.</summary>
public sealed class BlobShadow : Component
{
    const float REACH = 1.2f;                 // metres that a thing can be up and still throw one
    const float LIFT = 0.003f;                // metres above the ground, or the two would flicker
    const float DARKEST = 0.5f;

    readonly Hit[] _hits = new Hit[8];
    readonly List<Renderer> _shown = [];
    Renderer _spot = null!;
    Vector3 _size;
    int _seenVersion = -1;

    protected override void OnCreate()
    {
        _spot = new SceneObject($"Shadow of {Object.Name}").Add(new MeshRenderer { Mesh = Run.Get<Shape>().Spot, Material = Material.Clear, SortingOrder = -1 });
        Object.Collect(_shown, includeInactive: true);
        // Measured as the thing stands, and then kept: a shadow that changes with every tumble draws the eye.
        _size = Bounds.Size;
    }

    protected override void OnLate()
    {
        if (Transform.Version == _seenVersion)
            return;

        _seenVersion = Transform.Version;
        var bounds = Bounds;
        var isOver = FindGround(bounds.Centre, out var ground);
        _spot.Enabled = isOver;
        if (!isOver)
            return;

        var height = Math.Max(0, bounds.Min.Y - ground.Point.Y);
        var nearness = 1 - Math.Min(1, height / REACH);
        _spot.Transform.SetPose(ground.Point + ground.Normal * LIFT, Rotations.FromTo(Vector3.UnitY, ground.Normal));
        _spot.Transform.LocalScale = new Vector3(_size.X, 1, _size.Z) * (1.25f + height);
        _spot.Color = Color.WHITE.WithAlpha(DARKEST * nearness * nearness);
    }

    protected override void OnDisable() => _spot.Enabled = false;

    protected override void OnEnable() => _seenVersion = -1;

    protected override void OnDestroy() => _spot?.Object.Destroy();

    Bounds Bounds
    {
        get
        {
            var bounds = Bounds.EMPTY;
            foreach (var renderer in _shown)
                bounds = bounds.With(renderer.Bounds);

            return bounds;
        }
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
