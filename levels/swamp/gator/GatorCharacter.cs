/// <summary>
/// The gator, who owns a shoe. He carries it on his nose, and takes it to his sofa on the bottom as soon as somebody looks at it. Down
/// there he hides it from whoever comes, until a boat lies on him. Without it he sulks, and gives a creature to have it back.
/// </summary>
internal sealed class GatorCharacter : CharacterBase, IRecipient
{
    const float RETURN_DELAY = 0.25f; // seconds
    const float GRAB_TIME = 0.18f; // seconds in which the shoe comes to the gator's hand

    internal required FloorData _SwampFloorData;
    internal required AttachPointData _CoffeeTableAttachPointData;
    internal required ItemData _ShoeItemData;

    /// <summary>Where the shoe sits while the gator hides.</summary>
    [RequiredField]
    internal Transform _handShoeAttachPoint = null!;

    /// <summary>Active only while the gator swims.</summary>
    internal required SceneObject _PlayerShoeInteractionConditions;

    internal required VXTeleportPointData _swampBottomPointData;
    internal required CharacterData _QueenBeeData;
    internal required VXInstanceIDData _SwampWaterID;
    internal required ZedAveveRevealer _BreadChipDuvuvRevealer,
        _ShoeDuvuvRevealer;

    /// <summary>Items for which the gator flicks a creature out of the water.</summary>
    internal ItemData[] _BreadChipDuvuvAcceptedItems = [];

    internal readonly Delegates _Delegates = new();
    internal readonly Listeners _Listeners = new();

    AttachableItem _ShoeItem = null!;
    ItemAttachPoint _CoffeeTableAttachPoint = null!;
    Floor? _SwampFloor;
    QueenBeeCharacter? _QueenBee;
    SwampWater _SwampWater = null!;
    VXTeleportPoint _bottomPoint = null!;
    bool _isInCave,
        _isInProcessOfRevealingZedAveve;
    Routine? _returnFromCaveRoutine;

    public enum State
    {
        Swimming = 0,
        Lounging = 1,
        Sulking = 2,
        Disabled = 3,
    }

    public State CurrentState => (State)CurrentStateIndex;

    /// <summary>Whether the player has ever taken the shoe. From then on the gator leaves it alone.</summary>
    public bool PlayerHasShoe { get; private set; }

    public bool IsPinnedByBoat { get; private set; }

    public bool IsSulking => CurrentState == State.Sulking;

    /// <summary>On his rock he is out of reach, and wants things thrown.</summary>
    bool IRecipient.TakesByHand => !IsSulking;

    /// <summary>Whether the gator has given his creature for the shoe. That creature is away at night.</summary>
    public bool HasShoeBack => _ShoeDuvuvRevealer is { Enabled: true, IsComplete: true };

    public bool IsInCave => _isInCave || IsSulking;

    /// <summary>Runs when the gator feels for the creature in the water, after the shoe has come back.</summary>
    public VXCallback OnGrabZedAveve { get; } = new();

    public VXCallback OnLaunchZedAveve { get; } = new();

    public GatorAnim Anim { get; private set; } = null!;

    public override void SetState(int stateIndex)
    {
        base.SetState(stateIndex);
        _PlayerShoeInteractionConditions.ActiveSelf = CurrentState == State.Swimming;
        // Only the gator's state is saved, and he lets go of the shoe for these two alone.
        PlayerHasShoe |= CurrentState is State.Disabled or State.Sulking;
        if (IsSulking && IsPinnedByBoat)
            SetPinnedByBoat(false);
    }

    // ---- the boat and the tide

    public void SetPinnedByBoat(bool isPinned)
    {
        if (isPinned == IsPinnedByBoat)
            return;

        IsPinnedByBoat = isPinned && !IsSulking;
        Anim.SetPinnedByBoat(IsPinnedByBoat);
        _Delegates.OnPinnedByBoatUpdated?.Invoke(IsPinnedByBoat);
        if (!IsSulking)
            _CoffeeTableAttachPoint.SetAttachedObjectsSelectable(IsPinnedByBoat);
    }

