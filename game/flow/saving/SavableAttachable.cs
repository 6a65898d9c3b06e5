/// <summary>Keeps where an item is: on its attach point, in the elevator, on a floor.</summary>
internal sealed class SavableAttachable : SavableBase<AttachableSaveData>
{
    /// <summary>The one on the same object, if not set.</summary>
    internal AttachableItem? _AttachableItem;

    /// <summary>For one that was left lying on a floor.</summary>
    internal LoadBehavior _loadBehaviorWhenNotAttached;

    public enum Location { None = 0, Elevator = 1, Floor = 2 }

    public enum LoadBehavior { LastPosition = 0, InitialPosition = 1, ReturnToElevator = 2, StartingAttachPoint = 3 }

    protected override ILoadable Target => Item;

    AttachableItem Item => _AttachableItem ??= Object.Get<AttachableItem>()
        ?? throw new InvalidOperationException($"{Object.Name} is to be saved as an attachable item but is none");
}
