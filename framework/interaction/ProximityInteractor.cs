/// <summary>Makes a hand detectable by proximity objects, and rumbles its controller lightly while it is in range of one.</summary>
internal class ProximityInteractor : Component
{
    public sealed class ProximityInteractorEvent : VXEvent<ProximityInteractiveObject>;

    const float RUMBLE_STRENGTH = 0.25f;

    /// <summary>The point that distances are measured from. Defaults to this transform.</summary>
    internal Transform _Center = null!;

    VXInteractorHand? _Interactor;
    ProximityInteractiveObject? _nearbyInteractiveObject;

    public ProximityInteractorEvent OnProximityInteractionStart { get; } = new();
    public ProximityInteractorEvent OnProximityInteractionEnd { get; } = new();

    public Transform Center => _Center;

    /// <summary>Called by a proximity object: with itself when this hand enters its range, with null when it leaves.</summary>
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

    protected virtual void SendInteractionStartEvents(ProximityInteractiveObject interactiveObject) =>
        OnProximityInteractionStart.Raise(interactiveObject);

    protected virtual void SendInteractionEndEvents(ProximityInteractiveObject interactiveObject) =>
        OnProximityInteractionEnd.Raise(interactiveObject);

    protected virtual void SetNearbyInteractiveObject(ProximityInteractiveObject? interactiveObject) =>
        _nearbyInteractiveObject = interactiveObject;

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
