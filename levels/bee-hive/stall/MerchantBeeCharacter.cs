/// <summary>
/// The bee behind the stall, which holds out a mitten for the items on its menu: a seed buys its stinger, a sunflower buys honey, and a
/// chip buys a creature while the hall is full of smoke. It also hands out the balls of the game next to the stall, and the prize.
/// </summary>
internal sealed partial class MerchantBeeCharacter : BeeCharacter<MerchantBeeAnim>
{
    const float APPROACH_DISTANCE = 0.5f; // metres: farther on, the belly would lie in the bowl
    const float APPROACH_SPEED = 1; // metres a second
    const float SECONDS_TO_SETTLE = 0.8f;

    const float MAX_LOOK_PITCH = 5; // degrees: leaning forward as well, a bowed face would be hidden by the collar and the tap

    [SoundName]
    const string GIVE_SOUND = "Bee_Give";

    /// <summary>The frog, whose state the merchant's animator follows.</summary>
    internal required CharacterData _FrogData;

    /// <summary>Reveals the creature that a chip buys.</summary>
    internal required ZedAveveRevealer _BreadChipDuvuvRevealer;

    /// <summary>The prize of the game.</summary>
    internal required ZedAveveData _MiniGameZedAveve;

    internal required ItemData _SunflowerSeedData,
        _SunflowerData,
        _BreadChipData,
        _StingerData;
    internal readonly Listeners _Listeners = new();

    readonly HavrelHand?[] _Hands = new HavrelHand?[2];
    CharacterBase? _Frog;
    SunflowerSeed? _SunflowerSeed;
    AttachableItem _Stinger = null!;
    HoneycombGameZedAveve? _HoneycombGameZedAveve;
    Vector3 _defaultPosition,
        _interactWithPlayerPosition;

    Item? _playerHeldItem;
    VXInteractiveObjectBase? _offeredObject;
    bool _isHoldingOutHand,
        _isPlayerStandingAtMerchantTable,
        _hasEatenBreadChip;

    public enum State
    {
        HasStinger = 0,
        StingerMissing = 1,
        HasSunflower = 2,
        HoneycombMiniGame = 3,
    }

    enum Currency
    {
        None = -1,
        Seed = 0,
        Sunflower = 1,
        BreadChip = 2,
    }

    /// <summary>Raised when the player has paid.</summary>
    public VXCallback OnGivenCurrencyItem { get; } = new();

    /// <summary>Raised when the player has put something that the merchant wants beside his mitten.</summary>
    public VXCallback OnPaidBesideHand { get; } = new();

    public bool HasStinger => CurrentStateIndex == (int)State.HasStinger;

    /// <summary>Whether the merchant holds something out for the player to take.</summary>
    public bool IsOffering => _offeredObject is not null;

    public bool IsPlayerStandingAtMerchantTable => _isPlayerStandingAtMerchantTable;

    ItemAttachPoint RightHand => GetBodyAttachPoint(BodyPart.HandRight)!;

    // ---- what the player brings

    /// <summary>Judges what is in the player's hands as if it had just been taken. Otherwise only the last thing taken counts.</summary>
    public void ReconsiderHeldItems()
    {
        foreach (var hand in _Hands)
        {
            if (hand?.HeldItem is { } item && FindCurrency(item) != Currency.None)
                OnItemSelected(item);
        }
    }

    public bool IsCurrencyItem(AttachableItem item, out int index)
    {
        index = (int)FindCurrency(item.Item);
        return index >= 0;
    }

    public void HoldOutHandToReceiveItem(bool on)
    {
        if (on == _isHoldingOutHand)
            return;

        _isHoldingOutHand = on;
        if (on)
        {
            LookAt?.OverrideTarget(_playerHeldItem!.Transform);
            RightHand.Activate();
            Anim.HoldOutHand();
        }
        else
        {
            LookAt?.ResetTarget();
            RightHand.Deactivate();
            if (RightHand.AttachedItem is null)
                Anim.SetIsHoldingOutHand(false);
        }

        AdjustPosition(on);
    }

    /// <summary>Leans over the counter, or back behind it.</summary>
    public void AdjustPosition(bool closeToPlayer)
    {
        Tween.Kill(Transform);
        Tween
            .Position(Transform, closeToPlayer ? _interactWithPlayerPosition : _defaultPosition, APPROACH_SPEED)
            .SpeedBased()
            .Ease(Ease.OutSine)
            .Target(Transform);
    }