    public void ForceIntoLoungeState()
    {
        SetState((int)State.Lounging);
        MoveShoeToCoffeeTable();
    }

    /// <summary>Ends the gator's dive. Called by his clip, which may still be playing after another state has begun.</summary>
    public void MoveToSwampBottom()
    {
        if (CurrentState == State.Swimming)
            SetState((int)State.Lounging);
    }

    // ---- the shoe

    /// <summary>Does nothing once the player has had the shoe, who may be holding it.</summary>
    public void MoveShoeToCoffeeTable()
    {
        if (PlayerHasShoe)
            return;

        Tween.Kill(this);
        _ShoeItem.ForceAttach(_CoffeeTableAttachPoint, forceDetachFirst: true);
    }

    /// <summary>
    /// Takes the shoe into the gator's hand, or puts it back. It counts as lying on the table all the while, and is saved there.
    /// </summary>
    public void GrabShoe(bool grab)
    {
        if (PlayerHasShoe)
            return;

        if (!grab)
        {
            MoveShoeToCoffeeTable();
            return;
        }

        var shoe = _ShoeItem.Transform;
        shoe.SetParent(_handShoeAttachPoint);
        Tween.Kill(this);
        Tween.LocalPosition(shoe, Vector3.Zero, GRAB_TIME).Target(this);
        Tween.LocalRotation(shoe, Quaternion.Identity, GRAB_TIME).Target(this);
    }

    public void GrabShoeFromUnderWater()
    {
        if (GetBodyAttachPoint(BodyPart.HandRight) is { } hand)
            _ShoeItem.ForceAttach(hand);
    }

    // ---- the creatures

    public void GrabShoeZedAveve() => OnGrabZedAveve.Run();

    public void LaunchShoeZedAveve() => OnLaunchZedAveve.Run();

    public void SetInProcessOfRevealingZedAveve(bool isRevealing) => _isInProcessOfRevealingZedAveve = isRevealing;

    /// <summary>Puts the shoe away for good.</summary>
    public void FinishCelebration()
    {
        _ShoeItem.ForceDetach(useAttachTimeout: true);
        _ShoeItem.Object.ActiveSelf = false;
        Anim.SetHasShoeBack(true);
        SetInProcessOfRevealingZedAveve(false);
    }

    public bool IsBreadChipDuvuvAcceptedItem(Item item) => Array.IndexOf(_BreadChipDuvuvAcceptedItems, item.Data) >= 0;

    // ---- listeners

    public void OnPlayerReachingForShoe(bool isReaching)
    {
        if (!isReaching)
            return;

        Anim.EatShoe();
        _Delegates.OnStealShoe?.Invoke();
    }

    public void OnPlayerFocusedSwampBottom(bool isFocused)
    {
        if (IsPinnedByBoat || IsSulking)
            return;

        if (!isFocused)
        {
            Restart(ref _returnFromCaveRoutine, ReturnFromCave());
            return;
        }

        // The player has only glanced aside.
        StopRoutine(_returnFromCaveRoutine);

        // In the middle of a retreat the gator has no time to reach for the shoe.
        if (!Anim.HideInCave())
            GrabShoe(true);

        _isInCave = true;
    }

    public void OnPlayerLeaveSwampBottom() => OnPlayerFocusedSwampBottom(false);

    public void OnShoeGrabbedByPlayer(VXInteractiveObjectBase shoe, VXInteractorBase interactor)
    {
        Tween.Kill(this);
        PlayerHasShoe = true;
        if (CurrentState == State.Lounging)
            SetState((int)State.Disabled);
    }

    public void OnItemHitWater(Item? item)
    {
        if (CurrentState == State.Swimming || item is null)
            return;

        if (!_BreadChipDuvuvRevealer.IsComplete && !_isInProcessOfRevealingZedAveve && IsBreadChipDuvuvAcceptedItem(item))
        {
            SetInProcessOfRevealingZedAveve(true);
            _BreadChipDuvuvRevealer.RevealZedAveve();
            Anim.FlickZedAveve();
        }

        if (IsSulking && !_ShoeDuvuvRevealer.IsComplete && !_isInProcessOfRevealingZedAveve && item.Data == _ShoeItemData)
        {
            SetInProcessOfRevealingZedAveve(true);
            _ShoeDuvuvRevealer.RevealZedAveve();
            Anim.CelebrateShoe();
        }
    }

