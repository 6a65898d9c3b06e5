using Vorlix.InteractionSystem;

/// <summary>
/// Disables collisions between a hand and the object that it holds, until the object is released and clear of the hand.
/// Otherwise the fingers would push it away.
/// </summary>
internal sealed class HeldCollisionFilter : Component
{
    const float CLEARANCE = 0.13f;                // metres from the palm to the object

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
        // Touch-operated objects must keep colliding with the hand.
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
