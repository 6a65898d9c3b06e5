using Vorlix;

/// <summary>Base of what asks about a state machine.</summary>
internal abstract class StateMachineCondition : ConditionBase
{
    internal StateMachine? _StateMachine;

    /// <summary>Finds it by its object's id, where it can't be set.</summary>
    internal VXInstanceIDData? _StateMachineID;

    protected override void OnCreate()
    {
        base.OnCreate();
        _StateMachine ??= VXInstanceIDManager.GetComponentOnObject<StateMachine>(_StateMachineID);
        if (_StateMachine is null)
            Log.Error($"{this} refers to a missing state machine: {_StateMachineID}", this);
    }
}

/// <summary>Met when a state machine comes into a state. What it was in before nobody knows.</summary>
internal sealed class StateUpdatedCondition : StateMachineCondition
{
    /// <summary>Less than zero for any.</summary>
    internal int _requiredState = -1;

    protected override void OnEnable() => _StateMachine?.OnStateUpdated.AddCallback(OnStateUpdated);

    protected override void OnDisable() => _StateMachine?.OnStateUpdated.RemoveCallback(OnStateUpdated);

    void OnStateUpdated(int state) => IsMet = _requiredState < 0 || state == _requiredState;
}
