/// <summary>Makes an object react to one type of <see cref="ActionBase"/>: edible, wettable, attachable.</summary>
internal abstract class ActionablePropertyBase : VXObjectBase
{
    public sealed class ActionEvent : VXEvent<ActionPayload>;

    /// <summary>Maximum number of reactions; negative for unlimited.</summary>
    internal int _maxActionCount = -1;

    internal bool _startActive = true;

    protected bool _active;
    int _currentActionCount;
    bool _subscribedToActions;

    /// <summary>Raised after any property of any type has reacted.</summary>
    public static ActionEvent OnActionPerformedStatic => Run.Get<State>().ActionPerformed;

    /// <summary>Raised after this property has reacted.</summary>
    public ActionEvent OnActionPerformed { get; } = new();

    /// <summary>Receives every action of the matching type, and ignores those aimed at other objects.</summary>
    public void OnActionTriggered(ActionPayload payload, SceneObject? target, Contact? contact)
    {
        if (_active && target == Object)
            SetCurrentActionCount(_currentActionCount + 1, payload, contact);
    }

    public void SetCurrentActionCount(int value, ActionPayload payload, Contact? contact)
    {
        if (_maxActionCount >= 0)
        {
            if (value > _maxActionCount)
                return;

            _currentActionCount = value;
        }

        payload.targetProperty = this;
        TriggerReaction(payload, contact);
        OnActionPerformedStatic.Raise(payload);
        OnActionPerformed.Raise(payload);
        if (value == _maxActionCount)
            UnsubscribeFromActions();
    }

    public void SetActive(bool active) => _active = active;

    public void Subscribe(bool subscribe)
    {
        if (_subscribedToActions == subscribe)
            return;

        _subscribedToActions = subscribe;
        if (subscribe)
            SubscribeToActions();
        else
            UnsubscribeFromActions();
    }

    /// <summary>Reacts without an action, as when a saved state is restored.</summary>
    public void ForceTriggerReaction() => TriggerReaction(default, null);

    protected abstract void SubscribeToActions();

    protected abstract void UnsubscribeFromActions();

    protected abstract void TriggerReaction(ActionPayload payload, Contact? contact);

    protected override void OnCreate() => _active = _startActive;

    protected override void OnEnable() => Subscribe(true);

    protected override void OnDisable() => Subscribe(false);

    sealed class State
    {
        public ActionEvent ActionPerformed { get; } = new();
    }
}
