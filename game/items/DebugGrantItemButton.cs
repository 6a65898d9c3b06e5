/// <summary>A debug button that brings an item to the player, from wherever it is.</summary>
internal sealed class DebugGrantItemButton : DebugButtonBase
{
    internal required ItemData _ItemData;
    internal required Text _TextMesh;

    Item? _Item;

    /// <summary>
    /// The item is looked up only once, here; a push does nothing if none was found or it is gone
    /// by then.
    /// </summary>
    protected override void OnCreate() => (_Item, _TextMesh.Content) = (ItemManager.GetItem(_ItemData), _ItemData.Name);

    protected override void OnButtonPushed()
    {
        if (_Item.Live() is not { } item)
            return;

        // Detaching also takes the item off its attach point's list and count, which clearing the
        // parent alone would not.
        if (item.AttachableItem is { } attachable)
            attachable.Detach_EDITOR();
        else
            item.InteractiveObject.Transform.SetParent(null);

        item.Transform.Position = VXCameraRig.instance.Transform.Position + Vector3.UnitY;
        item.Transform.MarkTeleport();
        // Attaching makes an item kinematic and may bar its selection, so both are reset.
        item.InteractiveObject.SetKinematic(false, applyChachedVelocities: false);
        item.InteractiveObject.SetCanBeSelected(true);
        item.Object.ActiveSelf = true;
    }
}
