/// <summary>Drives the fisherman's animator: his rod, the boat, and what he throws at the player.</summary>
internal sealed class FishermanAnim : CharacterAnim
{
    bool _isFishing,
        _isDriving;

    public bool IsThrowing => GetBool(AnimHashIDs.IS_THROWING_DUVUV_BOOL);

    protected override IEnumerable<int> RequiredParameters =>
        [
            .. base.RequiredParameters,
            AnimHashIDs.IS_FISHING_BOOL,
            AnimHashIDs.FISH_DIRECTION_FLOAT,
            AnimHashIDs.START_FISHING_TRIGGER,
            AnimHashIDs.IS_DRIVING_BOAT_BOOL,
            AnimHashIDs.DRIVE_BOAT_TRIGGER,
            AnimHashIDs.WAVE_TRIGGER,
            AnimHashIDs.IS_THROWING_DUVUV_BOOL,
            AnimHashIDs.DIR_TO_PLAYER_FLOAT,
            AnimHashIDs.THROW_DUVUV_TRIGGER,
        ];

    /// <param name="fishDirection">1 to the boat's right, -1 to its left.</param>
    public void SetFishing(bool isFishing, float fishDirection)
    {
        _isFishing = isFishing;
        SetBool(AnimHashIDs.IS_FISHING_BOOL, isFishing);
        if (!isFishing)
            return;

        SetBool(AnimHashIDs.IS_DRIVING_BOAT_BOOL, false);
        SetFloat(AnimHashIDs.FISH_DIRECTION_FLOAT, fishDirection);
        SetTrigger(AnimHashIDs.START_FISHING_TRIGGER);
    }

    public void SetDrivingBoat(bool isDriving)
    {
        _isDriving = isDriving;
        SetBool(AnimHashIDs.IS_DRIVING_BOAT_BOOL, isDriving);
    }

    public void DriveToNextLocation()
    {
        SetBool(AnimHashIDs.IS_DRIVING_BOAT_BOOL, true);
        // The rod has to be put away first.
        if (_isFishing)
            SetFishing(false, 0);
        else
            SetTrigger(AnimHashIDs.DRIVE_BOAT_TRIGGER);
    }

    /// <summary>Has the fisherman turn round from his float, whose rod he keeps in his hands.</summary>
    public void SetInConversation(bool isInConversation) => SetBool(AnimHashIDs.IS_IN_CONVERSATION_BOOL, isInConversation);

    public void WaveAtPlayer() => SetTrigger(AnimHashIDs.WAVE_TRIGGER);

    public void ThrowZedAveve()
    {
        var animator = GetAnimator()!.Transform;
        var toPlayer = (VXCameraRig.instance.Transform.Position - animator.Position) with { Y = 0 };
        ResetTrigger(AnimHashIDs.HIT_BY_OBJECT_TRIGGER);
        SetBool(AnimHashIDs.IS_THROWING_DUVUV_BOOL, true);
        SetFloat(AnimHashIDs.DIR_TO_PLAYER_FLOAT, Vector3.Dot(animator.Right, toPlayer) >= 0 ? 1 : -1);
        SetTrigger(AnimHashIDs.THROW_DUVUV_TRIGGER);
    }

    /// <summary>
    /// The fisherman doesn't flinch at the helm, nor in the middle of a throw: the boat or the creature would be left hanging.
    /// </summary>
    public override void OnHitByObject(BodyCollisionPayload payload)
    {
        if (!_isDriving && !IsThrowing)
            base.OnHitByObject(payload);
    }
}

/// <summary>Receives the events of the fisherman's clips.</summary>
internal sealed class FishermanAnimEvents : CharacterAnimEventsBase<FishermanCharacter>
{
    public void PickUpFishingPole_AE() => _Character.PickUpFishingPole();

    public void SetDownFishingPole_AE() => _Character.SetDownFishingPole();

    public void LookAtFishLocation_AE(int isLooking) => _Character.LookAtFishLocation(isLooking == 1);

    public void GrabZedAveve_AE() => _Character.GrabZedAveve();

    public void LaunchZedAveve_AE() => _Character.LaunchZedAveve();
}

/// <summary>Tells the fisherman that he is at the helm.</summary>
internal sealed class FishermanDriveBoatOwnedSMB : OwnedSMB<FishermanCharacter>
{
    protected override void OnAdvancedStateEnter(StateInfo state) => Owner?.SetDrivingBoat(true);

    protected override void OnAdvancedStatePreExit(StateInfo state) => Owner?.SetDrivingBoat(false);

    // A state that is cut short has no pre-exit.
    protected override void OnAdvancedStateExit(StateInfo state) => Owner?.SetDrivingBoat(false);
}
