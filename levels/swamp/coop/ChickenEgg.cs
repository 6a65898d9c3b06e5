/// <summary>What a hen lays. It is inactive until then.</summary>
internal sealed class ChickenEgg : Component
{
    internal required AttachableItem _AttachableItem;

    public AttachableItem AttachableItem => _AttachableItem;

    public new bool IsActive => Object.ActiveSelf;
}
