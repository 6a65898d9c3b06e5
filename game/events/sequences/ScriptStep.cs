/// <summary>One line of a <see cref="Script.Sequence"/>, which becomes one group. A single action converts to a step by itself.</summary>
internal sealed class ScriptStep(ScriptedActionBase[] actions)
{
    readonly List<ScriptedActionBase> _actions = [.. actions];
    readonly ScriptedActionGroup _group = new();

    public static implicit operator ScriptStep(ScriptedActionBase action) => new([action]);

    /// <summary>Adds actions that start with the step.</summary>
    public ScriptStep With(params ScriptedActionBase[] others)
    {
        _actions.AddRange(others);
        return this;
    }

    /// <summary>Lets a move-to-next request cut the step short.</summary>
    public ScriptStep Interruptable()
    {
        _group._interruptable = true;
        return this;
    }

    /// <summary>Skips the step if the checker is met when its turn comes: what the player has done already needn't be asked for.</summary>
    public ScriptStep Unless(ConditionChecker done)
    {
        _group._Unless = done;
        return this;
    }

    /// <summary>Waits before starting the step's actions.</summary>
    public ScriptStep Delayed(float seconds)
    {
        _group._delay = seconds;
        return this;
    }

    /// <summary>Creates the group's object, with the actions and the blockers that were written inline.</summary>
    public void Place(string name, Transform sequence)
    {
        var obj = new SceneObject(name, sequence);
        foreach (var action in _actions)
        {
            if (action.HasObject && action.Object != obj)
                throw new InvalidOperationException($"{name} reuses {action}: an action plays once, so each step needs its own");

            AddWithBlockers(obj, action);
        }

        obj.Add(_group);
    }

    static void AddWithBlockers(SceneObject obj, ScriptedActionBase action)
    {
        if (action.HasObject)
            return;

        obj.Add(action);
        foreach (var blocker in action._blockingActions)
            AddWithBlockers(obj, blocker);
    }
}
