/// <summary>Smokes the <see cref="SmokableProperty"/> that it is fired at.</summary>
internal sealed class SmokeAction : ActionBase
{
    public static ActionEvent OnSmoke => EventOf<SmokeAction>();

    protected override void SendActionEvents(ActionPayload payload, SceneObject? target, Contact? contact) =>
        OnSmoke.Raise(payload, target, contact);
}

/// <summary>Gathers smoke, from 0 to 1. Belongs on the object of the collider: a canister doesn't aim at rigid bodies.</summary>
internal sealed class SmokableProperty : ActionablePropertyBase
{
    public sealed class SmokableEvent : VXEvent<float>;

    const float SMOKED_INCREASE_RATE = 0.01f; // per firing
    const float SMOKED_DECREASE_RATE = 0.001f; // per tick

    internal bool _smokedAmountDecreasesWithoutSmokePresent;

    bool _smokedThisFrame;

    /// <summary>Raised whenever the amount is set. A decaying property does that every tick, also at 0.</summary>
    public SmokableEvent OnSmoked { get; } = new();

    public float SmokedAmount { get; private set; }

    public void SetSmokedAmount(float amount)
    {
        SmokedAmount = Math.Clamp(amount, 0, 1);
        OnSmoked.Raise(SmokedAmount);
    }

    public void IncrementSmokedAmount(float amount) => SetSmokedAmount(SmokedAmount + amount);

    public void OverrideSmokedAmount(float amount) => SetSmokedAmount(amount);

    protected override void OnEnable()
    {
        base.OnEnable();
        SubscribeToLateUpdate(_smokedAmountDecreasesWithoutSmokePresent);
    }

    protected override void OnLateUpdate()
    {
        if (_smokedThisFrame)
            _smokedThisFrame = false;
        else
            IncrementSmokedAmount(-SMOKED_DECREASE_RATE);
    }

    protected override void OnDisable()
    {
        base.OnDisable();
        SubscribeToLateUpdate(false);
    }

    protected override void SubscribeToActions() => SmokeAction.OnSmoke.Subscribe(OnActionTriggered);

    protected override void UnsubscribeFromActions() => SmokeAction.OnSmoke.Unsubscribe(OnActionTriggered);

    protected override void TriggerReaction(ActionPayload payload, Contact? contact)
    {
        _smokedThisFrame = true;
        IncrementSmokedAmount(SMOKED_INCREASE_RATE);
    }
}
