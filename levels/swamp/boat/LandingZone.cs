/// <summary>
/// Reports items that fly or fall into the trigger on its object, and none that a hand brings,
/// that hang from something, or that it moves over.
/// </summary>
internal sealed class LandingZone : Component
{
    const float MIN_SPEED = 0.5f; // metres a second

    public VXCallback<Item> OnItemLanded { get; } = new();

    protected override void OnTriggerEnter(CollisionPair touch)
    {
        if (
            touch.Body is { IsKinematic: false } body
            && body.Velocity.Length() > MIN_SPEED
            && ItemManager.IsItem(body.Object, out var item)
            && !item.InteractiveObject.HasInteractor()
        )
            OnItemLanded.Run(item);
    }
}
