/// <summary>
/// The kid who grew up to be an astronaut, and has locked himself out of the station. He floats after the player from window to window,
/// helps in mime, and comes in with the puzzle cube once the airlock opens.
/// </summary>
internal sealed class AstronautCharacter : AdultKidCharacter
{
    [SoundName]
    const string JETPACK_SOUND = "Jetpack_Loop";

    // These belong to the astronaut's body, and are set once it stands.

    /// <summary>The point of the body that <see cref="FloatToPosition"/> brings to its target.</summary>
    [RequiredField]
    internal Transform _AlignmentReferencePoint = null!;

    [RequiredField]
    internal AstronautMeshSmushController _SmushController = null!;

    [RequiredField]
    internal ParticleSystemController _JetpackParticles = null!;

    /// <summary>Met while the player looks at the astronaut. Behaviours switch it.</summary>
    [RequiredField]
    internal ConditionChecker _PlayerGazeCondition = null!;

    /// <summary>Needs a row for <see cref="BehaviorState.None"/>, and for each state that is asked for.</summary>
    internal BehaviorDef[] _Behaviors = [];

    internal required FloorData _SpaceStationFloorData;
    internal required ItemData _PuzzleCubeData;

    /// <summary>The object with the <see cref="AstronautAirlockPath"/>, whose last child is the astronaut's place inside.</summary>
    internal required VXInstanceIDData _AirlockPathID;

    /// <summary>What the kid may have given the astronaut to keep.</summary>
    internal ItemData[] _TimeTravelItems = [];

    internal required VXTeleportPointData _ElevatorTPData,
        _StationEntranceTPData;

    internal Movement _WindowMovementSettings = new(),
        _JetpackMovementSettings = new();
    internal readonly Listeners _Listeners = new();

    Floor? _SpaceStationFloor;
    AttachableItem? _PuzzleCube;
    Transform? _InsideSpaceStationLocation;
    Voice? _jetpackSound;
    bool _isHoldingItem;
    int _instanceID;

    public enum State
    {
        InSpace = 0,
        HoldingPuzzleCube = 1,
        InStation = 2,
        InStationTimeTravel = 3,
    }

    [Flags]
    public enum BehaviorState
    {
        None = 0,
        FollowPlayer = 1,
        WindowDrawing = 2,
        TouchingPlasmaBall = 4,
        IndicatingFormula = 8,
        EnteringAirlock = 16,
        InsideStation = 32,
    }

    public enum MovementType
    {
        Window = 0,
        Jetpack = 1,
        Walking = 2,
    }

    public State CurrentState => (State)CurrentStateIndex;

    public BehaviorDef? CurrentBehavior { get; private set; }

    /// <summary>Run with the state of each behaviour that begins.</summary>
    public VXCallback<BehaviorState> OnBehaviorStarted { get; } = new();

    public AstronautAnim Anim { get; private set; } = null!;

    public bool IsPlayerLooking => _PlayerGazeCondition.AllConditionsMet;

    public ConditionChecker PlayerGazeCondition => _PlayerGazeCondition;

    public AstronautMeshSmushController SmushController => _SmushController;

    public Transform AlignmentReferencePoint => _AlignmentReferencePoint;

    public Vector3 AlignmentReferenceLocalPos { get; private set; }

    public Movement JetpackMovementSettings => _JetpackMovementSettings;

    ItemAttachPoint? RightHand => GetBodyAttachPoint(BodyPart.HandRight);

    // ---- behaviours

    /// <summary>
    /// Ends the current behaviour and begins another. While the astronaut is hidden, any other request ends in
    /// <see cref="BehaviorState.None"/>.
    /// </summary>
    /// <returns>False if that is his behaviour already, or must not follow on it. Nothing has changed then.</returns>
    public bool SetBehaviorState(BehaviorState destination)
    {
        if (destination == CurrentBehavior?._state)
            return false;

        if (!IsVisible)
            destination = BehaviorState.None;

        if (CurrentBehavior?.CanTransitionToState(destination) == false)
            return false;

        OverrideBehaviorState(destination);
        return true;
    }

    public void OverrideBehaviorState(BehaviorState state)
    {
        CurrentBehavior?._Behavior?.Deactivate();
        StopFloating();
        CurrentBehavior = GetBehavior(state);
        CurrentBehavior?._Behavior?.Activate();
        OnBehaviorStarted.Run(state);
    }

