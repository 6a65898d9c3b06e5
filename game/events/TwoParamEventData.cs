/// <summary>A channel that tells two things. Otherwise as <see cref="BasicEventData"/>.</summary>
internal abstract class TwoParamEventData<T, K> : DataAsset
{
    Action<T, K>? _onRaise;

    public void Subscribe(Action<T, K> callback) => _onRaise += callback;

    /// <inheritdoc cref="BasicEventData.Unsubscribe"/>
    public void Unsubscribe(Action<T, K> callback) => _onRaise -= callback;

    public void Invoke(T param1, K param2) => _onRaise.Tell(param1, param2);
}

/// <summary>How far something has moved, and how much of its way that is.</summary>
internal sealed class TwoFloatEventData : TwoParamEventData<float, float>;

internal sealed class TwoVector3EventData : TwoParamEventData<Vector3, Vector3>;
