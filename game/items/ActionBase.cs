using Vorlix;

/// <summary>
/// Does something to other things: a flame burns, a mouth eats, an attach point attaches. It knows none of them. Every kind has one event
/// of its own, which all <see cref="ActionablePropertyBase"/> of that kind hear, and the one on the target reacts.
/// </summary>
internal abstract class ActionBase : VXObjectBase
{
    /// <summary>It acts only between <see cref="Activate"/> and <see cref="Deactivate"/>.</summary>
    internal bool _mustBeActivated;

    internal bool _startActivated;

    /// <summary>Actions that change over whenever this one is switched: on if they were off, off if they were on.</summary>
    internal IReadOnlyList<ActionBase> _ToggleBuddies = [];

    bool _activated;
    bool _actionEnabled = true;

    /// <summary>What the one event of each kind tells.</summary>
    /// <param name="contact">The touch that caused it, if one did.</param>
    public delegate void ActionEvent(ActionPayload payload, SceneObject? target, Contact? contact);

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

    /// <summary>As those two do, but nobody is told.</summary>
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

        // Links may lead back to where they began, so each changes over once.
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

    /// <summary>Raises the event of its kind, with <see cref="Raise"/>.</summary>
    protected abstract void SendActionEvents(ActionPayload payload, SceneObject? target, Contact? contact);

    protected static void Raise(ActionEvent? listeners, ActionPayload payload, SceneObject? target, Contact? contact) =>
        listeners.RaiseEach((payload, target, contact), static (listener, args) => listener(args.payload, args.target, args.contact));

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

    sealed class State
    {
        public HashSet<ActionBase> ToggledActions { get; } = [];
    }
}
