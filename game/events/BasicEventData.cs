/// <summary>
/// An event channel without parameters. Listeners are called synchronously, in subscription order, and nothing is buffered.
/// Subscribing or unsubscribing during a raise takes effect from the next one.
/// </summary>
internal sealed class BasicEventData : DataAsset, IEventSource<Action>
{
    /// <summary>Designer's notes; not used at run time.</summary>
    internal string _notes = "";

    public sealed class BasicEvent : VXEvent;

    readonly BasicEvent OnRaise = new();

    public void Subscribe(Action callback) => OnRaise.Subscribe(callback);

    /// <summary>Removes the callback's most recent subscription.</summary>
    public void Unsubscribe(Action callback) => OnRaise.Unsubscribe(callback);

    public void Invoke() => OnRaise.Raise();
}
