/// <summary>
/// The queen, who holds out one bare foot. A player who fits a shoe on it gets her medal, and can pull the shoe off again later.
/// </summary>
internal sealed class QueenBeeCharacter : CharacterBase
{
    /// <summary>How far on the shoe still is when it comes off in the player's hand. 0 to 1.</summary>
    const float STOLEN_PROGRESS = 0.1f;

    internal required ItemData _ShoeItemData,
        _BeeMedalData;

    /// <summary>The teleport point in front of the queen.</summary>
    internal required VXTeleportPointData _QueenTPData;

    internal required QueenBeeShoeSlider _ShoeSlider;

    /// <summary>The attach point on the queen's foot.</summary>
    internal required ItemAttachPoint _ShoeAttachPoint;

    /// <summary>Lids that sink over the queen's eyes in the keeper's smoke.</summary>
    internal Renderer[] _EyeCovers = [];

    Item _ShoeItem = null!;
    AttachableItem _BeeMedal = null!;
    VXTeleportPoint _QueenTP = null!;
    BeeEyelids _eyelids = null!;
    bool _isPlayerInFrontOfQueen,
        _isPlayerHoldingShoe,
        _isPlayerNearbyWithShoe,
        _isHigh;

    public enum State
    {
        NoShoe = 0,
        PartialShoe = 1,
        ShoeFitted = 2,
        ShoePartiallyStolen = 3,
        ShoeStolen = 4,
    }

    /// <summary>Raised when the player takes the medal out of the queen's hand.</summary>
    public VXCallback OnPlayerTakeMedalFromQueen { get; } = new();

    /// <summary>Reports whether the player stands in front of the queen with the shoe in hand.</summary>
    public VXCallback<bool> OnPlayerNearbyWithShoeUpdated { get; } = new();

    public State CurrentState => (State)CurrentStateIndex;

    public QueenBeeAnim Anim { get; private set; } = null!;

    /// <summary>Whether the queen holds the medal out: from the fitting of the shoe until the player takes the medal.</summary>
    public bool IsPresentingMedal { get; private set; }

    public bool IsPlayerNearbyWithShoe => _isPlayerNearbyWithShoe;

    public override void SetState(int stateIndex)
    {
        base.SetState(stateIndex);
        if (CurrentState >= State.ShoeFitted)
            _ShoeAttachPoint.Deactivate();
    }

    /// <summary>
    /// A shoe that was half pulled off is on again, since nobody holds it any more. One for which the queen still owes her medal has to be
    /// pushed on again.
    /// </summary>
    public override void LoadIntoState(int stateIndex)
    {
        var state = (State)stateIndex == State.ShoePartiallyStolen ? State.ShoeFitted : (State)stateIndex;
        if (state == State.ShoeFitted && _BeeMedal.AttachPoint?.Transform.IsSelfOrDescendantOf(Transform) == true)
            state = State.PartialShoe;

        base.LoadIntoState((int)state);
        ShowShoe(state);
    }

    public override void OverrideInitialState(int stateIndex)
    {
        base.OverrideInitialState(stateIndex);
        ShowShoe((State)stateIndex);
    }

    public void SetIsHigh(bool isHigh)
    {
        if (isHigh == _isHigh)
            return;

        _isHigh = isHigh;
        Anim.SetIsHigh(isHigh);
        _eyelids.Cover(isHigh);
    }

    /// <summary>Moves the medal from the queen's chest to her hand. Called by her clip.</summary>
    public void GrabMedal()
    {
        if (GetBodyAttachPoint(BodyPart.HandLeft) is { } hand)
            _BeeMedal.ForceAttach(hand, forceDetachFirst: true);
    }

    /// <summary>Makes the medal selectable in the queen's hand. Called by her clip.</summary>
    public void HandMedalToPlayer()
    {
        _BeeMedal.InteractiveObject.OnSelectByInteractor.AddCallback(OnMedalGrabbed);
        (_BeeMedal.AttachPoint as ItemAttachPoint)?.SetAttachedObjectsSelectable(true);
    }

