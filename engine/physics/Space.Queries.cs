using System.Runtime.InteropServices;
using Jitter2.Collision;
using Jitter2.Collision.Shapes;
using Jitter2.DataStructures;
using Jitter2.LinearMath;

namespace Engine;

/// <summary>
/// What is where? Every query takes the layers to look at and whether triggers count. Finds come in the order of the colliders'
/// birth, hits from near to far; if there are more than the buffer holds, the first ones are given.
/// </summary>
public sealed partial class Space
{
    /// <summary>Metres that a cast without end goes.</summary>
    const float FARTHEST = 1000;

    static readonly Comparison<Collider> _byBirth = static (a, b) => a.Id.CompareTo(b.Id);
    static readonly Comparison<Hit> _byDistance = static (a, b) =>
        a.Distance != b.Distance ? a.Distance.CompareTo(b.Distance) : a.Collider.Id.CompareTo(b.Collider.Id);

    readonly List<RigidBodyShape> _near = new(Headroom.PAIRS);
    readonly List<Collider> _found = new(Headroom.NEIGHBOURS);
    readonly List<Collider> _startedIn = new(Headroom.NEIGHBOURS);
    readonly List<Hit> _hits = new(Headroom.NEIGHBOURS);
    readonly List<Form> _otherForms = [];
    Predicate<Hit>? _isStartedIn;
    bool _findsTriggers = true;

    /// <summary>Whether queries find triggers that don't say otherwise. They do until this is changed.</summary>
    public static bool FindsTriggers
    {
        get => Here._findsTriggers;
        set => Here._findsTriggers = value;
    }

    /// <summary>The first collider on the way of a ray. It passes out of what it starts in, and without length it meets nothing.</summary>
    public static bool Raycast(
        Vector3 origin, Vector3 direction, float length, out Hit hit, uint layers = Layers.ALL, TriggerMode triggers = TriggerMode.Global)
    {
        var space = Here;
        space.CastRay(origin, WayOf(direction, length), layers, triggers);
        return space.First(out hit);
    }

    /// <summary>The first collider on the way of a ball, other than those it starts in.</summary>
    public static bool SphereCast(
        Vector3 origin, float radius, Vector3 direction, float length, out Hit hit, uint layers = Layers.ALL, TriggerMode triggers = TriggerMode.Global)
    {
        var space = Here;
        space.CastSphere(origin, radius, WayOf(direction, length), layers, triggers);
        return space.First(out hit);
    }

    /// <summary>All colliders on the way of a ball, each once. Returns how many were put into the buffer.</summary>
    public static int SphereCastAll(
        Vector3 origin, float radius, Vector3 direction, float length, Span<Hit> hits, uint layers = Layers.ALL, TriggerMode triggers = TriggerMode.Global)
    {
        var space = Here;
        space.CastSphere(origin, radius, WayOf(direction, length), layers, triggers);
        space._hits.Sort(_byDistance);
        var count = Math.Min(hits.Length, space._hits.Count);
        CollectionsMarshal.AsSpan(space._hits)[..count].CopyTo(hits);
        return count;
    }

    public static int FindInSphere(
        Vector3 centre, float radius, Span<Collider> found, uint layers = Layers.ALL, TriggerMode triggers = TriggerMode.Global) =>
        Here.Find(Form.Ball(centre, radius), found, layers, triggers);

    public static int FindInBox(
        Vector3 centre, Vector3 size, Quaternion rotation, Span<Collider> found, uint layers = Layers.ALL, TriggerMode triggers = TriggerMode.Global)
    {
        var half = size / 2;
        var box = Form.Block(
            centre,
            Vector3.Transform(new Vector3(half.X, 0, 0), rotation),
            Vector3.Transform(new Vector3(0, half.Y, 0), rotation),
            Vector3.Transform(new Vector3(0, 0, half.Z), rotation));
        return Here.Find(box, found, layers, triggers);
    }

    /// <summary>A capsule about the line between two points.</summary>
    public static int FindInCapsule(
        Vector3 from, Vector3 to, float radius, Span<Collider> found, uint layers = Layers.ALL, TriggerMode triggers = TriggerMode.Global) =>
        Here.Find(Form.Capsule((from + to) / 2, (to - from) / 2, radius), found, layers, triggers);

    /// <summary>
    /// Whether two colliders would overlap if their objects stood like this, and if so the shortest way for the first to come free.
    /// </summary>
    public static bool Penetrates(
        Collider a, Vector3 positionA, Quaternion rotationA, Collider b, Vector3 positionB, Quaternion rotationB, out Vector3 way)
    {
        var space = Here;
        var (placeA, placeB) = (a.PlaceAt(positionA, rotationA), b.PlaceAt(positionB, rotationB));
        space._otherForms.Clear();
        a.AddForms(placeA, b.BoundsAt(placeB), space.BorrowForms());
        b.AddForms(placeB, a.BoundsAt(placeA), space._otherForms);
        way = Vector3.Zero;
        var deepest = 0f;
        foreach (var formA in space._forms)
        {
            foreach (var formB in space._otherForms)
            {
                var overlap = NarrowPhase.MprEpa(
                    formA, formB, JQuaternion.Identity, JVector.Zero, out _, out _, out var normal, out var depth, epaThreshold: 0);
                if (overlap && depth > deepest)
                    (deepest, way) = (depth, (normal * -depth).ToMetres());
            }
        }

        return deepest > 0;
    }

