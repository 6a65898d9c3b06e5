/*
 * Answers ray casts, sphere casts and overlap queries against the simulation's shapes. The static
 * entry points fetch the current space, and the private workers sync pending changes, gather
 * candidates from the dynamic tree by bounding box, filter them by layer and trigger mode, then
 * run the exact test. Results collect in lists that the next query clears and reuses, so they are
 * copied out before returning, and queries must not overlap in time. ComputePenetration takes its
 * poses from the caller instead, so it needs neither the sync nor the tree.
 */
using System.Runtime.InteropServices;
using Jitter2.Collision;
using Jitter2.Collision.Shapes;
using Jitter2.DataStructures;
using Jitter2.LinearMath;

namespace Engine;

/// <summary>
/// Scene queries. Each takes a layer mask and a trigger mode. Overlaps are sorted by collider id, hits by distance;
/// results beyond the buffer's length are dropped.
/// </summary>
public sealed partial class Space
{
    /// <summary>Metres to which the length of a cast is clamped.</summary>
    const float MAX_CAST_DISTANCE = 1000;

    static readonly Comparison<Collider> _byId = static (a, b) => a.Id.CompareTo(b.Id);
    /// <summary>
    /// Equal distances fall back to the collider id, so the order doesn't depend on the order in
    /// which the tree reports shapes.
    /// </summary>
    static readonly Comparison<RaycastHit> _byDistance = static (a, b) =>
        a.Distance != b.Distance ? a.Distance.CompareTo(b.Distance) : a.Collider.Id.CompareTo(b.Collider.Id);

    /// <summary>
    /// Shared with FindTimeOfImpact, and overwritten by whichever query gathers next.
    /// </summary>
    readonly List<RigidBodyShape> _candidates = new(PhysicsCapacity.PAIRS);
    readonly List<Collider> _found = new(PhysicsCapacity.NEIGHBOURS);
    readonly List<Collider> _initialOverlaps = new(PhysicsCapacity.NEIGHBOURS);
    /// <summary>
    /// Holds at most one entry per collider after a sphere cast, but possibly several after a ray
    /// cast, which adds one per shape hit.
    /// </summary>
    readonly List<RaycastHit> _hits = new(PhysicsCapacity.NEIGHBOURS);
    /// <summary>
    /// ComputePenetration needs two lists at once, and GetScratchShapes has only one to lend.
    /// </summary>
    readonly List<ConvexShape> _otherScratchShapes = [];
    /// <summary>
    /// Created on first use and kept, so that later casts don't allocate a delegate. It reads
    /// _initialOverlaps through the instance and so sees the current contents.
    /// </summary>
    Predicate<RaycastHit>? _isInitialOverlap;
    bool _findsTriggers = true;

    /// <summary>Whether queries with <see cref="TriggerMode.Global"/> find triggers. True by default.</summary>
    public static bool FindsTriggers
    {
        get => Instance._findsTriggers;
        set => Instance._findsTriggers = value;
    }

    /// <summary>Finds a ray's nearest hit. Colliders that contain the origin are ignored, and a zero-length ray hits nothing.</summary>
    public static bool Raycast(
        Vector3 origin,
        Vector3 direction,
        float length,
        out RaycastHit hit,
        uint layers = Layers.ALL,
        TriggerMode triggers = TriggerMode.Global
    )
    {
        var space = Instance;
        space.CastRay(origin, CastDisplacement(direction, length), layers, triggers);
        return space.TryGetNearestHit(out hit);
    }

    /// <summary>Finds a swept sphere's nearest hit, ignoring colliders that it overlaps at the start.</summary>
    public static bool SphereCast(
        Vector3 origin,
        float radius,
        Vector3 direction,
        float length,
        out RaycastHit hit,
        uint layers = Layers.ALL,
        TriggerMode triggers = TriggerMode.Global
    )
    {
        var space = Instance;
        space.CastSphere(origin, radius, CastDisplacement(direction, length), layers, triggers);
        return space.TryGetNearestHit(out hit);
    }

    /// <summary>Finds all hits of a swept sphere, one per collider. Returns the number written to the buffer.</summary>
    public static int SphereCastAll(
        Vector3 origin,
        float radius,
        Vector3 direction,
        float length,
        Span<RaycastHit> hits,
        uint layers = Layers.ALL,
        TriggerMode triggers = TriggerMode.Global
    )
    {
        var space = Instance;
        space.CastSphere(origin, radius, CastDisplacement(direction, length), layers, triggers);
        // Sorting comes before the cut, so a buffer of three given five hits receives the nearest
        // three.
        space._hits.Sort(_byDistance);
        var count = Math.Min(hits.Length, space._hits.Count);
        CollectionsMarshal.AsSpan(space._hits)[..count].CopyTo(hits);
        return count;
    }

    /// <summary>
    /// Returns the number written, so a result equal to the buffer's length can mean that more were
    /// found.
    /// </summary>
    public static int FindInSphere(
        Vector3 centre,
        float radius,
        Span<Collider> found,
        uint layers = Layers.ALL,
        TriggerMode triggers = TriggerMode.Global
    ) => Instance.FindOverlaps(ConvexShape.Sphere(centre, radius), found, layers, triggers);

