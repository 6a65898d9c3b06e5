/// <summary>
/// The player's hand. To the framework's interactor it adds the held <see cref="Item"/>, the flight of a distance grab, and carrying:
/// whatever moves the player (a teleport, a turn, an elevator ride) moves the held object too.
/// </summary>
[Order(Order.HANDS)]
internal sealed partial class HavrelHand : VXInteractorHand
{
    // Finger curls between which a hand is slack.
    const float MIN_SLACK_GRIP = 0.1f,
        MAX_SLACK_GRIP = 0.5f,
        MAX_SLACK_INDEX = 0.4f;

    internal HavrelHandAnim? _Anim;
    internal FollowTarget? _FollowTarget;

    /// <summary>The parent of the visible hand.</summary>
    internal Transform? _HandArtContainer;

    // What the held object was last carried along with, and its pose then.
    Transform? _carrier;
    Pose _carriedPose = Pose.Identity;

    public HavrelHandAnim? Anim => _Anim;

    public FollowTarget? FollowTarget => _FollowTarget;

    public Transform? HandArtContainer => _HandArtContainer;

    public bool IsRight => controller == VXInput.Controller.RHandController;

    /// <summary>The hand rests or waits, with its fingers half open. It is neither flat, nor a fist, nor pointing.</summary>
    public bool IsSlack =>
        VXInput.GetFinger(VXInput.Finger.Grip, controller) is > MIN_SLACK_GRIP and < MAX_SLACK_GRIP
        && VXInput.GetFinger(VXInput.Finger.Index, controller) < MAX_SLACK_INDEX;

    /// <summary>The fingers are bent farther than a slack hand's.</summary>
    public bool IsCurled => VXInput.GetFinger(VXInput.Finger.Grip, controller) >= MAX_SLACK_GRIP;

    public Item? HeldItem
    {
        get => field.Live();
        private set;
    }

    public bool IsHoldingItem => HeldItem is not null;

    /// <summary>Set while an item is attached to the hand, which then can't grab.</summary>
    public bool IsWearingItem { get; set; }

    public VXCallback<Item> OnSelectItem { get; } = new();

    public VXCallback<Item> OnDeselectItem { get; } = new();

    protected override void OnEnable()
    {
        base.OnEnable();
        DistanceGrabTransform ??= new SceneObject(
            Object.Name + "Distance Grab Tracker",
            VXCameraRig.instance.GetTrackingVolume()
        ).Transform;
        Hear(VXTeleportManager.OnPlayerMoveStart, OnPlayerMoveStart);
        Hear(VXTeleportManager.OnPlayerMoveEnd, OnPlayerMoveEnd);
        Hear(VXTeleportManager.OnTeleportStart, OnTeleportStart);
        Hear(VXTeleportManager.OnTeleportComplete, OnTeleportComplete);
        Hear(Elevator.OnMoveComplete, OnElevatorMoved);
        Hear(FocusManager.OnSystemPause, OnHideHands);
    }

    protected override void OnStart() => VXInteractorManager.instance.SetDistancePush(OptionsManager.StretchyPush);

    protected override void OnDisable()
    {
        base.OnDisable();
        EndFlight();
    }

    protected override void OnStep() => CarryHeldObject();

    protected override void OnLate() => CarryHeldObject();

    protected override void Select(VXInteractiveObjectBase? obj)
    {
        Events.OnSelectDown.Raise();
        PlayerHandSkinManager.GrabButtonDown(controller, Transform);
        if (obj is not null)
        {
            OnSelect(obj);
            return;
        }

        if (GetHoveredInteractiveObject() is not { } hovered)
            return;

        if (_useDistanceGrab && _distanceHover)
            Fly(LaunchHand());
        else
            OnSelect(hovered);
    }

    protected override void Deselect()
    {
        base.Deselect();
        // What is taken out of a hand doesn't open it.
        if (VXInput.GetButtonUp(selectButton, SelectController))
            PlayerHandSkinManager.GrabButtonUp(controller, Transform);

        if (_flight is not null)
            Fly(ReturnHand());
    }

    protected override void OnSelect(VXInteractiveObjectBase obj)
    {
        if (!obj.CanBeSelected())
            return;

        // The previous item has to be reported as released before the next one is reported as taken.
        if (_holdingObject && GetSelectedInteractiveObject() is { } held && held != obj)
            ForceDeselect();

        CarryHeldObject();
        HeldItem = ItemManager.IsItem(obj.Object, out var item) ? item : null;
        if (HeldItem is { } taken)
            OnSelectItem.Run(taken);

        base.OnSelect(obj);
        if (!HasSelectedInteractiveObject())
            ReleaseItem();
    }

    protected override void OnDeselect(VXInteractiveObjectBase obj)
    {
        CarryHeldObject();
        ReleaseItem();
        base.OnDeselect(obj);
    }

    void ReleaseItem()
    {
        var item = HeldItem;
        HeldItem = null;
        if (item is not null)
            OnDeselectItem.Run(item);
    }

    /// <summary>Moves the held object by as much as the player has been moved, or it would chase the hand through walls, or drop.</summary>
    void CarryHeldObject()
    {
        // Not the tracking volume: seated mode lifts that without moving the hands. While time stands still, no physics moves the object
        // after the hand.
        var carrier = Time.Scale > 0 ? VXCameraRig.instance.GetTurnAssistContainer() : Transform;
        var pose = new Pose(carrier.Position, carrier.Rotation);
        if (carrier == _carrier && pose != _carriedPose && GetSelectedInteractiveObject() is VXPhysicsInteractiveObject held)
            held.MoveWithPlayer(_carriedPose, pose);

        (_carrier, _carriedPose) = (carrier, pose);
    }

    void OnPlayerMoveStart(VXTeleportPoint destination) => CarryHeldObject();

    void OnPlayerMoveEnd(VXTeleportPoint destination) => CarryHeldObject();

    void OnElevatorMoved(FloorData? from, FloorData to) => CarryHeldObject();

    void OnTeleportStart(VXTeleportPoint? from, VXTeleportPoint to)
    {
        SetCanGrabObjects(false);
        if (GetSelectedInteractiveObject() is { } held && IsFixedInPlace(held))
            ForceDeselect();
    }

    void OnTeleportComplete(VXTeleportPoint? from, VXTeleportPoint to) => SetCanGrabObjects(!IsWearingItem);

    /// <summary>An item that is parented to the hand is kinematic too, but travels.</summary>
    bool IsFixedInPlace(VXInteractiveObjectBase held) =>
        held is not VXPhysicsInteractiveObject || (held.Rigidbody.isKinematic && !held.Transform.IsSelfOrDescendantOf(Transform));

    void OnHideHands(bool hide) => _HandArtContainer?.Object.ActiveSelf = !hide;
}
