/// <summary>An event channel with two parameters. Behaves like <see cref="BasicEventData"/>.</summary>
internal abstract class TwoParamEventData<T, K> : DataAsset, IEventSource<TwoParamEventData<T, K>.TwoParamEvent>
{
    public delegate void TwoParamEvent(T param1, K param2);

    readonly VXEvent<TwoParamEvent> OnRaise = new();

    public void Subscribe(TwoParamEvent callback) => OnRaise.Subscribe(callback);

    /// <inheritdoc cref="BasicEventData.Unsubscribe"/>
    public void Unsubscribe(TwoParamEvent callback) => OnRaise.Unsubscribe(callback);

    public void Invoke(T param1, K param2) =>
        OnRaise.Raise((param1, param2), static (listener, args) => listener(args.param1, args.param2));
}

/// <summary>Carries a movement amount and its normalized value.</summary>
internal sealed class TwoFloatEventData : TwoParamEventData<float, float>;

internal sealed class TwoVector3EventData : TwoParamEventData<Vector3, Vector3>;