    public static int FindInBox(
        Vector3 centre,
        Vector3 size,
        Quaternion rotation,
        Span<Collider> found,
        uint layers = Layers.ALL,
        TriggerMode triggers = TriggerMode.Global
    )
    {
        // The size is the full extent: (2, 4, 6) gives half axes of lengths 1, 2 and 3, each
        // rotated separately.
        var half = size / 2;
        var box = ConvexShape.Box(
            centre,
            Vector3.Transform(new Vector3(half.X, 0, 0), rotation),
            Vector3.Transform(new Vector3(0, half.Y, 0), rotation),
            Vector3.Transform(new Vector3(0, 0, half.Z), rotation)
        );
        return Instance.FindOverlaps(box, found, layers, triggers);
    }

    /// <summary>Finds the colliders that overlap a capsule around the segment between two points.</summary>
    public static int FindInCapsule(
        Vector3 from,
        Vector3 to,
        float radius,
        Span<Collider> found,
        uint layers = Layers.ALL,
        TriggerMode triggers = TriggerMode.Global
    ) => Instance.FindOverlaps(ConvexShape.Capsule((from + to) / 2, (to - from) / 2, radius), found, layers, triggers);

    /// <summary>
    /// Whether two colliders would overlap at these poses, and if so the minimum translation that moves the first clear.
    /// </summary>
    public static bool ComputePenetration(
        Collider a,
        Vector3 positionA,
        Quaternion rotationA,
        Collider b,
        Vector3 positionB,
        Quaternion rotationB,
        out Vector3 separation
    )
    {
        var space = Instance;
        var (matrixA, matrixB) = (a.MatrixAt(positionA, rotationA), b.MatrixAt(positionB, rotationB));
        space._otherScratchShapes.Clear();
        // Each collider is given the other's bounds at the tested pose, so both matrices must be
        // computed first.
        a.CollectConvexShapes(matrixA, b.BoundsAt(matrixB), space.GetScratchShapes());
        b.CollectConvexShapes(matrixB, a.BoundsAt(matrixA), space._otherScratchShapes);
        separation = Vector3.Zero;
        // Starting at zero means that a mere touch without depth doesn't count as an overlap.
        var deepest = 0f;
        foreach (var convexA in space._scratchShapes)
        {
            foreach (var convexB in space._otherScratchShapes)
            {
                // The matrices have already placed both shapes, so the relative pose is the
                // identity.
                var overlap = NarrowPhase.MprEpa(
                    convexA,
                    convexB,
                    JQuaternion.Identity,
                    JVector.Zero,
                    out _,
                    out _,
                    out var normal,
                    out var depth,
                    epaThreshold: 0
                );
                // The deepest pair alone decides and translations aren't added up: depths of 0.2,
                // 0.5 and 0.3 leave the one for 0.5. The sign is negative because the normal
                // points from the first towards the second.
                if (overlap && depth > deepest)
                    (deepest, separation) = (depth, (normal * -depth).ToMetres());
            }
        }

        return deepest > 0;
    }

    /// <summary>
    /// A negative length becomes zero, which the casts treat as no hit, and 5000 becomes 1000. The
    /// direction's own length has no influence.
    /// </summary>
    internal static Vector3 CastDisplacement(Vector3 direction, float length) =>
        direction.Normalized() * Math.Clamp(length, 0, MAX_CAST_DISTANCE);

    /// <summary>Syncs pending changes and puts kinematic bodies at their targets, so that queries see the current transforms.</summary>
    internal void SyncForQueries()
    {
        SyncChanges();
        // The moves stay queued for the next step, which clears them itself.
        // MoveToTargetForQueries must not change this list while it is enumerated.
        foreach (var simBody in KinematicMoves)
            simBody.MoveToTargetForQueries();
    }

    void CastRay(Vector3 origin, Vector3 displacement, uint layers, TriggerMode triggers)
    {
        // Clearing before the early return keeps a zero-length cast from reporting the previous
        // cast's hits.
        _hits.Clear();
        if (displacement == Vector3.Zero)
            return;

        SyncForQueries();
        _candidates.Clear();
        var sink = new Sink(_candidates);
        var (from, along) = (origin.ToSimUnits(), displacement.ToSimUnits());
        World.DynamicTree.Query(ref sink, from, along);
        var length = displacement.Length();
        foreach (var shape in _candidates)
        {
            // The ray isn't normalised, so enter is a fraction of the whole displacement, and
            // above 1 the box begins past the ray's end.
            if (!PassesFilter(shape, layers, triggers) || !shape.WorldBoundingBox.RayIntersect(from, along, out var enter) || enter > 1)
                continue;

            // A fraction of 0 means that the ray starts inside the shape. Otherwise it scales the
            // length in metres: 0.25 of a 10 m ray is a distance of 2.5 m.
            if (shape.RayCast(from, along, out var normal, out var fraction) && fraction is > 0 and <= 1)
                _hits.Add(new RaycastHit(((ISimShape)shape).Owner, origin + displacement * fraction, normal, length * fraction));
        }
    }

