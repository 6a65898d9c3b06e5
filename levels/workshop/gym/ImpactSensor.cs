/// <summary>Reports the items that hit its object's colliders.</summary>
internal sealed class ImpactSensor(Action<Item> onHit) : Component
{
    protected override void OnCreate() => Object.Add(new Body { IsKinematic = true });

    protected override void OnContactEnter(in Contact contact)
    {
        if (contact.Body is { } body && ItemManager.IsItem(body.Object, out var item))
            onHit(item);
    }
}
