/*
 * Answers whether shapes or colliders overlap, lie close, touch or have met on the way, from the
 * poses their rigid bodies have now. A collider is tested piece against piece, and cheap world
 * bounding boxes rule out distant pairs before the exact test, except in the sweep. The yes-or-no
 * tests on colliders stop at the first pair that fits, whereas the contact search visits all pairs
 * and writes into the Pair it was given.
 */
using Jitter2.Collision;
using Jitter2.Collision.Shapes;
using Jitter2.LinearMath;

namespace Engine;

/// <summary>Looks closely at two shapes or colliders, where they stand in the simulation.</summary>
static class Narrow
{
    public static bool Overlap(RigidBodyShape a, RigidBodyShape b)
    {
        ref var bodyA = ref a.RigidBody.Data;
        ref var bodyB = ref b.RigidBody.Data;
        return !JBoundingBox.Disjoint(a.WorldBoundingBox, b.WorldBoundingBox)
            && NarrowPhase.Overlap(a, b, bodyA.Orientation, bodyB.Orientation, bodyA.Position, bodyB.Position);
    }

    public static bool Overlap(Collider a, Collider b)
    {
        foreach (var pieceA in a.Pieces)
        {
            foreach (var pieceB in b.Pieces)
            {
                if (Overlap(pieceA, pieceB))
                    return true;
            }
        }

        return false;
    }

    /// <summary>Whether there is less than this between the two.</summary>
    public static bool IsWithin(float distance, Collider a, Collider b)
    {
        foreach (var pieceA in a.Pieces)
        {
            // A copy, widened by the distance on each side, so that the box test can't discard a
            // pair whose gap is still small enough.
            var near = pieceA.WorldBoundingBox;
            near.Min -= new JVector(distance);
            near.Max += new JVector(distance);
            ref var bodyA = ref pieceA.RigidBody.Data;
            foreach (var pieceB in b.Pieces)
            {
                if (JBoundingBox.Disjoint(near, pieceB.WorldBoundingBox))
                    continue;

                ref var bodyB = ref pieceB.RigidBody.Data;
                var isApart = NarrowPhase.Distance(
                    pieceA, pieceB, bodyA.Orientation, bodyB.Orientation, bodyA.Position, bodyB.Position, out _, out _, out _, out var between);
                // Shapes that overlap have no gap to measure and count as within. The limit itself
                // doesn't: for a distance of 0.1, a gap of 0.08 passes and one of exactly 0.1
                // fails.
                if (!isApart || between < distance)
                    return true;
            }
        }

        return false;
    }

    /// <summary>Notes where two colliders press on each other that the simulation doesn't push apart.</summary>
    public static void FindContact(Pair pair)
    {
        foreach (var pieceA in pair.A.Pieces)
        {
            ref var bodyA = ref pieceA.RigidBody.Data;
            foreach (var pieceB in pair.B.Pieces)
            {
                if (JBoundingBox.Disjoint(pieceA.WorldBoundingBox, pieceB.WorldBoundingBox))
                    continue;

                ref var bodyB = ref pieceB.RigidBody.Data;
                var touches = NarrowPhase.MprEpa(
                    pieceA, pieceB, bodyA.Orientation, bodyB.Orientation, bodyA.Position, bodyB.Position,
                    out var pointA, out var pointB, out var normal, out _);
                // The point lies midway between the two surfaces' points. The normal leads from A
                // to B, and a Pair wants it towards A, hence the minus. The push is zero because
                // the simulation applied none.
                if (touches)
                    pair.AddContact(((pointA + pointB) * 0.5f).ToMetres(), -(Vector3)normal, Vector3.Zero);
            }
        }
    }

    /// <summary>Whether the two met while b came this way, turning left aside.</summary>
    public static bool HavePassed(RigidBodyShape a, RigidBodyShape b, JVector way)
    {
        ref var bodyA = ref a.RigidBody.Data;
        ref var bodyB = ref b.RigidBody.Data;
        // Sets b back by the whole way and sweeps it forward again while a stands still. Time
        // counts in parts of that way: 0.5 is a meeting halfway, 1 is where b stands now, and
        // anything later lies still ahead of it.
        return NarrowPhase.Sweep(
            a, b, bodyA.Orientation, bodyB.Orientation, bodyA.Position, bodyB.Position - way, JVector.Zero, way, out _, out _, out _, out var when)
            && when <= 1;
    }
}
