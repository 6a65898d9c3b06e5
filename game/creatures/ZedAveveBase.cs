/// <summary>
/// One of the creatures that hide in the building. It is an item that watches the player and can be petted. Its state is saved twice:
/// in its level's record, and in the slot's list, where it never falls. The <see cref="CreatureBuilder"/> sets all references.
/// </summary>
internal abstract class ZedAveveBase : StateMachine
{
    const float MIN_DIST_FOR_LOOK = 100; // square metres
    const float PLAYER_LOOK_FOV = 85; // degrees to either side
    const float SQR_PET_RADIUS = 0.0064f; // square metres, from the palm to the body's centre
    const float MAX_SETTLED_TILT = 30; // degrees

    [RequiredField]
    internal ZedAveveData _Data = null!;

    [RequiredField]
    internal Item _Item = null!;

    [RequiredField]
    internal ZedAveveAnim _Anim = null!;

    [RequiredField]
    internal LookAtPlayerIK _LookAt = null!;

    [RequiredField]
    internal SkinnedRenderer _Renderer = null!;

    [RequiredField]
    internal AttachPointData _ChuteAttachPointData = null!;

    /// <summary>The reference point for grabbing and petting.</summary>
    [RequiredField]
    internal Transform _BodyCenter = null!;

    internal bool _visibleInHiddenState = true;

    /// <summary>An invisible creature is also kinematic, and without colliders.</summary>
    internal bool _visibilityTogglesColliders;

    /// <summary>The object that holds the animator and the body.</summary>
    protected SceneObject _ArtContainer = null!;

    protected State _currentState;

    /// <summary>Null if the creature was revealed without one.</summary>
    protected ZedAveveRevealer? _revealer;

    ParticleSystemController? _HeartParticles;
    CharacterAnimEventsAudio? _characterAudio;
    Routine? _lookRoutine,
        _pettingRoutine;
    Vector4 _startingRimValues;
    bool _isBeingPet,
        _canBePet = true,
        _isPlayerNearby;

    /// <summary>
    /// A creature counts as collected from <see cref="Deposited"/> on. Only the slot's record ever reaches <see cref="InDaycare"/>.
    /// </summary>
    public enum State
    {
        Hidden = 0,
        Revealed = 1,
        Deposited = 2,
        InDaycare = 3,
    }

    public ZedAveveData Data => _Data;

    public Item Item => _Item;

    public LookAtPlayerIK LookAt => _LookAt;

    protected VXPhysicsInteractiveObject InteractiveObject => _Item.InteractiveObject;

    protected static Vector3 PlayerPosition => VXCameraRig.instance.Transform.Position;

    /// <summary>Does nothing unless the creature is hidden. The kind's reveal routine makes it selectable.</summary>
    public void Reveal(ZedAveveRevealer? revealer)
    {
        if (_currentState != State.Hidden)
            return;

        _revealer = revealer;
        StartRoutine(RevealRoutine().WithoutSaving());
        SetState(State.Revealed);
    }

    /// <summary>A change of state in play, which also requests a save.</summary>
    public void SetState(State state)
    {
        SetState((int)state);
        SessionManager.instance?.RequestSave();
    }

    public override void SetState(int stateIndex)
    {
        base.SetState(stateIndex);
        SessionManager.instance?.UpdateZedAveveSaveData(this);
        _Anim.SetState(stateIndex);
        _currentState = (State)stateIndex;
        if (_currentState == State.Hidden)
            ToggleVisibility(_visibleInHiddenState);

        if (_currentState != State.Revealed)
            return;

        ToggleVisibility(true);
        CheckForPlayerNearby(PlayerPosition);
    }

    public override void LoadIntoState(int stateIndex)
    {
        base.LoadIntoState(stateIndex);
        if (_currentState >= State.Deposited)
            Object.ActiveSelf = false;
        else if (_currentState == State.Revealed)
        {
            InteractiveObject.SetCanBeSelected(true);
            _Anim.Rest();
        }
    }

    public void ToggleVisibility(bool visible)
    {
        _ArtContainer.ActiveSelf = visible;
        if (!_visibilityTogglesColliders)
            return;

        InteractiveObject.ToggleColliders(visible);
        if (!visible)
            InteractiveObject.SetKinematic(true, applyChachedVelocities: false);
    }

    public void SetCanBePet(bool canBePet) => _canBePet = canBePet;

    public void SetCanBePetTrue() => SetCanBePet(true);

    public void MakeGhostDuvuv() => _Renderer.Material = _Data.GhostDuvuvMaterial;

    public void CheckForPlayerNearby(Vector3 playerPos) =>
        SetPlayerNearby(Vector3.DistanceSquared(Transform.Position, playerPos) < MIN_DIST_FOR_LOOK);

