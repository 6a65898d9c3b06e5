namespace Engine;

/// <summary>
/// What happens to a whole kind of thing: every tick, press of a button or burning flame. A raise calls exactly those who listened when it
/// began, in order, also if a listener raises the event again. One that throws is logged, and the rest still run.
/// </summary>
public sealed class VXEvent<TListener> : IEventSource<TListener>
    where TListener : Delegate
{
    // An immutable list: a raise keeps the one that it began with.
    TListener? _listeners;

    public bool HasListeners => _listeners is not null;

    public void Subscribe(TListener listener) => _listeners = (TListener?)Delegate.Combine(_listeners, listener);

    /// <summary>Removes the listener's most recent subscription.</summary>
    public void Unsubscribe(TListener listener) => _listeners = (TListener?)Delegate.Remove(_listeners, listener);

    /// <param name="call">Calls one listener. A <c>static</c> lambda avoids allocation.</param>
    public void Raise(Action<TListener> call) => Raise(call, static (listener, call) => call(listener));

    /// <inheritdoc cref="Raise"/>
    public void Raise<TValues>(TValues values, Action<TListener, TValues> call)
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
