using Jitter2.Collision;
using Jitter2.Collision.Shapes;
using Jitter2.LinearMath;

namespace Engine;

/// <summary>
/// A collision shape, or with <see cref="IsTrigger"/> a trigger volume. It belongs to the nearest <see cref="Engine.Body"/>
/// on its object or above it. Without one it is static, and pushes bodies only while its transform is being moved.
/// </summary>
public abstract class Collider : Component, ITransformListener
{
    // Metres: the rounding noise in a collider's body-relative matrix while the body tumbles.
    const float MATRIX_TOLERANCE = 5e-6f;

    // Metres.
    const float MAX_SIZE = 100_000;

    readonly List<RigidBodyShape> _shapes = [];
    Space? _space;
    Matrix4x4 _toBody;
    Vector3 _centre;
    float _friction = 0.5f;
    float _bounciness;
    int _ignoredCount;
    bool _isTrigger;
    bool _isDirty;
    bool _isShapeDirty = true;
    bool _areSettingsDirty;
    int _layer;

    private protected Collider() { }

    /// <summary>The shape's centre in local space.</summary>
    public Vector3 Centre
    {
        get => _centre;
        set => SetShapeField(ref _centre, value);
    }

    /// <summary>A trigger reports overlaps and doesn't collide.</summary>
    public bool IsTrigger
    {
        get => _isTrigger;
        set
        {
            if (_isTrigger == value)
                return;

            _isTrigger = value;
            Generation++;
            MarkSettingsDirty();
        }
    }

    /// <summary>Friction coefficient: 0 is ice, 1 rubber. A contact uses the geometric mean of both colliders.</summary>
    public float Friction
    {
        get => _friction;
        set => SetMaterialField(ref _friction, Math.Max(0, value));
    }

    /// <summary>Restitution, 0 to 1. A contact uses the larger value of both colliders.</summary>
    public float Bounciness
    {
        get => _bounciness;
        set => SetMaterialField(ref _bounciness, Math.Clamp(value, 0, 1));
    }

    /// <summary>Surface type for impact sounds: "Wood", "Glass_Light" and so on.</summary>
    public string Surface { get; set; } = "Generic";

    /// <summary>The body that owns this collider now, or null. Disabled bodies and those being removed are skipped.</summary>
    public Body? Body
    {
        get
        {
            for (var ancestor = Transform; ancestor is not null; ancestor = ancestor.Parent)
            {
                // Indexed loop: this runs for every moving collider and must not allocate.
                var components = ancestor.Object.Components;
                for (var i = 0; i < components.Count; i++)
                {
                    if (components[i] is Body { AcceptsColliders: true } body)
                        return body;
                }
            }

            return null;
        }
    }

    /// <summary>World-space bounding box at the current transform.</summary>
    public Bounds Bounds => BoundsAt(Transform.ToWorld);

    internal SimBody? SimBody { get; private set; }

    internal List<RigidBodyShape> Shapes => _shapes;

    /// <summary>Matrix from the collider's local space to that of its simulation body.</summary>
    internal ref readonly Matrix4x4 ToBody => ref _toBody;

    /// <summary>Incremented when the collider is enabled, disabled or changes trigger mode, which invalidates its contact pairs.</summary>
    internal int Generation { get; private set; }

    /// <summary>The nearest point of the collider; the point itself if it is inside. Works while disabled, too.</summary>
    public Vector3 ClosestPoint(Vector3 point)
    {
        var convexShapes = Run.Get<Space>().GetScratchShapes();
        CollectConvexShapes(Transform.ToWorld, null, convexShapes);
        var closest = point;
        var minDistance = float.PositiveInfinity;
        foreach (var convex in convexShapes)
        {
            var isApart = NarrowPhase.Distance(
                convex,
                new SupportPrimitives.Point(),
                JQuaternion.Identity,
                point.ToSimUnits(),
                out var surfacePoint,
                out _,
                out _,
                out var distance
            );
            if (!isApart)
                return point;

            if (distance < minDistance)
                (minDistance, closest) = (distance, surfacePoint.ToMetres());
        }

        return closest;
    }

