using Vorlix;

/// <summary>Reports items that fly or fall into the trigger on its object, and none that a hand brings or that hang from something.</summary>
internal sealed class LandingZone : Component
{
    public VXCallback<Item> OnItemLanded { get; } = new();

    protected override void OnTriggerEnter(CollisionPair touch)
    {
        if (touch.Body is { IsKinematic: false } body && ItemManager.IsItem(body.Object, out var item) && !item.InteractiveObject.HasInteractor())
            OnItemLanded.Run(item);
    }
}
