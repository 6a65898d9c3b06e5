namespace Engine;

/// <summary>The first half of a way between states.</summary>
public readonly struct TransitionStart
{
    readonly StateGroup _group;
    readonly string? _from;

    internal TransitionStart(StateGroup group, string? from) => (_group, _from) = (group, from);

    /// <param name="seconds">How long the old state fades into the new one.</param>
    public StateTransition To(string name, float seconds = 0)
    {
        var way = new StateTransition(_from, name, seconds);
        _group.Add(way);
        return way;
    }
}

/// <summary>
/// A way from one state to another, open while all its conditions are met. One without conditions opens when the clip
/// has been played through.
/// </summary>
public sealed class StateTransition
{
    const float AT_END = -1;

    readonly List<(string Parameter, Comparison Comparison, float Value)> _written = [];
    Condition[] _conditions = [];
    float? _exit;

    internal StateTransition(string? from, string to, float seconds) => (From, To, Seconds) = (from, to, seconds);

    enum Comparison { On, Off, Is, IsNot, Above, Below }

    internal string? From { get; }
    internal string To { get; }
    internal float Seconds { get; }
    internal AnimatorState Goal { get; private set; } = null!;

    /// <summary>While a bool is true, or once when a trigger is set.</summary>
    public StateTransition If(string parameter) => Add(parameter, Comparison.On, 0);

    public StateTransition IfNot(string parameter) => Add(parameter, Comparison.Off, 0);

    public StateTransition IfIs(string parameter, int value) => Add(parameter, Comparison.Is, value);

    public StateTransition IfIsNot(string parameter, int value) => Add(parameter, Comparison.IsNot, value);

    public StateTransition IfAbove(string parameter, float value) => Add(parameter, Comparison.Above, value);

    public StateTransition IfBelow(string parameter, float value) => Add(parameter, Comparison.Below, value);

    /// <summary>Only at the end of the clip or of one of its rounds. The fade begins early enough to be over by then.</summary>
    public StateTransition AtEnd()
    {
        _exit = AT_END;
        return this;
    }

    /// <summary>Only when this much of the clip has been played: 0.5 is the middle of every round, 3 the end of the third.</summary>
    public StateTransition At(float time)
    {
        _exit = time;
        return this;
    }

    internal void Join(AnimatorGraph graph, AnimatorState goal)
    {
        Goal = goal;
        _conditions = [.. _written.Select(written => new Condition(PlaceOf(graph, written.Parameter), written.Comparison, written.Value))];
        if (_conditions.Length == 0)
            _exit ??= AT_END;
    }

    internal bool IsOpen(ParameterSet parameters, StatePlay from)
    {
        var isTriggered = false;
        foreach (var condition in _conditions)
        {
            if (!condition.IsMet(parameters.Get(condition.Place)))
                return false;

            isTriggered |= parameters.IsTrigger(condition.Place);
        }

        // A state that holds for many others would start itself over and over; only a trigger means it so.
        if (from.State == Goal && From is null && !isTriggered)
            return false;

        return _exit is not { } exit || from.HasPassed(exit == AT_END ? 1 - Math.Min(1, Seconds / from.Length) : exit);
    }

    /// <summary>Uses up the triggers that opened it.</summary>
    internal void Take(ParameterSet parameters)
    {
        foreach (var condition in _conditions)
            parameters.UseUp(condition.Place);
    }

    static int PlaceOf(AnimatorGraph graph, string parameter)
    {
        var place = graph.PlaceOf(parameter);
        return place >= 0 ? place : throw new ArgumentException($"The animator has no parameter \"{parameter}\"");
    }

    StateTransition Add(string parameter, Comparison comparison, float value)
    {
        _written.Add((parameter, comparison, value));
        return this;
    }

    readonly record struct Condition(int Place, Comparison Comparison, float Value)
    {
        public bool IsMet(double now) => Comparison switch
        {
            Comparison.On => now != 0,
            Comparison.Off => now == 0,
            Comparison.Is => now == Value,
            Comparison.IsNot => now != Value,
            Comparison.Above => now > Value,
            _ => now < Value,
        };
    }
}
