/*
 * Answers geometric queries between shapes by handing their geometry and the current pose of their
 * rigid bodies to Jitter2's narrow phase. Collider queries loop over shape pairs, and where both
 * sides have world bounding boxes, disjoint ones are skipped before the costly test. Poses and
 * boxes are read as they stand, so both must be up to date before a call. Overlap, distance and
 * sweep use the geometry without the skin, while contact generation and triangle penetration go
 * through the shapes' own support maps. Lengths are in simulation units; only points added to a
 * tracked pair become metres.
 */
using Jitter2.Collision;
using Jitter2.Collision.Shapes;
using Jitter2.LinearMath;

namespace Engine;

/// <summary>Exact tests between shapes and colliders at their poses in the simulation.</summary>
internal static class NarrowPhaseTests
{
    public static bool Overlap(RigidBodyShape a, RigidBodyShape b)
    {
        ref var bodyA = ref a.RigidBody.Data;
        ref var bodyB = ref b.RigidBody.Data;
        // A SimShape's box encloses its inflated form, so this cheap rejection can't lose an
        // overlap of the exact geometry.
        return !JBoundingBox.Disjoint(a.WorldBoundingBox, b.WorldBoundingBox)
            && NarrowPhase.Overlap(GeometryOf(a), GeometryOf(b), bodyA.Orientation, bodyB.Orientation, bodyA.Position, bodyB.Position);
    }

    /// <summary>Overlap test for a convex shape given in world space.</summary>
    public static bool Overlap(in ConvexShape a, RigidBodyShape b)
    {
        ref var body = ref b.RigidBody.Data;
        return NarrowPhase.Overlap(a, GeometryOf(b), body.Orientation, body.Position);
    }

    /// <summary>
    /// Stops at the first overlapping pair; a collider without shapes overlaps nothing.
    /// </summary>
    public static bool Overlap(Collider a, Collider b)
    {
        foreach (var shapeA in a.Shapes)
        {
            foreach (var shapeB in b.Shapes)
            {
                if (Overlap(shapeA, shapeB))
                    return true;
            }
        }

        return false;
    }

    /// <summary>Whether the gap between two colliders is below the distance, in simulation units.</summary>
    public static bool IsWithin(float distance, Collider a, Collider b)
    {
        foreach (var shapeA in a.Shapes)
        {
            var near = shapeA.WorldBoundingBox;
            // Growing one box is enough. With distance 2, a maximum of 10 becomes 12: a shape
            // starting at 11.5 gets the exact test, one at 12.5 is skipped.
            near.Min -= new JVector(distance);
            near.Max += new JVector(distance);
            ref var bodyA = ref shapeA.RigidBody.Data;
            foreach (var shapeB in b.Shapes)
            {
                if (JBoundingBox.Disjoint(near, shapeB.WorldBoundingBox))
                    continue;

                ref var bodyB = ref shapeB.RigidBody.Data;
                var isApart = NarrowPhase.Distance(
                    GeometryOf(shapeA),
                    GeometryOf(shapeB),
                    bodyA.Orientation,
                    bodyB.Orientation,
                    bodyA.Position,
                    bodyB.Position,
                    out _,
                    out _,
                    out _,
                    out var gap
                );
                // Overlapping shapes have no usable gap, so they count as within any distance. A
                // gap equal to the distance doesn't.
                if (!isApart || gap < distance)
                    return true;
            }
        }

        return false;
    }

    /// <summary>Generates contact points for a pair that the solver doesn't handle, such as two kinematic bodies.</summary>
    public static void FindContact(TrackedPair pair)
    {
        foreach (var shapeA in pair.A.Shapes)
        {
            ref var bodyA = ref shapeA.RigidBody.Data;
            foreach (var shapeB in pair.B.Shapes)
            {
                if (JBoundingBox.Disjoint(shapeA.WorldBoundingBox, shapeB.WorldBoundingBox))
                    continue;

                ref var bodyB = ref shapeB.RigidBody.Data;
                // Passes the shapes themselves, so two SimShapes already touch when their exact
                // surfaces are less than twice SKIN apart.
                var intersects = NarrowPhase.MprEpa(
                    shapeA,
                    shapeB,
                    bodyA.Orientation,
                    bodyB.Orientation,
                    bodyA.Position,
                    bodyB.Position,
                    out var pointA,
                    out var pointB,
                    out var normal,
                    out _
                );
                if (!intersects)
                    continue;

                // A face-to-face contact needs more than one point.
                var manifold = default(CollisionManifold);
                manifold.BuildManifold(shapeA, shapeB, pointA, pointB, normal);
                foreach (var point in manifold.ManifoldA)
                    pair.AddPoint(point.ToMetres(), -(Vector3)normal);
            }
        }
    }

    /// <summary>
    /// Time of impact of a moving shape, as a fraction of the displacement: 0 if it starts overlapping, above 1 on a miss.
    /// </summary>
    public static float Sweep<T>(
        in T moving,
        in JQuaternion orientation,
        in JVector position,
        in JVector displacement,
        RigidBodyShape other,
        out JVector point,
        out JVector normal
    )
        where T : ISupportMappable
    {
        ref var body = ref other.RigidBody.Data;
        // The stationary shape goes first with zero displacement, so the point kept is the one on
        // it.
        var hits = NarrowPhase.Sweep(
            GeometryOf(other),
            moving,
            body.Orientation,
            orientation,
            body.Position,
            position,
            JVector.Zero,
            displacement,
            out point,
            out _,
            out normal,
            out var fraction
        );
        // Infinity loses every minimum against a real hit. An obstacle 1 ahead on a displacement
        // of 4 gives 0.25.
        return hits ? fraction : float.PositiveInfinity;
    }

    /// <summary>Sets the contact points from the shape's deepest point behind the triangle's plane.</summary>
    public static void FindTrianglePenetration(RigidBodyShape a, RigidBodyShape b, ref JVector pointA, ref JVector pointB, JVector normal)
    {
        var isTriangleA = a is TriangleShape;
        // One shape must be a triangle, or the cast throws. The direction is flipped as needed to
        // point from the other shape into the triangle.
        var (triangle, other, into) = isTriangleA ? ((TriangleShape)a, b, -normal) : ((TriangleShape)b, a, normal);
        ref var body = ref other.RigidBody.Data;
        // Support maps work in the shape's local space, so the direction is rotated in and the
        // result back out.
        other.SupportMap(JVector.ConjugatedTransform(into, body.Orientation), out var deepest);
        deepest = JVector.Transform(deepest, body.Orientation) + body.Position;
        triangle.GetWorldVertices(out var corner, out _, out _);
        // Needs a unit normal. A point 0.03 past the plane moves back by 0.03; one still in front
        // stays, so both contact points coincide and the depth is zero.
        var onPlane = deepest - into * Math.Max(0, JVector.Dot(deepest - corner, into));
        (pointA, pointB) = isTriangleA ? (onPlane, deepest) : (deepest, onPlane);
    }

    static ConvexShape GeometryOf(RigidBodyShape shape) => ((ISimShape)shape).Geometry;
}
