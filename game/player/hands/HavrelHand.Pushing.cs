// Which buttons the hand pushes at a desk. There it waits and carries things close to buttons all the time, and the fingers tell when the
// player means one. A tracked hand pushes what it touches.
internal sealed partial class HavrelHand
{
    /// <summary>Metres around a carried thing in which a button is looked for.</summary>
    const float PUSH_RANGE = 0.2f;

    readonly Collider[] _nearCarried = new Collider[32];

    /// <summary>What the full hand pushes with the thing in it.</summary>
    VXTouchInteractiveObject? _button;

    public override bool PushesButtons => !Headset.IsAtDesk || (_holdingObject ? Pinched is not null : !IsSlack);

    /// <summary>The carried thing, while only thumb and index finger hold it and the other fingers are stretched.</summary>
    VXPhysicsInteractiveObject? Pinched =>
        Headset.IsAtDesk && VXInput.GetFinger(VXInput.Finger.Grip, controller) < MIN_SLACK_GRIP
            ? GetSelectedInteractiveObject() as VXPhysicsInteractiveObject
            : null;

    public override bool UpdateInteractor()
    {
        if (!base.UpdateInteractor())
            return false;

        if (Pinched is not { } carried)
        {
            _button = null;
        }
        else if (_button is null)
        {
            _button = FindButtonAtGaze(carried);
            _button?.AwaitTouch(this);
        }

        return true;
    }

    public override Vector3 GetTouchPoint(Vector3 target) => Pinched?.GetClosestPointOnObject(target) ?? base.GetTouchPoint(target);

    /// <summary>Of the buttons near a carried thing, the one that the player looks at.</summary>
    VXTouchInteractiveObject? FindButtonAtGaze(VXPhysicsInteractiveObject carried)
    {
        var bounds = carried.GetColliderBounds(recalculateFirst: true);
        var radius = bounds.Size.Length() / 2 + PUSH_RANGE;
        var count = Space.FindInSphere(bounds.Centre, radius, _nearCarried, layerMask, queryTriggers);
        var (best, smallestAngle) = ((VXTouchInteractiveObject?)null, float.PositiveInfinity);
        foreach (var collider in _nearCarried.AsSpan(0, count))
        {
            if (
                VXInteractiveObjectManager.GetInteractiveObjectFromCollider(collider) is VXTouchInteractiveObject button
                && button.CanBeSelected()
                && GazeAngleTo(collider) is var angle
                && angle < smallestAngle
            )
                (best, smallestAngle) = (button, angle);
        }

        return best;
    }
}
