/// <summary>Base class of conditions that watch a <see cref="StateMachine"/>.</summary>
internal abstract class StateMachineCondition : ConditionBase
{
    internal StateMachine? _StateMachine;

    /// <summary>Instance id used to look the state machine up when it can't be referenced directly.</summary>
    internal VXInstanceIDData? _StateMachineID;

    protected override void OnCreate()
    {
        base.OnCreate();
        _StateMachine ??= Require(
            VXInstanceIDManager.GetComponentOnObject<StateMachine>(_StateMachineID),
            "state machine",
            _StateMachineID
        );
    }
}

/// <summary>Met while a state machine is in the required state.</summary>
internal sealed class StateUpdatedCondition : StateMachineCondition
{
    /// <summary>Negative is met by any change.</summary>
    internal int _requiredState = -1;

    protected override void OnEnable()
    {
        Hear(_StateMachine?.OnStateUpdated, OnStateUpdated);
        base.OnEnable();
    }

    protected override bool? ReadSource() =>
        _StateMachine is { } machine && _requiredState >= 0 ? IsRequired(machine.CurrentStateIndex) : null;

    void OnStateUpdated(int state) => IsMet = IsRequired(state);

    bool IsRequired(int state) => _requiredState < 0 || state == _requiredState;
}
