/// <summary>A trigger that overrides the retrieval point of each item that flies or falls into it, or is let go inside.</summary>
internal sealed class OverrideRetrievalPointTrigger : Component
{
    internal required VXTeleportPointData _retrievalOverridePoint;

    /// <summary>Channels per item; only the first matching entry is raised.</summary>
    internal IReadOnlyList<Delegates> _delegates = [];

    // One entry for each collider that is inside.
    readonly List<VXPhysicsInteractiveObject> _inside = [];

    protected override void OnTriggerEnter(CollisionPair touch)
    {
        if (touch.Body?.Object.Get<VXPhysicsInteractiveObject>() is not { } physicsObject)
            return;

        var wasInside = _inside.Contains(physicsObject);
        _inside.Add(physicsObject);
        if (wasInside)
            return;

        physicsObject.OnDeselectByInteractor.AddCallback(OnReleased);
        if (!physicsObject.HasInteractor())
            OverrideRetrievalPoint(physicsObject);
    }

    protected override void OnTriggerExit(CollisionPair touch)
    {
        if (
            touch.Body?.Object.Get<VXPhysicsInteractiveObject>() is { } physicsObject
            && _inside.Remove(physicsObject)
            && !_inside.Contains(physicsObject)
        )
            physicsObject.OnDeselectByInteractor.RemoveCallback(OnReleased);
    }

    void OnReleased(VXInteractiveObjectBase obj, VXInteractorBase interactor) => OverrideRetrievalPoint((VXPhysicsInteractiveObject)obj);

    void OverrideRetrievalPoint(VXPhysicsInteractiveObject physicsObject)
    {
        Log.Info("Overriding retrieval point!");
        physicsObject.SetRetrievalPointOverride(_retrievalOverridePoint);
        foreach (var entry in _delegates)
        {
            if (ItemManager.GetItem(entry.item)?.InteractiveObject != physicsObject)
                continue;

            entry.OnItemOverrideTriggeredEvent?.Invoke();
            return;
        }
    }

    internal sealed record Delegates(ItemData item, BasicEventData? OnItemOverrideTriggeredEvent);
}
