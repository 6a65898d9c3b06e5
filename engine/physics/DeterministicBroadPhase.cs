using Jitter2;
using Jitter2.Collision;
using Jitter2.Collision.Shapes;

namespace Engine;

/// <summary>
/// Finds the contacts of a step, in order of their shapes' birth. The simulation would go through the shapes that are near each other
/// in the order of a hash that is seeded anew at every start of the program. That order decides who wakes first, how the search
/// tree grows and what a fast thing hits first: in a crowd no two starts would end alike.
/// </summary>
internal sealed class DeterministicBroadPhase : IBroadPhaseFilter
{
    readonly World _world;
    readonly ContactTracker _contacts;
    readonly Action<IDynamicTreeProxy, IDynamicTreeProxy> _gather;
    readonly List<ShapePair> _pairs = new(2 * PhysicsCapacity.PAIRS);
    long _step;

    // So many will the simulation come upon when it goes through them itself.
    int _handledCount;

    public DeterministicBroadPhase(World world, ContactTracker contacts) => (_world, _contacts, _gather) = (world, contacts, Gather);

    /// <summary>As the step begins, right before the simulation would do it.</summary>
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

    /// <summary>The simulation asks for all those once more, and after them for what lies in the way of fast things.</summary>
    bool IBroadPhaseFilter.Filter(IDynamicTreeProxy a, IDynamicTreeProxy b) => _handledCount-- <= 0 && _contacts.FilterCandidate((RigidBodyShape)a, (RigidBodyShape)b);

    void Gather(IDynamicTreeProxy proxyA, IDynamicTreeProxy proxyB)
    {
        _handledCount++;
        var (a, b) = ((RigidBodyShape)proxyA, (RigidBodyShape)proxyB);
        // Two that sleep are forgotten by the simulation sooner or later, and the same hash says when.
        if (IsActive(a) || IsActive(b))
            _pairs.Add(a.ShapeId < b.ShapeId ? new ShapePair(a, b) : new ShapePair(b, a));
    }

    bool IsActive(RigidBodyShape shape) => ((SimBody)shape.RigidBody.Tag!).IsActiveOrMoved(_step);

    void FindContact(RigidBodyShape a, RigidBodyShape b)
    {
        ref var bodyA = ref a.RigidBody.Data;
        ref var bodyB = ref b.RigidBody.Data;
        var contacts = NarrowPhase.MprEpa(
            a, b, bodyA.Orientation, bodyB.Orientation, bodyA.Position, bodyB.Position, out var pointA, out var pointB, out var normal, out var depth);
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
