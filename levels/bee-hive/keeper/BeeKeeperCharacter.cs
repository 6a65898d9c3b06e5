/// <summary>
/// The grown kid who keeps bees. The keeper lifts the hive's lid when the player comes in. Whenever the comb is full, he hangs his smoker
/// over it and takes the comb out to admire it. Once the smoker is clogged, the knights chase him away for good.
/// </summary>
internal sealed class BeeKeeperCharacter : AdultKidCharacter
{
    /// <summary>Metres from beside the keeper's face down behind the hive's wall.</summary>
    static readonly Vector3 _wayDown = new(0, -7.5f, 1);

    internal required FloorData _BeeHiveFloorData;
    internal required VXTeleportPointData _BeeHiveEntranceTPData;
    internal required VXInstanceIDData _SmokerID,
        _BeeHiveCeilingID,
        _HoneycombWallID;

    /// <summary>A transform in the keeper's hand, from which smoker and comb hang.</summary>
    internal required Transform _SmokerGrabLocation;

    internal required LimbIKController _ArmIK;
    internal required Transform _SmokerHandTarget,
        _HoneycombWallHandTargetIn,
        _HoneycombWallHandTargetOut;
    internal readonly Delegates _BeeKeeperDelegates = new();

    internal float _honeycombHarvestTime = 30; // seconds

    Floor _BeeHiveFloor = null!;
    VXTeleportPoint _BeeHiveEntranceTP = null!;
    BeeSmoker _Smoker = null!;
    BeeHiveCeiling _BeeHiveCeiling = null!;
    HoneycombWall _HoneycombWall = null!;
    Routine? _harvestRoutine;
    bool _playerOnBeeHiveFloor,
        _harvesting,
        _honeycombWallFilled,
        _isHandlingSmoker,
        _isHandlingHoneycombWall;

    public enum State
    {
        Normal = 0,
        ChasedAway = 1,
    }

    public static VXCallback OnHarvestStart => Shared.HarvestStart;
    public static VXCallback OnHarvestComplete => Shared.HarvestComplete;

    /// <summary>The player has ridden off, and nothing of the harvest was done.</summary>
    public static VXCallback OnHarvestCanceled => Shared.HarvestCanceled;

    /// <summary>The smoker hangs over the comb.</summary>
    public static VXCallback OnSmokerPlaced => Shared.SmokerPlaced;

    public static VXCallback OnSmokerRemoved => Shared.SmokerRemoved;

    /// <summary>The keeper has left for good.</summary>
    public static VXCallback OnChasedAway => Shared.ChasedAway;

    static Callbacks Shared => Run.Get<Callbacks>();

    public VXCallback OnCeilingOpenStart { get; } = new();

    public VXCallback OnCeilingOpenComplete { get; } = new();

    public BeeKeeperAnim Anim { get; private set; } = null!;

    public State CurrentState => (State)CurrentStateIndex;

    public bool IsChasedAway => CurrentState == State.ChasedAway;

    public bool IsReadyForHarvestingSequence =>
        _honeycombWallFilled && _playerOnBeeHiveFloor && !_harvesting && !_Smoker.IsClogged && IsVisible;

    // ---- called by the keeper's clips

    public void OpenCeilingStart() => OnCeilingOpenStart.Run();

    public void OpenCeilingComplete()
    {
        OnCeilingOpenComplete.Run();
        TryToHarvest();
    }

    public void GrabSmokerOutOfStorage()
    {
        _Smoker.Transform.MakeZeroedChildOf(_SmokerGrabLocation);
        _Smoker.Object.ActiveSelf = true;
        ReachForSmokerOnWall();
    }

    public void HookSmokerOnWall()
    {
        OnSmokerPlaced.Run();
        StartRoutine(ReparentAtEndOfFrame(_Smoker.Transform, _BeeHiveFloor.Transform));
    }

    /// <summary>A smoker with a bee stuck in it stays where it hangs.</summary>
    public void DetachSmokerFromWall()
    {
        if (_Smoker.IsClogged)
            return;

        _Smoker.Transform.MakeZeroedChildOf(_SmokerGrabLocation);
        OnSmokerRemoved.Run();
    }

    public void PutAwaySmoker() => _Smoker.Object.ActiveSelf = _Smoker.IsClogged;

    public void GrabHoneycombWall() => StartRoutine(ReparentAtEndOfFrame(_HoneycombWall.Transform, _SmokerGrabLocation));

