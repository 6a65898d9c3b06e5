namespace Engine;

/// <summary>The source of a transition, waiting for its destination.</summary>
public readonly struct TransitionBuilder
{
    readonly StateGroup _group;
    readonly string? _from;

    internal TransitionBuilder(StateGroup group, string? from) => (_group, _from) = (group, from);

    /// <param name="seconds">Duration of the crossfade.</param>
    public StateTransition To(string name, float seconds = 0)
    {
        var transition = new StateTransition(_from, name, seconds);
        _group.Add(transition);
        return transition;
    }
}

/// <summary>
/// A transition between two states, which fires when all its conditions are met. Without conditions it fires at the end of the clip.
/// </summary>
public sealed class StateTransition
{
    const float AT_END = -1;

    readonly List<(string Parameter, Comparison Comparison, float Value)> _unresolved = [];
    Condition[] _conditions = [];
    float? _exitTime;

    internal StateTransition(string? from, string to, float seconds)
    {
        From = from;
        To = to;
        Duration = seconds;
    }

    enum Comparison
    {
        On,
        Off,
        Is,
        IsNot,
        Above,
        Below,
    }

    internal string? From { get; }
    internal string To { get; }
    internal float Duration { get; }
    internal AnimatorState Destination { get; private set; } = null!;

    /// <summary>Requires a bool to be true or a trigger to be set.</summary>
    public StateTransition If(string parameter) => Add(parameter, Comparison.On, 0);

    public StateTransition IfNot(string parameter) => Add(parameter, Comparison.Off, 0);

    public StateTransition IfIs(string parameter, int value) => Add(parameter, Comparison.Is, value);

    public StateTransition IfIsNot(string parameter, int value) => Add(parameter, Comparison.IsNot, value);

    public StateTransition IfAbove(string parameter, float value) => Add(parameter, Comparison.Above, value);

    public StateTransition IfBelow(string parameter, float value) => Add(parameter, Comparison.Below, value);

    /// <summary>Fires only at the end of the clip or of a loop, early enough for the crossfade to finish by then.</summary>
    public StateTransition AtEnd()
    {
        _exitTime = AT_END;
        return this;
    }

    /// <summary>Sets the exit time in normalized time: 0.5 is the middle of every loop, 3 the end of the third.</summary>
    public StateTransition At(float time)
    {
        _exitTime = time;
        return this;
    }

    internal void Resolve(AnimatorGraph graph, AnimatorState destination)
    {
        Destination = destination;
        _conditions =
        [
            .. _unresolved.Select(condition => new Condition(IndexOf(graph, condition.Parameter), condition.Comparison, condition.Value)),
        ];
        if (_conditions.Length == 0)
            _exitTime ??= AT_END;
    }

    internal bool CanFire(ParameterSet parameters, StatePlayback from)
    {
        var isTriggered = false;
        foreach (var condition in _conditions)
        {
            if (!condition.IsMet(parameters.Get(condition.Index)))
                return false;

            isTriggered |= parameters.IsTrigger(condition.Index);
        }

        // An any-state transition would restart its own destination every tick, so only a trigger may do that.
        if (from.State == Destination && From is null && !isTriggered)
            return false;

        return _exitTime is not { } exitTime || from.HasPassed(exitTime == AT_END ? 1 - Math.Min(1, Duration / from.Length) : exitTime);
    }

    internal void ConsumeTriggers(ParameterSet parameters)
    {
        foreach (var condition in _conditions)
            parameters.Consume(condition.Index);
    }

    static int IndexOf(AnimatorGraph graph, string parameter)
    {
        var index = graph.IndexOf(parameter);
        return index >= 0 ? index : throw new ArgumentException($"The animator has no parameter \"{parameter}\"");
    }

    StateTransition Add(string parameter, Comparison comparison, float value)
    {
        _unresolved.Add((parameter, comparison, value));
        return this;
    }

    readonly record struct Condition(int Index, Comparison Comparison, float Value)
    {
        public bool IsMet(double actual) =>
            Comparison switch
            {
                Comparison.On => actual != 0,
                Comparison.Off => actual == 0,
                Comparison.Is => actual == Value,
                Comparison.IsNot => actual != Value,
                Comparison.Above => actual > Value,
                _ => actual < Value,
            };
    }
}
