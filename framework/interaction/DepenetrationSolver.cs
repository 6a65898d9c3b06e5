/*
 * Works out the shift in passes without moving the item, so the caller has to apply the returned
 * offset. Each pass tests the item at its present position plus the offset so far, adds one push
 * and reports whether it found an overlap. ComputeOffset repeats this until a pass finds none or
 * the limit is reached.
 */
namespace Vorlix.InteractionSystem;

/// <summary>Pushes a released item out of the colliders that it overlaps.</summary>
internal sealed class DepenetrationSolver
{
    const int MAX_DEPENETRATION_ITERATIONS = 10;

    readonly Collider[] _overlaps = new Collider[64];

    /// <summary>The offset that frees the item. Ignores the releasing hand and colliders that the item doesn't collide with.</summary>
    public Vector3 ComputeOffset(VXPhysicsInteractiveObject item, VXInteractorBase hand)
    {
        var offset = Vector3.Zero;
        // When the limit ends the loop, the offset is returned as it stands, so an item in a tight
        // gap may still overlap something.
        for (var i = 0; i < MAX_DEPENETRATION_ITERATIONS && TryPushOut(item, hand, ref offset); i++) { }

        return offset;
    }

    bool TryPushOut(VXPhysicsInteractiveObject item, VXInteractorBase hand, ref Vector3 offset)
    {
        var bounds = item.GetColliderBounds(recalculateFirst: true);
        var count = Space.FindInBox(bounds.Centre + offset, bounds.Size, Quaternion.Identity, _overlaps, triggers: TriggerMode.Ignore);
        var (directions, maxDepth) = (Vector3.Zero, 0f);
        foreach (var other in _overlaps.AsSpan(0, count))
        {
            if (other.Body?.Id == item.Rigidbody.GetInstanceID() || other.Transform.IsSelfOrDescendantOf(hand.Transform))
                continue;

            foreach (var ownCollider in item.Colliders)
            {
                if (
                    ownCollider.Collider.IsTrigger
                    || ownCollider.Collider.Ignores(other)
                    || !Layers.CanCollide(ownCollider.Collider.Object.Layer, other.Object.Layer)
                )
                    continue;

                if (
                    !Space.ComputePenetration(
                        ownCollider.Collider,
                        ownCollider.transform.Position + offset,
                        ownCollider.transform.Rotation,
                        other,
                        other.Transform.Position,
                        other.Transform.Rotation,
                        out var penetration
                    )
                )
                    continue;

                directions += penetration.Normalized();
                maxDepth = Math.Max(maxDepth, penetration.Length());
            }
        }

        // Directions count equally and the deepest overlap sets the length. Pushes of 0.02 along X
        // and 0.05 along Y give (0.035, 0.035, 0), which leaves 0.015 along Y for the next pass.
        offset += directions.Normalized() * maxDepth;
        return maxDepth > 0;
    }
}
