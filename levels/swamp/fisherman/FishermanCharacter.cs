using static FishingLocations;

/// <summary>
/// The kid who grew up to be a fisherman. He drives his boat to wherever bait has fallen into the water, and fishes there. Whoever hits
/// him gets his smallest catch in return.
/// </summary>
internal sealed class FishermanCharacter : AdultKidCharacter
{
    const float ARM_BLEND_TIME = 0.25f; // seconds
    const float MAX_LOOK_YAW = 90; // degrees: the pier is abeam of the boat
    const float TURN_TIME = 0.6f; // seconds

    /// <summary>The arm that holds the motor's handle.</summary>
    [RequiredField]
    internal LimbIKController _ArmIK = null!;

    internal required VXInstanceIDData _BoatID,
        _FishingPoleID,
        _SwampWaterID;

    /// <summary>Met while the player looks at the fisherman.</summary>
    internal required ConditionChecker _PlayerGazeCondition;

    [RequiredField]
    internal BodyCollision _BodyCollision = null!;
    internal required ZedAveveRevealer _DuvuvRevealer;

    /// <summary>What the fisherman speaks with.</summary>
    [RequiredField]
    internal RemarkSpeaker _Speaker = null!;

    internal readonly Listeners _Listeners = new();

    FishingBoat _Boat = null!;
    FishingPole _FishingPole = null!;
    SwampWater _SwampWater = null!;
    Vector3 _fishPosition;
    bool _hasWaved,
        _isSpeaking,
        _isHoldingPole;

    /// <summary>The boat sets off once this holds.</summary>
    public bool IsDrivingBoat { get; private set; }

    public FishermanAnim Anim { get; private set; } = null!;

    public bool IsAfloat => _SwampWater.IsHigh;

    /// <summary>There is a creature left to trade.</summary>
    public bool HasCatch => !_DuvuvRevealer.IsComplete;

    public override void ToggleVisibility(bool visible)
    {
        if (!visible && IsVisible)
        {
            LookAt?.SetLookingAtPlayer(false, playerInPosition: false);
            LookAt?.ResetTarget();
            _ArmIK.SetPositionWeight(0);
            SetDownFishingPole();
            // Else the fisherman would come back fishing without a pole, and never take the helm again.
            Anim.SetFishing(false, 0);
        }

        base.ToggleVisibility(visible);
    }

    public void SetDrivingBoat(bool isDriving)
    {
        if (IsDrivingBoat == isDriving)
            return;

        IsDrivingBoat = isDriving;
        TurnInBoat(0);
        _ArmIK.BlendPositionWeight(isDriving ? 1 : 0, ARM_BLEND_TIME);
        Anim.SetDrivingBoat(isDriving);
    }

    public void LookAtFishLocation(bool isLooking)
    {
        if (isLooking)
            LookAt?.OverrideTargetPosition(_fishPosition);

        LookAt?.SetLookingAtPlayer(isLooking, playerInPosition: isLooking);
    }

    /// <summary>Whoever is spoken to or given something is looked at, also past the fisherman's shoulder.</summary>
    public void LookAtPlayer()
    {
        LookAt?.ResetTarget();
        LookAt?.SetLookingAtPlayer(true, playerInPosition: true);
    }

    public void GrabZedAveve()
    {
        if (!HasCatch)
            return;

        LookAtPlayer();
        _DuvuvRevealer.RevealZedAveve();
        if (_DuvuvRevealer.ZedAveve?.Item.AttachableItem is { } creature && GetBodyAttachPoint(BodyPart.HandRight) is { } hand)
            creature.ForceAttach(hand, forceDetachFirst: true);
    }

    public void LaunchZedAveve() => (_DuvuvRevealer.ZedAveve as FishermanZedAveve)?.Launch();

    public void PickUpFishingPole()
    {
        _isHoldingPole = true;
        _FishingPole.AttachToFisherman();
    }

    public void SetDownFishingPole()
    {
        _isHoldingPole = false;
        _FishingPole.AttachToBoat();
    }

    public void OnDriveToNewFishingLocation(BoatLocation location, Vector3 fishPosition)
    {
        Anim.DriveToNextLocation();
        _fishPosition = fishPosition;
    }

    public void OnBoatArrivedAtDestination()
    {
        var isOnTheRight = Vector3.Dot(_fishPosition - Transform.Position, _Boat.Transform.Right) >= 0;
        Anim.SetFishing(true, isOnTheRight ? 1 : -1);
    }