    /// <summary>The animator wrapper that this kind needs, for the builder to add.</summary>
    internal abstract ZedAveveAnim CreateAnim();

    protected override void OnCreate()
    {
        InitAnimReferences();
        _ArtContainer = _Anim.GetAnimator()!.Object;
        base.OnCreate();
        _HeartParticles = Object.GetInChildren<ParticleSystemController>(includeInactive: true);
        _characterAudio = Object.GetInChildren<CharacterAnimEventsAudio>(includeInactive: true);
        _startingRimValues = _Renderer.GetValue(ShaderProps.RIM_SPREAD_SOFTNESS_OPACITY);
    }

    protected override void OnEnable()
    {
        Hear(InteractiveObject.OnSelectByInteractor, OnGrabbed);
        Hear(InteractiveObject.OnDeselectByInteractor, OnReleased);
        Hear(InteractiveObject.OnHoverEnterByInteractor, OnHovered);
        Hear(InteractiveObject.OnSettleComplete, OnSettled);
        Hear(InteractiveObject.OnObjectThrown, OnThrown);
        Hear(_Item.AttachableItem?.OnAttached, OnAttached);
        Hear(_Item.AttachableItem?.OnDetached, StopDarkening);
        Hear(VXTeleportManager.OnTeleportComplete, OnTeleportComplete);
        if (_Item.IsInInventory)
            SetPlayerNearby(true);
    }

    protected override void OnStart()
    {
        base.OnStart();
        CheckForPlayerNearby(PlayerPosition);
        StartRoutine(LateStart());
    }

    protected override void OnDisable()
    {
        StopDarkening();
        StopRoutine(_pettingRoutine);
        SetBeingPet(false);
        SetCanBePet(true);
        SetPlayerNearby(false);
    }

    protected override void SetType() => StateMachineType = Type.ZedAveve;

    /// <summary>Takes <see cref="_Anim"/> as the kind's own type of wrapper.</summary>
    protected abstract void InitAnimReferences();

    /// <summary>The kind's way out of its hiding place. Its first step runs while the state is still hidden.</summary>
    protected abstract IEnumerator RevealRoutine();

    IEnumerator LateStart()
    {
        yield return null;
        if (WasCollectedBefore())
            MakeGhostDuvuv();

        if (_currentState != State.Revealed)
            yield break;

        // By then the restored attach points have had their say.
        yield return VXYielders.WaitForSeconds(0.5f);
        InteractiveObject.SetCanBeSelected(true);
        // Some are held in place until they come out.
        if (_Item.AttachableItem is not { IsAttached: true } && !InteractiveObject.HasInteractor())
            InteractiveObject.SetKinematic(false, applyChachedVelocities: false);
    }

    /// <summary>Whether the slot has the creature collected, and the level's own record lags behind: the level has begun anew.</summary>
    bool WasCollectedBefore()
    {
        if (_Data.LevelData != LevelManager.instance?.ActiveLevel || !_Data.IsCollected)
            return false;

        var levelRecord = SessionManager
            .instance?.GetSessionData()
            .GetSaveDataByLevel(_Data.LevelData)
            ?.GetAllStateMachineSaveDataOfType(Type.ZedAveve)
            .Find(record => record.id == _Data.VXID.ID);
        return levelRecord is null || levelRecord.stateIndex < (int)_Data.SavedState;
    }

    // ---- looking

    void OnTeleportComplete(VXTeleportPoint? start, VXTeleportPoint end)
    {
        if (!InteractiveObject.HasInteractor())
            CheckForPlayerNearby(end.Transform.Position);
    }

    void SetPlayerNearby(bool isNearby)
    {
        if (isNearby == _isPlayerNearby)
            return;

        _isPlayerNearby = isNearby;
        _LookAt.SetPlayerInPositionForLookAt(isNearby);
        if (isNearby && Object.ActiveInHierarchy)
            StartOnce(ref _lookRoutine, CheckForPlayerInViewRoutine());
    }

    IEnumerator CheckForPlayerInViewRoutine()
    {
        while (_isPlayerNearby)
        {
            var isInView =
                Vectors.Angle(VXCameraRig.instance.GetCenter().Position - _BodyCenter.Position, Transform.Forward) < PLAYER_LOOK_FOV;
            if (isInView != _LookAt.IsLookingAtPlayer)
                _LookAt.SetLookingAtPlayer(isInView);

            yield return VXYielders.WaitForSeconds(0.25f);
        }

        _LookAt.SetLookingAtPlayer(false);
    }

    // ---- handling

