/// <summary>Fills the <see cref="FillableProperty"/> that it is fired at. Fire it once a tick while the source runs.</summary>
internal sealed class FillAction : ActionBase
{
    internal float _fillSpeed = 1; // amount per second

    public static ActionEvent OnFill => EventOf<FillAction>();

    /// <summary>The amount for this tick.</summary>
    public float FillSpeed => _fillSpeed * Time.Delta;

    protected override void SendActionEvents(ActionPayload payload, SceneObject? target, Contact? contact) =>
        OnFill.Raise(payload, target, contact);
}

/// <summary>A container that counts its contents, from 0 up to its size.</summary>
internal sealed class FillableProperty : ActionablePropertyBase, ILoadable
{
    /// <summary>Passes the amount, and its share of the whole.</summary>
    public sealed class FillEvent : VXEvent<float, float>;

    internal float _totalFillSize = 1;
    internal float _startingNormalizedFillAmount;

    /// <summary>Runs with the amount and its normalized value whenever it is set, even to the same value.</summary>
    public FillEvent OnFillUpdated { get; } = new();

    public bool IsSavable { get; set; }

    public bool LoadedFromSave { get; set; }

    public float TotalFillSize => _totalFillSize;

    public float CurrentFillAmount { get; private set; }

    public float NormalizedCurrentFillAmount => Scalars.InverseLerp(0, _totalFillSize, CurrentFillAmount);

    public void SetCurrentFillAmount(float amount)
    {
        CurrentFillAmount = Math.Clamp(amount, 0, _totalFillSize);
        OnFillUpdated.Raise(CurrentFillAmount, NormalizedCurrentFillAmount);
    }

    public void IncrementCurrentFillAmount(float amount) => SetCurrentFillAmount(CurrentFillAmount + amount);

    public void OverrideCurrentFillAmount(float amount) => SetCurrentFillAmount(amount);

    protected override void OnStart()
    {
        if (!LoadedFromSave)
            SetCurrentFillAmount(_startingNormalizedFillAmount * _totalFillSize);
    }

    protected override void SubscribeToActions() => FillAction.OnFill.Subscribe(OnActionTriggered);

    protected override void UnsubscribeFromActions() => FillAction.OnFill.Unsubscribe(OnActionTriggered);

    protected override void TriggerReaction(ActionPayload payload, Contact? contact)
    {
        if (payload.action is FillAction action)
            IncrementCurrentFillAmount(action.FillSpeed);
    }
}
