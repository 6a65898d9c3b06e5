namespace Vorlix.InteractionSystem;

/// <summary>Finds out how to bring something out of the things that it was carried into.</summary>
internal sealed class WayOut
{
    const int MAX_DEPENETRATION_ITERATIONS = 10;

    readonly Collider[] _overlaps = new Collider[64];

    /// <summary>The way to free space. What it may pass through anyway isn't in its way, nor is the hand that lets it go.</summary>
    public Vector3 Find(VXPhysicsInteractiveObject thing, VXInteractorBase hand)
    {
        var offset = Vector3.Zero;
        for (var i = 0; i < MAX_DEPENETRATION_ITERATIONS && TryLeave(thing, hand, ref offset); i++)
        {
        }

        return offset;
    }

    bool TryLeave(VXPhysicsInteractiveObject thing, VXInteractorBase hand, ref Vector3 offset)
    {
        var bounds = thing.GetColliderBounds(recalculateFirst: true);
        var count = Space.FindInBox(bounds.Centre + offset, bounds.Size, Quaternion.Identity, _overlaps, triggers: TriggerMode.Ignore);
        var (directions, deepest) = (Vector3.Zero, 0f);
        foreach (var other in _overlaps.AsSpan(0, count))
        {
            if (other.Body?.Id == thing.Rigidbody.GetInstanceID() || other.Transform.IsBelow(hand.Transform))
                continue;

            foreach (var own in thing.Colliders)
            {
                if (own.Collider.IsTrigger || own.Collider.Ignores(other) || !Layers.Touch(own.Collider.Object.Layer, other.Object.Layer))
                    continue;

                if (!Space.Penetrates(
                    own.Collider, own.transform.Position + offset, own.transform.Rotation, other, other.Transform.Position, other.Transform.Rotation, out var way))
                    continue;

                directions += way.Direction();
                deepest = Math.Max(deepest, way.Length());
            }
        }

        offset += directions.Direction() * deepest;
        return deepest > 0;
    }
}