    void CastSphere(Vector3 origin, float radius, Vector3 displacement, uint layers, TriggerMode triggers)
    {
        _hits.Clear();
        if (displacement == Vector3.Zero)
            return;

        SyncForQueries();
        var sphere = ConvexShape.Sphere(Vector3.Zero, radius);
        var (from, along) = (origin.ToSimUnits(), displacement.ToSimUnits());
        // The tree works in simulation units, whereas ConvexShape.Sphere takes the radius in
        // metres.
        var margin = new JVector(radius * SimUnits.PER_METRE);
        // The box encloses the whole path, so a long diagonal cast gathers many shapes that are
        // nowhere near it.
        GatherCandidates(new JBoundingBox(JVector.Min(from, from + along) - margin, JVector.Max(from, from + along) + margin));
        _initialOverlaps.Clear();
        var length = displacement.Length();
        foreach (var shape in _candidates)
        {
            // Growing the target's box by the radius reduces the sweep to a ray test. At the
            // corners this lets through a little too much, but it rejects no real hit.
            var expanded = new JBoundingBox(shape.WorldBoundingBox.Min - margin, shape.WorldBoundingBox.Max + margin);
            if (!PassesFilter(shape, layers, triggers) || !expanded.RayIntersect(from, along, out var enter) || enter > 1)
                continue;

            var fraction = NarrowPhaseTests.Sweep(sphere, JQuaternion.Identity, from, along, shape, out var point, out var normal);
            var owner = ((ISimShape)shape).Owner;
            // The owner is noted instead of just skipping the shape, because another shape of the
            // same collider may be hit further along.
            if (fraction <= 0)
                _initialOverlaps.Add(owner);
            else if (fraction <= 1)
                KeepNearestPerCollider(new RaycastHit(owner, point.ToMetres(), normal, length * fraction));
        }

        // This waits until the loop is done, since the overlapping shape may come after one
        // already recorded as a hit. A mesh with one triangle overlapped at the start and another
        // hit at 2 m is dropped entirely.
        if (_initialOverlaps.Count > 0)
            _hits.RemoveAll(_isInitialOverlap ??= hit => _initialOverlaps.Contains(hit.Collider));
    }

    // A mesh collider can be hit once per triangle.
    void KeepNearestPerCollider(RaycastHit hit)
    {
        // Distances of 3, 2 and 2.5 for one collider leave a single entry at 2, and a tie keeps
        // the earlier hit.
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

    bool TryGetNearestHit(out RaycastHit nearest)
    {
        nearest = default;
        foreach (var hit in _hits)
        {
            // A null collider marks that nothing has been chosen yet. One pass suffices here, so
            // the list isn't sorted.
            if (nearest.Collider is null || _byDistance(hit, nearest) < 0)
                nearest = hit;
        }

        return _hits.Count > 0;
    }

    int FindOverlaps(ConvexShape convex, Span<Collider> found, uint layers, TriggerMode triggers)
    {
        SyncForQueries();
        GatherCandidates(convex.BoundingBox(JQuaternion.Identity, JVector.Zero));
        _found.Clear();
        foreach (var shape in _candidates)
        {
            var owner = ((ISimShape)shape).Owner;
            // A collider with several shapes can turn up repeatedly and must be listed once. One
            // with a single shape skips the linear search.
            if (!PassesFilter(shape, layers, triggers) || (owner.Shapes.Count > 1 && _found.Contains(owner)))
                continue;

            if (NarrowPhaseTests.Overlap(convex, shape))
                _found.Add(owner);
        }

        // With a short buffer, the colliders with the lowest ids are the ones kept.
        _found.Sort(_byId);
        var count = Math.Min(found.Length, _found.Count);
        CollectionsMarshal.AsSpan(_found)[..count].CopyTo(found);
        return count;
    }

    /// <summary>
    /// A collider on layer 3 needs bit 8 in the mask. Layers must lie in 0 to 31, as the shift
    /// wraps beyond that. Triggers pass with Include, or with Global while _findsTriggers is set.
    /// </summary>
    bool PassesFilter(RigidBodyShape shape, uint layers, TriggerMode triggers)
    {
        var owner = ((ISimShape)shape).Owner;
        return (layers & (1u << owner.Object.Layer)) != 0
            && (!owner.IsTrigger || triggers == TriggerMode.Include || (triggers == TriggerMode.Global && _findsTriggers));
    }

    /// <summary>
    /// Takes the box in simulation units and reads the tree as it stands, so queries must sync
    /// beforehand.
    /// </summary>
    void GatherCandidates(in JBoundingBox box)
    {
        _candidates.Clear();
        var sink = new Sink(_candidates);
        World.DynamicTree.Query(ref sink, box);
    }

    /// <summary>
    /// Holds only a reference to the list, so copies of the struct still fill the same one. The
    /// cast requires every proxy found in the tree to be a RigidBodyShape.
    /// </summary>
    readonly struct Sink(List<RigidBodyShape> into) : ISink<IDynamicTreeProxy>
    {
        public void Add(in IDynamicTreeProxy item) => into.Add((RigidBodyShape)item);
    }
}