    /// <summary>Raycasts against this collider alone, at its current transform.</summary>
    public bool Raycast(Vector3 origin, Vector3 direction, float length, out RaycastHit hit)
    {
        var convexShapes = Run.Get<Space>().GetScratchShapes();
        CollectConvexShapes(Transform.ToWorld, null, convexShapes);
        var displacement = Space.CastDisplacement(direction, length);
        length = displacement.Length();
        hit = default;
        foreach (var convex in convexShapes)
        {
            if (
                displacement != Vector3.Zero
                && convex.Raycast(origin * SimUnits.PER_METRE, displacement * SimUnits.PER_METRE, out var fraction, out var normal)
                && (hit.Collider is null || fraction * length < hit.Distance)
            )
                hit = new RaycastHit(this, origin + displacement * fraction, normal, fraction * length);
        }

        return hit.Collider is not null;
    }

    /// <summary>Whether collisions and trigger events between the two colliders are ignored, regardless of layers.</summary>
    public bool Ignores(Collider other) =>
        _ignoredCount > 0 && other._ignoredCount > 0 && Run.Get<Space>().IgnoredPairs.Contains(PairWith(other));

    /// <summary>Turns collisions between two colliders off or back on. The setting survives changes of their bodies.</summary>
    public void Ignore(Collider other, bool ignores = true)
    {
        if (other == this || Ignores(other) == ignores)
            return;

        if (ignores)
            Run.Get<Space>().IgnoredPairs.Add(PairWith(other));
        else
            Run.Get<Space>().IgnoredPairs.Remove(PairWith(other));

        _ignoredCount += ignores ? 1 : -1;
        other._ignoredCount += ignores ? 1 : -1;
        MarkSettingsDirty();
    }

    protected internal override void OnEnable()
    {
        _space = Run.Get<Space>();
        Generation++;
        Transform.AddListener(this);
        MarkDirty();
    }

    protected internal override void OnDisable()
    {
        Generation++;
        Transform.RemoveListener(this);
        RemoveFromSimulation();
    }

    protected internal override void OnDestroy()
    {
        if (_ignoredCount == 0)
            return;

        foreach (var (a, b) in Run.Get<Space>().IgnoredPairs.Where(pair => pair.Item1 == this || pair.Item2 == this).ToList())
            Ignore(a == this ? b : a, ignores: false);
    }

    void ITransformListener.OnTransformChanged()
    {
        // Write-back of the collider's own body needs no sync.
        if (SimBody is null || _space!.WritingBody != SimBody)
            MarkDirty();
    }

    /// <summary>The collider's convex shape, transformed from local space by the matrix.</summary>
    internal abstract ConvexShape ConvexAt(in Matrix4x4 matrix);

    /// <summary>Adds the convex parts of the exact shape: all of them, or those that may overlap the given box.</summary>
    internal virtual void CollectConvexShapes(in Matrix4x4 matrix, Bounds? near, List<ConvexShape> convexShapes) =>
        convexShapes.Add(ConvexAt(matrix));

    internal Bounds BoundsAt(in Matrix4x4 matrix)
    {
        var box = ConvexAt(matrix).BoundingBox(JQuaternion.Identity, JVector.Zero);
        return new Bounds(box.Min.ToMetres(), box.Max.ToMetres());
    }

    /// <summary>The local-to-world matrix that the collider would have at this pose, with its current scale.</summary>
    internal Matrix4x4 MatrixAt(Vector3 position, Quaternion rotation) =>
        Matrix4x4.CreateScale(Transform.Scale) * Matrix4x4.CreateFromQuaternion(rotation) * Matrix4x4.CreateTranslation(position);

    /// <summary>Creates the collider's simulation shapes. A convex shape reads its geometry from the collider, so it is reused.</summary>
    internal virtual void RebuildShapes(in Matrix4x4 matrix, List<RigidBodyShape> shapes)
    {
        if (shapes.Count == 0)
            shapes.Add(new SimShape(this));
    }