    public void ReleaseHoneycombWall() => StartRoutine(ReparentAtEndOfFrame(_HoneycombWall.Transform, _BeeHiveFloor.Transform));

    public void ReachForSmokerOnWall() => StartRoutine(ReachForSmoker());

    public void ReachForHoneycombWall() => StartRoutine(ReachForWall());

    public void SetIsHandlingSmoker(bool value) => _isHandlingSmoker = value;

    public void SetIsHandlingHoneycombWall(bool value)
    {
        _isHandlingHoneycombWall = value;
        if (value)
            ReachForHoneycombWall();
    }

    /// <summary>All bees come round, and the keeper is gone for good.</summary>
    public void ChaseAway()
    {
        OnChasedAway.Run();
        ToggleVisibility(false);
    }

    // ---- the harvest

    public void TryToHarvest()
    {
        if (IsReadyForHarvestingSequence)
            SetHarvesting(true);
    }

    public void CancelHarvest()
    {
        StopRoutines();
        Anim.CancelHarvest();
        SetHarvesting(false);
        LetGo();
        // The comb is emptied anew, so it has to be filled again.
        _honeycombWallFilled = false;
        OnHarvestCanceled.Run();
    }

    // ---- state

    public override void LoadIntoState(int stateIndex)
    {
        base.LoadIntoState(stateIndex);
        if (IsChasedAway)
        {
            _HoneycombWall.Object.ActiveSelf = false;
            ToggleVisibility(false);
        }
        else
        {
            PutAwaySmoker();
        }
    }

    public override void ToggleVisibility(bool visible) => base.ToggleVisibility(visible && !IsChasedAway);

    protected override void OnCreate()
    {
        base.OnCreate();
        _BeeHiveFloor = FloorManager.GetFloor(_BeeHiveFloorData)!;
        _BeeHiveEntranceTP = VXTeleportManager.GetPoint(_BeeHiveEntranceTPData)!;
        _Smoker = VXInstanceIDManager.GetComponentOnObject<BeeSmoker>(_SmokerID)!;
        _BeeHiveCeiling = VXInstanceIDManager.GetComponentOnObject<BeeHiveCeiling>(_BeeHiveCeilingID)!;
        _HoneycombWall = VXInstanceIDManager.GetComponentOnObject<HoneycombWall>(_HoneycombWallID)!;
    }

    protected override void OnStart()
    {
        base.OnStart();
        if (!LoadedFromSave)
            PutAwaySmoker();
    }

    protected override void OnEnable()
    {
        base.OnEnable();
        Hear(Elevator.OnArrived, OnElevatorArrived);
        Hear(_HoneycombWall.OnFilled, OnWallFilled);
        Hear(_BeeHiveFloor.OnElevatorArrived, OnPlayerArrived);
        Hear(_BeeHiveFloor.OnElevatorDeparted, OnPlayerDeparted);
        Hear(_BeeHiveEntranceTP.OnPointEntered, OnPlayerEntered);
        Hear(KnightBeeCharacter.OnAttack, OnAttackedByBees);
    }

    protected override void InitAnimReferences() => Anim = (BeeKeeperAnim)_Anim;

    /// <summary>Puts back what the keeper was holding, since his clips no longer do it.</summary>
    protected override void VisibilityUpdated(bool on)
    {
        if (on)
            return;

        StopRoutines();
        LetGo();
        _HoneycombWall.ReturnToDefaultLocation();
        // The bee is stuck in the smoker.
        if (_Smoker.IsClogged || IsChasedAway)
            return;

        if (_Smoker.IsSmoking)
            OnSmokerRemoved.Run();

        _Smoker.Transform.SetParent(_BeeHiveFloor.Transform);
        PutAwaySmoker();
    }

    void SetHarvesting(bool value)
    {
        if (value == _harvesting)
            return;

        _harvesting = value;
        Anim.SetHarvestingHoney(value);
        if (value)
            Restart(ref _harvestRoutine, Harvest());
    }

    IEnumerator Harvest()
    {
        OnHarvestStart.Run();
        _BeeKeeperDelegates.OnHarvestStart?.Invoke();
        var endTime = Time.Now + _honeycombHarvestTime;
        while (Time.Now < endTime && !_Smoker.IsClogged)
            yield return null;

        if (!_Smoker.IsClogged)
            HarvestingComplete();
    }

    void HarvestingComplete()
    {
        OnHarvestComplete.Run();
        _BeeKeeperDelegates.OnHarvestComplete?.Invoke();
        SetHarvesting(false);
        _honeycombWallFilled = false;
    }

