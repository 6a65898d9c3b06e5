/// <summary>
/// Acts on other objects without knowing their types: a flame burns, a mouth eats, an attach point attaches. Each action type has
/// one static callback. Every matching <see cref="ActionablePropertyBase"/> subscribes to it, and only the one on the target reacts.
/// </summary>
internal abstract class ActionBase : VXObjectBase
{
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

    /// <summary>Runs this action type's callback.</summary>
    /// <param name="contact">The collision that caused the action, if any.</param>
    protected abstract void SendActionEvents(ActionPayload payload, SceneObject? target, Contact? contact);

    /// <summary>The run's callback of an action type.</summary>
    protected static VXCallback<ActionPayload, SceneObject?, Contact?> CallbackOf<TAction>()
        where TAction : ActionBase => Run.Get<State<TAction>>().Callback;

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
        public VXCallback<ActionPayload, SceneObject?, Contact?> Callback { get; } = new();
    }

    sealed class State
    {
        public HashSet<ActionBase> ToggledActions { get; } = [];
    }
}