    void OnGrabbed(VXInteractiveObjectBase obj, VXInteractorBase interactor)
    {
        if (interactor is not VXInteractorHand hand)
            return;

        // The creature may be in the middle of righting itself.
        Tween.Kill(this);
        if (!_LookAt.IsLookingAtPlayer)
            _LookAt.SetLookingAtPlayer(true);

        var towardsHand = (hand.interactionCenter.Position - _BodyCenter.Position).Normalized();
        _Anim.SetHeld(true, Vector3.Dot(towardsHand, _BodyCenter.Up), Vector3.Dot(towardsHand, _BodyCenter.Forward));
        _characterAudio?.PlayVO("zedAveve_huh");
    }

    void OnReleased(VXInteractiveObjectBase obj, VXInteractorBase interactor)
    {
        // The opening hand is still near enough to count as petting.
        SetCanBePet(false);
        CallLater(SetCanBePetTrue, 0.3f);
        _Anim.SetHeld(false, 0, 0);
    }

    void OnThrown(VXInteractiveObjectBase obj, VXInteractorBase? interactor) => _characterAudio?.PlayVO("zedAveve_surprise");

    void OnSettled()
    {
        if (Vectors.Angle(Transform.Up, Vector3.UnitY) > MAX_SETTLED_TILT)
            _Anim.Settle(withSound: true);

        if (InteractiveObject.HasRigidbody && !InteractiveObject.HasInteractor())
            Tween.Rotation(Transform, Rotations.Euler(0, Transform.Euler.Y, 0), 0.5f).Ease(Ease.OutBounce).Target(this);
    }

    // ---- petting

    void OnHovered(VXInteractiveObjectBase obj, VXInteractorBase interactor)
    {
        if (!_Item.IsInInventory)
            StartOnce(ref _pettingRoutine, CheckForPettingRoutine());
    }

    IEnumerator CheckForPettingRoutine()
    {
        while (InteractiveObject.IsHoveredByHand)
        {
            if (_canBePet)
                FeelNearestPalm();

            yield return null;
        }

        SetBeingPet(false);
    }

    void FeelNearestPalm()
    {
        const float PURR_RATE = 4; // hertz
        var (nearest, minSqrDistance) = ((VXInteractorHand?)null, SQR_PET_RADIUS);
        for (var i = 0; i < InteractiveObject.HoveringInteractors.Count; i++)
        {
            // A hand that holds the creature doesn't stroke it.
            if (InteractiveObject.HoveringInteractors[i] is not VXInteractorHand hand || hand == InteractiveObject.GetInteractor())
                continue;

            var sqrDistance = Vector3.DistanceSquared(hand.PalmLocation.Position, _BodyCenter.Position);
            if (sqrDistance < minSqrDistance)
                (nearest, minSqrDistance) = (hand, sqrDistance);
        }

        SetBeingPet(nearest is not null);
        if (nearest is not null)
            VXInput.SetRumble(nearest.controller, float.Lerp(0.1f, 0.25f, (MathF.Sin(MathF.Tau * PURR_RATE * Time.SinceLoad) + 1) / 2));
    }

    void SetBeingPet(bool isBeingPet)
    {
        if (isBeingPet == _isBeingPet)
            return;

        _isBeingPet = isBeingPet;
        _Anim.SetBeingPet(isBeingPet);
        if (!isBeingPet || _HeartParticles is null)
            return;

        _HeartParticles.Transform.Rotation = Quaternion.Identity;
        _HeartParticles.PlayForDuration(1);
    }

    // ---- in the chute

    void OnAttached()
    {
        Tween.Kill(this);
        if (_Item.AttachableItem!.AttachPoint is ItemAttachPoint point && point.Data == _ChuteAttachPointData)
            ZedAveveChute.OnChuteDoorMove.AddCallback(OnChuteDoorMove);
    }

    void OnChuteDoorMove(float movement, float normalized) => SetBrightness(ZedAveveChute.BrightnessAt(normalized));

    void StopDarkening()
    {
        if (ZedAveveChute.OnChuteDoorMove.RemoveCallback(OnChuteDoorMove))
            SetBrightness(1);
    }

    void SetBrightness(float brightness)
    {
        _Renderer.Color = Color.Lerp(ZedAveveChute.DARK_COLOR, _Renderer.Material.Color, brightness);
        _Renderer.SetInstancedProperty(
            ShaderProps.RIM_SPREAD_SOFTNESS_OPACITY,
            _startingRimValues with
            {
                Z = _startingRimValues.Z * brightness,
            }
        );
    }
}

/// <summary>The base of a kind of creature, which names its animator wrapper and supplies its reveal routine.</summary>
internal abstract class ZedAveveBase<TAnim> : ZedAveveBase
    where TAnim : ZedAveveAnim, new()
{
    public TAnim Anim { get; private set; } = null!;

    internal override ZedAveveAnim CreateAnim() => new TAnim();

    protected override void InitAnimReferences() => Anim = (TAnim)_Anim;
}