    void OnWallFilled()
    {
        _honeycombWallFilled = true;
        TryToHarvest();
    }

    void OnPlayerEntered()
    {
        if (IsVisible && !_BeeHiveCeiling.IsOpen)
            Anim.SetCeilingOpen(true);
    }

    void OnElevatorArrived(Floor floor)
    {
        if (floor.Data != _BeeHiveFloorData && IsVisible && _harvesting)
            CancelHarvest();
    }

    void OnPlayerArrived() => _playerOnBeeHiveFloor = true;

    void OnPlayerDeparted()
    {
        _playerOnBeeHiveFloor = false;
        if (_harvesting)
            _Smoker.CancelLightingBlend();
    }

    void OnAttackedByBees()
    {
        // The keeper takes the comb down behind the hive's wall, or it would hide his face whenever he turns.
        if (_HoneycombWall.Transform.Parent == _SmokerGrabLocation)
            Anim.MoveArm(AnimHashIDs.ARM_IK_TARGET_LERP_FLOAT, -1, 0.9f);
        else
            LetGo();

        SetState((int)State.ChasedAway);
        Anim.AttackedByBees();
    }

    // ---- the keeper's arm

    void LetGo()
    {
        _isHandlingSmoker = _isHandlingHoneycombWall = false;
        _ArmIK.ClearTarget();
        Anim.MoveArm(AnimHashIDs.ARM_IK_WEIGHT_FLOAT, 0, 0);
    }

    IEnumerator ReachForSmoker()
    {
        _ArmIK.SetTarget(_SmokerHandTarget);
        while (_isHandlingSmoker)
        {
            yield return null;
            SetArmWeight();
        }

        _ArmIK.ClearTarget();
    }

    /// <summary>The comb hangs on the hand that is guided to it, so its targets are noted before it moves.</summary>
    IEnumerator ReachForWall()
    {
        var (inPosition, inRotation) = (_HoneycombWallHandTargetIn.Position, _HoneycombWallHandTargetIn.Rotation);
        var (outPosition, outRotation) = (_HoneycombWallHandTargetOut.Position, _HoneycombWallHandTargetOut.Rotation);
        while (_isHandlingHoneycombWall)
        {
            yield return null;
            var lerp = Anim.GetArmIKTargetLerp();
            var (way, down) = (Math.Max(lerp, 0), Math.Max(-lerp, 0));
            // In a curve, at first straight up: the comb clears the smoker and whoever stands in the hall. It turns only as far as it has moved
            // aside, or its end would go through the hive's wall.
            var above = new Vector3(inPosition.X, outPosition.Y, inPosition.Z);
            _ArmIK.SetTargetPositionAndRotation(
                Vector3.Lerp(Vector3.Lerp(outPosition, above, way), Vector3.Lerp(above, inPosition, way), way) + down * _wayDown,
                Quaternion.Slerp(outRotation, inRotation, 1 - (1 - way) * (1 - way))
            );
            SetArmWeight();
        }

        _ArmIK.ClearTarget();
    }

    void SetArmWeight()
    {
        var weight = Anim.GetArmIKWeight();
        _ArmIK.SetPositionWeight(weight);
        _ArmIK.SetRotationWeight(weight);
    }

    static IEnumerator ReparentAtEndOfFrame(Transform thing, Transform parent)
    {
        yield return VXYielders.EndOfFrame;
        thing.SetParent(parent);
    }

    internal sealed class Delegates
    {
        public BasicEventData? OnHarvestStart,
            OnHarvestComplete;
    }

    sealed class Callbacks
    {
        public VXCallback HarvestStart { get; } = new();
        public VXCallback HarvestComplete { get; } = new();
        public VXCallback HarvestCanceled { get; } = new();
        public VXCallback SmokerPlaced { get; } = new();
        public VXCallback SmokerRemoved { get; } = new();
        public VXCallback ChasedAway { get; } = new();
    }
}

internal sealed class BeeKeeperAnim : CharacterAnim
{
    protected override IEnumerable<int> RequiredParameters =>
        [
            .. base.RequiredParameters,
            AnimHashIDs.IS_CEILING_OPEN_BOOL,
            AnimHashIDs.OPEN_CEILING_TRIGGER,
            AnimHashIDs.IS_HARVESTING_HONEY_BOOL,
            AnimHashIDs.HARVEST_HONEY_TRIGGER,
            AnimHashIDs.CANCEL_HARVEST_TRIGGER,
            AnimHashIDs.ATTACKED_BY_BEES_TRIGGER,
            AnimHashIDs.ARM_IK_WEIGHT_FLOAT,
            AnimHashIDs.ARM_IK_TARGET_LERP_FLOAT,
        ];

