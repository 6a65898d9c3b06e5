/// <summary>
/// Joins what has no channel in common: it hears a channel, an event or a callback list, and raises a channel or calls an operation.
/// Each <c>On</c> places a relay in the scene, whose conditions and delays hold in the order in which they are written.
/// <code>
/// ChannelRelay.On(slot.OnItemAttached).Call(crank.Repair);
/// ChannelRelay.On(plungerSettled).Where(index => index == 0).While(unsolved).After(0.6f).Raise(quack);
/// ChannelRelay.On(upsideDown.OnConditionsUpdated).Call(hook.SetAttachedObjectsSelectable);
/// ChannelRelay.On(LevelRestorer.Restored).While(unlocked).Call(() => key.SetCanBeSelected(true));
/// </code>
/// </summary>
internal abstract class ChannelRelay : Component
{
    /// <summary>The channels at both ends, kept for the Content test.</summary>
    [Hears]
    protected DataAsset? _heard;

    [Raises]
    protected readonly List<DataAsset> _raised = [];

    public static ChannelRelay<ValueTuple> On(IEventSource<Action> source) =>
        Place<ValueTuple>(source, relay => relay.Hear(source, () => relay.Receive(default)));

    public static ChannelRelay<T> On<T>(IEventSource<Action<T>> source) => Place<T>(source, relay => relay.Hear(source, relay.Receive));

    public static ChannelRelay<(T, K)> On<T, K>(IEventSource<Action<T, K>> source) =>
        Place<(T, K)>(source, relay => relay.Hear(source, (first, second) => relay.Receive((first, second))));

    static ChannelRelay<T> Place<T>(object source, Action<ChannelRelay<T>> hear)
    {
        var channel = source as DataAsset;
        var relay = new ChannelRelay<T>(hear);
        ((ChannelRelay)relay)._heard = channel;
        return new SceneObject($"Relay {channel?.Name}".TrimEnd()).Add(relay);
    }
}

/// <inheritdoc cref="ChannelRelay"/>
/// <typeparam name="T">The payload: an empty tuple for none, a pair for two.</typeparam>
/// <param name="hear">Has the relay hear its source until it is disabled.</param>
internal sealed class ChannelRelay<T>(Action<ChannelRelay<T>> hear) : ChannelRelay, IContentCheck
{
    readonly List<Step> _steps = [];
    readonly VXCallback<T> _targets = new();

    /// <summary>
    /// Passes on only the payloads that the filter accepts. It is asked at the raise, or once the delay before it is over.
    /// </summary>
    public ChannelRelay<T> Where(Func<T, bool> filter) => Then(new Step(filter, Seconds: 0, Frames: 0));

    /// <summary>Passes on only this payload.</summary>
    public ChannelRelay<T> Is(T value) => Where(payload => EqualityComparer<T>.Default.Equals(payload, value));

    public ChannelRelay<T> While(ConditionChecker checker) => Where(_ => checker.AllConditionsMet);

    public ChannelRelay<T> Unless(ConditionChecker checker) => Where(_ => !checker.AllConditionsMet);

    /// <summary>Ignores what the level raises while it starts or is restored.</summary>
    public ChannelRelay<T> UnlessRestoring() => Where(_ => !LevelRestorer.IsRestoring);

    /// <summary>For advice, which nobody wants before failing a few times. Counts what the filters before it have accepted.</summary>
    public ChannelRelay<T> FromThirdFailure()
    {
        var failures = new FailureCount();
        return Then(new Step(_ => failures.Add(), Seconds: 0, Frames: 0, IsCount: true));
    }

    /// <summary>For the short answers before that. Counts likewise.</summary>
    public ChannelRelay<T> BeforeThirdFailure()
    {
        var failures = new FailureCount();
        return Then(new Step(_ => !failures.Add(), Seconds: 0, Frames: 0, IsCount: true));
    }

    /// <summary>Passes each raise on after seconds of game time, also one that comes while an earlier one still waits.</summary>
    public ChannelRelay<T> After(float seconds) => seconds > 0 ? Then(new Step(Accepts: null, seconds, Frames: 0)) : this;

    public ChannelRelay<T> AfterFrames(int frames) => frames > 0 ? Then(new Step(Accepts: null, Seconds: 0, frames)) : this;

    /// <summary>Makes the relay a child of an object: it hears nothing while that is inactive, and drops what it was delaying.</summary>
    public ChannelRelay<T> Under(SceneObject parent)
    {
        Transform.SetParent(parent.Transform, keepWorldPose: false);
        return this;
    }

    public ChannelRelay<T> Raise(BasicEventData channel) => Raise(channel, _ => channel.Invoke());

    /// <summary>Raises a channel with the payload that was heard.</summary>
    public ChannelRelay<T> Raise(OneParamEventData<T> channel) => Raise(channel, channel.Invoke);

    public ChannelRelay<T> Raise<TPayload>(OneParamEventData<TPayload> channel, TPayload payload) =>
        Raise(channel, _ => channel.Invoke(payload));

    public ChannelRelay<T> Call(Action operation) => Call(_ => operation());

    /// <summary>Calls an operation with the payload. Several calls and raises run in the order in which they were written.</summary>
    public ChannelRelay<T> Call(Action<T> operation)
    {
        _targets.AddCallback(operation);
        return this;
    }

    public IEnumerable<string> FindContentProblems() => !_targets.HasListeners ? ["The relay neither raises nor calls anything"] : [];

    /// <summary>Whether a payload that came now would get through, for all that can be told beforehand. Passes nothing on.</summary>
    public bool WouldPass(T payload)
    {
        foreach (var step in _steps)
        {
            if (step is { IsCount: false, Accepts: { } accepts } && !accepts(payload))
                return false;
        }

        return IsActive;
    }

    protected override void OnEnable() => hear(this);

    ChannelRelay<T> Raise(DataAsset channel, Action<T> raise)
    {
        _raised.Add(channel);
        return Call(raise);
    }

    ChannelRelay<T> Then(Step step)
    {
        _steps.Add(step);
        return this;
    }

    internal void Receive(T payload)
    {
        for (var i = 0; i < _steps.Count; i++)
        {
            if (_steps[i].Accepts is not { } accepts)
            {
                if (IsActive)
                    StartRoutine(PassOnLater(payload, i));

                return;
            }

            if (!accepts(payload))
                return;
        }

        _targets.Run(payload);
    }

    /// <param name="step">The first delay.</param>
    IEnumerator PassOnLater(T payload, int step)
    {
        for (; step < _steps.Count; step++)
        {
            var (accepts, seconds, frames, _) = _steps[step];
            if (accepts?.Invoke(payload) == false)
                yield break;
            if (seconds > 0)
                yield return VXYielders.WaitForSeconds(seconds);

            for (var frame = 0; frame < frames; frame++)
                yield return null;
        }

        _targets.Run(payload);
    }

    /// <summary>A condition, or a delay.</summary>
    /// <param name="IsCount">Asking changes the answer.</param>
    readonly record struct Step(Func<T, bool>? Accepts, float Seconds, int Frames, bool IsCount = false);
}
