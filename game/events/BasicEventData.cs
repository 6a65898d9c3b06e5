/// <summary>
/// An event channel without parameters. Listeners are called synchronously, in subscription order, and nothing is buffered.
/// Subscribing or unsubscribing during a raise takes effect from the next one.
/// </summary>
internal sealed class BasicEventData : DataAsset, IEventSource<BasicEventData.BasicEvent>
{
    /// <summary>Designer's notes; not used at run time.</summary>
    internal string _notes = "";

    public delegate void BasicEvent();

    readonly VXEvent<BasicEvent> OnRaise = new();

    public void Subscribe(BasicEvent callback) => OnRaise.Subscribe(callback);

    /// <summary>Removes the callback's most recent subscription.</summary>
    public void Unsubscribe(BasicEvent callback) => OnRaise.Unsubscribe(callback);

    public void Invoke() => OnRaise.Raise(static listener => listener());
}