    public void SetCeilingOpen(bool isOpen) =>
        SetBoolAndTrigger(AnimHashIDs.IS_CEILING_OPEN_BOOL, AnimHashIDs.OPEN_CEILING_TRIGGER, isOpen);

    public void SetHarvestingHoney(bool isHarvesting) =>
        SetBoolAndTrigger(AnimHashIDs.IS_HARVESTING_HONEY_BOOL, AnimHashIDs.HARVEST_HONEY_TRIGGER, isHarvesting);

    public void CancelHarvest() => SetTriggerThenReset(AnimHashIDs.CANCEL_HARVEST_TRIGGER);

    public void AttackedByBees() => SetTrigger(AnimHashIDs.ATTACKED_BY_BEES_TRIGGER);

    /// <summary>Blends a parameter of the arm, for a clip that leads it.</summary>
    /// <param name="blendTime">Seconds.</param>
    public void MoveArm(int parameter, float value, float blendTime) => BlendFloat(parameter, value, blendTime, ease: Ease.InOutSine);

    public float GetArmIKWeight() => GetAnimator()?.GetFloat(AnimHashIDs.ARM_IK_WEIGHT_FLOAT) ?? 0;

    public float GetArmIKTargetLerp() => GetAnimator()?.GetFloat(AnimHashIDs.ARM_IK_TARGET_LERP_FLOAT) ?? 0;
}

/// <summary>Receives the events of the keeper's clips.</summary>
internal sealed class BeeKeeperAnimEvents : CharacterAnimEventsBase<BeeKeeperCharacter>
{
    [SoundName]
    const string SMOKER_SOUND = "Beekeeper_Smoker_Remove",
        WALL_SOUND = "Beekeeper_Wall_Remove";

    internal readonly Delegates _delegates = new();

    public void OpenCeilingStart_AE()
    {
        _Character.OpenCeilingStart();
        _delegates.OnOpenCeilingStartEvent?.Invoke();
    }

    public void OpenCeilingComplete_AE() => _Character.OpenCeilingComplete();

    public void ChasedAwayByBeesComplete_AE() => _Character.ChaseAway();

    public void GrabSmokerOutOfStorage_AE() => _Character.GrabSmokerOutOfStorage();

    public void PutAwaySmoker_AE() => _Character.PutAwaySmoker();

    public void HookSmokerOnWall_AE() => _Character.HookSmokerOnWall();

    public void DetachSmokerFromWall_AE()
    {
        Sound.Play(SMOKER_SOUND);
        _Character.DetachSmokerFromWall();
    }

    public void ReachForSmokerOnWall_AE() => _Character.ReachForSmokerOnWall();

    public void SetIsHandlingSmoker_AE(int value) => _Character.SetIsHandlingSmoker(value == 1);

    public void GrabHoneycombWall_AE()
    {
        Sound.Play(WALL_SOUND);
        _Character.GrabHoneycombWall();
    }

    public void ReleaseHoneycombWall_AE() => _Character.ReleaseHoneycombWall();

    public void SetIsHandlingHoneycombWall_AE(int value) => _Character.SetIsHandlingHoneycombWall(value == 1);

    /// <summary>
    /// Blends the weight with which code leads the keeper's mitten: to the event's amount, within as many hundredths of a second as its
    /// number says.
    /// </summary>
    public void SetArmWeight_AE(ClipEvent clipEvent) =>
        _Character.Anim.MoveArm(AnimHashIDs.ARM_IK_WEIGHT_FLOAT, clipEvent.Float, clipEvent.Int / 100f);

    /// <summary>
    /// Moves the comb between the keeper's face, at 0, and its place in the hive, at 1. See <see cref="SetArmWeight_AE"/>.
    /// </summary>
    public void MoveComb_AE(ClipEvent clipEvent) =>
        _Character.Anim.MoveArm(AnimHashIDs.ARM_IK_TARGET_LERP_FLOAT, clipEvent.Float, clipEvent.Int / 100f);

    internal sealed class Delegates
    {
        public BasicEventData? OnOpenCeilingStartEvent;
    }
}
