using Vorlix.InteractionSystem;
using Vorlix.Locomotion;

/// <summary>What comes through here goes back to a certain point the next time it is lost.</summary>
internal sealed class OverrideRetrievalPointTrigger : Component
{
    internal required VXTeleportPointData _retrievalOverridePoint;

    /// <summary>The first that fits is raised.</summary>
    internal IReadOnlyList<Delegates> _delegates = [];

    protected override void OnTriggerEnter(CollisionPair touch)
    {
        if (touch.Body?.Object.Get<VXPhysicsInteractiveObject>() is not { } physicsObject)
            return;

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