    public bool Wants(Item item) =>
        FindCurrency(item) switch
        {
            Currency.Seed => HasStinger,
            Currency.Sunflower => true,
            Currency.BreadChip => IsHigh && !_hasEatenBreadChip && !_BreadChipDuvuvRevealer.IsComplete,
            _ => false,
        };

    public bool Sells(Item item) =>
        item.Data == _StingerData || item.Object.Get<HoneycombMiniGameBall>() is not null || item.Object.Get<ZedAveveBase>() is not null;

    // ---- what the merchant gives for it, called by his clips

    public void PutSeedInPocket() => _SunflowerSeed?.ReturnToSeedBag();

    public void PullOutStinger()
    {
        _Stinger.ForceAttach(RightHand, forceDetachFirst: true);
        SetState((int)State.StingerMissing);
    }

    public void EatBreadChip()
    {
        if (RightHand.AttachedItem is not { } chip || chip.Item.Data != _BreadChipData)
            return;

        chip.ForceDetach();
        PoolManager.Instance?.Despawn(chip.Transform);
    }

    public void GrabZedAveve() => _BreadChipDuvuvRevealer.RevealZedAveve();

    public void HandItemToPlayer()
    {
        if (RightHand.AttachedItem is not { } item)
            return;

        StopOffering();
        _offeredObject = item.InteractiveObject;
        _offeredObject.OnSelectByInteractor.AddCallback(OnOfferTaken);
        RightHand.SetAttachedObjectsSelectable(true);
        AdjustPosition(closeToPlayer: true);
        Anim.Say(GIVE_SOUND);
    }

    /// <summary>Holds out again what the player had yet to take when the game was saved. What was still to be paid with is let go.</summary>
    public void ResumeOffer()
    {
        if (RightHand.AttachedItem is not { } item)
            return;

        if (FindCurrency(item.Item) == Currency.None)
        {
            Anim.HoldOutHand();
            return;
        }

        item.ForceDetach(useAttachTimeout: true);
        item.SetCanBeSelected(true);
    }

    /// <summary>Locks teleporting until the player has got what was paid for.</summary>
    public void ReactToCurrencyItemStart() => VXTeleportManager.AddLock(this);

    public void ReactToCurrencyItemComplete()
    {
        Anim.EndReaction();
        VXTeleportManager.RemoveLock(this);
    }

    // ---- the game

    public void GivePlayerBall()
    {
        Inventory?.MoveTopItemToPocket();
        Anim.GivePlayerGenericItem();
    }

    protected override void OnCreate()
    {
        base.OnCreate();
        _Frog = CharacterManager.GetCharacter(_FrogData);
        _SunflowerSeed = ItemManager.GetComponentOnItem<SunflowerSeed>(_SunflowerSeedData);
        _Stinger = ItemManager.GetItem(_StingerData)!.AttachableItem!;
        _HoneycombGameZedAveve = ZedAveveManager.GetZedAveve(_MiniGameZedAveve) as HoneycombGameZedAveve;
        (_defaultPosition, _interactWithPlayerPosition) = (Transform.Position, Transform.Position + APPROACH_DISTANCE * Transform.Forward);
        LookAt?._lookSolver.MaxPitch = MAX_LOOK_PITCH;
        if (Anim.GetAnimator() is { } animator)
            OwnedSMB<MerchantBeeCharacter>.Initialise(animator, this);
    }

    protected override void OnEnable()
    {
        base.OnEnable();
        Hear(RightHand.OnItemAttached, OnItemAttached);
        Hear(RightHand.OnItemDetached, OnItemDetached);
        Hear(_Frog?.OnStateUpdated, Anim.SetFrogStateIndex);
        Hear(_Listeners.OnPlayerStandingAtMerchantTableUpdated, OnPlayerStandingAtMerchantTableUpdated);
        Hear(HoneycombMiniGame.OnPointScored, OnPointScored);
        Hear(HoneycombMiniGame.OnGameCancelled, OnGameCancelled);
        Hear(HoneycombMiniGame.OnGameStart, GivePlayerBall);
        ListenToHands();
    }

