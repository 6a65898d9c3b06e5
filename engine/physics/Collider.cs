using Jitter2.Collision;
using Jitter2.Collision.Shapes;
using Jitter2.LinearMath;

namespace Engine;

/// <summary>
/// A shape that others bump into, or with <see cref="IsTrigger"/> a space that notices who enters. It belongs to the nearest
/// <see cref="Engine.Body"/> on its object or above it; without one it stands fast, and pushes only while the game moves it.
/// </summary>
public abstract class Collider : Component, ITransformListener
{
    // Half a hundredth of a millimetre: what rounding makes of a place while its body tumbles about.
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

    private protected Collider()
    {
    }

    /// <summary>The shape's middle on its object.</summary>
    public Vector3 Centre
    {
        get => _centre;
        set => SetShapeField(ref _centre, value);
    }

    /// <summary>Notices what overlaps it and lets it pass.</summary>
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

    /// <summary>0 is ice, 1 rubber. Between two colliders their geometric mean counts.</summary>
    public float Friction
    {
        get => _friction;
        set => SetMaterialField(ref _friction, Math.Max(0, value));
    }

    /// <summary>How much of its speed it gives back, 0 to 1. The bouncier of two colliders decides.</summary>
    public float Bounciness
    {
        get => _bounciness;
        set => SetMaterialField(ref _bounciness, Math.Clamp(value, 0, 1));
    }

    /// <summary>What it sounds like when struck: "Wood", "Glass_Light" and so on.</summary>
    public string Surface { get; set; } = "Generic";

    /// <summary>The body it belongs to at this moment, or null. One that is switched off or about to go doesn't count.</summary>
    public Body? Body
    {
        get
        {
            for (var ancestor = Transform; ancestor is not null; ancestor = ancestor.Parent)
            {
                // By number: this is asked for every collider that moves, and must leave no garbage.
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

    /// <summary>The box around it in the world, where its object stands now.</summary>
    public Bounds Bounds => BoundsAt(Transform.ToWorld);

    internal SimBody? SimBody { get; private set; }

    internal List<RigidBodyShape> Shapes => _shapes;

    /// <summary>From its object to its solid.</summary>
    internal ref readonly Matrix4x4 ToBody => ref _toBody;

    /// <summary>Grows when a touch can't be the same any more: it was off in between, or became another kind.</summary>
    internal int Generation { get; private set; }

    /// <summary>The point itself if it lies inside. Answers for colliders that are switched off, too.</summary>
    public Vector3 ClosestPoint(Vector3 point)
    {
        var convexShapes = Run.Get<Space>().GetScratchShapes();
        CollectConvexShapes(Transform.ToWorld, null, convexShapes);
        var closest = point;
        var minDistance = float.PositiveInfinity;
        foreach (var convex in convexShapes)
        {
            var isApart = NarrowPhase.Distance(
                convex, new SupportPrimitives.Point(), JQuaternion.Identity, point.ToSimUnits(), out var surfacePoint, out _, out _, out var distance);
            if (!isApart)
                return point;

            if (distance < minDistance)
                (minDistance, closest) = (distance, surfacePoint.ToMetres());
        }

        return closest;
    }

    /// <summary>A ray against this collider alone, where its object stands now.</summary>
    public bool Raycast(Vector3 origin, Vector3 direction, float length, out RaycastHit hit)
    {
        var convexShapes = Run.Get<Space>().GetScratchShapes();
        CollectConvexShapes(Transform.ToWorld, null, convexShapes);
        var displacement = Space.CastDisplacement(direction, length);
        length = displacement.Length();
        hit = default;
        foreach (var convex in convexShapes)
        {
            if (displacement != Vector3.Zero && convex.Raycast(origin * SimUnits.PER_METRE, displacement * SimUnits.PER_METRE, out var fraction, out var normal)
                && (hit.Collider is null || fraction * length < hit.Distance))
                hit = new RaycastHit(this, origin + displacement * fraction, normal, fraction * length);
        }

        return hit.Collider is not null;
    }

    /// <summary>Whether two colliders pass through each other without notice, whatever their layers say.</summary>
    public bool Ignores(Collider other) => _ignoredCount > 0 && other._ignoredCount > 0 && Run.Get<Space>().IgnoredPairs.Contains(PairWith(other));

    /// <summary>Lets two colliders pass through each other, or no longer. It stays so whatever becomes of their bodies.</summary>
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
        // The simulation moves a body's colliders with it; that is no news.
        if (SimBody is null || _space!.WritingBody != SimBody)
            MarkDirty();
    }

    /// <summary>The shape as seen from where the place leads to from the collider's object.</summary>
    internal abstract ConvexShape ConvexAt(in Matrix4x4 matrix);

    /// <summary>The convex parts of the very shape: all, or those that may reach into a box.</summary>
    internal virtual void CollectConvexShapes(in Matrix4x4 matrix, Bounds? near, List<ConvexShape> convexShapes) => convexShapes.Add(ConvexAt(matrix));

    internal Bounds BoundsAt(in Matrix4x4 matrix)
    {
        var box = ConvexAt(matrix).BoundingBox(JQuaternion.Identity, JVector.Zero);
        return new Bounds(box.Min.ToMetres(), box.Max.ToMetres());
    }

    /// <summary>As if its object stood there, at its present size.</summary>
    internal Matrix4x4 MatrixAt(Vector3 position, Quaternion rotation) =>
        Matrix4x4.CreateScale(Transform.Scale) * Matrix4x4.CreateFromQuaternion(rotation) * Matrix4x4.CreateTranslation(position);

    /// <summary>Makes what stands for the collider in the simulation. A convex piece asks for its form by itself, so the same one serves for good.</summary>
    internal virtual void RebuildShapes(in Matrix4x4 matrix, List<RigidBodyShape> shapes)
    {
        if (shapes.Count == 0)
            shapes.Add(new SimShape(this));
    }

    /// <summary>Brings the simulation in line with what the game has made of the collider.</summary>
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
            // Taken off and put back on, even with the same shape, so that old contacts end that are none any more.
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

    /// <summary>Its solid has come to an end.</summary>
    internal void OnSimBodyDestroyed()
    {
        SimBody = null;
        MarkDirty();
    }

    /// <summary>Whether this is the number of one of its pieces. They are made at a stroke, so their numbers stand in a row.</summary>
    internal bool OwnsShape(ulong shapeId) => _shapes.Count > 0 && shapeId >= _shapes[0].ShapeId && shapeId <= _shapes[^1].ShapeId;

    /// <summary>Has the simulation look at the collider again.</summary>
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

    /// <summary>How much longer the axes get.</summary>
    private protected static Vector3 ScaleOf(in Matrix4x4 matrix) => new(
        new Vector3(matrix.M11, matrix.M12, matrix.M13).Length(),
        new Vector3(matrix.M21, matrix.M22, matrix.M23).Length(),
        new Vector3(matrix.M31, matrix.M32, matrix.M33).Length());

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

    /// <summary>A damaged model, or a size that was divided by next to nothing, would bring the whole simulation down.</summary>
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
