using Jitter2;
using Jitter2.Collision;
using Jitter2.Collision.Shapes;

namespace Engine;

/// <summary>
/// Finds a step's contacts in shape id order. The simulation's own broad phase visits pairs in the order of a hash that is seeded
/// anew in every process. That order affects wake-up, the shape of the dynamic tree and what a fast body hits first, so crowded
/// scenes would not be deterministic.
/// </summary>
internal sealed class DeterministicBroadPhase : IBroadPhaseFilter
{
    readonly World _world;
    readonly ContactTracker _contacts;
    readonly Action<IDynamicTreeProxy, IDynamicTreeProxy> _gather;
    readonly List<ShapePair> _pairs = new(2 * PhysicsCapacity.PAIRS);
    long _step;

    // Pairs handled here, which the simulation's own broad phase will report again.
    int _handledCount;

    public DeterministicBroadPhase(World world, ContactTracker contacts)
    {
        _world = world;
        _contacts = contacts;
        _gather = Gather;
    }

    /// <summary>Call at the start of a step, right before the simulation's own collision detection.</summary>
    public void FindContacts(long step)
    {
        (_step, _handledCount) = (step, 0);
        _world.DynamicTree.EnumerateOverlaps(_gather);
        _pairs.Sort();
        foreach (var (a, b) in _pairs)
        {
            if (_contacts.FilterCandidate(a, b) && (a.RigidBody.IsActive || b.RigidBody.IsActive))
                FindContact(a, b);
        }

        _pairs.Clear();
    }

    /// <summary>Rejects the pairs already handled. The calls after those come from continuous collision detection.</summary>
    bool IBroadPhaseFilter.Filter(IDynamicTreeProxy a, IDynamicTreeProxy b) =>
        _handledCount-- <= 0 && _contacts.FilterCandidate((RigidBodyShape)a, (RigidBodyShape)b);

    void Gather(IDynamicTreeProxy proxyA, IDynamicTreeProxy proxyB)
    {
        _handledCount++;
        var (a, b) = ((RigidBodyShape)proxyA, (RigidBodyShape)proxyB);
        // Skip sleeping pairs: the simulation prunes them at a time that depends on the same hash.
        if (IsActive(a) || IsActive(b))
            _pairs.Add(a.ShapeId < b.ShapeId ? new ShapePair(a, b) : new ShapePair(b, a));
    }

    bool IsActive(RigidBodyShape shape) => ((SimBody)shape.RigidBody.Tag!).IsActiveOrMoved(_step);

    void FindContact(RigidBodyShape a, RigidBodyShape b)
    {
        ref var bodyA = ref a.RigidBody.Data;
        ref var bodyB = ref b.RigidBody.Data;
        var contacts = NarrowPhase.MprEpa(
            a,
            b,
            bodyA.Orientation,
            bodyB.Orientation,
            bodyA.Position,
            bodyB.Position,
            out var pointA,
            out var pointB,
            out var normal,
            out var depth
        );
        if (!contacts || !_contacts.Filter(a, b, ref pointA, ref pointB, ref normal, ref depth))
            return;

        var manifold = default(CollisionManifold);
        manifold.BuildManifold(a, b, pointA, pointB, normal);
        _world.RegisterContact(a.ShapeId, b.ShapeId, a.RigidBody, b.RigidBody, normal, ref manifold);
    }

    readonly record struct ShapePair(RigidBodyShape Older, RigidBodyShape Younger) : IComparable<ShapePair>
    {
        public int CompareTo(ShapePair other) =>
            Older != other.Older ? Older.ShapeId.CompareTo(other.Older.ShapeId) : Younger.ShapeId.CompareTo(other.Younger.ShapeId);
    }
}
