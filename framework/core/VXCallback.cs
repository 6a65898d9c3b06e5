namespace Vorlix;

/// <summary>
/// A list of listeners that its publisher runs in order. It stays as it is while it runs: whoever comes or goes in that time
/// does so when the run is over, newcomers first.
/// </summary>
internal sealed class VXCallback
{
    readonly ListenerList<Action> _listeners = new();

    public void AddCallback(Action listener) => _listeners.Add(listener);

    /// <summary>Removes the first entry of the listener. False if there is none, or while the list runs.</summary>
    public bool RemoveCallback(Action listener) => _listeners.Remove(listener);

    public void Run()
    {
        _listeners.BeginRun();
        for (var i = 0; i < _listeners.Count; i++)
        {
            var listener = _listeners[i];
            try
            {
                listener();
            }
            catch (Exception exception)
            {
                Log.Exception(exception, listener.Target);
            }
        }

        _listeners.EndRun();
    }
}

/// <inheritdoc cref="VXCallback"/>
internal sealed class VXCallback<T>
{
    readonly ListenerList<Action<T>> _listeners = new();

    public void AddCallback(Action<T> listener) => _listeners.Add(listener);

    /// <inheritdoc cref="VXCallback.RemoveCallback"/>
    public bool RemoveCallback(Action<T> listener) => _listeners.Remove(listener);

    public void Run(T param1)
    {
        _listeners.BeginRun();
        for (var i = 0; i < _listeners.Count; i++)
        {
            var listener = _listeners[i];
            try
            {
                listener(param1);
            }
            catch (Exception exception)
            {
                Log.Exception(exception, listener.Target);
            }
        }

        _listeners.EndRun();
    }
}

/// <inheritdoc cref="VXCallback"/>
internal sealed class VXCallback<T, Y>
{
    readonly ListenerList<Action<T, Y>> _listeners = new();

    public void AddCallback(Action<T, Y> listener) => _listeners.Add(listener);

    /// <inheritdoc cref="VXCallback.RemoveCallback"/>
    public bool RemoveCallback(Action<T, Y> listener) => _listeners.Remove(listener);

    public void Run(T param1, Y param2)
    {
        _listeners.BeginRun();
        for (var i = 0; i < _listeners.Count; i++)
        {
            var listener = _listeners[i];
            try
            {
                listener(param1, param2);
            }
            catch (Exception exception)
            {
                Log.Exception(exception, listener.Target);
            }
        }

        _listeners.EndRun();
    }
}

/// <inheritdoc cref="VXCallback"/>
internal sealed class VXCallback<T, Y, K>
{
    readonly ListenerList<Action<T, Y, K>> _listeners = new();

    public void AddCallback(Action<T, Y, K> listener) => _listeners.Add(listener);

    /// <inheritdoc cref="VXCallback.RemoveCallback"/>
    public bool RemoveCallback(Action<T, Y, K> listener) => _listeners.Remove(listener);

    public void Run(T param1, Y param2, K param3)
    {
        _listeners.BeginRun();
        for (var i = 0; i < _listeners.Count; i++)
        {
            var listener = _listeners[i];
            try
            {
                listener(param1, param2, param3);
            }
            catch (Exception exception)
            {
                Log.Exception(exception, listener.Target);
            }
        }

        _listeners.EndRun();
    }
}
