/// <summary>
/// Makes an item fit the slots of the fanny pack, whatever its size: there it is scaled to fill a well and shows its best side.
/// Items that despawn when they are let go are left out, since they would vanish in there.
/// </summary>
[Order(Order.REGISTRATION)]
internal sealed class Pocketable : Component
{
    /// <summary>Tiny items grow by no more than this.</summary>
    const float MAX_SCALE = 2.5f;

    /// <summary>Metres, of the well's round corners.</summary>
    const float CORNER_RADIUS = 0.04f;

    /// <summary>
    /// The space for an item, in metres: across the well, along it, and out of it. It is narrower than the well, or what rises from an outer one
    /// would seem to lean over the rim.
    /// </summary>
    static readonly Vector3 _wellSize = new(0.094f, 0.195f, 0.1f);

    /// <summary>
    /// Euler angles that an item can lie at, each with a factor on its visible area: upright, it is easiest to recognise.
    /// </summary>
    static readonly (Vector3 Angles, float Preference)[] _poses =
    [
        (new(0, 0, 0), 3.2f),
        (new(0, 90, 0), 2),
        (new(-90, 0, 0), 1.1f),
        (new(0, 90, -90), 1),
        (new(0, 0, 90), 1),
        (new(-90, 90, 0), 0.9f),
    ];

    /// <summary>Replaces the automatic choice. At zero the item is upright, and the player looks along its +Z.</summary>
    public Vector3? Angles { get; init; }

    // Once the builder is done, so that the item has all its meshes, and its own attach settings and reaction.
    protected override void OnRegister()
    {
        if (Object.Get<DespawnOnRelease>() is null)
            Object.Get<Item>()!.Fits(new AttachSettings { _AttachPoint = InventorySlot.Kind, _TransformData = FindPose() });
    }

    TransformSettings FindPose()
    {
        var (bounds, areas) = (MeasureMeshes(), MeasureAreas());
        var angles = Angles ?? _poses.MaxBy(pose => pose.Preference * VisibleArea(pose.Angles)).Angles;
        var turned = Turned(bounds, angles);
        var scale = ClearCorners(ScaleToFit(turned.Size), angles, turned.Centre);
        // Centred in the well, and resting on its floor.
        return new TransformSettings
        {
            _rotation = angles,
            Position = -scale * turned.Centre with { Z = turned.Max.Z },
            Scale = scale * Transform.Scale,
        };

        float VisibleArea(Vector3 angles)
        {
            const float SOLID = 0.3f; // share of its bounds that an item covers, and below which it is seen edge-on
            var size = Turned(bounds, angles).Size;
            var wayOfLooking = Vector3.Transform(Vector3.UnitZ, Quaternion.Conjugate(Rotations.Euler(angles)));
            var covered = Vector3.Dot(Vector3.Abs(wayOfLooking), areas);
            return Math.Min(size.X * size.Y, covered / SOLID) * ScaleToFit(size).Squared();
        }
    }

    /// <summary>The bounds of the item's visible meshes along its own axes, in metres.</summary>
    Bounds MeasureMeshes()
    {
        var bounds = FindMeshes()
            .Aggregate(Bounds.EMPTY, static (sum, visible) => sum.Including(visible.Mesh.Bounds.Transformed(visible.ToItem)));
        return bounds.IsEmpty ? Bounds.FromCentre(Vector3.Zero, _wellSize) : bounds;
    }

    /// <summary>
    /// What the item covers if one looks along each of its own axes, in square metres. Its bounds don't tell: folded out, a pair of glasses is as
    /// long as it is wide.
    /// </summary>
    Vector3 MeasureAreas()
    {
        var areas = Vector3.Zero;
        foreach (var (mesh, toItem) in FindMeshes())
        {
            var vertices = mesh.Vertices;
            var triangles = mesh.Triangles;
            for (var i = 0; i < triangles.Length; i += 3)
            {
                var corner = vertices[triangles[i]].Position;
                var side = Vector3.TransformNormal(vertices[triangles[i + 1]].Position - corner, toItem);
                areas += Vector3.Abs(Vector3.Cross(side, Vector3.TransformNormal(vertices[triangles[i + 2]].Position - corner, toItem)));
            }
        }

        // A triangle is half of the parallelogram, and each has another on the item's far side.
        return areas / 4;
    }

    /// <summary>The item's visible meshes. Flames and streams don't count.</summary>
    IEnumerable<(Mesh Mesh, Matrix4x4 ToItem)> FindMeshes()
    {
        Matrix4x4.Invert(
            Matrix4x4.CreateFromQuaternion(Transform.Rotation) * Matrix4x4.CreateTranslation(Transform.Position),
            out var toItem
        );
        foreach (var renderer in Object.GetAllInChildren<Renderer>(includeInactive: true))
        {
            var mesh = (renderer as MeshRenderer)?.Mesh ?? (renderer as SkinnedRenderer)?.Mesh;
            if (mesh is { IsDynamic: false } && renderer.Enabled && (renderer.Object.ActiveSelf || renderer.Object == Object))
                yield return (mesh, renderer.Transform.ToWorld * toItem);
        }
    }

    /// <summary>Scales an item that fits the well's length and width down until it also fits the round corners.</summary>
    float ClearCorners(float scale, Vector3 angles, Vector3 centre)
    {
        var cornerCentre = new Vector2(_wellSize.X, _wellSize.Y) / 2 - new Vector2(CORNER_RADIUS);
        foreach (var (mesh, toItem) in FindMeshes())
        {
            var toWell = toItem * Matrix4x4.CreateFromQuaternion(Rotations.Euler(angles));
            foreach (ref readonly var vertex in mesh.Vertices)
            {
                var offset = Vector3.Transform(vertex.Position, toWell) - centre;
                var point = Vector2.Abs(new Vector2(offset.X, offset.Y));
                var fromCorner = scale * point - cornerCentre;
                if (fromCorner is not { X: > 0, Y: > 0 } || fromCorner.LengthSquared() <= CORNER_RADIUS * CORNER_RADIUS)
                    continue;

                // Where the line from the well's middle to the point crosses the corner's arc.
                var (along, length) = (Vector2.Dot(point, cornerCentre), point.LengthSquared());
                var inside = cornerCentre.LengthSquared() - CORNER_RADIUS * CORNER_RADIUS;
                scale = (along + MathF.Sqrt(along * along - length * inside)) / length;
            }
        }

        return scale;
    }

    static Bounds Turned(Bounds bounds, Vector3 angles) => bounds.Transformed(Matrix4x4.CreateFromQuaternion(Rotations.Euler(angles)));

    static float ScaleToFit(Vector3 size) => 1 / Math.Max((size / _wellSize).MaxComponent(), 1 / MAX_SCALE);
}
