/// <summary>Raises channels, in order.</summary>
internal sealed class BasicEventScriptedAction : ScriptedActionBase
{
    [Raises]
    internal required BasicEventData[] _Events;

    public override IEnumerator ActionRoutine()
    {
        // The loop has no yield, so the channels are raised within one frame. A channel listed
        // twice is raised twice, and an empty array raises nothing.
        foreach (var channel in _Events)
            channel.Invoke();

        yield break;
    }
}

/// <summary>Raises a channel with a payload.</summary>
internal abstract class OneParamEventScriptedAction<T, K> : ScriptedActionBase
    where T : OneParamEventData<K>
{
    [Raises]
    internal required T _event;
    internal required K _payload;

    public override IEnumerator ActionRoutine()
    {
        // As this is an iterator, the raise happens when the routine is first advanced, not when
        // ActionRoutine is called.
        _event.Invoke(_payload);
        yield break;
    }
}

internal sealed class BoolEventScriptedAction : OneParamEventScriptedAction<BoolEventData, bool>;

internal sealed class IntEventScriptedAction : OneParamEventScriptedAction<IntEventData, int>;
