using Vorlix.InteractionSystem;

/// <summary>
/// Lets an item that a distance grab is fetching pass through other loose items, which it would shoot at the player. Scenery still
/// stops it, so nothing can be fetched through a window.
/// </summary>
internal sealed class FetchCollisionFilter : Component
{
    /// <summary>Metres around the item: more than it flies in one step.</summary>
    const float RADIUS = 0.6f;

    internal required HavrelHand _Hand;

    readonly Collider[] _nearby = new Collider[64];
    readonly List<(Collider Own, Collider Other)> _ignored = [];

    protected override void OnStep()
    {
        if (_Hand.IsFlying && _Hand.GetSelectedInteractiveObject() is VXPhysicsInteractiveObject item)
            IgnoreItemsAround(item);
        else
            RestoreCollisions();
    }

    protected override void OnDisable() => RestoreCollisions();

    void IgnoreItemsAround(VXPhysicsInteractiveObject item)
    {
        var count = Space.FindInSphere(item.Transform.Position, RADIUS, _nearby, _Hand.layerMask, TriggerMode.Ignore);
        foreach (var other in _nearby.AsSpan(0, count))
        {
            if (other.Body is not { IsKinematic: false } body || body == item.Rigidbody.RB)
                continue;

            foreach (var own in item.Colliders)
            {
                if (own.Collider.Ignores(other))
                    continue;

                own.Collider.Ignore(other);
                _ignored.Add((own.Collider, other));
            }
        }
    }

    void RestoreCollisions()
    {
        foreach (var (own, other) in _ignored)
        {
            if (!own.IsDestroyed && !other.IsDestroyed)
                own.Ignore(other, ignores: false);
        }

        _ignored.Clear();
    }
}
