using Vorlix.InteractionSystem;
using Vorlix.Locomotion;

/// <summary>A trigger that overrides the retrieval point of each item that enters it.</summary>
internal sealed class OverrideRetrievalPointTrigger : Component
{
    internal required VXTeleportPointData _retrievalOverridePoint;

    /// <summary>Channels per item; only the first matching entry is raised.</summary>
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
