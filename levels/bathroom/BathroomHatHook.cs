/// <summary>The hook on which the museum's guard hangs his cap. There is none until he has gone to the bathroom.</summary>
internal sealed class BathroomHatHook : StateMachine
{
    internal required ItemAttachPoint _AttachPoint;
    internal required CharacterData _GuardData;

    CharacterBase? _Guard;

    public enum State
    {
        Disabled = 0,
        Enabled = 1,
    }

    public override void SetState(int stateIndex)
    {
        base.SetState(stateIndex);
        // Switches the attach location's object, not the hook's own. An index other than these two
        // leaves it as it was.
        if (stateIndex is (int)State.Disabled or (int)State.Enabled)
            _AttachPoint._OptionalAttachLocation?.Object.ActiveSelf = stateIndex == (int)State.Enabled;
    }

    protected override void OnCreate()
    {
        base.OnCreate();
        // Fetched here since OnEnable subscribes through this field.
        _Guard = CharacterManager.GetCharacter(_GuardData);
    }

    protected override void OnEnable() => Hear(_Guard?.OnStateUpdated, OnGuardStateUpdated);

    protected override void SetType() => StateMachineType = Type.Generic;

    void OnGuardStateUpdated(int stateIndex)
    {
        // Gone is the one guard state that counts. Nothing here goes back to Disabled, so his
        // later states leave the hook out.
        if (stateIndex == (int)SecurityGuardCharacter.State.Gone)
            SetState((int)State.Enabled);
    }
}