    public void OnSwampWaterStateUpdated(int stateIndex)
    {
        LookAtFishLocation(false);
        SetDownFishingPole();
        SetDrivingBoat(false);
        Anim.SetFishing(false, 0);
        SetState(stateIndex);
    }

    public void OnPlayerAtSwampBottomUpdated(bool isAtBottom)
    {
        if (!isAtBottom)
            _hasWaved = false;

        LookAt?.SetPlayerInPositionForLookAt(isAtBottom);
    }

    public void OnPlayerGazeUpdated(bool isPlayerLooking)
    {
        if (!isPlayerLooking || _hasWaved || _SwampWater.IsHigh || _Boat.TargetBoatLocation is not { IsGatorLocation: true })
            return;

        _hasWaved = true;
        LookAt?.ResetTarget();
        Anim.WaveAtPlayer();
    }

    public void OnHitByObject(BodyCollisionPayload payload)
    {
        if (payload.collisionInfo.Body is { } body && ItemManager.IsItem(body.Object))
            TradeForBait();
    }

    /// <summary>
    /// Throws the player the fisherman's smallest catch, unless it is gone or the boat lies on the bottom. Bait that hits him and then lands
    /// in the boat is paid once.
    /// </summary>
    public void TradeForBait()
    {
        if (IsAfloat && HasCatch && !Anim.IsThrowing)
            Anim.ThrowZedAveve();
    }

    protected override void InitAnimReferences() => Anim = (FishermanAnim)_Anim;

    protected override void OnCreate()
    {
        base.OnCreate();
        _Boat = VXInstanceIDManager.GetComponentOnObject<FishingBoat>(_BoatID)!;
        _FishingPole = VXInstanceIDManager.GetComponentOnObject<FishingPole>(_FishingPoleID)!;
        _SwampWater = VXInstanceIDManager.GetComponentOnObject<SwampWater>(_SwampWaterID)!;
        FishermanDriveBoatOwnedSMB.Initialise(Anim.GetAnimator()!, this);
    }

    protected override void OnEnable()
    {
        base.OnEnable();
        Hear(FishingBoat.OnBoatTargetUpdated, OnDriveToNewFishingLocation);
        Hear(FishingBoat.OnArrivedAtDestination, OnBoatArrivedAtDestination);
        Hear(_SwampWater.OnStateUpdated, OnSwampWaterStateUpdated);
        Hear(_Listeners.OnPlayerAtSwampBottom, OnPlayerAtSwampBottomUpdated);
        Hear(_PlayerGazeCondition.OnConditionsUpdated, OnPlayerGazeUpdated);
        Hear(_BodyCollision.OnHit, OnHitByObject);
    }

    protected override void OnStart()
    {
        base.OnStart();
        _ArmIK.SetTarget(_Boat.MotorHandle);
        _ArmIK.SetRotationWeight(0);
        LookAt?._lookSolver.MaxYaw = MAX_LOOK_YAW;
        StartRoutine(FollowWater());
    }

    protected override void OnTick()
    {
        if (_Speaker.IsTalking == _isSpeaking)
            return;

        _isSpeaking = !_isSpeaking;
        Anim.SetInConversation(_isSpeaking);
        TurnInBoat(_isSpeaking && !IsDrivingBoat ? YawBeyondLook() : 0);
        if (_isSpeaking)
            LookAtPlayer();
        else if (_isHoldingPole)
            LookAtFishLocation(true);
    }

    void TurnInBoat(float yaw)
    {
        Tween.Kill(Transform);
        Tween.LocalRotation(Transform, Rotations.Euler(0, yaw, 0), TURN_TIME).Ease(Ease.InOutSine);
    }

    /// <summary>How many degrees the player is too far round for a look over the shoulder.</summary>
    float YawBeyondLook()
    {
        var toPlayer = _Boat.ArtContainer.DirectionToLocal(Player.instance!.Head.Transform.Position - Transform.Position);
        var yaw = float.RadiansToDegrees(MathF.Atan2(toPlayer.X, toPlayer.Z));
        return yaw - Math.Clamp(yaw, -MAX_LOOK_YAW, MAX_LOOK_YAW);
    }

    IEnumerator FollowWater()
    {
        yield return null;
        SetState(_SwampWater.CurrentStateIndex);
    }

    internal sealed class Listeners
    {
        public BoolEventData? OnPlayerAtSwampBottom;
    }
}
