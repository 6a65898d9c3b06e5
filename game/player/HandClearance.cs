using Vorlix.InteractionSystem;

/// <summary>
/// Lets the fingers pass through what they close on, and through what they have just let go until they are clear of it. They would
/// push it out of the hand.
/// </summary>
internal sealed class HandClearance : Component
{
    const float CLEAR = 0.13f;                // metres from the palm to the thing

    VXInteractorHand _hand = null!;
    Collider[] _fingers = [];
    VXInteractiveObjectBase? _held, _left;

    protected override void OnCreate()
    {
        _hand = Object.Get<VXInteractorHand>()!;
        _fingers = [.. Object.GetAllInChildren<Collider>()];
        _hand.Events.OnInteractiveObjectSelect += Take;
        _hand.Events.OnInteractiveObjectDeselect += LetGo;
    }

    protected override void OnStep()
    {
        if (_left.Live() is not { } left)
            return;

        var palm = _hand.interactionCenter.Position;
        if (Vector3.DistanceSquared(left.GetClosestPointOnObject(palm), palm) > CLEAR * CLEAR)
            Forget();
    }

    void Take(VXInteractiveObjectBase? thing)
    {
        // What only has to be touched is meant to be bumped into.
        if (thing is null || thing.CheckHoverEventsWhileInteracted())
            return;

        Forget();
        _held = thing;
        thing.IgnoreColliders(_fingers, ignore: true);
    }

    void LetGo(VXInteractiveObjectBase? thing)
    {
        if (thing is not null && thing == _held)
            (_held, _left) = (null, thing);
    }

    void Forget()
    {
        _left.Live()?.IgnoreColliders(_fingers, ignore: false);
        _left = null;
    }
}