    public BehaviorDef? GetBehavior(BehaviorState state) => Array.Find(_Behaviors, row => row._state == state);

    public T? GetBehavior<T>(BehaviorState state)
        where T : AstronautBehaviorBase => GetBehavior(state)?._Behavior as T;

    // ---- movement

    /// <summary>Floats until the alignment point is at a point of the world.</summary>
    public Tween FloatToPosition(Vector3 position)
    {
        Tween.Kill(_instanceID);
        Anim.StartFloatMovement();
        return Tween
            .Position(
                Transform,
                position - Vector3.Transform(AlignmentReferenceLocalPos, Transform.Rotation),
                _WindowMovementSettings.maxSpeed
            )
            .SpeedBased()
            .Ease(Ease.InOutSine)
            .Id(_instanceID)
            .OnComplete(Anim.CompleteFloatMovement);
    }

    /// <summary>
    /// The main direction to a point of the world, as the player sees it, who looks at the astronaut through a window: 1 is right or up.
    /// </summary>
    public Vector2 WayTo(Vector3 position)
    {
        var offset = Transform.PointToLocal(position) - AlignmentReferenceLocalPos;
        return Math.Abs(offset.X) >= Math.Abs(offset.Y) ? new Vector2(-Math.Sign(offset.X), 0) : new Vector2(0, Math.Sign(offset.Y));
    }

    public void SetUsingJetpack(bool isUsing)
    {
        Anim.SetUsingJetpack(isUsing);
        if (!isUsing)
        {
            _JetpackParticles.Stop(waitForAllParticlesToDieBeforeDisabling: true);
            _jetpackSound?.FadeOut();
            _jetpackSound = null;
            return;
        }

        _JetpackParticles.Play();
        _jetpackSound ??= VXAudioManager.PlaySound3DFollowTransform(JETPACK_SOUND, Transform);
    }

    public Movement GetMovementSettingsForType(MovementType type) =>
        type switch
        {
            MovementType.Window => _WindowMovementSettings,
            MovementType.Jetpack => _JetpackMovementSettings,
            _ => MovementSettings,
        };

    // ---- held items

    public void SetHoldingOutHand(bool isHoldingOut)
    {
        Anim.SetHoldingOutHand(isHoldingOut);
        RightHand?.SetAttachedObjectsSelectable(isHoldingOut);
    }

    public void AttachPuzzleCubeToHand()
    {
        if (RightHand is { } hand)
            _PuzzleCube?.ForceAttach(hand, forceDetachFirst: true);
    }

    /// <summary>Holds the cube out for the player to take.</summary>
    public void OfferPuzzleCube()
    {
        Anim.HandPlayerPuzzleCube();
        RightHand?.SetAttachedObjectsSelectable(true);
    }

    /// <summary>Puts the cube into the astronaut's hand and offers it, for a level that begins so.</summary>
    public void HoldOutPuzzleCube()
    {
        AttachPuzzleCubeToHand();
        OfferPuzzleCube();
        _PuzzleCube?.InteractiveObject.SetCanBeSelected(true);
    }

    public bool IsTimeTravelItem(ItemData type) => Array.IndexOf(_TimeTravelItems, type) >= 0;

    // ---- state

    public void SetState(State state) => SetState((int)state);

    public override void LoadIntoState(int stateIndex)
    {
        base.LoadIntoState(stateIndex);
        GoToState();
    }

    public override void OverrideInitialState(int stateIndex)
    {
        base.OverrideInitialState(stateIndex);
        GoToState();
    }

    protected override void InitAnimReferences() => Anim = (AstronautAnim)_Anim;

    protected override void OnCreate()
    {
        _instanceID = Id;
        base.OnCreate();
        _SpaceStationFloor = FloorManager.GetFloor(_SpaceStationFloorData);
        _PuzzleCube = ItemManager.GetComponentOnItem<AttachableItem>(_PuzzleCubeData);
        _InsideSpaceStationLocation = VXInstanceIDManager.GetObject(_AirlockPathID)?.Transform.Children[^1];
        AlignmentReferenceLocalPos = Transform.PointToLocal(_AlignmentReferencePoint.Position);
        foreach (var row in _Behaviors)
            row.Init();

        OverrideBehaviorState(BehaviorState.None);
    }

