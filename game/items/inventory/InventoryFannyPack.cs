/// <summary>
/// The pack at the player's waist, with a row of slots. It trails the hips on a spring, and is open while a hand holds its
/// <see cref="PantsWaist"/>. The slots are active only while the band is held or hovered, and so are the items in them.
/// </summary>
internal sealed class InventoryFannyPack : VXObjectBase
{
    const float DISABLE_INVENTORY_SLOTS_DELAY = 0.5f; // seconds
    const float FOLLOW_RATE = 10; // of rotation and scale, per second

    // Degrees between the hips' forward and the pull: where the pack starts to turn towards it, and where it faces it.
    const float TURN_START_ANGLE = 30,
        TURN_END_ANGLE = 90;

    internal required PantsWaist _PantsWaist;
    internal required FannyPackAnim _Anim;

    /// <summary>In the order in which <see cref="AddItem"/> fills them.</summary>
    internal required InventorySlot[] _InventorySlots;

    /// <summary>Metres from the hips, along the pack's axes.</summary>
    internal Vector3 _waistOffset;

    /// <summary>The scale while closed.</summary>
    internal float _minScale = 1;

    /// <summary>The part of the pack that can block the view.</summary>
    internal Bounds _localBounds;

    /// <summary>The sphere cast that looks for an interactive object behind the pack.</summary>
    internal RaycastSettings _viewRaycastSettings;

    /// <summary>Degrees by which that cast points below the view direction.</summary>
    internal float _viewRaycastAngleOffset;

    /// <summary>Metres along the pack's forward axis by which it moves out of the view.</summary>
    internal float _viewBlockPullbackAmount;

    readonly HarmonicMotion.SpringSettings _springSettings = new(dampingRatio: 1, frequency: 6);
    readonly Action _disableInventorySlots;
    Transform? _PlayerHips;
    Vector3 _currentOffset,
        _offsetVelocity;

    public InventoryFannyPack() => _disableInventorySlots = DisableInventorySlots;

    public static VXCallback OnOpen => Run.Get<State>().Opened;

    public static VXCallback OnClose => Run.Get<State>().Closed;

    public bool IsOpen { get; private set; }

    public PantsWaist PantsWaist => _PantsWaist;

    public IReadOnlyList<InventorySlot> Slots => _InventorySlots;

    public bool IsFull => Array.TrueForAll(_InventorySlots, static slot => slot.ContainsItem);

    /// <summary>Puts the item into the first free slot, also while the pack is closed. A full pack ignores it.</summary>
    public void AddItem(AttachableItem item) => Array.Find(_InventorySlots, static slot => !slot.ContainsItem)?.AddItem(item);

    /// <summary>Has an item hop out of the closed pack, past the player's eyes and on to what is before them.</summary>
    public void Eject(AttachableItem item)
    {
        const float DISTANCE = 0.8f; // metres from the eyes
        const float CLEARANCE = 0.06f; // metres above the ground
        const float LAUNCH_ANGLE = 70;
        // What is in a hidden slot can't be detached at once.
        ShowSlots();
        item.ForceDetach(useAttachTimeout: true);
        HideSlotsLater();
        var (start, eyes) = (item.Transform.Position, VXCameraRig.instance.GetCenter());
        var ahead = eyes.Position + DISTANCE * (eyes.Forward with { Y = 0 }).Normalized();
        var end = Space.Raycast(ahead, -Vector3.UnitY, eyes.Position.Y, out var ground, triggers: TriggerMode.Ignore)
            ? ground.Point + CLEARANCE * Vector3.UnitY
            : ahead with
            {
                Y = start.Y,
            };
        var arc = ProjectileMotion.CalculateMotion(start, end, LAUNCH_ANGLE);
        StartRoutine(
            item.Item.InteractiveObject.Fly(arc, progress =>
                item.Transform.Position = ProjectileMotion.GetPosition(arc, progress, timeIsNormalized: true)
            )
        );
    }

    public void ForceClose()
    {
        if (_PantsWaist is { IsHooked: true, GrabbingHand: { } full })
            _PantsWaist.HandReleased(full);
        else if (_PantsWaist.GrabbingHand is { } hand)
            hand.ForceDeselect();
        else
            Close();
    }

    /// <summary>Shows or hides the slots, with the items in them.</summary>
    public void ToggleInventorySlots(bool on, bool itemSelectable = true)
    {
        foreach (var slot in _InventorySlots)
        {
            slot.SetItemSelectable(itemSelectable);
            slot.Object.ActiveSelf = on;
        }
    }

    public void ToggleItemSelectability(bool selectable)
    {
        foreach (var slot in _InventorySlots)
            slot.SetItemSelectable(selectable);
    }

    public void DisableInventorySlots() => ToggleInventorySlots(false);

    /// <summary>Poses the purse and the slots by how far the band is pulled.</summary>
    public void SetInventoryOpenAmount(PantsWaist.GrabLocation grab, float splineInfluence)
    {
        _Anim.SetInventoryOpenAmount(grab.NormalizedDistFromHomePoint, grab.NormalizedYDistFromHomePoint, splineInfluence);
        foreach (var slot in _InventorySlots)
            slot.UpdateTransform(grab);
    }