    protected override void OnCreate()
    {
        base.OnCreate();
        _ShoeItem = ItemManager.GetItem(_ShoeItemData)!;
        _BeeMedal = ItemManager.GetItem(_BeeMedalData)!.AttachableItem!;
        _QueenTP = VXTeleportManager.GetPoint(_QueenTPData)!;
        _eyelids = new(this, _EyeCovers);
    }

    protected override void OnEnable()
    {
        Hear(BeeSmoker.OnSmokingUpdated, SetIsHigh);
        Hear(_QueenTP.OnPointEntered, OnPlayerEntered);
        Hear(_QueenTP.OnPointExited, OnPlayerExited);
        Hear(_ShoeItem.InteractiveObject.OnSelectByInteractor, OnShoeGrabbed);
        Hear(_ShoeItem.InteractiveObject.OnDeselectByInteractor, OnShoeReleased);
        Hear(_ShoeAttachPoint.OnItemAttached, OnItemAttachedToFoot);
        Hear(_ShoeSlider.OnShoeFitted, OnShoeFitted);
        Hear(_ShoeSlider.OnShoeSlide, OnShoeSlide);
        Hear(_ShoeSlider.InteractiveObject.OnSelectByInteractor, OnSliderGrabbed);
    }

    protected override void OnStart()
    {
        base.OnStart();
        if (!LoadedFromSave && CurrentState == State.NoShoe)
            ShowShoe(State.NoShoe);
    }

    protected override void OnDisable()
    {
        _BeeMedal.InteractiveObject.OnSelectByInteractor.RemoveCallback(OnMedalGrabbed);
    }

    protected override void InitAnimReferences() => Anim = (QueenBeeAnim)_Anim;

    // ---- a player with the shoe

    void OnPlayerEntered()
    {
        _isPlayerInFrontOfQueen = true;
        UpdatePlayerNearbyWithShoe();
    }

    void OnPlayerExited()
    {
        _isPlayerInFrontOfQueen = false;
        UpdatePlayerNearbyWithShoe();
    }

    void OnShoeGrabbed(VXInteractiveObjectBase shoe, VXInteractorBase hand)
    {
        _isPlayerHoldingShoe = true;
        UpdatePlayerNearbyWithShoe();
    }

    void OnShoeReleased(VXInteractiveObjectBase shoe, VXInteractorBase hand)
    {
        _isPlayerHoldingShoe = false;
        UpdatePlayerNearbyWithShoe();
    }

    void UpdatePlayerNearbyWithShoe()
    {
        if (_isPlayerInFrontOfQueen && _isPlayerHoldingShoe)
            LookAt?.OverrideTarget(_ShoeItem.Transform);
        else if (_isPlayerInFrontOfQueen)
            LookAt?.ResetTarget();

        LookAt?.SetLookingAtPlayer(_isPlayerInFrontOfQueen);
        SetPlayerNearbyWithShoe(_isPlayerInFrontOfQueen && _isPlayerHoldingShoe);
    }

    void SetPlayerNearbyWithShoe(bool isNearby)
    {
        if (isNearby == _isPlayerNearbyWithShoe)
            return;

        _isPlayerNearbyWithShoe = isNearby;
        Anim.SetPlayerNearbyWithShoe(isNearby);
        OnPlayerNearbyWithShoeUpdated.Run(isNearby);
    }

    // ---- fitting it

    void OnItemAttachedToFoot(AttachableItem item)
    {
        if (item.Item.Data != _ShoeItemData)
            return;

        // A restored shoe lies on her foot only until the queen's own state is applied.
        _ShoeItem.Object.ActiveSelf = false;
        _ShoeSlider.Show();
        SetState((int)State.PartialShoe);
        Anim.ShoeAttached();
    }

