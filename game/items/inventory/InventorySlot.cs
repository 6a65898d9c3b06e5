/// <summary>
/// One well of the fanny pack: an attach point that enters its item in the <see cref="Inventory"/>, and moves as the band is pulled.
/// </summary>
internal sealed class InventorySlot : VXObjectBase
{
    [SoundName]
    const string ITEM_ADD_SOUND = "FannyPack_DropIn";

    /// <summary>The pull at which the slot has turned to face up.</summary>
    const float FULL_TURN_PULL = 0.5f;

    internal required InventorySlotPoint _AttachPoint;

    internal required SceneObject _Rim;

    /// <summary>The slot's position across the opening: -1 at its left edge, 1 at its right.</summary>
    internal float _centerOffsetX;

    internal required InventorySlotOffsetData _OffsetData;

    PantsWaist.OpeningData _InventoryOpeningData = null!;

    /// <summary>The slots' kind of attach point. Its name selects the items' attach reaction.</summary>
    public static AttachPointData Kind => NamedAssets.AttachPointKind(nameof(InventorySlot));

    public InventorySlotPoint AttachPoint => _AttachPoint;

    public Item? Item { get; private set; }

    public bool ContainsItem => Item is not null;

    public void Init(PantsWaist.OpeningData opening) => _InventoryOpeningData = opening;

    /// <summary>Attaches the item, even while the slot is hidden or accepts nothing from a hand.</summary>
    public void AddItem(AttachableItem item) => item.ForceAttach(_AttachPoint);

    /// <summary>Sets whether a hand can take the slot's item, and put one in.</summary>
    public void SetItemSelectable(bool selectable)
    {
        _AttachPoint.SetActivated(selectable);
        // Through the point, so that it also holds for an item whose reaction ends later.
        _AttachPoint.SetAttachedObjectsSelectable(selectable);
    }

    /// <summary>
    /// Frees the slot of an item that was removed from the game. In a hidden slot the item gets no message to detach itself.
    /// </summary>
    public void DropRemovedItem()
    {
        if (_AttachPoint.AttachedItem is not { } item || item is { IsDestroyed: false, Object.ActiveSelf: true })
            return;

        item.Detach(detachBecauseDisable: true);
    }

    /// <summary>Hidden slots move too, since the purse is skinned to them.</summary>
    public void UpdateTransform(PantsWaist.GrabLocation grab)
    {
        var pull = grab.NormalizedDistFromHomePoint;
        var (centre, extents) = (_InventoryOpeningData.Center, _InventoryOpeningData.Extents);
        var offset = new Vector3(
            _centerOffsetX * extents.X,
            float.Lerp(_OffsetData.MinCenterOffsetY, _OffsetData.MaxCenterOffsetY, Math.Max(0, pull - grab.NormalizedYDistFromHomePoint)),
            float.Lerp(_OffsetData.MinCenterOffsetZ, _OffsetData.MaxCenterOffsetZ, pull) * extents.Z
        );
        var closedRotation = Transform.Parent!.Rotation * Rotations.Euler(_OffsetData.MinLocalRot);
        var openRotation = Rotations.Look(-centre.Up, centre.Forward);
        Transform.SetPose(centre.PointToWorld(offset), Quaternion.Slerp(closedRotation, openRotation, Math.Min(1, pull / FULL_TURN_PULL)));
        Transform.LocalScale = new Vector3(float.Lerp(_OffsetData.MinScale, _OffsetData.MaxScale, pull));
    }

    // Not in OnEnable: items are granted and restored while the slot is hidden.
    protected override void OnRegister()
    {
        _AttachPoint.OnItemAttached.AddCallback(OnItemAttached);
        _AttachPoint.OnItemDetached.AddCallback(OnItemDetached);
    }

    protected override void OnDestroy()
    {
        _AttachPoint.OnItemAttached.RemoveCallback(OnItemAttached);
        _AttachPoint.OnItemDetached.RemoveCallback(OnItemDetached);
    }

    void OnItemAttached(AttachableItem attachable)
    {
        Item = attachable.Item;
        attachable.InteractiveObject.OverrideColliderLayers(
            Layers.Find(GameLayers.ITEM_IN_INVENTORY),
            includeChildInteractiveObjects: true
        );
        VXAudioManager.PlaySound3DAtTransform(ITEM_ADD_SOUND, Transform);
        SessionManager.instance?.RequestSave();
        Inventory.AddItem(attachable.Item);
    }

    void OnItemDetached(AttachableItem attachable)
    {
        Item = null;
        if (attachable.InteractiveObject.GetInteractor() is { } hand)
            attachable.RestoreScaleAround(attachable.InteractiveObject.GetClosestPointOnObject(hand.interactionCenter.Position));

        attachable.InteractiveObject.RestoreDefaultColliderLayers(includeChildInteractiveObjects: true);
        // A script may take the item out of a closed pack.
        attachable.SetCanBeSelected(true);
        SessionManager.instance?.RequestSave();
        Inventory.RemoveItem(attachable.Item);
    }
}

/// <summary>The range of a slot's pose: Min with the band at rest, Max with it fully pulled.</summary>
internal sealed class InventorySlotOffsetData : DataAsset
{
    /// <summary>Metres above the centre of the opening.</summary>
    internal (float Min, float Max) _minMaxCenterOffsetY;

    /// <summary>Ahead of the centre of the opening; 1 is its front edge.</summary>
    internal (float Min, float Max) _minMaxCenterOffsetZ;

    internal (float Min, float Max) _minMaxScale = (1, 1);

    /// <summary>Euler angles at rest.</summary>
    internal Vector3 _minLocalRot;

    public float MinCenterOffsetY => _minMaxCenterOffsetY.Min;
    public float MaxCenterOffsetY => _minMaxCenterOffsetY.Max;
    public float MinCenterOffsetZ => _minMaxCenterOffsetZ.Min;
    public float MaxCenterOffsetZ => _minMaxCenterOffsetZ.Max;
    public float MinScale => _minMaxScale.Min;
    public float MaxScale => _minMaxScale.Max;
    public Vector3 MinLocalRot => _minLocalRot;
}
