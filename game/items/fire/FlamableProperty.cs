/// <summary>
/// An object that can be on fire. Any burn lights it, wetness puts it out, and while lit it burns the bodies around its flame.
/// </summary>
internal sealed class FlamableProperty : ActionablePropertyBase
{
    /// <summary>
    /// Counts each collider within reach, also those of the scenery. With too few, the newest things in a crowded place would stay cold.
    /// </summary>
    const int MAX_OBJECTS_TO_BURN = 100;

    /// <summary>The centre of the flame's reach. Defaults to this transform.</summary>
    internal Transform? _FlameOrigin;

    internal bool _flameCanBurnOtherThings = true;

    /// <summary>Defaults to the burn action on this object, which is added if there is none.</summary>
    internal BurnAction? _OptionalBurnAction;

    internal float _flameRadius = 1; // metres
    internal uint _flameLayerMask = Layers.ALL;
    internal ParticleSystem? _OptionalParticleSystem;
    internal ParticleSystemController? _OptionalParticleController;
    internal Light? _OptionalLight;

    /// <summary>Puts the flame out whenever it reports any wetness.</summary>
    internal WettableProperty? _OptionalWettableProperty;

    internal readonly Delegates _Delegates = new();

    readonly Collider[] _nearbyColliders = new Collider[MAX_OBJECTS_TO_BURN];
    long _litTick;

    public VXCallback<bool> OnFireToggled { get; } = new();

    public bool IsOnFire { get; private set; }

    public void ToggleFire(bool on)
    {
        if (IsOnFire == on)
            return;

        (IsOnFire, _litTick) = (on, Time.Tick);
        OnFireToggled.Run(on);
        _Delegates.OnFireToggled?.Invoke(on);

        // Not the argument: a listener may have toggled the fire again.
        _OptionalLight?.Enabled = IsOnFire;
        if (IsOnFire)
        {
            _OptionalParticleSystem?.Play();
            _OptionalParticleController?.Play();
        }
        else
        {
            _OptionalParticleSystem?.Stop();
            _OptionalParticleController?.Stop();
        }
    }

    public void OnWetnessUpdated(WetnessInfo info)
    {
        if (info.amount > 0)
            ToggleFire(false);
    }

    protected override void OnCreate()
    {
        base.OnCreate();
        _OptionalLight?.Enabled = IsOnFire;
        if (_flameCanBurnOtherThings)
            _OptionalBurnAction ??= Object.Get<BurnAction>() ?? Object.Add(new BurnAction());
    }

    protected override void OnEnable()
    {
        base.OnEnable();
        SubscribeToUpdate(_flameCanBurnOtherThings);
        Hear(_OptionalWettableProperty?.OnWetnessUpdated, OnWetnessUpdated);
    }

    protected override void OnUpdate()
    {
        // A new flame waits a tick, so that fire spreads one step a tick whatever the order of the objects.
        if (IsOnFire && Time.Tick != _litTick)
            _OptionalBurnAction?.BurnInSphere((_FlameOrigin ?? Transform).Position, _flameRadius, _nearbyColliders, _flameLayerMask);
    }

    protected override void OnDisable()
    {
        base.OnDisable();
        SubscribeToUpdate(false);
        ToggleFire(false);
    }

    protected override void SubscribeToActions() => BurnAction.OnBurn.Subscribe(OnActionTriggered);

    protected override void UnsubscribeFromActions() => BurnAction.OnBurn.Unsubscribe(OnActionTriggered);

    protected override void TriggerReaction(ActionPayload payload, Contact? contact) => ToggleFire(true);

    internal sealed class Delegates
    {
        public BoolEventData? OnFireToggled;
    }
}
