/// <summary>
/// Disables collisions between a hand and the object that it holds, until the object is released and clear of the hand.
/// Otherwise the fingers would push it away. The same goes for a loose thing whose valve or dial the hand works.
/// </summary>
internal sealed class HeldCollisionFilter : Component
{
    const float CLEARANCE = 0.13f; // metres from the palm to the object

    readonly List<Collider> _ignored = [];
    VXInteractorHand _hand = null!;
    Collider[] _handColliders = [];
    VXInteractiveObjectBase? _held,
        _released;

    protected override void OnCreate()
    {
        _hand = Object.Get<VXInteractorHand>()!;
        _handColliders = [.. Object.GetAllInChildren<Collider>()];
        _hand.Events.OnInteractiveObjectSelect.Subscribe(OnGrab);
        _hand.Events.OnInteractiveObjectDeselect.Subscribe(OnRelease);
    }

    protected override void OnStep()
    {
        if (_released.Live() is { } released && IsClearOf(released) && (FindCarrier(released) is not { } carrier || IsClearOf(carrier)))
            RestoreCollisions();
    }

    /// <summary>The loose thing that a mechanism is mounted on, if any.</summary>
    static VXPhysicsInteractiveObject? FindCarrier(VXInteractiveObjectBase mechanism) =>
        mechanism is VXPhysicsInteractiveObject ? null : mechanism.Object.GetInParents<VXPhysicsInteractiveObject>();

    bool IsClearOf(VXInteractiveObjectBase item)
    {
        var palm = _hand.interactionCenter.Position;
        return Vector3.DistanceSquared(item.GetClosestPointOnObject(palm), palm) > CLEARANCE * CLEARANCE;
    }

    void OnGrab(VXInteractiveObjectBase? item)
    {
        // Touch-operated objects must keep colliding with the hand.
        if (item is null || item.CheckHoverEventsWhileInteracted())
            return;

        RestoreCollisions();
        _held = item;
        // What sits in or on the thing is as near to the hand, and would push the thing along.
        (FindCarrier(item) ?? item).Object.CollectInChildren(_ignored);
        SetIgnored(true);
    }

    void OnRelease(VXInteractiveObjectBase? item)
    {
        if (item is not null && item == _held)
            (_held, _released) = (null, item);
    }

    void RestoreCollisions()
    {
        SetIgnored(false);
        _ignored.Clear();
        _released = null;
    }

    void SetIgnored(bool ignored)
    {
        foreach (var collider in _ignored)
        {
            foreach (var own in _handColliders)
            {
                if (!collider.IsDestroyed)
                    collider.Ignore(own, ignored);
            }
        }
    }
}
