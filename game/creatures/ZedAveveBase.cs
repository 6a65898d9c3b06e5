/// <summary>One of the creatures that hide in the building.</summary>
internal abstract class ZedAveveBase : StateMachine
{
    internal required ZedAveveData _Data;

    /// <summary>A creature counts as collected from <see cref="Deposited"/> on. Only the slot's record ever reaches <see cref="InDaycare"/>.</summary>
    public enum State { Hidden = 0, Revealed = 1, Deposited = 2, InDaycare = 3 }

    public ZedAveveData Data => _Data;

    protected override void SetType() => StateMachineType = Type.ZedAveve;
}
