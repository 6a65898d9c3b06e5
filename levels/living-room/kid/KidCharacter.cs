/// <summary>
/// The boy on the couch. He watches whatever the television shows, and holds out his hand for things that can travel to the future: what he
/// is given, he keeps until he is an astronaut.
/// </summary>
internal sealed class KidCharacter : CharacterBase
{
    const float HAND_PAUSE = 2; // seconds between an item taken from the boy's hand and the next reach
    /// <summary>
    /// The highest state the television can give him. A higher one is held at Astronaut, so it
    /// cannot be mistaken for WaitingForItem or HoldingItem.
    /// </summary>
    const int LAST_SHOW = (int)State.Astronaut;

    [SoundName]
    const string ASKS = "VO_Kid_OohAhh",
        ASKS_BACK = "VO_Kid_HitReact";

    internal required FloorData _LivingRoomFloorData;
    internal required VXInstanceIDData _TVData;
    internal required VXInstanceIDData _CouchData;

    /// <summary>The level in which boy and couch sit nearer to the television.</summary>
    internal LevelData? _DozewellOvertimeData;

    internal float _overtimeForwardMoveDist; // metres

    Floor? _LivingRoomFloor;
    LivingRoomTV? _TV;
    CharacterAnimEventsAudio? _animEventsAudio;
    /// <summary>
    /// Counts grabs and releases of every TimeTravellingItem, whatever the boy's state, so that it
    /// is right when he begins to wait.
    /// </summary>
    int _timeTravelItemsHeldByPlayerCount;
    bool _isHoldingOutHand,
        _canHoldOutHand = true;

    /// <summary>
    /// The numbers matter: 0 to 3 are cast straight from the television's state, and the animator
    /// graph compares against HoldingItem.
    /// </summary>
    public enum State
    {
        None = 0,
        BeeKeeper = 1,
        Fisherman = 2,
        Astronaut = 3,
        WaitingForItem = 4,
        HoldingItem = 5,
    }

    public KidAnim Anim { get; private set; } = null!;

    State CurrentState => (State)CurrentStateIndex;

    ItemAttachPoint? RightHand => GetBodyAttachPoint(BodyPart.HandRight);

    /// <summary>
    /// Every change of state comes through here, so that animator and gaze follow it. The hand does
    /// not: it moves on a grab, on a release, or after the pause.
    /// </summary>
    public override void SetState(int stateIndex)
    {
        base.SetState(stateIndex);
        Anim.SetTVChannel(stateIndex);
        UpdateLookTarget();
    }

    public void SetCanHoldOutHandTrue()
    {
        _canHoldOutHand = true;
        // If the player still has a fitting item when the pause ends, the boy reaches at once,
        // without waiting for another grab.
        SetHoldingOutHand(_timeTravelItemsHeldByPlayerCount > 0);
    }

    protected override void InitAnimReferences() => Anim = (KidAnim)_Anim;

    protected override void OnCreate()
    {
        base.OnCreate();
        _LivingRoomFloor = FloorManager.GetFloor(_LivingRoomFloorData);
        _TV = VXInstanceIDManager.GetComponentOnObject<LivingRoomTV>(_TVData);
        _animEventsAudio = Anim.GetAnimator()?.Object.Get<CharacterAnimEventsAudio>();
    }

    protected override void OnStart()
    {
        base.OnStart();
        if (_DozewellOvertimeData is null || LevelManager.instance?.ActiveLevel != _DozewellOvertimeData)
            return;

        // Boy and couch move by the same step, so he stays seated as he was. The step is worked
        // out once, from the way he faces.
        var step = _overtimeForwardMoveDist * Transform.Forward;
        Transform.Position += step;
        VXInstanceIDManager.GetObject(_CouchData)?.Transform.Position += step;
    }

