/*
 * Lets a component opt in to and out of the core's three update events, with one flag for each. A
 * derived class overrides a handler and passes true to the matching subscribe method, then false
 * when it should stop. Nothing here unsubscribes by itself, so the derived class must pair the
 * calls.
 */
namespace Vorlix;

/// <summary>
/// Base class of most game components. The core calls its update handlers while it is subscribed, usually from OnEnable to OnDisable.
/// </summary>
internal abstract class VXObjectBase : Component
{
    bool _subscribedToUpdate,
        _subscribedToFixedUpdate,
        _subscribedToLateUpdate;

    protected virtual void OnUpdate() { }

    protected virtual void OnFixedUpdate() { }

    protected virtual void OnLateUpdate() { }

    protected void SubscribeToUpdate(bool subscribe)
    {
        // The flag mirrors the subscription, so a repeated call neither adds the handler twice nor
        // removes one that was not added.
        if (_subscribedToUpdate == subscribe)
            return;

        _subscribedToUpdate = subscribe;
        if (subscribe)
            VXCore.OnUpdate.Subscribe(OnUpdate);
        else
            VXCore.OnUpdate.Unsubscribe(OnUpdate);
    }

    protected void SubscribeToFixedUpdate(bool subscribe)
    {
        if (_subscribedToFixedUpdate == subscribe)
            return;

        _subscribedToFixedUpdate = subscribe;
        if (subscribe)
            VXCore.OnFixedUpdate.Subscribe(OnFixedUpdate);
        else
            VXCore.OnFixedUpdate.Unsubscribe(OnFixedUpdate);
    }

    protected void SubscribeToLateUpdate(bool subscribe)
    {
        if (_subscribedToLateUpdate == subscribe)
            return;

        _subscribedToLateUpdate = subscribe;
        if (subscribe)
            VXCore.OnLateUpdate.Subscribe(OnLateUpdate);
        else
            VXCore.OnLateUpdate.Unsubscribe(OnLateUpdate);
    }
}
