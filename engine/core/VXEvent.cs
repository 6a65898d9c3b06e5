namespace Engine;

/// <summary>
/// What happens to a thing, or to a whole kind of thing: every tick, press of a button or arrival of the elevator. A raise calls exactly those
/// who listened when it began, in order, also if a listener raises the event again. One that throws is logged, and the rest still run.
/// </summary>
public class VXEvent : EventBase<Action>
{
    public void Raise() => CallEach(default(ValueTuple), static (listener, _) => listener());
}

/// <inheritdoc cref="VXEvent"/>
public class VXEvent<T> : EventBase<Action<T>>
{
    public void Raise(T param1) => CallEach(param1, static (listener, param1) => listener(param1));
}

/// <inheritdoc cref="VXEvent"/>
public class VXEvent<T, Y> : EventBase<Action<T, Y>>
{
    public void Raise(T param1, Y param2) =>
        CallEach((param1, param2), static (listener, values) => listener(values.param1, values.param2));
}

/// <inheritdoc cref="VXEvent"/>
public class VXEvent<T, Y, K> : EventBase<Action<T, Y, K>>
{
    public void Raise(T param1, Y param2, K param3) =>
        CallEach((param1, param2, param3), static (listener, values) => listener(values.param1, values.param2, values.param3));
}

/// <summary>The listeners of a <see cref="VXEvent"/>, whatever it passes to them.</summary>
public abstract class EventBase<TListener> : IEventSource<TListener>
    where TListener : Delegate
{
    // An immutable list: a raise keeps the one that it began with.
    TListener? _listeners;

    public bool HasListeners => _listeners is not null;

    public void Subscribe(TListener listener) => _listeners = (TListener?)Delegate.Combine(_listeners, listener);

    /// <summary>Removes the listener's most recent subscription.</summary>
    public void Unsubscribe(TListener listener) => _listeners = (TListener?)Delegate.Remove(_listeners, listener);

    /// <param name="call">Calls one listener. A <c>static</c> lambda avoids allocation.</param>
    private protected void CallEach<TValues>(TValues values, Action<TListener, TValues> call)
    {
        foreach (var listener in Delegate.EnumerateInvocationList(_listeners))
        {
            try
            {
                call(listener, values);
            }
            catch (Exception exception)
            {
                Log.Exception(exception, listener.Target);
            }
        }
    }
}
