/// <summary>Completes a goal when an event channel is raised.</summary>
internal sealed class GoalCompleter : Component
{
    internal required GoalData _goalData;

    [Hears]
    internal BasicEventData? _completionEvent;

    /// <summary>Completes the goal only when raised with true.</summary>
    [Hears]
    internal BoolEventData? _completionToggleEvent;

    protected override void OnEnable()
    {
        Hear(_completionEvent, Complete);
        Hear(_completionToggleEvent, OnToggle);
    }

    void Complete() => GoalManager.SetComplete(_goalData);

    void OnToggle(bool isOn)
    {
        if (isOn)
            Complete();
    }
}

/// <summary>Completes a goal when a state machine is in one of the listed states, including a restored one.</summary>
internal sealed class StateMachineGoalCompleter : Component
{
    internal required GoalStateSet _goalStateSet;

    /// <summary>By default, the one on this object.</summary>
    internal StateMachine? _StateMachine;

    protected override void OnCreate() => _StateMachine ??= Object.Get<StateMachine>();

    protected override void OnEnable() => Hear(_StateMachine?.OnStateUpdated, OnStateUpdated);

    protected override void OnStart() => StartRoutine(CheckInitialState());

    IEnumerator CheckInitialState()
    {
        yield return null;
        yield return null;
        if (_StateMachine is not null)
            OnStateUpdated(_StateMachine.CurrentStateIndex);
    }

    void OnStateUpdated(int state)
    {
        if (!_goalStateSet.states.Contains(state))
            return;

        GoalManager.SetComplete(_goalStateSet.goal);
        Destroy();
    }

    internal sealed record GoalStateSet(GoalData goal, IReadOnlyList<int> states);
}

/// <summary>Completes a goal when the player grabs a given item or adds it to the inventory.</summary>
internal sealed class ItemGoalCompleter : Component
{
    internal required GoalData _GoalData;
    internal required ItemData _ItemData;

    Item? _Item;

    protected override void OnEnable()
    {
        Hear(Inventory.OnItemAdded, OnItemAdded);
        _Item = ItemManager.GetItem(_ItemData);
        Hear(_Item?.InteractiveObject.OnSelectByInteractor, OnItemSelected);
    }

    void OnItemAdded(Item item)
    {
        if (item.Data == _ItemData)
            Complete();
    }

    void OnItemSelected(VXInteractiveObjectBase obj, VXInteractorBase interactor) => Complete();

    void Complete()
    {
        GoalManager.SetComplete(_GoalData);
        Destroy();
    }
}
