/// <summary>
/// A channel that authors tie things together with: one raises it, and all who have the same asset hear it, at once and in the order
/// in which they came. It remembers nothing. Who comes or goes while it is raised does so for the next time.
/// </summary>
internal sealed class BasicEventData : DataAsset
{
    /// <summary>What it is for, from one author to the next.</summary>
    internal string _notes = "";

    public delegate void BasicEvent();

    event BasicEvent? OnRaise;

    public void Subscribe(BasicEvent callback) => OnRaise += callback;

    /// <summary>Takes out the last entry of the callback.</summary>
    public void Unsubscribe(BasicEvent callback) => OnRaise -= callback;

    public void Invoke() => OnRaise.RaiseEach(default(ValueTuple), static (listener, _) => listener());
}