    /// <summary>
    /// Uses what OnCreate has looked up, so floor and television have to be found before this runs.
    /// </summary>
    protected override void OnEnable()
    {
        Hear(_LivingRoomFloor?.OnElevatorArrived, OnElevatorArrived);
        Hear(_LivingRoomFloor?.OnElevatorDeparted, OnElevatorDeparted);
        Hear(_TV?.OnStateUpdated, OnTVStateUpdated);
        Hear(_TV?.OnAntennaeAttachedToTV, OnAntennaeAttached);
        Hear(_TV?.OnTVDialSettled, OnTVDialSettled);
        Hear(TimeTravellingItem.OnPlayerGrab, OnPlayerGrab);
        Hear(TimeTravellingItem.OnPlayerRelease, OnPlayerRelease);
        Hear(RightHand?.OnItemAttached, OnItemAttached);
        Hear(RightHand?.OnItemDetached, OnItemDetached);
    }

    /// <summary>
    /// While there is a show, or an item to wait for or hold, he looks at the television; in state
    /// None his gaze is released.
    /// </summary>
    void UpdateLookTarget()
    {
        if (CurrentState != State.None && _TV is not null)
            LookAt?.OverrideTarget(_TV.LookTarget);
        else
            LookAt?.ResetTarget();
    }

    void OnElevatorArrived()
    {
        LookAt?.SetPlayerInPositionForLookAt(true);
        LookAt?.SetLookingAtPlayer(true, targetLookWeight: 1);
        UpdateLookTarget();
    }

    void OnElevatorDeparted()
    {
        LookAt?.SetPlayerInPositionForLookAt(false);
        LookAt?.SetLookingAtPlayer(false);
    }

    // ---- television

    void OnTVStateUpdated(int state) => SetState(Math.Clamp(state, 0, LAST_SHOW));

    /// <summary>
    /// The state is set before the reaction, because TVChannelSelected chooses by whether the set
    /// is on, which SetState has just told the animator.
    /// </summary>
    void OnTVDialSettled(int index)
    {
        SetState(index);
        Anim.TVChannelSelected();
    }

    void OnAntennaeAttached() => Anim.SetTVHasAntennae(true);

    // ---- hand

    void OnPlayerGrab() => CountHeldItems(1);

    void OnPlayerRelease() => CountHeldItems(-1);

    void CountHeldItems(int change)
    {
        // Never below zero: after a release without a grab, a count of -1 would turn the next grab
        // into 0, and the hand would stay down.
        _timeTravelItemsHeldByPlayerCount = Math.Max(0, _timeTravelItemsHeldByPlayerCount + change);
        // Only a waiting boy reaches. In any other state, a grab or release lowers the hand.
        SetHoldingOutHand(CurrentState == State.WaitingForItem && _timeTravelItemsHeldByPlayerCount > 0);
    }

    void SetHoldingOutHand(bool isHeldOut)
    {
        // A second item grabbed while the hand is out changes nothing, so he does not ask twice.
        // During the pause he may lower the hand but not raise it.
        if (isHeldOut == _isHoldingOutHand || (isHeldOut && !_canHoldOutHand))
            return;

        _isHoldingOutHand = isHeldOut;
        Anim.SetHoldingOutHand(isHeldOut);
        if (!isHeldOut)
        {
            RightHand?.Deactivate();
            if (_TV is not null)
                LookAt?.OverrideTarget(_TV.LookTarget);

            return;
        }

        // He asks in one voice line for a new item and in another while he holds one; in other
        // states he reaches without a word.
        if (CurrentState is State.HoldingItem or State.WaitingForItem)
            _animEventsAudio?.PlayVO(CurrentState == State.HoldingItem ? ASKS_BACK : ASKS);

        RightHand?.Activate();
        // Lets go of the television as his target while the hand is out; lowering the hand brings
        // it back.
        LookAt?.ResetTarget();
    }

    void OnItemAttached(AttachableItem item) => SetState((int)State.HoldingItem);

    void OnItemDetached(AttachableItem item)
    {
        _canHoldOutHand = false;
        // If another item is taken within the two seconds, the earlier call is dropped and the
        // pause starts anew, counted from the last item.
        CancelCalls(SetCanHoldOutHandTrue);
        CallLater(SetCanHoldOutHandTrue, HAND_PAUSE);
        SetState((int)State.WaitingForItem);
    }
}

internal sealed class KidAnimEvents : CharacterAnimEventsBase<KidCharacter>;
