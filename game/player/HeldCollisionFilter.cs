using Vorlix.InteractionSystem;

/// <summary>
/// Lets the fingers pass through what they close on, and through what they have just let go until they are clear of it. They would
/// push it out of the hand.
/// </summary>
internal sealed class HeldCollisionFilter : Component
{
    const float CLEARANCE = 0.13f;                // metres from the palm to the thing

    VXInteractorHand _hand = null!;
    Collider[] _handColliders = [];
    VXInteractiveObjectBase? _held, _released;

    protected override void OnCreate()
    {
        _hand = Object.Get<VXInteractorHand>()!;
        _handColliders = [.. Object.GetAllInChildren<Collider>()];
        _hand.Events.OnInteractiveObjectSelect += OnGrab;
        _hand.Events.OnInteractiveObjectDeselect += OnRelease;
    }

    protected override void OnStep()
    {
        if (_released.Live() is not { } released)
            return;

        var palm = _hand.interactionCenter.Position;
        if (Vector3.DistanceSquared(released.GetClosestPointOnObject(palm), palm) > CLEARANCE * CLEARANCE)
            RestoreCollisions();
    }

    void OnGrab(VXInteractiveObjectBase? item)
    {
        // What only has to be touched is meant to be bumped into.
        if (item is null || item.CheckHoverEventsWhileInteracted())
            return;

        RestoreCollisions();
        _held = item;
        item.IgnoreColliders(_handColliders, ignore: true);
    }

    void OnRelease(VXInteractiveObjectBase? item)
    {
        if (item is not null && item == _held)
            (_held, _released) = (null, item);
    }

    void RestoreCollisions()
    {
        _released.Live()?.IgnoreColliders(_handColliders, ignore: false);
        _released = null;
    }
}
