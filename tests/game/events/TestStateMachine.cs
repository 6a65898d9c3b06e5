/// <summary>A state machine with nothing of its own.</summary>
internal sealed class TestStateMachine : StateMachine
{
    protected override void SetType() => StateMachineType = Type.Generic;
}
