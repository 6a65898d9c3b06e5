/// <summary>
/// A channel that authors tie things together with: one raises it, and all who have the same asset hear it, at once and in the order
/// in which they came. It remembers nothing. Who comes or goes while it is raised does so for the next time.
/// </summary>
internal sealed class BasicEventData : DataAsset
{
    Action? _onRaise;

    public void Subscribe(Action callback) => _onRaise += callback;

    /// <summary>Takes out the last entry of the callback.</summary>
    public void Unsubscribe(Action callback) => _onRaise -= callback;

    public void Invoke() => _onRaise.Tell();
}
