/// <summary>
/// Keeps items from stopping the elevator for good. One that stays in the doorway is recalled, and so is one that cancels a trip. Unlike
/// the usual recall, this goes by colliders and doesn't wait for rest: a wedged item jitters, and a long one reaches in from outside.
/// </summary>
internal sealed class DoorwayClearer : Component
{
    const float CHECK_INTERVAL = 0.6f; // seconds

    // The loose items in the doorway at this check and at the one before.
    List<Item> _found = [],
        _foundBefore = [];
    ElevatorDoors _doors = null!;

    protected override void OnCreate()
    {
        _doors = Object.Get<ElevatorDoors>()!;
        CallEvery(RecallLingering, CHECK_INTERVAL, initialDelay: CHECK_INTERVAL);
    }

    protected override void OnEnable() => Hear(Elevator.OnTravelCanceled, RecallAll);

    void RecallLingering()
    {
        FindLooseItems();
        foreach (var item in _found)
        {
            if (_foundBefore.Contains(item))
                item.InteractiveObject.RecallNow();
        }
    }

    void RecallAll()
    {
        FindLooseItems();
        foreach (var item in _found)
            item.InteractiveObject.RecallNow();
    }

    void FindLooseItems()
    {
        (_found, _foundBefore) = (_foundBefore, _found);
        _found.Clear();
        foreach (var collider in _doors.FindInDoorway())
        {
            if (
                collider.Body is { } body
                && ItemManager.IsItem(body.Object, out var part)
                && FindLooseItem(part) is { } item
                && !_found.Contains(item)
            )
                _found.Add(item);
        }
    }

    /// <summary>The item, or the one that it is attached to. Null if that is held, worn or mounted.</summary>
    static Item? FindLooseItem(Item item)
    {
        if (item.InteractiveObject.HasInteractor())
            return null;

        if (item.AttachableItem is not { IsAttached: true } attachable)
            return item;

        return attachable.AttachPoint?.Object.GetInParents<Item>() is { } carrier ? FindLooseItem(carrier) : null;
    }
}
