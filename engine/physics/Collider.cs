using Jitter2.Collision;
using Jitter2.Collision.Shapes;
using Jitter2.LinearMath;

namespace Engine;

/// <summary>
/// A shape that others bump into, or with <see cref="IsTrigger"/> a space that notices who enters. It belongs to the nearest
/// <see cref="Engine.Body"/> on its object or above it; without one it stands fast, and pushes only while the game moves it.
/// </summary>
public abstract class Collider : Component, IMoveWatcher
{
    // Half a hundredth of a millimetre: what rounding makes of a place while its body tumbles about.
    const float SAME_PLACE = 5e-6f;

    // Metres.
    const float LARGEST = 100_000;

    readonly List<RigidBodyShape> _pieces = [];
    Space? _space;
    Matrix4x4 _place;
    Vector3 _centre;
    float _friction = 0.5f;
    float _bounciness;
    int _ignoredCount;
    bool _isTrigger;
    bool _isListed;
    bool _hasNewShape = true;
    bool _hasNewManners;
    int _layer;

    private protected Collider()
    {
    }

    /// <summary>The shape's middle on its object.</summary>
    public Vector3 Centre
    {
        get => _centre;
        set => Change(ref _centre, value);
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
            Presence++;
            ChangeManners();
        }
    }

    /// <summary>0 is ice, 1 rubber. Between two colliders their geometric mean counts.</summary>
    public float Friction
    {
        get => _friction;
        set => ChangeManner(ref _friction, Math.Max(0, value));
    }

    /// <summary>How much of its speed it gives back, 0 to 1. The bouncier of two colliders decides.</summary>
    public float Bounciness
    {
        get => _bounciness;
        set => ChangeManner(ref _bounciness, Math.Clamp(value, 0, 1));
    }

    /// <summary>What it sounds like when struck: "Wood", "Glass_Light" and so on.</summary>
    public string Surface { get; set; } = "Generic";

    /// <summary>The body it belongs to at this moment, or null. One that is switched off or about to go doesn't count.</summary>
    public Body? Body
    {
        get
        {
            for (var place = Transform; place is not null; place = place.Parent)
            {
                // By number: this is asked for every collider that moves, and must leave no garbage.
                var components = place.Object.Components;
                for (var i = 0; i < components.Count; i++)
                {
                    if (components[i] is Body { IsThere: true } body)
                        return body;
                }
            }

            return null;
        }
    }

    /// <summary>The box around it in the world, where its object stands now.</summary>
    public Bounds Bounds => BoundsAt(Transform.ToWorld);

    internal Solid? Solid { get; private set; }

    internal List<RigidBodyShape> Pieces => _pieces;

    /// <summary>From its object to its solid.</summary>
    internal ref readonly Matrix4x4 Place => ref _place;

    /// <summary>Grows when a touch can't be the same any more: it was off in between, or became another kind.</summary>
    internal int Presence { get; private set; }

    /// <summary>The point itself if it lies inside. Answers for colliders that are switched off, too.</summary>
    public Vector3 ClosestPoint(Vector3 point)
    {
        var forms = Run.Get<Space>().BorrowForms();
        AddForms(Transform.ToWorld, null, forms);
        var closest = point;
        var least = float.PositiveInfinity;
        foreach (var form in forms)
        {
            var isApart = NarrowPhase.Distance(
                form, new SupportPrimitives.Point(), JQuaternion.Identity, point.ToSpace(), out var own, out _, out _, out var distance);
            if (!isApart)
                return point;

            if (distance < least)
                (least, closest) = (distance, own.ToMetres());
        }

        return closest;
    }

    /// <summary>A ray against this collider alone, where its object stands now.</summary>
    public bool Raycast(Vector3 origin, Vector3 direction, float length, out Hit hit)
    {
        var forms = Run.Get<Space>().BorrowForms();
        AddForms(Transform.ToWorld, null, forms);
        var way = Space.WayOf(direction, length);
        length = way.Length();
        hit = default;
        foreach (var form in forms)
        {
            if (way != Vector3.Zero && form.Raycast(origin * Measure.SCALE, way * Measure.SCALE, out var part, out var normal)
                && (hit.Collider is null || part * length < hit.Distance))
                hit = new Hit(this, origin + way * part, normal, part * length);
        }

        return hit.Collider is not null;
    }

    /// <summary>Whether two colliders pass through each other without notice, whatever their layers say.</summary>
    public bool Ignores(Collider other) => _ignoredCount > 0 && other._ignoredCount > 0 && Run.Get<Space>().Ignoring.Contains(PairWith(other));

    /// <summary>Lets two colliders pass through each other, or no longer. It stays so whatever becomes of their bodies.</summary>
    public void Ignore(Collider other, bool ignores = true)
    {
        if (other == this || Ignores(other) == ignores)
            return;

        if (ignores)
            Run.Get<Space>().Ignoring.Add(PairWith(other));
        else
            Run.Get<Space>().Ignoring.Remove(PairWith(other));

        _ignoredCount += ignores ? 1 : -1;
        other._ignoredCount += ignores ? 1 : -1;
        ChangeManners();
    }

    protected internal override void OnEnable()
    {
        _space = Run.Get<Space>();
        Presence++;
        Transform.Watch(this);
        List();
    }

    protected internal override void OnDisable()
    {
        Presence++;
        Transform.Unwatch(this);
        Leave();
    }

    protected internal override void OnDestroy()
    {
        if (_ignoredCount == 0)
            return;

        foreach (var (a, b) in Run.Get<Space>().Ignoring.Where(pair => pair.Item1 == this || pair.Item2 == this).ToList())
            Ignore(a == this ? b : a, ignores: false);
    }

    void IMoveWatcher.NoteMove()
    {
        // The simulation moves a body's colliders with it; that is no news.
        if (Solid is null || _space!.Writing != Solid)
            List();
    }

    /// <summary>The shape as seen from where the place leads to from the collider's object.</summary>
    internal abstract Form FormAt(in Matrix4x4 place);

    /// <summary>The convex parts of the very shape: all, or those that may reach into a box.</summary>
    internal virtual void AddForms(in Matrix4x4 place, Bounds? near, List<Form> forms) => forms.Add(FormAt(place));

    internal Bounds BoundsAt(in Matrix4x4 place)
    {
        var box = FormAt(place).Around(JQuaternion.Identity, JVector.Zero);
        return new Bounds(box.Min.ToMetres(), box.Max.ToMetres());
    }

    /// <summary>As if its object stood there, at its present size.</summary>
    internal Matrix4x4 PlaceAt(Vector3 position, Quaternion rotation) =>
        Matrix4x4.CreateScale(Transform.Scale) * Matrix4x4.CreateFromQuaternion(rotation) * Matrix4x4.CreateTranslation(position);

    /// <summary>Makes what stands for the collider in the simulation. A convex piece asks for its form by itself, so the same one serves for good.</summary>
    internal virtual void RenewPieces(in Matrix4x4 place, List<RigidBodyShape> pieces)
    {
        if (pieces.Count == 0)
            pieces.Add(new Piece(this));
    }

    /// <summary>Brings the simulation in line with what the game has made of the collider.</summary>
    internal void Refresh()
    {
        _isListed = false;
        if (!IsOn || LeavesOutOfAllProportion())
            return;

        var body = Body?.Solid;
        var isNew = Solid is null || (body is null ? Solid.Body is not null : Solid != body);
        if (isNew)
        {
            Leave();
            Solid = body ?? new Solid(_space!, Transform, null);
            Solid.Take(this);
        }

        var place = Solid!.ToPlace(Transform.ToWorld);
        var isChanged = _hasNewShape || !IsSame(place, _place);
        if (isNew || isChanged || _hasNewManners || _layer != Object.Layer)
        {
            // Taken off and put back on, even with the same shape, so that old contacts end that are none any more.
            if (!isNew)
                Solid.Detach(_pieces);

            if (isChanged)
            {
                _place = place;
                RenewPieces(place, _pieces);
            }

            Solid.Attach(_pieces);
        }

        _hasNewShape = false;
        _hasNewManners = false;
        _layer = Object.Layer;
        if (body is null)
            Solid.Follow();
    }

    /// <summary>Its solid has come to an end.</summary>
    internal void LoseSolid()
    {
        Solid = null;
        List();
    }

    /// <summary>Whether this is the number of one of its pieces. They are made at a stroke, so their numbers stand in a row.</summary>
    internal bool Owns(ulong shapeId) => _pieces.Count > 0 && shapeId >= _pieces[0].ShapeId && shapeId <= _pieces[^1].ShapeId;

    /// <summary>Has the simulation look at the collider again.</summary>
    internal void List()
    {
        if (_isListed || _space is null)
            return;

        _isListed = true;
        _space.Changed.Add(this);
    }

    private protected void Change<T>(ref T field, T value)
    {
        field = value;
        _hasNewShape = true;
        List();
    }

    /// <summary>How much longer the axes get.</summary>
    private protected static Vector3 SizeOf(in Matrix4x4 place) => new(
        new Vector3(place.M11, place.M12, place.M13).Length(),
        new Vector3(place.M21, place.M22, place.M23).Length(),
        new Vector3(place.M31, place.M32, place.M33).Length());

    static bool IsSame(in Matrix4x4 a, in Matrix4x4 b)
    {
        for (var row = 0; row < 4; row++)
        {
            for (var column = 0; column < 3; column++)
            {
                if (MathF.Abs(a[row, column] - b[row, column]) > SAME_PLACE)
                    return false;
            }
        }

        return true;
    }

    void ChangeManner(ref float field, float value)
    {
        if (field == value)
            return;

        field = value;
        ChangeManners();
    }

    /// <summary>A damaged model, or a size that was divided by next to nothing, would bring the whole simulation down.</summary>
    bool LeavesOutOfAllProportion()
    {
        if (Bounds.Size.Length() < LARGEST)
            return false;

        if (Log.IsNews(this, nameof(LARGEST)))
            Log.Error($"A collider of more than {LARGEST} metres touches nothing", this);

        Presence++;
        Leave();
        return true;
    }

    void Leave()
    {
        var solid = Solid;
        Solid = null;
        solid?.Drop(this);
    }

    void ChangeManners()
    {
        _hasNewManners = true;
        List();
    }

    (Collider, Collider) PairWith(Collider other) => Id < other.Id ? (this, other) : (other, this);
}