    protected override void OnStart()
    {
        base.OnStart();
        _Hands[0] = HandWatcher.FindHand(VXInput.Controller.LHandController) as HavrelHand;
        _Hands[1] = HandWatcher.FindHand(VXInput.Controller.RHandController) as HavrelHand;
        ListenToHands();
    }

    protected override void OnDisable()
    {
        base.OnDisable();
        foreach (var hand in _Hands)
        {
            hand?.OnSelectItem.RemoveCallback(OnItemSelected);
            hand?.OnDeselectItem.RemoveCallback(OnItemDeselected);
        }

        StopOffering();
    }

    void ListenToHands()
    {
        foreach (var hand in _Hands)
        {
            hand?.OnSelectItem.AddCallback(OnItemSelected);
            hand?.OnDeselectItem.AddCallback(OnItemDeselected);
        }
    }

    Currency FindCurrency(Item item)
    {
        if (item.Data == _SunflowerSeedData)
            return Currency.Seed;

        if (item.Data == _SunflowerData)
            return Currency.Sunflower;

        return item.Data == _BreadChipData ? Currency.BreadChip : Currency.None;
    }

    void OnItemSelected(Item item)
    {
        _playerHeldItem = item;
        CheckOffer();
    }

    void OnItemDeselected(Item item)
    {
        _playerHeldItem = _Hands[0]?.HeldItem ?? _Hands[1]?.HeldItem;
        CheckOffer();
        if (_isPlayerStandingAtMerchantTable && Wants(item))
            CallLater(() => CheckLaidDown(item), SECONDS_TO_SETTLE);
    }

    void CheckLaidDown(Item item)
    {
        var isLoose = !item.InteractiveObject.HasInteractor() && !item.IsInInventory && item.AttachableItem is { IsAttached: false };
        if (isLoose && _isPlayerStandingAtMerchantTable && Wants(item))
            OnPaidBesideHand.Run();
    }

    void OnPlayerStandingAtMerchantTableUpdated(bool isAtTable)
    {
        if (isAtTable == _isPlayerStandingAtMerchantTable)
            return;

        _isPlayerStandingAtMerchantTable = isAtTable;
        Anim.SetPlayerAtMerchantTable(isAtTable);
        CheckOffer();
    }

    void CheckOffer() => HoldOutHandToReceiveItem(_isPlayerStandingAtMerchantTable && _playerHeldItem is { } item && Wants(item));

    void OnItemAttached(AttachableItem item)
    {
        Anim.SetIsHoldingObject(true);
        var isCurrency = IsCurrencyItem(item, out var index);
        Anim.SetHeldCurrencyItemIndex(index);
        if (!isCurrency || !_isPlayerStandingAtMerchantTable)
            return;

        if ((Currency)index != Currency.Sunflower)
            ReactToCurrencyItemStart();

        _hasEatenBreadChip |= (Currency)index == Currency.BreadChip;
        Anim.ReactToItem(index);
        OnGivenCurrencyItem.Run();
        if ((Currency)index == Currency.Sunflower)
            SetState((int)State.HasSunflower);
    }

    void OnItemDetached(AttachableItem item)
    {
        Anim.SetIsHoldingObject(false);
        RightHand.SetAttachedObjectsSelectable(false);
    }

    void OnOfferTaken(VXInteractiveObjectBase obj, VXInteractorBase hand)
    {
        StopOffering();
        Anim.SetIsHoldingOutHand(false);
        AdjustPosition(closeToPlayer: false);
    }

    void StopOffering()
    {
        _offeredObject?.OnSelectByInteractor.RemoveCallback(OnOfferTaken);
        _offeredObject = null;
    }

    void OnPointScored(bool isFinalPoint)
    {
        if (!isFinalPoint)
        {
            GivePlayerBall();
            return;
        }

        if (_HoneycombGameZedAveve is not { } prize)
            return;

        prize.KeepPlayer();
        Inventory?.AddItemToInventory(prize.Item, putInPocket: true);
        Anim.GivePlayerGenericItem();
    }

    void OnGameCancelled()
    {
        // The merchant may be about to take a ball out.
        Inventory?.SetPocketItem(null);
        StopOffering();
        Anim.SetIsHoldingOutHand(false);
        RightHand.AttachedItem?.ForceDetach(useAttachTimeout: true);
        AdjustPosition(closeToPlayer: false);
    }

    internal sealed class Listeners
    {
        public BoolEventData? OnPlayerStandingAtMerchantTableUpdated;
    }
}
