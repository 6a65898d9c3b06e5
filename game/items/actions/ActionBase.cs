/// <summary>
/// Acts on other objects without knowing their types: a flame burns, a mouth eats, an attach point attaches. Each action type has
/// one static event. Every matching <see cref="ActionablePropertyBase"/> subscribes to it, and only the one on the target reacts.
/// </summary>
internal abstract class ActionBase : VXObjectBase
{
    /// <summary>Passes the payload, the target, and the collision that caused the action, if any.</summary>
    public sealed class ActionEvent : VXEvent<ActionPayload, SceneObject?, Contact?>;

    /// <summary>The action fires only between <see cref="Activate"/> and <see cref="Deactivate"/>.</summary>
    internal bool _mustBeActivated;

    internal bool _startActivated;

    /// <summary>Actions that flip their enabled state whenever this one is switched.</summary>
    internal IReadOnlyList<ActionBase> _ToggleBuddies = [];

    bool _activated;
    bool _actionEnabled = true;

    public bool IsActivated() => _activated;

    public bool IsActionEnabled => _actionEnabled;

    public void TriggerAction(SceneObject? target, Contact? contact) => TriggerAction(new ActionPayload(this), target, contact);

    public void TriggerAction(ActionPayload payload, SceneObject? target, Contact? contact)
    {
        if (!_mustBeActivated || _activated)
            SendActionEvents(payload, target, contact);
    }

    public void Activate()
    {
        _activated = true;
        SetActionEnabled(true, doToggleBuddies: true);
        if (_mustBeActivated)
            ActionActivated();
    }

    public void Deactivate()
    {
        _activated = false;
        SetActionEnabled(false, doToggleBuddies: true);
        if (_mustBeActivated)
            ActionDeactivated();
    }

    /// <summary>Like <see cref="Activate"/> or <see cref="Deactivate"/>, but skips this action's activation hooks.</summary>
    public void SetActivated(bool value)
    {
        _activated = value;
        SetActionEnabled(value, doToggleBuddies: true);
    }

    public virtual void SetActionEnabled(bool enabled, bool doToggleBuddies)
    {
        _actionEnabled = enabled;
        if (!doToggleBuddies || _ToggleBuddies.Count == 0)
            return;

        // Buddy links may form cycles, so track visited actions and toggle each only once.
        var toggled = Run.Get<State>().ToggledActions;
        var isRoot = toggled.Count == 0;
        toggled.Add(this);
        try
        {
            foreach (var buddy in _ToggleBuddies)
            {
                if (toggled.Add(buddy))
                    buddy.ToggleAsBuddy();
            }
        }
        finally
        {
            if (isRoot)
                toggled.Clear();
        }
    }

    /// <summary>Raises this action type's event.</summary>
    /// <param name="contact">The collision that caused the action, if any.</param>
    protected abstract void SendActionEvents(ActionPayload payload, SceneObject? target, Contact? contact);

    /// <summary>The run's event of an action type.</summary>
    protected static ActionEvent EventOf<TAction>()
        where TAction : ActionBase => Run.Get<State<TAction>>().Event;

    protected virtual void ActionActivated() { }

    protected virtual void ActionDeactivated() { }

    protected override void OnCreate()
    {
        if (_mustBeActivated && _startActivated)
            Activate();
        else
            SetActionEnabled(!_mustBeActivated, doToggleBuddies: false);
    }

    void ToggleAsBuddy()
    {
        SetActionEnabled(!_actionEnabled, doToggleBuddies: false);
        if (_actionEnabled)
            ActionActivated();
        else
            Deactivate();
    }

    sealed class State<TAction>
    {
        public ActionEvent Event { get; } = new();
    }

    sealed class State
    {
        public HashSet<ActionBase> ToggledActions { get; } = [];
    }
}
