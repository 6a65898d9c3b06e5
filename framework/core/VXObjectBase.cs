namespace Vorlix;

/// <summary>
/// Base of most things in the game. Its handlers are called by the core while the object asks for it, usually from its enable step
/// to its disable step.
/// </summary>
internal abstract class VXObjectBase : Component
{
    bool _subscribedToUpdate, _subscribedToFixedUpdate, _subscribedToLateUpdate;

    protected virtual void OnUpdate() { }

    protected virtual void OnFixedUpdate() { }

    protected virtual void OnLateUpdate() { }

    protected void SubscribeToUpdate(bool subscribe)
    {
        if (_subscribedToUpdate == subscribe)
            return;

        _subscribedToUpdate = subscribe;
        if (subscribe)
            VXCore.OnUpdate += OnUpdate;
        else
            VXCore.OnUpdate -= OnUpdate;
    }

    protected void SubscribeToFixedUpdate(bool subscribe)
    {
        if (_subscribedToFixedUpdate == subscribe)
            return;

        _subscribedToFixedUpdate = subscribe;
        if (subscribe)
            VXCore.OnFixedUpdate += OnFixedUpdate;
        else
            VXCore.OnFixedUpdate -= OnFixedUpdate;
    }

    protected void SubscribeToLateUpdate(bool subscribe)
    {
        if (_subscribedToLateUpdate == subscribe)
            return;

        _subscribedToLateUpdate = subscribe;
        if (subscribe)
            VXCore.OnLateUpdate += OnLateUpdate;
        else
            VXCore.OnLateUpdate -= OnLateUpdate;
    }
}
