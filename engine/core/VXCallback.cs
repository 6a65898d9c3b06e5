namespace Engine;

/// <summary>
/// What an object tells those who hold it: a list of listeners, invoked in order. One that throws is logged, and the rest still run.
/// Changes made during a run are deferred until it ends: additions first, then removals.
/// </summary>
public sealed class VXCallback : IEventSource<Action>
{
    readonly ListenerList<Action> _listeners = new();

    public bool HasListeners => _listeners.Count > 0;

    public void AddCallback(Action listener) => _listeners.Add(listener);

    /// <summary>Removes the listener's first entry. Returns false if there is none, or if the removal is deferred.</summary>
    public bool RemoveCallback(Action listener) => _listeners.Remove(listener);

    void IEventSource<Action>.Subscribe(Action listener) => AddCallback(listener);

    void IEventSource<Action>.Unsubscribe(Action listener) => RemoveCallback(listener);

    public void Run() => _listeners.Run(default(ValueTuple), static (listener, _) => listener());
}

/// <inheritdoc cref="VXCallback"/>
public sealed class VXCallback<T> : IEventSource<Action<T>>
{
    readonly ListenerList<Action<T>> _listeners = new();

    public bool HasListeners => _listeners.Count > 0;

    public void AddCallback(Action<T> listener) => _listeners.Add(listener);

    /// <inheritdoc cref="VXCallback.RemoveCallback"/>
    public bool RemoveCallback(Action<T> listener) => _listeners.Remove(listener);

    void IEventSource<Action<T>>.Subscribe(Action<T> listener) => AddCallback(listener);

    void IEventSource<Action<T>>.Unsubscribe(Action<T> listener) => RemoveCallback(listener);

    public void Run(T param1) => _listeners.Run(param1, static (listener, param1) => listener(param1));
}

/// <inheritdoc cref="VXCallback"/>
public sealed class VXCallback<T, Y> : IEventSource<Action<T, Y>>
{
    readonly ListenerList<Action<T, Y>> _listeners = new();

    public bool HasListeners => _listeners.Count > 0;

    public void AddCallback(Action<T, Y> listener) => _listeners.Add(listener);

    /// <inheritdoc cref="VXCallback.RemoveCallback"/>
    public bool RemoveCallback(Action<T, Y> listener) => _listeners.Remove(listener);

    void IEventSource<Action<T, Y>>.Subscribe(Action<T, Y> listener) => AddCallback(listener);

    void IEventSource<Action<T, Y>>.Unsubscribe(Action<T, Y> listener) => RemoveCallback(listener);

    public void Run(T param1, Y param2) =>
        _listeners.Run((param1, param2), static (listener, values) => listener(values.param1, values.param2));
}

/// <inheritdoc cref="VXCallback"/>
public sealed class VXCallback<T, Y, K> : IEventSource<Action<T, Y, K>>
{
    readonly ListenerList<Action<T, Y, K>> _listeners = new();

    public bool HasListeners => _listeners.Count > 0;

    public void AddCallback(Action<T, Y, K> listener) => _listeners.Add(listener);

    /// <inheritdoc cref="VXCallback.RemoveCallback"/>
    public bool RemoveCallback(Action<T, Y, K> listener) => _listeners.Remove(listener);

    void IEventSource<Action<T, Y, K>>.Subscribe(Action<T, Y, K> listener) => AddCallback(listener);

    void IEventSource<Action<T, Y, K>>.Unsubscribe(Action<T, Y, K> listener) => RemoveCallback(listener);

    public void Run(T param1, Y param2, K param3) =>
        _listeners.Run((param1, param2, param3), static (listener, values) => listener(values.param1, values.param2, values.param3));
}
