/// <summary>An event channel with two parameters. Behaves like <see cref="BasicEventData"/>.</summary>
internal abstract class TwoParamEventData<T, K> : DataAsset, IEventSource<Action<T, K>>
{
    public sealed class TwoParamEvent : VXEvent<T, K>;

    readonly TwoParamEvent OnRaise = new();

    public void Subscribe(Action<T, K> callback) => OnRaise.Subscribe(callback);

    /// <inheritdoc cref="BasicEventData.Unsubscribe"/>
    public void Unsubscribe(Action<T, K> callback) => OnRaise.Unsubscribe(callback);

    public void Invoke(T param1, K param2) => OnRaise.Raise(param1, param2);
}

/// <summary>Carries a movement amount and its normalized value.</summary>
internal sealed class TwoFloatEventData : TwoParamEventData<float, float>;

internal sealed class TwoVector3EventData : TwoParamEventData<Vector3, Vector3>;