    protected override void OnEnable()
    {
        base.OnEnable();
        Hear(_SpaceStationFloor?.OnElevatorArrived, OnElevatorArrived);
        Hear(_SpaceStationFloor?.OnElevatorDeparted, OnElevatorDeparted);
        Hear(_PlayerGazeCondition.OnConditionsUpdated, Anim.SetPlayerLooking);
        Hear(_PuzzleCube?.InteractiveObject.OnSelectByInteractor, OnPuzzleCubeTaken);
        Hear(RightHand?.OnItemAttached, OnItemAttachedToHand);
        Hear(RightHand?.OnItemDetached, OnItemDetachedFromHand);
        Hear(_Listeners.OnPlayerInControlRoomUpdated, OnPlayerInControlRoomUpdated);
        Hear(VXTeleportManager.OnTeleportComplete, OnTeleportComplete);
    }

    protected override void OnStart()
    {
        base.OnStart();
        if (!LoadedFromSave && CurrentState == State.InSpace)
            _SmushController.ToggleSmush(enabled: true, instantly: true);
    }

    /// <summary>While a level is restored, the television may show the astronaut only after the elevator has arrived.</summary>
    protected override void VisibilityUpdated(bool on)
    {
        if (on && ElevatorManager.ActiveElevator?.CurrentFloor == _SpaceStationFloor)
            OnElevatorArrived();
    }

    void GoToState()
    {
        _SmushController.ToggleSmush(CurrentState == State.InSpace, instantly: true);
        if (CurrentState == State.InSpace)
            return;

        OverrideBehaviorState(BehaviorState.InsideStation);
        if (_InsideSpaceStationLocation is { } inside)
            Transform.SetPose(inside.Position, inside.Rotation);

        if (CurrentState == State.HoldingPuzzleCube)
            HoldOutPuzzleCube();
    }

    void StopFloating()
    {
        Tween.Kill(_instanceID);
        Anim.CompleteFloatMovement();
    }

    void OnElevatorArrived()
    {
        if (CurrentState == State.InSpace)
            SetBehaviorState(BehaviorState.FollowPlayer);
    }

    void OnElevatorDeparted()
    {
        if (CurrentState == State.InSpace)
            SetBehaviorState(BehaviorState.None);
    }

    void OnPuzzleCubeTaken(VXInteractiveObjectBase cube, VXInteractorBase interactor) => SetState(State.InStation);

    void OnItemAttachedToHand(AttachableItem item)
    {
        if (IsTimeTravelItem(item.Item.Data))
        {
            _isHoldingItem = true;
            Anim.SetHoldingItem(true);
        }
        else if (item == _PuzzleCube)
        {
            Anim.SetHoldingPuzzleCube(true);
        }
    }

    void OnItemDetachedFromHand(AttachableItem item)
    {
        if (IsTimeTravelItem(item.Item.Data))
        {
            _isHoldingItem = false;
            Anim.SetHoldingItem(false);
            SetHoldingOutHand(false);
        }
        else if (item == _PuzzleCube)
        {
            Anim.SetHoldingPuzzleCube(false);
        }
    }

    void OnPlayerInControlRoomUpdated(bool isInRoom)
    {
        if (CurrentState == State.InSpace)
            return;

        LookAt?.SetLookingAtPlayer(true, playerInPosition: isInRoom);
        if (CurrentState == State.InStationTimeTravel)
            SetHoldingOutHand(isInRoom && _isHoldingItem);
    }

    void OnTeleportComplete(VXTeleportPoint? start, VXTeleportPoint end)
    {
        if (CurrentBehavior?._state == BehaviorState.FollowPlayer && start?.Data == _ElevatorTPData && end.Data == _StationEntranceTPData)
            Anim.Wave();
    }

    /// <summary>A row of the table that says what may follow on what.</summary>
    /// <param name="_Behavior">Null for a state in which the astronaut does nothing of his own.</param>
    /// <param name="_allowedTransitions">The states that may follow. <see cref="BehaviorState.None"/> always may.</param>
    internal sealed record BehaviorDef(
        BehaviorState _state,
        AstronautBehaviorBase? _Behavior = null,
        BehaviorState _allowedTransitions = (BehaviorState)(-1)
    )
    {
        public void Init() => _Behavior?.Init(_state);

        public bool CanTransitionToState(BehaviorState state) => (_allowedTransitions & state) == state;
    }

    internal sealed class Listeners
    {
        public BoolEventData? OnPlayerInControlRoomUpdated;
    }
}
