/// <summary>The butter that Bud leaves behind: an ingredient that is there from the whiteout until it has been used.</summary>
internal sealed class CEOOfficeButter : StateMachine
{
    internal required SummoningIngredient _SummoningIngredient;

    /// <summary>Levels without butter.</summary>
    internal IReadOnlyList<LevelData> _DisabledLevels = [];

    public enum State
    {
        Disabled = 0,
        Enabled = 1,
        UsedForSummoning = 2,
    }

    public State CurrentState => (State)CurrentStateIndex;

    public void SetState(State state) => SetState((int)state);

    public override void SetState(int stateIndex)
    {
        base.SetState(stateIndex);
        // A completed summoning has hidden the butter by itself.
        if (CurrentState != State.UsedForSummoning)
            Object.ActiveSelf = CurrentState == State.Enabled;
    }

    public override void LoadIntoState(int stateIndex)
    {
        base.LoadIntoState(stateIndex);
        Object.ActiveSelf = CurrentState == State.Enabled;
    }

    protected override void OnStart()
    {
        if (LevelManager.instance?.ActiveLevel is { } level && _DisabledLevels.Contains(level))
            Object.ActiveSelf = false;
        else
            base.OnStart();
    }

    protected override void OnEnable() => Hear(_SummoningIngredient.OnConsumed, OnConsumed);

    protected override void SetType() => StateMachineType = Type.Item;

    void OnConsumed() => SetState(State.UsedForSummoning);
}
