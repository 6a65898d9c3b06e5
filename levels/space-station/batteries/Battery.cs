/// <summary>An item that holds a charge, which is saved, and shows it on a gauge.</summary>
internal sealed class Battery : StateMachine
{
    public const float EMPTY_CHARGE_AMT = 0,
        PARTIAL_CHARGE_AMT = 0.5f,
        FULL_CHARGE_AMT = 1;

    internal required Renderer _ChargeReadout;

    /// <summary>Otherwise any charge fills the battery.</summary>
    internal bool _canBePartiallyCharged;

    /// <summary>Raised when a partial charge has filled a battery that is never half full.</summary>
    [Raises]
    internal BasicEventData? _OnFullyCharged;

    public enum State
    {
        Empty = 0,
        Partial = 1,
        Full = 2,
    }

    public Item Item => field ??= Object.Get<Item>()!;

    public State CurrentState => (State)CurrentStateIndex;

    /// <summary>What the gauge shows, from 0 to 1. It rises while the battery is being charged.</summary>
    public float CurrentCharge { get; private set; }

    public void SetState(State state) => SetState((int)state);

    public override void SetState(int stateIndex)
    {
        if (stateIndex == (int)State.Partial && !_canBePartiallyCharged)
        {
            stateIndex = (int)State.Full;
            _OnFullyCharged?.Invoke();
        }

        base.SetState(stateIndex);
        SetCharge(GetChargeForState(CurrentState));
    }

    public float GetChargeForState(State state) =>
        state switch
        {
            State.Full => FULL_CHARGE_AMT,
            State.Partial => _canBePartiallyCharged ? PARTIAL_CHARGE_AMT : FULL_CHARGE_AMT,
            _ => EMPTY_CHARGE_AMT,
        };

    public void SetCharge(float amount)
    {
        CurrentCharge = Math.Clamp(amount, 0, 1);
        SetChargeReadoutValue(CurrentCharge);
    }

    public void SetChargeReadoutValue(float value)
    {
        ToggleChargeReadout(value > 0);
        _ChargeReadout.SetInstancedProperty(ShaderProps.SCALE, value);
    }

    public void ToggleChargeReadout(bool visible) => _ChargeReadout.Enabled = visible;

    public bool IsInState(State state) => CurrentState == state;

    protected override void SetType() => StateMachineType = Type.Item;
}