    void OnShoeSlide(float progress)
    {
        Anim.SetShoeProgress(progress);
        if (CurrentState == State.ShoePartiallyStolen && progress < STOLEN_PROGRESS)
            GiveUpShoe();
    }

    void OnShoeFitted()
    {
        switch (CurrentState)
        {
            case State.PartialShoe:
                PresentMedal();
                break;

            case State.ShoePartiallyStolen:
                VXTeleportManager.RemoveLock(this);
                Anim.SetPlayerStealingShoe(false);
                break;

            default:
                return;
        }

        SetState((int)State.ShoeFitted);
        Anim.SetShoeIsFullyOn(true);
    }

    void PresentMedal()
    {
        IsPresentingMedal = true;
        VXTeleportManager.AddLock(this);
        Anim.SetPresentingMedal(true);
        _ShoeSlider.InteractiveObject.LockSelection(this);
    }

    void OnMedalGrabbed(VXInteractiveObjectBase medal, VXInteractorBase hand)
    {
        medal.OnSelectByInteractor.RemoveCallback(OnMedalGrabbed);
        IsPresentingMedal = false;
        OnPlayerTakeMedalFromQueen.Run();
        Anim.SetPresentingMedal(false);
        _ShoeSlider.InteractiveObject.UnlockSelection(this);
        VXTeleportManager.RemoveLock(this);
    }

    // ---- taking it back

    void OnSliderGrabbed(VXInteractiveObjectBase slider, VXInteractorBase hand)
    {
        if (CurrentState != State.ShoeFitted)
            return;

        VXTeleportManager.AddLock(this);
        SetState((int)State.ShoePartiallyStolen);
        Anim.SetPlayerStealingShoe(true);
    }

    void GiveUpShoe()
    {
        _ShoeSlider.InteractiveObject.GetInteractor()?.ForceDeselect();
        var (position, rotation) = (_ShoeSlider.Shoe.Position, _ShoeSlider.Shoe.Rotation);
        _ShoeSlider.Hide();

        _ShoeItem.Object.ActiveSelf = true;
        _ShoeItem.AttachableItem?.ForceDetach(useAttachTimeout: true);
        _ShoeItem.Transform.SetParent(null);
        _ShoeItem.Transform.SetPose(position, rotation);
        _ShoeItem.Transform.MarkTeleport();
        _ShoeItem.InteractiveObject.SetKinematic(false, applyChachedVelocities: false);
        _ShoeItem.InteractiveObject.SetCanBeSelected(true);

        SetState((int)State.ShoeStolen);
        VXTeleportManager.RemoveLock(this);
        Anim.SetPlayerStealingShoe(false);
    }

    /// <summary>Puts foot and shoe into a state that the player didn't bring about just now.</summary>
    void ShowShoe(State state)
    {
        _ShoeAttachPoint.Object.ActiveSelf = state < State.ShoeFitted;
        if (state is State.NoShoe or State.ShoeStolen)
            _ShoeSlider.Hide();
        else
            _ShoeSlider.Show();

        // Half on, it would slip on by itself, and the queen would hold the medal out to nobody.
        if (state is State.PartialShoe or State.ShoeFitted)
            _ShoeSlider.InteractiveObject.SettleIntoLockLocation(
                state == State.ShoeFitted ? QueenBeeShoeSlider.FITTED : QueenBeeShoeSlider.OFF,
                instantly: true,
                speedMultiplier: 1
            );

        Anim.SetShoeIsFullyOn(state == State.ShoeFitted);
    }
}

/// <summary>Receives the events of the queen's clips.</summary>
internal sealed class QueenBeeAnimEvents : CharacterAnimEventsBase<QueenBeeCharacter>
{
    public void GrabMedal_AE() => _Character.GrabMedal();

    public void HandMedalToPlayer_AE() => _Character.HandMedalToPlayer();
}