    public void OnPlayerTakeMedalFromQueen() => SetState((int)State.Sulking);

    /// <summary>Once the player has taken the shoe, the gator is gone on the next visit. When he sulks, he is back.</summary>
    public void OnElevatorArrivedInSwamp()
    {
        // The boat may be about to come down on the gator.
        if (LevelRestorer.IsRestoring)
            return;

        if (CurrentState == State.Disabled && !IsPinnedByBoat)
            ToggleVisibility(false);
        else if (IsSulking)
            ToggleVisibility(true);
    }

    public void OnSwampWaterStateUpdated(int waterState) => StartRoutine(FollowWater(waterState));

    // ---- lifecycle

    protected override void InitAnimReferences() => Anim = (GatorAnim)_Anim;

    protected override void OnCreate()
    {
        base.OnCreate();
        _CoffeeTableAttachPoint = new AttachPointReference(_CoffeeTableAttachPointData).Component!;
        _ShoeItem = ItemManager.GetItem(_ShoeItemData)!.AttachableItem!;
        _SwampFloor = FloorManager.GetFloor(_SwampFloorData);
        _QueenBee = CharacterManager.GetCharacter<QueenBeeCharacter>(_QueenBeeData);
        _SwampWater = VXInstanceIDManager.GetComponentOnObject<SwampWater>(_SwampWaterID)!;
        _bottomPoint = VXTeleportManager.GetPoint(_swampBottomPointData)!;
        if (Anim.GetAnimator() is not { } animator)
            return;

        RevealingZedAveveCompleteSMB.Initialise(animator, this);
        FinishCelebrationSMB.Initialise(animator, this);
    }

    protected override void OnEnable()
    {
        Hear(_Listeners.OnPlayerReachingForShoe, OnPlayerReachingForShoe);
        Hear(_Listeners.OnItemHitWater, OnItemHitWater);
        Hear(_bottomPoint.OnPointFocusChanged, OnPlayerFocusedSwampBottom);
        Hear(_bottomPoint.OnPointExited, OnPlayerLeaveSwampBottom);
        Hear(_ShoeItem.InteractiveObject.OnSelectByInteractor, OnShoeGrabbedByPlayer);
        Hear(_SwampFloor?.OnElevatorArrived, OnElevatorArrivedInSwamp);
        Hear(_QueenBee?.OnPlayerTakeMedalFromQueen, OnPlayerTakeMedalFromQueen);
        Hear(_SwampWater.OnStateUpdated, OnSwampWaterStateUpdated);
    }

    /// <summary>Waits a frame, in which the gator himself may be restored.</summary>
    IEnumerator FollowWater(int waterState)
    {
        yield return null;
        if (CurrentState == State.Swimming && waterState == SwampWater.LOW)
            ForceIntoLoungeState();
    }

    /// <summary>Comes out again, unless the player was only on the way down.</summary>
    IEnumerator ReturnFromCave()
    {
        yield return VXYielders.WaitForSeconds(RETURN_DELAY);
        while (VXFade.IsFading())
            yield return null;

        if (VXTeleportManager.GetCurrentPoint() == _bottomPoint)
        {
            Log.Info("Staying in cave");
            yield break;
        }

        Log.Info("Player unfocused and is not in the swamp bottom!");
        Anim.LeaveCave();
        _isInCave = false;
    }

    internal sealed class Listeners
    {
        public BoolEventData? OnPlayerReachingForShoe;
        public ItemEventData? OnItemHitWater;
    }

    internal sealed class Delegates
    {
        public BoolEventData? OnPinnedByBoatUpdated;

        /// <summary>Raised as the gator takes the shoe away.</summary>
        public BasicEventData? OnStealShoe;
    }
}
