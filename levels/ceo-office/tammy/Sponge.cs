/// <summary>Tammy's sponge. Once it is wet it counts as water, and it never dries.</summary>
internal sealed class Sponge : StateMachine
{
    const float WET_THRESHOLD = 0.5f;

    internal required WettableProperty _WettableProp;
    internal required SummoningIngredient _SummoningIngredient;

    public enum State
    {
        Dry = 0,
        Wet = 1,
    }

    public bool IsWet => CurrentStateIndex == (int)State.Wet;

    public override void SetState(int stateIndex)
    {
        // The base call comes first because IsWet reads the current state; the other way round,
        // the tag would follow the old one.
        base.SetState(stateIndex);
        _SummoningIngredient.OverrideTag(IsWet ? SummoningIngredient.Type.Water : SummoningIngredient.Type.None);
    }

    protected override void SetType() => StateMachineType = Type.Item;

    protected override void OnEnable() => Hear(_WettableProp.OnWetnessUpdated, OnWetnessUpdated);

    void OnWetnessUpdated(WetnessInfo wetness)
    {
        // The threshold itself is not enough: 0.5 leaves it Dry, 0.51 makes it Wet. Nothing here
        // leads back to Dry, and further updates on a wet sponge are ignored.
        if (!IsWet && wetness.amount > WET_THRESHOLD)
            SetState((int)State.Wet);
    }
}
