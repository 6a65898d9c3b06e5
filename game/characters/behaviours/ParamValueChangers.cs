/// <summary>Writes a parameter when its state or group is entered or left, or while its state plays.</summary>
internal abstract class ParamValueChangerBase<T>(ParameterKind kind) : AdvancedSMB
    where T : struct
{
    /// <summary>
    /// Hashed once in OnCreate, so it must be set before then; a later change doesn't reach the
    /// writes.
    /// </summary>
    internal required string _paramName;
    internal EnterTiming _enterTiming;
    internal ExitTiming _exitTiming;
    internal T _valueOnEnter,
        _valueOnExit;

    /// <summary>Writes the parameter in every tick between the fades, by the state's normalized time.</summary>
    internal bool _useUpdate;

    /// <summary>
    /// The float and integer changers interpolate between the two; the bool changer reads only the
    /// end value.
    /// </summary>
    internal T _valueAtStart,
        _valueAtEnd;
    /// <summary>
    /// The window in the state's normalized time. From 0.25 to 0.75, a state at 0.5 has a progress
    /// of 0.5.
    /// </summary>
    internal float _normalizedStartTime,
        _normalizedEndTime = 1;

    protected NameHash _paramHash;

    public enum EnterTiming
    {
        None = 0,
        /// <summary>
        /// Acts on the first update after the fade in, not when the fade begins. A state
        /// interrupted before that writes nothing.
        /// </summary>
        StateEnter = 1,
        StateMachineEnter = 2,
    }

    public enum ExitTiming
    {
        None = 0,
        /// <summary>
        /// Acts on the first update of the fade out, so a transition without a fade never writes
        /// the exit value.
        /// </summary>
        StateExit = 1,
        StateMachineExit = 2,
    }

    public override IEnumerable<string> FindProblems() => CheckParameter(_paramName, kind);

    protected override void OnCreate() => _paramHash = _paramName;

    protected override void OnGroupEnter(NameHash group) => SetEnterValue(EnterTiming.StateMachineEnter);

    protected override void OnAdvancedStatePostEnter(StateInfo state) => SetEnterValue(EnterTiming.StateEnter);

    /// <summary>
    /// Starts one tick after the enter value and stops when the fade out begins. With a window of 0
    /// to 1 and a fade from 0.8, the value stays about a fifth short of its end.
    /// </summary>
    protected override void OnAdvancedStateNoTransitionUpdate(StateInfo state)
    {
        if (_useUpdate)
            SetUpdateValue(state);
    }

    protected override void OnAdvancedStatePreExit(StateInfo state) => SetExitValue(ExitTiming.StateExit);

    protected override void OnGroupExit(NameHash group) => SetExitValue(ExitTiming.StateMachineExit);

    protected abstract void SetValue(T value);

    protected abstract void SetUpdateValue(StateInfo state);

    protected float Progress(StateInfo state) => Scalars.InverseLerp(_normalizedStartTime, _normalizedEndTime, state.NormalizedTime);

    void SetEnterValue(EnterTiming timing)
    {
        if (timing == _enterTiming)
            SetValue(_valueOnEnter);
    }

    void SetExitValue(ExitTiming timing)
    {
        if (timing == _exitTiming)
            SetValue(_valueOnExit);
    }
}

/// <summary>Its update writes the end value within the time window, and nothing outside it.</summary>
internal sealed class BoolParamValueChanger() : ParamValueChangerBase<bool>(ParameterKind.Bool)
{
    protected override void SetValue(bool value) => Animator.SetBool(_paramHash, value);

    protected override void SetUpdateValue(StateInfo state)
    {
        // Both ends are included. Nothing restores the value after the window, so it holds until
        // something else writes it; a window shorter than a tick can be missed.
        if (state.NormalizedTime >= _normalizedStartTime && state.NormalizedTime <= _normalizedEndTime)
            SetValue(_valueAtEnd);
    }
}

internal sealed class FloatParamValueChanger() : ParamValueChangerBase<float>(ParameterKind.Float)
{
    protected override void SetValue(float value) => Animator.SetFloat(_paramHash, value);

    protected override void SetUpdateValue(StateInfo state) => SetValue(float.Lerp(_valueAtStart, _valueAtEnd, Progress(state)));
}

internal sealed class IntParamValueChanger() : ParamValueChangerBase<int>(ParameterKind.Int)
{
    protected override void SetValue(int value) => Animator.SetInt(_paramHash, value);

    /// <summary>
    /// Rounds to the nearest integer, as the cast alone would cut off the fraction. Halves go to
    /// the even neighbour: from 0 to 3, a progress of 0.5 gives 1.5 and writes 2, but from 0 to 1
    /// it writes 0.
    /// </summary>
    protected override void SetUpdateValue(StateInfo state) =>
        SetValue((int)MathF.Round(float.Lerp(_valueAtStart, _valueAtEnd, Progress(state))));
}
