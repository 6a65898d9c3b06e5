/// <summary>A channel that authors tie things together with: one raises it, and all who have the same asset hear it.</summary>
internal sealed class BasicEventData : DataAsset
{
    Action? _onRaise;

    public void Subscribe(Action callback) => _onRaise += callback;

    public void Unsubscribe(Action callback) => _onRaise -= callback;

    public void Invoke() => _onRaise.Tell();
}

/// <inheritdoc cref="BasicEventData"/>
internal abstract class OneParamEventData<T> : DataAsset
{
    Action<T>? _onRaise;

    public void Subscribe(Action<T> callback) => _onRaise += callback;

    public void Unsubscribe(Action<T> callback) => _onRaise -= callback;

    public void Invoke(T param) => _onRaise.Tell(param);
}

internal sealed class BoolEventData : OneParamEventData<bool>;
