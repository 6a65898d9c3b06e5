using Vorlix.Pooling;

/// <summary>A battery that the summoning table gives.</summary>
internal sealed class CEOOfficeBattery : VXPoolableObject
{
    internal required AttachableItem _AttachableItem;

    public AttachableItem AttachableItem => _AttachableItem;
}
