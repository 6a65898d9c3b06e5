namespace Engine;

/// <summary>Raises events so that one throwing listener doesn't stop the others.</summary>
public static class EventExtensions
{
    /// <summary>Invokes every listener. An exception is logged, and the remaining listeners still run.</summary>
    public static void Raise(this Action? listeners)
    {
        foreach (var listener in Delegate.EnumerateInvocationList(listeners))
            InvokeGuarded(listener, static (listener, _) => listener(), true);
    }

    public static void Raise<T>(this Action<T>? listeners, T value)
    {
        foreach (var listener in Delegate.EnumerateInvocationList(listeners))
            InvokeGuarded(listener, static (listener, value) => listener(value), value);
    }

    public static void Raise<T1, T2>(this Action<T1, T2>? listeners, T1 first, T2 second)
    {
        foreach (var listener in Delegate.EnumerateInvocationList(listeners))
            InvokeGuarded(listener, static (listener, values) => listener(values.first, values.second), (first, second));
    }

    /// <summary>Raises an event of a custom delegate type. An exception is logged, and the remaining listeners still run.</summary>
    /// <param name="call">Invokes one listener with the values. A <c>static</c> lambda avoids allocation.</param>
    public static void RaiseEach<TListener, TValues>(this TListener? listeners, TValues values, Action<TListener, TValues> call)
        where TListener : Delegate
    {
        foreach (var listener in Delegate.EnumerateInvocationList(listeners))
            InvokeGuarded(listener, call, values);
    }

    /// <inheritdoc cref="RaiseEach{TListener, TValues}"/>
    public static void RaiseEach<TListener>(this TListener? listeners, Action<TListener> call)
        where TListener : Delegate => listeners.RaiseEach(call, static (listener, call) => call(listener));

    static void InvokeGuarded<TListener, TValue>(TListener listener, Action<TListener, TValue> call, TValue value)
        where TListener : Delegate
    {
        try
        {
            call(listener, value);
        }
        catch (Exception exception)
        {
            Log.Exception(exception, listener.Target);
        }
    }
}