    /// <summary>Applies the collider's pending changes to the simulation.</summary>
    internal void Sync()
    {
        _isDirty = false;
        if (!IsHookEnabled || RemoveIfOversized())
            return;

        var body = Body?.SimBody;
        var isNew = SimBody is null || (body is null ? SimBody.Body is not null : SimBody != body);
        if (isNew)
        {
            RemoveFromSimulation();
            SimBody = body ?? new SimBody(_space!, Transform, null);
            SimBody.AddCollider(this);
        }

        var matrix = SimBody!.ToBodySpace(Transform.ToWorld);
        var isChanged = _isShapeDirty || !NearlyEqual(matrix, _toBody);
        if (isNew || isChanged || _areSettingsDirty || _layer != Object.Layer)
        {
            // Reattach even an unchanged shape, to drop contacts that are no longer valid.
            if (!isNew)
                SimBody.Detach(_shapes);

            if (isChanged)
            {
                _toBody = matrix;
                RebuildShapes(matrix, _shapes);
            }

            SimBody.Attach(_shapes);
        }

        _isShapeDirty = false;
        _areSettingsDirty = false;
        _layer = Object.Layer;
        if (body is null)
            SimBody.SyncFromTransform();
    }

    /// <summary>Queues the collider to find a new simulation body.</summary>
    internal void OnSimBodyDestroyed()
    {
        SimBody = null;
        MarkDirty();
    }

    /// <summary>Whether the id is of one of this collider's shapes. They are created together, so their ids are consecutive.</summary>
    internal bool OwnsShape(ulong shapeId) => _shapes.Count > 0 && shapeId >= _shapes[0].ShapeId && shapeId <= _shapes[^1].ShapeId;

    /// <summary>Queues the collider for <see cref="Sync"/>.</summary>
    internal void MarkDirty()
    {
        if (_isDirty || _space is null)
            return;

        _isDirty = true;
        _space.DirtyColliders.Add(this);
    }

    private protected void SetShapeField<T>(ref T field, T value)
    {
        field = value;
        _isShapeDirty = true;
        MarkDirty();
    }

    /// <summary>The matrix's scale along each axis, unsigned.</summary>
    private protected static Vector3 ScaleOf(in Matrix4x4 matrix) =>
        new(
            new Vector3(matrix.M11, matrix.M12, matrix.M13).Length(),
            new Vector3(matrix.M21, matrix.M22, matrix.M23).Length(),
            new Vector3(matrix.M31, matrix.M32, matrix.M33).Length()
        );

    static bool NearlyEqual(in Matrix4x4 a, in Matrix4x4 b)
    {
        for (var row = 0; row < 4; row++)
        {
            for (var column = 0; column < 3; column++)
            {
                if (MathF.Abs(a[row, column] - b[row, column]) > MATRIX_TOLERANCE)
                    return false;
            }
        }

        return true;
    }

    void SetMaterialField(ref float field, float value)
    {
        if (field == value)
            return;

        field = value;
        MarkSettingsDirty();
    }

    /// <summary>A huge collider, from a corrupt model or a division by almost zero, would break the whole simulation.</summary>
    bool RemoveIfOversized()
    {
        if (Bounds.Size.Length() < MAX_SIZE)
            return false;

        if (Log.IsFirstReport(this, nameof(MAX_SIZE)))
            Log.Error($"A collider of more than {MAX_SIZE} metres is left out of the simulation", this);

        Generation++;
        RemoveFromSimulation();
        return true;
    }

    void RemoveFromSimulation()
    {
        var simBody = SimBody;
        SimBody = null;
        simBody?.RemoveCollider(this);
    }

    void MarkSettingsDirty()
    {
        _areSettingsDirty = true;
        MarkDirty();
    }

    (Collider, Collider) PairWith(Collider other) => Id < other.Id ? (this, other) : (other, this);
}
