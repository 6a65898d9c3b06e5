/// <summary>
/// Keeps an amount for each liquid. The liquid that hits washes the others out as fast as it adds itself, and only the last one to
/// hit dries. Every change is reported as a <see cref="WetnessInfo"/>.
/// </summary>
internal sealed class WettableProperty : ActionablePropertyBase, ILoadable
{
    const float DRY_THRESHOLD = 1e-6f;

    internal LiquidData _LiquidData = LiquidData.Standard;

    /// <summary>Where a <see cref="FollowLiquid"/> gathers. Without one, followers ignore this wettable.</summary>
    internal FollowTarget? _FollowTarget;

    internal bool _canDry = true;
    internal float _dryingSpeed = 0.001f; // amount per tick

    /// <summary>Dries in one tick. With <see cref="_overrideWetnessIncreaseSpeed"/> it is also soaked by one firing.</summary>
    internal bool _wetnessIsBinary;

    /// <summary>Uses <see cref="_wetnessIncreaseSpeed"/> instead of the action's speed.</summary>
    internal bool _overrideWetnessIncreaseSpeed;

    internal float _wetnessIncreaseSpeed = 0.1f; // amount per firing
    internal readonly Delegates _Delegates = new();

    WetnessInfo _WetnessInfo;
    Liquid? _lastLiquidToHit;
    VXInteractorBase? _Interactor;
    bool _wettedThisFrame;

    public VXCallback<WetnessInfo> OnWetnessUpdated { get; } = new();

    public bool IsSavable { get; set; }

    public bool LoadedFromSave { get; set; }

    public FollowTarget? FollowTarget => _FollowTarget;

    public float DryingRate => _wetnessIsBinary ? 1 : _dryingSpeed;

    public float WetnessIncreaseSpeed => _wetnessIsBinary ? 1 : _wetnessIncreaseSpeed;

    /// <summary>The last report.</summary>
    public WetnessInfo WetnessInfo => _WetnessInfo;

    // Made on first use: a saved record may be applied to an object that has never been active.
    Liquid[] Liquids => field ??= [.. _LiquidData.Settings.Select(static settings => new Liquid(settings))];

    public Liquid? GetLiquidOfType(LiquidData.Type type)
    {
        foreach (var liquid in Liquids)
        {
            if (liquid.Settings.Type == type)
                return liquid;
        }

        return null;
    }

    /// <summary>Null while dry, and for the liquid data's fallback entry.</summary>
    public Liquid? GetLastLiquidToHit() => _lastLiquidToHit is { } liquid && liquid != Liquids[0] ? liquid : null;

    public void RemoveAllLiquidOfType(LiquidData.Type type)
    {
        if (GetLiquidOfType(type) is not { } liquid)
            return;

        liquid.SetAmount(0);
        UpdateWetness();
    }

    /// <summary>Restores a report: its amount goes to its last liquid. A report without a liquid dries the object.</summary>
    public void OverrideWetness(WetnessInfo info)
    {
        _WetnessInfo = info;
        if (info.lastLiquidType == LiquidData.Type.None)
        {
            foreach (var liquid in Liquids)
                liquid.SetAmount(0);
        }
        else
        {
            _lastLiquidToHit = GetLiquidOfType(info.lastLiquidType);
            _lastLiquidToHit?.SetAmount(info.amount);
        }

        UpdateWetness();
    }

    /// <summary>Reports the liquid with the largest amount; of equal ones, the first.</summary>
    public void UpdateWetness()
    {
        var (amount, color) = (0f, Color.CLEAR);
        foreach (var liquid in Liquids)
        {
            if (liquid.Amount > amount)
                (amount, color) = (liquid.Amount, liquid.Settings.Color.WithAlpha(liquid.Amount));
        }

        _WetnessInfo = _WetnessInfo with { amount = amount, change = amount - _WetnessInfo.amount, color = color };
        if (amount == 0)
            _lastLiquidToHit = null;

        OnWetnessUpdated.Run(_WetnessInfo);
        _Delegates.OnWetnessUpdated?.Invoke(_WetnessInfo);
    }

    /// <summary>Pulses the controller, if this wettable is part of a hand.</summary>
    public void TryRumble()
    {
        if (_Interactor is { } hand)
            VXInput.StartRumblePulse(hand.controller, VXInput.RumblePulseStrength.Low, VXInput.RumblePusleLength.Short);
    }

    protected override void OnCreate()
    {
        base.OnCreate();
        _Interactor = Object.GetInParents<VXInteractorBase>();
    }

    protected override void OnEnable()
    {
        base.OnEnable();
        WettableManager.Register(this);
        SubscribeToLateUpdate(_canDry);
    }

    protected override void OnLateUpdate()
    {
        if (_lastLiquidToHit is not { } liquid)
            return;

        if (_wettedThisFrame)
        {
            _wettedThisFrame = false;
        }
        else if (liquid.Settings.DriesOverTime)
        {
            liquid.Dry(DryingRate);
            UpdateWetness();
        }
    }

    protected override void OnDisable()
    {
        base.OnDisable();
        WettableManager.Unregister(this);
        SubscribeToLateUpdate(false);
    }

    protected override void SubscribeToActions() => WetAction.OnWet.Subscribe(OnActionTriggered);

    protected override void UnsubscribeFromActions() => WetAction.OnWet.Unsubscribe(OnActionTriggered);

    protected override void TriggerReaction(ActionPayload payload, Contact? contact)
    {
        if (payload.action is not WetAction action)
            return;

        _wettedThisFrame = true;
        var increase = _overrideWetnessIncreaseSpeed ? WetnessIncreaseSpeed : action.WetnessIncreaseSpeed;
        foreach (var liquid in Liquids)
        {
            if (liquid.Settings.Type != action.CurrentLiquidType)
            {
                liquid.Dry(increase);
                continue;
            }

            liquid.IncrementAmount(increase);
            (_lastLiquidToHit, _WetnessInfo.lastLiquidType) = (liquid, liquid.Settings.Type);
            if (action.CanCauseControllerRumble)
                TryRumble();
        }

        UpdateWetness();
    }

    internal sealed class Liquid(LiquidSettings settings)
    {
        public LiquidSettings Settings => settings;

        /// <summary>0 to 1.</summary>
        public float Amount { get; private set; }

        // A rounding remainder counts as dry: it would never dry further, and would put out every flame.
        public void SetAmount(float value) => Amount = value < DRY_THRESHOLD ? 0 : Math.Min(value, 1);

        public void IncrementAmount(float amount) => SetAmount(Amount + amount);

        public void Dry(float amount) => SetAmount(Amount - amount);
    }

    internal sealed class Delegates
    {
        public WetnessInfoEventData? OnWetnessUpdated;
    }
}
