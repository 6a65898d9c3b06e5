using Vorlix;
using Vorlix.InteractionSystem;

/// <summary>What things that notice hands notice. Its hand shakes lightly as long as it is near one.</summary>
internal class ProximityInteractor : Component
{
    const float RUMBLE_STRENGTH = 0.25f;

    /// <summary>The place that counts; its own, if not set.</summary>
    internal Transform _Center = null!;

    VXInteractorHand? _Interactor;
    ProximityInteractiveObject? _nearbyInteractiveObject;

    public event ProximityInteractorEvent? OnProximityInteractionStart, OnProximityInteractionEnd;

    public Transform Center => _Center;

    /// <summary>Told by the objects: one has this hand near it, or none any more.</summary>
    public void InRangeOfInteractiveObject(ProximityInteractiveObject? interactiveObject)
    {
        if (interactiveObject == _nearbyInteractiveObject)
            return;

        if (interactiveObject is not null)
            SendInteractionStartEvents(interactiveObject);
        else
            SendInteractionEndEvents(_nearbyInteractiveObject!);

        SetNearbyInteractiveObject(interactiveObject);
        if (interactiveObject is not null && _Interactor is not null)
            TryControllerRumble();
    }

    protected override void OnCreate()
    {
        _Center ??= Transform;
        _Interactor = Object.Get<VXInteractorHand>();
    }

    protected virtual void SendInteractionStartEvents(ProximityInteractiveObject interactiveObject) => OnProximityInteractionStart.Raise(interactiveObject);

    protected virtual void SendInteractionEndEvents(ProximityInteractiveObject interactiveObject) => OnProximityInteractionEnd.Raise(interactiveObject);

    protected virtual void SetNearbyInteractiveObject(ProximityInteractiveObject? interactiveObject) => _nearbyInteractiveObject = interactiveObject;

    protected virtual void TryControllerRumble()
    {
        if (_nearbyInteractiveObject!.CanCauseControllerRumble())
            StartRoutine(RumbleControllerRoutine());
    }

    protected virtual IEnumerator RumbleControllerRoutine()
    {
        while (_nearbyInteractiveObject.Live() is { } near)
        {
            if (near.CanCauseControllerRumble())
                VXInput.SetRumble(_Interactor!.controller, RUMBLE_STRENGTH);

            yield return null;
        }
    }
}