    public void InitDividers(Transform home, Transform grab) => _Anim.InitDividers(home, grab);

    /// <summary>The bounds at the pack's rest position, which don't change as it moves out of the view.</summary>
    public Bounds GetWorldBounds() =>
        Bounds.FromCentre(
            (_PlayerHips ?? Transform).Position + Transform.DirectionToWorld(_localBounds.Centre + _waistOffset),
            _localBounds.Size
        );

    protected override void OnCreate()
    {
        foreach (var slot in _InventorySlots)
            slot.Init(_PantsWaist.OpeningInfo);

        _viewRaycastSettings.OverrideOrigin(VXCameraRig.instance.GetCenter());
    }

    protected override void OnEnable()
    {
        Hear(_PantsWaist.OnPantsWaistGrabbed, Open);
        Hear(_PantsWaist.OnPantsWaistReleased, Close);
        Hear(_PantsWaist.OnHandHoverEnter, ShowSlots);
        Hear(_PantsWaist.OnHandHoverExit, HideSlotsLater);
        SubscribeToLateUpdate(true);
    }

    protected override void OnStart()
    {
        _PlayerHips = Player.instance?.Hips;
        _currentOffset = _waistOffset;
        DisableInventorySlots();
    }

    protected override void OnLateUpdate()
    {
        foreach (var slot in _InventorySlots)
            slot.DropRemovedItem();

        if (_PlayerHips is null)
            return;

        var (rotation, offset, scale) = _PantsWaist.IsGrabbed
            ? (FacePull(_PlayerHips), _waistOffset + 0.5f * Vector3.Abs(_waistOffset), 1)
            : (_PlayerHips.Rotation, _waistOffset + (IsBlockingView() ? _viewBlockPullbackAmount : 0) * Vector3.UnitZ, _minScale);

        HarmonicMotion.Calculate(ref _currentOffset, ref _offsetVelocity, offset, _springSettings.MotionParams);
        var blend = Math.Min(1, FOLLOW_RATE * Time.Delta);
        rotation = Quaternion.Slerp(Transform.Rotation, rotation, blend);
        // The offset grows with the player in giant mode.
        Transform.SetPose(_PlayerHips.Position + Vector3.Transform(_currentOffset * _PlayerHips.Scale.Y, rotation), rotation);
        Transform.LocalScale = new Vector3(float.Lerp(Transform.LocalScale.X, scale, blend));
    }

    protected override void OnDisable()
    {
        if (_PantsWaist.IsGrabbed)
        {
            ForceClose();
            Close();
        }

        HideSlotsLater();
        SubscribeToLateUpdate(false);
    }

    void Open()
    {
        CancelCalls(_disableInventorySlots);
        IsOpen = true;
        ToggleInventorySlots(true);
        if (_PantsWaist.GrabbingHand?.HeldItem?.AttachableItem is { } kept)
            WithdrawFromSlots(kept);

        OnOpen.Run();
        _Anim.Open();
    }

    /// <summary>An item that is held beside the band may have been offered to a slot by the hand when the band was in the other one.</summary>
    void WithdrawFromSlots(AttachableItem item)
    {
        foreach (var slot in _InventorySlots)
            item.RemoveNearbyAttachPoint(slot.AttachPoint);
    }

    void Close()
    {
        IsOpen = false;
        ToggleItemSelectability(false);
        HideSlotsLater();
        OnClose.Run();
        _Anim.Close();
    }

    void ShowSlots()
    {
        CancelCalls(_disableInventorySlots);
        ToggleInventorySlots(true, itemSelectable: false);
    }

    void HideSlotsLater()
    {
        CancelCalls(_disableInventorySlots);
        CallLater(_disableInventorySlots, DISABLE_INVENTORY_SLOTS_DELAY);
    }

    Quaternion FacePull(Transform hips)
    {
        var pull = (_PantsWaist.GrabLocationPostion - Transform.Position) with { Y = 0 };
        // The hips turn with every glance at an outer slot. Held by its side, the pack follows the hand alone, and the slots keep still.
        var turn = _PantsWaist.IsHeldBySide ? 1 : Scalars.InverseLerp(TURN_START_ANGLE, TURN_END_ANGLE, Vectors.Angle(pull, hips.Forward));
        return Quaternion.Slerp(hips.Rotation, Rotations.Look(pull), turn);
    }

    bool IsBlockingView()
    {
        ref var cast = ref _viewRaycastSettings;
        var eye = cast.Origin!;
        var direction = Vector3.Transform(eye.Forward, Rotations.AxisAngle(eye.Right, _viewRaycastAngleOffset));
        return GetWorldBounds().Raycast(eye.Position, direction, out var distanceToPack)
            && Space.SphereCast(eye.Position, cast.Radius, direction, cast.Distance, out cast.HitData, cast.LayerMask, cast.QueryTriggers)
            && distanceToPack < cast.HitData.Distance
            && VXInteractiveObjectManager.GetInteractiveObjectFromCollider(cast.HitData.Collider) is not null;
    }

    sealed class State
    {
        public VXCallback Opened { get; } = new();
        public VXCallback Closed { get; } = new();
    }
}