    internal static Vector3 WayOf(Vector3 direction, float length) => direction.Direction() * Math.Clamp(length, 0, FARTHEST);

    /// <summary>Has everything where the game has put it, also what the next step is yet to push there.</summary>
    internal void Look()
    {
        Settle();
        foreach (var solid in Led)
            solid.ShowAhead();
    }

    void CastRay(Vector3 origin, Vector3 way, uint layers, TriggerMode triggers)
    {
        _hits.Clear();
        if (way == Vector3.Zero)
            return;

        Look();
        _near.Clear();
        var sink = new Sink(_near);
        var (from, along) = (origin.ToSpace(), way.ToSpace());
        World.DynamicTree.Query(ref sink, from, along);
        var length = way.Length();
        foreach (var shape in _near)
        {
            if (!Counts(shape, layers, triggers) || !shape.WorldBoundingBox.RayIntersect(from, along, out var enter) || enter > 1)
                continue;

            if (shape.RayCast(from, along, out var normal, out var part) && part is > 0 and <= 1)
                _hits.Add(new Hit(((IPiece)shape).Owner, origin + way * part, normal, length * part));
        }
    }

    void CastSphere(Vector3 origin, float radius, Vector3 way, uint layers, TriggerMode triggers)
    {
        _hits.Clear();
        if (way == Vector3.Zero)
            return;

        Look();
        var ball = Form.Ball(Vector3.Zero, radius);
        var (from, along) = (origin.ToSpace(), way.ToSpace());
        var reach = new JVector(radius * Measure.SCALE);
        GatherNear(new JBoundingBox(JVector.Min(from, from + along) - reach, JVector.Max(from, from + along) + reach));
        _startedIn.Clear();
        var length = way.Length();
        foreach (var shape in _near)
        {
            var around = new JBoundingBox(shape.WorldBoundingBox.Min - reach, shape.WorldBoundingBox.Max + reach);
            if (!Counts(shape, layers, triggers) || !around.RayIntersect(from, along, out var enter) || enter > 1)
                continue;

            var part = Narrow.Sweep(ball, JQuaternion.Identity, from, along, shape, out var point, out var normal);
            var owner = ((IPiece)shape).Owner;
            if (part <= 0)
                _startedIn.Add(owner);
            else if (part <= 1)
                Keep(new Hit(owner, point.ToMetres(), normal, length * part));
        }

        if (_startedIn.Count > 0)
            _hits.RemoveAll(_isStartedIn ??= hit => _startedIn.Contains(hit.Collider));
    }

    // Of a collider with many triangles the nearest.
    void Keep(Hit hit)
    {
        for (var i = 0; i < _hits.Count; i++)
        {
            if (_hits[i].Collider != hit.Collider)
                continue;

            if (hit.Distance < _hits[i].Distance)
                _hits[i] = hit;

            return;
        }

        _hits.Add(hit);
    }

    bool First(out Hit first)
    {
        first = default;
        foreach (var hit in _hits)
        {
            if (first.Collider is null || _byDistance(hit, first) < 0)
                first = hit;
        }

        return _hits.Count > 0;
    }

    int Find(Form form, Span<Collider> found, uint layers, TriggerMode triggers)
    {
        Look();
        GatherNear(form.Around(JQuaternion.Identity, JVector.Zero));
        _found.Clear();
        foreach (var shape in _near)
        {
            var owner = ((IPiece)shape).Owner;
            if (!Counts(shape, layers, triggers) || (owner.Pieces.Count > 1 && _found.Contains(owner)))
                continue;

            if (Narrow.Overlap(form, shape))
                _found.Add(owner);
        }

        _found.Sort(_byBirth);
        var count = Math.Min(found.Length, _found.Count);
        CollectionsMarshal.AsSpan(_found)[..count].CopyTo(found);
        return count;
    }

    bool Counts(RigidBodyShape shape, uint layers, TriggerMode triggers)
    {
        var owner = ((IPiece)shape).Owner;
        return (layers & (1u << owner.Object.Layer)) != 0
            && (!owner.IsTrigger || triggers == TriggerMode.Hit || (triggers == TriggerMode.Global && _findsTriggers));
    }

    void GatherNear(in JBoundingBox box)
    {
        _near.Clear();
        var sink = new Sink(_near);
        World.DynamicTree.Query(ref sink, box);
    }

    readonly struct Sink(List<RigidBodyShape> into) : ISink<IDynamicTreeProxy>
    {
        public void Add(in IDynamicTreeProxy item) => into.Add((RigidBodyShape)item);
    }
}
