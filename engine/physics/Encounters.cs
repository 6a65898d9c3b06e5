using Jitter2;
using Jitter2.Collision;
using Jitter2.Collision.Shapes;

namespace Engine;

/// <summary>
/// Finds the contacts of a step, in order of their shapes' birth. The simulation would go through the shapes that are near each other
/// in the order of a hash that is seeded anew at every start of the program. That order decides who wakes first, how the search
/// tree grows and what a fast thing hits first: in a crowd no two starts would end alike.
/// </summary>
internal sealed class Encounters : IBroadPhaseFilter
{
    readonly World _world;
    readonly Touches _touches;
    readonly Action<IDynamicTreeProxy, IDynamicTreeProxy> _gather;
    readonly List<Encounter> _found = new(2 * Headroom.PAIRS);
    long _step;

    // So many will the simulation come upon when it goes through them itself.
    int _dealtWith;

    public Encounters(World world, Touches touches) => (_world, _touches, _gather) = (world, touches, Gather);

    /// <summary>As the step begins, right before the simulation would do it.</summary>
    public void FindContacts(long step)
    {
        (_step, _dealtWith) = (step, 0);
        _world.DynamicTree.EnumerateOverlaps(_gather);
        _found.Sort();
        foreach (var (a, b) in _found)
        {
            if (_touches.Approach(a, b) && (a.RigidBody.IsActive || b.RigidBody.IsActive))
                FindContact(a, b);
        }

        _found.Clear();
    }

    /// <summary>The simulation asks for all those once more, and after them for what lies in the way of fast things.</summary>
    bool IBroadPhaseFilter.Filter(IDynamicTreeProxy a, IDynamicTreeProxy b) => _dealtWith-- <= 0 && _touches.Approach((RigidBodyShape)a, (RigidBodyShape)b);

    void Gather(IDynamicTreeProxy proxyA, IDynamicTreeProxy proxyB)
    {
        _dealtWith++;
        var (a, b) = ((RigidBodyShape)proxyA, (RigidBodyShape)proxyB);
        // Two that sleep are forgotten by the simulation sooner or later, and the same hash says when.
        if (IsStirring(a) || IsStirring(b))
            _found.Add(a.ShapeId < b.ShapeId ? new Encounter(a, b) : new Encounter(b, a));
    }

    bool IsStirring(RigidBodyShape shape) => ((Solid)shape.RigidBody.Tag!).IsStirring(_step);

    void FindContact(RigidBodyShape a, RigidBodyShape b)
    {
        ref var bodyA = ref a.RigidBody.Data;
        ref var bodyB = ref b.RigidBody.Data;
        var touches = NarrowPhase.MprEpa(
            a, b, bodyA.Orientation, bodyB.Orientation, bodyA.Position, bodyB.Position, out var pointA, out var pointB, out var normal, out var depth);
        if (!touches || !_touches.Filter(a, b, ref pointA, ref pointB, ref normal, ref depth))
            return;

        var manifold = default(CollisionManifold);
        manifold.BuildManifold(a, b, pointA, pointB, normal);
        _world.RegisterContact(a.ShapeId, b.ShapeId, a.RigidBody, b.RigidBody, normal, ref manifold);
    }

    readonly record struct Encounter(RigidBodyShape Older, RigidBodyShape Younger) : IComparable<Encounter>
    {
        public int CompareTo(Encounter other) =>
            Older != other.Older ? Older.ShapeId.CompareTo(other.Older.ShapeId) : Younger.ShapeId.CompareTo(other.Younger.ShapeId);
    }
}
