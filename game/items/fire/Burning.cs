/// <summary>
/// Heat: lights a <see cref="FlamableProperty"/>, cooks a <see cref="CookableProperty"/>, and reaches a <see cref="BurnableProperty"/>.
/// </summary>
internal sealed class BurnAction : ActionBase
{
    public static ActionEvent OnBurn => EventOf<BurnAction>();

    /// <summary>Fires once for each collider in the sphere, at its body.</summary>
    /// <param name="buffer">Its length limits the number of colliders.</param>
    public void BurnInSphere(
        Vector3 centre,
        float radius,
        Collider[] buffer,
        uint layerMask = Layers.ALL,
        TriggerMode triggers = TriggerMode.Global
    )
    {
        var count = Space.FindInSphere(centre, radius, buffer, layerMask, triggers);
        foreach (var collider in buffer.AsSpan(0, count))
            TriggerAction(collider.GetSceneObject(), null);
    }

    protected override void SendActionEvents(ActionPayload payload, SceneObject? target, Contact? contact) =>
        OnBurn.Raise(payload, target, contact);
}

/// <summary>Reports every burn that reaches its object: a flame sends one a tick.</summary>
internal sealed class BurnableProperty : ActionablePropertyBase
{
    public sealed class BurnEvent : VXEvent;

    public BurnEvent OnBurned { get; } = new();

    protected override void SubscribeToActions() => BurnAction.OnBurn.Subscribe(OnActionTriggered);

    protected override void UnsubscribeFromActions() => BurnAction.OnBurn.Unsubscribe(OnActionTriggered);

    protected override void TriggerReaction(ActionPayload payload, Contact? contact) => OnBurned.Raise();
}

/// <summary>Cooks while in a flame, from 0 (raw) to 1. Each of its colliders in the flame adds the full speed.</summary>
internal sealed class CookableProperty : ActionablePropertyBase
{
    internal float _cookSpeed = 1; // amount per second

    public VXCallback<float> OnCooked { get; } = new();

    public float CookedAmount { get; private set; }

    public void IncrementCookedAmount(float amount) => SetCookedAmount(CookedAmount + amount);

    public void SetCookedAmount(float amount)
    {
        CookedAmount = Math.Clamp(amount, 0, 1);
        OnCooked.Run(CookedAmount);
    }

    protected override void SubscribeToActions() => BurnAction.OnBurn.Subscribe(OnActionTriggered);

    protected override void UnsubscribeFromActions() => BurnAction.OnBurn.Unsubscribe(OnActionTriggered);

    protected override void TriggerReaction(ActionPayload payload, Contact? contact) => IncrementCookedAmount(_cookSpeed * Time.Delta);
}
